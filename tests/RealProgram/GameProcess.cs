using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Tempolane.StandIn;

namespace Tempolane.Tests;

/// <summary>Starts the game's own executable on one data folder, with a script as its player. See docs/testing.md.</summary>
/// <param name="server">Null plays offline. Its clock follows the game's.</param>
public sealed class GameProcess(StandInServer? server = null) : IDisposable
{
    /// <summary>For one second of game time, which may hold a start, a load or a picture.</summary>
    internal static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    /// <summary>For a message on its way, when no connection is lost.</summary>
    internal static readonly TimeSpan LongestMessage = TimeSpan.FromSeconds(10);

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tempolane-");
    private long _now = ScreenFixture.Noon.ToUnixTimeSeconds();

    /// <summary>How to start one of the programs that the build puts beside the tests, with its output redirected.</summary>
    public static ProcessStartInfo StartInfo(string name, params string[] arguments) =>
        new(Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? name + ".exe" : name), arguments) { RedirectStandardOutput = true, RedirectStandardError = true };

    /// <summary>
    /// Starts a program that hears this signal. The tests may have been told to ignore it, as "nohup" does, and whatever they start
    /// would ignore it, too.
    /// </summary>
    public static Process StartHearing(int signal, ProcessStartInfo program)
    {
        // All zeros are the default action, and more than any system's structure has.
        var (usual, before) = (new byte[256], new byte[256]);
        _ = ChangeAction(signal, usual, before);
        try
        {
            return Process.Start(program)!;
        }
        finally
        {
            _ = ChangeAction(signal, before, null);
        }
    }

    /// <summary>One run, from the splash until the script ends and the window closes. Fails when the script fails or the game logs an error.</summary>
    public async Task PlayAsync<TScript>(string method) where TScript : ScreenFixture, new()
    {
        string[] online = server == null ? [] : ["--server", server.Address];
        var start = StartInfo("Tempolane", ["--offscreen", "--frames", "1000000", "--data", Path.Combine(_folder.FullName, "data"), .. online]);
        start.RedirectStandardInput = true;
        start.Environment["DOTNET_STARTUP_HOOKS"] = typeof(StartupHook).Assembly.Location;
        start.Environment[ProgramScript.Variable] = FormattableString.Invariant($"{typeof(TScript).FullName}|{method}|{_now}");
        start.Environment["TMPDIR"] = start.Environment["TMP"] = _folder.FullName;

        using var game = Process.Start(start)!;
        var log = game.StandardError.ReadToEndAsync();
        var isFinished = false;
        try
        {
            while (await game.StandardOutput.ReadLineAsync().WaitAsync(Patience).ConfigureAwait(false) is { } line)
            {
                if (line == ProgramScript.KillRequest)
                {
                    game.Kill();
                    Assert.DoesNotContain(" Error ", await log.ConfigureAwait(false), StringComparison.Ordinal);
                    return;
                }

                if (line == ProgramScript.Finished)
                {
                    isFinished = true;
                    continue;
                }

                var news = Array.ConvertAll(line.Split(' '), long.Parse);
                _now = news[0];
                server?.Now = _now;
                var sent = server == null ? 0 : SentWhenHandled(news[1], news[2]);
                await game.StandardInput.WriteLineAsync(sent.ToString(CultureInfo.InvariantCulture)).ConfigureAwait(false);
            }

            await game.WaitForExitAsync().WaitAsync(Patience).ConfigureAwait(false);
        }
        finally
        {
            game.Kill();
            await game.WaitForExitAsync().ConfigureAwait(false);
            TestContext.Current.TestOutputHelper?.WriteLine(await log.ConfigureAwait(false));
        }

        Assert.True(isFinished || game.ExitCode != 0, $"The game closed before {method} had ended");
        Assert.True(game.ExitCode == 0, $"{method} ended with exit code {game.ExitCode}; the end of the output says why");
    }

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>How many messages the player has been sent, once the server has handled all of theirs.</summary>
    private int SentWhenHandled(long playerId, long written)
    {
        SpinWait.SpinUntil(() => server!.TrafficOf(playerId) is not { } traffic || traffic.Handled == written, LongestMessage);
        return server!.TrafficOf(playerId)?.Sent ?? 0;
    }

    [DllImport("libc", EntryPoint = "sigaction")]
    private static extern int ChangeAction(int signal, byte[] action, byte[]? before);
}
