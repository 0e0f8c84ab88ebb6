using System.Numerics;

namespace Tempolane.Engine;

public enum ScaleRule
{
    /// <summary>One unit is one pixel, times <see cref="Canvas.PlainScale"/>.</summary>
    Plain,

    /// <summary>The whole reference area is always in view; a wider or higher window shows more.</summary>
    Expand,

    /// <summary>Follows the window's width (0), height (1) or something between.</summary>
    Match,
}

/// <summary>How many pixels a unit of a canvas is.</summary>
internal static class CanvasScaler
{
    public static float Factor(ScaleRule rule, Vector2 reference, float match, float plain, Vector2 pixels)
    {
        var x = pixels.X / Math.Max(1, reference.X);
        var y = pixels.Y / Math.Max(1, reference.Y);
        return rule switch
        {
            ScaleRule.Expand => MathF.Min(x, y),
            ScaleRule.Match => MathF.Pow(2, MathF.Log2(x) * (1 - match) + MathF.Log2(y) * match),
            _ => plain,
        };
    }
}
