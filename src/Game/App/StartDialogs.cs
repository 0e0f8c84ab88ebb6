using Tempolane.Engine;

namespace Vay;

/// <summary>Tells the player what is wrong with an installation. Nothing here may need a table or a text, which could be what is missing.</summary>
internal static class StartDialogs
{
    /// <summary>An installation that lost files still starts, but nobody shall wonder where the songs are. The texts may be among what is lost.</summary>
    internal static async Task<bool> AskToGoOnAsync(string[] missing)
    {
        const int mostNames = 3;
        var names = string.Join(", ", missing.Order().Take(mostNames)) + (missing.Length > mostNames ? $" and {missing.Length - mostNames} more" : "");
        var dialog = NewDialogManager.I.OpenEmergencyDialog().SetButton2(
            "Some of the game is missing", $"These files cannot be read: {names}.\nPlease install the game again, or go on without them.", "Quit", "Go on");
        return await dialog.AwaitSelectedAsync() == ButtonKind.Ok;
    }

    internal static void ShowStartFailure(string message)
    {
        if (!NewDialogManager.Exists)
        {
            return;
        }

        GlobalCanvasManager.Instance.Alive()?.SetBootUpScreenActive(false);
        var dialog = NewDialogManager.I!.OpenEmergencyDialog();
        dialog.SetButton1("Tempolane could not start", message, "Quit");
        QuitAsync().Forget();

        async Task QuitAsync()
        {
            await dialog.AwaitSelectedAsync();
            GameExit.Quit();
        }
    }
}
