using System.Diagnostics;
using System.Runtime.InteropServices;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

internal static class Program
{
    internal static int Main(string[] arguments)
    {
        Terminal.Join();
        ProcessMemory.LimitNativeHeaps();
        LaunchOptions options;
        SongRun? song;
        try
        {
            if (arguments.Contains("--help"))
            {
                Console.WriteLine(LaunchOptions.Help);
                return 0;
            }

            options = LaunchOptions.Parse(arguments);
            if (options.Server != null)
            {
                OnlineMode.Select(options.Server);
            }

            if (options.Capture != null)
            {
                CheckWritable(options.Capture);
            }

            song = options.Play == null ? null : new SongRun(options);
        }
        catch (Exception mistake) when (mistake is FormatException or IOException or UnauthorizedAccessException)
        {
            Terminal.Report($"Tempolane cannot start: {mistake.Message.TrimEnd('.')}. --help explains the options.");
            return WrongArguments;
        }

        try
        {
            int exitCode;
            using (new DataSession(options, OnlineMode.Server is { } server ? root => OnlineMode.DataFolderIn(root, server) : null))
            {
                string[] playerFolders = [ServerDataSave.FolderPath, PlayerDataUseCaseConst.LocalFileDirectoryPath];

                // Online, the other folders take what the game has to download.
                DataFolder.RequireWritable(OnlineMode.Server == null ? playerFolders : Directory.GetDirectories(DataFolder.Path));
                DataFolder.FinishSaves();
                DataFolder.RequireReadable(playerFolders);
                exitCode = Run(options, song);
            }

            // The folder is free again: the next start need not wait for the player's answer.
            return DataFolder.HasUnsaved ? Fail(options, "Your latest progress could not be saved. The disk may be full or read-only.") : exitCode;
        }
        catch (DataFolderException failure)
        {
            return Fail(options, failure.Message, WrongArguments);
        }
        catch (Exception failure) when (failure is PlatformException or IOException or UnauthorizedAccessException)
        {
            return Fail(options, failure.Message);
        }
    }

    /// <summary>The exit code for arguments and paths that cannot be used. Any other failure ends with 1.</summary>
    internal const int WrongArguments = 2;

    private const string BootUpScreen = "BootUpScreen";
    private const double SecondsUntilCheck = 5;

    private static int Run(LaunchOptions options, SongRun? song)
    {
        using var preview = new PreviewRun(options);
        if (!options.Offscreen)
        {
            NtpWebRequest.Server = NtpWebRequest.PublicServer;
        }

        Drawings.Expect(options.Width, options.Height);

        // Files need no window: the first ones are read while it opens.
        var files = Task.Run(PrepareFiles);
        using var host = new GameHost(options);
        GameExit.CloseWindow = host.Quit;
        files.GetAwaiter().GetResult();
        host.Settling = SettleAsync;
        host.Leaving = LeaveAsync;
        NoteResolution(host.Window);
        if (!options.Offscreen)
        {
            WindowIcon.ShowAsync(host.Window, "GameIcon").Forget("The window's icon");
        }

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

        CheckTables();
        host.Run();
        song?.End();
        var exitCode = song?.ExitCode ?? preview.Finish();
        return host.Signal is { } signal ? ExitCodeOf(signal) : exitCode;
    }

    /// <summary>Tells whoever works on the tables what is wrong with them. A release has been tested, and would keep 12 MB more for it.</summary>
    [Conditional("DEBUG")]
    private static void CheckTables() => CheckTablesAsync().Forget("The check of the tables");

    /// <summary>Not at once, as the start needs the processor.</summary>
    private static async Task CheckTablesAsync()
    {
        await Wait.RealSeconds(SecondsUntilCheck);
        await Wait.Unless(static () => MasterManager.Instance != null);
        await Task.Run(TableCheck.Report);
    }

    /// <summary>What shells expect of a program that a signal has ended.</summary>
    private static int ExitCodeOf(PosixSignal signal) => 128 + signal switch
    {
        PosixSignal.SIGHUP => 1,
        PosixSignal.SIGINT => 2,
        _ => 15,
    };

    /// <summary>Throws now what writing the file would throw at the end of the run.</summary>
    private static void CheckWritable(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path)) ?? path);
        using var probe = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite, 1, File.Exists(path) ? FileOptions.None : FileOptions.DeleteOnClose);
    }

    /// <summary>Says why the program ends. A player who has no console sees a box, which does not wait for them for ever.</summary>
    private static int Fail(LaunchOptions options, string message, int exitCode = 1)
    {
        Log.Error(message);
        if (!options.Offscreen)
        {
            GameWindow.ShowErrorBox(message, exitCode);
        }

        return exitCode;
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
        StoryFiles.Register();
        Assets.AddFolder(AssetFolder.Find());
        Assets.ReadAhead<SceneTemplate>(BootUpScreen);
    }

    private static void NoteResolution(GameWindow window) => GameInstance.RuntimeInitialize(window.Width, window.Height, (int)MathF.Round(window.RefreshRate), window.Dpi);

    /// <summary>The first thing that a player sees; everything else follows from it.</summary>
    internal static void OpenSplash() => SceneLoader.Load(SceneKeyDef.ZRNSplashScreen)?.Start();

    /// <summary>Closing the window first lets the open scenes bring to an end what the player has earned there.</summary>
    internal static Task SettleAsync()
    {
        GameExit.Begin();
        var settled = SceneSystem.Instance.Alive()?.SettleAllAsync() ?? Task.CompletedTask;
        if (!settled.IsCompleted)
        {
            GlobalCanvasManager.Instance.Alive()?.CoverToClose();
        }

        return settled;
    }

    /// <summary>Then it leaves them in the usual way, so that everything they save is saved, here and by the server.</summary>
    internal static Task LeaveAsync()
    {
        SceneSystem.Instance.Alive()?.LeaveAll();
        if (GameHttp.I is not { IsSettled: false } server)
        {
            return Task.CompletedTask;
        }

        GlobalCanvasManager.Instance.Alive()?.CoverToClose();
        return Wait.Until(() => server.IsSettled);
    }
}
