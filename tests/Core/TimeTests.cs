/*
 * Checks the rules for server times: which ends a period includes, what 0 and null mean as limits,
 * how game days are counted and how extreme dates are converted. The constructor resets the loop,
 * so the game clock starts afresh for each case. No text tables are filled here, which is why
 * formatted times come out as text ids.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay;
using Xunit;
using static Vay.ServerDateTime;

namespace Tempolane.Tests.Core;

public class TimeTests
{
    public TimeTests() => Loop.Reset();

    /// <summary>
    /// An end of 0 means no limit, and NoLimitDateTime stays unlimited even when now lies beyond
    /// it. With 59 seconds left and minutes as the smallest unit, the minute text is still used,
    /// not the expired one.
    /// </summary>
    [Theory]
    [InlineData(NoLimitDateTime + 5, 0, "TimeNoLimit")]
    [InlineData(NoLimitDateTime + 5, NoLimitDateTime, "TimeNoLimit")]
    [InlineData(1000, 999, "TimeExpired")]
    [InlineData(1000, 1059, "RemainMinutesFormat")]
    public void Without_tables_a_time_shows_the_id_of_its_text(long now, long end, string expected) =>
        Assert.Equal("TXT_UI@General_" + expected, GetRemainingTimeString(now, end, TimeUnitDisp.Day, TimeUnitDisp.Minute));

    [Fact]
    public void Periods_include_their_ends_as_their_callers_expect()
    {
        // Moves the clock to 100.5 seconds; UtcNowSeconds drops the fraction.
        Loop.Current.RunFrame(100.5);
        Assert.Equal(100, UtcNowSeconds);
        Assert.Equal((true, true, false, true), (IsBetween(100, 100), IsBetween(0, 0), IsBetween(101, 0), IsNotYet(101)));
        // A time expires only after its last second: at 100 an end of 100 still holds and 99 is
        // over, while 0 does not expire.
        Assert.Equal((false, true, false), (IsExpired(100), IsExpired(99), IsExpired(0)));
        var at = new DateTimeOffset(2024, 4, 1, 0, 0, 0, TimeSpan.Zero);
        // Unlike IsBetween, CheckPeriod includes the start but not the end. A null limit is open.
        Assert.Equal((true, false, true), (TimeUtils.CheckPeriod(at, at.AddSeconds(1), at), TimeUtils.CheckPeriod(null, at, at), TimeUtils.CheckPeriod(null, null)));
        Assert.Equal(new DateTimeOffset(1970, 1, 1, 9, 0, 0, TimeSpan.FromHours(9)), ToAppDateTime(0));
    }

    /// <summary>
    /// The second count has its day begin at 05:00, so 04:59 to 05:00 adds a morning but no
    /// midnight. An end before its start gives 0. The 400 days from January 2024 to February 2025
    /// are capped at the limit of 365, which is also the answer for a null date.
    /// </summary>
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
        // The first and last representable moments leave no room for a shift between time zones,
        // so converting them must neither throw nor move them to the other side of now.
        foreach (var open in new[] { DateTimeOffset.MinValue, DateTimeOffset.MaxValue })
        {
            Assert.Equal(open == DateTimeOffset.MaxValue, TimeUtils.ToAppDto(open) > DateTimeOffset.UtcNow);
            Assert.Equal(open == DateTimeOffset.MaxValue, TimeUtils.ToSpecialAcrossDayAppDto(open) > DateTimeOffset.UtcNow);
            Assert.Equal(open, TimeUtils.ToAppDto(open));
        }

        Assert.Equal("0001", ToUtcDateTime(long.MinValue).ToString("yyyy", CultureInfo.InvariantCulture));
    }
}
