using System.Diagnostics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Tempolane.Benchmarks;

/// <summary>
/// Plays an opened live to the end of its chart, without drawing: the game's code and garbage in each frame. A picture is drawn
/// now and then, so that the driver's memory counts too.
/// </summary>
internal sealed class SongRun
{
    private const double Frame = 1 / 60.0;
    private const int FramesPerPicture = 120;
    private readonly List<double> _times = new(20_000);
    private long _bytes;

    public SongRun(GameSession game, ChartPlayer chart)
    {
        while (true)
        {
            if (_times.Count % FramesPerPicture == 0)
            {
                game.DrawOnce();
            }

            var (allocated, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            Loop.Current.RunFrame(Frame);
            if (chart.IsChartEnded)
            {
                break;
            }

            _bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
            _times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        _times.Sort();
    }

    /// <summary>Bytes a frame.</summary>
    public double Garbage => (double)_bytes / _times.Count;

    /// <summary>Milliseconds that so many of a hundred frames do not exceed.</summary>
    public double Percentile(int percent) => _times[_times.Count * percent / 100];
}
