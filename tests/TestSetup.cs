using System.Globalization;
using System.Runtime.CompilerServices;
using Tempolane.Engine;
using Tempolane.Tests;
using Vay;
using Vay.Network;
using Xunit.Sdk;
using Xunit.v3;

// The game's managers are single instances and the frame loop belongs to one thread.
[assembly: Parallelization(Mode = ParallelMode.None)]

internal static class TestSetup
{
    /// <summary>
    /// Keeps tests away from the player's real saves, from the day on which they run and from limits in real time, and lets any of
    /// them index the assets. The real program sets itself up.
    /// </summary>
    [ModuleInitializer]
    internal static void PrepareProcess()
    {
        if (ProgramScript.IsAttached)
        {
            return;
        }

        // Every test starts the game anew, and should not pay for the same files again.
        var shipped = AssetFolder.Find();
        Assets.IsKept = (kind, path) => (kind == typeof(SceneFile) || kind == typeof(SceneTemplate) || kind == typeof(Model)) && path.StartsWith(shipped, StringComparison.Ordinal);
        DataFolder.Settle = static _ => { };
        ChartFiles.Register();
        StoryFiles.Register();
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        DataFolder.Path = FreshGame.Folder;
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => FreshGame.DeleteFolder();
        NtpWebRequest.DeviceTime = static () => ScreenFixture.Noon.ToUnixTimeSeconds();
        GameHttpSetting.Patience = WebSocketSetting.FarewellPatience = WebSocketSetting.PingPatience = GameProcess.Patience;
        Log.Written += LoggedErrors.NoteLogLine;
        Console.SetError(new TestLog());
    }
}
