using PBCommonNotice;
using Tempolane.Engine;
using Vay.HomeBanner;

namespace Vay;

/// <summary>The pop-up chain. A run shows at most one full screen and ends; closing that screen starts the next run.</summary>
/// <param name="noticeActions">What buttons on notices open.</param>
internal sealed class HomePopUps(VaySceneBase home, ZRNHomeBannerManager banners, HomeNews news, HomeReminders reminders, Dictionary<PopType, Action> noticeActions)
{
    public static readonly string[] SceneKeys = [SceneKeyDef.LoginBonus, SceneKeyDef.EventRankingResult, SceneKeyDef.SecretMissionGet, SceneKeyDef.PlayerLevelUp];
    private readonly HashSet<int> _triedSecretMissions = [];
    private Task? _popUpRuns;
    private bool _isPopUpRunRequested;

    static HomePopUps() => Statics.OnReset(static () => SkipsServerPopUps = false);

    /// <summary>For previews and tests of other screens, which a notice would cover. The level-up still shows.</summary>
    internal static bool SkipsServerPopUps { get; set; }

    /// <summary>A run has come to its end with nothing left to show.</summary>
    public bool HasEnded { get; set; }

    /// <summary>A run was asked for and could not begin.</summary>
    public bool IsWaiting => _isPopUpRunRequested && _popUpRuns is not { IsCompleted: false };

    /// <summary>The tutorial shows the home before the player has anything that a server tells.</summary>
    public bool IsOnlyBackground { get; set; }

    private static bool ShowsServerPopUps => !DebugSettingsAsset.IsOffline && !SkipsServerPopUps;

    /// <summary>The social hub, to which a replay leads back, would cover what opens over the home. Closing it starts the next run.</summary>
    private static bool IsUnderHub => VolatileContext.Instance.IsReplayMode || SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.FriendMenu);

    private static List<int> SecretMissions => [.. MissionModel.GetAll().Values.Where(mission => mission.IsSecret && mission.IsCleared).Select(mission => mission.Id)];

    public static bool IsRequiredShowSubScenes() => PlayerInfoModel.Get().AddLevel != 0
        || (ShowsServerPopUps && (LoginBonusModel.GetNeedsShows().Count > 0 || FindRankedEvent() != null || SecretMissions.Count > 0));

    /// <summary>One of the chain's full screens lies over the home.</summary>
    public static bool HasScreenOpen => SceneKeys.Any(SceneSystem.Instance!.IsSubSceneExist);

    /// <summary>
    /// Runs the chain. Only one run is active at a time: a request during a run adds one more after it.
    /// In a group, whose live may begin at any moment, everything waits for its end.
    /// </summary>
    public Task OpenSubScenesAsync()
    {
        _isPopUpRunRequested = true;
        return _popUpRuns is { IsCompleted: false } ? _popUpRuns : _popUpRuns = RunRequestedPopUpsAsync();
    }

    private static EventModel? FindRankedEvent() => EventModel.GetAll().Values.FirstOrDefault(model => model.DeliveredRankingRewards.Value.Count > 0);

    private Task<T?> OpenScreenAsync<T>(string sceneKey, Gpf.SceneEntryParamBase? entryParam = null) where T : Gpf.SceneBase
    {
        // It would cover the screen's title. The home shows it again afterwards.
        CommonUIManager.Instance?.RoomInviteNotice?.Hide();
        return home.LoadOverAsync<T>(sceneKey, entryParam);
    }

    private async Task RunRequestedPopUpsAsync()
    {
        while (_isPopUpRunRequested && !IsUnderHub && !HasScreenOpen && !HomeRoom.HasLetsPlayRole)
        {
            _isPopUpRunRequested = false;
            try
            {
                await RunPopUpsAsync();
            }
            catch (Exception failure) when (!home.DestroyToken.IsCancellationRequested)
            {
                // The home must stay usable, and a start-up that waits for the end of the chain must go on.
                Log.Error("A pop-up of the home failed", failure);
                GlobalCanvasManager.Instance!.InputGuard.Deactivate();
                HasEnded = true;
            }
        }
    }

    private async Task RunPopUpsAsync()
    {
        if (ShowsServerPopUps && !IsOnlyBackground && await TryOpenServerScreenAsync())
        {
            return;
        }

        if (await TryOpenLevelUpAsync())
        {
            return;
        }

        if (ShowsServerPopUps)
        {
            await reminders.ShowPrimeNoticeAsync();
            await reminders.ShowUserdataAttentionAsync();
            await reminders.AutoOpenNewsAsync();
            await Wait.Until(() => !news.IsOpen, home.DestroyToken);
        }

        HasEnded = true;
        await InstancePushModel.SetInstacePush(home.DestroyToken);
    }

    /// <summary>True when a full screen was opened.</summary>
    private async Task<bool> TryOpenServerScreenAsync()
    {
        if (LoginBonusModel.GetNeedsShows().FirstOrDefault() is { } bonus
            && await OpenScreenAsync<ZRNLoginBonusSceneController>(SceneKeyDef.LoginBonus) is { } bonusScreen)
        {
            bonusScreen.Setup(bonus);
            return true;
        }

        if (FindRankedEvent() is { } rankedEvent && await TryOpenRankingResultAsync(screen => screen.Setup(rankedEvent)))
        {
            return true;
        }

        banners.SetAreaVisible(true);
        await IntroduceEventAsync();
        if (ScoreRankingEventModel.GetAll().Values.FirstOrDefault(model => model.DeliveredRankingRewards.Value.Count > 0) is { } ranking
            && await TryOpenRankingResultAsync(screen => screen.Setup(ranking)))
        {
            return true;
        }

        await InstanceNoticeImageModel.NoticeImageReadReq(home.DestroyToken);
        await InstanceNoticeImageModel.OpenDialogAscync(home.Object, home.DestroyToken, noticeActions);

        // Each once per visit: a failed claim leaves the missions cleared, and the screen would open again without end.
        var cleared = SecretMissions;
        if (cleared.TrueForAll(_triedSecretMissions.Contains))
        {
            return false;
        }

        _triedSecretMissions.UnionWith(cleared);
        return await OpenScreenAsync<Gpf.SceneBase>(SceneKeyDef.SecretMissionGet) != null;
    }

    private async Task<bool> TryOpenRankingResultAsync(Action<ZRNEventRankingResultSceneController> setup)
    {
        banners.SetAreaVisible(false);
        if (await OpenScreenAsync<ZRNEventRankingResultSceneController>(SceneKeyDef.EventRankingResult) is not { } screen)
        {
            banners.SetAreaVisible(true);
            return false;
        }

        setup(screen);
        return true;
    }

    private async Task IntroduceEventAsync()
    {
        var (current, player) = (EventModel.GetCurrent(), PlayerInfoModel.Get());
        if (current.IsEmpty || current.Id == player.IntroducedEventId)
        {
            return;
        }

        player.IntroducedEventId = current.Id;
        PlayerInfoModel.SaveLocalData();
        if (current.Period is EventModel.PeriodType.Open or EventModel.PeriodType.Prev && NewDialogManager.I.OpenIntroductionDialog(home.Object) is { } dialog)
        {
            dialog.Setup(current.EventName + MasterManager.GetText("TXT_UI@IntroductionDialog_Opening_Title"), current.OpeningAsset);
            await home.ClosedAsync(dialog);
        }
    }

    private async Task<bool> TryOpenLevelUpAsync()
    {
        var player = PlayerInfoModel.Get();
        if (player.AddLevel == 0)
        {
            return false;
        }

        var entry = new ZRNPlayerLevelUpSceneEntryParam { PlayerLevel = player.Level, AddLevel = player.AddLevel };
        var screen = await OpenScreenAsync<Gpf.SceneBase>(SceneKeyDef.PlayerLevelUp, entry);
        player.AddLevel = 0;
        return screen != null;
    }
}
