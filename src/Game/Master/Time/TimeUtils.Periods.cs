namespace Vay;

/// <summary>Times with an offset. The smallest and the greatest date stand for an open start and an open end, and stay what they are.</summary>
public static partial class TimeUtils
{
    public static DateTimeOffset GetCurrentAppDto() => ServerDateTime.AppNow;

    public static DateTimeOffset GetAppDtoFromUnixTime(long unixTime) => ServerDateTime.ToAppDateTime(unixTime);

    /// <summary>The same moment by another clock.</summary>
    public static DateTimeOffset ConvertDtoTimezone(DateTimeOffset dto, double timeZoneDiff)
    {
        var offset = TimeSpan.FromHours(timeZoneDiff);
        var clock = dto.UtcTicks + offset.Ticks;
        return clock < 0 ? DateTimeOffset.MinValue : clock > DateTime.MaxValue.Ticks ? DateTimeOffset.MaxValue : new DateTimeOffset(clock, offset);
    }

    public static DateTimeOffset ToAppDto(DateTimeOffset dto) => ConvertDtoTimezone(dto, ServerDateTime.AppTimeOffsetHours);

    /// <summary>App time, moved so that a game day begins at midnight.</summary>
    public static DateTimeOffset ToSpecialAcrossDayAppDto(DateTimeOffset dto)
    {
        var shift = TimeSpan.FromHours(ServerDateTime.AcrossDayOffsetHours);
        return dto.UtcTicks < shift.Ticks ? DateTimeOffset.MinValue : ToAppDto(dto.ToUniversalTime() - shift);
    }

    /// <summary>The start belongs to the period, the end does not.</summary>
    public static bool CheckPeriod(DateTimeOffset? startDate, DateTimeOffset? endDate, DateTimeOffset? currentDate = null)
    {
        var current = currentDate ?? ServerDateTime.UtcNow;
        return (startDate ?? DateTimeOffset.MinValue) <= current && current < (endDate ?? DateTimeOffset.MaxValue);
    }

    public static bool CheckIsPast(DateTimeOffset dto) => dto <= ServerDateTime.UtcNow;

    /// <summary>How many midnights of app time lie after the start and up to the end.</summary>
    public static int GetAcrossDaysCountMidnight(DateTimeOffset? startDate, DateTimeOffset? endDate, int maxCount) =>
        CountDays(startDate, endDate, ServerDateTime.AppTimeOffsetHours, maxCount);

    /// <summary>The same for game days, which begin at five in the morning.</summary>
    public static int GetAcrossDaysCountNotMidnight(DateTimeOffset? startDate, DateTimeOffset? endDate, int maxCount) =>
        CountDays(startDate, endDate, ServerDateTime.AppTimeOffsetHours - ServerDateTime.AcrossDayOffsetHours, maxCount);

    public static long ParseToUnix(string dateTimeStr, double timeZoneOffsetHours) => ParseToDateTime(dateTimeStr, timeZoneOffsetHours).ToUnixTimeSeconds();

    private static int CountDays(DateTimeOffset? start, DateTimeOffset? end, double offsetHours, int maxCount)
    {
        return (int)Math.Clamp(Day(end ?? DateTimeOffset.MaxValue) - Day(start ?? DateTimeOffset.MinValue), 0, maxCount);

        long Day(DateTimeOffset dto) => (dto.UtcTicks + TimeSpan.FromHours(offsetHours).Ticks) / TimeSpan.TicksPerDay;
    }
}
