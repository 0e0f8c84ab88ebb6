/*
 * Carries a song group inside a room from the offer to the hand-over to matching. Requests find
 * their member through MemberOf or FindGroup, change the PlayGroup in team.Groups and push the
 * change to the room. PrepareUntil is the group's state: null while the offer is open, a deadline
 * once the owner has ended it. AdvanceGroups takes out groups that are ready or out of time; it
 * runs after EndOffer and EndPreparation and, through Advance, on the tick and after a departure
 * from the room.
 */
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupLeave;
using HSTfLiveGroupOfferEnd;
using HSTfLiveGroupPrepEnd;

namespace Tempolane.StandIn;

// Lets Play: one member offers a song, others join, the owner ends the offer, everybody prepares. A room has one open offer at a time.
public sealed partial class HomeEndpoints
{
    /// <summary>
    /// Shared by all rooms, so two rooms do not hand out the same index. The first group gets 1.
    /// </summary>
    private int _lastGroupIndex;

    public HSWSTfLiveGroupCreateResp CreateGroup(Connection connection, HSWSTfLiveGroupCreateReq request)
    {
        if (MemberOf(connection) is not { Team: var team, Player: var owner } member)
        {
            return new();
        }

        // The first failing check decides the answer. A group in preparation does not block a new
        // offer by others, but its own members are refused because GroupOf still finds them.
        var result = !owner.Vocals.Contains((request.SongInfoId, request.VocalIndex)) ? TfLiveGroupCreateResult.ErrSongNoOpen
            : GroupOf(member) != null ? TfLiveGroupCreateResult.ErrLiveGroupEntryed
            : team.Groups.Exists(group => group.PrepareUntil == null) ? TfLiveGroupCreateResult.ErrLiveGroupExist
            : TfLiveGroupCreateResult.Success;
        if (result == TfLiveGroupCreateResult.Success)
        {
            var (index, song, vocal) = (++_lastGroupIndex, request.SongInfoId, request.VocalIndex);
            team.Groups.Add(new(new() { LiveGroupIndex = index, SongInfoId = song, VocalIndex = vocal, OwnerPlayerId = owner.Id, PlayerIdList = { owner.Id } }));
            team.Push(new HSWSTfLiveGroupCreatePush { TeamId = team.Id, PlayerId = owner.Id, LiveGroupIndex = index, SongInfoId = song, VocalIndex = vocal });
        }

        return new() { TfLiveGroupCreateResult = result };
    }

    public HSWSTfLiveGroupEntryResp EnterGroup(Connection connection, HSWSTfLiveGroupEntryReq request)
    {
        if (FindGroup(connection, request.LiveGroupIndex) is not var (member, group))
        {
            return new() { TfLiveGroupEntryResult = TfLiveGroupEntryResult.ErrGroupNotfound };
        }

        // The GroupOf check covers a second entry into this group as well as membership of
        // another, so no id is listed twice.
        var result = group.PrepareUntil != null ? TfLiveGroupEntryResult.ErrOfferEnd
            : group.Record.PlayerIdList.Count >= LiveRoom.Capacity ? TfLiveGroupEntryResult.ErrMemberFull
            : GroupOf(member) != null ? TfLiveGroupEntryResult.ErrInvalid
            : TfLiveGroupEntryResult.Success;
        if (result == TfLiveGroupEntryResult.Success)
        {
            group.Record.PlayerIdList.Add(member.Player.Id);
            member.Team.Push(new HSWSTfLiveGroupEntryPush { TeamId = member.Team.Id, PlayerId = member.Player.Id, LiveGroupIndex = group.Index });
        }

        return new() { TfLiveGroupEntryResult = result };
    }

    public HSWSTfLiveGroupLeaveResp LeaveGroup(Connection connection, HSWSTfLiveGroupLeaveReq request)
    {
        if (FindGroup(connection, request.LiveGroupIndex) is not var (member, group) || GroupOf(member) != group)
        {
            return new() { TfLiveGroupLeaveResult = TfLiveGroupLeaveResult.ErrGroupNotfound };
        }

        // Leaving the room still takes a member out during preparation, since Remove calls
        // RemoveFromGroup without this check.
        if (group.PrepareUntil != null)
        {
            return new() { TfLiveGroupLeaveResult = TfLiveGroupLeaveResult.ErrOfferEnd };
        }

        RemoveFromGroup(member, group);
        return new() { TfLiveGroupLeaveResult = TfLiveGroupLeaveResult.Success };
    }

    public HSWSTfLiveGroupOfferEndResp EndOffer(Connection connection, HSWSTfLiveGroupOfferEndReq request)
    {
        if (FindGroup(connection, request.LiveGroupIndex) is not var (member, group) || group.Record.OwnerPlayerId != member.Player.Id)
        {
            return new() { TfLiveGroupOfferEndResult = TfLiveGroupOfferEndResult.ErrNotOwner };
        }

        // A repeated request keeps the first deadline and still answers Success. Ended at 1000,
        // the group has until 1030. AdvanceGroups runs at once because members may have reported
        // before the offer ended.
        if (group.PrepareUntil == null)
        {
            group.PrepareUntil = Now + PrepareSeconds;
            member.Team.Push(new HSWSTfLiveGroupOfferEndPush { TeamId = member.Team.Id, LiveGroupIndex = group.Index, PrepLimitDt = group.PrepareUntil.Value });
            AdvanceGroups(member.Team);
        }

        return new() { TfLiveGroupOfferEndResult = TfLiveGroupOfferEndResult.Success };
    }

    public HSWSTfLiveGroupPrepEndResp EndPreparation(Connection connection, HSWSTfLiveGroupPrepEndReq request)
    {
        if (FindGroup(connection, request.LiveGroupIndex) is not var (member, group) || GroupOf(member) != group)
        {
            return new();
        }

        // Accepted while the offer is still open too; AdvanceGroups skips the group until
        // PrepareUntil is set.
        group.Prepared.Add(member.Player.Id);
        member.Team.Push(new HSWSTfLiveGroupPrepEndPush { TeamId = member.Team.Id, PlayerId = member.Player.Id, LiveGroupIndex = group.Index });
        AdvanceGroups(member.Team);
        return new() { TfLiveGroupPrepEndResult = TfLiveGroupPrepEndResult.Success };
    }

    private static PlayGroup? GroupOf(TeamMember member) => member.Team.Groups.Find(group => group.Record.PlayerIdList.Contains(member.Player.Id));

    /// <summary>A group ends with its owner.</summary>
    private static void RemoveFromGroup(TeamMember member, PlayGroup group)
    {
        var (team, playerId) = (member.Team, member.Player.Id);
        var isOwner = group.Record.OwnerPlayerId == playerId;
        group.Record.PlayerIdList.Remove(playerId);
        // Otherwise a member who reported, left and entered again would count as prepared.
        group.Prepared.Remove(playerId);
        if (isOwner)
        {
            // This frees the remaining members too: their ids stay in the record, but GroupOf
            // searches team.Groups and no longer finds them.
            team.Groups.Remove(group);
        }

        team.Push(new HSWSTfLiveGroupLeavePush { TeamId = team.Id, PlayerId = playerId, LiveGroupIndex = group.Index, IsLiveGroupDelete = isOwner });
    }

    /// <summary>
    /// Searches the caller's own room, so an index from another room gives null, as does a
    /// connection without a room.
    /// </summary>
    private (TeamMember Member, PlayGroup Group)? FindGroup(Connection connection, int index) =>
        MemberOf(connection) is { } member && member.Team.Groups.Find(group => group.Index == index) is { } found ? (member, found) : null;

    private void AdvanceGroups(Team team)
    {
        // FindAll builds a new list, which lets the loop remove from team.Groups. With members 7
        // and 9, Prepared {7} waits and {7, 9} goes ahead; a deadline of 1030 has passed at 1031.
        foreach (var group in team.Groups.FindAll(group => group.PrepareUntil is { } limit && (Now > limit || group.Prepared.IsSupersetOf(group.Record.PlayerIdList))))
        {
            team.Groups.Remove(group);
            // The whole list goes to matching, including members who had not reported when the
            // time ran out.
            var liveGroupId = Server.Group<MatchingEndpoints>().Expect(group.Record.PlayerIdList);
            team.Push(new HSWSTfLiveGroupPrepEndFinishPush { TeamId = team.Id, LiveGroupIndex = group.Index, LiveGroupId = liveGroupId });
        }
    }
}
