using System.Diagnostics;

namespace Tempolane.Benchmarks;

internal static class Milliseconds
{
    public static double Of(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>The middle of many runs: the first ones still compile, and a busy machine disturbs some.</summary>
    public static double Median(int runs, Action<int> work)
    {
        runs = Measuring.Times(runs);
        return Enumerable.Range(0, runs).Select(run => Of(() => work(run))).Order().ElementAt(runs / 2);
    }
}
