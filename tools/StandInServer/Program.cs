using System.Diagnostics;
using System.Globalization;

namespace Tempolane.StandIn;

internal static class Program
{
    private const ushort DefaultPort = 8470;

    private const string Help = """
        --port N         listen on this port of 127.0.0.1; 8470 by default, 0 for any free port
        --keep FILE      keep players, lives and what they share in this file, and go on with it at the next start
        --game OPTIONS   listen on a free port, run the game against it with these options, and end with the game
        """;

    private static async Task<int> Main(string[] arguments)
    {
        var port = DefaultPort;
        string? keepFile = null;
        var gameOptions = arguments is ["--game", .. var rest] ? rest : null;
        for (var left = gameOptions == null ? arguments : []; left.Length > 0; left = left[2..])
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

        try
        {
            using var server = StandInServer.Start(gameOptions == null ? port : 0, keepFile);
            if (gameOptions?.Any(option => option is "--scene" or "--play") != true)
            {
                server.PublishSampleContent();
                server.PublishAddedSong();
            }

            server.ErrorLogged += Console.Error.WriteLine;
            Console.WriteLine($"listening on {server.Address}");
            if (gameOptions != null)
            {
                return await RunGameAsync(server, gameOptions);
            }

            await server.WaitForShutdownAsync();
            return 0;
        }
        catch (IOException failure)
        {
            Console.Error.WriteLine(failure.Message);
            return 1;
        }
    }

    /// <summary>The build puts the game beside the server. Its account ends with this server, so its data is temporary too.</summary>
    private static async Task<int> RunGameAsync(StandInServer server, string[] options)
    {
        var data = Directory.CreateTempSubdirectory("tempolane-");
        try
        {
            var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Tempolane.exe" : "Tempolane");
            using var game = Process.Start(program, ["--server", server.Address, "--data", data.FullName, .. options]);
            await game.WaitForExitAsync();
            return game.ExitCode == 0 && server.Errors.Count > 0 ? 1 : game.ExitCode;
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }
}
