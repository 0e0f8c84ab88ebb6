using System.Globalization;
using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>Tells the game's server about tries at the score ranking, which it takes the price for.</summary>
/// <param name="terms">Those of the live. Only one that is a try at the ranking is told of.</param>
/// <param name="onFailed">Tells the player.</param>
/// <param name="onRefused">The server takes no try. Gets whether the ranking has ended, and whether the try before goes on.</param>
internal sealed class ScoreRankingTry(Func<LiveTerms> terms, Action onFailed, Action<bool, bool> onRefused)
{
    private enum Outcome { Done, Failed, Refused, Over }

    public void SendStart() => SendRankingAsync(isRetry: false, async () =>
    {
        var live = terms();
        var answer = await GameHttp.I.Send(new PBAApiScoreRankingStartReq
        {
            ScoreRankingId = ScoreRankingEventModel.GetCurrent().Id,
            SongInfoId = live.SongId,
            VocalIndex = live.VocalIndex,
            Difficulty = (int)live.Difficulty,
        }, Codes<ScoreRankingStartResult>());
        if (answer is { Succeeded: true, Resp: { ScoreRankingStartResult: ScoreRankingStartResult.Success } given })
        {
            LiveRewards.SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        }

        return Judge(answer.Succeeded, answer.Resp?.ScoreRankingStartResult, ScoreRankingStartResult.Success, ScoreRankingStartResult.ErrDtSpan);
    }).Forget("The score ranking");

    /// <summary>False when the server did not register the new try. Leave the live only after this: an answer that gets lost opens a question.</summary>
    public Task<bool> SendRetry() => SendRankingAsync(isRetry: true, async () =>
    {
        var live = terms();
        var answer = await GameHttp.I.Send(new PBAApiScoreRankingRetryReq
        {
            ScoreRankingId = ScoreRankingEventModel.GetCurrent().Id,
            SongInfoId = live.SongId,
            VocalIndex = live.VocalIndex,
            Difficulty = (int)live.Difficulty,
        }, Codes<ScoreRankingRetryResult>());
        if (answer is { Succeeded: true, Resp: { ScoreRankingRetryResult: ScoreRankingRetryResult.Success } given })
        {
            LiveRewards.SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        }

        return Judge(answer.Succeeded, answer.Resp?.ScoreRankingRetryResult, ScoreRankingRetryResult.Success, ScoreRankingRetryResult.ErrDtSpan);
    });

    /// <summary>The player is leaving already, so a failure changes nothing here.</summary>
    public void SendRetire()
    {
        if (terms().IsRankingTry)
        {
            GameHttp.I.Send(new PBAApiScoreRankingRetireReq()).Forget("Leaving the score ranking");
        }
    }

    private async Task<bool> SendRankingAsync(bool isRetry, Func<Task<Outcome>> send)
    {
        var outcome = !terms().IsRankingTry ? Outcome.Done : ScoreRankingEventModel.GetCurrent().IsEmpty ? Outcome.Over : await send();
        if (outcome == Outcome.Failed)
        {
            onFailed();
        }
        else if (outcome != Outcome.Done)
        {
            onRefused(outcome == Outcome.Over, isRetry);
        }

        return outcome == Outcome.Done;
    }

    /// <summary>All results are handled here: the usual dialog would offer to send a refused try again for ever.</summary>
    private static int[] Codes<T>() where T : struct, Enum => [.. Enum.GetValues<T>().Select(code => Convert.ToInt32(code, CultureInfo.InvariantCulture))];

    private static Outcome Judge<T>(bool isAnswered, T? result, T success, T over) where T : struct, Enum =>
        !isAnswered ? Outcome.Failed : Equals(result, success) ? Outcome.Done : Equals(result, over) ? Outcome.Over : Outcome.Refused;
}
