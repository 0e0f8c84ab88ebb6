/*
 * Answers the game's requests to follow, block, mute, report, list and find players. The writing
 * methods change id sets that belong to the asking player and, apart from Mute, take their result
 * from whether the set changed. The listing methods turn ids into players with Find or filter them
 * with Others, and Rows builds the profiles as the asking player sees them. Favorite and Unfollow
 * together keep the favourites a subset of the follows.
 */
using PBAApiBlockProfileList;
using PBAApiBlockReg;
using PBAApiBlockRemove;
using PBAApiChatMute;
using PBAApiFollowerCount;
using PBAApiFollowerProfileList;
using PBAApiFollowFavorite;
using PBAApiFollowProfileList;
using PBAApiFollowReg;
using PBAApiFollowRemove;
using PBAApiFollowSortList;
using PBAApiPlayerSearch;
using PBAApiPlayerSearchRecommend;
using PBAApiTweetBadReputation;
using PBCommonFollow;
using PBCommonProfile;

namespace Tempolane.StandIn;

/// <summary>Following, blocking, muting, reporting and finding players.</summary>
public sealed class FollowEndpoints : EndpointGroup
{
    /// <summary>
    /// An unknown id or the player's own gets an empty answer. Someone already followed gives
    /// ErrRegisted, still with FollowInfo.
    /// </summary>
    public PBAApiFollowRegResp Follow(ServerPlayer player, PBAApiFollowRegReq request) => Players.Find(request.FollowPlayerId) is not { } other || other == player ? new()
        : new() { FollowRegResult = player.Follows.Add(other.Id) ? FollowRegResult.Success : FollowRegResult.ErrRegisted, FollowInfo = player.FollowInfoOf(other) };

    public PBAApiFollowRemoveResp Unfollow(ServerPlayer player, PBAApiFollowRemoveReq request)
    {
        // A favourite has to be a follow, as Favorite demands, so the mark goes too; following
        // again later starts without it.
        player.FavoriteFollows.Remove(request.FollowPlayerId);
        return new() { FollowRemoveResult = player.Follows.Remove(request.FollowPlayerId) ? FollowRemoveResult.Success : FollowRemoveResult.ErrNotFollow, FollowInfo = new() { PlayerId = request.FollowPlayerId } };
    }

    /// <summary>
    /// ErrFavorited means that nothing changed, so it also answers the removal of a mark that was
    /// not there.
    /// </summary>
    public PBAApiFollowFavoriteResp Favorite(ServerPlayer player, PBAApiFollowFavoriteReq request) => new()
    {
        FollowFavoriteResult = !player.Follows.Contains(request.FollowPlayerId) ? FollowFavoriteResult.ErrNotFollow
            : Set(player.FavoriteFollows, request.FollowPlayerId, request.IsFavorite) ? FollowFavoriteResult.Success : FollowFavoriteResult.ErrFavorited,
    };

    public PBAApiBlockRegResp Block(ServerPlayer player, PBAApiBlockRegReq request) =>
        new() { BlockRegResult = player.Blocks.Add(request.BlockPlayerId) ? BlockRegResult.Success : BlockRegResult.ErrRegisted };

    public PBAApiBlockRemoveResp Unblock(ServerPlayer player, PBAApiBlockRemoveReq request)
    {
        // The mute is lifted as well, even when the answer turns out to be ErrNotBlock.
        player.Mutes.Remove(request.BlockPlayerId);
        return new() { BlockRemoveResult = player.Blocks.Remove(request.BlockPlayerId) ? BlockRemoveResult.Success : BlockRemoveResult.ErrNotBlock };
    }

    public PBAApiChatMuteResp Mute(ServerPlayer player, PBAApiChatMuteReq request)
    {
        // Whether the set changed is ignored here, so muting twice is a Success both times.
        Set(player.Mutes, request.MutePlayerId, request.IsMute);
        return new() { ChatMuteResult = ChatMuteResult.Success };
    }

    /// <summary>
    /// Add is false for an id already in the set, so a player can report another only once.
    /// </summary>
    public PBAApiTweetBadReputationResp Report(ServerPlayer player, PBAApiTweetBadReputationReq request) =>
        new() { TweetBadRepResult = player.State<Reports>().Add(request.BadRepPlayerId) ? TweetBadRepResult.Success : TweetBadRepResult.ErrReputed };

    public PBAApiFollowerCountResp FollowerCount(ServerPlayer player, PBAApiFollowerCountReq request) => new() { FollowerCount = player.Followers.Count() };

    public PBAApiFollowSortListResp SortKeys(ServerPlayer player, PBAApiFollowSortListReq request) => new()
    {
        FollowSortListResult = FollowSortListResult.Success,
        FollowSortInfoList = { Find(player.Follows).Select(other => SortKey(player, other)) },
    };

    /// <summary>
    /// The ids come from the request, not from player.Follows; unknown ones are left out, so there
    /// can be fewer rows than ids.
    /// </summary>
    public PBAApiFollowProfileListResp Followed(ServerPlayer player, PBAApiFollowProfileListReq request) =>
        new() { FollowProfileListResult = FollowProfileListResult.Success, FollowProfileList = { Rows(player, Find(request.PlayerIdList)) } };

    /// <summary>
    /// An Offset of 20 with a LimitCnt of 10 gives the 21st to the 30th follower; beyond the end
    /// the list is empty.
    /// </summary>
    public PBAApiFollowerProfileListResp Followers(ServerPlayer player, PBAApiFollowerProfileListReq request) =>
        new() { FollowerProfileListResult = FollowerProfileListResult.Success, FollowerProfileList = { Rows(player, player.Followers.Skip(request.Offset).Take(request.LimitCnt)) } };

    public PBAApiBlockProfileListResp Blocked(ServerPlayer player, PBAApiBlockProfileListReq request) =>
        new() { BlockProfileListResult = BlockProfileListResult.Success, BlockProfileList = { Rows(player, Find(request.PlayerIdList)) } };

    /// <summary>
    /// Takes the first ones in the order of Players.All, after leaving out the player, the nameless
    /// and those already followed.
    /// </summary>
    public PBAApiPlayerSearchRecommendResp Recommend(ServerPlayer player, PBAApiPlayerSearchRecommendReq request) =>
        new() { ProfileList = { Rows(player, Others(player).Where(other => !player.Follows.Contains(other.Id)).Take(Tables.Int("PLAYER_SEARCH_RECOMMEND_CNT"))) } };

    public PBAApiPlayerSearchResp Search(ServerPlayer player, PBAApiPlayerSearchReq request) =>
        new() { ProfileList = { Rows(player, Others(player).Where(other => other.Name.Contains(request.SearchPlayerName, StringComparison.OrdinalIgnoreCase))) } };

    /// <summary>
    /// Returns whether the set changed: false for adding a member or removing a stranger.
    /// </summary>
    private static bool Set(HashSet<long> ids, long id, bool isIn) => isIn ? ids.Add(id) : ids.Remove(id);

    /// <summary>
    /// IsFollow can be fixed at true because SortKeys passes only players from player.Follows.
    /// </summary>
    private static FollowSortInfo SortKey(ServerPlayer player, ServerPlayer other) =>
        new() { PlayerId = other.Id, PlayerName = other.Name, IsFollow = true, IsFavorite = player.FavoriteFollows.Contains(other.Id), LastLoginDt = other.LastLoginAt, FavoInfo = other.Favo };

    private static IEnumerable<ProfileInfoFollow> Rows(ServerPlayer viewer, IEnumerable<ServerPlayer> players) => players.Select(other => new ProfileInfoFollow
    {
        PlayerId = other.Id,
        PlayerName = other.Name,
        AvatarInfo = other.Avatar,
        IsOfficial = other.IsOfficial,
        FollowCount = other.Follows.Count,
        FollowerCount = other.Followers.Count(),
        FollowInfo = viewer.FollowInfoOf(other),
        FavoInfo = other.Favo,
        LastLoginDt = other.LastLoginAt,
    });

    /// <summary>
    /// Find gives null for an unknown id, and OfType drops the nulls.
    /// </summary>
    private IEnumerable<ServerPlayer> Find(IEnumerable<long> ids) => ids.Select(Players.Find).OfType<ServerPlayer>();

    private IEnumerable<ServerPlayer> Others(ServerPlayer player) => Players.All.Where(other => other != player && other.Name != "");

    [Kept("reports")]
    private sealed class Reports : HashSet<long>;
}
