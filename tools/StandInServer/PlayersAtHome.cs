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
internal static class PlayersAtHome
{
    private const string FileName = "Server.json";

    public static StandInServer Start(string dataFolder)
    {
        var online = Directory.CreateDirectory(Path.Combine(dataFolder, "Online"));
        var former = online.EnumerateDirectories().FirstOrDefault(static folder => File.Exists(Path.Combine(folder.FullName, FileName)))?.FullName;
        if (former != null)
        {
            // Fails while a game runs there, which has a server of its own.
            DataFolder.Path = former;
            DataFolder.Lock().Dispose();
        }

        var port = FreePort(former == null ? 0 : int.Parse(former.Split('-')[^1], CultureInfo.InvariantCulture));
        var folder = OnlineMode.DataFolderIn(dataFolder, new Uri($"http://{IPAddress.Loopback}:{port}/"));
        if (former != null && former != folder)
        {
            Directory.Move(former, folder);
        }

        return StandInServer.Start(port, Path.Combine(Directory.CreateDirectory(folder).FullName, FileName));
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
