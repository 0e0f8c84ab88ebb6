using System.Globalization;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// The display over a live: score, combo, skills, players, and the controls for pausing, replays and lives that play
/// themselves. It knows no rules: the parts of the live tell it what to show.
/// </summary>
public partial class IngameUIControllerBase : Component
{
    [FromScene(Optional = true)] private UnpauseCountDownWidget? _unpauseCountDown;
    [FromScene(Optional = true)] private SceneObject? _scoreObject;
    [FromScene(Optional = true)] private SceneObject? _debugButtonObject;
    [FromScene(Optional = true)] private UIText? _matchingCountdownText;
    [FromScene(Optional = true)] private Button? _skipButton;
    [FromScene(Optional = true)] private SceneObject? _userAutoToggle;
    [FromScene(Optional = true)] private SkillCutInWidgetController? _skillCutInController;

    /// <summary>Shown for one frame while nobody can see it, so that the first real showing costs nothing.</summary>
    [FromScene(Optional = true)] private SceneObject[] _defaultHideObjects = [];
    [FromScene(Optional = true)] private SceneObject? _difficultySelectRoot;
    [FromScene(Optional = true)] private SceneObject? _frontCover;
    [FromScene(Optional = true)] private IngameUIAvatarController? _avatorIconController;
    [FromScene(Optional = true)] private IngameTapEffect? _ingameTapEffect;
    [FromScene(Optional = true)] private SceneObject? _comboContainer;
    [FromScene(Optional = true)] private Toggle? _userAutoButton;
    [FromScene(Optional = true)] private Toggle? _pauseButton;
    [FromScene(Optional = true)] private Image? _fadeImage;
    [FromScene(Optional = true)] private ActiveSkillDisplayController? _skillActiveDisplayController;
    [FromScene(Optional = true)] private SceneObject? _scoreRankingScoreObj;
    [FromScene(Optional = true)] private SceneObject? _noteBorder;

    private ScoreMessagePooler? _scoreMessagePooler;
    private IngameReplayManager? _replayManager;
    private bool _initialized;

    /// <summary>Whether the left and the right side are shown as touched.</summary>
    private (bool Left, bool Right) _isPressing;

    /// <summary>The notes play themselves because the player asked for it.</summary>
    public bool IsUserAutoButtonOn { get; private set; }

    /// <summary>They did so at some moment of this live.</summary>
    public bool IsSwitchedAutoModeOn { get; private set; }

    public new Action? OnPause { get; set; }

    public Action? OnUnpause { get; set; }

    public Action? OnRetire { get; set; }

    /// <summary>Shows or hides the notes.</summary>
    public Action<bool>? SetNotesVisibleState { get; set; }

    public bool IsUnpauseCountDownEnded => _unpauseCountDown.Alive() is not { IsEnded: false };

    public Image? FadeImage => _fadeImage;

    /// <summary>Makes the display ready; again when the same scene starts over.</summary>
    public async Task Initialize()
    {
        _scoreTextAnimator = _scoreText.Alive()?.Get<Animator>();
        _unpauseCountDown.Alive()?.Setup();
        SetGauge(1);
        if (!_initialized && _scoreMessagePooler.IsAlive())
        {
            await _scoreMessagePooler.Initialize();
        }

        HideScoreAndAuto();
        foreach (var hidden in _defaultHideObjects)
        {
            hidden.SetActive(true);
        }

        await Wait.Frame(DestroyToken);
        foreach (var hidden in _defaultHideObjects)
        {
            hidden.SetActive(false);
        }

        _avatorIconController.Alive()?.Initialize();
        UpdatePlayeInfo();
        _prevRank = _currentRank = 0;
        ShowGaugeOfRank();
        if (VolatileContext.Instance.IsReplayMode && _replayManager.IsAlive())
        {
            _isShowMvp = _replayManager.GetShowMVP();
            _indexMvp = _replayManager.GetMVPPlayerIndex();
            VolatileContext.Instance.CostumeChangePlayerIndex = _replayManager.GetCostumeChangePlayerIndex();
        }

        Show(_replayUIRoot, false);
        _initialized = true;
    }

    public void ShowMatchingUI()
    {
        var context = VolatileContext.Instance;
        SetEnabled(_matchingCountdownText, false);

        // Without a server nobody else is kept waiting.
        ShowPauseButton(((context.isSoloMode || DebugSettingsAsset.IsOffline) && !context.IsIngameTutorial) || context.IsScoreRankingMode);
        Show(_replayUIRoot, false);
    }

    public void HideMatchingUI()
    {
        var context = VolatileContext.Instance;
        SetEnabled(_matchingCountdownText, false);
        Show(_userAutoToggle, !context.IsScoreRankingMode && !context.IsWatchMode);
        _avatorIconController.Alive()?.HideProfileLabel();
        if (AutoLiveManager.IsAutoLivePlaying || context.IsWatchMode)
        {
            Show(_autoliveUIVisibleSwitchButton?.Object, true);
        }

        context.IsChatOff = true;
    }

    public void SetMatchingCountDownText(float value)
    {
        if (_matchingCountdownText.IsAlive())
        {
            _matchingCountdownText.Text = MathF.Ceiling(value).ToString("0", CultureInfo.InvariantCulture);
        }
    }

    public void CountDownFinished()
    {
        var context = VolatileContext.Instance;
        Show(_replayUIRoot, context.IsReplayMode);
        Show(_scoreRankingScoreObj, context.IsScoreRankingMode);
        Show(_scoreObject, !context.IsScoreRankingMode);
        OnUpdateUIVisible();
    }

    public bool HasPauseButton => _pauseButton.Alive() is { Object.IsActive: true };

    public void ShowPauseButton(bool flag) => Show(_pauseButton?.Object, flag && !VolatileContext.Instance.IsReplayMode);

    public void SetPauseToggleState(bool state)
    {
        if (_pauseButton.IsAlive())
        {
            _pauseButton.IsOn = state;
        }
    }

    public void ShowUnpauseCountDown(int startCount)
    {
        SetPauseToggleState(false);
        _unpauseCountDown.Alive()?.Play(startCount);
    }

    /// <summary>Clears the stage for the result.</summary>
    public void AtShowResultUI()
    {
        HideScoreAndAuto();
        _avatorIconController.Alive()?.Stop();
        _ingameTapEffect.Alive()?.Cleanup();
        Show(_debugButtonObject, false);
        ShowPauseButton(false);
        Show(_replayUIRoot, false);
        if (AutoLiveManager.IsAutoLivePlaying || VolatileContext.Instance.IsWatchMode)
        {
            Show(_autoliveUIVisibleSwitchButton?.Object, false);
            Show(_autoliveVisibleControlTargets.ElementAtOrDefault(4), true);
        }
    }

    /// <summary>Lights the sides that are touched.</summary>
    public void OnGestureEffect(IngameInputManager.IInputInfo inputInfo)
    {
        ShowTouch(ref _isPressing.Left, inputInfo.LeftStatus.OnPressed || inputInfo.LeftStatus.Pressing, isLeft: true);
        ShowTouch(ref _isPressing.Right, inputInfo.RightStatus.OnPressed || inputInfo.RightStatus.Pressing, isLeft: false);
    }

    public void OnUserAutoButtonValueChanged(bool value)
    {
        IsUserAutoButtonOn = value;
        IsSwitchedAutoModeOn |= value;
        if (!VolatileContext.Instance.IsReplayMode && _replayManager.IsAlive())
        {
            var clock = BeatSyncManager.Instance;
            _replayManager.RecordUserAutoState(value, clock is { IsStatusPlaying: true } ? clock.CurrentMusicTime.Second : 0);
        }
    }

    public void UpdateReplayUserAutoState(bool state) => IsUserAutoButtonOn = state;

    public void SetFrontCoverState(bool isActive) => Show(_frontCover, isActive);

    protected override void OnWake()
    {
        Show(_difficultySelectRoot, false);
        SetFrontCoverState(true);
        _scoreMessagePooler = Get<ScoreMessagePooler>();
        _replayManager = Get<IngameReplayManager>();
        Show(_skipButton?.Object, false);
        Show(_pauseButton?.Object, false);
        if (VolatileContext.Instance is { IsReplayMode: false })
        {
            ListenToRoom();
        }
    }

    protected override void OnFirstFrame()
    {
        if (_userAutoButton.IsAlive())
        {
            IsUserAutoButtonOn = _userAutoButton.IsOn;
            IsSwitchedAutoModeOn |= IsUserAutoButtonOn;
            _userAutoButton.Changed.Add(OnUserAutoButtonValueChanged);
        }

        SetupReplayControls();
        SetupAutoLiveControls();
    }

    protected override void OnDestroy() => StopListeningToRoom();

    private void HideScoreAndAuto()
    {
        Show(_scoreObject, false);
        Show(_scoreRankingScoreObj, false);
        Show(_userAutoToggle, false);
    }

    private void ShowTouch(ref bool isShown, bool isTouched, bool isLeft)
    {
        if (isShown == isTouched || !_ingameTapEffect.IsAlive())
        {
            return;
        }

        isShown = isTouched;
        if (isTouched)
        {
            _ingameTapEffect.Show(isLeft);
        }
        else
        {
            _ingameTapEffect.Hide(isLeft);
        }
    }

    private static void Show(SceneObject? target, bool value) => target.Alive()?.SetActive(value);

    private static void SetEnabled(Component? target, bool value)
    {
        if (target.IsAlive())
        {
            target.Enabled = value;
        }
    }
}
