/*
 * Lets requests hang on a SlowServer and checks what the running game shows meanwhile: the waiting
 * sign, the guard over the controls and the question whether to try again. Each test puts the
 * server in place before it sends, steps the game by frames, then ends the wait through Fail or a
 * cancelled token.
 */
using PBAApiInformationTable;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>What a player sees of a server that takes its time.</summary>
public sealed class SlowAnswerTests : OnlineScreenFixture
{
    private static bool IsSignShown => GlobalCanvasManager.Instance!.Object.GetInChildren<SlowAnswerSign>()!.Object.Find("Sign")!.ActiveSelf;

    [Fact]
    public void A_wait_of_more_than_a_second_is_shown_until_it_ends()
    {
        var server = new SlowServer();
        GameHttp.I.UseServer(server);
        var call = GameHttp.I.Send(new PBAApiInformationTableReq());
        // 50 frames are still too few for the sign and 65 are enough, so it has to appear in
        // between.
        Player.Frames(50);
        Assert.False(IsSignShown);
        Player.Frames(15);
        Assert.True(IsSignShown);
        server.Fail(new HttpException(ResultCode.TimeoutError, "too late"));
        Until(() => TopDialog != null, "the question whether to try again");
        Assert.False(IsSignShown);
        // The failed call stays open, since it now waits for the player's choice.
        Assert.False(call.IsCompleted);
    }

    [Fact]
    public void Who_has_gone_leaves_the_controls_to_those_who_still_wait()
    {
        var server = new SlowServer();
        GameHttp.I.UseServer(server);
        var block = GlobalCanvasManager.Instance!.OverallGuard;
        using var gone = new CancellationTokenSource();
        using var next = new CancellationTokenSource();
        GameHttp.I.Send(new PBAApiInformationTableReq(), cancellationToken: gone.Token).Forget();
        GameHttp.I.Send(new PBAApiInformationTableReq(), cancellationToken: next.Token).Forget();
        Player.Frames(60);
        gone.Cancel();
        Player.Frames(60);
        // One of the two waiting requests is gone, but the guard may only fall with the last.
        Assert.True(block.IsGuarding);
        next.Cancel();
        Player.Frames(2);
        Assert.False(block.IsGuarding);

        var call = GameHttp.I.Send(new PBAApiInformationTableReq());
        Player.Frames(60);
        Assert.Equal((true, null), (block.IsGuarding, TopDialog));
        server.Fail(new HttpException(ResultCode.TimeoutError, "too late"));
        Until(() => TopDialog != null && !block.IsGuarding, "the question whether to try again");
        Assert.False(call.IsCompleted);
    }

    [Fact]
    public void A_question_can_be_answered_while_others_wait_behind_it()
    {
        var server = new SlowServer();
        GameHttp.I.UseServer(server);
        GameHttp.I.Send(new PBAApiInformationTableReq()).Forget();
        // Both requests wait for the same answer, so the one failure hits both and the second has
        // to queue behind the first one's question.
        var next = GameHttp.I.Send(new PBAApiInformationTableReq());
        Player.Frames(60);
        server.Fail(new HttpException(ResultCode.TimeoutError, "too late"));
        Until(() => TopDialog != null, "the question whether to try again");
        Seconds(1);
        TapText("TXT_ERR@Button_Cancel");
        Until(() => TopDialog == null, "the answer to be taken");
        Assert.False(next.IsCompleted);
    }
}
