using Tempolane.Engine;

namespace Vay;

/// <summary>How much the drawing may cost, as one number for everything.</summary>
public static class QualityLevels
{
    private const int Highest = 2;

    static QualityLevels() => Statics.OnReset(() => Current = Highest);

    /// <summary>From the cheapest up.</summary>
    public static IReadOnlyList<string> Names { get; } = ["Low", "Medium", "High"];

    /// <summary>A level that does not exist becomes the nearest one that does.</summary>
    public static int Current
    {
        get;
        set => field = Math.Clamp(value, 0, Names.Count - 1);
    } = Highest;

    /// <summary>Samples a pixel that smooth the edges of a stage.</summary>
    public static int Samples => Current * 2;
}
