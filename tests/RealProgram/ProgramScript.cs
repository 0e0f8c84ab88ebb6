using System.Globalization;
using System.Reflection;
using Tempolane.Engine;
using Tempolane.Tests.Net;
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

    /// <summary>A line of the output, where all others but <see cref="Finished"/> tell the game's time, its player and how many messages it has written to open sockets.</summary>
    public const string KillRequest = "kill";

    /// <summary>The last line of the output, unless the game was closed by something else than the end of the script.</summary>
    public const string Finished = "finished";

    private const int ScriptFailed = 3;
    private static readonly string[]? Setting = Environment.GetEnvironmentVariable(Variable)?.Split('|');
    private static readonly SemaphoreSlim GamesTurn = new(0);
    private static readonly SemaphoreSlim ScriptsTurn = new(0);
    private static IDisposable? _turns;
    private static (long Now, long PlayerId, int Written) _reported;

    /// <summary>True in the game's process, false in that of the tests.</summary>
    public static bool IsAttached => Setting != null;

    public static void Attach()
    {
        FrameDrawing.IsSuspended = true;
        Chance.Seed(TestOrder.Seed);
        var startTime = long.Parse(Setting![2], CultureInfo.InvariantCulture);
        NtpWebRequest.DeviceTime = () => startTime + (long)GameTime.RealNow;

        // The server shares a busy machine with the game.
        GameHost.ClosingPatience = GameHttpSetting.Patience = WebSocketSetting.Patience = WebSocketSetting.FarewellPatience = WebSocketSetting.PingPatience = WebLimits.Silence = GameProcess.Patience;
        _turns = Loop.Current.On(FrameStep.EndOfFrame, () =>
        {
            var hasHeard = AwaitBackgroundWork();
            AwaitServer(hasHeard);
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
        Loop.Current.Post(Vay.GameExit.Quit);
        GamesTurn.Release();
    }

    /// <summary>
    /// Game time stands while a request or a download is out or the thread pool works, so that each takes the same few frames on any machine.
    /// In this process nothing but the game uses the pool. True when the server was asked for something.
    /// </summary>
    private static bool AwaitBackgroundWork()
    {
        var hasAsked = false;
        BackgroundWork.Finish();
        while (OnlineMode.Server != null && (OnlineMode.Pending ?? Transfers.Pending) is { } pending)
        {
            hasAsked = true;
            Task.WaitAny(pending);
            BackgroundWork.Finish();
        }

        return hasAsked;
    }

    /// <summary>Returns when the test's server has the game's time, and no message between it and the game is on its way.</summary>
    private static void AwaitServer(bool hasAsked)
    {
        var news = (NtpWebRequest.DeviceTime(), PlayerController.PlayerId, SocketTraffic.OfThisGame.Written);
        if (news != _reported || hasAsked)
        {
            _reported = news;
            var sent = int.Parse(Report(FormattableString.Invariant($"{news.Item1} {news.PlayerId} {news.Written}")), CultureInfo.InvariantCulture);
            if (!SpinWait.SpinUntil(() => SocketTraffic.OfThisGame.Received >= sent, GameProcess.LongestMessage))
            {
                Log.Warning("A message of the server does not come");
            }

            BackgroundWork.Finish();
        }
    }

    private static string Report(string line)
    {
        Console.WriteLine(line);
        if (Console.ReadLine() is { } answer)
        {
            return answer;
        }

        // The test's process is gone.
        Environment.Exit(ScriptFailed);
        return "";
    }
}
