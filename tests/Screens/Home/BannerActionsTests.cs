/*
 * Checks which banner actions open a dialog, and that banners report back once their action has
 * run. The constructor builds a BannerActions over an open global menu and ties it to a bare home
 * object, whose end must also end the handling of banners. The first test calls BannerActionSet
 * directly, while the second goes through Subscribe.
 */
using PBCommonNotice;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.HomeBanner;

namespace Tempolane.Tests.Screens;

public sealed class BannerActionsTests : ScreenFixture
{
    private readonly SceneObject _home;
    private readonly BannerActions _actions;

    public BannerActionsTests()
    {
        var menu = Open<ZRNOutgameGlobalMenuController>("GlobalMenu");
        _home = SceneObject.Create("Home", rect: false);
        _actions = new BannerActions(_home.Add<InputGuard>(), menu, new Dictionary<PopType, Action>());
    }

    [Theory]
    [InlineData((int)BannerActionType.Event, "", true)]
    [InlineData((int)BannerActionType.Event, "999999", false)]
    [InlineData((int)BannerActionType.ScoreRankingEvent, "x", false)]
    [InlineData((int)BannerActionType.OfflineDataSave, "", true)]
    [InlineData((int)BannerActionType.None, "", false)]
    [InlineData(99, "", false)]
    public void A_banner_that_leads_nowhere_does_nothing(int action, string parameter, bool opens)
    {
        // An event without a parameter opens a dialog, but an unknown id, a parameter that is no
        // number or an undefined action such as 99 must be ignored without an exception.
        _actions.BannerActionSet(action, parameter);
        Settle();
        Assert.Equal(opens, TopDialog != null);
    }

    [Fact]
    public void A_banner_hears_when_its_action_has_run_and_after_the_home_s_end_nothing_happens()
    {
        _actions.Subscribe();
        var (banner, item, heard) = (new InfoRotationData(), new InformationData(), new List<object>());
        using var rotating = banner.OnExcecutedBannerAction.Subscribe(heard.Add);
        using var news = item.OnExcecutedBannerAction.Subscribe(heard.Add);
        banner.Action();
        item.Action();
        // Each banner hands itself over, once and in the order of the calls.
        Assert.Equal([banner, item], heard);

        _home.Destroy();
        Settle();
        // OfflineDataSave opens a dialog while the home lives, so the missing dialog shows that
        // nobody listens any more.
        new InfoRotationData { BannerAction = (int)BannerActionType.OfflineDataSave }.Action();
        Settle();
        Assert.Null(TopDialog);
    }
}
