namespace Vay.Network;

/// <summary>How the game API is reached.</summary>
public sealed class GameHttpSetting
{
    /// <summary>The <see cref="ResponseTimeout"/> of a new setting.</summary>
    internal static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>Only scheme, host and port count: the endpoints' paths begin at the root.</summary>
    public string Uri { get; set; } = "";

    /// <summary>Bounds a whole attempt, from connecting to the last byte of the answer.</summary>
    public TimeSpan ResponseTimeout { get; set; } = Patience;

    public TimeSpan KeepAliveInterval { get; set; } = TimeSpan.FromSeconds(30);

    public TimeSpan ConnectTimeout { get; set; } = TimeSpan.FromSeconds(5);

    public TimeSpan SendTimeout { get; set; } = TimeSpan.FromSeconds(5);

    public int ReceiveBufferSize { get; set; } = 8192;
}
