using Tempolane.Engine;

namespace Vay;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        LaunchOptions options;
        try
        {
            options = LaunchOptions.Parse(arguments);
        }
        catch (FormatException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            Console.Error.WriteLine(LaunchOptions.Help);
            return 2;
        }

        try
        {
            Run(options);
            return 0;
        }
        catch (PlatformException failure)
        {
            Log.Error(failure.Message);
            return 1;
        }
        finally
        {
            Log.CloseFile();
        }
    }

    private static GameHost? _host;

    /// <summary>Closes the window as a player would.</summary>
    public static void Quit() => _host?.Quit();

    private static void Run(LaunchOptions options)
    {
        if (options.Data != null)
        {
            DataFolder.Path = options.Data;
        }

        Log.OpenFile(Path.Combine(DataFolder.Path, "log.txt"));
        using var host = _host = new GameHost(options);
        ChartFiles.Register();
        Assets.AddFolder(AssetFolder.Find());
        host.Leaving = LeaveAsync;
        GameInstance.RuntimeInitialize(host.Window.Width, host.Window.Height, 60, 0);
        if (options.Scene is { } live && LiveTrial.Handles(live))
        {
            LiveTrial.Open(ScenePreview.TakeArguments(live), playsItself: options.Offscreen);
        }
        else if (options.Scene != null)
        {
            ScenePreview.Open(options.Scene);
        }
        else
        {
            SceneLoader.Load(SceneKeyDef.ZRNSplashScreen)?.Start();
        }

        host.Run();
    }

    /// <summary>Closing the window leaves all open scenes in the usual way, so that everything they save is saved.</summary>
    private static Task LeaveAsync()
    {
        SceneSystem.Instance.Alive()?.LeaveAll();
        return Task.CompletedTask;
    }
}
