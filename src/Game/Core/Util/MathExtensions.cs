namespace Vay;

public static class MathExtensions
{
    public static bool IsEven(this int value) => value % 2 == 0;

    public static bool IsEven(this float value) => MathF.Round(value) % 2 == 0;

    public static bool InRange(this int value, int min, int max) => min <= value && value <= max;

    public static bool InRange(this float value, float min, float max) => min <= value && value <= max;

    /// <summary>Wraps into 0 to <paramref name="max"/>.</summary>
    public static float Repeat(this float value, float max) => Math.Clamp(value - MathF.Floor(value / max) * max, 0, max);

    /// <summary>Wraps into 0 to <paramref name="max"/>, which is the last value itself.</summary>
    public static int Repeat(this int value, int max) => max < 1 ? max : Repeat(value, 0, max);

    /// <summary>Wraps into <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public static int Repeat(this int value, int min, int max)
    {
        if ((long)max - min < 1)
        {
            return max;
        }

        var length = (long)max - min + 1;
        return (int)(min + (((long)value - min) % length + length) % length);
    }

    /// <summary>Wraps over the length of the range and moves the outcome by <paramref name="min"/>.</summary>
    public static float Repeat(this float value, float min, float max) => max - min <= 0 ? max : value.Repeat(max - min) + min;

    public static float WrapAngle(this float angle, float max) => angle.WrapAngle(max - 360, max);

    /// <summary>The same direction in whole degrees between two angles.</summary>
    public static float WrapAngle(this float angle, float min, float max)
    {
        var wrapped = angle % 360;
        if (wrapped <= min)
        {
            wrapped += 360;
        }

        if (wrapped >= max)
        {
            wrapped -= 360;
        }

        return MathF.Round(wrapped);
    }
}

/// <summary>Comparisons that take numbers for equal when only rounding keeps them apart.</summary>
public static class MathfUtils
{
    public static bool Equal(float A, float B) => Math.Abs(B - A) < Math.Max(0.000001f * Math.Max(Math.Abs(A), Math.Abs(B)), float.Epsilon * 8);

    public static bool Less(float A, float B) => !Equal(A, B) && A < B;

    public static bool Greater(float A, float B) => !Equal(A, B) && A > B;

    public static bool LessEqual(float A, float B) => Equal(A, B) || A < B;

    public static bool GreaterEqual(float A, float B) => Equal(A, B) || A > B;
}
