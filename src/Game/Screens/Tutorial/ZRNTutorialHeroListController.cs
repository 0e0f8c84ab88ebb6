using Tempolane.Engine;

namespace Vay;

/// <summary>Points at the first hero, whose page then ends the tutorial.</summary>
public sealed partial class ZRNTutorialHeroListController : TutorialScript
{
    [FromScene] private ScrollArea _scroller;

    public ZRNHeroListSceneController? Controller { get; set; }

    public bool onTapped { get; set; }

    /// <summary>The lesson about heroes is the last one, so it ends them all.</summary>
    public async Task SetupAsync()
    {
        if (ZRNTutorialHomeController.CheckTutorial() == ZRNTutorialHomeController.HeroStep && FindNavigator())
        {
            await Wait.Frame(Token);
            await UpdateAsync();
        }
    }

    public async Task UpdateAsync()
    {
        onTapped = _scroller.Horizontal = _scroller.Vertical = false;
        CatchTouches(true);
        await Pause(1000);
        Highlight(Controller!.FirstCell!);
        await Wait.Until(() => onTapped, Token);
        ClearHighlight();
    }
}
