namespace Vay;

/// <summary>What a card is worth for an event.</summary>
public sealed partial class CardModel
{
    /// <summary>
    /// Whether the card earns more for an event now, or at any time, and how much at its limit break level or at its highest.
    /// </summary>
    public bool IsEventSlayer(EventModel eventModel, out float slayerRate, bool isEventBonusMax = false, bool alltime = false)
    {
        slayerRate = EventModel.DefaultSlayerRate;
        if (!eventModel.CardInfoList.TryGetValue(id, out var bonus))
        {
            return false;
        }

        var now = ServerDateTime.AppNow;
        if (!alltime && (bonus.EnableStart >= now || now >= bonus.EnableEnd))
        {
            return false;
        }

        // Events know the levels up to 5; a card that can go further is worth most at the last of them.
        var level = isEventBonusMax ? Math.Min(LimitBreakLevelMax, bonus.Rates.Count - 1) : limitBreakLevel;
        slayerRate = bonus.Rates.GetValueOrDefault(level, EventModel.DefaultSlayerRate);
        return true;
    }

    public bool IsCurrentEventSlayer(out float slayerRate, bool alltime = false)
        => IsEventSlayer(EventModel.GetCurrent(), out slayerRate, isEventBonusMax: false, alltime);

    public float GetEventSlayerRate(EventModel eventModel, bool alltime = false)
    {
        IsEventSlayer(eventModel, out var slayerRate, isEventBonusMax: false, alltime);
        return slayerRate;
    }

    public float GetEventSlayerRate(int eventId, bool alltime = false) => GetEventSlayerRate(EventModel.Get(eventId), alltime);

    public float GetCurrentEventSlayerRate() => GetEventSlayerRate(EventModel.GetCurrent());

    public int GetEventCardPower(EventModel eventModel) => (int)(GetEventSlayerRate(eventModel) * CardPower);

    public int GetEventCardPower(int eventId) => GetEventCardPower(EventModel.Get(eventId));

    public int GetCurrentEventCardPower() => GetEventCardPower(EventModel.GetCurrent());
}
