/*
 * Connects the handlers of this class to the home socket and keeps the member list in step with
 * what it tells. Arrivals, removals and the end of the room go through InRoom, which runs them
 * now, holds them while an entry is under way, or drops them. HsTeamEntryAsync governs _early: it
 * creates the list before its request, sets the field to null when the request is over and, after
 * a success, passes what was held through InRoom again.
 */
using HSMemberAdd;
using HSMemberDel;
using HSPlayerAvatarChange;
using HSPlayerFrameItemChange;
using HSPlayerNameChange;
using HSProfileLabelSetting;
using HSTeamBreak;
using HSTnHomeBack;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// What the home server tells about the room's members. A push for another room is ignored, and a repeated one does no harm.
public sealed partial class TeamManager
{
    private const double ArrivalSeconds = 0.5;

    /// <summary>There while the answer to an entry is on its way.</summary>
    private List<(long TeamId, Action Handle)>? _early;

    public void RegisterSocketPushEvents()
    {
        // Taking the handlers off first lets this be called again on the same socket without any
        // push being handled twice.
        UnregisterSocketPushEvents();
        if (HomeWebSocket.I is not { } socket)
        {
            return;
        }

        socket.OnHSWSPlayerInviteTeamPush += OnPushPlayerInviteTeam;
        socket.OnHSWSTfLiveGroupCreatePush += OnPushTfLiveGroupCreate;
        socket.OnHSWSTfLiveGroupOfferEndPush += OnPushTfLiveGroupOfferEnd;
        socket.OnHSWSMemberAddPush += OnPushMemberAdd;
        socket.OnHSWSMemberDelPush += OnPushMemberDel;
        socket.OnHSWSPlayerAvatarChangePush += OnPushPlayerAvatarChange;
        socket.OnHSWSPlayerNameChangePush += OnPushPlayerNameChange;
        socket.OnHSWSProfileLabelSettingPush += OnPushProfileLabelSetting;
        socket.OnHSWSPlayerFrameItemChangePush += OnPushPlayerFrameItemChange;
        socket.OnHSWSTeamBreakPush += OnPushTeamBreak;
        socket.OnHSWSTnHomeBackPush += OnPushTnHomeBack;
        socket.OnHSWSTfLiveGroupEntryPush += OnPushTfLiveGroupEntry;
        socket.OnHSWSTfLiveGroupLeavePush += OnPushTfLiveGroupLeave;
        socket.OnHSWSTfLiveGroupPrepEndFinishPush += OnPushTfLiveGroupPrepEndFinish;
    }

    /// <summary>
    /// Mirrors RegisterSocketPushEvents line by line. A handler that is added there and missing
    /// here would be attached once more by the next registration.
    /// </summary>
    public void UnregisterSocketPushEvents()
    {
        if (HomeWebSocket.I is not { } socket)
        {
            return;
        }

        socket.OnHSWSPlayerInviteTeamPush -= OnPushPlayerInviteTeam;
        socket.OnHSWSTfLiveGroupCreatePush -= OnPushTfLiveGroupCreate;
        socket.OnHSWSTfLiveGroupOfferEndPush -= OnPushTfLiveGroupOfferEnd;
        socket.OnHSWSMemberAddPush -= OnPushMemberAdd;
        socket.OnHSWSMemberDelPush -= OnPushMemberDel;
        socket.OnHSWSPlayerAvatarChangePush -= OnPushPlayerAvatarChange;
        socket.OnHSWSPlayerNameChangePush -= OnPushPlayerNameChange;
        socket.OnHSWSProfileLabelSettingPush -= OnPushProfileLabelSetting;
        socket.OnHSWSPlayerFrameItemChangePush -= OnPushPlayerFrameItemChange;
        socket.OnHSWSTeamBreakPush -= OnPushTeamBreak;
        socket.OnHSWSTnHomeBackPush -= OnPushTnHomeBack;
        socket.OnHSWSTfLiveGroupEntryPush -= OnPushTfLiveGroupEntry;
        socket.OnHSWSTfLiveGroupLeavePush -= OnPushTfLiveGroupLeave;
        socket.OnHSWSTfLiveGroupPrepEndFinishPush -= OnPushTfLiveGroupPrepEndFinish;
    }

    public void OnPushPlayerNameChange(HSWSPlayerNameChangePush push) => SetTeamPlayerName(push.PlayerId, push.PlayerName);

    public void OnPushProfileLabelSetting(HSWSProfileLabelSettingPush push) => SetTeamPlayerLabel(push.PlayerId, push.ProfileLabelSettingInfoList);

    public void OnPushPlayerFrameItemChange(HSWSPlayerFrameItemChangePush push) => SetTeamPlayerFrame(push.PlayerId, push.FrameItemInfoId);

    /// <summary>Handles what the home server tells of a room, if it is the player's. What overtakes the answer that lets them in waits for it.</summary>
    internal void InRoom(long teamId, Action handle)
    {
        if (teamId == TeamId)
        {
            handle();
        }
        else
        {
            // Suppose the player enters team 7 and its MemberAdd push comes before the answer: it
            // waits here, and runs once SetTeam has made 7 the TeamId. News of team 8 waits too,
            // but is dropped at the second pass, when _early is null. With no entry under way,
            // news of another team is dropped at once.
            _early?.Add((teamId, handle));
        }
    }

    private void OnPushPlayerAvatarChange(HSWSPlayerAvatarChangePush push) => SetTeamPlayerAvatar(push.PlayerId, push.AvatarInfo);

    private void OnPushMemberAdd(HSWSMemberAddPush push) => InRoom(push.TeamId, () => AddMembersAsync(push).Forget("Players who arrive"));

    private async Task AddMembersAsync(HSWSMemberAddPush push)
    {
        // Everybody is put in the list before the first pause, so it is complete while the
        // arrivals are told one by one: three players at about 0.5, 1 and 1.5 seconds.
        foreach (var player in push.AddPBTeamPlayerList)
        {
            Put(TeamPlayers, player, member => member.PlayerId == player.PlayerId);
        }

        foreach (var player in push.AddPBTeamPlayerList)
        {
            await Wait.Seconds(ArrivalSeconds, DestroyToken);
            TellOf(player.PlayerId);
        }
    }

    private void OnPushMemberDel(HSWSMemberDelPush push) => InRoom(push.TeamId, () =>
    {
        // The player's own id is passed over, so this push does not take them out of their own
        // list.
        foreach (var playerId in push.DelPlayerIdList.Where(id => id != PlayerController.PlayerId))
        {
            RemoveFromTeamPlayersList(playerId);
            // The choice goes with the member, so that it does not outlast them in the song
            // select.
            IDRoomSongSelectManager.I?.RemoveSongSelect(playerId);
        }
    });

    private void OnPushTnHomeBack(HSWSTnHomeBackPush push)
    {
        if (push.TeamId != TeamId)
        {
            return;
        }

        if (push.PlayerId == PlayerController.PlayerId && push.FavoInfo is { } favo)
        {
            (PlayerController.Player.FavoPoint, PlayerController.Player.FrameItemInfoId) = (favo.FavoPoint, favo.FrameItemInfoId);
        }

        // A push without FavoInfo changes the status alone and keeps the member's former value.
        Change(push.PlayerId, member => (member.TeamPlayerStatus, member.FavoInfo) = (push.TeamPlayerStatus, push.FavoInfo ?? member.FavoInfo));
    }

    private void OnPushTeamBreak(HSWSTeamBreakPush push) => InRoom(push.TeamId, () =>
    {
        // The room is given up before TeamBroken fires, as its subscribers may count on it being
        // forgotten.
        LoseRoom(MasterManager.GetText("TXT_UI@General_IDRoom_TeamBreakPush"));
        VolatileContext.Instance.LiveGroupId = 0;
        TeamBroken.OnNext(Unit.Default);
    });
}
