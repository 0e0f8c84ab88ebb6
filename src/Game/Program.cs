using Tempolane.Engine;
using Vay.Network;

namespace Vay;

internal static class Program
{
    internal static int Main(string[] arguments)
    {
        if (arguments.Contains("--help"))
        {
            Console.WriteLine(LaunchOptions.Help);
            return 0;
        }

        LaunchOptions options;
        SongRun? song;
        try
        {
            options = LaunchOptions.Parse(arguments);
            if (options.Server != null)
            {
                OnlineMode.Select(options.Server);
            }

            song = options.Play == null ? null : new SongRun(options);
        }
        catch (Exception mistake) when (mistake is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(mistake.Message);
            return 2;
        }
        catch (FormatException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            Console.Error.WriteLine(LaunchOptions.Help);
            return 2;
        }

        try
        {
            return Run(options, song);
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

    private const string BootUpScreen = "BootUpScreen";
    private static GameHost? _host;

    static Program() => Statics.OnReset(() => IsQuitting = false);

    /// <summary>The game has asked for its window to close.</summary>
    internal static bool IsQuitting { get; private set; }

    /// <summary>Closes the window as a player would.</summary>
    public static void Quit()
    {
        IsQuitting = true;
        _host?.Quit();
    }

    private static int Run(LaunchOptions options, SongRun? song)
    {
        using var preview = new PreviewRun(options);
        if (options.Data != null)
        {
            DataFolder.Path = options.Data;
        }

        if (!options.Offscreen)
        {
            NtpWebRequest.Server = NtpWebRequest.PublicServer;
        }

        if (OnlineMode.Server is { } server)
        {
            DataFolder.Path = OnlineMode.DataFolderIn(DataFolder.Path, server);
        }

        Log.OpenFile(Path.Combine(DataFolder.Path, "log.txt"));

        // Files need no window: the first ones are read while it opens.
        var files = Task.Run(PrepareFiles);
        using var host = _host = new GameHost(options);
        files.GetAwaiter().GetResult();
        host.Leaving = LeaveAsync;
        NoteResolution(host.Window);
        if (options is { Offscreen: true, Server: not null })
        {
            OnlineMode.PaceFrames();
        }

        if (song != null)
        {
            song.Begin();
            if (options.Offscreen)
            {
                song.RunUntilReady();
            }
        }
        else if (options.Scene != null)
        {
            preview.Open(options.Scene);
        }
        else
        {
            OpenSplash();
        }

        host.Run();
        song?.End();
        return song?.ExitCode ?? preview.Finish();
    }

    /// <summary>What every start needs before the first scene.</summary>
    internal static void Prepare(GameWindow window)
    {
        PrepareFiles();
        NoteResolution(window);
    }

    private static void PrepareFiles()
    {
        ChartFiles.Register();
        Assets.AddFolder(AssetFolder.Find());
        Assets.ReadAhead<SceneTemplate>(BootUpScreen);
    }

    private static void NoteResolution(GameWindow window) => GameInstance.RuntimeInitialize(window.Width, window.Height, 60, 0);

    /// <summary>The first thing that a player sees; everything else follows from it.</summary>
    internal static void OpenSplash() => SceneLoader.Load(SceneKeyDef.ZRNSplashScreen)?.Start();

    /// <summary>Closing the window leaves all open scenes in the usual way, so that everything they save is saved.</summary>
    internal static Task LeaveAsync()
    {
        SceneSystem.Instance.Alive()?.LeaveAll();
        return Task.CompletedTask;
    }
}
