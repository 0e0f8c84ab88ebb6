/*
 * Applies to the client's models what the servers answer about a live. RequestAsync sends the
 * result request through LiveServerLink and hands a successful answer to TakeLiveResult, which
 * keeps it in VolatileContext and passes its parts on to rewards, missions, boost points and the
 * song's play record. SetConsumeBBAndItem serves the score ranking instead, where ScoreRankingTry
 * calls it once a start or retry has succeeded. The class holds no state of its own, so the order
 * of calls matters only through the shared models.
 */
using LSLiveResult;
using PBCommon;
using PBCommonItem;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>Takes over what the servers give for a finished live.</summary>
internal static class LiveRewards
{
    /// <summary>Fetches the room's result and takes over what it gives. The replay goes along when there is one.</summary>
    internal static async Task<bool> RequestAsync(int versionNo)
    {
        var context = VolatileContext.Instance;
        var request = new LSWSLiveResultReq { ScoreRankId = context.CalcScoreRankId(), ReplayDataVer = versionNo, TwoDFlag = context.Is2DMode };
        // An automatic live sends no replay, and neither does a live whose replay manager is gone;
        // the request then goes out without one.
        if (!AutoLiveManager.IsAutoLivePlaying && ReplayDataManager.Instance.Alive()?.GetSeriarizedReplayData() is { } record)
        {
            request.ReplayData = record;
        }

        // This may enter the room again and repeat the request, so it can take several attempts. A
        // failed answer changes no model, and the returned false lets the caller report the loss.
        var answer = await LiveServerLink.SendUntilAnswered(request);
        if (answer.Succeeded)
        {
            TakeLiveResult(answer.Resp);
        }

        return answer.Succeeded;
    }

    /// <summary>What every finished online live brings: rewards, mission progress, play counts and achievements.</summary>
    internal static void Receive(IEnumerable<PBCommonObject.CommonObject> rewards, IList<PBCommonMission.MissionInfo> missions)
    {
        RewardModel.ReceiveAll(rewards);
        // The 1 counts the live just finished, as TakeLiveResult records its score only after this
        // call. Stored play counts of 4 and 5 give 10 lives.
        var lives = 1 + SongModel.GetAll().Values.Sum(song => song.PlayData.Sum(data => data.PlayCount));
        CheckAndSendAdjustEvent(lives);
        CheckGoogleAchievement(lives).Forget("The achievements of the live");
        MissionModel.TranslateFromServerData(missions);
    }

    /// <summary>What a try at the score ranking has cost.</summary>
    internal static void SetConsumeBBAndItem(MoneyInfo? moneyInfo, ItemInfo? itemInfo, int boostPoint, long boostPointRecoveryDt)
    {
        var player = PlayerInfoModel.Get();
        if (moneyInfo != null)
        {
            (player.MoneyStore, player.MoneyFree) = (moneyInfo.MoneyStore, moneyInfo.MoneyFree);
        }

        // Without item info, or for an item whose model is empty, the counts stay as they are.
        // Otherwise the server's count replaces the old one; nothing is subtracted here.
        if (itemInfo != null && ItemModel.Get(itemInfo.ItemInfoId) is { IsEmpty: false } item)
        {
            item.count = itemInfo.ItemCount;
        }

        TakeBoostPoints(boostPoint, boostPointRecoveryDt);
    }

    private static void TakeBoostPoints(int boostPoint, long boostPointRecoveryDt)
    {
        // A live that consumed no boost leaves the points and their recovery time untouched,
        // whatever the answer holds.
        if (VolatileContext.Instance.ConsumeBoostNum > 0)
        {
            BoostRecovery.Set(boostPoint, boostPointRecoveryDt);
            PlayerInfoModel.Get().BoosterPointLatest = boostPoint;
        }
    }

    private static void TakeLiveResult(LSWSLiveResultResp result)
    {
        VolatileContext.Instance.ResultInfo = result;
        // Must run before RecordOwnScore, because it adds the present live to the stored play
        // counts itself.
        Receive(result.RewardCOList, result.MissionInfoList);
        PlayerController.Player.PlayerInfoUseCase.AutoSongDayCount = result.AutoSongDayCount;
        TakeBoostPoints(result.BoostPoint, result.BoostPointRecoveryDt);
        RecordOwnScore(result);
    }

    /// <summary>The server sends the play records only at the start, so the song's model is kept up to date here.</summary>
    private static void RecordOwnScore(LSWSLiveResultResp result)
    {
        if (result.FinishScoreList.FirstOrDefault(score => score.PlayerId == PlayerController.PlayerId) is { } own)
        {
            var context = VolatileContext.Instance;
            // The cast shifts the full combo state by one, so state 0 becomes clear state 1. The
            // members of both enums have to stay aligned.
            SongModel.Get(context.SelectedSongInfoId).SetPlayData(context.SelectedDifficulty, own.Score, result.ScoreRankId, (SongModel.ClearState)((int)own.FullComboState + 1));
        }
    }

    private static void CheckAndSendAdjustEvent(int lives)
    {
        if (!AdjustManager.Exists || PlayerInfoModel.Get().IsSentAdjustEvent((int)AdjustEventId.PlayCount120))
        {
            return;
        }

        (int Lives, AdjustEventId Id)[] steps =
            [(3, AdjustEventId.PlayCount3), (10, AdjustEventId.PlayCount10), (30, AdjustEventId.PlayCount30), (120, AdjustEventId.PlayCount120)];
        // All stops at the first step that returns false, so the steps must stay in ascending
        // order.
        _ = steps.All(step => AdjustManager.Instance.CheckAndSendCountAdjustEvent(lives, step.Lives, step.Id));
    }

    private static async Task CheckGoogleAchievement(int lives)
    {
        // Only the exact count matches: 10 lives earn an achievement, 11 earn none by count.
        GooglePlayGamesManager.Achievement? byCount = lives switch
        {
            10 => GooglePlayGamesManager.Achievement.LiveBeginner,
            50 => GooglePlayGamesManager.Achievement.LiveIntermediate,
            100 => GooglePlayGamesManager.Achievement.LiveAdvanced,
            _ => null,
        };
        GooglePlayGamesManager.Achievement? byDifficulty = VolatileContext.Instance.SelectedDifficulty switch
        {
            ChartPlayer.Difficulty.Hard => GooglePlayGamesManager.Achievement.AchievedHardLive,
            ChartPlayer.Difficulty.VeryHard or ChartPlayer.Difficulty.VeryHardPlus => GooglePlayGamesManager.Achievement.VeryHardLiveAchievement,
            _ => null,
        };
        // OfType drops the nulls, leaving none, one or two achievements, which are unlocked one
        // after the other.
        foreach (var achievement in new[] { byCount, byDifficulty }.OfType<GooglePlayGamesManager.Achievement>())
        {
            await GooglePlayGamesManager.UnlockAchievementAsync(achievement);
        }
    }
}
