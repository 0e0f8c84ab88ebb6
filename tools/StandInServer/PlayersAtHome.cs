using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Tempolane.Engine;
using Vay.Network;

namespace Tempolane.StandIn;

/// <summary>
/// A server whose players lie beside the account that the game has with it. The game finds that account by the server's address,
/// so the port stays the same. When another program has taken it, the folder moves on with the server.
/// </summary>
public sealed class PlayersAtHome : IDisposable
{
    private const string FileName = "Server.json";

    private readonly string _dataFolder;
    private readonly DirectoryInfo _online;
    private readonly IDisposable _lock;

    /// <summary>One server for each data folder, from before it looks for its players until they are kept for the last time.</summary>
    public PlayersAtHome(string dataFolder)
    {
        _dataFolder = dataFolder;
        _online = Directory.CreateDirectory(Path.Combine(dataFolder, "Online"));
        _lock = LockFolder(_online.FullName);
    }

    public StandInServer Start(Action<StandInServer> prepare)
    {
        // Players who were taken away are missed in their old place, where the game still has their account, and may come back.
        var former = _online.EnumerateDirectories().Where(static folder => folder.EnumerateFileSystemInfos(FileName + "*").Any())
            .MaxBy(static folder => File.GetLastWriteTimeUtc(Path.Combine(folder.FullName, FileName)))?.FullName;
        if (former != null)
        {
            // A game outlives its server when that is killed.
            LockFolder(former).Dispose();
        }

        var port = FreePort(former == null ? 0 : int.Parse(former.Split('-')[^1], CultureInfo.InvariantCulture));
        var folder = OnlineMode.DataFolderIn(_dataFolder, new Uri($"http://{IPAddress.Loopback}:{port}/"));
        if (former != null && former != folder)
        {
            Directory.Move(former, folder);
        }

        return StandInServer.Start(port, Path.Combine(Directory.CreateDirectory(folder).FullName, FileName), prepare: prepare);
    }

    public void Dispose() => _lock.Dispose();

    private static IDisposable LockFolder(string path)
    {
        DataFolder.Path = path;
        return DataFolder.Lock();
    }

    private static int FreePort(int wanted)
    {
        using var listener = new TcpListener(IPAddress.Loopback, wanted);
        try
        {
            listener.Start();
            return ((IPEndPoint)listener.LocalEndpoint).Port;
        }
        catch (SocketException) when (wanted != 0)
        {
            return FreePort(0);
        }
    }
}
