/*
 * Compares floats with a tolerance relative to the larger magnitude; the ordering methods build on
 * Equal.
 */
namespace Vay;

/// <summary>Compares floats that went through different sums.</summary>
public static class MathfUtils
{
    private const float Tolerance = 0.000001f;

    /// <summary>
    /// Near 1000, gaps below about 0.001 count as equal. The floor lets 0 equal 0 despite the
    /// strict comparison.
    /// </summary>
    public static bool Equal(float A, float B) =>
        MathF.Abs(B - A) < MathF.Max(Tolerance * MathF.Max(MathF.Abs(A), MathF.Abs(B)), float.Epsilon * 8);

    public static bool Less(float A, float B) => !Equal(A, B) && A < B;

    public static bool Greater(float A, float B) => !Equal(A, B) && A > B;

    public static bool LessEqual(float A, float B) => Equal(A, B) || A < B;

    public static bool GreaterEqual(float A, float B) => Equal(A, B) || A > B;
}
