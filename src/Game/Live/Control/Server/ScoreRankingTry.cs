using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>Tells the game's server about tries at the score ranking, which it takes the price for.</summary>
/// <param name="terms">Those of the live. Only one that is a try at the ranking is told of.</param>
/// <param name="onFailed">Tells the player.</param>
/// <param name="onOver">The ranking has ended and takes no more tries.</param>
internal sealed class ScoreRankingTry(Func<LiveTerms> terms, Action onFailed, Action onOver)
{
    private enum Outcome { Done, Failed, Over }

    public void SendStart() => SendRankingAsync(async () =>
    {
        var live = terms();
        var answer = await GameHttp.I.Send(new PBAApiScoreRankingStartReq
        {
            ScoreRankingId = ScoreRankingEventModel.GetCurrent().Id,
            SongInfoId = live.SongId,
            VocalIndex = live.VocalIndex,
            Difficulty = (int)live.Difficulty,
        }, [(int)ScoreRankingStartResult.ErrDtSpan]);
        if (answer is { Succeeded: true, Resp: { ScoreRankingStartResult: ScoreRankingStartResult.Success } given })
        {
            LiveRewards.SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        }

        return Judge(answer.Succeeded, answer.Resp?.ScoreRankingStartResult == ScoreRankingStartResult.ErrDtSpan);
    }).Forget("The score ranking");

    /// <summary>False when the server did not register the new try. Leave the live only after this: an answer that gets lost opens a question.</summary>
    public Task<bool> SendRetry() => SendRankingAsync(async () =>
    {
        var live = terms();
        var answer = await GameHttp.I.Send(new PBAApiScoreRankingRetryReq
        {
            ScoreRankingId = ScoreRankingEventModel.GetCurrent().Id,
            SongInfoId = live.SongId,
            VocalIndex = live.VocalIndex,
            Difficulty = (int)live.Difficulty,
        }, [(int)ScoreRankingRetryResult.ErrDtSpan]);
        if (answer is { Succeeded: true, Resp: { ScoreRankingRetryResult: ScoreRankingRetryResult.Success } given })
        {
            LiveRewards.SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        }

        return Judge(answer.Succeeded, answer.Resp?.ScoreRankingRetryResult == ScoreRankingRetryResult.ErrDtSpan);
    });

    /// <summary>The player is leaving already, so a failure changes nothing here.</summary>
    public void SendRetire()
    {
        if (terms().IsRankingTry)
        {
            GameHttp.I.Send(new PBAApiScoreRankingRetireReq()).Forget("Leaving the score ranking");
        }
    }

    private async Task<bool> SendRankingAsync(Func<Task<Outcome>> send)
    {
        var outcome = !terms().IsRankingTry ? Outcome.Done : ScoreRankingEventModel.GetCurrent().IsEmpty ? Outcome.Over : await send();
        if (outcome == Outcome.Failed)
        {
            onFailed();
        }
        else if (outcome == Outcome.Over)
        {
            onOver();
        }

        return outcome == Outcome.Done;
    }

    private static Outcome Judge(bool isAnswered, bool isOver) => !isAnswered ? Outcome.Failed : isOver ? Outcome.Over : Outcome.Done;
}
