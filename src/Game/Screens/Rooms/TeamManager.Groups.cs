/*
 * Keeps LetsPlayInfos, the invitations and the player's own group in step with the pushes about
 * groups. A creation adds a group, entries and leavings change its list of players, and the end of
 * the offer or of the preparation settles it. Each handler first drops news of another team, then
 * changes the state and tells of it through TellOf or a Subject, so subscribers read the new
 * state.
 */
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupLeave;
using HSTfLiveGroupOfferEnd;
using HSTfLiveGroupPrepEnd;
using PBCommonTeam;
using R3;

namespace Vay;

// What the home server tells about the room's Lets Play groups.
public sealed partial class TeamManager
{
    /// <summary>
    /// True if the group is known, even when the player was in it already; an unknown group gives
    /// false.
    /// </summary>
    private bool AddLetsPlayGroupPlayer(int liveGroupIndex, long playerId)
    {
        var players = GetLetsPlayGroup(liveGroupIndex)?.PlayerIdList;
        if (players?.Contains(playerId) == false)
        {
            players.Add(playerId);
        }

        return players != null;
    }

    private void RemoveLetsPlayGroup(PBTeamRoomLiveGroup group)
    {
        // The group goes before its players are told of, so whoever redraws them no longer finds
        // it.
        LetsPlayInfos.Remove(group);
        RemoveInvitesLetsPlay(invite => invite.LiveGroupIndex == group.LiveGroupIndex);
        foreach (var playerId in group.PlayerIdList)
        {
            TellOf(playerId);
        }
    }

    private PBTeamRoomLiveGroup? GroupOfPush(long teamId, int liveGroupIndex) => teamId == TeamId ? GetLetsPlayGroup(liveGroupIndex) : null;

    private void OnPushTfLiveGroupCreate(HSWSTfLiveGroupCreatePush push)
    {
        var index = push.LiveGroupIndex;
        // A repeated push from a host who already leads this group stops here; it would otherwise
        // build the group anew with the host alone, without the guests who have entered.
        if (push.TeamId != TeamId || IsLetsPlayLeader(index, push.PlayerId))
        {
            return;
        }

        var group = new PBTeamRoomLiveGroup
        {
            LiveGroupIndex = index,
            LiveType = push.LiveType,
            SongInfoId = push.SongInfoId,
            VocalIndex = push.VocalIndex,
            OwnerPlayerId = push.PlayerId,
            PlayerIdList = { push.PlayerId },
        };
        Put(LetsPlayInfos, group, other => other.LiveGroupIndex == index);
        if (push.PlayerId == PlayerController.PlayerId)
        {
            JoinGroup(RoomRole.Host, index);

            // However the group ends, whoever chose the song finds it in the song select again.
            VolatileContext.Instance.SetSongSelectedInfoForLetsPlay(push.SongInfoId, push.VocalIndex);
            GroupCreated.OnNext(index);
            return;
        }

        PendingInvitesLetsPlay.Add(push);
        TellOf(push.PlayerId);
    }

    private void OnPushTfLiveGroupEntry(HSWSTfLiveGroupEntryPush push)
    {
        if (push.TeamId == TeamId && AddLetsPlayGroupPlayer(push.LiveGroupIndex, push.PlayerId))
        {
            TellOf(push.PlayerId);
        }
    }

    /// <summary>
    /// HsLetsPlayGroupLeaveAsync also calls this at once, before the server answers. A later push
    /// for the same leaving then finds no group, or a list without the player, and removes nothing
    /// more.
    /// </summary>
    private void OnPushTfLiveGroupLeave(HSWSTfLiveGroupLeavePush push)
    {
        var (index, isDeleted) = (push.LiveGroupIndex, push.IsLiveGroupDelete);
        if (GroupOfPush(push.TeamId, index) is not { } group)
        {
            return;
        }

        if (isDeleted)
        {
            RemoveLetsPlayGroup(group);
        }
        else
        {
            group.PlayerIdList.Remove(push.PlayerId);
            TellOf(push.PlayerId);
        }

        var isSelf = push.PlayerId == PlayerController.PlayerId;
        if (IsSelfInSameLetsPlayGroup(index) && (isSelf || isDeleted))
        {
            if (group.OwnerPlayerId != PlayerController.PlayerId)
            {
                // A member did not choose the song.
                VolatileContext.Instance.ResetSongSelectedInfo();
            }

            // A host who gives up is both self and deleting, and gets Left; the guests of that
            // group get GivenUp.
            LeaveGroup(isSelf ? GroupEnd.Left : GroupEnd.GivenUp);
        }
    }

    private void OnPushTfLiveGroupOfferEnd(HSWSTfLiveGroupOfferEndPush push)
    {
        var index = push.LiveGroupIndex;
        if (GroupOfPush(push.TeamId, index) is not { } group)
        {
            return;
        }

        // The player's own group stays for its preparation; another can no longer be joined and is
        // removed.
        if (IsSelfInSameLetsPlayGroup(index))
        {
            RemoveInvitesLetsPlay(invite => invite.LiveGroupIndex == index);
            GroupOfferEnded.OnNext((index, push.PrepLimitDt));
        }
        else
        {
            RemoveLetsPlayGroup(group);
        }
    }

    private void OnPushTfLiveGroupPrepEndFinish(HSWSTfLiveGroupPrepEndFinishPush push)
    {
        if (push.TeamId != TeamId || !IsSelfInSameLetsPlayGroup(push.LiveGroupIndex))
        {
            return;
        }

        // Set before GroupReady fires, so its subscribers can read it.
        VolatileContext.Instance.LiveGroupId = push.LiveGroupId;
        if (GetLetsPlayGroup(push.LiveGroupIndex) is { } group)
        {
            VolatileContext.Instance.SetSongSelectedInfoForLetsPlay(group.SongInfoId, group.VocalIndex);
            RemoveLetsPlayGroup(group);
        }

        GroupReady.OnNext(Unit.Default);
    }
}
