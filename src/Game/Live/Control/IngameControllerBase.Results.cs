using LSLiveFinish;
using PBCommon;
using Tempolane.Engine;

namespace Vay.Ingame;

// What the servers learn about a finished live.
public abstract partial class IngameControllerBase
{
    private ScoreRankingTry Ranking => field ??= new ScoreRankingTry(() => Terms, Server.ShowNetworkErrorDialog, (isOver, isRetry) => EndRefusedTryAsync(isOver, isRetry).Forget("A refused try at the score ranking"));

    public void SendFinishLive(
        int score, int maxCombo, int countPerfect, int countGreat, int countGood, int countMiss, FullComboState state,
        int secret, int skill, int totalComboCount, bool isEnablePlayData, bool isCostumeChange) =>
        Server.SendFinishLive(score, maxCombo, countPerfect, countGreat, countGood, countMiss, state, secret, skill, totalComboCount, isEnablePlayData, isCostumeChange);

    public virtual void OnLiveFinish(LSWSLiveFinishPush push)
    {
        // A repeated push must not fetch the rewards twice.
        if (!VolatileContext.Instance.IsLiveFinishPush)
        {
            VolatileContext.Instance.IsLiveFinishPush = true;
            SendLiveResultRequest(ReplayDataManager.ReplayDataVersion);
        }
    }

    /// <summary>Asks for the result as soon as the server has the score, without waiting for the others in the room.</summary>
    protected async Task EndWithoutOthersAsync()
    {
        if (!Terms.IsOffline)
        {
            await Wait.Unless(() => Server.IsReceivedLiveFinish || LiveServerLink.IsRoomLost, DestroyToken);
            OnLiveFinish(new LSWSLiveFinishPush());
        }
    }

    /// <summary>Asks for the result, or leaves that to the result scene when something is still missing.</summary>
    public void SendLiveResultRequest(int versionNo) => Server.SendLiveResultRequest(versionNo);

    public void SendScoreRankingStart() => Ranking.SendStart();

    public Task<bool> SendScoreRankingRetry() => Ranking.SendRetry();

    public void SendScoreRankingRetire() => Ranking.SendRetire();

    /// <summary>Tells the player that the server takes no try, and leads back to the songs.</summary>
    /// <param name="isOver">The ranking has ended.</param>
    /// <param name="isRetry">Another try had begun in time.</param>
    protected virtual async Task EndRefusedTryAsync(bool isOver, bool isRetry)
    {
        _chartPlayer?.OnNetworkError();
        await (isOver ? RankingEnd.TellAsync(DestroyToken) : RankingEnd.TellRefusedAsync(DestroyToken));
        GameInstance.Instance!.ReturnSongSelect = true;
        GameInstance.Instance.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
    }
}
