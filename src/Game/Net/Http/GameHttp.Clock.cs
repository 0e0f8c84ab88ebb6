using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>The server-corrected clock, by which the whole game reckons, with a server or without.</summary>
[SuppressMessage("Design", "CA1001", Justification = "One instance lives as long as the program.")]
public sealed partial class GameHttp
{
    private long _serverUnixTime;
    private double _atStartTime;

    /// <summary>Unix seconds. Stands still within a frame.</summary>
    public long UtcNowSeconds => _serverUnixTime + (long)(GameTime.RealNow - _atStartTime);

    public void UpdateServerTime(long serverTime)
    {
        _serverUnixTime = serverTime;
        _atStartTime = GameTime.RealNow;
    }

    /// <summary>Sets the clock by the time server.</summary>
    public async Task TimeGet() => UpdateServerTime(await NtpWebRequest.NTPRequest());
}
