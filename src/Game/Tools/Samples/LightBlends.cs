/*
 * Turns the clips on a timeline's light tracks into blend clips, changing the timeline in place.
 * For each track Cut first has Stretch order the clips and make neighbours overlap, then picks by
 * the track's type the kind of blend and the track settings that are handed on to it. A track of a
 * type without a case is stretched but not converted.
 */
using Tempolane.Engine;
using Vay.SLAEditor;
using Vay.Timeline;

namespace Vay;

/// <summary>Shows blend clips on a lit stage: every change of a show's lights gets one, which takes as long as asked for.</summary>
internal static class LightBlends
{
    public static void Cut(TimelineAsset lights, double seconds)
    {
        foreach (var track in lights.Tracks)
        {
            Stretch(track.Clips, seconds);
            switch (track)
            {
                case ColorIndexControlTrack colors:
                    BlendClipUtil.ToBlend<ColorIndexBlendClip, ColorIndexControlClip>(colors, blend => (blend.MaterialSetIndex, blend.CharacterIndex) = (colors.materialSetIndex, colors.characterIndex));
                    break;
                case CharaSpotLightColorTrack spots:
                    BlendClipUtil.ToBlend<SpotLightColorBlendClip, CharaSpotLightColorClip>(spots, blend => (blend.TrackType, blend.CharacterIndex) = (spots.TrackType, spots.CharacterIndex));
                    break;
                case CharaSpotLightScaleTrack sizes:
                    BlendClipUtil.ToBlend<CharaSpotLightScaleBlendClip, CharaSpotLightScaleClip>(sizes, blend => (blend.Type, blend.CharacterIndex) = (sizes.TrackType, sizes.CharacterIndex));
                    break;
                case CharaLightPositionTrack places:
                    BlendClipUtil.ToBlend<SpotLightPositionBlendClip, CharaLightPositionClip>(places, blend => blend.Type = places.Type);
                    break;
                case ArtSpotControlTrack wall:
                    BlendClipUtil.ToBlend<ArtSpotBlendClip, ArtSpotControl>(wall, blend => blend.UseType = wall.UseType);
                    break;
                // Unlike the other blends, which receive single values, the fog blend is given the
                // track itself.
                case StageFogControlTrack fog:
                    BlendClipUtil.ToBlend<FogBlendClip, StageFogControl>(fog, blend => blend.track = fog);
                    break;
                case SharedPostProcessingAnimationTrack post:
                    BlendClipUtil.ToBlend<OverlayBlendClip, SharedPostProcessingAnimation>(post, blend => (blend.Type, blend.FlareTrackType) = (post.Type, post.FlareTrackType));
                    break;
            }
        }
    }

    /// <summary>Lets each clip last into the next one, of which some is left between two changes.</summary>
    private static void Stretch(List<TimelineClip> clips, double seconds)
    {
        // Neighbours can only be paired in order of time. The last clip keeps its length, and a
        // track with one clip or none stays as it is.
        clips.Sort((first, second) => first.Start.CompareTo(second.Start));
        foreach (var (previous, next) in clips.Zip(clips.Skip(1)))
        {
            // A clip at 10 followed by one at 14 that lasts 3, with 2 seconds asked for, gets 4 +
            // min(2, 1.5) = 5.5 and ends at 15.5. The next clip's length is still its own here, as
            // it is changed only in the following round.
            previous.Duration = next.Start - previous.Start + Math.Min(seconds, next.Duration / 2);
        }
    }
}
