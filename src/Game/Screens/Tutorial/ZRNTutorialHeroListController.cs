using Tempolane.Engine;

namespace Vay;

/// <summary>Points at the first hero, whose page then ends the tutorial.</summary>
public sealed partial class ZRNTutorialHeroListController : TutorialScript
{
    [FromScene] private ScrollArea _scroller;

    public ZRNHeroListSceneController? Controller { get; set; }

    public bool onTapped { get; set; }

    public async Task SetupAsync()
    {
        if (FindNavigator())
        {
            await Wait.Frame(Token);
            await UpdateAsync();
        }
    }

    public async Task UpdateAsync()
    {
        _scroller.Horizontal = _scroller.Vertical = false;
        CatchTouches(true);
        await Pause(1000);
        await HighlightAsync(Controller!.FirstCell!);
        await Wait.Until(() => onTapped, Token);
        ClearHighlight();
    }
}
