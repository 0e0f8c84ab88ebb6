using System.Globalization;
using Tempolane.Engine;
using Vay;
using Xunit;
using static Vay.ServerDateTime;

namespace Tempolane.Tests.Core;

public class TimeTests
{
    private const int Minute = 60;
    private const int Hour = 3600;
    private const int Day = 86400;

    public TimeTests() => Loop.Reset();

    // Without tables every text shows by its id, so the ids tell which one was chosen; the numbers need formats.
    private static string Name(string text) => text.Replace("TXT_UI@General_", "");

    [Theory]
    [InlineData(0, TimeUnitDisp.Week, TimeUnitDisp.Second, "TimeExpired", -1)]
    [InlineData(6 * Day + 23 * Hour, TimeUnitDisp.Week, TimeUnitDisp.Second, "RemainDaysFormat", 0)]
    [InlineData(7 * Day, TimeUnitDisp.Week, TimeUnitDisp.Second, "RemainWeeksFormat", 0)]
    [InlineData(59, TimeUnitDisp.Day, TimeUnitDisp.Minute, "RemainMinutesFormat", 0)]
    [InlineData(59, TimeUnitDisp.Day, TimeUnitDisp.Second, "RemainSecondsFormat", 0)]
    [InlineData(5 * Hour, TimeUnitDisp.Day, TimeUnitDisp.Week, "RemainDaysFormat", 0)]
    [InlineData(5 * Hour, TimeUnitDisp.Day, TimeUnitDisp.Minute, "RemainHoursFormat", 0)]
    [InlineData(5 * Hour, (TimeUnitDisp)9, TimeUnitDisp.Second, "RemainSecondsFormat", 0)]
    public void A_remaining_time_is_told_in_the_right_unit(long left, TimeUnitDisp max, TimeUnitDisp min, string expected, int shift) =>
        Assert.Equal(expected, Name(GetRemainingTimeString(1000, 1000 + left + shift, max, min)));

    [Theory]
    [InlineData(0)]
    [InlineData(NoLimitDateTime)]
    public void An_open_end_never_expires(long end) => Assert.Equal("TimeNoLimit", Name(GetRemainingTimeString(NoLimitDateTime + 5, end, TimeUnitDisp.Day, TimeUnitDisp.Minute)));

    [Theory]
    [InlineData(-5, "MinutesAgoFormat")]
    [InlineData(30 * Minute, "MinutesAgoFormat")]
    [InlineData(90 * Minute, "HoursAgoFormat")]
    [InlineData(12 * Hour, "HoursAgoFormat")]
    [InlineData(36 * Hour, "DaysAgoFormat")]
    public void A_passed_time_is_rounded(long passed, string expected) => Assert.Equal(expected, Name(GetPassedTimeString(100 * Day, 100 * Day - passed, 30)));

    [Fact]
    public void Periods_include_their_ends_as_their_callers_expect()
    {
        Loop.Current.RunFrame(100.5);
        Assert.Equal(100, UtcNowSeconds);
        Assert.Equal((true, true, false, true), (IsBetween(100, 100), IsBetween(0, 0), IsBetween(101, 0), IsNotYet(101)));
        Assert.Equal((false, true, false), (IsExpired(100), IsExpired(99), IsExpired(0)));
        var at = new DateTimeOffset(2024, 4, 1, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal((true, false, true), (TimeUtils.CheckPeriod(at, at.AddSeconds(1), at), TimeUtils.CheckPeriod(null, at, at), TimeUtils.CheckPeriod(null, null)));
        Assert.Equal(new DateTimeOffset(1970, 1, 1, 9, 0, 0, TimeSpan.FromHours(9)), ToAppDateTime(0));
    }

    [Theory]
    [InlineData("2024-04-01 23:59:59", "2024-04-02 00:00:00", 1, 0)]
    [InlineData("2024-04-01 00:00:00", "2024-04-01 23:59:59", 0, 1)]
    [InlineData("2024-04-01 04:59:00", "2024-04-01 05:00:00", 0, 1)]
    [InlineData("2024-04-02 05:00:00", "2024-04-01 05:00:00", 0, 0)]
    [InlineData("2024-01-01 00:00:00", "2025-02-04 00:00:00", 365, 365)]
    [InlineData(null, "2025-02-04 00:00:00", 365, 365)]
    [InlineData("2024-01-01 00:00:00", null, 365, 365)]
    public void Game_days_are_counted(string? start, string? end, int midnights, int mornings)
    {
        DateTimeOffset? from = start == null ? null : TimeUtils.ParseToDateTime(start, 9);
        DateTimeOffset? to = end == null ? null : TimeUtils.ParseToDateTime(end, 9);
        Assert.Equal((midnights, mornings), (TimeUtils.GetAcrossDaysCountMidnight(from, to, 365), TimeUtils.GetAcrossDaysCountNotMidnight(from, to, 365)));
    }

    [Fact]
    public void Open_dates_survive_every_clock()
    {
        foreach (var open in new[] { DateTimeOffset.MinValue, DateTimeOffset.MaxValue })
        {
            Assert.Equal(open == DateTimeOffset.MaxValue, TimeUtils.ToAppDto(open) > DateTimeOffset.UtcNow);
            Assert.Equal(open == DateTimeOffset.MaxValue, TimeUtils.ToSpecialAcrossDayAppDto(open) > DateTimeOffset.UtcNow);
            Assert.Equal(open, TimeUtils.ToAppDto(open));
        }

        Assert.Equal("0001", ToUtcDateTime(long.MinValue).ToString("yyyy", CultureInfo.InvariantCulture));
    }
}
