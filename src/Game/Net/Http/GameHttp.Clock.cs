using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>The server-corrected clock, by which the whole game reckons, with a server or without.</summary>
[SuppressMessage("Design", "CA1001", Justification = "One instance lives as long as the program.")]
public sealed partial class GameHttp
{
    /// <summary>When the device's clock has run further ahead than this, it was set, or the machine was halted unnoticed.</summary>
    private const double MostSecondsAhead = 60;

    private long _serverUnixTime;
    private long _deviceUnixTime;
    private double _atStartTime;
    private double _asksAgainAt;

    /// <summary>Unix seconds. Stands still within a frame.</summary>
    public long UtcNowSeconds => _serverUnixTime + (long)PassedSeconds;

    private double PassedSeconds => GameTime.RealNow + GameTime.Slept - _atStartTime;

    public void UpdateServerTime(long serverTime)
    {
        _serverUnixTime = serverTime;
        _deviceUnixTime = NtpWebRequest.DeviceTime();
        _atStartTime = GameTime.RealNow + GameTime.Slept;
    }

    /// <summary>Sets the clock by the time server.</summary>
    public async Task TimeGet() => UpdateServerTime(await NtpWebRequest.NTPRequest());

    /// <summary>A night of sleep counts, and a clock that was set by hand moves nothing: only the time server can tell what it means.</summary>
    protected override void OnUpdate()
    {
        if (NtpWebRequest.DeviceTime() - _deviceUnixTime > PassedSeconds + MostSecondsAhead && GameTime.RealNow >= _asksAgainAt)
        {
            _asksAgainAt = GameTime.RealNow + MostSecondsAhead;
            AskAgainAsync().Forget("Asking for the time again");
        }
    }

    private async Task AskAgainAsync()
    {
        if (await NtpWebRequest.AskAsync() is { } time)
        {
            UpdateServerTime(time);
        }
    }
}
