/*
 * Tries out haptic feedback and picks the kinds used for normal and middle judgements. OnWake
 * switches haptics on and loads both dropdowns from the current choices; OnFirstFrame labels the
 * buttons and connects the handlers. The handlers write straight to static settings, so a choice
 * made here outlasts the view.
 */
using Tempolane.Engine;
using static Vay.VibrationsUtils;

namespace Vay;

/// <summary>Plays each kind of haptic feedback, and chooses the kinds that judgements use.</summary>
public sealed class VibrationsTestView : DebugPanelView
{
    /// <summary>
    /// The order in the scene decides which kind a button plays: the first gets the lowest
    /// HapticType value, and so on.
    /// </summary>
    [FromScene] private Button[] _hapticButtons = [];
    [FromScene] private Toggle _hapticEnableToggle;
    [FromScene] private Toggle _ramblesGamePadToggle;
    [FromScene] private DropDown _normalJudgementTypeDropdown;
    [FromScene] private DropDown _middleJudgementTypeDropdown;

    protected override void OnWake()
    {
        base.OnWake();
        SetHapticsActive(true);
        Fill(_normalJudgementTypeDropdown, NormalJudgementType);
        Fill(_middleJudgementTypeDropdown, MiddleJudgementType);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        // Zip stops at the shorter side, so surplus buttons keep their label and get no handler,
        // and surplus kinds get no button.
        foreach (var (button, type) in _hapticButtons.Zip(Enum.GetValues<HapticType>()))
        {
            button.Object.GetInChildren<RichText>(includeInactive: true)!.Text = type.ToString();
            button.Clicked.Add(() => OnHapticButtonClicked(type));
        }

        (_hapticEnableToggle.IsOn, _ramblesGamePadToggle.IsOn) = (true, false);
        // Connected after the toggles got their starting states, so setting those does not run the
        // handlers.
        _hapticEnableToggle.Changed.Add(OnHhapticEnableToggleChanged);
        _ramblesGamePadToggle.Changed.Add(OnRamblesGamePadToggleChanged);
        _normalJudgementTypeDropdown.Changed.Add(OnNormalJudgementTypeDropdownValueChanged);
        _middleJudgementTypeDropdown.Changed.Add(OnMiddleJudgementTypeDropdownValueChanged);
    }

    private static void Fill(DropDown choice, HapticType chosen)
    {
        choice.Options = [.. Enum.GetNames<HapticType>().Select(name => new DropDownOption { Text = name })];
        // The enum value serves as the option index here, and the change handlers cast the index
        // back. That holds only while the HapticType values run from 0 without gaps. Set silently,
        // as this shows a choice and does not make one.
        choice.SetSilently((int)chosen);
    }

    private static void OnHapticButtonClicked(HapticType type) => Haptic(type);

    private static void OnHhapticEnableToggleChanged(bool isOn) => SetHapticsActive(isOn);

    private static void OnRamblesGamePadToggleChanged(bool isOn) => RumblesGamePad = isOn;

    private static void OnNormalJudgementTypeDropdownValueChanged(int index) => NormalJudgementType = (HapticType)index;

    private static void OnMiddleJudgementTypeDropdownValueChanged(int index) => MiddleJudgementType = (HapticType)index;
}
