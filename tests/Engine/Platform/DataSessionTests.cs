using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

public sealed class DataSessionTests : IDisposable
{
    private readonly string _before = DataFolder.Path;
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tempolane-logs-");

    public void Dispose()
    {
        DataFolder.Path = _before;
        _folder.Delete(recursive: true);
    }

    [Fact]
    public async Task A_player_without_a_home_reads_which_folder_is_missing()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere the folder does not depend on a variable");
        var start = GameProcess.StartInfo("Tempolane");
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

    [Fact]
    public void The_logs_of_the_last_five_starts_are_kept()
    {
        for (var start = 1; start <= 7; start++)
        {
            using var session = new DataSession(new LaunchOptions { Data = _folder.FullName });
            Log.Info($"This is start {start}");
        }

        var logs = _folder.GetFiles("log*").OrderBy(file => file.Name.Length).ThenBy(file => file.Name, StringComparer.Ordinal).Select(file => File.ReadAllText(file.FullName).Trim()[^1]);
        Assert.Equal("76543", string.Concat(logs));
    }
}
