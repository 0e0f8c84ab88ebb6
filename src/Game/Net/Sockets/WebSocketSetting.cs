namespace Vay.Network;

/// <summary>Where a socket connects to and how patient it is.</summary>
public abstract class WebSocketSetting
{
    protected WebSocketSetting(params int[] timedRequests)
    {
        MsgIDsSendTimeout = timedRequests.ToDictionary(id => id, _ => Patience);
        MsgIDsResponseTimeout = timedRequests.ToDictionary(id => id, _ => Patience);
    }

    /// <summary>What the time limits of a new setting start with.</summary>
    internal static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>How long the end of a connection waits for the server's consent.</summary>
    internal static TimeSpan FarewellPatience { get; set; } = TimeSpan.FromSeconds(2);

    /// <summary>The <see cref="KeepAliveTimeout"/> of a new setting.</summary>
    internal static TimeSpan PingPatience { get; set; } = TimeSpan.FromSeconds(15);

    public string Uri { get; set; } = "";

    /// <summary>Connects again by itself after a lost connection.</summary>
    public bool ReConnectOnDisconnect { get; set; }

    public TimeSpan KeepAliveInterval { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>How long the server may leave a ping unanswered. A connection that ended while the machine slept shows it in no other way.</summary>
    public TimeSpan KeepAliveTimeout { get; set; } = PingPatience;

    public TimeSpan ConnectTimeout { get; set; } = Patience;

    public TimeSpan SendTimeout { get; set; } = Patience;

    public TimeSpan ResponseTimeout { get; set; } = Patience;

    /// <summary>Silence after which the server is asked for a sign of life; whole seconds below a minute, 0 for never.</summary>
    public TimeSpan HealthCheckInterval { get; set; }

    /// <summary>A message must be shorter than this.</summary>
    public int ReceiveBufferSize { get; set; } = 8192;

    /// <summary>For single requests, by message id.</summary>
    public Dictionary<int, TimeSpan> MsgIDsSendTimeout { get; set; }

    /// <summary>For single requests, by message id.</summary>
    public Dictionary<int, TimeSpan> MsgIDsResponseTimeout { get; set; }
}

public sealed class HomeWebSocketSetting : WebSocketSetting
{
    public HomeWebSocketSetting()
        : base(101, 103, 105, 107, 109, 111, 113, 115, 117, 201, 203, 205, 207, 209, 211, 301, 303, 305, 307, 309) =>
        ReConnectOnDisconnect = true;
}

public sealed class MatchingWebSocketSetting() : WebSocketSetting(1, 3);

public sealed class LiveWebSocketSetting() : WebSocketSetting(1, 3, 5, 7, 9, 11, 13, 15, 17, 19, 51, 53, 55, 57);
