namespace Tempolane.Engine;

public enum GradingMode
{
    /// <summary>Saturation, contrast and filter only.</summary>
    LowDefinitionRange,

    /// <summary>Also exposure and the tonemapper.</summary>
    HighDefinitionRange,

    /// <summary>Exposure only: the picture was graded elsewhere.</summary>
    External,
}

public enum Tonemapper
{
    None,

    /// <summary>Rolls the highlights off and leaves hues alone.</summary>
    Neutral,

    /// <summary>A film curve with deeper shadows.</summary>
    ACES,

    /// <summary>A soft exponential shoulder.</summary>
    Custom,
}

public sealed class ColorGrading : PostEffectSettings
{
    public PostParameter<GradingMode> gradingMode = Default(GradingMode.HighDefinitionRange);
    public PostParameter<Tonemapper> tonemapper = Default(Tonemapper.None);

    /// <summary>Stops: 1 doubles the light.</summary>
    public PostParameter<float> postExposure = Default(0f);

    /// <summary>0 is grey, 1 unchanged.</summary>
    public PostParameter<float> saturation = Default(1f);
    public PostParameter<float> contrast = Default(1f);
    public PostParameter<Color> colorFilter = Default(Color.White);

    protected override PostParameter[] ListParameters() => [gradingMode, tonemapper, postExposure, saturation, contrast, colorFilter];
}

/// <summary>The flicker of film.</summary>
public sealed class Grain : PostEffectSettings
{
    /// <summary>0 to 1.</summary>
    public PostParameter<float> intensity = Default(0f);

    public override bool IsEnabledAndSupported() => enabled.Value && intensity.Value > 0;

    protected override PostParameter[] ListParameters() => [intensity];
}

/// <summary>Divides the light by the picture's average, which is held between two limits.</summary>
public sealed class AutoExposure : PostEffectSettings
{
    /// <summary>Stops. Below 0 lets dark pictures brighten, above 0 darkens every picture. It wins over the upper limit.</summary>
    public PostParameter<float> minLuminance = Default(0f);
    public PostParameter<float> maxLuminance = Default(0f);

    /// <summary>What the average is brought to.</summary>
    public PostParameter<float> keyValue = Default(1f);

    /// <summary>How quickly the eye adapts, per second.</summary>
    public PostParameter<float> speed = Default(3f);

    public override bool IsEnabledAndSupported() => enabled.Value && (minLuminance.Value != 0 || keyValue.Value != 1);

    protected override PostParameter[] ListParameters() => [minLuminance, maxLuminance, keyValue, speed];
}

/// <summary>What moves leaves a trail of its earlier frames.</summary>
public sealed class MotionBlur : PostEffectSettings
{
    /// <summary>0 to 360.</summary>
    public PostParameter<float> shutterAngle = Default(0f);

    public override bool IsEnabledAndSupported() => enabled.Value && shutterAngle.Value > 0;

    protected override PostParameter[] ListParameters() => [shutterAngle];
}
