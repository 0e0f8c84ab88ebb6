namespace Tempolane.Figures;

/// <summary>
/// Figures are modelled in the units of the portraits, around the middle of the head: X to the hero's left, Y up, Z forward.
/// The portraits count Y downwards; <see cref="P"/> takes their numbers as they stand.
/// </summary>
internal static class Space
{
    public const float UnitsPerMetre = 320;
    public const float Ground = 469;

    /// <summary>The hero's left, then right.</summary>
    public static readonly int[] Sides = [1, -1];

    public static Vector3 P(float x, float down, float z = 0) => new(x, -down, z);

    /// <summary>Into the model file: metres above the ground.</summary>
    public static Vector3 ToMetres(Vector3 point) => (point + new Vector3(0, Ground, 0)) / UnitsPerMetre;

    public static float Sin(float degrees) => MathF.Sin(float.DegreesToRadians(degrees));

    public static float Cos(float degrees) => MathF.Cos(float.DegreesToRadians(degrees));

    /// <summary>0 at <paramref name="from"/>, 1 at <paramref name="to"/>, with soft ends.</summary>
    public static float Smooth(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Degrees: a nod forwards, a turn to the hero's left, a tilt to the hero's left.</summary>
    public static Quaternion Turn(float nod, float turn, float tilt) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(turn), float.DegreesToRadians(nod), float.DegreesToRadians(-tilt));

    public static Matrix4x4 At(Vector3 point, float nod = 0, float turn = 0, float tilt = 0) =>
        Matrix4x4.CreateFromQuaternion(Turn(nod, turn, tilt)) * Matrix4x4.CreateTranslation(point);

    public static Matrix4x4 Scale(float x, float y, float z) => Matrix4x4.CreateScale(x, y, z);

    /// <summary>Evenly spaced values with both ends.</summary>
    public static float[] Steps(float from, float to, int count) => [.. Enumerable.Range(0, count).Select(i => float.Lerp(from, to, i / (count - 1f)))];

    /// <summary>A smooth curve through points, from 0 at the first to 1 at the last.</summary>
    public static Vector3 Spline(Vector3[] points, float t)
    {
        var at = Math.Min((int)(t * (points.Length - 1)), points.Length - 2);
        var u = t * (points.Length - 1) - at;
        var (b, c) = (points[at], points[at + 1]);
        var (a, d) = (at > 0 ? points[at - 1] : 2 * b - c, at + 2 < points.Length ? points[at + 2] : 2 * c - b);
        return b + 0.5f * u * (c - a + u * (2 * a - 5 * b + 4 * c - d + u * (3 * (b - c) + d - a)));
    }

    public static Vector4 Rgba(this Tone tone, float alpha = 1) =>
        new(new Vector3([.. Convert.FromHexString(tone.Hex[1..]).Select(part => part / 255f)]), alpha);
}
