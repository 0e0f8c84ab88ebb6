using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>The chain itself. Without a server only a new level opens, so nothing else of the home is needed.</summary>
public sealed class HomePopUpsTests : ScreenFixture
{
    private readonly HomePopUps _popUps;

    public HomePopUpsTests()
    {
        Open<ZRNOutgameGlobalMenuController>("GlobalMenu");
        var home = new EmptyHome();
        SceneObject.Create("Home", rect: false).Add(home);
        _popUps = new HomePopUps(home, null!, null!, null!, []);
    }

    [Fact]
    public void A_full_screen_ends_the_run_and_only_the_run_after_it_ends_the_chain()
    {
        PlayerInfoModel.Get().AddLevel = 1;
        var (first, second) = (_popUps.OpenSubScenesAsync(), _popUps.OpenSubScenesAsync());
        Assert.Same(first, second);
        Finish(first);
        Assert.Equal((SceneKeyDef.PlayerLevelUp, false, 0), (TopScene, _popUps.HasEnded, PlayerInfoModel.Get().AddLevel));

        // Nothing opens over an open one.
        PlayerInfoModel.Get().AddLevel = 1;
        Finish(_popUps.OpenSubScenesAsync());
        Assert.Equal((false, 1), (_popUps.HasEnded, PlayerInfoModel.Get().AddLevel));

        PlayerInfoModel.Get().AddLevel = 0;
        Tap("Window/CloseButton");
        Until(() => TopScene != SceneKeyDef.PlayerLevelUp, "the end of the new level");
        Finish(_popUps.OpenSubScenesAsync());
        Assert.True(_popUps.HasEnded);
    }

    [Fact]
    public void Under_a_watched_replay_it_waits()
    {
        (VolatileContext.Instance.IsReplayMode, PlayerInfoModel.Get().AddLevel) = (true, 1);
        Finish(_popUps.OpenSubScenesAsync());
        Assert.Equal((false, 1), (_popUps.HasEnded, PlayerInfoModel.Get().AddLevel));
        VolatileContext.Instance.IsReplayMode = false;
        Finish(_popUps.OpenSubScenesAsync());
        Assert.Equal(SceneKeyDef.PlayerLevelUp, TopScene);
    }
}
