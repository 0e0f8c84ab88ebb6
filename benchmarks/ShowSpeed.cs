using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Benchmarks;

/// <summary>
/// The 3D live with the most notes: its loading time, the game's code and garbage in each frame of the whole song without
/// drawing, and the memory in use. The last is the whole process's, so run this figure alone for it.
/// </summary>
internal sealed class ShowSpeed : IFigure
{
    private const double Frame = 1 / 60.0;

    private static IngameControllerBase? Live => SceneSystem.Instance?.CurrentMainScene as IngameControllerBase;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        DataFolder.Path = folder.FullName;
        Loop.Reset();
        using (var host = new GameHost(new LaunchOptions { Offscreen = true }))
        {
            Vay.Program.Prepare(host.Window);
            FrameDrawing.IsSuspended = true;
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
            LiveTrial.Open(ScenePreview.TakeArguments(SceneKeyDef.ShowStage + "?song=100900&difficulty=ExtraPlus&second=1"), playsItself: true);
            yield return ("live3d_load_ms", loading.Elapsed.TotalMilliseconds);

            FrameDrawing.IsSuspended = false;
            Loop.Current.RunFrame(Frame);
            FrameDrawing.IsSuspended = true;
            var (times, bytes) = Play(Live!.Get<ChartPlayer>()!);
            yield return ("live3d_code_p99_ms", times.Order().ElementAt(times.Count * 99 / 100));
            yield return ("live3d_alloc_bytes", (double)bytes / times.Count);
            yield return ("live3d_memory_mb", Environment.WorkingSet / 1048576.0);
        }

        DataFolder.Flush();
        folder.Delete(recursive: true);
    }

    private static (List<double> Times, long Bytes) Play(ChartPlayer chart)
    {
        var (times, bytes) = (new List<double>(20_000), 0L);
        while (true)
        {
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
