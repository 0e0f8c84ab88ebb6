using System.Numerics;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>One animated property of one object, while clips are blended.</summary>
internal sealed class AnimatedValue(object target, AnimatedKind kind)
{
    public object Target => target;

    public AnimatedKind Kind => kind;

    /// <summary>The rest value before any clip moved it, which layers of less than full weight blend with.</summary>
    public Vector4 Rest { get; } = kind.Read(target);

    public Vector4 Current { get; set; }

    /// <summary>The start value of a cross-fade.</summary>
    public Vector4 From { get; set; }

    /// <summary>Which parts were moved in this pass; null when it was left alone.</summary>
    public int Parts { get; set; }

    public bool IsGone => target is Component { IsDestroyed: true } or SceneObject { IsDestroyed: true };

    /// <summary>The start of a cross-fade to a track. Angles lie within half a turn of its first key, so that -3 does not fade to 0 from 357.</summary>
    public Vector4 FromFor(ClipTrack track) => kind.IsAngles ? From - 360 * Vector4.Round((From - track.At(0)) / 360) : From;

    public Vector4 Mix(Vector4 from, Vector4 to, float share) =>
        share >= 1 ? to : kind.IsChoice ? share < 0.5f ? from : to : kind.IsTurn ? AnimatedKind.MixTurns(from, to, share) : Vector4.Lerp(from, to, share);

    public Vector4 Add(Vector4 below, Vector4 start, Vector4 now, float share)
    {
        if (!kind.IsTurn)
        {
            return below + (now - start) * share;
        }

        var turn = Quaternion.Inverse(start.AsQuaternion()) * now.AsQuaternion();
        return (below.AsQuaternion() * Quaternion.Slerp(Quaternion.Identity, turn, share)).AsVector4();
    }

    public void Write()
    {
        var all = (1 << kind.Width) - 1;
        var value = Current;
        if ((Parts & all) != all)
        {
            var present = kind.Read(target);
            value = new Vector4(Part(0, present.X, value.X), Part(1, present.Y, value.Y), Part(2, present.Z, value.Z), Part(3, present.W, value.W));
        }

        Parts = 0;
        kind.Write(target, value);
    }

    private float Part(int part, float present, float moved) => (Parts & 1 << part) != 0 ? moved : present;
}

/// <summary>A clip whose tracks are bound to the properties below one object.</summary>
internal sealed class BoundClip(AnimationClip clip, BoundTrack[] tracks)
{
    public AnimationClip Clip => clip;

    public BoundTrack[] Tracks => tracks;
}

internal readonly record struct BoundTrack(ClipTrack Track, AnimatedValue Value, int Parts);

/// <summary>
/// Mixes clips on the objects below one object and writes the outcome in one go.
/// Used by animators and by the animation tracks of timelines.
/// </summary>
internal sealed class Pose(SceneObject root)
{
    private readonly Dictionary<(object Target, AnimatedKind Kind), AnimatedValue> _values = [];
    private readonly Dictionary<AnimationClip, BoundClip> _clips = [];
    private readonly List<AnimatedValue> _moved = [];

    public SceneObject Root => root;

    /// <summary>Binds a clip's tracks to their targets, once per clip.</summary>
    public BoundClip Bind(AnimationClip clip)
    {
        if (_clips.TryGetValue(clip, out var bound))
        {
            return bound;
        }

        var tracks = new List<BoundTrack>(clip.Tracks.Count);
        foreach (var track in clip.Tracks)
        {
            var at = track.Target.Length == 0 ? root : root.Find(track.Target);
            var part = -1;
            if (at == null || track.FindKind(at, out part) is not { } kind || kind.Find(at) is not { } target)
            {
                Log.Once(LogLevel.Warning, $"{clip} finds no {track.Value} on \"{track.Target}\" below {root.Path}");
                continue;
            }

            ref var value = ref CollectionsMarshal.GetValueRefOrAddDefault(_values, (target, kind), out _);
            value ??= new AnimatedValue(target, kind);
            tracks.Add(new BoundTrack(track, value, part < 0 ? (1 << kind.Width) - 1 : 1 << part));
        }

        // Keys are parsed at their first use; that must not be in the middle of a song.
        tracks.ForEach(static bound => _ = bound.Track.End);
        _ = clip.Duration;
        _moved.EnsureCapacity(_values.Count);
        return _clips[clip] = new BoundClip(clip, [.. tracks]);
    }

    /// <summary>Stores the current values as the start of a cross-fade to the clip.</summary>
    public static void Remember(BoundClip clip)
    {
        foreach (var (_, value, _) in clip.Tracks)
        {
            if (!value.IsGone)
            {
                value.From = value.Kind.Read(value.Target);
            }
        }
    }

    /// <summary>Blends a clip over the pose so far.</summary>
    /// <param name="clip">The clip.</param>
    /// <param name="seconds">How far into it; a looping clip begins again, others keep their end.</param>
    /// <param name="weight">Its share, 0 to 1.</param>
    /// <param name="arrived">Progress of the cross-fade to it, 1 when there is none.</param>
    /// <param name="additive">Adds the clip's movement instead of its values.</param>
    public void Mix(BoundClip clip, double seconds, float weight = 1, float arrived = 1, bool additive = false)
    {
        if (weight <= 0)
        {
            return;
        }

        var length = clip.Clip.Duration;
        var time = (float)(clip.Clip.Loop && length > 0 ? seconds - Math.Floor(seconds / length) * length : Math.Min(seconds, length));
        foreach (var (track, value, parts) in clip.Tracks)
        {
            if (value.IsGone)
            {
                continue;
            }

            var now = track.At(time);
            if (arrived < 1)
            {
                now = value.Mix(value.FromFor(track), now, arrived);
            }

            var below = value.Parts == 0 ? value.Rest : value.Current;
            if (additive)
            {
                now = value.Add(below, track.At(0), now, weight);
            }
            else if (weight < 1)
            {
                now = value.Mix(below, now, weight);
            }

            value.Current = parts == 15 || value.Parts == 0 ? now : Merge(below, now, parts);
            if (value.Parts == 0)
            {
                _moved.Add(value);
            }

            value.Parts |= parts;
        }
    }

    /// <summary>Returns the clip's values to their rest, unless something else moves them in this pass.</summary>
    public void Release(BoundClip clip)
    {
        foreach (var (_, value, parts) in clip.Tracks)
        {
            if (!value.IsGone && value.Parts == 0)
            {
                (value.Current, value.Parts) = (value.Rest, parts);
                _moved.Add(value);
            }
        }
    }

    /// <summary>Blends the pose towards the rest values.</summary>
    public void Fade(float weight)
    {
        if (weight >= 1)
        {
            return;
        }

        foreach (var value in _moved)
        {
            value.Current = value.Mix(value.Rest, value.Current, weight);
        }
    }

    public void Write()
    {
        // Switching an object on runs its hooks, which may play an animator: the list must stay untouched by that.
        for (var i = 0; i < _moved.Count; i++)
        {
            _moved[i].Write();
        }

        _moved.Clear();
    }

    private static Vector4 Merge(Vector4 below, Vector4 now, int parts) => new(
        (parts & 1) != 0 ? now.X : below.X, (parts & 2) != 0 ? now.Y : below.Y,
        (parts & 4) != 0 ? now.Z : below.Z, (parts & 8) != 0 ? now.W : below.W);
}
