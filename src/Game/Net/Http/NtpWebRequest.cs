using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Tempolane.Engine;

namespace Vay;

/// <summary>Asks a time server for the time. The device's own clock stands in when no server answers.</summary>
public static class NtpWebRequest
{
    private const int Port = 123;
    private const int DatagramSize = 48;
    private const int TransmitSeconds = 40;
    private const long From1900To1970 = 2_208_988_800;
    private const long Era = 1L << 32;

    private static Task<long>? _running;

    public const string PublicServer = "pool.ntp.org";

    /// <summary>Name of the time server. Empty asks none: only a game in a window sets it.</summary>
    public static string Server { get; set; } = "";

    /// <summary>How long an answer may take before the device's clock stands in. The login waits for less and takes the answer over when it comes.</summary>
    public static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(3);

    /// <summary>The device's own clock, in Unix seconds.</summary>
    internal static Func<long> DeviceTime { get; set; } = static () => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>Unix seconds. Never fails; a second call during a query shares its answer.</summary>
    public static Task<long> NTPRequest() => _running is { IsCompleted: false } ? _running : _running = Query(Server, Port);

    /// <summary>None when no server answers.</summary>
    public static Task<long?> AskAsync() => Server == "" ? Task.FromResult<long?>(null) : TryQuery(Server, Port);

    internal static async Task<long> Query(string server, int port)
    {
        if (server == "")
        {
            return DeviceTime();
        }

        if (await TryQuery(server, port) is not { } time)
        {
            time = DeviceTime();
            Log.Info("NTP::ConnectingErr");
        }

        Log.Info($"NTP::TIME_GET::{DateTimeOffset.FromUnixTimeSeconds(time).ToFileTime()}");
        return time;
    }

    private static async Task<long?> TryQuery(string server, int port)
    {
        var query = Task.Run(() => Ask(server, port));
        Log.Info("NTP::Thread is started.");
        try
        {
            var time = await query;
            Log.Info("NTP::Success");
            return time;
        }
        catch (Exception failure) when (failure is SocketException or OperationCanceledException or InvalidDataException)
        {
            Log.Info("NTP::CNCT_ERR");
            Log.Info($"No time from the time server: {failure.Message}");
            return null;
        }
    }

    private static async Task<long> Ask(string server, int port)
    {
        using var limit = new CancellationTokenSource(Patience);
        using var socket = new UdpClient(AddressFamily.InterNetwork);
        var addresses = await Dns.GetHostAddressesAsync(server, AddressFamily.InterNetwork, limit.Token);
        var request = new byte[DatagramSize];
        request[0] = 0x0B; // version 1, client

        // Connected, the socket takes answers from nobody else.
        socket.Connect(new IPEndPoint(addresses[0], port));
        await socket.SendAsync(request, limit.Token);
        var answer = (await socket.ReceiveAsync(limit.Token)).Buffer;
        return Read(answer);
    }

    /// <summary>The whole seconds at which the server sent its answer; their fraction is dropped.</summary>
    internal static long Read(ReadOnlySpan<byte> answer)
    {
        var seconds = answer.Length >= DatagramSize ? BinaryPrimitives.ReadUInt32BigEndian(answer[TransmitSeconds..]) : 0;
        if (seconds == 0)
        {
            throw new InvalidDataException("the answer holds no time");
        }

        // The count begins again in 2036: what would lie before 1970 belongs to the next round.
        return seconds - From1900To1970 + (seconds < From1900To1970 ? Era : 0);
    }
}
