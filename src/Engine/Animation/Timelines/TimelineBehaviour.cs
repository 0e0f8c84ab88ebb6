using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>
/// The running code of a timeline: one behaviour for each clip, and one mixer for each track.
/// It lives as long as the graph, from play to stop.
/// </summary>
public abstract class TimelineBehaviour
{
    protected internal virtual void OnGraphStart(TimelineNode node) { }

    protected internal virtual void OnGraphStop(TimelineNode node) { }

    /// <summary>The time entered the clip, also by a jump; for a mixer: the player began to play or went on.</summary>
    protected internal virtual void OnEnter(TimelineNode node) { }

    /// <summary>The time left the clip, or the player paused or stopped.</summary>
    protected internal virtual void OnLeave(TimelineNode node) { }

    /// <summary>Before each evaluation while the clip is active.</summary>
    protected internal virtual void OnPrepare(TimelineNode node) { }

    /// <summary>Each evaluation; for a mixer always, for a clip while it is active, mixers after their clips.</summary>
    /// <param name="node">The clip or mixer; a mixer's inputs are its clips in the order of their starts.</param>
    /// <param name="bound">What the player bound to the track, or none.</param>
    protected internal virtual void OnProcess(TimelineNode node, object? bound) { }
}

/// <summary>A clip or mixer in a running graph.</summary>
public sealed class TimelineNode
{
    private static readonly List<TimelineNode> None = [];
    private readonly TimelineNode[] _inputs;

    internal TimelineNode(TimelinePlayer player, TimelineTrack track, TimelineClip? clip, TimelineBehaviour? behaviour, TimelineNode[] inputs)
    {
        Player = player;
        Track = track;
        Clip = clip;
        Behaviour = behaviour;
        _inputs = inputs;
        Active = clip == null ? [] : None;
    }

    public TimelinePlayer Player { get; }

    public TimelineTrack Track { get; }

    /// <summary>Null for a mixer.</summary>
    public TimelineClip? Clip { get; }

    public TimelineBehaviour? Behaviour { get; }

    public int InputCount => _inputs.Length;

    /// <summary>0 outside the clip, 1 inside, between them where it rises, falls or crosses another.</summary>
    public float Weight { get; internal set; }

    /// <summary>Seconds into the clip; for a mixer the player's time.</summary>
    public double Time { get; internal set; }

    public double Duration => Clip?.Duration ?? Player.Duration;

    public bool IsActive { get; internal set; }

    internal double From { get; set; }

    internal double To { get; set; }

    internal double Rise { get; set; }

    internal double Fall { get; set; }

    public TimelineNode Input(int index) => _inputs[index];

    /// <summary>The inputs whose clips are active now: a mixer that needs no others costs nothing for a long track.</summary>
    public ReadOnlySpan<TimelineNode> ActiveInputs => CollectionsMarshal.AsSpan(Active);

    internal TimelineNode[] Inputs => _inputs;

    internal List<TimelineNode> Active { get; }

    internal void Place(double time)
    {
        var clip = Clip!;
        var inside = time - clip.Start;
        if (clip.Duration > 0 && ((inside < 0 && clip.Before == Extrapolation.Loop) || (inside > clip.Duration && clip.After == Extrapolation.Loop)))
        {
            inside -= Math.Floor(inside / clip.Duration) * clip.Duration;
        }

        Time = clip.ClipIn + inside * clip.Speed;
        Weight = inside < 0 || inside > clip.Duration ? 1
            : inside < Rise ? clip.MixIn?.Evaluate((float)(inside / Rise)) ?? Ease.Smooth.Apply((float)(inside / Rise))
            : clip.Duration - inside < Fall ? clip.MixOut?.Evaluate((float)(1 - (clip.Duration - inside) / Fall)) ?? Ease.Smooth.Apply((float)((clip.Duration - inside) / Fall))
            : 1;
    }
}
