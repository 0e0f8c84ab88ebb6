using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A box whose fog replaces the global one while the camera is inside it.</summary>
public sealed class HeightFogOverride : HeightFogValues
{
    [FromScene(Optional = true)] private Vector3 _size = new(40);

    /// <summary>How far outside the box its fog fades out.</summary>
    [FromScene(Optional = true)] private float _fadeDistance = 5;

    public void Initialize(Shader presetShader, Material preset, HeightFogGlobal global)
    {
        TakePreset(presetShader, preset);
        global.Override = this;
    }

    public float WeightAt(Vector3 point)
    {
        var outside = Vector3.Max(Vector3.Abs(point - Transform.Position) - _size / 2, Vector3.Zero).Length();
        return Math.Clamp(1 - outside / Math.Max(_fadeDistance, 0.001f), 0, 1);
    }
}
