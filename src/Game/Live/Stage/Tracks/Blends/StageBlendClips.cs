/*
 * Crossfades art spots, fog and post-processing where two clips of a track overlapped. Each
 * behaviour keeps one sum object and reuses it: Blend clears it, adds the previous and the next
 * clip with their curve weights and writes it to the bound object. The art spot and overlay clips
 * carry their own target kinds, while the fog behaviour takes them from the track.
 */
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Timeline;

namespace Vay.SLAEditor;

public sealed class ArtSpotBlendClip : BlendClip<ArtSpotControl>
{
    public ArtSpotWidget.PropType UseType = ArtSpotWidget.PropType.None;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new ArtSpotBlendBehaviour(this);
}

public sealed class ArtSpotBlendBehaviour(ArtSpotBlendClip blend) : BlendClipBehaviour<ArtSpotBlendClip, ArtSpotControl, ArtSpotWidget>(blend)
{
    private readonly ArtSpotSum _sum = new();

    protected override void Blend(ArtSpotWidget bind, float progress)
    {
        var weights = WeightsAt(progress);
        // Without this the values of the last call would be added in again.
        _sum.Init();
        _sum.Add(clip.prevClip.Data, clip.UseType, weights.Out);
        // Must come after the previous clip: the sum keeps the last texture, so the next clip's
        // shows from the start of the fade.
        _sum.Add(clip.nextClip.Data, clip.UseType, weights.In);
        _sum.Write(bind, clip.UseType);
    }
}

public sealed class FogBlendClip : BlendClip<StageFogControl>
{
    /// <summary>Says which values and fogs are written; null for the track that holds this clip.</summary>
    [NonSerialized] public StageFogControlTrack? track;

    /// <summary>
    /// The field is not serialized, so a loaded clip finds its track by looking for itself in the
    /// asset's fog tracks; First throws when none holds it.
    /// </summary>
    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) =>
        new FogBlendBehaviour(this, track ?? player.Asset!.Tracks.OfType<StageFogControlTrack>().First(fog => fog.Clips.Contains(this)));
}

public sealed class FogBlendBehaviour(FogBlendClip blend, StageFogControlTrack track) : BlendClipBehaviour<FogBlendClip, StageFogControl, StageFogSet>(blend)
{
    private readonly FogSum _sum = new();

    protected override void Blend(StageFogSet bind, float progress)
    {
        var weights = WeightsAt(progress);
        _sum.Init();
        _sum.Add(clip.prevClip.Data, weights.Out);
        _sum.Add(clip.nextClip.Data, weights.In);
        _sum.Write(bind, track.UseType, track.FogType);
    }
}

public sealed class OverlayBlendClip : BlendClip<SharedPostProcessingAnimation>
{
    public PostProcessingParamType Type;
    public FlareTrackType FlareTrackType;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new OverlayBlendBehaviour(this);
}

public sealed class OverlayBlendBehaviour(OverlayBlendClip blend) : BlendClipBehaviour<OverlayBlendClip, SharedPostProcessingAnimation, PostProfile>(blend)
{
    /// <summary>
    /// The kinds are fixed here at construction, so Write needs only the profile.
    /// </summary>
    private readonly PostProcessingSum _sum = new(blend.Type, blend.FlareTrackType);

    protected override void Blend(PostProfile bind, float progress)
    {
        var weights = WeightsAt(progress);
        _sum.Init();
        _sum.Add(clip.prevClip, weights.Out);
        _sum.Add(clip.nextClip, weights.In);
        _sum.Write(bind);
    }
}
