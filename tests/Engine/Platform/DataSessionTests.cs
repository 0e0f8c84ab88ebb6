/*
 * Checks how the game treats its data folder: starts without a usable home or terminal, blocked
 * files, saves finished from a journal, the lock and the kept logs. Some tests start the real game
 * and look at its exit code, output and files; the others call DataFolder in this process after
 * pointing its static path at a temporary folder. Each test gets a new folder, and Dispose removes
 * it.
 */
using System.Text;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

public sealed class DataSessionTests : IDisposable
{
    private readonly string _before = DataFolder.Path;
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tempolane-logs-");

    public void Dispose()
    {
        // The path is static: left as it is, it would send later tests to a deleted folder.
        DataFolder.Path = _before;
        _folder.Delete(recursive: true);
    }

    [Fact]
    public async Task A_player_without_a_home_reads_which_folder_is_missing()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere the folder does not depend on a variable");
        var start = GameProcess.StartInfo("Tempolane");
        // This is a device and no directory, so nothing can be created beneath it, not even by
        // root. XDG_DATA_HOME has to go as well, since it would take the place of the home folder.
        start.Environment["HOME"] = "/dev/null";
        foreach (var variable in (string[])["XDG_DATA_HOME", "DISPLAY", "WAYLAND_DISPLAY"])
        {
            start.Environment.Remove(variable);
        }

        using var game = System.Diagnostics.Process.Start(start)!;
        Assert.Contains("cannot save in /dev/null/.local/share/Tempolane.", await game.StandardError.ReadToEndAsync(), StringComparison.Ordinal);
        await game.WaitForExitAsync();
        Assert.Equal(Vay.Program.WrongArguments, game.ExitCode);
    }

    /// <summary>The number of a closed output goes to a file that the runtime opens.</summary>
    [Theory]
    [InlineData("2>&-")]
    [InlineData("1>&- 2>&-")]
    [InlineData("2</dev/null")]
    [InlineData("1>/dev/full 2>/dev/full")]
    public async Task The_game_runs_without_a_terminal(string redirection)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There a game with a window has none");
        var game = GameProcess.StartInfo("Tempolane").FileName;
        // A shell is needed because Process can redirect an output but not close it. The single
        // quotes keep paths with spaces in one piece.
        using var shell = System.Diagnostics.Process.Start("sh", ["-c", $"'{game}' --offscreen --frames 5 --data '{_folder.FullName}' {redirection}"]);
        await shell.WaitForExitAsync();
        Assert.Equal(0, shell.ExitCode);
        // Whatever becomes of the terminal's outputs, the log file must still get its lines.
        Assert.Contains("Drawing 1280 x 720", await File.ReadAllTextAsync(Path.Combine(_folder.FullName, "log.txt")), StringComparison.Ordinal);
    }

    /// <summary>As a virus scanner or a backup does it. Rights would not keep a test from reading that runs as root.</summary>
    [Fact]
    public void A_file_that_cannot_be_read_is_named_and_never_overwritten()
    {
        DataFolder.Path = _folder.FullName;
        var path = Path.Combine(_folder.FullName, "Card.json");
        File.WriteAllText(path, "cards");
        // Until this block ends, other attempts to open the file fail, even from the same process.
        using (new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.Contains(path, Assert.Throws<DataFolderException>(() => DataFolder.RequireReadable(_folder.FullName)).Message, StringComparison.Ordinal);
            // The save reports its failure but is not forgotten: the flush after the block writes
            // the same content.
            Assert.False(RunFrames.Result(DataFolder.Save(path, () => "new"u8.ToArray())));
            Assert.Null(DataFolder.TryReadText(path));
        }

        Assert.Equal("cards", File.ReadAllText(path));
        DataFolder.RequireReadable(_folder.FullName);
        Assert.True(DataFolder.Flush());
        Assert.Equal("new", File.ReadAllText(path));
    }

    [Fact]
    public async Task A_start_first_ends_the_saves_that_were_cut_off()
    {
        // The first file exists and is to be replaced. The second has neither a file nor a folder
        // yet, so finishing its save has to create both.
        var names = (string[])["SavedServerData/SongFavo.json", "LocalPlayerData/notes"];
        var paths = Array.ConvertAll(names, name => Path.Combine(_folder.FullName, name));
        var journal = Path.Combine(_folder.FullName, "journal");
        Directory.CreateDirectory(Path.GetDirectoryName(paths[0])!);
        File.WriteAllText(paths[0], "{}");
        // With three dollar signs only triple braces insert a value, so the braces of the JSON
        // stay as they are. The contents are Base64, and the check below expects them as [] and
        // {}.
        File.WriteAllText(journal, $$$"""{"{{{names[0]}}}":{"content":"W10="},"{{{names[1]}}}":{"content":"e30="}}""");
        // The folder is given with a separator at its end, a form that must work too.
        using var game = System.Diagnostics.Process.Start(GameProcess.StartInfo("Tempolane", "--offscreen", "--frames", "1", "--data", _folder.FullName + Path.DirectorySeparatorChar))!;
        await game.WaitForExitAsync();
        Assert.Equal(["[]", "{}"], paths.Select(File.ReadAllText));
        Assert.False(File.Exists(journal));
    }

    /// <summary>A folder of this name keeps the file from being written, as another program would.</summary>
    [Fact]
    public void A_file_that_stays_blocked_keeps_nobody_from_playing()
    {
        DataFolder.Path = _folder.FullName;
        var (cards, items, journal) = (Path.Combine(_folder.FullName, "cards"), Path.Combine(_folder.FullName, "items"), Path.Combine(_folder.FullName, "journal"));
        File.WriteAllText(cards, "old");
        File.WriteAllText(journal, """{"cards":{"content":"e30="},"items":{"content":"W10="}}""");
        var obstacle = _folder.CreateSubdirectory("cards.new");
        DataFolder.FinishSaves();
        Assert.True(DataFolder.HasUnsaved);
        // Reading through DataFolder gives the content that is still waiting for cards, while the
        // file itself keeps the old text. The save of items is not held up by its neighbour.
        Assert.Equal(["{}", "[]"], new[] { cards, items }.Select(path => Encoding.UTF8.GetString(DataFolder.ReadNow(path))));
        Assert.Equal("old", File.ReadAllText(cards));

        // The next game may be cut off as well.
        DataFolder.Path = _folder.FullName;
        // With the obstacle gone the next attempt gets through: both files are right on the disk,
        // and only then does the journal go.
        obstacle.Delete();
        DataFolder.FinishSaves();
        Assert.Equal(["{}", "[]"], new[] { cards, items }.Select(File.ReadAllText));
        Assert.False(DataFolder.HasUnsaved || File.Exists(journal));
    }

    /// <summary>An older version of the game knows nothing of the journal, nor does whoever puts a backup back.</summary>
    [Theory]
    [InlineData("old items", "old cards", "new items, new cards")]
    [InlineData("new items", "old cards", "new items, new cards")]
    [InlineData("old items", null, "new items, new cards")]
    [InlineData("old items", "later cards", "old items, later cards")]
    [InlineData("later items", "new cards", "later items, new cards")]
    public void What_was_changed_after_a_save_was_cut_off_stays(string items, string? cards, string found)
    {
        DataFolder.Path = _folder.FullName;
        var paths = Array.ConvertAll((string[])["items", "cards"], name => Path.Combine(_folder.FullName, name));
        Array.ForEach(paths, path => File.WriteAllText(path, $"old {Path.GetFileName(path)}"));
        var journal = Path.Combine(_folder.FullName, "journal");
        var cutOff = Array.Empty<byte>();
        var settle = DataFolder.Settle;
        // The first call that finds a journal copies it, and later calls keep that copy. It is the
        // journal a game would leave behind if it were cut off during this flush.
        DataFolder.Settle = _ => cutOff = cutOff.Length == 0 && File.Exists(journal) ? File.ReadAllBytes(journal) : cutOff;
        Array.ForEach(paths, path => DataFolder.Save(path, () => Encoding.UTF8.GetBytes($"new {Path.GetFileName(path)}")));
        Assert.True(DataFolder.Flush());
        // The hook is static and would otherwise go on running in later tests.
        DataFolder.Settle = settle;

        // Puts the folder into the state after the cut: the journal is back and the files hold
        // what the row says, where null leaves cards missing.
        File.WriteAllBytes(journal, cutOff);
        File.WriteAllText(paths[0], items);
        File.Delete(paths[1]);
        if (cards != null)
        {
            File.WriteAllText(paths[1], cards);
        }

        // A file may be old, new or missing, and the journal is finished. With "later cards" one
        // file is neither, so the whole journal is dropped and items stays old too, instead of
        // mixing two states.
        DataFolder.FinishSaves();
        Assert.Equal(found, string.Join(", ", paths.Select(File.ReadAllText)));
        Assert.False(File.Exists(journal));
    }

    /// <summary>
    /// Apart from the empty one, the rows begin with a sound entry, and even that must not be
    /// written. What follows is a text cut short, a name that leads out of the folder, content that
    /// is no Base64, or an entry of the wrong shape.
    /// </summary>
    [Theory]
    [InlineData("""{"notes":{"content":"e30="},"more":{"content":"e3""")]
    [InlineData("""{"notes":{"content":"e30="},"../more":{"content":"e30="}}""")]
    [InlineData("""{"notes":{"content":"e30="},"more":{"content":"?"}}""")]
    [InlineData("""{"notes":{"content":"e30="},"more":"e30="}""")]
    [InlineData("")]
    public void A_damaged_journal_changes_nothing(string journal)
    {
        DataFolder.Path = _folder.FullName;
        var path = Path.Combine(_folder.FullName, "journal");
        File.WriteAllText(path, journal);
        DataFolder.FinishSaves();
        // This covers the journal too: a damaged one is removed, not kept for the next start.
        Assert.Empty(_folder.GetFiles());
        Assert.False(DataFolder.HasUnsaved);
    }

    [Fact]
    public void A_read_only_lock_is_as_good_as_any()
    {
        DataFolder.Path = _folder.FullName;
        // Creates the lock file, which stays when the lock is released; otherwise there would be
        // nothing to mark as read-only.
        DataFolder.Lock().Dispose();
        File.SetAttributes(Path.Combine(_folder.FullName, DataFolder.LockName), FileAttributes.ReadOnly);
        // Held to the end of the test, so that the next attempt meets a lock in use.
        using var first = DataFolder.Lock();
        Assert.Contains("already running", Assert.Throws<DataFolderException>(() => DataFolder.Lock()).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void The_logs_of_the_last_five_starts_are_kept()
    {
        // Seven starts are two more than are kept, so the logs of starts 1 and 2 must be gone.
        // Only the last character of each log is compared, so the numbers need to stay below 10.
        for (var start = 1; start <= 7; start++)
        {
            // The session ends with each pass, before the next one opens the same folder.
            using var session = new DataSession(new LaunchOptions { Data = _folder.FullName });
            Log.Info($"This is start {start}");
        }

        // Shorter names come first and equal lengths go by their characters, which must give the
        // newest log first.
        var logs = _folder.GetFiles("log*").OrderBy(file => file.Name.Length).ThenBy(file => file.Name, StringComparer.Ordinal).Select(file => File.ReadAllText(file.FullName).Trim()[^1]);
        Assert.Equal("76543", string.Concat(logs));
    }
}
