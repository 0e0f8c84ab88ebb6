namespace Tempolane.Figures;

/// <summary>The surface on which hair and hats lie. Angles run around the head from the front; below its widest ring it drops straight.</summary>
internal static class Scalp
{
    public const float Crown = Widest - Height;
    private const float Widest = -12;
    private const float Height = 120;

    public static Vector3 Centre => P(0, Widest, -4);

    public static Vector3 Point(float angle, float down, float lift = 0)
    {
        var rise = Math.Clamp((Widest - down) / Height, 0, 1);
        var size = MathF.Sqrt(1 - rise * rise);
        return P(Sin(angle) * size * (100 + lift), down - rise * lift, Centre.Z + Cos(angle) * size * (98 + lift));
    }

    /// <summary>The height at a share of the way between two heights, measured along the surface.</summary>
    public static float Between(float from, float to, float share)
    {
        var arc = float.Lerp(Arc(from), Arc(to), share);
        return Widest + Height * (arc < 0 ? MathF.Sin(arc) : arc);

        static float Arc(float down) => down < Widest ? MathF.Asin(Math.Max(-1, (down - Widest) / Height)) : (down - Widest) / Height;
    }

    /// <summary>A place on the surface whose +Z points outwards.</summary>
    public static Matrix4x4 Place(float angle, float down, float lift, float tilt = 0) =>
        At(Point(angle, down, lift), nod: -0.8f * float.RadiansToDegrees(MathF.Asin(Math.Clamp((Widest - down) / Height, 0, 1))), turn: angle, tilt);

    /// <summary>The angle at which the front of the widest ring has this x.</summary>
    public static float AngleOf(double x) => float.RadiansToDegrees(MathF.Asin((float)x / 101));
}
