namespace Tempolane.Engine;

/// <summary>Bright parts shine beyond their edges.</summary>
public sealed class Bloom : PostEffectSettings
{
    /// <summary>10 adds the picked light once, 20 three times.</summary>
    public PostParameter<float> intensity = Default(0f);

    /// <summary>Brightness from which a colour shines. Pictures end at white, so 1 stands for five sixths of it.</summary>
    public PostParameter<float> threshold = Default(1f);

    /// <summary>0 to 1: how far below the threshold the shine fades in.</summary>
    public PostParameter<float> softKnee = Default(0.5f);
    public PostParameter<Color> color = Default(Color.White);
    public PostParameter<Texture?> dirtTexture = Default<Texture?>(null);
    public PostParameter<float> dirtIntensity = Default(0f);

    /// <summary>Size of the blurred picture; 0.25 is the usual one.</summary>
    public PostParameter<float> resolutionScale = Default(0.25f);

    public override bool IsEnabledAndSupported() => enabled.Value && intensity.Value > 0;

    protected override PostParameter[] ListParameters() => [intensity, threshold, softKnee, color, dirtTexture, dirtIntensity, resolutionScale];
}

public enum KernelSize { Small, Medium, Large, VeryLarge }

/// <summary>Blurs what lies before and behind the focus, as a lens on 35 mm film would.</summary>
public sealed class DepthOfField : PostEffectSettings
{
    public PostParameter<float> focusDistance = Default(10f);

    /// <summary>The f-number: smaller ones blur more.</summary>
    public PostParameter<float> aperture = Default(5.6f);

    /// <summary>Millimetres: longer ones blur more.</summary>
    public PostParameter<float> focalLength = Default(50f);

    /// <summary>The widest blur.</summary>
    public PostParameter<KernelSize> kernelSize = Default(KernelSize.Medium);

    /// <summary>Size of the blurred picture; 0.25 is the usual one.</summary>
    public PostParameter<float> resolutionScale = Default(0.25f);

    protected override PostParameter[] ListParameters() => [focusDistance, aperture, focalLength, kernelSize, resolutionScale];
}

/// <summary>Splits colours towards the edges of the picture.</summary>
public sealed class ChromaticAberration : PostEffectSettings
{
    /// <summary>The colours of the fringe from left to right; red, green and blue without one.</summary>
    public PostParameter<Texture?> spectralLut = Default<Texture?>(null);

    /// <summary>0 to 1.</summary>
    public PostParameter<float> intensity = Default(0f);

    public override bool IsEnabledAndSupported() => enabled.Value && intensity.Value > 0;

    protected override PostParameter[] ListParameters() => [spectralLut, intensity];
}

/// <summary>Darkens the corners.</summary>
public sealed class Vignette : PostEffectSettings
{
    /// <summary>0 to 1.</summary>
    public PostParameter<float> intensity = Default(0f);
    public PostParameter<Color> color = Default(Color.Black);

    public override bool IsEnabledAndSupported() => enabled.Value && intensity.Value > 0;

    protected override PostParameter[] ListParameters() => [intensity, color];
}
