using Tempolane.Engine;

namespace Vay;

/// <summary>How much the drawing may cost, as one number for everything.</summary>
public static class QualityLevels
{
    private const int Standard = 2;
    private static readonly int[] SampleCounts = [0, 2, 4, 4, 8, 16];
    private static bool _isChosen;

    static QualityLevels() => Statics.OnReset(() => Current = Standard);

    /// <summary>From the cheapest up.</summary>
    public static IReadOnlyList<string> Names { get; } = ["VeryLow", "Low", "Medium", "High", "VeryHigh", "Ultra"];

    /// <summary>A level that does not exist becomes the nearest one that does.</summary>
    public static int Current
    {
        get;
        set => (field, _isChosen) = (Math.Clamp(value, 0, Names.Count - 1), false);
    } = Standard;

    /// <summary>Samples a pixel that smooth the edges of a stage.</summary>
    public static int Samples => GraphicsDevice.Current is { } device ? Math.Min(SampleCounts[Current], _isChosen ? device.SupportedSamples : device.MostSamples) : 0;

    /// <summary>Takes a developer's level, and with it samples that the game spares a software renderer.</summary>
    public static void Choose(int level)
    {
        Current = level;
        _isChosen = true;
    }
}
