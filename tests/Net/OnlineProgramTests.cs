using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text.Json.Nodes;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>The game and the stand-in server as a developer starts them: two programs.</summary>
public sealed class OnlineProgramTests : IDisposable
{
    /// <summary>
    /// The limit for waiting on a program, long because a whole game has to start. It only matters
    /// when something hangs.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(5);

    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory("tempolane-");
    private readonly List<Process> _programs = [];

    /// <summary>
    /// The programs must have ended before the folder goes, as they may still hold or write files
    /// in it. The whole process tree is killed, so that no program started by another stays behind.
    /// </summary>
    public void Dispose()
    {
        foreach (var program in _programs)
        {
            program.Kill(entireProcessTree: true);
            program.WaitForExit();
            program.Dispose();
        }

        _data.Delete(recursive: true);
    }

    /// <summary>A preview skips the registration, which would wait for a player's input.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task The_game_reaches_the_registration_or_the_home_online_and_leaves_the_offline_save_alone(bool isPreview)
    {
        string[] options = isPreview ? ["--scene", SceneKeyDef.HomeMenu] : [];
        // The text to wait for in the game's log: the home as a scene in a preview, otherwise the
        // sub-scene reached on the way to the registration.
        var goal = isPreview ? $"scene \"{SceneKeyDef.HomeMenu}\"" : $"sub-scene \"{SceneKeyDef.BackLoadingScene}\"";
        // Port 0 lets the system choose a free one, so tests can run side by side. The greeting
        // tells which it is, and its last word is passed to the game as the address.
        var server = Start("Tempolane.StandInServer", "--port", "0");
        var greeting = await server.StandardOutput.ReadLineAsync().WaitAsync(Patience);
        Assert.Matches(@"^listening on http://127\.0\.0\.1:\d+/$", greeting);

        var game = Start("Tempolane", ["--server", greeting!.Split(' ')[^1], "--offscreen", "--size", "320x180", "--frames", "1000000", "--data", _data.FullName, .. options]);
        using var limit = new CancellationTokenSource(Patience);
        string? line;
        do
        {
            // Null means that the game has ended its output before reaching the goal, which fails
            // the test at once. So does an error logged on the way.
            line = await game.StandardError.ReadLineAsync(limit.Token);
            Assert.NotNull(line);
            Assert.DoesNotContain(" Error ", line, StringComparison.Ordinal);
        }
        while (!line.Contains($"Opened the {goal}", StringComparison.Ordinal));

        // Files are written beside the frames.
        while (_data.GetFiles("PlayerLogin_temp.json", SearchOption.AllDirectories).Length == 0)
        {
            await Task.Delay(10, limit.Token);
        }

        // An offline save would lie beside this folder, so a single entry shows that none was
        // touched.
        Assert.Equal("Online", Assert.Single(_data.GetFileSystemInfos()).Name);
    }

    [Fact]
    public async Task The_server_ends_without_waiting_for_those_who_are_connected()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There such signals come from the console alone");
        var server = Start("Tempolane.StandInServer", "--port", "0");
        // Keeps what follows "http", that is "://host:port/", so that "ws" before it and "home"
        // behind it make the address of the socket.
        var address = (await server.StandardOutput.ReadLineAsync().WaitAsync(Patience))!.Split("http")[^1];
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"ws{address}home"), CancellationToken.None);
        // Without options, kill sends SIGTERM. The open socket above must not hold up the end, and
        // the server alone ends with 0.
        Process.Start("kill", [$"{server.Id}"]).WaitForExit();

        // Unasked, the web server would wait for 30 s.
        await server.WaitForExitAsync().WaitAsync(TimeSpan.FromSeconds(20));
        Assert.Equal(0, server.ExitCode);
    }

    /// <summary>The second time another program has the port, and the server is interrupted as by a closed terminal.</summary>
    [Fact]
    public async Task Who_plays_alone_finds_the_same_account_again_and_both_programs_end_together()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There such signals come from the console alone");
        TcpListener? other = null;
        var accounts = new List<string>();
        for (var start = 1; start <= 2; start++)
        {
            var server = Start("Tempolane.StandInServer", "--play", "--data", _data.FullName, "--offscreen", "--size", "320x180", "--frames", "1000000", "--scene", SceneKeyDef.HomeMenu);
            using var limit = new CancellationTokenSource(Patience);
            // The greeting ends in ":port/", so the last piece without its slash is the number.
            var port = int.Parse((await server.StandardOutput.ReadLineAsync(limit.Token))!.Split(':')[^1].TrimEnd('/'), CultureInfo.InvariantCulture);
            // Reads on until the home has opened. The loop also stops at the end of the output, if
            // the program dies early; the exit code below then tells.
            while (await server.StandardError.ReadLineAsync(limit.Token) is { } line && !line.Contains($"scene \"{SceneKeyDef.HomeMenu}\"", StringComparison.Ordinal))
            {
            }

            Process.Start("kill", [$"{server.Id}"]).WaitForExit();
            Assert.DoesNotContain(" Error ", await server.StandardError.ReadToEndAsync(limit.Token), StringComparison.Ordinal);
            await server.WaitForExitAsync(limit.Token);
            // 143, the customary code for a program ended by signal 15, SIGTERM.
            Assert.Equal(128 + 15, server.ExitCode);

            // Single also makes sure that the second start, on another port, uses the first one's
            // folder and doesn't begin a new one.
            var players = JsonNode.Parse(await File.ReadAllTextAsync(Assert.Single(_data.GetFiles("Server.json", SearchOption.AllDirectories)).FullName, limit.Token))!["players"]!;
            accounts.Add(string.Join(' ', players.AsObject().Select(player => player.Key)));
            // Takes the first start's port once that server has ended, which forces the second to
            // another. In the second round the listener exists already, and starting it again does
            // nothing.
            other ??= new TcpListener(IPAddress.Loopback, port);
            other.Start();
        }

        other!.Dispose();
        Assert.Equal(accounts[0], accounts[1]);
    }

    /// <summary>Also when a backup is put back with its old time.</summary>
    [Fact]
    public void Players_who_were_taken_away_are_missed_and_found_in_their_old_place()
    {
        // Visits the home three times: with a new player, with the file deleted, and with the file
        // put back. The port has to be the same each time, as the folder's name contains it.
        var first = Visit();
        var players = new FileInfo(Path.Combine(_data.FullName, "Online", $"127.0.0.1-{first.Port}", "Server.json"));
        var aside = players.CopyTo(Path.Combine(_data.FullName, "aside.json")).FullName;
        // Gives the copy the original's time, so the file put back looks older than the one the
        // second visit may have left.
        File.SetLastWriteTimeUtc(aside, players.LastWriteTimeUtc);
        players.Delete();
        Assert.Equal((first.Port, 0), Visit(false));
        File.Move(aside, players.FullName, overwrite: true);
        Assert.Equal(first, Visit(false));

        (int Port, int Players) Visit(bool adds = true)
        {
            // Both are disposed when Visit returns, the server first, so the caller can move or
            // delete the file afterwards.
            using var home = new PlayersAtHome(_data.FullName);
            using var server = home.Start(static _ => { });
            if (adds)
            {
                server.Edit(() => server.Players.Create());
            }

            return (new Uri(server.Address).Port, server.Players.Real.Count());
        }
    }

    /// <summary>A double click. The port is free and no game has locked its folder yet when the second one looks.</summary>
    [Fact]
    public async Task Of_two_starts_at_once_one_plays_and_the_other_says_that_it_does()
    {
        // Neither start is waited for, so the two really compete.
        var both = Array.ConvertAll([1, 2], _ => Start("Tempolane.StandInServer", "--play", "--data", _data.FullName, "--offscreen", "--size", "320x180", "--frames", "1000000"));
        // The inner await gives the task that finished first, the outer one its process, or the
        // timeout if neither ended. The one that ended is the one refused.
        var refused = await await Task.WhenAny(Array.ConvertAll(both, async server =>
        {
            await server.WaitForExitAsync().WaitAsync(Patience);
            return server;
        }));
        Assert.Equal(1, refused.ExitCode);
        Assert.Contains("already running", await refused.StandardError.ReadToEndAsync(), StringComparison.Ordinal);
        Assert.StartsWith("listening", await both.Single(server => server != refused).StandardOutput.ReadLineAsync().WaitAsync(Patience), StringComparison.Ordinal);
        Assert.Single(_data.GetDirectories("Online/*"));
    }

    /// <summary>
    /// Names that differ only in a dot or a dash, or only in the port, must not lead to the same
    /// folder.
    /// </summary>
    [Fact]
    public void Every_server_keeps_a_save_of_its_own() =>
        Assert.Equal(4, ((string[])["https://a.b.example/", "https://a-b.example/", "https://c.example/", "https://c.example:8470/"]).Select(server => OnlineMode.DataFolderIn("", new Uri(server))).Distinct().Count());

    [Fact]
    public void A_save_from_when_similar_servers_shared_a_folder_is_lost_to_neither()
    {
        // In this name both dots and dashes became underscores, so "a.b.example" and "a-b.example"
        // shared it.
        var former = _data.CreateSubdirectory("Online/a_b_example-443/LocalPlayerData").FullName;
        File.WriteAllText(Path.Combine(former, "DeckData.json"), "{}");
        // The first server is asked twice, before and after the other, and must get the same
        // folder again: three answers, two folders, each with the old deck. ToList makes the calls
        // happen here and in this order.
        var folders = ((string[])["https://a-b.example/", "https://a.b.example/", "https://a-b.example/"]).Select(server => OnlineMode.DataFolderIn(_data.FullName, new Uri(server))).ToList();
        Assert.All(folders, folder => Assert.True(File.Exists(Path.Combine(folder, "LocalPlayerData", "DeckData.json"))));
        Assert.Equal(2, folders.Distinct().Count());
    }

    /// <summary>
    /// Plain http to another host, and a text that is no address. The first test shows that plain
    /// http to this machine is accepted.
    /// </summary>
    [Theory]
    [InlineData("http://example.invalid/")]
    [InlineData("8470")]
    public async Task An_address_that_is_not_safe_ends_the_program_before_it_starts(string address)
    {
        var game = Start("Tempolane", "--server", address, "--offscreen", "--data", _data.FullName);
        await game.WaitForExitAsync().WaitAsync(Patience);
        // Exit code 2 and an empty folder: the refusal comes before anything is written.
        Assert.Equal((2, 0), (game.ExitCode, _data.GetFileSystemInfos().Length));
    }

    /// <summary>
    /// Noted in the list at once, so that Dispose also ends a program whose test fails.
    /// </summary>
    private Process Start(string name, params string[] arguments)
    {
        _programs.Add(Process.Start(GameProcess.StartInfo(name, arguments))!);
        return _programs[^1];
    }
}
