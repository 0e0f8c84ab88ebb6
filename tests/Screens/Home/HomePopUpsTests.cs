/*
 * Checks how the pop-up chain runs, with a condition of the test's own deciding whether it may
 * show anything. That condition refuses while _isAdmitted is false or the level-up scene is on
 * top, so a run started after the close is the first that can go on. Both tests ask for a level-up
 * through AddLevel, which is 0 again once the scene has opened.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>The chain itself. Without a server only a new level opens, so nothing else of the home is needed.</summary>
public sealed class HomePopUpsTests : ScreenFixture
{
    private readonly HomePopUps _popUps;
    private bool _isAdmitted = true;

    public HomePopUpsTests()
    {
        Open<ZRNOutgameGlobalMenuController>("GlobalMenu");
        var home = new EmptyHome();
        SceneObject.Create("Home", rect: false).Add(home);
        _popUps = new HomePopUps(home, null!, null!, null!, [], () => _isAdmitted && TopScene != SceneKeyDef.PlayerLevelUp);
    }

    [Fact]
    public void A_full_screen_ends_the_run_and_only_the_run_after_it_ends_the_chain()
    {
        PlayerInfoModel.Get().AddLevel = 1;
        // Two calls in a row must share one task, or two runs could open the same screen twice.
        var (first, second) = (_popUps.OpenSubScenesAsync(), _popUps.OpenSubScenesAsync());
        Assert.Same(first, second);
        Finish(first);
        Assert.Equal((SceneKeyDef.PlayerLevelUp, false, 0), (TopScene, _popUps.HasEnded, PlayerInfoModel.Get().AddLevel));

        Tap("Window/CloseButton");
        Until(() => TopScene != SceneKeyDef.PlayerLevelUp, "the end of the new level");
        Finish(_popUps.OpenSubScenesAsync());
        Assert.True(_popUps.HasEnded);
    }

    [Fact]
    public void What_is_not_admitted_waits()
    {
        (_isAdmitted, PlayerInfoModel.Get().AddLevel) = (false, 1);
        Finish(_popUps.OpenSubScenesAsync());
        // A refused run leaves AddLevel at 1, so the next run still has the level to show.
        Assert.Equal((true, false, 1), (_popUps.IsWaiting, _popUps.HasEnded, PlayerInfoModel.Get().AddLevel));
        _isAdmitted = true;
        Finish(_popUps.OpenSubScenesAsync());
        Assert.Equal((false, true, SceneKeyDef.PlayerLevelUp), (_popUps.IsWaiting, _popUps.HasScreenOpen, TopScene));
    }
}
