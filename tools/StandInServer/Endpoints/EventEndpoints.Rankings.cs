/*
 * Works out event rankings on demand and pays the rewards of finished events. Ranking sorts the
 * players with points, and RankOf and the request handlers read from it, so no rank is stored
 * here. Once an event's reward time has come, the next suitable assets update settles it: Settle
 * marks the player's entry, then puts the remaining point rewards and the ranking rewards into the
 * present box. Events are settled per player, when that player asks.
 */
using PBAApiEventRankingFollow;
using PBAApiEventRankingPastList;
using PBAApiEventRankingRank;
using PBAApiEventRankingSelf;
using PBAApiEventRankingViewData;
using PBAApiPlayerAssetsUpdate;
using PBCommonEvent;
using PBCommonObject;
using Vay;

namespace Tempolane.StandIn;

// The rankings of events, and their rewards once an event is over.
public sealed partial class EventEndpoints
{
    /// <summary>
    /// Ranks shown on either side of the player's own: rank 50 sees 40 to 60, rank 3 sees 1 to 13.
    /// </summary>
    private const int Neighbours = 10;

    public PBAApiEventRankingSelfResp RankingSelf(ServerPlayer player, PBAApiEventRankingSelfReq request)
    {
        var rank = RankOf(player, request.EventId);
        // Rank 0 means the player has no points in this event and so no place to show neighbours
        // around.
        return rank == 0 ? new() { EventRankingSelfResult = EventRankingSelfResult.ErrNoEntry } : new()
        {
            EventRankingSelfResult = EventRankingSelfResult.Success,
            EventRankingPlayerList = { Ranking(request.EventId).Where(row => Math.Abs(row.EventRank - rank) <= Neighbours) },
        };
    }

    public PBAApiEventRankingFollowResp RankingFollow(ServerPlayer player, PBAApiEventRankingFollowReq request) => new()
    {
        EventRankingFollowResult = EventRankingFollowResult.Success,
        EventRank = RankOf(player, request.EventId),
        EventPoint = EntryOf(player, request.EventId).Points,
        EventRankingPlayerList = { Ranking(request.EventId).Where(row => player.Follows.Contains(row.PlayerId)) },
    };

    /// <summary>
    /// Both ends of the range are included, and ranks beyond the last player simply yield no rows.
    /// </summary>
    public PBAApiEventRankingRankResp RankingRange(ServerPlayer player, PBAApiEventRankingRankReq request) => new()
    {
        EventRankingRankResult = EventRankingRankResult.Success,
        EventRankingPlayerList = { Ranking(request.EventId).Where(row => row.EventRank >= request.StartEventRank && row.EventRank <= request.EndEventRank) },
    };

    /// <summary>
    /// Find gives null for an unknown id and OfType drops it, so the answer can be shorter than the
    /// list of ids asked for.
    /// </summary>
    public PBAApiEventRankingViewDataResp ViewData(ServerPlayer player, PBAApiEventRankingViewDataReq request) => new()
    {
        EventRankingViewDataResult = EventRankingViewDataResult.Success,
        EventRankingViewDataList =
        {
            request.PlayerIdList.Select(Players.Find).OfType<ServerPlayer>()
                .Select(other => new EventRankingViewData { PlayerId = other.Id, PlayerName = other.Name, AvatarInfo = other.Avatar }),
        },
    };

    public PBAApiEventRankingPastListResp PastEvents(ServerPlayer player, PBAApiEventRankingPastListReq request)
    {
        // A target id of 0 stands for the asking player.
        if ((request.TargetPlayerId == 0 ? player : Players.Find(request.TargetPlayerId)) is not { } target)
        {
            return new() { EventRankingPastListResult = EventRankingPastListResult.ErrPlayerNotExist };
        }

        // The label is the first profile label among the rewards of the band the target's rank
        // falls into, or 0 if there is none. It is derived anew from the ranking, not from what
        // was paid out.
        return new()
        {
            EventRankingPastListResult = EventRankingPastListResult.Success,
            EventRankingPastDataList =
            {
                FinishedEvents(target).Select(id => new EventRankingPastData
                {
                    EventId = id,
                    EventRank = RankOf(target, id),
                    EventPoint = ScoreOf(target, id),
                    ProfileLabelId = RewardsOf(BandOf(id, RankOf(target, id))).FirstOrDefault(reward => reward.ComIdType == ComIdType.ProfLabel)?.ComId ?? 0,
                    EventRankingStatus = EventRankingStatus.Finish,
                }),
            },
        };
    }

    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        // A newcomer in the tutorial asks for no login bonuses, and is spared the results too.
        if (wants(ReqPlayerAssetsUpdateType.EventReward) && wants(ReqPlayerAssetsUpdateType.LoginBoune))
        {
            // Filling the list runs the query, so this line is also what settles the events and
            // pays out. Settled entries are filtered out, which leaves the list empty on the next
            // update.
            response.PlayerEventRewardInfo = new() { EventRankingRewardList = { FinishedEvents(player).Where(id => !EntryOf(player, id).IsSettled).Select(id => Settle(player, id)) } };
        }
    }

    /// <summary>
    /// An event counts as finished for a player once its RewardDistMin minutes have passed since
    /// the end and the player has points in it; those without points get neither history nor
    /// rewards.
    /// </summary>
    private IEnumerable<int> FinishedEvents(ServerPlayer player) =>
        Events.Where(record => MinutesSinceEnd(record) >= record.RewardDistMin && ScoreOf(player, record.EventId) > 0).Select(record => record.EventId);

    private EventRankingRewardInfo Settle(ServerPlayer player, int eventId)
    {
        var (entry, rank) = (EntryOf(player, eventId), RankOf(player, eventId));
        // Set before the rewards go out; this mark is what keeps a later update from paying the
        // event again.
        entry.IsSettled = true;
        var (band, box) = (BandOf(eventId, rank), player.State<PresentBox>());

        // The event's page may already be that of the next one.
        TakeDueRewards(player, eventId).ForEach(reward => box.Add(reward, "Event point reward", Now));
        // PresentBoxCOList is filled with what box.Add returns, so the ranking rewards enter the
        // box while this object is built. Without a band the sequence number is 0.
        return new()
        {
            EventId = eventId,
            EventRank = rank,
            EventPoint = entry.Points,
            EventRankingRewardSeq = band?.EventRankingRewardSeq ?? 0,
            PresentBoxCOList = { RewardsOf(band).Select(reward => box.Add(reward, "Event ranking reward", Now)) },
        };
    }

    /// <summary>
    /// An EndRank of 0 leaves the band open at the bottom: a band from 101 to 0 takes rank 5000.
    /// The first match wins, and the result is null if no band fits.
    /// </summary>
    private EventRankingRewardMasterRecord? BandOf(int eventId, int rank) => Tables.Get<EventRankingRewardMaster>().Records.GetValueOrDefault(eventId)?.Values
        .FirstOrDefault(band => band.StartRank <= rank && (band.EndRank == 0 || rank <= band.EndRank));

    /// <summary>
    /// A missing band is looked up as group 0, and a group that has no rows gives an empty
    /// sequence, so callers need no test for null.
    /// </summary>
    private IEnumerable<CommonObject> RewardsOf(EventRankingRewardMasterRecord? band) =>
        (Tables.Get<EventRankingRewardGroupMaster>().Records.GetValueOrDefault(band?.EventRankingRewardGroupId ?? 0)?.Values ?? [])
            .Select(reward => PresentBox.Reward(reward.RewardComIdType, reward.RewardComId, reward.RewardComCount));

    /// <summary>
    /// Lazy, so each use scores and sorts all players again. Equal points do not share a rank: 500,
    /// 300 and 300 become ranks 1, 2 and 3, the tied players staying in the order of Players.All.
    /// </summary>
    private IEnumerable<EventRankingPlayerInfo> Ranking(int eventId) =>
        Players.All.Select(player => (player.Id, Points: ScoreOf(player, eventId))).Where(row => row.Points > 0).OrderByDescending(row => row.Points)
            .Select((row, index) => new EventRankingPlayerInfo { PlayerId = row.Id, EventPoint = row.Points, EventRank = index + 1 });

    /// <summary>
    /// Ranks start at 1, which leaves 0 free to mean that the player is not in the ranking.
    /// </summary>
    private int RankOf(ServerPlayer player, int eventId) => Ranking(eventId).FirstOrDefault(row => row.PlayerId == player.Id)?.EventRank ?? 0;
}
