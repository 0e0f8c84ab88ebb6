/*
 * Gathers one kind of post effect from weighted clips and writes the blend to a profile. Init has
 * to open each round, Add follows for each clip, and Write closes it. The numbers share one vector
 * whose parts mean something else for each type, so Add and Write must agree on their order. Flare
 * points are summed in pooled objects, while textures and modes come from the clip added last.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Sums the numbers of one effect over clips. What cannot be blended is the last clip's.</summary>
public sealed class PostProcessingSum(PostProcessingParamType type, FlareTrackType flareTrackType) : Variable
{
    private const int UsualPoints = 10;
    /// <summary>
    /// Lets Write read the unblended settings without null checks. Its values are not applied,
    /// because Set ignores the value when there is no clip.
    /// </summary>
    private static readonly SharedPostProcessingAnimation NoClip = new();

    /// <summary>
    /// The points in use this round; each is the object at the same index of the pool.
    /// </summary>
    private readonly List<ColorPoint> _colorPoints = new(UsualPoints);

    /// <summary>Reused from frame to frame.</summary>
    private readonly List<ColorPoint> _pointPool = [.. Enumerable.Range(0, type == PostProcessingParamType.Flare ? UsualPoints : 0).Select(_ => new ColorPoint())];
    private Vector4 _numbers;
    private SharedPostProcessingAnimation? _last;

    public bool HasClip => _last != null;

    public override void Init()
    {
        // Empties only the list; the point objects stay in the pool for the next round.
        _colorPoints.Clear();
        (_numbers, _last) = (default, null);
    }

    public void Add(SharedPostProcessingAnimation clip, float weight)
    {
        _last = clip;
        // The weight multiplies whichever vector the switch picks. The last arm serves the flare,
        // with its centre in X and Y and its radius in Z.
        _numbers += weight * type switch
        {
            PostProcessingParamType.DepthOfField => new Vector4(clip.depthOfField.focusDistance, clip.depthOfField.aperture, clip.depthOfField.focalLength, 0),
            PostProcessingParamType.Bloom => new Vector4(clip.bloom.intensity, clip.bloom.threshold, clip.bloom.softKnee, clip.bloom.lens_intensity),
            PostProcessingParamType.ChromaticAberration => new Vector4(clip.chromaticAberration.intensity),
            PostProcessingParamType.ColorGrading => new Vector4(clip.colorGrading.postExposure),
            _ => new Vector4(clip.flare.centerPos, clip.flare.radius, 0),
        };
        for (var i = 0; type == PostProcessingParamType.Flare && i < clip.flare.colorPoints.Count; i++)
        {
            // PointAt returns the summed object itself, so the assignment below changes the
            // running sum in place. A point that only one clip has keeps just that clip's share:
            // at weight 0.5, half its colour and half its t.
            var (sum, point) = (PointAt(i), clip.flare.colorPoints[i]);
            (sum.color, sum.t) = (sum.color.Plus(point.color, weight), sum.t + point.t * weight);
        }
    }

    /// <summary>Without a clip the profile gets its own values back. An effect that it lacks is left out.</summary>
    public void Write(PostProfile profile)
    {
        var last = _last ?? NoClip;
        switch (type)
        {
            // The guard does work as well: Enable finds the effect and sets its enabled parameter
            // before the values follow. For a missing effect it returns null, and no case runs.
            case PostProcessingParamType.DepthOfField when Enable<DepthOfField>(profile) is { } lens:
                Set(lens.focusDistance, _numbers.X);
                Set(lens.aperture, _numbers.Y);
                Set(lens.focalLength, _numbers.Z);
                Set(lens.kernelSize, last.depthOfField.kernelSize);
                break;
            case PostProcessingParamType.Bloom when Enable<Bloom>(profile) is { } bloom:
                Set(bloom.intensity, _numbers.X);
                Set(bloom.threshold, _numbers.Y);
                Set(bloom.softKnee, _numbers.Z);
                Set(bloom.dirtIntensity, _numbers.W);
                Set(bloom.dirtTexture, last.bloom.texture);
                break;
            case PostProcessingParamType.ChromaticAberration when Enable<ChromaticAberration>(profile) is { } fringes:
                Set(fringes.intensity, _numbers.X);
                Set(fringes.spectralLut, last.chromaticAberration.spectralLut);
                break;
            case PostProcessingParamType.ColorGrading when Enable<ColorGrading>(profile) is { } grading:
                Set(grading.gradingMode, last.colorGrading.gradingMode);
                Set(grading.tonemapper, last.colorGrading.tonemapper);
                Set(grading.postExposure, _numbers.X);
                break;
            case PostProcessingParamType.Flare when Enable<Flare>(profile) is { } flare:
                WriteFlare(flare, last.flare.blendType);
                break;
        }
    }

    private T? Enable<T>(PostProfile profile) where T : PostEffectSettings
    {
        var effect = profile.Find<T>();
        if (effect != null)
        {
            Set(effect.enabled, true);
        }

        return effect;
    }

    private void WriteFlare(Flare flare, BlendType blend)
    {
        // Only the parameter of this track's type is touched, so other flare tracks can drive the
        // rest.
        switch (flareTrackType)
        {
            case FlareTrackType.ColorPoint: Set(flare.ColorPoints, _colorPoints); break;
            case FlareTrackType.Radius: Set(flare.Radius, _numbers.Z); break;
            case FlareTrackType.Blend: Set(flare.Blend, blend); break;
            case FlareTrackType.CenterPos: Set(flare.CenterPos, _numbers.AsVector2()); break;
        }
    }

    private void Set<T>(PostParameter<T> parameter, T value)
    {
        // Applies to the enabled parameter too, so without a clip its animation ends along with
        // the others.
        if (HasClip)
        {
            parameter.Animate(value);
        }
        else
        {
            parameter.EndAnimation();
        }
    }

    /// <summary>
    /// Indexes must rise from 0 without gaps, since each list grows by one entry at a time.
    /// </summary>
    private ColorPoint PointAt(int index)
    {
        // The eleventh point, index 10, finds the ten pooled ones used up and adds another, which
        // stays for later rounds.
        if (index == _pointPool.Count)
        {
            _pointPool.Add(new ColorPoint());
        }

        // On its first use in a round a pooled point may still hold the previous sums, so it is
        // zeroed before it joins the list.
        if (index == _colorPoints.Count)
        {
            (_pointPool[index].color, _pointPool[index].t) = (default, 0);
            _colorPoints.Add(_pointPool[index]);
        }

        return _colorPoints[index];
    }
}
