/*
 * Starts the server in one of three ways and turns the outcome into an exit code. With --play the
 * players live in the game's data folder, with --game they are kept in no file and the game gets a
 * temporary folder; both run the game through RunGameAsync and end with it. Otherwise the server
 * listens alone until the program is asked to end. That wish arrives through CloseSignals as the
 * task isAsked. Wrong arguments give 2, an expected failure 1.
 */
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Tempolane.Engine;

namespace Tempolane.StandIn;

internal static class Program
{
    private const ushort DefaultPort = 8470;
    private const int Terminate = 15;

    private const string Help = """
        --play OPTIONS   play alone: run the game, with any of its options, and end with it. Players stay in the game's data folder
        --game OPTIONS   the same with a new player, who is forgotten at the end
        --port N         listen on this port of 127.0.0.1; 8470 by default, 0 for any free port
        --keep FILE      keep players and what they share in this file, with replays beside it, and go on with it at the next start
        """;

    private static async Task<int> Main(string[] arguments)
    {
        var isAsked = new TaskCompletionSource();
        // TrySetResult, unlike SetResult, does not throw when a second signal comes.
        using var signals = new CloseSignals(() => isAsked.TrySetResult());
        try
        {
            switch (arguments)
            {
                case ["--play", .. var options]:
                    // Read before PlayersAtHome is made, which points DataFolder.Path at its own
                    // folder to lock it.
                    var folder = LaunchOptions.Parse(options).Data ?? DataFolder.Path;
                    using (var home = new PlayersAtHome(folder))
                    {
                        // Awaited inside the using, so the folder's lock outlasts the server's
                        // last writing.
                        return await RunGameAsync(home.Start(server => Prepare(server, withContent: false)), folder, options, isAsked.Task);
                    }

                case ["--game", .. var options]:
                    var data = Directory.CreateTempSubdirectory("tempolane-");
                    try
                    {
                        var withContent = !options.Any(option => option is "--scene" or "--play");
                        return await RunGameAsync(StandInServer.Start(prepare: server => Prepare(server, withContent)), data.FullName, options, isAsked.Task);
                    }
                    finally
                    {
                        data.Delete(recursive: true);
                    }
            }

            var port = DefaultPort;
            string? keepFile = null;
            // Options come in pairs: --port 0 --keep FILE takes two rounds, and a later pair
            // replaces an earlier one of its name. A lone --port, or 70000, which no ushort holds,
            // shows the help.
            for (var left = arguments; left.Length > 0; left = left[2..])
            {
                if (left is ["--keep", var path, ..])
                {
                    keepFile = path;
                }
                else if (!(left is ["--port", var text, ..] && ushort.TryParse(text, CultureInfo.InvariantCulture, out port)))
                {
                    Console.Error.WriteLine(Help);
                    return 2;
                }
            }

            using var server = StandInServer.Start(port, keepFile, prepare: static server => Prepare(server, withContent: true));
            Console.WriteLine($"listening on {server.Address}");
            await isAsked.Task;
            return 0;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or FormatException or DataFolderException)
        {
            Console.Error.WriteLine(failure.Message);
            if (arguments is ["--play" or "--game", ..] && !arguments.Contains("--offscreen"))
            {
                GameWindow.ShowErrorBox(failure.Message, exitCode: 1);
            }

            return 1;
        }
    }

    /// <param name="withContent">Something to download, which developers want to see and players can do without.</param>
    private static void Prepare(StandInServer server, bool withContent)
    {
        server.ErrorLogged += Console.Error.WriteLine;
        server.Group<EventTurnEndpoints>().Hold();
        if (withContent)
        {
            server.PublishSampleContent();
            server.PublishAddedSong();
        }
    }

    /// <summary>The build puts the game beside the server. It closes before its server does, also when the server is asked to end.</summary>
    private static async Task<int> RunGameAsync(StandInServer startedServer, string data, string[] options, Task isAsked)
    {
        // Takes over the server, which is disposed after the game's handle, also when the game
        // cannot be started.
        using var server = startedServer;
        Console.WriteLine($"listening on {server.Address}");
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Tempolane.exe" : "Tempolane");
        using var game = Process.Start(program, ["--data", data, .. options, "--server", server.Address]);
        var end = game.WaitForExitAsync();
        if (await Task.WhenAny(end, isAsked) != end && !OperatingSystem.IsWindows())
        {
            // On Windows the console has told the game, too.
            _ = SendSignal(game.Id, Terminate);
        }

        // Being asked to end only passes the request on. The server keeps answering until the game
        // has closed, so its last requests still count.
        await end;
        // A good run counts as failed when the server has errors: the game's 0 with one error
        // becomes 1, while its own 3 stays 3.
        return game.ExitCode == 0 && server.Errors.Count > 0 ? 1 : game.ExitCode;
    }

    /// <summary>
    /// Bound at its first call, so Windows, where the only call is skipped, never looks for libc.
    /// </summary>
    [DllImport("libc", EntryPoint = "kill")]
    private static extern int SendSignal(int process, int signal);
}
