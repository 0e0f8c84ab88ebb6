using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;

namespace Vay.SLAEditor;

/// <summary>Stands where two clips overlapped and crossfades them itself, while the track's mixer stands aside.</summary>
public abstract class BlendClip<TClip> : TimelineClip where TClip : TimelineClip, new()
{
    public TClip prevClip = new();
    public TClip nextClip = new();

    /// <summary>Seconds that the crossfade takes.</summary>
    public double time;
    public Curve blendInCurve = Curve.Linear;
    public Curve blendOutCurve = new(new CurveKey(0, 1), new CurveKey(1, 0));

    public override bool Blends => true;
}

public abstract class BlendClipBehaviour<TBlendClip, TClip, TBind>(TBlendClip blendClip) : TimelineBehaviour
    where TBlendClip : BlendClip<TClip> where TClip : TimelineClip, new() where TBind : class
{
    protected TBlendClip clip { get; private set; } = blendClip;

    public void Set(TBlendClip blend) => clip = blend;

    protected abstract void Blend(TBind bind, float progress);

    /// <summary>The clip is entered: the next value must be written.</summary>
    protected virtual void CacheClear() { }

    /// <summary>The weights of the previous and the next clip.</summary>
    protected (float Out, float In) WeightsAt(float progress) => (clip.blendOutCurve.Evaluate(progress), clip.blendInCurve.Evaluate(progress));

    protected override void OnEnter(TimelineNode node) => CacheClear();

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if (bound is TBind bind)
        {
            Blend(bind, clip.time > 0 ? (float)(node.Time / clip.time) : 1);
        }
    }
}

public static class BlendClipUtil
{
    /// <summary>Gives the values of a mixer's input when it is of the mixer's own kind, and false for a blend clip.</summary>
    public static bool GetBehaviour<TClip>(TimelineNode mixer, int inputIndex, [NotNullWhen(true)] out TClip? clip) where TClip : TimelineClip =>
        (clip = mixer.Input(inputIndex).Clip as TClip) != null;

    /// <summary>Cuts each overlap of a track's clips out into a blend clip.</summary>
    /// <param name="onCreated">Sets the fields of the blend clip's own kind.</param>
    public static void ToBlend<TBlendClip, TClip>(TimelineTrack track, Action<TBlendClip>? onCreated = null)
        where TBlendClip : BlendClip<TClip>, new() where TClip : TimelineClip, new()
    {
        var clips = track.Clips.OfType<TClip>().OrderBy(clip => clip.Start).ThenBy(clip => clip.End).ToList();
        foreach (var (previous, next) in clips.Zip(clips.Skip(1)))
        {
            if (previous.End - next.Start is > 0 and var overlap)
            {
                var blend = new TBlendClip { Start = next.Start, Duration = overlap, time = overlap, prevClip = previous, nextClip = next };
                (blend.blendInCurve, blend.blendOutCurve) = (next.MixIn ?? blend.blendInCurve, previous.MixOut ?? blend.blendOutCurve);
                previous.Duration = next.Start - previous.Start;
                (next.Start, next.Duration) = (next.Start + overlap, next.Duration - overlap);
                track.Clips.Add(blend);
                onCreated?.Invoke(blend);
            }
        }
    }
}
