using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests;

/// <summary>Runs frames while other threads deliver files, pictures and responses in real time.</summary>
public static class RunFrames
{
    private const int SoonEnough = 20;
    private const int FramesOfASong = 12_000;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <summary>Fails after a time limit, so that one fault cannot block all other tests.</summary>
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

    /// <summary>
    /// Runs the whole game until the condition holds. A playing song needs no real time, since nothing loads then, and takes as much
    /// of it as the machine wants.
    /// </summary>
    public static void Until(ScriptedDriver player, Func<bool> condition, string what)
    {
        var watch = Stopwatch.StartNew();
        for (var frame = 0; !condition(); frame++)
        {
            var scene = SceneSystem.Instance.Alive()?.CurrentMainScene;
            var state = (scene as IngameControllerBase)?.State;
            Assert.True(frame < FramesOfASong || watch.Elapsed < 2 * Patience, $"Waited in vain for {what}; the scene is {scene?.SceneKey} {state}");
            player.Frames(1);
            if (state != IngameControllerBase.PlayState.Playing)
            {
                Thread.Sleep(1);
            }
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
