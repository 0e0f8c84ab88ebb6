using System.Numerics;
using Tempolane.Engine;

namespace Vay;

public enum BlendType { Normal, Overlay, Screen, Multiply }

/// <summary>A colour of the flare and its place, 0 at the centre to 1 at the radius.</summary>
[SceneData]
public sealed class ColorPoint
{
    public Color color;
    public float t;
}

public sealed class ColorPointListParameter : PostParameter<List<ColorPoint>>;

public sealed class BlendTypeParameter : PostParameter<BlendType>;

/// <summary>A round gradient blended over the picture.</summary>
public sealed class Flare : PostEffectSettings
{
    /// <summary>(0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    public PostParameter<Vector2> CenterPos = Default(new Vector2(0, 1));

    /// <summary>In heights of the picture.</summary>
    public PostParameter<float> Radius = Default(0.5f);
    public BlendTypeParameter Blend = new();
    public ColorPointListParameter ColorPoints = new() { Value = [] };

    protected override PostEffectRenderer CreateRenderer() => new FlareRenderer();

    protected override PostParameter[] ListParameters() => [CenterPos, Radius, Blend, ColorPoints];
}

public sealed class FlareRenderer() : ShaderEffectRenderer<Flare>("Custom/Flare")
{
    private const int s_maxPointsCount = 10;
    private static readonly int Colors = ShaderProperty.Id("Colors");

    private readonly Vector4[] _colors = new Vector4[s_maxPointsCount];
    private readonly float[] _points = new float[s_maxPointsCount];

    /// <summary>Cuts the settings' own list to ten points and makes their places ascend.</summary>
    public override void SetProperties(Camera camera)
    {
        var points = Settings.ColorPoints.Value;
        if (points.Count > s_maxPointsCount)
        {
            points.RemoveRange(s_maxPointsCount, points.Count - s_maxPointsCount);
        }

        for (var i = 0; i < points.Count; i++)
        {
            var point = points[i];
            _points[i] = point.t = i > 0 ? Math.Max(point.t, points[i - 1].t) : point.t;
            _colors[i] = point.color.ToVector();
        }

        Material.SetFloat("CenterPosX", Settings.CenterPos.Value.X);
        Material.SetFloat("CenterPosY", Settings.CenterPos.Value.Y);
        Material.SetFloat("Radius", Settings.Radius.Value);
        Material.SetInt("BlendType", (int)Settings.Blend.Value);
        Material.SetVectorArray(Colors, _colors);
        Material.SetFloatArray("Points", _points);
        Material.SetInt("Count", points.Count);
        Material.SetFloat("_Aspect", camera.Aspect);
    }
}
