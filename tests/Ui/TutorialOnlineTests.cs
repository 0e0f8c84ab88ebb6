/*
 * Runs the end of the tutorial against a test server, to check that the client sends an assets
 * request with Gacha as its single type and that the home screen follows.
 */
using PBAApiPlayerAssetsUpdate;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class TutorialOnlineTests : OnlineScreenFixture
{
    [Fact]
    public void The_end_of_the_tutorial_asks_the_server_for_the_newcomers_draw()
    {
        Open<WidgetSample>("ZRNTutorialNavigator");
        var navigator = Find<ZRNTutorialNavigator>("ZRNTutorialNavigator");
        Finish(TutorialHelper.FinishTutorialAsync(navigator, navigator.DestroyToken));
        Assert.Contains(Server.Received<PBAApiPlayerAssetsUpdateReq>(), request => request.ReqPlayerAssetsUpdateTypeList is [ReqPlayerAssetsUpdateType.Gacha]);
        Until(() => MainScene is ZRNHomeMenuController, "the home");
    }
}
