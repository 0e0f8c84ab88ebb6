using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Net;

/// <summary>The game online, with a server on this machine and a clock that runs fast.</summary>
public abstract class NetTest : IDisposable
{
    private const int TimeLapse = 10;
    private const double LongestFrame = 1.0 / 30;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    internal readonly LocalServer Server = new();

    protected NetTest()
    {
        FreshGame.Start();
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
    }

    public void Dispose()
    {
        FreshGame.Start();
        Server.Dispose();
        End();
        GC.SuppressFinalize(this);
    }

    protected virtual void End() { }

    /// <summary>Runs frames until the condition holds, with game time running ten times as fast.</summary>
    protected static void Until(Func<bool> condition)
    {
        var watch = Stopwatch.StartNew();
        for (var last = watch.Elapsed; !condition();)
        {
            Assert.True(watch.Elapsed < Patience, "it never came");
            Thread.Sleep(1);
            var now = watch.Elapsed;
            Loop.Current.RunFrame(Math.Min((now - last).TotalSeconds * TimeLapse, LongestFrame));
            last = now;
        }
    }

    /// <summary>Runs frames in which no time passes, so that a busy machine doesn't look like a slow server.</summary>
    protected static bool Soon(Func<bool> condition)
    {
        var watch = Stopwatch.StartNew();
        bool holds;
        while (!(holds = condition()) && watch.Elapsed < TimeSpan.FromSeconds(1))
        {
            Thread.Sleep(1);
            Loop.Current.RunFrame(0);
        }

        return holds;
    }

    protected static T Result<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    protected static void Pass(double seconds)
    {
        var end = GameTime.Now + seconds;
        Until(() => GameTime.Now >= end);
    }

    protected static T Make<T>() where T : Component, new()
    {
        var home = SceneObject.Create(typeof(T).Name, rect: false);
        var made = home.Add<T>();
        var scene = new Scene(home.Name);
        scene.Add(home);
        scene.Start();
        return made;
    }
}
