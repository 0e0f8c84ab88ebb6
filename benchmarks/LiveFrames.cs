namespace Tempolane.Benchmarks;

/// <summary>
/// Frames a second at 1280 x 720 in the midst of the chart with the most notes, with its stage, its display and all that the hits
/// let fly, and the garbage of such a drawn frame.
/// </summary>
internal sealed class LiveFrames(string name, int graphicLevel, string scene = "VayStg102_d") : IFigure
{
    private const string Live = "?song=100900&difficulty=ExtraPlus&second=42";
    private const int Frames = 600;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        game.Open($"{scene}{Live}&level={graphicLevel}");
        yield return (name, game.FrameRate(Frames));
        var frames = Measuring.Times(Frames);
        var before = GC.GetAllocatedBytesForCurrentThread();
        game.RunFrames(frames);
        yield return (name.Replace("_fps", "_drawn_bytes", StringComparison.Ordinal), (double)(GC.GetAllocatedBytesForCurrentThread() - before) / frames);
    }
}
