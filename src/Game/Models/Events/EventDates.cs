namespace Vay;

/// <summary>Reckons with the dates of events.</summary>
internal static class EventDates
{
    /// <summary>Moves a date by minutes. A missing date, which is the smallest one, can be moved as well: nothing lies before it.</summary>
    public static DateTimeOffset Shift(this DateTimeOffset date, long minutes)
    {
        var ticks = date.Ticks + minutes * TimeSpan.TicksPerMinute;
        if (ticks < DateTimeOffset.MinValue.Ticks + TimeSpan.TicksPerDay)
        {
            return DateTimeOffset.MinValue;
        }

        return ticks > DateTimeOffset.MaxValue.Ticks - TimeSpan.TicksPerDay ? DateTimeOffset.MaxValue : date.AddMinutes(minutes);
    }

    /// <summary>What is open goes before what is still to come, and that before what has ended; of two alike the greater id counts.</summary>
    public static T? PickCurrent<T>(IEnumerable<T> candidates, Func<T, (EventModel.PeriodType Period, int Id)> describe)
        where T : class
    {
        T? best = null;
        var (bestPeriod, bestId) = (EventModel.PeriodType.Over, 0);
        foreach (var candidate in candidates)
        {
            var (period, id) = describe(candidate);
            if (period < bestPeriod || (period == bestPeriod && period != EventModel.PeriodType.Over && id > bestId))
            {
                (best, bestPeriod, bestId) = (candidate, period, id);
            }
        }

        return best;
    }
}
