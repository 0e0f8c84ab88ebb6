/*
 * Drives a marker's trail: where its points lie, how wide and dissolved it is, and whether it is
 * shown. Init must come first, since it hands over the renderer and both curves that everything
 * else reads. After that, UpdateTrail picks the look for the current time and Follow places the
 * points. The two subclasses differ only in when they call Show: one reads the curves relative to
 * the fever's start, the other relative to its end.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Hands the marker's trail over between its two looks around the fever.</summary>
public abstract class NoteMarkerTrailTransition : IDisposable
{
    /// <summary>The trail follows the lane back over this time.</summary>
    private const float Seconds = 0.45f;
    private const int Points = 12;

    private readonly int _propId_Dissolve = ShaderProperty.Id("_Dissolve");
    private LineRenderer _trail = null!;
    private Material? _materialIns;

    protected Curve Width { get; private set; } = null!;

    protected Curve Dissolve { get; private set; } = null!;

    /// <summary>
    /// Width and dissolve may start and end at different times, so the transition spans both
    /// curves. Each curve needs at least one key.
    /// </summary>
    protected float FirstKey => Math.Min(Width.Keys[0].Time, Dissolve.Keys[0].Time);

    protected float LastKey => Math.Max(Width.End, Dissolve.End);

    public virtual void Dispose()
    {
        _materialIns = null;
        GC.SuppressFinalize(this);
    }

    public virtual void Init(LineRenderer trail, Curve acWidth, Curve acDissolve)
    {
        (_trail, Width, Dissolve) = (trail, acWidth, acDissolve);
        _materialIns = trail.Material;
        trail.InWorld = true;
        trail.PointCount = Points;
    }

    public abstract void UpdateTrail(bool clearsFeverCondition, float currentTime, float feverStartTime, float feverEndTime, float inTimingOffset);

    /// <summary>Lays the trail along the lane behind a second, so that it looks the same at every frame rate.</summary>
    public void Follow(LaneGraph lane, float second, float laneStartTime)
    {
        // A hidden trail is not moved, so UpdateTrail has to run before Follow for a trail that
        // has just appeared to be placed in the same frame.
        if (_trail.Object.ActiveSelf)
        {
            for (var i = 0; i < Points; i++)
            {
                // Point 0 sits at the given second and point 11 lies 0.45 s behind it. Points that
                // would fall before the lane collapse onto its start: 0.2 s into the lane, points
                // 5 to 11 all share that place.
                _trail.SetPoint(i, lane.GetWorldPosition(Math.Max(laneStartTime, second - Seconds * i / (Points - 1))));
            }
        }
    }

    /// <summary>
    /// A start of zero or less counts as no fever.
    /// </summary>
    protected static bool IsScheduled(bool clearsFeverCondition, float start, float end) => start > 0 && clearsFeverCondition && start < end;

    protected void Show(bool visible, float? time = null)
    {
        if (_trail.Object.ActiveSelf != visible)
        {
            _trail.Object.SetActive(visible);
        }

        // Without a time the trail takes the curves' first values, which are its look at rest.
        _trail.StartWidth = time is { } at ? Width.Evaluate(at) : Width.Keys[0].Value;
        _trail.EndWidth = 0;
        _materialIns?.SetFloat(_propId_Dissolve, time is { } moment ? Dissolve.Evaluate(moment) : Dissolve.Keys[0].Value);
    }
}

/// <summary>Fades as the fever begins and comes back after it.</summary>
public sealed class NoteMarkerNormalTrailTransition : NoteMarkerTrailTransition
{
    public override void Init(LineRenderer trail, Curve acWidth, Curve acDissolve)
    {
        base.Init(trail, acWidth, acDissolve);
        Show(visible: true);
    }

    public override void UpdateTrail(bool clearsFeverCondition, float currentTime, float feverStartTime, float feverEndTime, float inTimingOffset)
    {
        var since = currentTime - feverStartTime;
        if (!IsScheduled(clearsFeverCondition, feverStartTime, feverEndTime) || since < FirstKey)
        {
            Show(visible: true);
        }
        else if (since <= LastKey)
        {
            Show(visible: true, since);
        }
        else
        {
            // Between the last key and the fever's end plus the offset the trail is hidden. With
            // keys from 0 to 0.3, a fever from 10 to 20 and an offset of 0.5, it fades from 10 to
            // 10.3 and returns at 20.5.
            Show(currentTime >= feverEndTime + inTimingOffset);
        }
    }
}

/// <summary>Comes in a moment after the fever's start and fades at its end.</summary>
public sealed class NoteMarkerFeverTrailTransition : NoteMarkerTrailTransition
{
    public override void Init(LineRenderer trail, Curve acWidth, Curve acDissolve)
    {
        base.Init(trail, acWidth, acDissolve);
        Show(visible: false);
    }

    public override void UpdateTrail(bool clearsFeverCondition, float currentTime, float feverStartTime, float feverEndTime, float inTimingOffset)
    {
        var sinceEnd = currentTime - feverEndTime;
        // With the same numbers this trail appears at 10.5, keeps its full look until 20, fades by
        // the curves until 20.3 and is then hidden.
        if (!IsScheduled(clearsFeverCondition, feverStartTime, feverEndTime) || currentTime < feverStartTime + inTimingOffset || sinceEnd > LastKey)
        {
            Show(visible: false);
        }
        else if (sinceEnd < FirstKey)
        {
            Show(visible: true);
        }
        else
        {
            Show(visible: true, sinceEnd);
        }
    }
}
