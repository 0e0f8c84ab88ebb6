using PBAApiEventProgress;
using PBAApiEventTopView;
using PBCommonEvent;
using PBCommonObject;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Event points and their rewards. Made-up players take part in every event, new players have taken part in the past ones.</summary>
public sealed partial class EventEndpoints : EndpointGroup
{
    private const int PointsPerRank = 40;
    private const int EventSongFactor = 2;
    private const int PastEventPoints = 2600;

    private IEnumerable<EventMasterRecord> Events => Tables.Get<EventMaster>().Records.Values;

    /// <summary>What a player has achieved in an event.</summary>
    public static Entry EntryOf(ServerPlayer player, int eventId)
    {
        var entries = player.State<Dictionary<int, Entry>>();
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
        if (!entry.HasVisited && record.StartComIdType != ComIdType.Invalid)
        {
            response.StartRewardCOList.Add(player.Grant(record.StartComIdType, record.StartComId, record.StartComCount));
        }

        entry.HasVisited = true;
        foreach (var step in ReachedSteps(player, record.EventId).Where(step => entry.PaidSteps.Add(step.EventPointRewardSeq)))
        {
            response.PointRewardCOList.Add(RewardsOf(step).Select(player.Grant));
        }

        response.EventPointRewardList.Add(StatesOf(player, record.EventId));
        return response;
    }

    protected internal override void OnPlayerCreated(ServerPlayer player)
    {
        foreach (var record in Events)
        {
            var pastPoints = MinutesSinceEnd(record) >= record.RewardDistMin ? PastEventPoints : 0;
            EntryOf(player, record.EventId).Points = player.IsMadeUp ? 90 * player.Level + (int)(player.Id % 83) : pastPoints;
        }
    }

    protected internal override void OnLiveFinished(FinishedLive live)
    {
        if (Events.Where(record => Tables.IsOpen(record.DatetimeInfoId, Now)).MaxBy(record => record.EventId)?.EventId is not { } id)
        {
            return;
        }

        var (entry, result) = (EntryOf(live.Player, id), live.Result);
        var isEventSong = Tables.Get<EventSongMaster>().Records.GetValueOrDefault(id)?.ContainsKey(live.Room.SongId) == true;
        var before = entry.Points;
        result.AddEventPointBase = PointsPerRank * Math.Max(1, result.ScoreRankId) * (isEventSong ? EventSongFactor : 1);
        result.AddEventPoint = (int)(result.AddEventPointBase * Tables.Get<BoostRateMaster>().GetScoreRate(result.UseBoostPoint));
        (result.EventId, result.EventPoint) = (id, entry.Points += result.AddEventPoint);
        result.EventPointRewardSeqList.Add(ReachedSteps(live.Player, id).Where(step => step.EventPoint > before).Select(step => step.EventPointRewardSeq));
    }

    private static IEnumerable<CommonObject> RewardsOf(EventPointRewardMasterRecord step) => new[]
    {
        PresentBox.Reward(step.RewardStoryInfoId == 0 ? ComIdType.Invalid : ComIdType.Story, step.RewardStoryInfoId, 1),
        PresentBox.Reward(step.RewardComIdType1, step.RewardComId1, step.RewardComCount1),
        PresentBox.Reward(step.RewardComIdType2, step.RewardComId2, step.RewardComCount2),
    }.Where(reward => reward.ComIdType != ComIdType.Invalid);

    private IEnumerable<EventPointRewardMasterRecord> ReachedSteps(ServerPlayer player, int eventId) =>
        (Tables.Get<EventPointRewardMaster>().Records.GetValueOrDefault(eventId)?.Values ?? [])
            .Where(step => step.EventPoint <= EntryOf(player, eventId).Points && (!step.PrimeFlag || player.PrimeEndAt > Now));

    private IEnumerable<EventPointRewardInfo> StatesOf(ServerPlayer player, int eventId) => ReachedSteps(player, eventId).Select(step => new EventPointRewardInfo
    {
        EventPointRewardSeq = step.EventPointRewardSeq,
        EventPointRewardStatus = EntryOf(player, eventId).PaidSteps.Contains(step.EventPointRewardSeq) ? EventPointRewardStatus.Recved : EventPointRewardStatus.RecvEnable,
        RecvLimitDt = ServerDateTime.NoLimitDateTime,
    });

    private double MinutesSinceEnd(EventMasterRecord record) => (Now - Tables.Get<DatetimeInfoMaster>().Records[record.DatetimeInfoId].EndDt.ToUnixTimeSeconds()) / 60.0;

    private bool IsAggregating(int eventId) => Events.Any(record => record.EventId == eventId && MinutesSinceEnd(record) is >= 0 and var minutes && minutes < record.AggregatedMin);

    public sealed class Entry
    {
        public int Points { get; set; }

        public bool HasVisited { get; set; }

        public bool IsSettled { get; set; }

        public HashSet<int> PaidSteps { get; } = [];
    }
}
