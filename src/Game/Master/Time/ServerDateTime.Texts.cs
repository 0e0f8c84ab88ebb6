using System.Globalization;

namespace Vay;

/// <summary>Dates, remaining and passed times as players read them.</summary>
public static partial class ServerDateTime
{
    public const string TextIdDateFormatDayMonth = "TXT_UI@General_DateFormat_DayMonth";
    public const string TextIdDateFormatDayMonthYear = "TXT_UI@General_DateFormat_DayMonthYear";
    public const string TextIdDateFormatDayMonthYearHourMinute = "TXT_UI@General_DateFormat_DayMonthYearHourMin";
    public const string TextIdDateFormatDayMonthYearHourMinuteSecond = "TXT_UI@General_DateFormat_DayMonthYearHourMinSec";
    public const string TextIdDateFormatDayMonthHourMinute = "TXT_UI@General_DateFormat_DayMonthHourMin";
    public const string TextIdNoLimit = "TXT_UI@General_TimeNoLimit";
    public const string TextIdExpired = "TXT_UI@General_TimeExpired";
    public const string TextIdRemainWeekFormat = "TXT_UI@General_RemainWeeksFormat";
    public const string TextIdRemainDayFormat = "TXT_UI@General_RemainDaysFormat";
    public const string TextIdRemainHourFormat = "TXT_UI@General_RemainHoursFormat";
    public const string TextIdRemainMinuteFormat = "TXT_UI@General_RemainMinutesFormat";
    public const string TextIdRemainSecondFormat = "TXT_UI@General_RemainSecondsFormat";
    public const string TextIdPassedDayFormat = "TXT_UI@General_DaysAgoFormat";
    public const string TextIdPassedHourFormat = "TXT_UI@General_HoursAgoFormat";
    public const string TextIdPassedMinuteFormat = "TXT_UI@General_MinutesAgoFormat";

    /// <summary>The largest and the smallest unit that a remaining time may be told in.</summary>
    public enum TimeUnitDisp { Second, Minute, Hour, Day, Week }

    /// <summary>In the language of the texts: the system's would write other names of months, or count other years.</summary>
    public static string ToLocalDateTimeString(long time, string format)
    {
        var local = ToLocalDateTime(time);
        try
        {
            return local.ToString(format, CultureInfo.InvariantCulture);
        }
        catch (FormatException)
        {
            // A pattern is a text like any other: a slip in it must not take a screen down.
            return local.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        }
    }

    public static string ToLocalDateTimeStringDayMonth(long time) => ByText(time, TextIdDateFormatDayMonth);

    public static string ToLocalDateTimeStringDayMonthYear(long time) => ByText(time, TextIdDateFormatDayMonthYear);

    public static string ToLocalDateTimeStringDayMonthYearHourMinute(long time) => ByText(time, TextIdDateFormatDayMonthYearHourMinute);

    public static string ToLocalDateTimeStringDayMonthYearHourMinuteSecond(long time) => ByText(time, TextIdDateFormatDayMonthYearHourMinuteSecond);

    public static string ToLocalDateTimeStringDayMonthHourMinute(long time) => ByText(time, TextIdDateFormatDayMonthHourMinute);

    /// <summary>The first and the last day, both with their years unless each is this one: a single year would seem to count for both.</summary>
    public static string ToLocalPeriodString(long start, long end)
    {
        Func<long, string> day = IsThisYear(start) && IsThisYear(end) ? ToLocalDateTimeStringDayMonth : ToLocalDateTimeStringDayMonthYear;
        return $"{day(start)} – {day(end)}";
    }

    /// <summary>Day and time, with the year when that is not this one.</summary>
    public static string ToLocalMinuteString(long time) => IsThisYear(time) ? ToLocalDateTimeStringDayMonthHourMinute(time) : ToLocalDateTimeStringDayMonthYearHourMinute(time);

    public static string GetRemainingTimeStringDayToMinute(long end) => GetRemainingTimeString(end, TimeUnitDisp.Day, TimeUnitDisp.Minute);

    public static string GetRemainingTimeStringDayToSecond(long end) => GetRemainingTimeString(end, TimeUnitDisp.Day, TimeUnitDisp.Second);

    public static string GetRemainingTimeString(long end, TimeUnitDisp maxDisp, TimeUnitDisp minDisp) => GetRemainingTimeString(UtcNowSeconds, end, maxDisp, minDisp);

    /// <summary>The largest unit that is full, from <paramref name="maxDisp"/> down; below <paramref name="minDisp"/> it stays at 0 of that unit.</summary>
    public static string GetRemainingTimeString(long now, long end, TimeUnitDisp maxDisp, TimeUnitDisp minDisp)
    {
        if (end is 0 or NoLimitDateTime)
        {
            return MasterManager.GetText(TextIdNoLimit);
        }

        if (end < now)
        {
            return MasterManager.GetText(TextIdExpired);
        }

        var left = end - now;
        minDisp = minDisp < maxDisp ? minDisp : maxDisp;
        var unit = maxDisp is >= TimeUnitDisp.Minute and <= TimeUnitDisp.Week ? maxDisp : TimeUnitDisp.Second;
        for (; unit > TimeUnitDisp.Second; unit--)
        {
            var (format, length) = Unit(unit);
            var full = left / length;
            if (full >= 1 || minDisp >= unit)
            {
                // A begun week counts as one more: a full one reads as two.
                return Fill(format, unit == TimeUnitDisp.Week && full >= 1 ? full + 1 : full);
            }
        }

        return Fill(TextIdRemainSecondFormat, left);
    }

    public static string GetPassedTimeString(long start, int maxDays) => GetPassedTimeString(UtcNowSeconds, start, maxDays);

    /// <summary>Days, hours or minutes ago, rounded; the date itself when it is longer ago than <paramref name="maxDays"/>.</summary>
    public static string GetPassedTimeString(long now, long start, int maxDays)
    {
        var passed = GetPassedTimeSpan(now, start);
        var days = (long)Math.Round(passed.TotalDays);
        if (days > maxDays)
        {
            return ToLocalDateTimeStringDayMonthYear(start);
        }

        if (days >= 1)
        {
            return Fill(TextIdPassedDayFormat, days);
        }

        var hours = (long)Math.Round(passed.TotalHours);
        return hours >= 1 ? Fill(TextIdPassedHourFormat, hours) : Fill(TextIdPassedMinuteFormat, (long)Math.Round(passed.TotalMinutes));
    }

    private static bool IsThisYear(long time) => ToLocalDateTime(time).Year == ToLocalDateTime(UtcNowSeconds).Year;

    // A missing pattern shows by its id, as every missing text does.
    private static string ByText(long time, string textId) => MasterManager.GetText(textId) is var format && format != textId ? ToLocalDateTimeString(time, format) : textId;

    private static (string Format, long Seconds) Unit(TimeUnitDisp unit) => unit switch
    {
        TimeUnitDisp.Week => (TextIdRemainWeekFormat, 7 * 86400),
        TimeUnitDisp.Day => (TextIdRemainDayFormat, 86400),
        TimeUnitDisp.Hour => (TextIdRemainHourFormat, 3600),
        _ => (TextIdRemainMinuteFormat, 60),
    };

    private static string Fill(string textId, long number) => MasterManager.GetText(textId).Replace("{0}", number.ToString(CultureInfo.InvariantCulture));
}
