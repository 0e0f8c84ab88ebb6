using Tempolane.Engine;

namespace Vay;

// Stub: only the members that the card list uses.
/// <summary>The card list's step of the tutorial.</summary>
public sealed class ZRNTutorialCardListController : Component
{
    [FromScene] private RectTransform _cardArea = null!;

    public bool TutorialActive { get; set; }

    public bool ReturnedHome { get; set; }

    public ZRNTutorialNavigator? Navigator { get; set; }

    public UIButton? CardButton { get; set; }

    public RectTransform CardAreaRectTransform => _cardArea;

    public Task UpdateAsync() => Task.CompletedTask;

    public Task UpdateBackAsync() => Task.CompletedTask;
}
