using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Benchmarks;

/// <summary>
/// The 3D live with the most notes: its loading time, the game's code and garbage in each frame of the whole song, and the
/// memory in use at its end.
/// </summary>
internal sealed class ShowSpeed : IFigure
{
    private static IngameControllerBase? Live => SceneSystem.Instance?.CurrentMainScene as IngameControllerBase;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        var loading = new Stopwatch();
        Loop.Current.On(FrameStep.EndOfFrame, () =>
        {
            if (Live is { State: < IngameControllerBase.PlayState.CountDown })
            {
                loading.Start();
            }
            else
            {
                loading.Stop();
            }
        });
        game.Open(SceneKeyDef.ShowStage + "?song=100900&difficulty=ExtraPlus&second=1");
        yield return ("live3d_load_ms", loading.Elapsed.TotalMilliseconds);

        var song = new SongRun(game, Live!.Get<ChartPlayer>()!);
        yield return ("live3d_code_p99_ms", song.Percentile(99));
        yield return ("live3d_alloc_bytes", song.Garbage);
        yield return ("live3d_memory_mb", GameSession.MemoryMegabytes);
    }
}
