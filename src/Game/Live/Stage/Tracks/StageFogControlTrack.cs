/*
 * Blends fog settings from weighted clips and writes them to a stage's global fog, its override
 * fog or both. The track creates the mixer with a choice of value and a choice of fog. The mixer
 * overrides two hooks of its base class: CalcClip adds one clip to the shared FogSum, and Reflect
 * writes that sum to the bound set. FogSum has to be reset by Init before a new round of adding,
 * since Add only accumulates.
 */
using Tempolane.Engine;
using static Vay.Timeline.StageFogControlMixerBehaviour;

namespace Vay.Timeline;

/// <summary>Animates the stage's height fog, or one of its values.</summary>
public sealed class StageFogControlTrack : TimelineTrack
{
    public TrackType UseType;
    public FogType FogType;

    /// <summary>
    /// Has to agree with the first type argument of the mixer's base class, as Reflect passes the
    /// bound object on as a StageFogSet.
    /// </summary>
    public override Type Binds => typeof(StageFogSet);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new StageFogControlMixerBehaviour(UseType, FogType);
}

public sealed class StageFogControl : BlendingClip
{
    public FogData Data = new();

    [SceneData]
    public sealed class FogData
    {
        public Color fogColorStart = new(0.5f, 0.75f, 1);
        public Color fogColorEnd = new(0.45f, 0.6f, 0.75f);
        /// <summary>
        /// The numbers of a new clip are zero, so with TrackType.All it writes zeros for those left
        /// unset.
        /// </summary>
        public float fogIntensity;
        public float fogDistanceStart;
        public float fogDistanceEnd;
        public float fogHeightStart;
        public float fogHeightEnd;
    }
}

public sealed class StageFogControlMixerBehaviour(TrackType useType, FogType useFogType) : BaseMixerBehaviour<StageFogSet, FogSum, StageFogControl>(WeightTest.NotZero)
{
    /// <summary>
    /// The order matters: FogSum.Write compares with EndColor, so All and the two colours must stay
    /// ahead of the single numbers.
    /// </summary>
    public enum TrackType { All, StartColor, EndColor, Intensity, DistanceStart, DistanceEnd, HeightStart, HeightEnd }

    public enum FogType { Both, Global, Override }

    protected override void CalcClip(StageFogControl clip, int inputIndex, float weight) => Sum.Add(clip.Data, weight);

    protected override void Reflect() => Sum.Write(Bind, useType, useFogType);
}

/// <summary>Colours are summed from opaque black.</summary>
public sealed class FogSum : Variable
{
    private Color _start, _end;
    private float _intensity, _distanceStart, _distanceEnd, _heightStart, _heightEnd;

    /// <summary>
    /// Resets all seven sums together; a field left out here would carry its old total into the
    /// next sum.
    /// </summary>
    public override void Init() => (_start, _end, _intensity, _distanceStart, _distanceEnd, _heightStart, _heightEnd) = (Color.Black, Color.Black, 0, 0, 0, 0, 0);

    public void Add(StageFogControl.FogData data, float weight)
    {
        (_start, _end) = (_start.Plus(data.fogColorStart, weight), _end.Plus(data.fogColorEnd, weight));
        // Plain weighted sum without dividing by the total weight: 2 at 0.5 and 6 at 0.5 give 4,
        // while 2 at 0.5 alone gives 1.
        _intensity += data.fogIntensity * weight;
        _distanceStart += data.fogDistanceStart * weight;
        _distanceEnd += data.fogDistanceEnd * weight;
        _heightStart += data.fogHeightStart * weight;
        _heightEnd += data.fogHeightEnd * weight;
    }

    /// <summary>A single number goes to the override fog only.</summary>
    public void Write(StageFogSet set, TrackType type, FogType fogs)
    {
        // All, StartColor and EndColor pass this test, Intensity and later ones do not. So with
        // Both, All fills both fogs completely, but Intensity changes the override fog alone.
        if (fogs != FogType.Override && type <= TrackType.EndColor)
        {
            Write(set.Global, type);
        }

        if (fogs != FogType.Global)
        {
            Write(set.Override, type);
        }
    }

    private void Write(HeightFogValues fog, TrackType type)
    {
        // Sums replace the fog's values and are not added to them. A value that is not chosen is
        // assigned back to itself, so other tracks can animate it.
        fog.fogColorStart = Has(TrackType.StartColor) ? _start : fog.fogColorStart;
        fog.fogColorEnd = Has(TrackType.EndColor) ? _end : fog.fogColorEnd;
        fog.fogIntensity = Has(TrackType.Intensity) ? _intensity : fog.fogIntensity;
        fog.fogDistanceStart = Has(TrackType.DistanceStart) ? _distanceStart : fog.fogDistanceStart;
        fog.fogDistanceEnd = Has(TrackType.DistanceEnd) ? _distanceEnd : fog.fogDistanceEnd;
        fog.fogHeightStart = Has(TrackType.HeightStart) ? _heightStart : fog.fogHeightStart;
        fog.fogHeightEnd = Has(TrackType.HeightEnd) ? _heightEnd : fog.fogHeightEnd;

        // All matches each value; any other type matches only itself.
        bool Has(TrackType value) => type == TrackType.All || type == value;
    }
}
