/*
 * Fetches the ranking lists of an event in two stages. A first request brings places and points by
 * player id, for the ranks around the player, a range of ranks or the players followed.
 * RequestRankingListSub then asks for names and avatars in groups and joins both halves into
 * ranking models. The followed players are fetched once and kept in a field, from which later
 * pages are cut, so RequestRankingFollow has to run before RequestFollowRankingReload has anything
 * to show.
 */
using PBAApiEventRankingFollow;
using PBAApiEventRankingRank;
using PBAApiEventRankingSelf;
using PBAApiEventRankingViewData;
using PBCommonEvent;
using Vay.Network;

namespace Vay;

/// <summary>The places in an event, with names and avatars. Only a server knows them.</summary>
public sealed partial class EventModel
{
    /// <summary>
    /// Bounds one request for names and avatars, and also the first page of followed players, which
    /// therefore costs a single such request.
    /// </summary>
    private const int PlayersPerRequest = 50;
    private const int TopRanks = 100;

    /// <summary>Everybody whom the player follows, by rank; screens ask for them page by page.</summary>
    private List<EventRankingPlayerInfo> _followRanking = [];

    /// <summary>
    /// ErrAggregate counts as success here, so a list is still read while places are being added
    /// up. ErrNoEntry is passed to Send as well, but comes out as false. The response may be null
    /// and is meant to be read only after a success.
    /// </summary>
    public static async Task<(bool IsSuccess, PBAApiEventRankingSelfResp? Response)> RankingSelfReq(int eventId)
    {
        var result = await GameHttp.I.Send(
            new PBAApiEventRankingSelfReq { EventId = eventId }, [(int)EventRankingSelfResult.ErrNoEntry, (int)EventRankingSelfResult.ErrAggregate]);
        return (result is { Succeeded: true, Resp.EventRankingSelfResult: EventRankingSelfResult.Success or EventRankingSelfResult.ErrAggregate }, result.Resp);
    }

    public static async Task<(bool IsSuccess, PBAApiEventRankingFollowResp? Response)> RankingFollowReq(int eventId)
    {
        var result = await GameHttp.I.Send(new PBAApiEventRankingFollowReq { EventId = eventId }, [(int)EventRankingFollowResult.ErrAggregate]);
        return (result is { Succeeded: true, Resp.EventRankingFollowResult: EventRankingFollowResult.Success or EventRankingFollowResult.ErrAggregate }, result.Resp);
    }

    public static async Task<(bool IsSuccess, PBAApiEventRankingRankResp? Response)> RankingRankReq(int eventId, int startRank, int endRank)
    {
        var result = await GameHttp.I.Send(
            new PBAApiEventRankingRankReq { EventId = eventId, StartEventRank = startRank, EndEventRank = endRank }, [(int)EventRankingRankResult.ErrAggregate]);
        return (result is { Succeeded: true, Resp.EventRankingRankResult: EventRankingRankResult.Success or EventRankingRankResult.ErrAggregate }, result.Resp);
    }

    /// <summary>
    /// Success is the one accepted result here; the lists of places also let ErrAggregate through.
    /// </summary>
    public static async Task<(bool IsSuccess, PBAApiEventRankingViewDataResp? Response)> RankingViewDataReq(IEnumerable<long> playerIds)
    {
        var result = await GameHttp.I.Send(new PBAApiEventRankingViewDataReq { PlayerIdList = { playerIds } });
        return (result is { Succeeded: true, Resp.EventRankingViewDataResult: EventRankingViewDataResult.Success }, result.Resp);
    }

    /// <summary>The places around the player's own; none for a player without a place.</summary>
    public async Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestRankingSelf()
    {
        // The rank is what the last progress refresh or SetRank left in MyRanking, so it has to be
        // filled first. At 0 no request goes out.
        if (MyRanking.Rank == 0)
        {
            return (false, []);
        }

        var (isSuccess, response) = await RankingSelfReq(Id);
        return isSuccess ? await RequestRankingListSub(response!.EventRankingPlayerList) : (false, []);
    }

    /// <summary>
    /// Needs no place of the player's own, unlike the reload below.
    /// </summary>
    public Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestRankingTop() => RequestRanks(1, TopRanks);

    public async Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestRankingReload(int first, int last)
        => MyRanking.Rank == 0 ? (false, []) : await RequestRanks(first, last);

    /// <summary>The first page of those whom the player follows.</summary>
    public async Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestRankingFollow()
    {
        var (isSuccess, response) = await RankingFollowReq(Id);
        if (!isSuccess)
        {
            return (false, []);
        }

        // Players without a place, rank 0, are dropped before sorting, or they would stand ahead
        // of the first. The list is replaced only after a success, so a failed request leaves the
        // earlier one for RequestFollowRankingReload.
        _followRanking = response!.EventRankingPlayerList.Where(player => player.EventRank != 0).OrderBy(player => player.EventRank).ToList();
        // With 120 players kept, this page shows 50, and a reload that skips 50 fetches the other
        // 70 in groups of 50 and 20.
        return await RequestRankingListSub(_followRanking.Take(PlayersPerRequest));
    }

    /// <summary>The others whom the player follows, after those that are shown already.</summary>
    public async Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestFollowRankingReload(int skipDate)
        => MyRanking.Rank == 0 ? (false, []) : await RequestRankingListSub(_followRanking.Skip(skipDate));

    /// <summary>Asks for the names and avatars that go with a list of places, one a player. What came before a failure is handed out with it.</summary>
    public async Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestRankingListSub(IEnumerable<EventRankingPlayerInfo> players)
    {
        var rankings = new List<EventRankingModel>();
        // Of a player listed twice the first entry stays. The groups go out one after another: 120
        // players make 50, 50 and 20, and if the third fails, the caller gets false together with
        // the first 100. An empty list sends nothing and succeeds.
        foreach (var group in players.DistinctBy(static player => player.PlayerId).Chunk(PlayersPerRequest))
        {
            var (isSuccess, response) = await RankingViewDataReq(group.Select(player => player.PlayerId));
            if (!isSuccess)
            {
                return (false, rankings);
            }

            // The join keeps the order of the places and leaves out a player for whom no view data
            // came. Views are made distinct first, as a second one would double the player's row.
            rankings.AddRange(group.Join(response!.EventRankingViewDataList.DistinctBy(static view => view.PlayerId), player => player.PlayerId, view => view.PlayerId, Describe));
        }

        return (true, rankings);
    }

    private static EventRankingModel Describe(EventRankingPlayerInfo player, EventRankingViewData view)
    {
        // The model is looked up by player alone, without the event, and its numbers are
        // overwritten with those of the list at hand. The list carries one point value, which
        // fills both Point and PointTotal.
        var ranking = EventRankingModel.Get(player.PlayerId);
        ranking.SetParameter(player.EventRank, player.EventPoint, player.EventPoint);
        ranking.Profile.SetParameter(view.PlayerName);
        ranking.Profile.Avatar.SetServerData(view.AvatarInfo);
        return ranking;
    }

    private async Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestRanks(int first, int last)
    {
        var (isSuccess, response) = await RankingRankReq(Id, first, last);
        return isSuccess ? await RequestRankingListSub(response!.EventRankingPlayerList) : (false, []);
    }
}
