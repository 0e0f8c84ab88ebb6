using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Light and fog that all cameras share. A <see cref="SceneLight"/> sets them from a scene file.</summary>
public static class Surroundings
{
    /// <summary>Where the light comes from.</summary>
    public static Vector3 SunDirection { get; set; } = Vector3.Normalize(new Vector3(0.4f, 0.8f, -0.5f));

    public static Color SunColor { get; set; } = new(0.75f, 0.7f, 0.7f);

    /// <summary>Light from above and from below that reaches every surface.</summary>
    public static Color SkyColor { get; set; } = new(0.5f, 0.48f, 0.65f);

    public static Color GroundColor { get; set; } = new(0.3f, 0.24f, 0.38f);

    /// <summary>The fog's colour; its opacity is the most that fog may cover.</summary>
    public static Color FogColor { get; set; } = Color.Clear;

    /// <summary>Distances from the camera where fog begins and where it is thickest.</summary>
    public static float FogStart { get; set; } = 20;

    public static float FogEnd { get; set; } = 200;

    /// <summary>Beats of the song that plays, for shaders that move with it.</summary>
    public static float Beat { get; set; }

    internal static void Describe(ref FrameBlock frame)
    {
        frame.SunDirection = new Vector4(SunDirection, 0);
        frame.SunColor = ToVector(SunColor);
        frame.SkyColor = ToVector(SkyColor);
        frame.GroundColor = ToVector(GroundColor);
        frame.FogColor = ToVector(FogColor);
        frame.FogRange = new Vector4(FogStart, 1 / Math.Max(0.001f, FogEnd - FogStart), 0, 0);

        static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);
    }
}
