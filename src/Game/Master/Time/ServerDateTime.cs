using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>
/// The time by which the whole game reckons, in Unix seconds. It is set from outside at the start and at login, and runs on
/// the program's own counter in between, so that nobody gains a day by changing the device's clock.
/// </summary>
public static partial class ServerDateTime
{
    /// <summary>Offset of app time, in which the game's days begin, from UTC.</summary>
    public const double AppTimeOffsetHours = 9;

    /// <summary>Offset in which the tables write their dates.</summary>
    public const double MasterDataTimeOffsetHours = 9;

    /// <summary>The hour of app time at which a game day begins.</summary>
    public const double AcrossDayOffsetHours = 5;

    public const int AppTimeOffsetSeconds = 32400;

    /// <summary>An end that means no limit.</summary>
    public const long NoLimitDateTime = 4102412400;

    private static readonly long Earliest = DateTimeOffset.MinValue.ToUnixTimeSeconds();
    private static readonly long Latest = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    /// <summary>Stands still within a frame.</summary>
    public static long UtcNowSeconds => GameHttp.Exists ? GameHttp.I.UtcNowSeconds : (long)GameTime.RealNow;

    public static DateTimeOffset UtcNow => ToUtcDateTime(UtcNowSeconds);

    public static DateTimeOffset LocalNow => ToLocalDateTime(UtcNowSeconds);

    public static DateTimeOffset AppNow => ToAppDateTime(UtcNowSeconds);

    public static DateTimeOffset ToUtcDateTime(long time) => DateTimeOffset.FromUnixTimeSeconds(Math.Clamp(time, Earliest, Latest));

    public static DateTimeOffset ToLocalDateTime(long time) => ToUtcDateTime(time).ToLocalTime();

    public static DateTimeOffset ToAppDateTime(long time) => TimeUtils.ConvertDtoTimezone(ToUtcDateTime(time), AppTimeOffsetHours);

    /// <summary>A time that is not marked as UTC counts as the device's.</summary>
    public static long ToUnixTimeSeconds(DateTime dateTime) => new DateTimeOffset(dateTime.ToUniversalTime()).ToUnixTimeSeconds();

    public static long ToAppTimeSeconds(long utcSeconds) => utcSeconds + AppTimeOffsetSeconds;

    public static bool IsNotYet(long start) => start != 0 && UtcNowSeconds < start;

    public static bool IsExpired(long end) => end != 0 && end < UtcNowSeconds;

    /// <summary>Both ends belong to the period; 0 stands for an open one.</summary>
    public static bool IsBetween(long start, long end) => !IsNotYet(start) && !IsExpired(end);

    public static long GetRemainingSeconds(long now, long end) => Math.Max(0, end - now);

    public static TimeSpan GetRemainingTimeSpan(long end) => GetRemainingTimeSpan(UtcNowSeconds, end);

    public static TimeSpan GetRemainingTimeSpan(long now, long end) => TimeSpan.FromSeconds(GetRemainingSeconds(now, end));

    public static TimeSpan GetPassedTimeSpan(long start) => GetPassedTimeSpan(UtcNowSeconds, start);

    public static TimeSpan GetPassedTimeSpan(long now, long start) => TimeSpan.FromSeconds(Math.Max(0, now - start));
}
