using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>What the developer's tools add to a frame of the home while all their panels are closed.</summary>
internal sealed class HiddenTools : IFigure
{
    private const int FramesOfARound = 15;
    private static readonly int Rounds = Measuring.Times(40);

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        game.Open(SceneKeyDef.HomeMenu);
        DeveloperTools.Load();
        game.RunFrames(120);

        // With and without take turns, so that both meet the same load. Without the debug canvas nothing of the tools runs.
        List<Frame> with = [], without = [];
        for (var round = 0; round < Rounds; round++)
        {
            GlobalCanvasManager.Instance!.DebugCanvas.Object.SetActive(round % 2 == 0);
            game.RunFrames(2);
            (round % 2 == 0 ? with : without).AddRange(Enumerable.Range(0, FramesOfARound).Select(_ => RunFrame(game)));
        }

        yield return ("hidden_tools_code_ms", Added(frame => frame.Code));
        yield return ("hidden_tools_draw_ms", Added(frame => frame.Drawing));
        yield return ("hidden_tools_alloc_bytes", Added(frame => frame.Bytes));

        double Added(Func<Frame, double> value) => with.Select(value).Order().ElementAt(with.Count / 2) - without.Select(value).Order().ElementAt(without.Count / 2);
    }

    private static Frame RunFrame(GameSession game)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        game.RunFrames(1);
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        var drawing = Loop.Current.Spent(FrameStep.Drawing);
        return new Frame(Enum.GetValues<FrameStep>().Sum(Loop.Current.Spent) - drawing, drawing, bytes);
    }

    private readonly record struct Frame(double Code, double Drawing, long Bytes);
}
