using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupLeave;
using HSTfLiveGroupOfferEnd;
using HSTfLiveGroupPrepEnd;
using PBCommonTeam;
using Tempolane.Engine;

namespace Vay;

// What the home server tells about the room's Lets Play groups.
public sealed partial class TeamManager
{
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
        LetsPlayInfos.Remove(group);
        RemoveInvitesLetsPlay(invite => invite.LiveGroupIndex == group.LiveGroupIndex);
    }

    private PBTeamRoomLiveGroup? GroupOfPush(long teamId, int liveGroupIndex) => teamId == TeamId ? GetLetsPlayGroup(liveGroupIndex) : null;

    private void OnPushTfLiveGroupCreate(HSWSTfLiveGroupCreatePush push)
    {
        var index = push.LiveGroupIndex;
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
            Home?.OnLetsPlayHostCreatedGroupAsync(index).Forget("Opening the group");
            return;
        }

        PendingInvitesLetsPlay.Add(push);
        Square?.SetPlayerParticipateStatus(push.PlayerId, true);
    }

    private void OnPushTfLiveGroupEntry(HSWSTfLiveGroupEntryPush push)
    {
        var index = push.LiveGroupIndex;
        if (GroupOfPush(push.TeamId, index) is not { } group)
        {
            return;
        }

        AddLetsPlayGroupPlayer(index, push.PlayerId);
        var count = group.PlayerIdList.Count;
        if (group.OwnerPlayerId == PlayerController.PlayerId)
        {
            Home?.OnLetsPlayMemberEntryForHost(count);
            if (IsLetsPlayMaxPlayer(index))
            {
                Home?.LetsPlayHostConfirmStartAsync(index).Forget("Starting the full group");
            }
        }
        else
        {
            if (Notice is { } notice && notice.IsShowingLetsPlay(index))
            {
                notice.UpdateWaitingPlayersCount(count);
            }

            Home?.LetsPlayGroupExistUpdateWaitingPlayersCount(count);
        }

        Square?.SetPlayerParticipateStatus(push.PlayerId, true);
    }

    private void OnPushTfLiveGroupLeave(HSWSTfLiveGroupLeavePush push)
    {
        var (index, isDeleted) = (push.LiveGroupIndex, push.IsLiveGroupDelete);
        if (GroupOfPush(push.TeamId, index) is not { } group)
        {
            return;
        }

        var isSelf = push.PlayerId == PlayerController.PlayerId;
        var isOut = IsSelfInSameLetsPlayGroup(index) && (isSelf || isDeleted);
        var wasShowing = Notice?.IsShowingLetsPlay(index) == true;
        foreach (var playerId in isDeleted ? group.PlayerIdList : [push.PlayerId])
        {
            Square?.SetPlayerParticipateStatus(playerId, false);
        }

        if (isDeleted)
        {
            RemoveLetsPlayGroup(group);
        }
        else
        {
            group.PlayerIdList.Remove(push.PlayerId);
        }

        var (count, isHost) = (group.PlayerIdList.Count, group.OwnerPlayerId == PlayerController.PlayerId);
        if (isOut)
        {
            if (!isHost)
            {
                // A member did not choose the song.
                VolatileContext.Instance.ResetSongSelectedInfo();
            }

            if (isSelf)
            {
                Home?.OnLetsPlayMemberLeaveForMemberSelf();
            }
            else
            {
                Home?.OnLetsPlayGroupDeleteForMember();
            }

            ResetSelfLetsPlayInfo();
        }
        else if (isHost)
        {
            Home?.OnLetsPlayMemberLeaveForHost(count);
        }

        // The end of somebody else's group must not take away the countdown of the player's own.
        if (isDeleted && !IsSelfInLetsPlayGroup)
        {
            Notice?.OnGroupDeleted(wasShowing);
        }
        else if (wasShowing)
        {
            Notice?.UpdateWaitingPlayersCount(count);
        }

        Home?.LetsPlayGroupExistUpdateWaitingPlayersCount(count);
    }

    private void OnPushTfLiveGroupOfferEnd(HSWSTfLiveGroupOfferEndPush push)
    {
        var index = push.LiveGroupIndex;
        if (GroupOfPush(push.TeamId, index) is not { } group)
        {
            return;
        }

        if (IsSelfInSameLetsPlayGroup(index))
        {
            RemoveInvitesLetsPlay(invite => invite.LiveGroupIndex == index);
            Home?.OnLetsPlayPlayerOfferEndAsync(index, push.PrepLimitDt).Forget("The end of the offer");
            return;
        }

        RemoveLetsPlayGroup(group);
        if (!IsSelfInLetsPlayGroup)
        {
            Notice?.OnOfferEnded(index);
        }
    }

    private void OnPushTfLiveGroupPrepEndFinish(HSWSTfLiveGroupPrepEndFinishPush push)
    {
        if (push.TeamId != TeamId || !IsSelfInSameLetsPlayGroup(push.LiveGroupIndex))
        {
            return;
        }

        VolatileContext.Instance.LiveGroupId = push.LiveGroupId;
        if (GetLetsPlayGroup(push.LiveGroupIndex) is { } group)
        {
            VolatileContext.Instance.SetSongSelectedInfoForLetsPlay(group.SongInfoId, group.VocalIndex);
            RemoveLetsPlayGroup(group);
        }

        Notice?.LetsPlayReadyToGoLive();
        Home?.OnLetsPlayReadyToGoLiveAsync().Forget("The group's way to its live");
    }
}
