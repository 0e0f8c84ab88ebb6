/*
 * Blends the effect settings of the active clips and writes the result to the bound post profile.
 * The track picks one effect, and for flares one aspect, and passes both to its mixer. Each frame
 * the mixer resets its sum, adds the clips by weight and then decides whether the profile needs a
 * write. A flag carried from frame to frame lets one more write follow the last clip, after which
 * the mixer leaves the profile alone.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

public enum PostProcessingParamType { DepthOfField, Bloom, ChromaticAberration, ColorGrading, Flare }

public enum FlareTrackType { ColorPoint, Radius, Blend, CenterPos }

/// <summary>Animates one effect of a post profile. Between clips the profile has its own values.</summary>
public sealed class SharedPostProcessingAnimationTrack : TimelineTrack
{
    public PostProcessingParamType Type;
    public FlareTrackType FlareTrackType;

    public override TimelineBehaviour CreateMixer(TimelinePlayer player)
    {
        Clips.ForEach(clip => clip.DisplayName = Type.ToString());
        // Both choices are copied into the mixer's sum here, so changing the fields later affects
        // only mixers created afterwards.
        return new SharedPostProcessingAnimationPlayableBehaviour(Type, FlareTrackType);
    }
}

/// <summary>Has a record for each effect; the track says which one counts.</summary>
public sealed class SharedPostProcessingAnimation : BlendingClip
{
    /// <summary>
    /// All records exist from the start, so switching the track's effect never meets a missing one;
    /// a new clip begins with the defaults below.
    /// </summary>
    public DepthOfFieldParams depthOfField = new();
    public BloomParams bloom = new();
    public ChromaticAberrationParams chromaticAberration = new();
    public ColorGradingParams colorGrading = new();
    public FlareParams flare = new();

    [SceneData]
    public sealed class DepthOfFieldParams
    {
        public float focusDistance = 10;
        public float aperture = 5.6f;
        public float focalLength = 50;
        public bool useCameraFov;
        public KernelSize kernelSize = KernelSize.Medium;
    }

    [SceneData]
    public sealed class BloomParams
    {
        public float intensity = 0.5f;
        public float threshold = 1.1f;
        public float softKnee = 0.5f;
        public float radius = 4;
        public bool antiFlicker;
        public Texture? texture;
        public float lens_intensity = 3;
    }

    [SceneData]
    public sealed class ChromaticAberrationParams
    {
        public Texture? spectralLut;
        public float intensity;
        public bool fastMode;
    }

    [SceneData]
    public sealed class ColorGradingParams
    {
        public GradingMode gradingMode = GradingMode.External;
        public Tonemapper tonemapper;
        public float postExposure;
    }

    [SceneData]
    public sealed class FlareParams
    {
        public Vector2 centerPos;
        /// <summary>
        /// Starts as an empty list, not null, so a clip without points can still be read.
        /// </summary>
        public List<ColorPoint> colorPoints = [];
        public BlendType blendType = BlendType.Overlay;
        public float radius;
    }
}

public sealed class SharedPostProcessingAnimationPlayableBehaviour(PostProcessingParamType type, FlareTrackType flareTrackType) : TimelineBehaviour
{
    /// <summary>
    /// One object serves all frames, which is why OnProcess has to call Init before the first Add.
    /// </summary>
    private readonly PostProcessingSum _sum = new(type, flareTrackType);

    /// <summary>True at first: an earlier timeline may have been stopped in the middle of a clip.</summary>
    private bool _isAnimated = true;

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        _sum.Init();
        foreach (var input in node.ActiveInputs)
        {
            if (MathfUtils.LessEqual(input.Weight, 0))
            {
                continue;
            }

            if (input.Clip is not SharedPostProcessingAnimation clip)
            {
                // A foreign clip with weight ends the whole frame: nothing is written, and
                // _isAnimated keeps its state for the next one.
                return;
            }

            _sum.Add(clip, input.Weight);
        }

        // Written once only, because another track may animate the same effect.
        if (bound is PostProfile profile && (_sum.HasClip || _isAnimated))
        {
            _sum.Write(profile);
            // Changed only after a write, so while no profile is bound the pending write is not
            // lost.
            _isAnimated = _sum.HasClip;
        }
    }
}
