/*
 * Binds a toggle, a slider and two step buttons to the debug offset of the music clock. Opening
 * the panel copies the clock's values into the controls, and a change of a control is written
 * straight back. The step buttons just move the slider by 1, and its change handler stores the
 * number. Without a living clock the controls still move, but nothing is stored.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>Edits the debug timing offset that the music clock stores.</summary>
public sealed class ArrangeLatencyView : DebugPanelView
{
    [FromScene] private Toggle _useDebugToggle;
    [FromScene] private Slider _valueSlider;
    [FromScene] private RichText _valueText;
    [FromScene] private Button _valueUpButton;
    [FromScene] private Button _valueDownButton;

    private static BeatSyncManager? Clock => BeatSyncManager.Instance.Alive();

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _valueSlider.Changed.Add(OnValueSliderChanged);
        _valueUpButton.Clicked.Add(OnValueUpButtonClicked);
        _valueDownButton.Clicked.Add(OnValueDownButtonClicked);
        _useDebugToggle.Changed.Add(OnUseDebugToggleChanged);
    }

    protected override void OnShowButtonClicked()
    {
        base.OnShowButtonClicked();
        if (Clock is { } clock)
        {
            (_useDebugToggle.IsOn, _valueSlider.Value) = (clock.UseDebugTimingAdjustmentValue, clock.DebugTimingAdjustmentValue);
        }
    }

    private static void OnUseDebugToggleChanged(bool isOn) => Clock?.UseDebugTimingAdjustmentValue = isOn;

    private void OnValueSliderChanged(float value)
    {
        // The cast cuts toward zero: 2.9 is stored as 2 and -2.9 as -2, and the label shows the
        // same number.
        Clock?.DebugTimingAdjustmentValue = (int)value;
        _valueText.Text = ((int)value).ToString(CultureInfo.InvariantCulture);
    }

    private void OnValueUpButtonClicked() => OnValueButtonClicked(1);

    private void OnValueDownButtonClicked() => OnValueButtonClicked(-1);

    private void OnValueButtonClicked(float step) => _valueSlider.Value += step;
}
