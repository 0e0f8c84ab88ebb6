using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Benchmarks;

/// <summary>
/// The 3D live with the most notes: its loading time, the game's code and garbage in each frame of the whole song without
/// drawing, and the memory in use at its end. A picture is drawn now and then, so that the driver's memory counts too.
/// </summary>
internal sealed class ShowSpeed : IFigure
{
    private const double Frame = 1 / 60.0;
    private const int FramesPerPicture = 120;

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

        var (times, bytes) = Play(game, Live!.Get<ChartPlayer>()!);
        yield return ("live3d_code_p99_ms", times.Order().ElementAt(times.Count * 99 / 100));
        yield return ("live3d_alloc_bytes", (double)bytes / times.Count);
        yield return ("live3d_memory_mb", GameSession.MemoryMegabytes);
    }

    private static (List<double> Times, long Bytes) Play(GameSession game, ChartPlayer chart)
    {
        var (times, bytes) = (new List<double>(20_000), 0L);
        while (true)
        {
            if (times.Count % FramesPerPicture == 0)
            {
                game.DrawOnce();
            }

            var (allocated, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            Loop.Current.RunFrame(Frame);
            if (chart.IsChartEnded)
            {
                return (times, bytes);
            }

            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}
