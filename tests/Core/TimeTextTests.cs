/*
 * Checks the wording of remaining times, passed times, periods and dates once text tables are
 * present. The constructor puts short formats into the text table, such as w{0} for weeks, so that
 * an expected string shows both the chosen unit and its number. The cases then walk along the
 * borders between units, where rounding and the allowed range decide the result.
 */
using System.Globalization;
using Tempolane.Tests.Models;
using Xunit;
using static Vay.ServerDateTime;

namespace Tempolane.Tests.Core;

public sealed class TimeTextTests : ModelsFixture
{
    private const int Hour = 3600;
    private const int Day = 86400;

    /// <summary>Noon where the tests run, so that days before and after have the dates that one expects.</summary>
    private static readonly long Noon1970 = ToUnixTimeSeconds(new DateTime(1970, 3, 12, 12, 0, 0, DateTimeKind.Local));

    /// <summary>
    /// The minute text ends in a lone closing brace, which string.Format would reject with a
    /// FormatException, so the number has to be filled in without it.
    /// </summary>
    public TimeTextTests() => Put("TextUiTable", string.Join(',', new[]
    {
        (TextIdRemainWeekFormat, "w{0}"), (TextIdRemainDayFormat, "d{0}"), (TextIdRemainHourFormat, "h{0}"), (TextIdRemainMinuteFormat, "m{0}"), (TextIdRemainSecondFormat, "s{0}"),
        (TextIdPassedDayFormat, "{0} days"), (TextIdPassedHourFormat, "{0} hours"), (TextIdPassedMinuteFormat, "{0} minutes }"), (TextIdDateFormatDayMonthYear, "dd.MM.yyyy"), (TextIdDateFormatDayMonth, "dd.MM."),
    }.Select(text => $$"""{"txId":"{{text.Item1}}","textJa":"{{text.Item2}}"}""")));

    /// <summary>
    /// Days, hours and minutes are cut off, so 6 days and 23 hours give d6. Weeks count the one
    /// that has begun: 7 days give w2 and 14 days w3, but less than a week gives w0 when no smaller
    /// unit is allowed. If min is larger than max, max is used, hence d0 for 5 hours, and an
    /// unknown max falls through to seconds.
    /// </summary>
    [Theory]
    [InlineData(6 * Day + 23 * Hour, TimeUnitDisp.Week, TimeUnitDisp.Second, "d6")]
    [InlineData(7 * Day, TimeUnitDisp.Week, TimeUnitDisp.Second, "w2")]
    [InlineData(14 * Day - 1, TimeUnitDisp.Week, TimeUnitDisp.Second, "w2")]
    [InlineData(14 * Day, TimeUnitDisp.Week, TimeUnitDisp.Second, "w3")]
    [InlineData(5 * Day, TimeUnitDisp.Week, TimeUnitDisp.Week, "w0")]
    [InlineData(59, TimeUnitDisp.Day, TimeUnitDisp.Minute, "m0")]
    [InlineData(59, TimeUnitDisp.Day, TimeUnitDisp.Second, "s59")]
    [InlineData(0, TimeUnitDisp.Day, TimeUnitDisp.Second, "s0")]
    [InlineData(90 * 60, TimeUnitDisp.Minute, TimeUnitDisp.Second, "m90")]
    [InlineData(5 * Hour, TimeUnitDisp.Day, TimeUnitDisp.Week, "d0")]
    [InlineData(5 * Hour, TimeUnitDisp.Day, TimeUnitDisp.Minute, "h5")]
    [InlineData(5 * Hour, (TimeUnitDisp)9, TimeUnitDisp.Second, "s18000")]
    public void Remaining_time_is_told_in_the_allowed_units(long left, TimeUnitDisp max, TimeUnitDisp min, string expected) => Assert.Equal(expected, GetRemainingTimeString(1000, 1000 + left, max, min));

    /// <summary>
    /// Halves round to the even number: 1.5 hours and 2.5 hours both become 2. A time in the future
    /// counts as 0 minutes, and beyond the limit of 7 days the date is written instead.
    /// </summary>
    [Theory]
    [InlineData(-9, "0 minutes }")]
    [InlineData(30 * 60, "30 minutes }")]
    [InlineData(90 * 60, "2 hours")]
    [InlineData(150 * 60, "2 hours")]
    [InlineData(12 * Hour, "12 hours")]
    [InlineData(36 * Hour, "2 days")]
    [InlineData(7 * Day, "7 days")]
    [InlineData(8 * Day, "04.03.1970")]
    public void Passed_time_is_told_in_its_largest_unit(long passed, string expected) => Assert.Equal(expected, GetPassedTimeString(Noon1970, Noon1970 - passed, 7));

    [Fact]
    public void A_period_names_both_years_or_none()
    {
        Assert.Matches(@"^\d\d\.\d\d\. – \d\d\.\d\d\.$", ToLocalPeriodString(UtcNowSeconds, UtcNowSeconds));
        // 366 days lead into another year from any date, whereas 365 could stay within a leap year
        // when counted from the first of January.
        Assert.Matches(@"^\d\d\.\d\d\.\d{4} – \d\d\.\d\d\.\d{4}$", ToLocalPeriodString(UtcNowSeconds, UtcNowSeconds + (366 * Day)));
    }

    [Theory]
    [InlineData("de-DE")]
    [InlineData("th-TH")]
    public void Dates_are_written_in_the_language_of_the_texts(string system)
    {
        // Under the Thai culture the year would come out in the Buddhist calendar, as 2513, and
        // German names the month differently. The culture is put back afterwards so that it does
        // not reach other tests.
        var usual = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new(system);
        try
        {
            Assert.Equal("12 Mar 1970", ToLocalDateTimeString(Noon1970, "d MMM yyyy"));
        }
        finally
        {
            CultureInfo.CurrentCulture = usual;
        }
    }
}
