/*
 * Takes a player from the boost point check to a place in a lobby. Prepare works out the shortage,
 * buys what is missing if the request allows it, and remembers the request. Join needs that
 * remembered request, checks group, song and deck, and hands a new seat to Enqueue.
 */
using MSHealthCheck;
using MSJoin;
using PBAApiMatchingPrep;
using PBCommonItem;
using PBCommonSong;

namespace Tempolane.StandIn;

/// <summary>The way into a live: paying for boost points, then the matching socket.</summary>
public sealed partial class MatchingEndpoints : EndpointGroup
{
    /// <summary>
    /// By player id. A later successful Prepare replaces the earlier request.
    /// </summary>
    private readonly Dictionary<long, PBAApiMatchingPrepReq> _preparations = [];

    /// <summary>
    /// The balances in the response are read last, so they already include a purchase.
    /// </summary>
    public PBAApiMatchingPrepResp Prepare(ServerPlayer player, PBAApiMatchingPrepReq request)
    {
        // Wanting 10 with 7 in hand is short by 3; with enough in hand it is 0.
        var response = new PBAApiMatchingPrepResp { ShortBoostPoint = Math.Max(0, request.UseBoostPoint - player.BoostPoints) };
        // The order matters. A negative request has no shortage and would otherwise pass as a
        // success, and the purchase happens inside the condition, so it must be reached only when
        // points are short and buying is allowed.
        response.MatchingPrepResult = request.UseBoostPoint < 0 ? MatchingPrepResult.ErrInvalid
            : response.ShortBoostPoint == 0 ? MatchingPrepResult.Success
            : !request.IsBuyBoostPoint ? MatchingPrepResult.ErrBpShort
            : TryBuyBoostPoints(player, response) ? MatchingPrepResult.Success
            : MatchingPrepResult.ErrMoneyShort;
        if (response.MatchingPrepResult == MatchingPrepResult.Success)
        {
            _preparations[player.Id] = request;
            response.MatchingServerUrl = Server.SocketAddress(SocketProtocol.Matching);
        }

        (response.BoostPoint, response.BoostPointRecoveryDt) = (player.BoostPoints, player.BoostRecoveryAt);
        (response.MoneyFree, response.MoneyStore) = (player.MoneyFree, player.MoneyStore);
        return response;
    }

    public MSWSHealthCheckResp HealthCheck(MSWSHealthCheckReq request) => new() { HealthCheckResult = HealthCheckResult.Success };

    public MSWSJoinResp Join(Connection connection, MSWSJoinReq request)
    {
        var player = connection.Player;
        var cards = request.DeckPositionInfoList.Select(place => place.CardInfoId).ToList();
        // The first check that fails decides the answer. The group has to be known before its
        // members are looked up, and whether the player owns the song matters only for a named
        // song in free matching.
        var result = !_preparations.TryGetValue(player.Id, out var preparation) ? JoinResult.ErrInvalid
            : request.LiveGroupId != 0 && !_groups.ContainsKey(request.LiveGroupId) ? JoinResult.ErrLiveGroupParam
            : request.LiveGroupId != 0 && !_groups[request.LiveGroupId].Contains(player.Id) ? JoinResult.ErrLiveGroupPlayer
            : request is { LiveGroupId: 0, IsAutoSong: false } && !player.Vocals.Contains((request.SongInfoId, request.VocalIndex)) ? JoinResult.ErrSongNoOpen
            : !cards.TrueForAll(player.Cards.ContainsKey) ? JoinResult.ErrDeckCardNotHave
            : cards.Distinct().Count() < cards.Count ? JoinResult.ErrDeckCardDuplicate
            : JoinResult.Success;
        if (result == JoinResult.Success)
        {
            // The deck and costumes of an accepted join become the player's settings for the
            // requested song.
            player.SongConfigs[request.SongInfoId] = new SongConfigInfo
            {
                SongInfoId = request.SongInfoId,
                DeckPositionInfoList = { request.DeckPositionInfoList },
                LiveCostumeInfoList = { request.LiveCostumeInfoList },
            };
            // Success implies that a preparation was found, so it is not null here.
            Enqueue(connection, new LiveSeat(player, preparation!, request));
        }

        return new() { JoinResult = result };
    }

    /// <summary>Boost items are used first; money pays for the rest.</summary>
    internal bool TryBuyBoostPoints(ServerPlayer player, PBAApiMatchingPrepResp response)
    {
        // Prepare must have filled in the shortage before this call.
        var missing = response.ShortBoostPoint;
        // The positive value also keeps the division below from dividing by zero.
        var item = Tables.Get<ItemInfoMaster>().Records.Values.FirstOrDefault(item => item is { ItemType: ItemType.Boost, Value1: > 0 });
        // Rounds up: 25 missing points at 10 per item take 3 items, or as many as the player has.
        var items = item == null ? 0 : Math.Min(player.Item(item.ItemInfoId).ItemCount, (missing + item.Value1 - 1) / item.Value1);
        var fromItems = items * (item?.Value1 ?? 0);
        var price = Math.Max(0, missing - fromItems) * Tables.Int("BUY_BOOST_POINT_MONEY");
        // Money goes first, so a player who cannot pay the rest keeps the items.
        if (!player.TrySpendMoney(price))
        {
            return false;
        }

        if (item != null && player.TrySpendItem(item.ItemInfoId, items))
        {
            response.BuyBoostPointItemInfo = new ItemInfo { ItemInfoId = item.ItemInfoId, ItemCount = items };
            response.ItemInfo = player.Item(item.ItemInfoId);
        }

        response.BuyBoostPointMoney = price;
        // Three items of 10 for 25 missing points give 30, and the surplus stays with the player.
        // Where money fills the gap, exactly the missing points are added.
        player.BoostPoints += Math.Max(missing, fromItems);
        return true;
    }
}
