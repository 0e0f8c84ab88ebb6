/*
 * Shows the notice for a missing server by sending a request while the game is offline, and
 * follows its alpha from 0 to 1 and back.
 */
using Tempolane.Engine;
using Vay;
using Vay.Network;
using Xunit;

namespace Tempolane.Tests.Net;

public sealed class NoServerNoticeTests : NetTest
{
    [Fact]
    public void The_player_reads_that_a_server_is_missing_and_goes_on()
    {
        GameFiles.Add();
        var notice = Assets.Get<SceneTemplate>("NoServerNotice")!.Instantiate<NoServerNotice>(null).Object;
        var group = notice.GetInChildren<AlphaGroup>()!;
        Assert.Equal(0, group.Alpha);

        // Undoes the online setting of the base constructor, so the request ends in HttpError and
        // brings up the notice.
        DebugSettingsAsset.UseAsset.ChangeOffline(true);
        var http = Make<GameHttp>();
        Assert.Equal(ResultCode.HttpError, Result(http.Send(new PBAApiGachaPlay.PBAApiGachaPlayReq())).Code);
        Until(() => group.Alpha == 1);
        Assert.NotEqual("", notice.GetInChildren<RichText>()!.Text);
        Until(() => group.Alpha == 0);
        notice.DestroyNow();
    }
}
