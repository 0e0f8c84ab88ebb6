using Vay;
using Vay.Ingame;

namespace Tempolane.Benchmarks;

/// <summary>
/// What the game's code takes in a frame of a live, and what it allocates: the chart with the most notes plays itself in the
/// real scene, with lane, stage, display and all sounds. Only the drawing is left out; <see cref="LiveFrames"/> has it.
/// </summary>
internal sealed class LiveSpeed : IFigure
{
    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        game.Open("VayStg102_d?song=100900&difficulty=ExtraPlus&second=1");
        var song = new SongRun(game, ((IngameControllerBase)SceneSystem.Instance!.CurrentMainScene!).Get<ChartPlayer>()!);
        yield return ("live_code_p50_ms", song.Percentile(50));
        yield return ("live_code_p99_ms", song.Percentile(99));
        yield return ("live_alloc_bytes", song.Garbage);
    }
}
