/*
 * Keeps the on-screen display of a live in step with its phases. OnWake hides the controls and
 * raises the front cover, and OnFirstFrame wires up the toggles. Begin has to come before
 * Initialize, because the terms it stores decide which controls later calls show. From there the
 * display goes through ShowMatchingUI, HideMatchingUI, CountDownFinished and finally
 * AtShowResultUI, each switching objects on or off. Most scene fields are optional, so the helpers
 * Show and SetEnabled pass over whatever a scene lacks.
 */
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
    /// <summary>
    /// Terms and room start as empty objects rather than null, so that members which read them
    /// before Begin still work.
    /// </summary>
    private LiveTerms _terms = new();
    private LiveRoom _room = new();
    private IngameReplayManager? _replayManager;
    /// <summary>
    /// Set at the very end of Initialize, so a run that was cut short does not count as done.
    /// </summary>
    private bool _initialized;

    /// <summary>Whether the left and the right side are shown as touched.</summary>
    private (bool Left, bool Right) _isPressing;

    /// <summary>What the button "Auto" switches; the chart's rules read it there.</summary>
    internal AutoSwitch Auto { get; set; } = new();

    /// <summary>The notes play themselves because the player asked for it.</summary>
    public bool IsUserAutoButtonOn => Auto.IsOn;

    /// <summary>They did so at some moment of this live.</summary>
    public bool IsSwitchedAutoModeOn => Auto.WasOn;

    /// <summary>
    /// The word new hides the inherited member of this name: code that holds this object as a plain
    /// Component reaches the other one.
    /// </summary>
    public new Action? OnPause { get; set; }

    public Action? OnUnpause { get; set; }

    public Action? OnRetire { get; set; }

    /// <summary>Shows or hides the notes.</summary>
    public Action<bool>? SetNotesVisibleState { get; set; }

    /// <summary>
    /// Also true when the scene has no count-down widget; otherwise whoever waits for the end would
    /// wait for ever.
    /// </summary>
    public bool IsUnpauseCountDownEnded => _unpauseCountDown.Alive() is not { IsEnded: false };

    public Image? FadeImage => _fadeImage;

    /// <summary>Takes what the live is played for; again when the player has chosen the difficulty.</summary>
    public void Begin(LiveTerms terms, LiveRoom room)
    {
        (_terms, _room) = (terms, room);
        // A replay takes nothing from the room, so it does not subscribe.
        if (!terms.IsReplay)
        {
            ListenToRoom();
        }
    }

    /// <summary>Makes the display ready; again when the same scene starts over.</summary>
    public async Task Initialize()
    {
        _scoreTextAnimator = _scoreText.Alive()?.Get<Animator>();
        _unpauseCountDown.Alive()?.Setup();
        SetGauge(1);
        // The pooler is prepared once only; when the same scene starts over, the messages made the
        // first time are kept.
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

        // Reads the stored terms, which is why Begin must have run by now.
        _avatorIconController.Alive()?.Initialize(_terms);
        UpdatePlayeInfo();
        _prevRank = _currentRank = 0;
        ShowGaugeOfRank();
        Show(_replayUIRoot, false);
        _initialized = true;
    }

    /// <summary>
    /// The pause button is offered in a ranking live, and in a solo or offline one unless it is the
    /// tutorial. A solo tutorial therefore has none, and ShowPauseButton refuses it to a replay in
    /// addition.
    /// </summary>
    public void ShowMatchingUI()
    {
        SetEnabled(_matchingCountdownText, false);

        // Without a server nobody else is kept waiting.
        ShowPauseButton(((_terms.IsSolo || DebugSettingsAsset.IsOffline) && !_terms.IsTutorial) || _terms.IsRanking);
        Show(_replayUIRoot, false);
    }

    /// <summary>
    /// The Auto toggle and the switch for the display's visibility follow different terms: a
    /// watched live gets the switch but no toggle, an ordinary one the toggle but no switch.
    /// </summary>
    public void HideMatchingUI()
    {
        SetEnabled(_matchingCountdownText, false);
        Show(_userAutoToggle, _terms is { IsRanking: false, IsWatched: false });
        _avatorIconController.Alive()?.HideProfileLabel();
        if (_terms.IsAutomatic || _terms.IsWatched)
        {
            Show(_autoliveUIVisibleSwitchButton?.Object, true);
        }

        // Written to the room that Begin handed over; before Begin it would land on the
        // placeholder room and be lost.
        _room.KeepsChat = true;
    }

    /// <summary>
    /// Rounds up, so 2.1 reads "3" and "0" appears only when the time has run out. It changes the
    /// text alone and does not enable the label.
    /// </summary>
    public void SetMatchingCountDownText(float value)
    {
        if (_matchingCountdownText.IsAlive())
        {
            _matchingCountdownText.Text = MathF.Ceiling(value).ToString("0", CultureInfo.InvariantCulture);
        }
    }

    /// <summary>
    /// Exactly one of the two score objects is chosen here, after HideScoreAndAuto has hidden both.
    /// </summary>
    public void CountDownFinished()
    {
        Show(_replayUIRoot, _terms.IsReplay);
        Show(_scoreRankingScoreObj, _terms.IsRanking);
        Show(_scoreObject, !_terms.IsRanking);
        OnUpdateUIVisible();
    }

    public bool HasPauseButton => _pauseButton.Alive() is { Object.IsActive: true };

    /// <summary>
    /// The terms have the last word: in a replay the button stays hidden even when the caller
    /// passes true.
    /// </summary>
    public void ShowPauseButton(bool flag) => Show(_pauseButton?.Object, flag && !_terms.IsReplay);

    public void SetPauseToggleState(bool state)
    {
        if (_pauseButton.IsAlive())
        {
            _pauseButton.IsOn = state;
        }
    }

    /// <summary>
    /// Puts the toggle back to off before the numbers start. The caller learns of the end by asking
    /// IsUnpauseCountDownEnded.
    /// </summary>
    public void ShowUnpauseCountDown(int startCount)
    {
        SetPauseToggleState(false);
        _unpauseCountDown.Alive()?.Play(startCount);
    }

    public void StopUnpauseCountDown() => _unpauseCountDown.Alive()?.Stop();

    /// <summary>After the last note nothing is left that could play itself.</summary>
    public void HideAutoButton() => Show(_userAutoToggle, false);

    /// <summary>Clears the stage for the result.</summary>
    public void AtShowResultUI()
    {
        HideScoreAndAuto();
        _avatorIconController.Alive()?.Stop();
        _ingameTapEffect.Alive()?.Cleanup();
        Show(_debugButtonObject, false);
        ShowPauseButton(false);
        Show(_replayUIRoot, false);
        // The same condition as in HideMatchingUI, so the switch is taken away just where it was
        // given.
        if (_terms.IsAutomatic || _terms.IsWatched)
        {
            Show(_autoliveUIVisibleSwitchButton?.Object, false);
            // Turns on the fifth target, whatever its state was. A shorter list yields null, which
            // Show ignores.
            Show(_autoliveVisibleControlTargets.ElementAtOrDefault(4), true);
        }
    }

    /// <summary>Lights the sides that are touched.</summary>
    public void OnGestureEffect(IngameInputManager.IInputInfo inputInfo)
    {
        // OnPressed and Pressing are joined so that the light covers the first moment of a touch
        // as well as the time it is held.
        ShowTouch(ref _isPressing.Left, inputInfo.LeftStatus.OnPressed || inputInfo.LeftStatus.Pressing, isLeft: true);
        ShowTouch(ref _isPressing.Right, inputInfo.RightStatus.OnPressed || inputInfo.RightStatus.Pressing, isLeft: false);
    }

    public void OnUserAutoButtonValueChanged(bool value)
    {
        // WasOn has to be read before Switch is called. Afterwards it would already be true, and
        // the message, meant for the first use in a live, would never appear.
        if (value && !Auto.WasOn)
        {
            Toast.Show(MasterManager.GetText("TXT_UI@Ingame_Auto"), isAtTop: true);
        }

        Auto.Switch(value);
    }

    /// <summary>
    /// For a state that comes from a recording: the switch follows it without the message a
    /// player's own press brings.
    /// </summary>
    public void UpdateReplayUserAutoState(bool state) => Auto.Follow(state);

    public void SetFrontCoverState(bool isActive) => Show(_frontCover, isActive);

    protected override void OnWake()
    {
        Show(_difficultySelectRoot, false);
        SetFrontCoverState(true);
        _scoreMessagePooler = Get<ScoreMessagePooler>();
        _replayManager = Get<IngameReplayManager>();
        Show(_skipButton?.Object, false);
        Show(_pauseButton?.Object, false);
    }

    protected override void OnFirstFrame()
    {
        if (_userAutoButton.IsAlive())
        {
            // The toggle's state in the scene is taken over before the handler is added, so it
            // counts as the starting value and not as a press. An AutoSwitch assigned to Auto
            // later misses this start.
            Auto.Begin(_userAutoButton.IsOn);
            _userAutoButton.Changed.Add(OnUserAutoButtonValueChanged);
        }

        SetupReplayControls();
        SetupAutoLiveControls();
    }

    /// <summary>
    /// Ends what Begin started, so that the room does not call a display that is gone.
    /// </summary>
    protected override void OnDestroy() => StopListeningToRoom();

    private void HideScoreAndAuto()
    {
        Show(_scoreObject, false);
        Show(_scoreRankingScoreObj, false);
        HideAutoButton();
    }

    /// <summary>
    /// Acts only on a change: a side held for thirty calls is lit once and put out once. While the
    /// effect is missing the flag stays as it was, so the change is made up for when the effect is
    /// there.
    /// </summary>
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

    /// <summary>
    /// Switches the component alone; its object stays active, unlike with Show.
    /// </summary>
    private static void SetEnabled(Component? target, bool value)
    {
        if (target.IsAlive())
        {
            target.Enabled = value;
        }
    }
}
