using LSLiveFinish;
using LSLiveResult;
using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using PBCommon;
using PBCommonItem;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

// What the servers learn about a finished live, and what they give for it.
public abstract partial class IngameControllerBase
{
    private bool IsReceivedLiveFinish { get; set; }

    /// <summary>The live is a try at the score ranking. Watching one again costs nothing and counts for nothing.</summary>
    private protected static bool IsRankingTry => VolatileContext.Instance is { IsScoreRankingMode: true, IsReplayMode: false };

    public void SendFinishLive(
        int score, int maxCombo, int countPerfect, int countGreat, int countGood, int countMiss, FullComboState state,
        int secret, int skill, int totalComboCount, bool isEnablePlayData, bool isCostumeChange) => SendUnlessOffline(async () =>
    {
        VolatileContext.Instance.ResultScore = score;
        var answer = await LiveWebSocket.I.Send(new LSWSLiveFinishReq
        {
            Score = score,
            MaxCombo = maxCombo,
            PerfectCount = countPerfect,
            GreatCount = countGreat,
            GoodCount = countGood,
            MissCount = countMiss,
            FullComboState = state,
            SecretNoteCount = secret,
            SkillNoteCount = skill,
            ComboCountTotal = totalComboCount,
            IsEnablePlayData = isEnablePlayData,
            IsCostumeChangeLive = isCostumeChange,
        });
        IsReceivedLiveFinish |= answer.Succeeded;
        if (!answer.Succeeded)
        {
            ShowNetworkErrorDialog();
        }
    }).Forget("The end of the live");

    public virtual void OnLiveFinish(LSWSLiveFinishPush push)
    {
        // A repeated push must not fetch the rewards twice.
        if (!VolatileContext.Instance.IsLiveFinishPush)
        {
            VolatileContext.Instance.IsLiveFinishPush = true;
            SendLiveResultRequest(ReplayDataManager.ReplayDataVersion);
        }
    }

    /// <summary>Asks for the result, or leaves that to the result scene when something is still missing.</summary>
    public void SendLiveResultRequest(int versionNo) => SendUnlessOffline(async () =>
    {
        if (!IsReceivedLiveFinish || (!AutoLiveManager.IsAutoLivePlaying && ReplayDataManager.Instance.Alive()?.GetSeriarizedReplayData() is not { IsEmpty: false }))
        {
            VolatileContext.Instance.IsYetCreateResultData = true;
        }
        else if (!await RequestLiveResultAsync(versionNo))
        {
            ShowNetworkErrorDialog();
        }
    }).Forget("The result of the live");

    /// <summary>Fetches the room's result and takes over what it gives. The replay goes along when there is one.</summary>
    internal static async Task<bool> RequestLiveResultAsync(int versionNo)
    {
        var context = VolatileContext.Instance;
        var request = new LSWSLiveResultReq { ScoreRankId = context.CalcScoreRankId(), ReplayDataVer = versionNo, TwoDFlag = context.Is2DMode };
        if (!AutoLiveManager.IsAutoLivePlaying && ReplayDataManager.Instance.Alive()?.GetSeriarizedReplayData() is { } record)
        {
            request.ReplayData = record;
        }

        var answer = await LiveWebSocket.I.Send(request);
        if (answer.Succeeded)
        {
            TakeLiveResult(answer.Resp);
        }

        return answer.Succeeded;
    }

    /// <summary>What every finished online live brings: rewards, mission progress, play counts and achievements.</summary>
    internal static void ReceiveLiveRewards(IEnumerable<PBCommonObject.CommonObject> rewards, IList<PBCommonMission.MissionInfo> missions)
    {
        RewardModel.ReceiveAll(rewards);
        var lives = 1 + SongModel.GetAll().Values.Sum(song => song.PlayData.Sum(data => data.PlayCount));
        CheckAndSendAdjustEvent(lives);
        CheckGoogleAchievement(lives).Forget("The achievements of the live");
        MissionModel.TranslateFromServerData(missions);
    }

    public void SendScoreRankingStart() => SendRanking(async () =>
    {
        var context = VolatileContext.Instance;
        var answer = await GameHttp.I.Send(new PBAApiScoreRankingStartReq
        {
            ScoreRankingId = ScoreRankingEventModel.GetCurrent().Id,
            SongInfoId = context.SelectedSongInfoId,
            VocalIndex = context.SelectedVocalIndex,
            Difficulty = (int)context.SelectedDifficulty,
        });
        if (answer is { Succeeded: true, Resp: { ScoreRankingStartResult: ScoreRankingStartResult.Success } given })
        {
            SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        }

        return answer.Succeeded;
    });

    public void SendScoreRankingRetry() => SendRanking(async () =>
    {
        var context = VolatileContext.Instance;
        var answer = await GameHttp.I.Send(new PBAApiScoreRankingRetryReq
        {
            ScoreRankingId = ScoreRankingEventModel.GetCurrent().Id,
            SongInfoId = context.SelectedSongInfoId,
            VocalIndex = context.SelectedVocalIndex,
            Difficulty = (int)context.SelectedDifficulty,
        });
        if (answer is not { Succeeded: true, Resp: { ScoreRankingRetryResult: ScoreRankingRetryResult.Success } given })
        {
            return false;
        }

        SetConsumeBBAndItem(given.MoneyInfo, given.ItemInfo, given.BoostPoint, given.BoostPointRecoveryDt);
        return true;
    });

    /// <summary>The player is leaving already, so a failure changes nothing here.</summary>
    public void SendScoreRankingRetire()
    {
        if (IsRankingTry)
        {
            GameHttp.I.Send(new PBAApiScoreRankingRetireReq()).Forget("Leaving the score ranking");
        }
    }

    private void SendRanking(Func<Task<bool>> send)
    {
        if (IsRankingTry)
        {
            SendAsync().Forget("The score ranking");
        }

        async Task SendAsync()
        {
            if (!await send())
            {
                ShowNetworkErrorDialog();
            }
        }
    }

    private static void SetConsumeBBAndItem(MoneyInfo? moneyInfo, ItemInfo? itemInfo, int boostPoint, long boostPointRecoveryDt)
    {
        var player = PlayerInfoModel.Get();
        if (moneyInfo != null)
        {
            (player.MoneyStore, player.MoneyFree) = (moneyInfo.MoneyStore, moneyInfo.MoneyFree);
        }

        if (itemInfo != null && ItemModel.Get(itemInfo.ItemInfoId) is { IsEmpty: false } item)
        {
            item.count = itemInfo.ItemCount;
        }

        TakeBoostPoints(boostPoint, boostPointRecoveryDt);
    }

    private static void TakeBoostPoints(int boostPoint, long boostPointRecoveryDt)
    {
        if (VolatileContext.Instance.ConsumeBoostNum > 0)
        {
            var player = PlayerInfoModel.Get();
            player.BoosterPoint = player.BoosterPointLatest = boostPoint;
            PlayerController.Player.PlayerInfoUseCase.BoostPointRecoveryDt = ServerDateTime.ToAppDateTime(boostPointRecoveryDt);
        }
    }

    private static void TakeLiveResult(LSWSLiveResultResp result)
    {
        VolatileContext.Instance.ResultInfo = result;
        ReceiveLiveRewards(result.RewardCOList, result.MissionInfoList);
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
        _ = steps.All(step => AdjustManager.Instance.CheckAndSendCountAdjustEvent(lives, step.Lives, step.Id));
    }

    private static async Task CheckGoogleAchievement(int lives)
    {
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
        foreach (var achievement in new[] { byCount, byDifficulty }.OfType<GooglePlayGamesManager.Achievement>())
        {
            await GooglePlayGamesManager.UnlockAchievementAsync(achievement);
        }
    }
}
