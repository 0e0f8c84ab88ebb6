/*
 * Drives the tutorial live from loading to the result through overrides of the base controller's
 * states. Initializing prepares the UI and stage and hands over to the state updates; after the
 * opening pages, UpdateCountDown starts the song and its lesson timeline, and both playing and
 * paused updates call HoldForPlayer. The stage ends either in UpdateOnFinish, which shows the
 * result, or in Retired, which goes to the home menu. Both set PlayState.Close, which keeps
 * Retired from running again.
 */
using PBCommon;
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// The live of the tutorial stage: a new player's first live, and the first one chosen in the song select. It opens with pages,
/// lets a timeline pause it for lessons, can be skipped, and saves nothing.
/// </summary>
public sealed partial class IngameTutorialStageController : IngameControllerBase, PlatformEvent.IBackKeyHandler
{
    private const string ResultBank = "SE_RESULT";
    private const float FadeSeconds = 0.5f;

    private readonly HeldBanks _resultSounds = new();

    [FromScene] private IngamePauseDialog _pauseDialog;

    /// <summary>One timeline for each progress.</summary>
    [FromScene] private List<TimelinePlayer> _tutorialDirector = [];
    [FromScene] private SceneObject _TutorialUISet;
    [FromScene] private UIButton _tutorialSkipButton;
    [FromScene] private List<SceneObject> _tutorialObjects = [];
    [FromScene] private SkillCutInWidgetController _skillCutInWidget;
    [FromScene(Optional = true)] private ResultComboStatusView? _comboStatusView;
    [FromScene(Optional = true)] private SceneObject? _unuseObj;
    [FromScene(Optional = true)] private float _matingTime;

    /// <summary>The difficulty to load and the timeline to start.</summary>
    [FromScene(Optional = true)] private int _tutorialProgress;

    public IReadOnlyList<IngameUIAvatarWidget> Avatars => _uiController.Avatars;

    public IngameUIControllerBase UIController => _uiController;

    public Camera? MainCamera => _backGroundPlayer?.MainCamera;

    protected override bool PlayableChart => true;

    /// <summary>Also during a lesson: Enter there must not press Skip.</summary>
    protected override bool KeysPlayNotes => base.KeysPlayNotes || _currentState == PlayState.Pause;

    /// <summary>
    /// Decides whether the entrance and the base countdown are played. Progress 0 on a tutorial
    /// retry gives false, so the song then starts without them.
    /// </summary>
    private bool IsFirstProgress => _tutorialProgress == 0 && !Terms.IsTutorialRetry;

    /// <summary>
    /// Follows the skip button: false until OnMatchingFinished shows it, and false again once the
    /// chart has ended.
    /// </summary>
    public bool WorksForNewcomers => _tutorialSkipButton.Object.IsActive;

    /// <summary>Offers what the skip button does: the keys cannot reach it while they play notes.</summary>
    public void OnPressBackKey()
    {
        // The handler is registered from OnWake on, so the button's visibility decides whether the
        // key may act. _isAsking prevents a second question on top of an open question or notice.
        if (_tutorialSkipButton.Object.IsActive && !_isAsking)
        {
            AskToSkipAsync().Forget("Asking whether to skip the song");
        }
    }

    protected override void OnWake()
    {
        // This stage has the lanes of the 2D charts.
        VolatileContext.Instance.Is2DMode = true;
        // The 2D mode is set before this call, so it already holds while the base wakes.
        base.OnWake();
        _comboStatusView?.Object.SetActive(false);
        // A click leaves at once, without the question that the back key asks.
        _tutorialSkipButton.OnAcceptedClickAsObservable().Subscribe(_ => Retired()).AddTo(this);
        PlatformEvent.PushBackKeyHandler(this);
        AudioSystem.Cut += OnSoundCut;
        _resultSounds.Load(ResultBank);
    }

    protected override void OnDestroy()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        // The event belongs to AudioSystem and not to this object, so a handler left on it would
        // still be called after the stage is gone.
        AudioSystem.Cut -= OnSoundCut;
        _resultSounds.Release();
        StopSounds();
        base.OnDestroy();
    }

    protected override async Task Initializing()
    {
        _unuseObj?.SetActive(false);
        // Hidden until the matching is over, which also keeps the back key from offering to skip
        // during the pages.
        _tutorialSkipButton.SetActive(false);
        await InitializeAtChild();
        var stage = await PrepareMusicAndStage();
        _skillCutInWidget._isTutorial = true;
        if (IsFirstProgress)
        {
            stage.AfterInitialize();
        }

        IngameDebugManager.Instance!.AfterInitializeIngameController();
        await FadeIn();
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        SoundManager.Instance!.SetStartClickVolume(0);
        // Timelines and lesson objects start hidden; UpdateCountDown later activates the timeline
        // that is needed.
        DeactivateTutorialObjects();
        // The progress is used directly as the difficulty's number, so 1 selects the difficulty
        // with the value 1. It is stored before the state changes, so that the next state finds
        // it.
        VolatileContext.Instance.SelectedDifficulty = (ChartPlayer.Difficulty)_tutorialProgress;
        SetState(PlayState.DifficultySelectFinish);
    }

    protected override async Task InitializeAtChild()
    {
        _uiController.SetFrontCoverState(false);
        (_uiController.OnPause, _uiController.OnUnpause, _uiController.OnRetire) = (OnPause, OnUnPause, Retired);
        (_pauseDialog.OnRetired, _pauseDialog.OnRetry, _pauseDialog.OnUnpause) = (Retired, Retry, Unpaused);
        _pauseDialog.Initialize(isScoreRanking: false);
        if (IsFirstProgress)
        {
            // The UI is initialized only after the entrance has played to its end.
            await Entrance.PlayAsync(DestroyToken);
        }

        await _uiController.Initialize();
    }

    protected override void OnMatchingFinished()
    {
        base.OnMatchingFinished();
        _tutorialSkipButton.SetActive(true);
        _uiController.HideMatchingUI();
        _unuseObj?.SetActive(false);
    }

    protected override void UpdateCountDown()
    {
        // Returning early freezes the countdown and also delays StartGame, so the song does not
        // begin while the player is away or being asked.
        if (IsWaitingForPlayer)
        {
            return;
        }

        var stage = _backGroundPlayer!;
        if (IsFirstProgress)
        {
            base.UpdateCountDown();
        }
        else
        {
            // Without a first progress there is no countdown: the song information is hidden and
            // the game starts in this update.
            stage.DeactivateSongInfo();
            StartGame();
        }

        // True as soon as one of the branches above has started the song.
        if (_currentState == PlayState.Playing)
        {
            _uiController.CountDownFinished();
            // _tutorialProgress must be a valid index of the list. Outside the first live the
            // timeline is switched off, so no lessons run.
            _tutorialDirector[_tutorialProgress].Object.SetActive(Terms.IsFirstLive);
        }
    }

    protected override void UpdateOnPlaying()
    {
        // HoldAsync runs up to its first await within this call, so IsPaused is already set when
        // the base update follows.
        HoldForPlayer();
        base.UpdateOnPlaying();
        UpdateAtBeatSync();
        if (_chartPlayer is { IsChartEnded: true })
        {
            // Nothing is left to skip but the result.
            _tutorialSkipButton.SetActive(false);
        }
    }

    protected override void UpdateOnPause()
    {
        // A lesson's pause is held as well, so that its timeline does not run on while the player
        // is away.
        HoldForPlayer();
        UpdateAtBeatSync();
        base.UpdateOnPause();
    }

    protected override void UpdateOnEndProduction()
    {
        // Set before the base update, which therefore finds the end production already finished.
        IsEndProductionFinished = true;
        base.UpdateOnEndProduction();
    }

    protected override void UpdateOnFinish()
    {
        // Changing the state first makes Retired refuse, so a late skip cannot lead home over the
        // result.
        SetState(PlayState.Close);
        _TutorialUISet.SetActive(false);
        var result = CollectScore(FullComboState.None);

        // Nothing is saved, so the result must not celebrate a record.
        result.IsUnsaved = true;
        _uiController.SetAvatarVisible(false);
        ShowResult(result).Forget("The result");
        base.UpdateOnFinish();
    }

    [Sample("VayStgTutorial")]
    private static async Task Sample(Preview preview)
    {
        GameInstance.Instance!.ToLiveTutorial(turnOffBootUpScreen: true, NeedBootDownload: false);
        // Close ends the wait too, so a stage that closes before matching does not keep the sample
        // waiting.
        await Wait.Until(() => SceneSystem.Instance!.CurrentMainScene is IngameTutorialStageController { State: PlayState.Matching or PlayState.Close });
    }

    /// <summary>The skip button.</summary>
    private void Retired()
    {
        // TryLeave is asked only when the song is not already ending, because the state test comes
        // first.
        if (_currentState is PlayState.EndProduction or PlayState.Finish or PlayState.Close || !TryLeave())
        {
            return;
        }

        SetState(PlayState.Close);
        VolatileContext.Instance.IsIngameTutorial = false;
        Clock.Stop();
        Input.MultiTouch = false;
        if (TutorialModel.Get(TutorialID.Ingame) is { Passed: false } tutorial)
        {
            // Recorded only if not passed before, and not awaited, so leaving does not wait for
            // it.
            tutorial.Pass().Forget("Recording the tutorial live");
        }

        Cover(FadeSeconds, Color.Black, () => GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true));
    }

    /// <summary>
    /// The steps run in the callback given to Cover and not in this call. Old notes and lesson
    /// objects are cleared before the setup starts anew.
    /// </summary>
    private void Retry() => Cover(FadeSeconds, Color.White, () =>
    {
        ClearNotes();
        DeactivateTutorialObjects();
        IsPaused = false;
        OnUnPause();
        // Comes after OnUnPause, so the clock stands still when the setup begins, whatever
        // resuming did to it.
        Clock.Stop();
        SetupOrGiveUpAsync().Forget("Starting the tutorial again");
    });

    private void Unpaused()
    {
        // Only starts the countdown display. The state and IsPaused change in this same call,
        // whereas HoldAsync waits for the countdown to end.
        _uiController.ShowUnpauseCountDown(_unPausedCountDownTime);
        OnUnPause();
        SetState(PlayState.Playing);
        IsPaused = false;
    }

    private void DeactivateTutorialObjects()
    {
        _tutorialDirector.ForEach(director => director.Object.SetActive(false));
        _tutorialObjects.ForEach(one => one.SetActive(false));
    }
}
