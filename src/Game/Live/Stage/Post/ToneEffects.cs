/*
 * Pairs settings classes, which hold an effect's parameters, with renderers that push those values
 * into a material and draw with it. Each settings class creates its own renderer, which reads the
 * values back through Settings. Init must run before Render, because it builds the material that
 * every later step uses.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Draws an effect in one pass with the shader of a name such as "Custom/Sepia", whose file is Custom.Sepia.glsl.</summary>
public abstract class ShaderEffectRenderer<T>(string shaderName) : PostEffectRenderer<T> where T : PostEffectSettings
{
    public Material Material { get; private set; } = null!;

    public override void Init() => Material = new Material(shaderName.Replace('/', '.'));

    public override void Render(in PostContext context)
    {
        // Read anew at each render, so a parameter changed between frames shows in the next draw.
        // The depth texture is set afterwards and would replace one set by an override.
        SetProperties(context.Camera);
        Material.SetTexture("_CameraDepthTexture", context.Depth);
        context.Draw(Material);
    }

    public virtual void SetProperties(Camera camera) { }
}

/// <summary>Lays a colour over the picture; its fourth number says how much.</summary>
public sealed class ColorFilter : PostEffectSettings
{
    public PostParameter<Vector4> FilterColor = Default(Vector4.Zero);

    /// <summary>
    /// The default W of 0 keeps the filter off even when enabled; (1, 0, 0, 0.5) turns it on.
    /// </summary>
    public override bool IsEnabledAndSupported() => enabled.Value && FilterColor.Value.W > 0;

    protected override PostEffectRenderer CreateRenderer() => new ColorFilterRenderer();

    protected override PostParameter[] ListParameters() => [FilterColor];
}

public sealed class ColorFilterRenderer() : ShaderEffectRenderer<ColorFilter>("Custom/ColorFilter")
{
    public override void SetProperties(Camera camera) => Material.SetVector("FilterColor", Settings.FilterColor.Value);
}

public sealed class Monochrome : PostEffectSettings
{
    protected override PostEffectRenderer CreateRenderer() => new MonochromeRenderer();

    protected override PostParameter[] ListParameters() => [];
}

/// <summary>
/// Has no values to pass, so the empty SetProperties of the base is enough.
/// </summary>
public sealed class MonochromeRenderer() : ShaderEffectRenderer<Monochrome>("Custom/Monochrome");

public sealed class Sepia : PostEffectSettings
{
    public PostParameter<float> darkness = Default(0f);
    public PostParameter<float> strength = Default(0f);

    protected override PostEffectRenderer CreateRenderer() => new SepiaRenderer();

    protected override PostParameter[] ListParameters() => [darkness, strength];
}

public sealed class SepiaRenderer() : ShaderEffectRenderer<Sepia>("Custom/Sepia")
{
    public override void SetProperties(Camera camera)
    {
        Material.SetFloat("_darkness", Settings.darkness.Value);
        Material.SetFloat("_strength", Settings.strength.Value);
    }
}
