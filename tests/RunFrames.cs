using System.Diagnostics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests;

/// <summary>Runs frames while somebody else works: files, pictures and answers come from other threads, in real time.</summary>
public static class RunFrames
{
    private const int SoonEnough = 20;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <summary>Fails when it never comes, so that a fault cannot hold up all other tests.</summary>
    public static void Until(Func<bool> condition, string what, double seconds = 0.01)
    {
        var watch = Stopwatch.StartNew();
        for (var frame = 0; !condition(); frame++)
        {
            Assert.True(watch.Elapsed < Patience, $"Waited in vain for {what}");
            Loop.Current.RunFrame(seconds);
            Thread.Sleep(frame < SoonEnough ? 0 : 1);
        }
    }

    public static void UntilEnded(Task task, double seconds = 0.01)
    {
        Until(() => task.IsCompleted, "the end of a task", seconds);
        task.GetAwaiter().GetResult();
    }

    public static T Result<T>(Task<T> task, double seconds = 0.01)
    {
        UntilEnded(task, seconds);
        return task.Result;
    }
}
