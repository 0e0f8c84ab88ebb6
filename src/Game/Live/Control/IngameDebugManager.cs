/*
 * Runs the developer's panel inside a live. OnWake finds the controllers beside it and publishes
 * the instance; OnFirstFrame then subscribes settings and buttons, fills the rank list and hides
 * the drop-down, and OnUpdate writes timing and success rates while it is open. The chosen rank is
 * kept in DebugResultRank, which other code reads through IsRankForced and GetDebugDummyRankData
 * to show a made-up result. OnDestroy ends the setting subscriptions and gives up the instance.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The developer's panel of a live: applies the switches for trying things out, ends a live at once, forces a rank.</summary>
public sealed partial class IngameDebugManager : Component
{
    private const float QuickFade = 0.01f;
    /// <summary>
    /// Borders of the ranks in hits out of ten, from the lowest up. DummyScore multiplies them by
    /// _perfectPoint, so 1000 points give 0, 5000, 7000, 8000 and 10000. The four dummy ranks use
    /// 5, 7, 8 and 10 hits and so land exactly on a border; change both together.
    /// </summary>
    private static readonly float[] HitsOfRanks = [0, 5, 7, 8, 10];

    [FromScene(Optional = true)] private int _perfectPoint = 1000;

    /// <summary>Holds the button and the drop-down. A player never sees it.</summary>
    [FromScene(Optional = true)] private SceneObject? _panel;
    [FromScene(Optional = true)] private UIButton? _debugDropDownButton;
    [FromScene(Optional = true)] private UIButton? _retryButton;
    [FromScene(Optional = true)] private UIButton? _resultButton;
    [FromScene(Optional = true)] private SceneObject? _debugParentObject;
    [FromScene(Optional = true)] private SceneObject[] _debugActiveObjects = [];
    [FromScene(Optional = true)] private RichText? _beatText;
    [FromScene(Optional = true)] private RichText? _measureText;
    [FromScene(Optional = true)] private RichText? _secText;
    [FromScene(Optional = true)] private DropDown? _resultRankDropDown;
    [FromScene(Optional = true)] private UIButton? _comboNotePosButton;
    [FromScene(Optional = true)] private Graphic? _comboNotePosActiveImage;
    [FromScene(Optional = true)] private RichText? _judgeSuccessRate;
    [FromScene(Optional = true)] private RichText? _judgeSuccessRateUptoFever;

    /// <summary>
    /// Set in OnWake and cleared in OnDestroy; read it through Instance, which filters it with
    /// Alive.
    /// </summary>
    private static IngameDebugManager? _instance;
    private bool _isDebugDropDown;
    private IngameUIControllerBase _uiController = null!;
    private IngameControllerBase _ingameController = null!;
    private ChartPlayer? _chartPlayer;

    /// <summary>
    /// The numbers matter: the index picked in the drop-down is stored as DebugResultRank and cast
    /// back to this type. Keep the values running from 0 without gaps, and None first, since 0
    /// means that no rank is forced.
    /// </summary>
    public enum ResultRank
    {
        None,
        S,
        A,
        B,
        C,
    }

    public static IngameDebugManager? Instance => _instance.Alive();

    /// <summary>The combo counters stay hidden.</summary>
    public bool IsComboNotePos { get; private set; }

    /// <summary>A rank that the result takes, whatever was played; 0 for none.</summary>
    public int DebugResultRank { get; private set; }

    /// <summary>The result is made up, so nothing of it may be saved or sent.</summary>
    public static bool IsRankForced => Instance is { DebugResultRank: not 0 };

    public ResultScoreData RankSData => DummyScore(10);
    public ResultScoreData RankAData => DummyScore(8);
    public ResultScoreData RankBData => DummyScore(7);
    public ResultScoreData RankCData => DummyScore(5);

    /// <summary>
    /// Touches only the button's own object; the panel around it keeps its state.
    /// </summary>
    public void ShowDebugButton(bool flag) => _debugDropDownButton.Alive()?.Object.SetActive(flag);

    public void OnMatchingFinished() => ShowDebugButton(true);

    public void OnStageLoaded() => ShowDebugButton(false);

    public void AfterInitializeIngameController() => SetupGameConfigParams();

    /// <summary>
    /// Everything but S, A and B ends in the last arm, None included, so ask IsRankForced first.
    /// </summary>
    public ResultScoreData GetDebugDummyRankData() => (ResultRank)DebugResultRank switch
    {
        ResultRank.S => RankSData,
        ResultRank.A => RankAData,
        ResultRank.B => RankBData,
        _ => RankCData,
    };

    protected override void OnWake()
    {
        // The newest component wins, even if an older one has not been destroyed yet.
        _instance = this;
        _uiController = Get<IngameUIControllerBase>()!;
        _ingameController = Get<IngameControllerBase>()!;
        _chartPlayer = Get<ChartPlayer>();
    }

    protected override void OnFirstFrame()
    {
        // Relies on the references that OnWake has fetched.
        AttachDebugGameConfigParams();
        OnClick(_debugDropDownButton, OnDebugButtonClicked);
        OnClick(_retryButton, OnRetryButtonClicked);
        OnClick(_resultButton, OnResultButtonClicked);
        OnClick(_comboNotePosButton, OnComboNotePosButtonClicked);
        WireNetworkTests();
        InitializeRankDropDown();
        // Matches _isDebugDropDown, which starts false; otherwise the first click would open what
        // is already open.
        _debugParentObject?.SetActive(false);
        // The whole panel depends on the developer tools being loaded, whatever ShowDebugButton
        // does to the button inside.
        _panel?.SetActive(DeveloperTools.IsLoaded);
    }

    protected override void OnUpdate()
    {
        // Leaves early while the drop-down is closed or no beat manager exists; the same pattern
        // takes the time that the lines below write.
        if (_debugParentObject is not { IsActive: true } || BeatSyncManager.Instance is not { CurrentMusicTime: var time })
        {
            return;
        }

        Write(_beatText, "Beat:", time.Beat, "0.00");
        Write(_measureText, "小節:", time.Measure, "0.00");
        Write(_secText, "Sec:", time.Second, "0.00");
        if (_chartPlayer?.ScoreManager is { } score)
        {
            Write(_judgeSuccessRate, "", score.CurrentJudgeSuccessRate, "0.0000");
            Write(_judgeSuccessRateUptoFever, "", score.CurrentTotalJudgeSuccessRateUptoFever, "0.0000");
        }
    }

    protected override void OnDestroy()
    {
        if (PlayerController.Player != null)
        {
            DetachDebugGameConfigParams();
        }

        // A later live may already have put its own component here in OnWake, and that one must
        // stay.
        if (_instance == this)
        {
            // It would keep the whole live in memory until the next one.
            _instance = null;
        }
    }

    private void OnDebugButtonClicked()
    {
        _isDebugDropDown = !_isDebugDropDown;
        _debugParentObject?.SetActive(_isDebugDropDown);
        // The object named NoteAssetsSwitch is left as it is, both on opening and on closing.
        foreach (var target in _debugActiveObjects.Where(target => target.Name != "NoteAssetsSwitch"))
        {
            target.SetActive(_isDebugDropDown);
        }
    }

    private void OnRetryButtonClicked()
    {
        // The scene changes only when the fade reports back. The subscription belongs to this
        // component, so destroying it first cancels the change.
        TransitionManager.FadeOut(QuickFade, Color.Black).Subscribe(_ =>
            SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(VolatileContext.Instance.IngameSceneKey, new VaySceneEntryParamBase())).AddTo(this);
    }

    private void OnResultButtonClicked()
    {
        // The flag also makes ReportFinish send the numbers of a solo live, which it otherwise
        // leaves out.
        _ingameController.isGameRetired = true;
        // This toggles rather than closes: it shuts the drop-down because the button is pressed
        // while that is open.
        OnDebugButtonClicked();
    }

    private void OnComboNotePosButtonClicked()
    {
        IsComboNotePos = !IsComboNotePos;
        if (_comboNotePosActiveImage != null)
        {
            _comboNotePosActiveImage.Enabled = IsComboNotePos;
        }
    }

    /// <summary>
    /// A missing button is passed over. The subscription ends with this component, so handlers need
    /// no removal of their own.
    /// </summary>
    private void OnClick(UIButton? button, Action action) => button?.OnAcceptedClickAsObservable().Subscribe(_ => action()).AddTo(this);

    /// <summary>
    /// Expects 0 to 10 hits, since the misses are what is left of ten. With 8 hits and 1000 points
    /// it gives a score of 8000, 8 perfect and 2 missed.
    /// </summary>
    private ResultScoreData DummyScore(int hits) => new()
    {
        Score = hits * _perfectPoint,
        PerfectCount = hits,
        MissCount = 10 - hits,
        IsForced = true,

        // Without borders the result would show the lowest rank for every choice.
        RankBorder = [.. HitsOfRanks.Select(border => border * _perfectPoint)],
    };

    private void InitializeRankDropDown()
    {
        // The options follow the enum's values, so the index that Changed delivers is the rank's
        // number: the second entry, S, gives 1.
        _resultRankDropDown?.Options = [.. Enum.GetNames<ResultRank>().Select(name => new DropDownOption { Text = name })];
        _resultRankDropDown?.Changed.Add(rank => DebugResultRank = rank);
    }

    /// <summary>Allocates nothing, since it runs in the frames that a developer measures.</summary>
    private static void Write(RichText? text, string label, double value, string format)
    {
        // Label and number must fit into 48 characters. "Beat:" takes 5, so 12.5 is written behind
        // it as "12.50" and 10 characters are shown. A label that is too long throws; a number
        // that does not fit leaves the label alone.
        Span<char> line = stackalloc char[48];
        label.CopyTo(line);
        value.TryFormat(line[label.Length..], out var length, format, CultureInfo.InvariantCulture);
        text?.SetCharacters(line[..(label.Length + length)]);
    }
}
