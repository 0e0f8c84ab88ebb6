using Tempolane.Engine;

namespace Tempolane.Tests;

/// <summary>
/// Holds the next frame back while the thread pool works (files, sounds, tables, pictures, downloads), so that such work takes
/// the same few frames on any machine.
/// </summary>
internal static class BackgroundWork
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>Threads of the pool that do not come free: the runner's own, which runs the test.</summary>
    private static int _occupied;

    public static void Finish()
    {
        if (!SpinWait.SpinUntil(IsDone, Patience))
        {
            _occupied = Busy();
            Log.Warning($"{_occupied} threads of the pool stay busy");
        }
    }

    /// <summary>The test runs on this thread, or in turns with it.</summary>
    public static void Begin() => _occupied = Thread.CurrentThread.IsThreadPoolThread ? 1 : 0;

    private static bool IsDone()
    {
        var isQueueEmpty = ThreadPool.PendingWorkItemCount == 0;
        return Busy() <= _occupied && isQueueEmpty;
    }

    private static int Busy()
    {
        ThreadPool.GetMaxThreads(out var workers, out _);
        ThreadPool.GetAvailableThreads(out var idle, out _);
        return workers - idle;
    }
}
