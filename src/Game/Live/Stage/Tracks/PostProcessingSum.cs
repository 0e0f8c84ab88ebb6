using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Sums the numbers of one effect over clips. What cannot be blended is the last clip's.</summary>
public sealed class PostProcessingSum(PostProcessingParamType type, FlareTrackType flareTrackType) : Variable
{
    private const int UsualPoints = 10;

    private readonly List<ColorPoint> _colorPoints = new(UsualPoints);

    /// <summary>Reused from frame to frame.</summary>
    private readonly List<ColorPoint> _pointPool = [.. Enumerable.Range(0, type == PostProcessingParamType.Flare ? UsualPoints : 0).Select(_ => new ColorPoint())];
    private Vector4 _numbers;
    private SharedPostProcessingAnimation? _last;

    public override void Init()
    {
        _colorPoints.Clear();
        (_numbers, _last) = (default, null);
    }

    public void Add(SharedPostProcessingAnimation clip, float weight)
    {
        _last = clip;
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
            var (sum, point) = (PointAt(i), clip.flare.colorPoints[i]);
            (sum.color, sum.t) = (sum.color.Plus(point.color, weight), sum.t + point.t * weight);
        }
    }

    /// <summary>Writes nothing without a clip, or when the profile lacks the effect.</summary>
    public void Write(PostProfile profile)
    {
        if (_last is not { } last)
        {
            return;
        }

        switch (type)
        {
            case PostProcessingParamType.DepthOfField when Enable<DepthOfField>(profile) is { } lens:
                lens.focusDistance.Override(_numbers.X);
                lens.aperture.Override(_numbers.Y);
                lens.focalLength.Override(_numbers.Z);
                lens.kernelSize.Override(last.depthOfField.kernelSize);
                break;
            case PostProcessingParamType.Bloom when Enable<Bloom>(profile) is { } bloom:
                bloom.intensity.Override(_numbers.X);
                bloom.threshold.Override(_numbers.Y);
                bloom.softKnee.Override(_numbers.Z);
                bloom.dirtIntensity.Override(_numbers.W);
                bloom.dirtTexture.Override(last.bloom.texture);
                break;
            case PostProcessingParamType.ChromaticAberration when Enable<ChromaticAberration>(profile) is { } fringes:
                fringes.intensity.Override(_numbers.X);
                fringes.spectralLut.Override(last.chromaticAberration.spectralLut);
                break;
            case PostProcessingParamType.ColorGrading when Enable<ColorGrading>(profile) is { } grading:
                grading.gradingMode.Override(last.colorGrading.gradingMode);
                grading.tonemapper.Override(last.colorGrading.tonemapper);
                grading.postExposure.Override(_numbers.X);
                break;
            case PostProcessingParamType.Flare when Enable<Flare>(profile) is { } flare:
                WriteFlare(flare, last.flare.blendType);
                break;
        }
    }

    private static T? Enable<T>(PostProfile profile) where T : PostEffectSettings
    {
        var effect = profile.Find<T>();
        effect?.enabled.Override(true);
        return effect;
    }

    private void WriteFlare(Flare flare, BlendType blend)
    {
        switch (flareTrackType)
        {
            case FlareTrackType.ColorPoint: flare.ColorPoints.Override(_colorPoints); break;
            case FlareTrackType.Radius: flare.Radius.Override(_numbers.Z); break;
            case FlareTrackType.Blend: flare.Blend.Override(blend); break;
            case FlareTrackType.CenterPos: flare.CenterPos.Override(_numbers.AsVector2()); break;
        }
    }

    private ColorPoint PointAt(int index)
    {
        if (index == _pointPool.Count)
        {
            _pointPool.Add(new ColorPoint());
        }

        if (index == _colorPoints.Count)
        {
            (_pointPool[index].color, _pointPool[index].t) = (default, 0);
            _colorPoints.Add(_pointPool[index]);
        }

        return _colorPoints[index];
    }
}
