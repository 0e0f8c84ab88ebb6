namespace Tempolane.Engine;

/// <summary>
/// The data folder for one run of the program: chosen, locked, and with its log open. A preview, or a run without a window,
/// that names no folder gets a temporary one, so that scripts can run side by side and beside a player's game.
/// </summary>
public sealed class DataSession : IDisposable
{
    private const int KeptLogs = 5;

    private readonly DirectoryInfo? _temporary;
    private readonly IDisposable _lock;

    /// <param name="chooseSubfolder">Gives the folder to use within the one that the options name.</param>
    public DataSession(LaunchOptions options, Func<string, string>? chooseSubfolder = null)
    {
        _temporary = options is { Data: null } and ({ Offscreen: true } or { Scene: not null }) ? Directory.CreateTempSubdirectory("tempolane-") : null;
        if ((options.Data ?? _temporary?.FullName) is { } path)
        {
            DataFolder.Path = path;
        }

        // The lock comes first: the logs are renamed, and the newest may belong to a running game.
        _lock = DataFolder.Lock(chooseSubfolder);
        try
        {
            KeepLogs();
            Log.OpenFile(LogPath(0));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no log file in this run: {failure.Message}");
        }
    }

    public void Dispose()
    {
        DataFolder.Flush();
        Log.CloseFile();
        _lock.Dispose();
        _temporary?.Delete(recursive: true);
    }

    /// <summary>The log of this start, or of the one that lies so many starts back.</summary>
    internal static string LogPath(int startsAgo) => Path.Combine(DataFolder.Path, startsAgo == 0 ? "log.txt" : $"log-{startsAgo}.txt");

    /// <summary>After a crash the player starts again before anybody asks for the log.</summary>
    private static void KeepLogs()
    {
        for (var age = KeptLogs - 1; age > 0; age--)
        {
            try
            {
                if (File.Exists(LogPath(age - 1)))
                {
                    DataFolder.MoveOver(LogPath(age - 1), LogPath(age));
                }
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // Another program has it open. Then this start continues the last log, or loses an older one.
                Log.Warning($"An old log could not be renamed: {failure.Message}");
            }
        }
    }
}
