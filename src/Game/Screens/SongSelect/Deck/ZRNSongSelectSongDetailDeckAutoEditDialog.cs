/*
 * Offers automatic deck choices in one of two layouts, for a random song or a normal one, and
 * reports the pressed button as an option kind. InitButtons binds the buttons of both layouts,
 * while Setup decides which layout is visible.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The choices of the automatic deck as a dialog. It only reports the button; the caller builds the deck.</summary>
public sealed class ZRNSongSelectSongDetailDeckAutoEditDialog : BaseDialog
{
    [FromScene] private SceneObject _randomBase;
    [FromScene] private SceneObject _normalBase;
    [FromScene] private UIButton _randomPowerButton;
    [FromScene] private UIButton _randomLuckButton;
    [FromScene] private UIButton _powerButton;
    [FromScene] private UIButton _luckButton;
    [FromScene] private UIButton _lastTimeButton;

    public void Setup(bool isRandom)
    {
        _randomBase.SetActive(isRandom);
        _normalBase.SetActive(!isRandom);
        // Needs a previous deck to return to.
        _lastTimeButton.Interactable = VolatileContext.Instance.PrevDeckCardIds.Count > 0;
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        // Power and luck have separate kinds in each layout, so the result also tells which layout
        // was used.
        SetButtonEventToDefault(_randomPowerButton, ButtonKind.Option1);
        SetButtonEventToDefault(_randomLuckButton, ButtonKind.Option2);
        SetButtonEventToDefault(_powerButton, ButtonKind.Option3);
        SetButtonEventToDefault(_luckButton, ButtonKind.Option4);
        SetButtonEventToDefault(_lastTimeButton, ButtonKind.Option5);
    }
}
