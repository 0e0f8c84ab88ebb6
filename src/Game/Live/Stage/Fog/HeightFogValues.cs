/*
 * Keeps one set of fog values in fields and packs them into a GroundFog whenever Values is read,
 * so a changed field counts from the next read. HeightFogGlobal and HeightFogOverride call
 * TakePreset from their Initialize, and HeightFogGlobal reads the values in its late update.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The values of a height fog, which scene files and timelines set.</summary>
public abstract class HeightFogValues : Component
{
    [FromScene(Optional = true)] public Color fogColorStart = new(0.5f, 0.75f, 1);
    [FromScene(Optional = true)] public Color fogColorEnd = new(0.45f, 0.6f, 0.75f);
    [FromScene(Optional = true)] public float fogIntensity;
    [FromScene(Optional = true)] public float fogDistanceStart;
    [FromScene(Optional = true)] public float fogDistanceEnd;
    [FromScene(Optional = true)] public float fogHeightStart;
    [FromScene(Optional = true)] public float fogHeightEnd;

    /// <summary>Starts from the preset material's values instead of those above.</summary>
    [FromScene(Optional = true)] private bool _usesPreset;

    public GroundFog Values => new(fogColorStart, fogColorEnd, fogIntensity, fogDistanceStart, fogDistanceEnd, fogHeightStart, fogHeightEnd);

    protected void TakePreset(Shader presetShader, Material preset)
    {
        // A preset with another shader is passed over, since it need not have these properties;
        // the fields then keep their values.
        if (_usesPreset && preset.Shader == presetShader)
        {
            (fogColorStart, fogColorEnd, fogIntensity) = (preset.GetColor("_ColorStart"), preset.GetColor("_ColorEnd"), preset.GetFloat("_Intensity"));
            // Each vector holds a start in X and an end in Y.
            var (distance, height) = (preset.GetVector("_Distance"), preset.GetVector("_Height"));
            (fogDistanceStart, fogDistanceEnd, fogHeightStart, fogHeightEnd) = (distance.X, distance.Y, height.X, height.Y);
        }
    }
}
