using PBCommonNotice;
using Tempolane.Engine;

namespace Vay;

// The pop-up chain. A run shows at most one full screen and ends; closing that screen starts the next run.
public sealed partial class ZRNHomeMenuController
{
    private static readonly string[] PopUpSceneKeys = [SceneKeyDef.LoginBonus, SceneKeyDef.EventRankingResult, SceneKeyDef.SecretMissionGet, SceneKeyDef.PlayerLevelUp];

    private bool _isEndOfShowSubScenes;
    private Task? _popUpRuns;
    private bool _isPopUpRunRequested;
    private bool _hasTriedSecretMissions;

    static ZRNHomeMenuController() => Statics.OnReset(() =>
    {
        SkipsServerPopUps = false;
        EndPreload();
    });

    /// <summary>For previews and tests of other screens, which a notice would cover. The level-up still shows.</summary>
    internal static bool SkipsServerPopUps { get; set; }

    private static bool ShowsServerPopUps => !DebugSettingsAsset.IsOffline && !SkipsServerPopUps;

    private static bool HasSecretMission => MissionModel.GetAll().Values.Any(mission => mission.IsSecret && mission.IsCleared);

    private Dictionary<PopType, Action> NoticeActions => new()
    {
        [PopType.Scoreranking] = () => OpenNormalSongSelect(new ZRNSongSelectSceneController.OpenParam { IsScoreRanking = true }),
    };

    /// <summary>Runs the chain. Only one run is active at a time: a request during a run adds one more after it.</summary>
    public Task OpenSubScenesAsync()
    {
        _isPopUpRunRequested = true;
        return _popUpRuns is { IsCompleted: false } ? _popUpRuns : _popUpRuns = RunRequestedPopUpsAsync();
    }

    private static bool IsRequiredShowSubScenes() => PlayerInfoModel.Get().AddLevel != 0
        || (ShowsServerPopUps && (LoginBonusModel.GetNeedsShows().Count > 0 || FindRankedEvent() != null || HasSecretMission));

    private static EventModel? FindRankedEvent() => EventModel.GetAll().Values.FirstOrDefault(model => model.DeliveredRankingRewards.Value.Count > 0);

    private void SetSceneSequenceToIdle()
    {
        // A live can start while a run still waits for a dialog.
        if (_homeSequence < HomeSeq.Idle)
        {
            _homeSequence = HomeSeq.Idle;
            _idRoomSongSequence = (IDRoomSongSeq)Math.Max((int)_idRoomSongSequence, (int)IDRoomSongSeq.Idle);
            _letsPlaySongSequence = (LetsPlaySongSeq)Math.Max((int)_letsPlaySongSequence, (int)LetsPlaySongSeq.Idle);
        }
    }

    private async Task OnFinishedTransitionIn()
    {
        GlobalGuard.Deactivate();
        _bannerManager.Enabled = true;
        if (_isTutorial != 0)
        {
            SetSceneSequenceToIdle();
            StartTutorial();
            return;
        }

        if (AutoLiveManager.Instance.Alive() is { HasAutoLiveResult: true } autoLive)
        {
            SetSceneSequenceToIdle();
            autoLive.OpenAutoLiveResult(() => AfterAutoLiveResultAsync(autoLive).Forget("The home's pop-ups"));
            return;
        }

        await OpenSubScenesAsync();
        SetSceneSequenceToIdle();
        CheckAndOpenAnyInvites();
        CheckStoreReviewManager();
    }

    private async Task AfterAutoLiveResultAsync(AutoLiveManager autoLive)
    {
        autoLive.SetAutoLiveResultInfo(null);
        await OpenSubScenesAsync();
        CheckAndOpenAnyInvites();
    }

    private async Task RunRequestedPopUpsAsync()
    {
        while (_isPopUpRunRequested && !PopUpSceneKeys.Any(Scenes.IsSubSceneExist))
        {
            _isPopUpRunRequested = false;
            try
            {
                await RunPopUpsAsync();
            }
            catch (Exception failure) when (!_cancellationToken.IsCancellationRequested)
            {
                // The home must stay usable, and a start-up that waits for the end of the chain must go on.
                Log.Error("A pop-up of the home failed", failure);
                GlobalGuard.Deactivate();
                _isEndOfShowSubScenes = true;
            }
        }
    }

    private async Task RunPopUpsAsync()
    {
        if (ShowsServerPopUps && !_isTutorialDummyHome && await TryOpenServerScreenAsync())
        {
            return;
        }

        if (await TryOpenLevelUpAsync())
        {
            return;
        }

        if (ShowsServerPopUps)
        {
            await ShowPrimeNoticeAsync();
            await ShowUserdataAttentionAsync();
            await AutoOpenNewsAsync();
            await Wait.Until(() => !_highlightScreen.Object.ActiveSelf, _cancellationToken);
        }

        _isEndOfShowSubScenes = true;
        await InstancePushModel.SetInstacePush(_cancellationToken);
    }

    /// <summary>True when a full screen was opened.</summary>
    private async Task<bool> TryOpenServerScreenAsync()
    {
        if (LoginBonusModel.GetNeedsShows().FirstOrDefault() is { } bonus
            && await LoadOverHomeAsync<ZRNLoginBonusSceneController>(SceneKeyDef.LoginBonus) is { } bonusScreen)
        {
            bonusScreen.Setup(bonus);
            return true;
        }

        if (FindRankedEvent() is { } rankedEvent && await TryOpenRankingResultAsync(screen => screen.Setup(rankedEvent)))
        {
            return true;
        }

        _bannerManager.SetAreaVisible(true);
        await IntroduceEventAsync();
        if (ScoreRankingEventModel.GetAll().Values.FirstOrDefault(model => model.DeliveredRankingRewards.Value.Count > 0) is { } ranking
            && await TryOpenRankingResultAsync(screen => screen.Setup(ranking)))
        {
            return true;
        }

        await InstanceNoticeImageModel.NoticeImageReadReq(_cancellationToken);
        await InstanceNoticeImageModel.OpenDialogAscync(Object, _cancellationToken, NoticeActions);

        // Once per visit: a failed claim leaves the missions cleared, and the screen would open again without end.
        if (_hasTriedSecretMissions || !HasSecretMission)
        {
            return false;
        }

        _hasTriedSecretMissions = true;
        return await LoadOverHomeAsync<Gpf.SceneBase>(SceneKeyDef.SecretMissionGet) != null;
    }

    private async Task<bool> TryOpenRankingResultAsync(Action<ZRNEventRankingResultSceneController> setup)
    {
        _bannerManager.SetAreaVisible(false);
        if (await LoadOverHomeAsync<ZRNEventRankingResultSceneController>(SceneKeyDef.EventRankingResult) is not { } screen)
        {
            _bannerManager.SetAreaVisible(true);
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
        if (current.Period is EventModel.PeriodType.Open or EventModel.PeriodType.Prev && NewDialogManager.I.OpenIntroductionDialog(Object) is { } dialog)
        {
            dialog.Setup(current.EventName + MasterManager.GetText("TXT_UI@IntroductionDialog_Opening_Title"), current.OpeningAsset);
            await ClosedAsync(dialog);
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
        var screen = await LoadOverHomeAsync<Gpf.SceneBase>(SceneKeyDef.PlayerLevelUp, entry);
        player.AddLevel = 0;
        return screen != null;
    }

    private async Task ClosedAsync(BaseDialog dialog)
    {
        await dialog.AwaitClosedAsync(_cancellationToken);
        _cancellationToken.ThrowIfCancellationRequested();
    }
}
