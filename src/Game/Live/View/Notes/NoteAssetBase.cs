using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The object that shows the head of a note. It judges nothing: it follows the note's controller and the music second.</summary>
public abstract partial class NoteAssetBase : Component
{
    /// <summary>Seconds into an animation at which a phase of the note is complete.</summary>
    public static readonly float NormalizedNoteAnimationLength = 0.5f;

    [FromScene(Optional = true)] private int _assetIndex;
    [FromScene] private Animator _noteAnimator;
    [FromScene(Optional = true)] private NoteCenterColorControllerBase? _noteCenterColorController;
    [FromScene(Optional = true)] private NoteTimerCircleController? _noteTimerCircleController;

    private readonly UpdateNoteAssetMethods _updateNoteAssetMethods = new();

    public abstract NoteData.Type Type { get; }

    /// <summary>How many are made before the song.</summary>
    public abstract int PoolSize { get; }

    /// <summary>Which variant of the kind it shows: 0, or one of <see cref="NoteData.AssetIndex"/>.</summary>
    public int AssetIndex => _assetIndex;

    public Animator NoteAnimator => _noteAnimator;

    public NoteControllerBase? MyUpdater { get; private set; }

    public NoteData MyNoteData => MyUpdater!.MyNoteData;

    public ChartPlayer MyChartPlayer => MyUpdater!.MyChartPlayer;

    public NoteControllerBase.State CurrentState { get; private set; }

    public bool Initialized { get; private set; }

    /// <summary>All pictures that it consists of.</summary>
    public virtual IEnumerable<LaneGlyph> Glyphs => Object.GetAllInChildren<LaneGlyph>(includeInactive: true);

    /// <summary>Over this time the note comes in.</summary>
    protected float InSecondDuration { get; private set; } = 1;

    /// <summary>Over this time a note that lasts goes out, unless it is hit.</summary>
    protected float OutSecondDuration { get; private set; } = 1;

    private static MusicTimeInfo? Clock => BeatSyncManager.Instance.Alive()?.CurrentMusicTime;

    public virtual void Setup(NoteControllerBase myUpdater)
    {
        MyUpdater = myUpdater;
        Transform.Position = MyNoteData.Position3D;
        Transform.LocalScale = new System.Numerics.Vector3(MyChartPlayer.NoteScale);
        Transform.LocalRotation = System.Numerics.Quaternion.Identity;
        InSecondDuration = Clock?.BeatToSec(MyNoteData.SpawnTimeBeat, 0.5f) ?? 1;
        OutSecondDuration = MyChartPlayer.CurrentNoteBorder.GetMiss(MyNoteData.isAd_lib);
        _noteAnimator.Object.SetActive(false);
        _noteCenterColorController?.Init();
        _noteCenterColorController?.SetInputType(MyNoteData.InputType);
        _noteTimerCircleController?.IsFlat = MyChartPlayer.Terms.Is2D;
        _noteTimerCircleController?.Init(MyNoteData.InputType);
        Initialized = true;
        CurrentState = NoteControllerBase.State.Inactive;
        ChangeNote3DLayer(Object, MyChartPlayer.IsInDepthEnableRange(MyNoteData.second));
    }

    public virtual void UpdateAsset(MusicTimeInfo currentMusicTime, bool inFever)
    {
        if (!Initialized || CurrentState == NoteControllerBase.State.Finish)
        {
            return;
        }

        if (CurrentState == NoteControllerBase.State.WaitAnim)
        {
            WaitNoteAnim(currentMusicTime);
        }

        UpdateInactive(currentMusicTime);
        UpdateNoteAsset3DMethods(currentMusicTime.Second, inFever);
        _noteCenterColorController?.UpdateAsset(inFever);
        if (_noteTimerCircleController is { } ring)
        {
            var left = MyNoteData.second - currentMusicTime.Second;
            ring.SetRadius(left / (IngameSettingsAsset.UseAsset?.TimerCircleShrinkTiming ?? 1));
            ring.SetEmission(left);
        }
    }

    /// <summary>Shows the head as it is at a music second.</summary>
    public virtual void UpdateNoteAsset3DMethods(float currentTime, bool inFever) =>
        _updateNoteAssetMethods.UpdateNoteAssets(currentTime, _noteAnimator, MyNoteData, InSecondDuration, OutSecondDuration, isEndPoint: false);

    public virtual void OnJudgemented(bool miss) => Finish();

    /// <summary>Becomes active with its controller.</summary>
    public void UpdateInactive(MusicTimeInfo currentMusicTime)
    {
        if (CurrentState == NoteControllerBase.State.Inactive && MyUpdater!.CurrentState == NoteControllerBase.State.Active)
        {
            ChangeState(NoteControllerBase.State.Active);
        }
    }

    /// <summary>Only a judgement ends the active state.</summary>
    public void UpdateActive(MusicTimeInfo currentMusicTime) { }

    public void UpdateFinished(MusicTimeInfo currentMusicTime) { }

    public void WaitNoteAnim(MusicTimeInfo currentMusicTime) => Finish();

    public void Finish() => ChangeState(NoteControllerBase.State.Finish);

    public void ChangeState(NoteControllerBase.State newState) => CurrentState = newState;
}
