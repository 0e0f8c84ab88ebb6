/*
 * Runs two separate steps: UpdateAsync lights the card area until CardButton is clicked or
 * long-pressed, and UpdateBackAsync lights the header's back button until ReturnedHome is set from
 * outside.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Points at the card to level up, and afterwards at the way home.</summary>
public sealed partial class ZRNTutorialCardListController : TutorialScript
{
    [FromScene] private RectTransform _cardArea;
    [FromScene] private Transform _cardArrow;

    public bool TutorialActive { get; set; }

    public bool ReturnedHome { get; set; }

    public UIButton? CardButton { get; set; }

    public RectTransform CardAreaRectTransform => _cardArea;

    public async Task UpdateAsync()
    {
        await Pause(1000);
        Highlight(CardButton!.Rect, _cardArrow, whole: _cardArea);
        await PressedAsync(CardButton, orHeld: true);
        CatchTouches(true);
        ClearHighlight();
    }

    public async Task UpdateBackAsync()
    {
        // Reset before the wait, since a value left true by an earlier return would end it at
        // once.
        ReturnedHome = false;
        Guard.Deactivate();
        Highlight(Header.BackButtonImage.Rect, Header.BackButtonArrow);
        await Wait.Until(() => ReturnedHome, Token);
        TutorialActive = false;
        ClearHighlight();
    }
}
