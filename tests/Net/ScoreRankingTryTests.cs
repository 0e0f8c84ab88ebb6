using Google.Protobuf;
using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using Tempolane.Engine;
using Tempolane.StandIn;
using Tempolane.Tests.Models;
using Vay;
using Vay.Ingame;
using Vay.Network;

namespace Tempolane.Tests.Net;

public sealed class ScoreRankingTryTests : ModelsFixture
{
    private readonly OnlineSession _online = new();
    private readonly ServerPlayer _player;
    private readonly ScoreRankingTry _ranking;
    private int _failures;
    private int _ends;
    private int _refusals;
    private int _keptTries;

    public ScoreRankingTryTests()
    {
        Object.Add<VolatileContext>();
        _player = _online.LogIn();
        var context = VolatileContext.Instance;
        (context.IsScoreRankingMode, context.SelectedSongInfoId, context.ConsumeBoostNum) = (true, 100900, 3);
        // The terms are passed as a function, so a test can still change the song or the replay
        // mode after this object is built.
        _ranking = new ScoreRankingTry(() => VolatileContext.Instance.Terms, () => _failures++, (isOver, isRetry) =>
        {
            (isOver ? ref _ends : ref _refusals)++;
            // Counted besides the end or the refusal, not instead of it: a retry that meets an
            // ended ranking raises both _ends and _keptTries.
            _keptTries += isRetry ? 1 : 0;
        });
    }

    private StandInServer Server => _online.Server;

    public override void Dispose()
    {
        base.Dispose();
        _online.Dispose();
    }

    /// <summary>
    /// Both sides begin with 10 points and a try uses 3, so success leaves 7. A cut connection or a
    /// refusal leaves 10 and raises just its own counter by one.
    /// </summary>
    [Theory]
    [InlineData(null, false, 0, 0, 7)]
    [InlineData(Fault.Cut, false, 1, 0, 10)]
    [InlineData(null, true, 0, 1, 10)]
    public void A_try_costs_what_the_server_takes_and_its_failure_is_told_once(Fault? fault, bool isRefused, int failures, int refusals, int left)
    {
        if (isRefused)
        {
            // It asks for the song of another ranking.
            VolatileContext.Instance.SelectedSongInfoId = 100100;
        }

        // Start and retry run in turn under the same expectations. The retry must also return true
        // exactly when neither a failure nor a refusal is expected.
        foreach (var send in new[] { _ranking.SendStart, () => Assert.Equal(failures + refusals == 0, Answer(_ranking.SendRetry())) })
        {
            (_failures, _refusals, PlayerInfoModel.Get().BoosterPoint) = (0, 0, 10);
            // The server's points are reset along with the game's own, or the retry would begin
            // with what the start had left.
            Server.Edit(() => _player.BoostPoints = 10);
            if (fault is { } value)
            {
                Server.Fail<PBAApiScoreRankingStartReq>(value);
                Server.Fail<PBAApiScoreRankingRetryReq>(value);
            }

            Send(send);
            Assert.Equal((failures, refusals, left), (_failures, _refusals, PlayerInfoModel.Get().BoosterPoint));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ranking_that_has_ended_is_no_failure(bool isKnown)
    {
        if (isKnown)
        {
            // Moves the game's clock to the end of the ranking, so it can tell by itself that it
            // is over. No request is then sent, whereas in the other case the server has to say so
            // twice.
            GameHttp.I.UpdateServerTime(ScoreRankingEventModel.GetCurrent().EndDt.ToUnixTimeSeconds());
        }

        Server.Replace<PBAApiScoreRankingStartReq>(_ => new PBAApiScoreRankingStartResp { ScoreRankingStartResult = ScoreRankingStartResult.ErrDtSpan });
        Server.Replace<PBAApiScoreRankingRetryReq>(_ => new PBAApiScoreRankingRetryResp { ScoreRankingRetryResult = ScoreRankingRetryResult.ErrDtSpan });
        Send(_ranking.SendStart);
        // The start reports an end without the retry flag, and the retry below adds the one that
        // is counted.
        Assert.Equal((1, 0), (_ends, _keptTries));
        Send(() => Assert.False(Answer(_ranking.SendRetry())));
        Assert.Equal(1, _keptTries);
        Assert.Equal((0, 2, isKnown ? 0 : 2), (_failures, _ends, Server.Received<IMessage>().Count));
    }

    [Fact]
    public void Watching_a_try_again_costs_nothing_and_whoever_leaves_one_hears_of_no_failure()
    {
        VolatileContext.Instance.IsReplayMode = true;
        Send(_ranking.SendStart);
        Send(() => Assert.True(Answer(_ranking.SendRetry())));
        Send(_ranking.SendRetire);
        // Start, retry and retire all stay off the network in a replay, though the retry still
        // returns true.
        Assert.Empty(Server.Received<IMessage>());

        VolatileContext.Instance.IsReplayMode = false;
        Server.Fail<PBAApiScoreRankingRetireReq>(Fault.Cut);
        Send(_ranking.SendRetire);
        // The request did reach the server before the cut, so the silence is not for want of
        // sending.
        Assert.Equal((1, 0), (Server.Received<PBAApiScoreRankingRetireReq>().Count, _failures));
    }

    /// <summary>The live is left only after this.</summary>
    private static bool Answer(Task<bool> request)
    {
        // Runs frames while waiting, so Result is read only once the task is complete.
        RunFrames.Until(() => request.IsCompleted, "the word of the server");
        return request.Result;
    }

    private static void Send(Action request)
    {
        // The request comes first, as the queue may be empty before it. The two extra frames run
        // even if nothing was sent, and give what follows an answer time to happen before the
        // checks.
        request();
        RunFrames.Until(() => GameHttp.I.IsEmpty, "the server's answer");
        Loop.Current.RunFrame();
        Loop.Current.RunFrame();
    }
}
