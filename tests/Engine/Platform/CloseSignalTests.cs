/*
 * Starts the game as a process of its own, waits until it logs the name of the settings scene,
 * sends it a signal and checks that the settings file is written before it ends.
 */
using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Platform;

public sealed class CloseSignalTests
{
    /// <summary>What the player has changed there is written when the screen is left.</summary>
    [Theory]
    [InlineData("TERM", 15)]
    [InlineData("HUP", 1)]
    public async Task A_logout_saves_the_settings_that_are_open(string signal, int number)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There such signals come from the console alone");
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        using var game = GameProcess.StartHearing(number, GameProcess.StartInfo("Tempolane", "--offscreen", "--frames", "1000000", "--scene", SceneKeyDef.Config, "--data", folder.FullName));
        try
        {
            while (await game.StandardError.ReadLineAsync().WaitAsync(GameProcess.Patience) is { } line && !line.Contains($"\"{SceneKeyDef.Config}\"", StringComparison.Ordinal))
            {
            }

            // No file may exist yet, or the one found later would prove nothing.
            Assert.Empty(Directory.GetFiles(folder.FullName, "ConfigData.json", SearchOption.AllDirectories));
            Process.Start("kill", [$"-{signal}", $"{game.Id}"]).WaitForExit();
            var rest = game.StandardError.ReadToEndAsync();
            await game.WaitForExitAsync().WaitAsync(GameProcess.Patience);
            // A process ended by a signal reports 128 plus its number: 143 for TERM, 129 for HUP.
            // Nothing more may appear on the error output.
            Assert.Equal((128 + number, ""), (game.ExitCode, await rest));
            Assert.Single(Directory.GetFiles(folder.FullName, "ConfigData.json", SearchOption.AllDirectories));
        }
        finally
        {
            game.Kill();
            // The folder can go only once the process has ended.
            await game.WaitForExitAsync();
            folder.Delete(recursive: true);
        }
    }
}
