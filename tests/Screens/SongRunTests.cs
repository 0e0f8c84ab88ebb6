/*
 * Starts Tempolane.dll as a process of its own and judges it by its exit code, the figures it
 * prints and the files it leaves. Run puts the fixed arguments before those of the test and turns
 * the output into a dictionary. A test's runs share one data folder below _folder, so a later run
 * finds what an earlier one left. The codes are 0 for a song played and saved, 1 for a failed save
 * and 2 for a start that is refused.
 */
using System.Diagnostics;
using System.Globalization;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The program itself, told on its command line to play a song.</summary>
public sealed class SongRunTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test and each row of a theory, so none of them sees the
    /// folder of another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("tempolane-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_song_that_played_itself_can_be_played_by_the_same_touches()
    {
        var (code, figures) = Run("--difficulty", "Easy", "--auto", "--grades", InFolder("auto.txt"));
        Assert.Equal((0, "S", "0"), (code, figures["rank"], figures["miss"]));
        // Of the columns used here, 1 is the kind of note, 2 the second, 4 the combo and 5 the
        // score so far.
        var judged = File.ReadLines(InFolder("auto.txt")).Select(line => line.Split(',')).ToList();
        // An extra is judged, too, but counts for nothing: the combo stays where it is.
        Assert.Equal(int.Parse(figures["perfect"], CultureInfo.InvariantCulture), judged.DistinctBy(line => line[4]).Count());
        // The score is a running one, so the last line must carry the printed total.
        Assert.Equal(figures["score"], judged[^1][5]);

        File.WriteAllLines(InFolder("hands.txt"), judged.SelectMany(Touch));
        var (codeOfHands, byHands) = Run("--difficulty", "Easy", "--inputs", InFolder("hands.txt"));
        Assert.Equal((0, figures["perfect"], figures["combo"]), (codeOfHands, byHands["perfect"], byHands["combo"]));
    }

    [Theory]
    [InlineData("--difficulty", "Impossible")]
    [InlineData("--inputs", "nowhere.txt")]
    [InlineData("--data", "")]
    [InlineData("--capture", ".")]
    [InlineData("--size", "99999x720")]
    public void What_cannot_be_played_ends_with_2(params string[] arguments) => Assert.Equal(2, Run(arguments).Code);

    [Fact]
    public void A_folder_in_use_or_not_writable_is_refused_and_a_failed_save_ends_with_1()
    {
        var data = Directory.CreateDirectory(InFolder("data")).FullName;
        // The file is held open without sharing for the length of the block, as a running game
        // would hold it.
        using (File.Open(Path.Combine(data, "lock"), FileMode.Create, FileAccess.Write, FileShare.None))
        {
            Assert.Equal(2, Run("--auto").Code);
            // The refused run must leave nothing behind: the lock is the only entry.
            Assert.Single(Directory.GetFileSystemEntries(data));
        }

        Assert.Equal(2, Run("--auto", "--data", Path.Combine(data, "lock")).Code);

        // The lock file is still there, as after a kill, and the song is played.
        Directory.CreateDirectory(Path.Combine(data, "SavedServerData", "PlayLogSong.json.new"));
        // The directory just made occupies the name PlayLogSong.json.new, so no file can be
        // written there. The song still ends with an S, the play log is still saved, and only the
        // exit code tells of the failure.
        var (code, figures) = Run("--auto", "--difficulty", "Very Hard+");
        Assert.Equal((1, "S"), (code, figures["rank"]));
        Assert.Contains($"\"difficulty\":{(int)ChartPlayer.Difficulty.VeryHardPlus},", File.ReadAllText(Path.Combine(data, "SavedServerData", "PlayLog.json")));
    }

    /// <summary>The charts for beginners have taps, holds and a few flicks.</summary>
    private static IEnumerable<string> Touch(string[] judged) => judged[1] switch
    {
        "Tap" => [$"{judged[2]} 1 began 0.4 0.3", $"{Later(judged[2], 0.05)} 1 ended 0.4 0.3"],
        "Flick" => [$"{judged[2]} 1 began 0.4 0.3", $"{Later(judged[2], 0.02)} 1 moved 0.6 0.3", $"{Later(judged[2], 0.05)} 1 ended 0.6 0.3"],
        "Hold" => [$"{judged[2]} 1 began 0.4 0.3"],
        "HoldEnd" => [$"{judged[2]} 1 ended 0.4 0.3"],
        _ => [],
    };

    /// <summary>
    /// Reading and writing are both invariant, since a decimal comma would spoil the input file:
    /// "1.5" and 0.05 give "1.55".
    /// </summary>
    private static string Later(string second, double by) => (double.Parse(second, CultureInfo.InvariantCulture) + by).ToString(CultureInfo.InvariantCulture);

    private string InFolder(string name) => Path.Combine(_folder, name);

    private (int Code, Dictionary<string, string> Figures) Run(params string[] arguments)
    {
        // If the tests are run by dotnet itself, the same executable starts the program; under any
        // other host, dotnet is looked up by name.
        var start = new ProcessStartInfo(Environment.ProcessPath is { } path && Path.GetFileNameWithoutExtension(path) == "dotnet" ? path : "dotnet")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };

        // As in the project of the tests: a program that ends so soon gains nothing from it.
        start.Environment["DOTNET_TieredPGO"] = "0";
        // ArgumentList passes each entry as one argument, so "Very Hard+" stays whole and an empty
        // value arrives as empty.
        foreach (var argument in (string[])["exec", Path.Combine(AppContext.BaseDirectory, "Tempolane.dll"), "--offscreen", "--play", "100100", "--data", InFolder("data"), .. arguments])
        {
            start.ArgumentList.Add(argument);
        }

        using var program = Process.Start(start)!;
        // The errors are read and dropped, because a full pipe would stall the program while
        // ReadToEnd waits for its output to end.
        program.ErrorDataReceived += (_, _) => { };
        program.BeginErrorReadLine();
        var output = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        // Each printed line must have the form "name: value" with a name used once; any other line
        // makes this throw.
        return (program.ExitCode, output.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split(": ")).ToDictionary(pair => pair[0], pair => pair[1]));
    }
}
