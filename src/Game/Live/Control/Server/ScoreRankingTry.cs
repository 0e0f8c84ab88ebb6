using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>Tells the game's server about tries at the score ranking, which it takes the price for.</summary>
/// <param name="terms">Those of the live. Only one that is a try at the ranking is told of.</param>
/// <param name="onFailed">Tells the player.</param>
internal sealed class ScoreRankingTry(Func<LiveTerms> terms, Action onFailed)
{
    public void SendStart() => SendRankingAsync(async () =>
    {
        var live = terms();
        var answer = await GameHttp.I.Send(new PBAApiScoreRankingStartReq
        {
            ScoreRankingId = ScoreRankingEventModel.GetCurrent().Id,
            SongInfoId = live.SongId,
            VocalIndex = live.VocalIndex,
            Difficulty = (int)live.Difficulty,
        });
        if (answer is { Succeeded: true, Resp: { ScoreRankingStartResult: ScoreRankingStartResult.Success } given })
        {
            LiveRewards.SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        }

        return answer.Succeeded;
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
        });
        if (answer is not { Succeeded: true, Resp: { ScoreRankingRetryResult: ScoreRankingRetryResult.Success } given })
        {
            return false;
        }

        LiveRewards.SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        return true;
    });

    /// <summary>The player is leaving already, so a failure changes nothing here.</summary>
    public void SendRetire()
    {
        if (terms().IsRankingTry)
        {
            GameHttp.I.Send(new PBAApiScoreRankingRetireReq()).Forget("Leaving the score ranking");
        }
    }

    private async Task<bool> SendRankingAsync(Func<Task<bool>> send)
    {
        var isDone = !terms().IsRankingTry || await send();
        if (!isDone)
        {
            onFailed();
        }

        return isDone;
    }
}
