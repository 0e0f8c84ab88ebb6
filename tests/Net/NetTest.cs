using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Vay.Network;
using Xunit;

namespace Tempolane.Tests.Net;

/// <summary>The game online, with a server on this machine.</summary>
public abstract class NetTest : IDisposable
{
    private const double Frame = 0.01;
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);
    private readonly TimeSpan _socketPatience = WebSocketSetting.Patience;

    internal readonly LocalServer Server = new();

    protected NetTest()
    {
        FreshGame.Start();
        WebSocketSetting.Patience = TimeSpan.FromMinutes(10);
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
    }

    public void Dispose()
    {
        FreshGame.Start();
        WebSocketSetting.Patience = _socketPatience;
        Server.Dispose();
        End();
        GC.SuppressFinalize(this);
    }

    protected virtual void End() { }

    /// <summary>Runs frames until the condition holds. No time passes while a server is due to answer, so that a busy machine doesn't look like a slow server.</summary>
    protected static void Until(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition();)
        {
            Assert.True(watch.Elapsed < Patience, "it never came");
            Thread.Sleep(1);
            Loop.Current.RunFrame(OnlineMode.Pending == null ? Frame : 0);
        }
    }

    /// <summary>Runs frames in which no time passes. Only a hint: the machine may be busy.</summary>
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
