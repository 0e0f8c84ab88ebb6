using PBCommonNotice;
using Tempolane.Engine;
using Vay.HomeBanner;

namespace Vay;

/// <summary>The pop-up chain. A run shows at most one full screen and ends; closing that screen starts the next run.</summary>
/// <param name="noticeActions">What buttons on notices open.</param>
/// <param name="isAdmitted">Asked before each pop-up. What is left waits for the next run.</param>
internal sealed class HomePopUps(
    VaySceneBase home, ZRNHomeBannerManager banners, HomeNews news, HomeReminders reminders, Dictionary<PopType, Action> noticeActions, Func<bool> isAdmitted)
{
    private static readonly string[] SceneKeys = [SceneKeyDef.LoginBonus, SceneKeyDef.EventRankingResult, SceneKeyDef.SecretMissionGet, SceneKeyDef.PlayerLevelUp];
    private readonly HashSet<int> _triedSecretMissions = [];
    private Task? _popUpRuns;
    private bool _isPopUpRunRequested;
    private readonly Predicate<string> _isOpen = SceneSystem.Instance!.IsSubSceneDue;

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

    private static List<int> SecretMissions => [.. MissionModel.GetAll().Values.Where(mission => mission.IsSecret && mission.IsCleared).Select(mission => mission.Id)];

    public static bool IsRequiredShowSubScenes() => PlayerInfoModel.Get().AddLevel != 0
        || (ShowsServerPopUps && (LoginBonusModel.GetNeedsShows().Count > 0 || FindRankedEvent() != null || SecretMissions.Count > 0));

    /// <summary>One of the chain's full screens lies over the home, or is being loaded.</summary>
    public bool HasScreenOpen => Array.Exists(SceneKeys, _isOpen);

    /// <summary>Runs the chain as soon as it is admitted. Only one run is active at a time: a request during a run adds one more after it.</summary>
    public Task OpenSubScenesAsync()
    {
        _isPopUpRunRequested = true;
        return _popUpRuns is { IsCompleted: false } ? _popUpRuns : _popUpRuns = RunRequestedPopUpsAsync();
    }

    private static EventModel? FindRankedEvent() => EventModel.GetAll().Values.FirstOrDefault(model => model.DeliveredRankingRewards.Value.Count > 0);

    private async Task RunRequestedPopUpsAsync()
    {
        while (_isPopUpRunRequested && isAdmitted())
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
        foreach (var openAsync in Chain())
        {
            if (!isAdmitted())
            {
                // Something else has come to the front since the last one. The next run finds what is left.
                _isPopUpRunRequested = true;
                return;
            }

            if (await openAsync())
            {
                return;
            }
        }

        HasEnded = true;
        await InstancePushModel.SetInstacePush(home.DestroyToken);
    }

    /// <summary>Each opens what is due of its kind. True for a full screen, with which a run ends.</summary>
    private IEnumerable<Func<Task<bool>>> Chain()
    {
        Func<Task<bool>>[] serverScreens = [OpenLoginBonusAsync, OpenEventRankingAsync, IntroduceEventAsync, OpenScoreRankingAsync, ShowNoticesAsync, OpenSecretMissionsAsync];
        Func<Task<bool>>[] reminding =
            [() => ThenGoOn(reminders.ShowPrimeNoticeAsync()), () => ThenGoOn(reminders.ShowUserdataAttentionAsync()), () => ThenGoOn(OpenNewsAsync())];
        return [.. ShowsServerPopUps && !IsOnlyBackground ? serverScreens : [], OpenLevelUpAsync, .. ShowsServerPopUps ? reminding : []];

        static async Task<bool> ThenGoOn(Task dialog)
        {
            await dialog;
            return false;
        }
    }

    private async Task<bool> OpenLoginBonusAsync()
    {
        if (LoginBonusModel.GetNeedsShows().FirstOrDefault() is not { } bonus
            || await home.LoadOverAsync<ZRNLoginBonusSceneController>(SceneKeyDef.LoginBonus) is not { } screen)
        {
            return false;
        }

        screen.Setup(bonus);
        return true;
    }

    private async Task<bool> OpenEventRankingAsync() => FindRankedEvent() is { } ranked && await OpenRankingResultAsync(screen => screen.Setup(ranked));

    private async Task<bool> OpenScoreRankingAsync() =>
        ScoreRankingEventModel.GetAll().Values.FirstOrDefault(model => model.DeliveredRankingRewards.Value.Count > 0) is { } ranking
        && await OpenRankingResultAsync(screen => screen.Setup(ranking));

    private async Task<bool> OpenRankingResultAsync(Action<ZRNEventRankingResultSceneController> setup)
    {
        banners.SetAreaVisible(false);
        if (await home.LoadOverAsync<ZRNEventRankingResultSceneController>(SceneKeyDef.EventRankingResult) is not { } screen)
        {
            banners.SetAreaVisible(true);
            return false;
        }

        setup(screen);
        return true;
    }

    /// <summary>Says that it is here, and so not while it is only announced: the banner does that.</summary>
    private async Task<bool> IntroduceEventAsync()
    {
        banners.SetAreaVisible(true);
        var (current, player) = (EventModel.GetCurrent(), PlayerInfoModel.Get());
        if (!current.IsRunning || current.Id == player.IntroducedEventId)
        {
            return false;
        }

        player.IntroducedEventId = current.Id;
        PlayerInfoModel.SaveLocalData();
        if (NewDialogManager.I.OpenIntroductionDialog(home.Object) is { } dialog)
        {
            dialog.Setup(current.EventName + MasterManager.GetText("TXT_UI@IntroductionDialog_Opening_Title"), current.OpeningAsset);
            await home.ClosedAsync(dialog);
        }

        return false;
    }

    private async Task<bool> ShowNoticesAsync()
    {
        await InstanceNoticeImageModel.NoticeImageReadReq(home.DestroyToken);
        await InstanceNoticeImageModel.OpenDialogAscync(home.Object, home.DestroyToken, noticeActions, isAdmitted);
        return false;
    }

    /// <summary>Each once per visit: a failed claim leaves the missions cleared, and the screen would open again without end.</summary>
    private async Task<bool> OpenSecretMissionsAsync()
    {
        var cleared = SecretMissions;
        if (cleared.TrueForAll(_triedSecretMissions.Contains))
        {
            return false;
        }

        _triedSecretMissions.UnionWith(cleared);
        return await home.LoadOverAsync<Gpf.SceneBase>(SceneKeyDef.SecretMissionGet) != null;
    }

    private async Task<bool> OpenLevelUpAsync()
    {
        var player = PlayerInfoModel.Get();
        if (player.AddLevel == 0)
        {
            return false;
        }

        var entry = new ZRNPlayerLevelUpSceneEntryParam { PlayerLevel = player.Level, AddLevel = player.AddLevel };
        var screen = await home.LoadOverAsync<Gpf.SceneBase>(SceneKeyDef.PlayerLevelUp, entry);
        player.AddLevel = 0;
        return screen != null;
    }

    private async Task OpenNewsAsync()
    {
        await reminders.AutoOpenNewsAsync();
        await Wait.Until(() => !news.IsOpen, home.DestroyToken);
    }
}
