using Tempolane.Engine;

namespace Tempolane.Tests;

/// <summary>
/// Holds the next frame back while the thread pool works (files, sounds, tables, pictures, downloads), so that such work takes
/// the same few frames on any machine.
/// </summary>
internal static class BackgroundWork
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>The runner's own thread, when it is one of the pool.</summary>
    private static int _own;

    /// <summary>Threads that were waited for in vain: only once, and not again in every test that follows.</summary>
    private static int _stuck;

    public static void Finish()
    {
        if (!SpinWait.SpinUntil(IsDone, Patience))
        {
            _stuck = Math.Max(0, Busy() - _own);
            Log.Warning($"{_stuck} threads of the pool stay busy");
        }
    }

    public static void RunFrame(double seconds)
    {
        Finish();
        Loop.Current.RunFrame(seconds);
    }

    /// <summary>The test runs on this thread, or in turns with it.</summary>
    public static void Begin() => _own = Thread.CurrentThread.IsThreadPoolThread ? 1 : 0;

    private static bool IsDone()
    {
        var isQueueEmpty = ThreadPool.PendingWorkItemCount == 0;
        var others = Math.Max(0, Busy() - _own);
        _stuck = Math.Min(_stuck, others);
        return others <= _stuck && isQueueEmpty;
    }

    private static int Busy()
    {
        ThreadPool.GetMaxThreads(out var workers, out _);
        ThreadPool.GetAvailableThreads(out var idle, out _);
        return workers - idle;
    }
}
