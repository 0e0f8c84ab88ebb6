/*
 * Brings the player's models up to date in one go, online from a single server request, offline
 * from the experience that ServerDataSave holds. FetchAsync reads once whether the HeroDetail
 * tutorial is passed; that flag chooses what is requested and, handed to Apply, which parts of the
 * answer are taken over. Apply spreads the answer over the models and PlayerInfoUseCase, while
 * TakeOverExperience feeds the saved experience into the same PlayerInfoModel call that Apply
 * uses.
 */
using PBAApiPlayerAssetsUpdate;
using Tempolane.Engine;
using Vay.Network;
using UpdateType = PBAApiPlayerAssetsUpdate.ReqPlayerAssetsUpdateType;

namespace Vay;

/// <summary>Takes over what happened to the player since the last visit home.</summary>
internal static class PlayerAssetsUpdate
{
    /// <summary>What a player is told who has not been through the first evening yet: no login bonuses, no contests.</summary>
    private static readonly UpdateType[] NewcomersUpdate =
    [
        UpdateType.PlayerExp, UpdateType.Mission, UpdateType.SupportRewardRecv, UpdateType.EventReward, UpdateType.EventOpen,
        UpdateType.InformationCount, UpdateType.PresentBoxCount, UpdateType.TweetCount, UpdateType.AutoLiveResult, UpdateType.Gacha,
    ];

    /// <returns>Whether the server answered.</returns>
    public static async Task<bool> FetchAsync(CancellationToken cancellationToken)
    {
        // Read before the request, so that asking and applying agree even if the tutorial is
        // passed while the answer is under way.
        var isExperienced = TutorialModel.Get(TutorialID.HeroDetail).Passed;
        if (DebugSettingsAsset.IsOffline)
        {
            if (isExperienced)
            {
                TakeOverExperience();
            }

            // Offline counts as success, with or without saved experience.
            return true;
        }

        var request = new PBAApiPlayerAssetsUpdateReq();
        request.ReqPlayerAssetsUpdateTypeList.Add(isExperienced ? [UpdateType.All] : NewcomersUpdate);
        var result = await GameHttp.I.Send(request, cancellationToken: cancellationToken);
        if (!result.Succeeded)
        {
            return false;
        }

        Apply(result.Resp, isExperienced);
        return true;
    }

    private static void Apply(PBAApiPlayerAssetsUpdateResp update, bool isExperienced)
    {
        var player = PlayerController.Player.PlayerInfoUseCase;
        if (update.PlayerExpUpdateInfo != null)
        {
            PlayerInfoModel.TranslateFromServerData(update.PlayerExpUpdateInfo);
        }

        // Without PlayerMissionInfo both calls receive null, and the update time below is still
        // set.
        MissionModel.TranslateFromServerData(update.PlayerMissionInfo?.MissionInfoList);
        MissionModel.TranslateFromServerData(update.PlayerMissionInfo?.MissionChangeInfoList);
        MissionModel.SetCurrentUpdateTime();
        // A newcomer's request leaves these parts out, so the login info at hand stays instead of
        // being overwritten by an absent one.
        if (isExperienced)
        {
            player.LoginInfo = update.LoginInfo;
            LoginBonusModel.TranslateFromServerData(update.LogboRewardInfo);
            LoginBonusModel.TranslateFromServerData(update.PrimeLogboRewardInfo);
        }

        LoginBonusModel.TranslateFromServerData(update.SupportRewardRecvInfo);
        EventModel.TranslateFromServerData(update.PlayerEventRewardInfo);
        EventModel.TranslateFromServerData(update.PlayerEventOpenInfo);
        if (isExperienced)
        {
            ScoreRankingEventModel.TranslateFromServerData(update.PlayerScoreRankingRewardInfo);
        }

        player.PresentBoxCount = update.PresentBoxCount;
        player.PlayerInformationInfo = update.PlayerInformationInfo;
        player.TimelineNotReadCount = update.TweetCount;
        AutoLiveManager.Instance.Alive()?.SetAutoLiveResultInfo(update.AutoLiveResultInfo);
        GachaModel.TranslateFromServerData(update.PlayerGachaUpdateInfo);
    }

    /// <summary>The experience of offline lives waits in the local store.</summary>
    private static void TakeOverExperience()
    {
        var saved = ServerDataSave.GetDocument("ExpUpdate");
        // A saved level of zero or less counts as nothing to take over: neither the model nor the
        // store is touched.
        if (saved.Int("PlayerLevel") <= 0)
        {
            return;
        }

        PlayerInfoModel.TranslateFromServerData(new PlayerExpUpdateInfo
        {
            AddPlayerExp = saved.Long("AddPlayerExp"),
            AddPlayerLevel = saved.Int("AddPlayerLevel"),
            PlayerExp = saved.Long("PlayerExp"),
            PlayerLevel = saved.Int("PlayerLevel"),
        });
        // Comes after the takeover, so the gain stays in the store if that throws; without the
        // reset the next call would hand over the same gain again.
        ServerDataSave.ResetExp();
    }
}
