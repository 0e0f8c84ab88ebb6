using Tempolane.Engine;

namespace Vay.Network;

/// <summary>The choice of a server, made once before the start-up scene loads. Without one the game plays offline.</summary>
public static class OnlineMode
{
    /// <summary>Long enough for any local answer, short enough that a silent server doesn't freeze the frames.</summary>
    private static readonly TimeSpan LongestWaitForResponse = TimeSpan.FromMilliseconds(100);

    private static readonly TimeSpan Frame = TimeSpan.FromSeconds(1.0 / 60);

    static OnlineMode() => Statics.OnReset(() => Server = null);

    /// <summary>The host of the game API; null offline.</summary>
    public static Uri? Server { get; private set; }

    /// <summary>Throws a <see cref="FormatException"/> for an address that is neither https nor on this machine.</summary>
    public static void Select(string address)
    {
        Server = ServerAddress.Http(address);
        DebugSettingsAsset.AllowsOnline = true;
    }

    /// <summary>
    /// Each server gets its own folder inside the player's. Account, deck and settings are files that both modes write,
    /// so sharing one folder would overwrite the offline save.
    /// </summary>
    public static string DataFolderIn(string folder, Uri server)
    {
        var own = Path.Combine(folder, "Online", FolderName(server, ".-"));
        var former = Path.Combine(folder, "Online", FolderName(server, ""));
        if (Directory.Exists(own) || !Directory.Exists(former))
        {
            return own;
        }

        // Saves used to lie where "a.b" and "a-b" met. "a.b" keeps that folder; "a-b" goes on with a copy, as nothing in it tells whose it is.
        if (!server.IdnHost.Contains('-'))
        {
            return former;
        }

        CopyFolder(former, own);
        return own;
    }

    /// <summary>A response that is due, or a socket that connects.</summary>
    internal static Task? Pending =>
        Unfinished(GameHttp.I?.PendingPost) ?? Unfinished(HomeWebSocket.I?.Connecting) ?? Unfinished(MatchingWebSocket.I?.Connecting) ?? Unfinished(LiveWebSocket.I?.Connecting);

    /// <summary>
    /// For runs without a window, where frames pass as fast as the machine can: slows them down while a response is due,
    /// so that a request takes a few frames and doesn't time out in game time.
    /// </summary>
    public static void PaceFrames() => Loop.Current.On(FrameStep.EndOfFrame, static () =>
    {
        if (Pending is { } pending)
        {
            Task.WaitAny([pending], LongestWaitForResponse);
        }
        else if (HomeWebSocket.I is { IsWaitingForServer: true } || MatchingWebSocket.I is { IsWaitingForServer: true } || LiveWebSocket.I is { IsWaitingForServer: true })
        {
            Thread.Sleep(Frame);
        }
    });

    private static string FolderName(Uri server, string keptSigns) =>
        FormattableString.Invariant($"{string.Concat(server.IdnHost.Select(letter => char.IsAsciiLetterOrDigit(letter) || keptSigns.Contains(letter) ? letter : '_'))}-{server.Port}");

    /// <summary>The copy gets its name only when it is whole. A game that runs in the folder holds its lock, which is no part of the save.</summary>
    private static void CopyFolder(string from, string to)
    {
        var part = to + ".part";
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories).Where(file => Path.GetFileName(file) != DataFolder.LockName))
        {
            var copy = Path.Combine(part, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }

        DataFolder.PutFolderInPlace(part, to);
    }

    private static Task? Unfinished(Task? task) => task is { IsCompleted: false } ? task : null;
}
