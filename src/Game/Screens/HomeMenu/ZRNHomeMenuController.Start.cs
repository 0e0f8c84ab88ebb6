/*
 * Takes the home from a loaded scene to an uncovered screen in three awaited stages: PrepareAsync,
 * SetupScreensAsync and UncoverAsync. StartMe launches the chain without waiting for it, and
 * _homeSequence records the progress for code that must not act too early. UncoverAsync decides
 * whether the player sees the home, the song select, or pop-ups followed by the song select. A
 * failure at any stage ends in an error and a restart, unless the home was being destroyed.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// The start-up chain, from the loaded scene to a home that can be used.
public sealed partial class ZRNHomeMenuController
{
    private const int FrameRate = 60;
    private const int DefaultQuality = 2;
    private const double SecondsUntilRest = 2;
    private const string FirstHomeCue = "V_Menu_Home";
    private const string GuestVoiceBank = "V_Guide";
    private const string HomeMusic = "BGM_Home";

    [FromScene] private ZRNWholeMissionView _wholeMissionTemplate;
    [FromScene] private SceneObject _gameName;
    [FromScene] private SceneTemplate _firstEffectTemplate;
    [FromScene] private float _fadeDuration = 0.3f;
    [FromScene] private float _fadeDelayDuration;

    /// <summary>
    /// Set with TrySetResult, because the pop-up path completes it early and the end of StartAsync
    /// tries again.
    /// </summary>
    private readonly TaskCompletionSource _opened = new();
    private bool _holdsGuestVoice;

    /// <summary>Completes when the home is set up and uncovered, or when its start has failed.</summary>
    public Task Opened => _opened.Task;

    /// <summary>
    /// The base start is not called here but in PrepareAsync, once the connection stands. The
    /// tutorial state is read before StartAsync, since ConnectAsync depends on it.
    /// </summary>
    protected override void StartMe()
    {
        Messages.Receive<EventPointsReceivedMessage>().Subscribe(_ => EventBanner.EventBannerRefresh()).AddTo(this);
        _isTutorial = ZRNTutorialHomeController.CheckTutorial();
        _isTutorialDummyHome = ZRNTutorialHomeController.NeedDummyHome();
        PopUps.IsOnlyBackground = _isTutorialDummyHome;
        StartAsync().Forget("Starting the home");
    }

    private static Task FinishBackBootDownloaderAsync() => Task.CompletedTask;

    private async Task StartAsync()
    {
        try
        {
            GlobalGuard.Activate();
            // Without an earlier transition nothing covers the screen, so a black fade of zero
            // length hides the set-up at once.
            if (TransitionManager.LastTransition == null)
            {
                TransitionManager.FadeOut(0, Color.Black).Subscribe();
            }

            await PrepareAsync();
            await SetupScreensAsync();
            ProcessMemory.Trim();
            await UncoverAsync();
            PackPicturesAsync().Forget("Packing the pictures of closed screens");
        }
        catch (Exception failure) when (!DestroyToken.IsCancellationRequested)
        {
            Log.Error("The home did not start", failure);
            Uncover();
            GameInstance.ShowErrorAndRestart(Object);
        }
        finally
        {
            // Runs after success, failure and cancellation alike, so nobody who awaits Opened is
            // left hanging. Waiters cannot tell from it whether the start succeeded.
            HomePreload.End();
            _opened.TrySetResult();
        }
    }

    private async Task PrepareAsync()
    {
        AppConfig.ApplyTargetFrameRate(FrameRate);
        VolatileContext.Instance.IsInGame = false;
        PrimeAlert.CheckEnd();
        _inputGuard.Deactivate();
        _subInputGuard.Deactivate();
        if (SoundManager.Instance.Alive() is { } sound)
        {
            sound.LoadBank(GuestVoiceBank, isStreamingType: true);
            // Set before the wait, so that OnDestroy unloads the bank even if the home goes away
            // while it is still loading.
            _holdsGuestVoice = true;
            await Wait.While(sound.IsBankLoading, DestroyToken);
        }

        _mainMenu.HomeMenuController = this;
        _mainMenu.Open();
        BannerActions.Subscribe();
        // Must follow the reading of the tutorial step in StartMe, because it may replace that
        // step with HeroStep.
        TakeOverTutorialFlags();
        DownloadCheck.MarkDone();
        SetupAvatar();
        ListenToRoom();
        _homeSequence = HomeSeq.DoneSetupAvatar;
        await ConnectAsync();
        // The home may have been destroyed during the await, so the chain stops here before it
        // touches its objects again. The same check follows later awaits.
        DestroyToken.ThrowIfCancellationRequested();
        ClearHistory();
        base.StartMe();
        Game.ShowSubScenes = HomePopUps.IsRequiredShowSubScenes();
        PlayMusicAsync().Forget("The home's music");
        await FinishBackBootDownloaderAsync();
    }

    /// <summary>At the start the home is ready before the splash has had its time.</summary>
    private async Task PlayMusicAsync()
    {
        await SplashScreenController.Stood.WaitAsync(DestroyToken);
        BgmManager.Instance.Alive()?.LoadBankAndPlayBgm(HomeMusic, HomeMusic, isStream: true, unloadBanks: true);
    }

    private async Task ConnectAsync()
    {
        // Three ways through: offline skips the network and its DoneSetupNetwork stage but still
        // sends the score; the tutorial's dummy home leaves at once when online; otherwise the
        // server is entered first and the score sent after it.
        if (!DebugSettingsAsset.IsOffline)
        {
            if (_isTutorialDummyHome)
            {
                return;
            }

            await SetupNetworkAsync();
            DestroyToken.ThrowIfCancellationRequested();
            _homeSequence = HomeSeq.DoneSetupNetwork;
        }

        await ScoreRankingEventModel.SendScoreRankingHighScore(0);
    }

    private async Task SetupScreensAsync()
    {
        var wholeMission = _wholeMissionTemplate.Copy(_homeRoot.Transform);
        await wholeMission.SetUp();

        // They share a place.
        _gameName.Alive()?.SetActive(!wholeMission.IsActiveAndEnabled);
        DestroyToken.ThrowIfCancellationRequested();
        SetupCommonUIs();
        SetupSubScreens();
        SetupButtons();
        SetupMessageReceives();
        QualityLevels.Current = DefaultQuality;
        DebugGameConfigModel.Get().ApplyQualityLevel();

        // The menu scenes and the banners load side by side. SetupGrandMenuScenes needs them
        // loaded, so it waits for the whole list.
        var tasks = new List<Task>();
        Screens.LoadGrandMenuScenes(tasks);
        _bannerManager.Enabled = false;
        tasks.Add(_bannerManager.InitAsync());
        await Task.WhenAll(tasks);
        DestroyToken.ThrowIfCancellationRequested();
        SetupGrandMenuScenes();
        _homeSequence = HomeSeq.DoneLoadPartScene;

        await RebuildPrevSceneAsync();
        // From this stage on, the loop started in SetupNetworkAsync may bring the player back to
        // the others.
        _homeSequence = HomeSeq.DoneRebuildPrevScene;
        Follow(() => Locks, Controls.Apply);
        FollowFront();
        await OpenHomeAsync();
        DestroyToken.ThrowIfCancellationRequested();
    }

    private async Task UncoverAsync()
    {
        await SplashScreenController.Stood.WaitAsync(DestroyToken);

        // Reading First clears it.
        var isFirst = FirstHome.Instance?.First == true;
        // The first home is shown itself, even if a return to the song select was requested.
        if (isFirst)
        {
            Game.ReturnSongSelect = false;
        }

        TransitionManager.FindTransition<FadeTransition>()?.Duration = _fadeDuration;
        var returnsToSongSelect = Game.ReturnSongSelect;
        // With ReturnSongSelect true and ShowSubScenes false, the songs open under the cover. With
        // both true, the home is uncovered, the pop-ups run and the songs follow. With
        // ReturnSongSelect false, only the home is uncovered, whatever ShowSubScenes says.
        var showsPopUpsFirst = returnsToSongSelect && Game.ShowSubScenes;
        if (returnsToSongSelect && !showsPopUpsFirst)
        {
            // The song select opens on the covered screen and uncovers it itself.
            ReturnToSongs();
            CommonUI.OutgameHeader?.IgnoreUpdateView = true;
        }

        await Wait.Seconds(_fadeDelayDuration, DestroyToken);
        if (!returnsToSongSelect || showsPopUpsFirst)
        {
            // Waits for the last value, and so for the end of the transition; a transition that
            // yields no value does not throw.
            await TransitionManager.InAsync()!.LastOrDefaultAsync(cancellationToken: DestroyToken);
        }

        // It lies over all transitions, so before this it would burst over a black screen.
        if (isFirst)
        {
            PlayFirstHomeEffect();
        }

        if (showsPopUpsFirst)
        {
            await ShowPopUpsThenSongSelectAsync();
        }

        // Cleared only now, since ShowPopUpsThenSongSelectAsync reads it again after the pop-ups.
        Game.ReturnSongSelect = false;
        OnFinishedTransitionIn().Forget("Entering the home");
        SetAvatarRenderingEnable(MenuState == ZRNGrandMenuEnum.Home);
        FlashingStop();
    }

    private async Task ShowPopUpsThenSongSelectAsync()
    {
        // Reset before the pop-ups begin; a true left over from earlier would end the wait below
        // at once.
        _isEndOfShowSubScenes = false;
        OnFinishedTransitionIn().Forget("Entering the home");
        // The home is already uncovered, and the pop-ups may stay for as long as the player likes,
        // so waiters are released before them.
        _opened.TrySetResult();
        await Wait.Until(() => _isEndOfShowSubScenes, DestroyToken);
        // Read anew, because the flag may have changed while the pop-ups were up.
        if (Game.ReturnSongSelect)
        {
            ReturnToSongs();
            Game.ShowSubScenes = false;
        }
    }

    /// <summary>After a live.</summary>
    private void ReturnToSongs() => OpenSongsOfEventAsync(VolatileContext.Instance.Terms.EventId).Forget("Returning to the songs");

    private void OpenNormalSongSelect(ZRNSongSelectSceneController.OpenParam? openParam = null) =>
        _mainMenu.OpenSongSelect(ZRNSongSelectSceneController.ViewMode.Normal, openParam, null);

    /// <summary>Not during the first movements, which need the processor.</summary>
    private async Task PackPicturesAsync()
    {
        await Wait.Seconds(SecondsUntilRest, DestroyToken);
        await UnseenPictures.PackAsync(DestroyToken);
    }

    private void PlayFirstHomeEffect()
    {
        SoundManager.Instance.Alive()?.PlayByCueId(FirstHomeCue);
        var effect = _firstEffectTemplate.Instantiate<Transform>().Object;
        // The effect normally destroys itself when its particles end. This covers a home that
        // closes sooner, and the Alive check keeps it from being destroyed twice.
        Own(Disposable.Create(() => effect.Alive()?.Destroy()));
        // Set before Play, so the end of the particles cannot come before its action.
        effect.GetInChildren<ParticleEndAction>()!.SetAction(effect.Destroy);
        effect.GetInChildren<ParticleSystem>()!.Play();
    }

    private void ReleaseGuestVoice()
    {
        // The flag pairs one unload with one load, so a home that never loaded the bank, or has
        // released it already, unloads nothing.
        if (_holdsGuestVoice)
        {
            _holdsGuestVoice = false;
            SoundManager.Instance.Alive()?.UnloadBank(GuestVoiceBank);
        }
    }
}
