/*
 * Places the marker on the lane at a music second and keeps its direction, size, fever look,
 * trails and fever effect in step. Init has to come first: it stores the lane, wakes the effects,
 * fills the pools and prepares the trails. Each UpdateAsset then moves the marker, or hides it
 * outside the lane, and remembers the second. That second is what others read from Second, and it
 * is also the point from which the next update tells whether a border of the fever was crossed.
 * Presses, holds and repeated taps switch their own effects through separate calls.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Runs along the lane with the music: the point at which notes are judged.</summary>
public sealed class NoteMarker : Component
{
    private const int TapEffects = 15;

    [FromScene] private SceneObject _normalMarker;
    [FromScene] private SceneObject _feverMarker;
    [FromScene] private SceneObject _holdingEfect;
    [FromScene] private RepeatedlyTapEffect _repeatedlyTapEffectPrefab;
    [FromScene] private RepeatedlyTapEffect _repeatedlyExtraTapEffectPrefab;
    [FromScene] private LineRenderer _normalTrail;
    [FromScene] private Curve _widthOutAnimationCurveAroundFeverStart_normalTrail;
    [FromScene] private Curve _dissolveOutAnimationCurveAroundFeverStart_normalTrail;
    [FromScene(Optional = true)] private float _inTimeOffsetAroundFeverEnd_normalTrail;
    [FromScene] private LineRenderer _feverTrail;
    [FromScene(Optional = true)] private float _inTimeOffsetAroundFeverStart_feverTrail;
    [FromScene] private Curve _widthOutAnimationCurveAroundFeverEnd_feverTrail;
    [FromScene] private Curve _dissolveOutAnimationCurveAroundFeverEnd_feverTrail;
    [FromScene] private ParticleSystem _feverEffectOnStartAndEnd;
    /// <summary>
    /// Seconds added to the start of the fever: -0.5 with a start at 30 fires the effect at 29.5.
    /// The next field does the same for the end.
    /// </summary>
    [FromScene(Optional = true)] private float _timeOffsetAroundFeverStart_feverEffect;
    [FromScene(Optional = true)] private float _timeOffsetAroundFeverEnd_feverEffect;

    /// <summary>Plays from its start whenever it is switched on.</summary>
    [FromScene(Optional = true)] private SceneObject? _pressEffect;

    private readonly ObjectPool<RepeatedlyTapEffect> _repeatedlyTapEffectPool = new();
    private readonly ObjectPool<RepeatedlyTapEffect> _repeatedlyExtraTapEffectPool = new();
    private readonly NoteMarkerNormalTrailTransition _normalTrailTransition = new();
    private readonly NoteMarkerFeverTrailTransition _feverTrailTransition = new();
    private LaneGraph? _laneGraph;
    /// <summary>
    /// The look that is shown now, so that the marker objects are switched only when it changes.
    /// </summary>
    private bool _inFever;
    /// <summary>
    /// Written at the end of an update that shows the marker. It keeps its value while the marker
    /// is hidden.
    /// </summary>
    private float _preCurrentTime;

    /// <summary>The marker of the live that plays. The stage around the lane follows it.</summary>
    public static NoteMarker? Current { get; private set; }

    public LaneGraph? Lane => _laneGraph;

    /// <summary>The music second at which it stands.</summary>
    public float Second => _preCurrentTime;

    /// <summary>When the fever burns; none in a live without one.</summary>
    public (float Start, float End)? Fever { get; private set; }

    /// <summary>Hits in a row: the place around the lane warms up with them.</summary>
    public int Combo { get; set; }

    public void Init(LaneGraph laneGraph)
    {
        _laneGraph = laneGraph;
        Current = this;

        // Waking costs memory, so the effects wake now and not in the song.
        foreach (var effect in (ReadOnlySpan<SceneObject?>)[_holdingEfect, _feverEffectOnStartAndEnd.Object, _feverTrail.Object, _feverMarker, _pressEffect])
        {
            // Switching an object on wakes it, and switching it off at once leaves it ready but
            // unseen. The press effect may be missing.
            effect?.SetActive(true);
            effect?.SetActive(false);
        }

        _repeatedlyTapEffectPool.CreatePool(_repeatedlyTapEffectPrefab, Transform, TapEffects);
        _repeatedlyExtraTapEffectPool.CreatePool(_repeatedlyExtraTapEffectPrefab, Transform, TapEffects);
        ReInit();
        // Set directly and shown at once, because SetFeverState does nothing when the state is
        // already false and would leave the two looks as they happen to be.
        _inFever = false;
        ShowLook();
        _normalTrailTransition.Init(_normalTrail, _widthOutAnimationCurveAroundFeverStart_normalTrail, _dissolveOutAnimationCurveAroundFeverStart_normalTrail);
        _feverTrailTransition.Init(_feverTrail, _widthOutAnimationCurveAroundFeverEnd_feverTrail, _dissolveOutAnimationCurveAroundFeverEnd_feverTrail);
        _feverEffectOnStartAndEnd.Object.SetActive(false);
        // From here on, switching the object on is all it takes to play the effect. It switches
        // itself off when it stops, so the next switch is a real change and plays it again.
        _feverEffectOnStartAndEnd.PlayOnEnable = true;
        _feverEffectOnStartAndEnd.StopAction = ParticleStopAction.Deactivate;
        NoteAssetBase.ChangeNote3DLayer(Object, depthEnable: true);
    }

    /// <summary>Hides it until the lane begins anew.</summary>
    public void ReInit()
    {
        Object.SetActive(false);
        _holdingEfect.SetActive(false);
    }

    public void UpdateAsset(
        float laneStartTime, float laneEndTime, float currentTime, bool inFever, bool clearsFeverCondition,
        float feverStartTime, float feverEndTime, Func<float, bool> isInDepthEnableRange)
    {
        // Both ends of the lane still count as on it. Outside, nothing but the visibility changes,
        // so trails, fever and the remembered second stay as they were.
        if (_laneGraph is not { } lane || currentTime < laneStartTime || currentTime > laneEndTime)
        {
            Object.SetActive(false);
            return;
        }

        Object.SetActive(true);
        Transform.Position = lane.GetWorldPosition(currentTime);
        Transform.LocalScale = new Vector3((lane.LaneSetting?.NoteScale ?? 1) * NoteSizes.Factor);
        Transform.Rotation = Angles.Look(lane.GetDirection(currentTime), Vector3.UnitY);
        SetFeverState(inFever);
        // The times count only if the condition for the fever is met, the start is above 0 and the
        // end is later. A start of 30 and an end of 45 give (30, 45), while a start of 0 gives
        // none.
        Fever = clearsFeverCondition && feverStartTime > 0 && feverStartTime < feverEndTime ? (feverStartTime, feverEndTime) : null;
        _normalTrailTransition.UpdateTrail(clearsFeverCondition, currentTime, feverStartTime, feverEndTime, _inTimeOffsetAroundFeverEnd_normalTrail);
        _feverTrailTransition.UpdateTrail(clearsFeverCondition, currentTime, feverStartTime, feverEndTime, _inTimeOffsetAroundFeverStart_feverTrail);
        _normalTrailTransition.Follow(lane, currentTime, laneStartTime);
        _feverTrailTransition.Follow(lane, currentTime, laneStartTime);
        FireFeveEffect(clearsFeverCondition, currentTime, feverStartTime, feverEndTime);
        // This must come after the fever effect, which compares the new second with the old one.
        // Stored earlier, the two would be equal and no border would ever be crossed.
        _preCurrentTime = currentTime;
        NoteAssetBase.ChangeNote3DLayer(Object, isInDepthEnableRange(currentTime));
    }

    public void SetFeverState(bool inFever)
    {
        if (inFever != _inFever)
        {
            _inFever = inFever;
            ShowLook();
        }
    }

    /// <summary>Fires once when the music runs over the start of the fever, and once at its end.</summary>
    public void FireFeveEffect(bool clearsFeverCondition, float currentTime, float feverStartTime, float feverEndTime)
    {
        // If both moments fall between two updates, the effect is still switched on just once.
        if (clearsFeverCondition && feverStartTime > 0 && feverStartTime < feverEndTime
            && (Crosses(feverStartTime + _timeOffsetAroundFeverStart_feverEffect) || Crosses(feverEndTime + _timeOffsetAroundFeverEnd_feverEffect)))
        {
            _feverEffectOnStartAndEnd.Object.SetActive(true);
        }

        // The old second is excluded and the new one included, so a moment hit exactly counts in
        // one update and not again in the next. From 29.98 to 30.01 a moment at 30 is crossed;
        // from 30.01 onwards it is not. When the music jumps back, nothing is crossed.
        bool Crosses(float second) => _preCurrentTime < second && second <= currentTime;
    }

    /// <summary>Answers a press at once. The grade of an early hit follows only at the note's own time.</summary>
    public void Flash()
    {
        // Switching on an effect that is still on would change nothing, so it goes off first and a
        // quick second press starts it over.
        _pressEffect?.SetActive(false);
        _pressEffect?.SetActive(true);
    }

    public void SetActiveToHoldingEffect(bool active) => _holdingEfect.SetActive(active);

    public void PlayRepeatedlyTapEffect(int currentTapCount, int maxTapCount)
    {
        // The tap that reaches the maximum still gets the normal effect: with a maximum of 10, the
        // extra one begins at tap 11.
        var pool = currentTapCount > maxTapCount ? _repeatedlyExtraTapEffectPool : _repeatedlyTapEffectPool;
        pool.GetObject().Setup(currentTapCount, maxTapCount);
    }

    protected override void OnDestroy()
    {
        _normalTrailTransition.Dispose();
        _feverTrailTransition.Dispose();
        // Another marker may have made itself the current one in its Init already, and that one
        // must stay.
        if (Current == this)
        {
            Current = null;
        }
    }

    /// <summary>
    /// Exactly one of the two looks is on. It reads the stored state, so that must be set before
    /// the call.
    /// </summary>
    private void ShowLook()
    {
        _normalMarker.SetActive(!_inFever);
        _feverMarker.SetActive(_inFever);
    }
}
