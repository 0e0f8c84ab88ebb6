using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Sets light and fog while it is switched on. The sun shines along the object's +Z.</summary>
public sealed class SceneLight : Component
{
    private (Vector3 Direction, Color Sun, Color Sky, Color Ground, Color Fog, float Start, float End) _before;

    [FromScene(Optional = true)] public Color Sun { get; set; } = Surroundings.SunColor;

    [FromScene(Optional = true)] public Color Sky { get; set; } = Surroundings.SkyColor;

    [FromScene(Optional = true)] public Color Ground { get; set; } = Surroundings.GroundColor;

    [FromScene(Optional = true)] public Color Fog { get; set; } = Color.Clear;

    [FromScene(Optional = true)] public float FogStart { get; set; } = 20;

    [FromScene(Optional = true)] public float FogEnd { get; set; } = 200;

    protected override void OnEnable()
    {
        _before = (Surroundings.SunDirection, Surroundings.SunColor, Surroundings.SkyColor, Surroundings.GroundColor, Surroundings.FogColor, Surroundings.FogStart, Surroundings.FogEnd);
        Set(-Transform.Forward, Sun, Sky, Ground, Fog, FogStart, FogEnd);
    }

    protected override void OnDisable() => Set(_before.Direction, _before.Sun, _before.Sky, _before.Ground, _before.Fog, _before.Start, _before.End);

    private static void Set(Vector3 direction, Color sun, Color sky, Color ground, Color fog, float start, float end)
    {
        (Surroundings.SunDirection, Surroundings.SunColor, Surroundings.SkyColor, Surroundings.GroundColor) = (direction, sun, sky, ground);
        (Surroundings.FogColor, Surroundings.FogStart, Surroundings.FogEnd) = (fog, start, end);
    }
}
