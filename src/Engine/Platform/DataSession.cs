namespace Tempolane.Engine;

/// <summary>
/// The data folder for one run of the program: chosen, locked, and with its log open. A preview, or a run without a window,
/// that names no folder gets a temporary one, so that scripts can run side by side and beside a player's game.
/// </summary>
public sealed class DataSession : IDisposable
{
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

        // The lock comes first: opening the log empties it, and it may belong to a running game.
        _lock = DataFolder.Lock(chooseSubfolder);
        try
        {
            Log.OpenFile(Path.Combine(DataFolder.Path, "log.txt"));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no log file in this run: {failure.Message}");
        }
    }

    public void Dispose()
    {
        DataFolder.WhenIdle().Wait();
        Log.CloseFile();
        _lock.Dispose();
        _temporary?.Delete(recursive: true);
    }
}
