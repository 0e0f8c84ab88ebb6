/*
 * Gets the outcome of the live from the servers and opens the view that fits it. Verdict starts
 * GetVerdictAsync on first use and keeps the task, so WaitLiveFinish and SettleAsync share one
 * submission however they overlap. A ranking live sends its score itself, while a live in a room
 * waits until ResultInfo has arrived. WaitLiveFinish then goes on to the score, the rewards or an
 * error dialog.
 */
using PBAApiScoreRankingResult;
using PBCommon;
using Tempolane.Engine;
using Vay.Ingame;
using Vay.Network;

namespace Vay;

// Getting the result from the servers.
public sealed partial class ResultSceneController
{
    private const int LongestResultWaitSeconds = 45;

    [FromScene] private SceneObject _waiting;

    private static async Task<ScoreRankingResultResult> SendScoreRankingResult(ResultScoreData score)
    {
        var context = VolatileContext.Instance;
        context.ResultScore = score.Score;
        var result = await GameHttp.I.Send(new PBAApiScoreRankingResultReq
        {
            Score = score.Score,
            MaxCombo = score.BestComboCount,
            PerfectCount = score.PerfectCount,
            GreatCount = score.GreatCount,
            GoodCount = score.GoodCount,
            MissCount = score.MissCount,
            FullComboState = score.IsAllPerfect ? FullComboState.AllPerfect : score.IsFullCombo ? FullComboState.FullCombo : FullComboState.None,
            ReplayDataVer = ReplayDataManager.ReplayDataVersion,
            TwoDFlag = context.Is2DMode,
            ReplayData = ReplayDataManager.Instance.Alive()?.GetSeriarizedReplayData() ?? Google.Protobuf.ByteString.Empty,
        }, [(int)ScoreRankingResultResult.ErrDtSpan]);
        // ErrDtSpan is treated as an answer here: its rewards are received just as with Success.
        if (result is { Succeeded: true, Resp: { ScoreRankingResultResult: ScoreRankingResultResult.Success or ScoreRankingResultResult.ErrDtSpan } ranking })
        {
            context.ScoreRankingResultInfo = ranking;
            LiveRewards.Receive(ranking.RewardCOList, ranking.MissionInfoList);
        }

        // A request that failed altogether is reported as ErrInvalid, so callers have a single
        // value to check.
        return result.Succeeded ? result.Resp.ScoreRankingResultResult : ScoreRankingResultResult.ErrInvalid;
    }

    /// <summary>What the servers say about the live. They are asked when the combo banner has closed, or when the player closes the game.</summary>
    private Task<ScoreRankingResultResult> Verdict => field ??= GetVerdictAsync();

    /// <summary>
    /// Nothing is to be settled for a local live, before a score is there, or once the room is
    /// lost. A ranking live does not depend on the room, so the loss does not stop it.
    /// </summary>
    public override Task SettleAsync() =>
        IsLocal || _scoreData == null || (!VolatileContext.Instance.IsScoreRankingMode && LiveServerLink.IsRoomLost) ? Task.CompletedTask : Verdict;

    private async Task<ScoreRankingResultResult> GetVerdictAsync()
    {
        if (VolatileContext.Instance.IsScoreRankingMode)
        {
            // A forced score is not sent, yet counts as Success so that the views go on. The score
            // must be set by now: SettleAsync checks it, and the banner does not open without it.
            return _scoreData is { IsForced: true } ? ScoreRankingResultResult.Success : await SendScoreRankingResult(_scoreData!.Value);
        }

        return IsTutorial || await WaitForRoomResultAsync() ? ScoreRankingResultResult.Success : ScoreRankingResultResult.ErrInvalid;
    }

    private async Task WaitLiveFinish()
    {
        _waiting.SetActive(!IsTutorial);
        var verdict = await Verdict;
        // The shared task can finish after this scene is gone; stop here before any view is
        // touched.
        DestroyToken.ThrowIfCancellationRequested();
        _waiting.SetActive(false);
        if (verdict == ScoreRankingResultResult.ErrDtSpan)
        {
            // The song brings what it brings all the same.
            await RankingEnd.TellTooLateAsync(DestroyToken);
            // The score is a struct, so the changed copy must be stored for the later views to see
            // IsUnsaved.
            _scoreData = _scoreData!.Value with { IsUnsaved = true };
        }
        else if (verdict != ScoreRankingResultResult.Success)
        {
            ShowNetworkErrorDialog();
            return;
        }

        if (VolatileContext.Instance.IsScoreRankingMode)
        {
            StartScoreView();
        }
        else
        {
            StartRewardView();
        }
    }

    /// <summary>The live asks for the result itself, unless the end was announced before it could.</summary>
    private async Task<bool> WaitForRoomResultAsync()
    {
        SetAvatar();
        var context = VolatileContext.Instance;
        var limit = GameTime.RealNow + LongestResultWaitSeconds;
        // Ends when the result is there, when the finish was announced before the live had asked
        // for it, or after 45 seconds.
        await Wait.Until(() => context.ResultInfo != null || context is { IsYetCreateResultData: true, IsLiveFinishPush: true } || GameTime.RealNow > limit, DestroyToken);
        // Looks at ResultInfo again before asking, so a result that has arrived is not requested
        // anew. After a timeout the request is still tried if the live has not made it; otherwise
        // the answer is false and the error dialog follows.
        return context.ResultInfo != null || (context.IsYetCreateResultData && await LiveRewards.RequestAsync(ReplayDataManager.ReplayDataVersion));
    }

    private void ShowNetworkErrorDialog()
    {
        // The live below may have reported the same loss.
        if (!NewDialogManager.I.AnyShowingDialog)
        {
            GameInstance.ShowErrorDialog(
                Object, LiveServerLink.NetworkCategory, LiveServerLink.LiveErrorMajor, LiveServerLink.ConnectionErrorMinor, null,
                static () => GameInstance.GotoInitializeScene(isCacheClear: false), null, okCloseDialog: true);
        }
    }
}
