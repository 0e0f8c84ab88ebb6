using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Light and fog that all cameras share. A <see cref="SceneLight"/> sets them from a scene file.</summary>
public static class Surroundings
{
    internal static readonly Color PlainSun = new(0.75f, 0.7f, 0.7f);
    internal static readonly Color PlainSky = new(0.5f, 0.48f, 0.65f);
    internal static readonly Color PlainGround = new(0.3f, 0.24f, 0.38f);
    private const float PlainFogStart = 20;
    private const float PlainFogEnd = 200;

    static Surroundings() => Reset();

    /// <summary>Where the light comes from.</summary>
    public static Vector3 SunDirection { get; set; }

    public static Color SunColor { get; set; }

    /// <summary>Light from above and from below that reaches every surface.</summary>
    public static Color SkyColor { get; set; }

    public static Color GroundColor { get; set; }

    /// <summary>The fog's colour; its opacity is the most that fog may cover.</summary>
    public static Color FogColor { get; set; }

    /// <summary>Distances from the camera where fog begins and where it is thickest.</summary>
    public static float FogStart { get; set; }

    public static float FogEnd { get; set; }

    /// <summary>Belongs to whoever sets it: scene lights leave it alone.</summary>
    public static GroundFog GroundFog { get; set; }

    /// <summary>A debug switch over both kinds of fog.</summary>
    public static bool ShowsFog { get; set; } = true;

    /// <summary>Beats of the song that plays, for shaders that move with it.</summary>
    public static float Beat { get; set; }

    /// <summary>How loud the music is in four bands from bass to treble, for shaders that listen to it.</summary>
    public static Vector4 Bands { get; set; }

    /// <summary>Plain light from above, and no fog.</summary>
    public static void Reset()
    {
        SunDirection = Vector3.Normalize(new Vector3(0.4f, 0.8f, -0.5f));
        (SunColor, SkyColor, GroundColor) = (PlainSun, PlainSky, PlainGround);
        (FogColor, FogStart, FogEnd) = (Color.Clear, PlainFogStart, PlainFogEnd);
        Bands = default;
    }

    internal static void Describe(ref FrameBlock frame)
    {
        frame.SunDirection = new Vector4(SunDirection, 0);
        frame.SunColor = SunColor.ToVector();
        frame.SkyColor = SkyColor.ToVector();
        frame.GroundColor = GroundColor.ToVector();
        frame.Bands = Bands;
        frame.FogColor = (ShowsFog ? FogColor : Color.Clear).ToVector();
        frame.FogRange = new Vector4(FogStart, 1 / Math.Max(0.001f, FogEnd - FogStart), 0, 0);
        var low = ShowsFog ? GroundFog : default;
        frame.GroundFogNear = low.Near.WithAlpha(Math.Clamp(low.Intensity, 0, 1)).ToVector();
        frame.GroundFogFar = low.Far.ToVector();
        frame.GroundFogRange = new Vector4(
            low.DistanceStart, 1 / Math.Max(0.001f, low.DistanceEnd - low.DistanceStart), low.HeightStart, 1 / Math.Max(0.001f, low.HeightEnd - low.HeightStart));
    }
}
