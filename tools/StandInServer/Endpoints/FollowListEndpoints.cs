/*
 * Builds the whole follow and block lists in one answer each, without paging. Followed turns the
 * player's follows into players for both follow lists, while BlockList works on the stored block
 * ids.
 */
using PBAApiBlockList;
using PBAApiFollowList;
using PBAApiFollowProfileAll;

namespace Tempolane.StandIn;

/// <summary>The follow and block lists that the game loads on its way to the home and for the data copy.</summary>
public sealed class FollowListEndpoints : EndpointGroup
{
    public PBAApiFollowListResp FollowList(ServerPlayer player, PBAApiFollowListReq request) =>
        new() { FollowListResult = FollowListResult.Success, FollowInfoList = { Followed(player).Select(player.FollowInfoOf) } };

    public PBAApiFollowProfileAllResp AllProfiles(ServerPlayer player, PBAApiFollowProfileAllReq request) =>
        new() { FollowProfileAllResult = FollowProfileAllResult.Success, ProfileInfoList = { Followed(player).Select(other => other.ProfileFor(player)) } };

    /// <summary>
    /// A block is stored with the blocker, so finding who has blocked this player takes a pass over
    /// Players.All.
    /// </summary>
    public PBAApiBlockListResp BlockList(ServerPlayer player, PBAApiBlockListReq request) => new()
    {
        BlockListResult = BlockListResult.Success,
        BlockPlayerIdList = { player.Blocks },
        BlockedPlayerIdList = { Players.All.Where(other => other.Blocks.Contains(player.Id)).Select(other => other.Id) },
    };

    /// <summary>
    /// Ids without a player give null, which OfType drops.
    /// </summary>
    private IEnumerable<ServerPlayer> Followed(ServerPlayer player) => player.Follows.Select(Players.Find).OfType<ServerPlayer>();
}
