using System.Globalization;
using System.Reflection;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests;

/// <summary>
/// The game's side of a <see cref="GameProcess"/>. The script has a thread of its own and takes turns with the program's
/// main loop, which waits at the end of each frame until the script asks for the next one.
/// </summary>
internal static class ProgramScript
{
    /// <summary>Holds the script's class, its method and the Unix time at which the game's clock starts.</summary>
    public const string Variable = "TEMPOLANE_TEST_SCRIPT";

    /// <summary>A line of the output, where all others but <see cref="Finished"/> are the game's time.</summary>
    public const string KillRequest = "kill";

    /// <summary>The last line of the output, unless the game was closed by something else than the end of the script.</summary>
    public const string Finished = "finished";

    private const int ScriptFailed = 3;
    private static readonly string[]? Setting = Environment.GetEnvironmentVariable(Variable)?.Split('|');
    private static readonly SemaphoreSlim GamesTurn = new(0);
    private static readonly SemaphoreSlim ScriptsTurn = new(0);
    private static IDisposable? _turns;
    private static long _reportedTime;

    /// <summary>True in the game's process, false in that of the tests.</summary>
    public static bool IsAttached => Setting != null;

    public static void Attach()
    {
        FrameDrawing.IsSuspended = true;
        Chance.Seed(TestOrder.Seed);
        var startTime = long.Parse(Setting![2], CultureInfo.InvariantCulture);
        NtpWebRequest.DeviceTime = () => startTime + (long)GameTime.RealNow;

        // The server shares a busy machine with the game.
        GameHttpSetting.Patience = WebSocketSetting.Patience = WebLimits.Silence = GameProcess.Patience;
        _turns = Loop.Current.On(FrameStep.EndOfFrame, () =>
        {
            AwaitBackgroundWork();
            MoveServerClock(NtpWebRequest.DeviceTime());
            ScriptsTurn.Release();
            GamesTurn.Wait();
        }, order: int.MaxValue);
        new Thread(Play) { IsBackground = true, Name = "Script" }.Start();
    }

    /// <summary>Lets the program run one frame.</summary>
    public static void RunFrame()
    {
        GamesTurn.Release();
        ScriptsTurn.Wait();
    }

    /// <summary>Has the test kill the program between two frames. Never returns.</summary>
    public static void Kill() => Report(KillRequest);

    private static void Play()
    {
        ScriptsTurn.Wait();
        try
        {
            var type = Type.GetType(Setting![0], throwOnError: true)!;
            type.GetMethod(Setting[1])!.Invoke(Activator.CreateInstance(type), BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        catch (Exception failure)
        {
            Console.Error.WriteLine(failure);
            Environment.Exit(ScriptFailed);
        }

        Console.WriteLine(Finished);
        _turns!.Dispose();
        Vay.Program.Quit();
        GamesTurn.Release();
    }

    /// <summary>
    /// Game time stands while a request is out or the thread pool works (files, sounds, tables, pictures), so that
    /// each takes the same few frames on any machine. In this process nothing but the game uses the pool.
    /// </summary>
    private static void AwaitBackgroundWork()
    {
        if (OnlineMode.Server != null && GameHttp.I?.PendingPost is { } post)
        {
            Task.WaitAny(post);
        }

        SpinWait.SpinUntil(static () =>
        {
            var isQueueEmpty = ThreadPool.PendingWorkItemCount == 0;
            ThreadPool.GetMaxThreads(out var workers, out _);
            ThreadPool.GetAvailableThreads(out var idle, out _);
            return isQueueEmpty && idle == workers;
        });
    }

    /// <summary>Returns when the test has set its server's clock.</summary>
    private static void MoveServerClock(long now)
    {
        if (now != _reportedTime)
        {
            _reportedTime = now;
            Report(now.ToString(CultureInfo.InvariantCulture));
        }
    }

    private static void Report(string line)
    {
        Console.WriteLine(line);
        if (Console.ReadLine() == null)
        {
            // The test's process is gone.
            Environment.Exit(ScriptFailed);
        }
    }
}
