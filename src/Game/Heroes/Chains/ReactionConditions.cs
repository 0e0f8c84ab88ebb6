/*
 * Takes one snapshot of the clock, the event and the player's birthday in Now, and tests master
 * records against it in Hold. A record holds only if its season, daily hours, special id and dated
 * period all agree. A period with an empty bound, or a date id of 0, restricts nothing.
 */
using System.Globalization;

namespace Vay;

/// <summary>The moment for which a hero's chains are chosen, and whether a condition holds in it.</summary>
internal sealed record ReactionConditions(DateTimeOffset AppNow, TimeSpan LocalTimeOfDay, bool IsEventOpen, string Birthday)
{
    private const int WhileEventIsOpen = 20001;
    private const int OnBirthday = 30001;

    public static ReactionConditions Now() => new(
        ServerDateTime.AppNow,
        ServerDateTime.LocalNow.TimeOfDay,
        EventModel.GetCurrent() is { IsEmpty: false, Period: EventModel.PeriodType.Open },
        ProfileModel.GetList().Find(profile => profile.IsSelf)?.Avatar.BirthDay ?? "");

    public bool Hold(ReactionConditionMasterRecord condition) =>
        IsInSeason(condition.EveryYearPeriodStart, condition.EveryYearPeriodEnd)
        && IsInHours(condition.EveryDayPeriodStart, condition.EveryDayPeriodEnd)
        && (condition.Id != WhileEventIsOpen || IsEventOpen)
        && (condition.Id != OnBirthday || AppNow.ToString("MM'/'dd", CultureInfo.InvariantCulture) == Birthday)
        && (condition.DatetimeId == 0 || (MasterManager.DatetimeInfoMaster.Records.TryGetValue(condition.DatetimeId, out var period)
            && TimeUtils.CheckPeriod(period.StartDt, period.EndDt, AppNow)));

    /// <summary>Dates are written as "12/24" or "12/24 18:00" and count in the app's present year. A season whose end lies before its start crosses New Year.</summary>
    internal bool IsInSeason(string start, string end)
    {
        if (start.Length == 0 || end.Length == 0)
        {
            return true;
        }

        var (first, last) = (DateOf(start), DateOf(end));
        var (hasBegun, isBeforeEnd) = (first <= AppNow.DateTime, AppNow.DateTime < last);
        // From "12/24" to "01/03" the end lies first, so one bound is enough: 12/30 has begun,
        // 01/02 is before the end, 06/01 is neither. A date that can't be parsed is null, which
        // makes its comparisons false.
        return last < first ? hasBegun || isBeforeEnd : hasBegun && isBeforeEnd;
    }

    internal bool IsInHours(string start, string end) => start.Length == 0 || end.Length == 0 || (Parse(start)?.TimeOfDay <= LocalTimeOfDay && LocalTimeOfDay < Parse(end)?.TimeOfDay);

    private static DateTime? Parse(string text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) ? date : null;

    /// <summary>
    /// In 2024, "12/24" is read as "2024/12/24", at midnight if no time is given. Text that fails
    /// with the year in front is tried as it stands.
    /// </summary>
    private DateTime? DateOf(string text) => Parse($"{AppNow.Year}/{text}") ?? Parse(text);
}
