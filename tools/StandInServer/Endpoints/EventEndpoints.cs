/*
 * Keeps each player's event points and answers the game's questions about them. A finished live
 * comes in through OnLiveFinished, which finds the event with EventOf, works out points from song,
 * rank, boost and deck, and books them with AddPoints. AddPoints only names the reward steps
 * reached; TopView grants them through TakeDueRewards when the player next opens the event. The
 * shared state is one Entry per player and event, made by EntryOf on first use.
 */
using PBAApiEventProgress;
using PBAApiEventTopView;
using PBCommonEvent;
using PBCommonObject;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Event points and their rewards. Made-up players take part in every event.</summary>
public sealed partial class EventEndpoints : EndpointGroup
{
    /// <summary>Share of a song's points that each rank brings: more than all of them from rank B on.</summary>
    private const int PercentPerRank = 40;

    /// <summary>
    /// Up to this id made-up players score the plain base; later events scale it by 60 to 139
    /// percent. With level 10 and id 100 the base is 700 * 10 + 17 = 7017. Event 3 gives 60 + 5100
    /// % 80 = 120 percent, so 8420.
    /// </summary>
    private const int FirstEventOfAll = 2;

    /// <summary>
    /// Leaves out events whose period is missing from the table, which lets MinutesSinceEnd index
    /// that table without a check.
    /// </summary>
    private IEnumerable<EventMasterRecord> Events => Tables.Get<EventMaster>().Records.Values.Where(record => Tables.Get<DatetimeInfoMaster>().Records.ContainsKey(record.DatetimeInfoId));

    /// <summary>What a player has achieved in an event.</summary>
    public static Entry EntryOf(ServerPlayer player, int eventId)
    {
        var entries = player.State<Entries>();
        entries.TryAdd(eventId, new Entry());
        return entries[eventId];
    }

    public PBAApiEventProgressResp Progress(ServerPlayer player, PBAApiEventProgressReq request)
    {
        var points = EntryOf(player, request.EventId).Points;
        return new()
        {
            EventProgressResult = IsAggregating(request.EventId) ? EventProgressResult.ErrAggregate : EventProgressResult.Success,
            EventRank = RankOf(player, request.EventId),
            EventPoint = points,
            EventPointTotal = points,
            EventPointRewardList = { StatesOf(player, request.EventId) },
        };
    }

    public PBAApiEventTopViewResp TopView(ServerPlayer player, PBAApiEventTopViewReq request)
    {
        if (!Tables.Get<EventMaster>().Records.TryGetValue(request.EventId, out var record))
        {
            return new() { EventTopViewResult = EventTopViewResult.ErrNoOpen };
        }

        var entry = EntryOf(player, record.EventId);
        var response = new PBAApiEventTopViewResp
        {
            EventTopViewResult = IsAggregating(record.EventId) ? EventTopViewResult.ErrAggregate : EventTopViewResult.Success,
            EventRank = RankOf(player, record.EventId),
            EventPoint = entry.Points,
            EventPointTotal = entry.Points,
        };
        // Granted on the first visit alone; HasVisited is set just below even when the event has
        // no start reward.
        if (!entry.HasVisited && record.StartComIdType != ComIdType.Invalid)
        {
            response.StartRewardCOList.Add(player.Grant(record.StartComIdType, record.StartComId, record.StartComCount));
        }

        entry.HasVisited = true;
        // TakeDueRewards marks the steps as paid, so it has to run before StatesOf, which then
        // lists them as Recved.
        response.PointRewardCOList.Add(TakeDueRewards(player, record.EventId).Select(player.Grant));
        response.EventPointRewardList.Add(StatesOf(player, record.EventId));
        return response;
    }

    /// <summary>The event for which a live counts that began at this time. It may end later, until the places are added up.</summary>
    internal int? EventOf(long begin) =>
        Events.Where(record => Tables.IsOpen(record.DatetimeInfoId, begin) && MinutesSinceEnd(record) < record.AggregatedMin).MaxBy(record => record.EventId)?.EventId;

    /// <summary>Returns the reward steps that the new points have reached.</summary>
    internal List<int> AddPoints(ServerPlayer player, int eventId, int points)
    {
        // The old total is read first to tell new steps from old: going from 900 to 1100 returns a
        // step at 1000 but not one at 900.
        var before = EntryOf(player, eventId).Points;
        EntryOf(player, eventId).Points += points;
        return [.. ReachedSteps(player, eventId).Where(step => step.EventPoint > before).Select(step => step.EventPointRewardSeq)];
    }

    /// <summary>Made-up players have points without having earned them, and not always the same ones are ahead.</summary>
    private static int ScoreOf(ServerPlayer player, int eventId) => player.IsMadeUp
        ? (700 * player.Level + (int)(player.Id % 83)) * (eventId <= FirstEventOfAll ? 100 : 60 + (int)(player.Id * eventId * 17 % 80)) / 100
        : EntryOf(player, eventId).Points;

    protected internal override void OnLiveFinished(FinishedLive live)
    {
        // The time the room was made decides on event, song and card bonuses, not the time the
        // live ended.
        var (result, begin) = (live.Result, live.Room.CreatedAt);
        if (EventOf(begin) is not { } id)
        {
            return;
        }

        // A rank id of 0 counts as 1. A song worth 100 points brings 40 at rank id 1 and 120 at
        // rank id 3; integer division drops the rest.
        result.AddEventPointBase = PointsOf(id, live.Room.SongId, begin) * PercentPerRank * Math.Max(1, result.ScoreRankId) / 100;
        // Bonuses add up instead of multiplying: two cards that each add a tenth of One make 1.2
        // times One, not 1.21.
        var deckRate = TableRate.One + live.Seat.Describe().LivePlayerCardList.Sum(card => BonusOf(id, card.CardInfoId, card.LimitBreakLevel, begin));
        result.AddEventPoint = (int)(result.AddEventPointBase * Tables.Get<BoostRateMaster>().GetEventPointRate(result.UseBoostPoint) * deckRate / TableRate.One);
        result.EventPointRewardSeqList.Add(AddPoints(live.Player, id, result.AddEventPoint));
        (result.EventId, result.EventPoint) = (id, EntryOf(live.Player, id).Points);
    }

    /// <summary>The rewards of the steps that the player has reached since the last call.</summary>
    private List<CommonObject> TakeDueRewards(ServerPlayer player, int eventId) =>
        [.. ReachedSteps(player, eventId).Where(step => EntryOf(player, eventId).PaidSteps.Add(step.EventPointRewardSeq)).SelectMany(RewardsOf)];

    /// <summary>
    /// Rewards of type Invalid drop out; a story id of 0 is turned into Invalid for the same
    /// filter.
    /// </summary>
    private static IEnumerable<CommonObject> RewardsOf(EventPointRewardMasterRecord step) => new[]
    {
        PresentBox.Reward(step.RewardStoryInfoId == 0 ? ComIdType.Invalid : ComIdType.Story, step.RewardStoryInfoId, 1),
        PresentBox.Reward(step.RewardComIdType1, step.RewardComId1, step.RewardComCount1),
        PresentBox.Reward(step.RewardComIdType2, step.RewardComId2, step.RewardComCount2),
    }.Where(reward => reward.ComIdType != ComIdType.Invalid);

    /// <summary>What the event's table says about a song, or else the song's own.</summary>
    private int PointsOf(int eventId, int songId, long time) =>
        Tables.Get<EventSongMaster>().Records.GetValueOrDefault(eventId)?.GetValueOrDefault(songId) is { EventPointBase: not 0 } song
            && song.EnableStartDateTime.ToUnixTimeSeconds() < time && time < song.EnableEndDateTime.ToUnixTimeSeconds()
            ? song.EventPointBase
            : Tables.Get<SongInfoMaster>().Records.GetValueOrDefault(songId, SongInfoMasterRecord.Empty).EventPointBase;

    /// <summary>What a card adds to the deck's rate, in thousandths.</summary>
    private int BonusOf(int eventId, int cardId, int limitBreakLevel, long time)
    {
        if (Tables.Get<EventCardMaster>().Records.GetValueOrDefault(eventId)?.GetValueOrDefault(cardId) is not { } card || time <= card.EnableStartDateTime.ToUnixTimeSeconds() || time >= card.EnableEndDateTime.ToUnixTimeSeconds())
        {
            return 0;
        }

        // The index is the limit break level, held to 0 to 5, so level 7 takes RateValue5. One is
        // taken off because the caller adds the bonuses to One.
        int[] rates = [card.RateValue, card.RateValue1, card.RateValue2, card.RateValue3, card.RateValue4, card.RateValue5];
        return rates[Math.Clamp(limitBreakLevel, 0, rates.Length - 1)] - TableRate.One;
    }

    /// <summary>
    /// Runs anew at each enumeration, so it sees the points and Prime time of that moment. Prime
    /// steps count only while Prime lasts, and an event without steps gives an empty sequence.
    /// </summary>
    private IEnumerable<EventPointRewardMasterRecord> ReachedSteps(ServerPlayer player, int eventId) =>
        (Tables.Get<EventPointRewardMaster>().Records.GetValueOrDefault(eventId)?.Values ?? [])
            .Where(step => step.EventPoint <= EntryOf(player, eventId).Points && (!step.PrimeFlag || player.PrimeEndAt > Now));

    private IEnumerable<EventPointRewardInfo> StatesOf(ServerPlayer player, int eventId) => ReachedSteps(player, eventId).Select(step => new EventPointRewardInfo
    {
        EventPointRewardSeq = step.EventPointRewardSeq,
        EventPointRewardStatus = EntryOf(player, eventId).PaidSteps.Contains(step.EventPointRewardSeq) ? EventPointRewardStatus.Recved : EventPointRewardStatus.RecvEnable,
        RecvLimitDt = ServerDateTime.NoLimitDateTime,
    });

    /// <summary>
    /// Negative while the event still runs; EventOf relies on that to let running events pass its
    /// limit.
    /// </summary>
    private double MinutesSinceEnd(EventMasterRecord record) => (Now - Tables.Get<DatetimeInfoMaster>().Records[record.DatetimeInfoId].EndDt.ToUnixTimeSeconds()) / 60.0;

    /// <summary>
    /// With AggregatedMin at 30 this holds from the end up to, but not including, 30 minutes later.
    /// </summary>
    private bool IsAggregating(int eventId) => Events.Any(record => record.EventId == eventId && MinutesSinceEnd(record) is >= 0 and var minutes && minutes < record.AggregatedMin);

    [Kept("events")]
    private sealed class Entries : Dictionary<int, Entry>;

    public sealed class Entry
    {
        public int Points { get; set; }

        public bool HasVisited { get; set; }

        public bool IsSettled { get; set; }

        /// <summary>
        /// Sequence numbers of the steps already granted. Add returns false for a known one, which
        /// is what keeps TakeDueRewards from paying twice.
        /// </summary>
        public HashSet<int> PaidSteps { get; } = [];
    }
}
