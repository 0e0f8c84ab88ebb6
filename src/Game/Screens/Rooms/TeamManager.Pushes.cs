using HSMemberAdd;
using HSMemberDel;
using HSPlayerAvatarChange;
using HSPlayerFrameItemChange;
using HSPlayerNameChange;
using HSProfileLabelSetting;
using HSTeamBreak;
using HSTnHomeBack;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// What the home server tells about the room's members. A push for another room is ignored, and a repeated one does no harm.
public sealed partial class TeamManager
{
    private const double ArrivalSeconds = 0.5;

    /// <summary>The host has closed the room, and it is forgotten.</summary>
    public event Action? OnTeamBroken;

    public void RegisterSocketPushEvents()
    {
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

    public void OnPushPlayerNameChange(HSWSPlayerNameChangePush push)
    {
        SetTeamPlayerName(push.PlayerId, push.PlayerName);
        Home?.SetPlayerAvatarName(push.PlayerId, push.PlayerName);
    }

    public void OnPushProfileLabelSetting(HSWSProfileLabelSettingPush push)
    {
        SetTeamPlayerLabel(push.PlayerId, push.ProfileLabelSettingInfoList);
        Home?.SetPlayerLabel(push.PlayerId, push.ProfileLabelSettingInfoList);
    }

    public void OnPushPlayerFrameItemChange(HSWSPlayerFrameItemChangePush push)
    {
        SetTeamPlayerFrame(push.PlayerId, push.FrameItemInfoId);
        Home?.SetPlayerFrame(push.PlayerId, push.FrameItemInfoId);
    }

    private static async Task StartLiveAloneAsync(ZRNHomeMenuController home)
    {
        home.OnIDRoomTeamBreakPreAutoGoLive();
        await home.ShowTeamBreakPushDialogAsync();
        home.Alive()?.GoLiveIDRoom();
    }

    private void OnPushPlayerAvatarChange(HSWSPlayerAvatarChangePush push)
    {
        SetTeamPlayerAvatar(push.PlayerId, push.AvatarInfo);
        Square?.SetPlayerAvatar(push.PlayerId, push.AvatarInfo);
    }

    private void OnPushMemberAdd(HSWSMemberAddPush push) => AddMembersAsync(push).Forget("Players who arrive");

    private async Task AddMembersAsync(HSWSMemberAddPush push)
    {
        // The push may overtake the answer to the entry.
        if (!_isSetTeamID)
        {
            await Wait.Until(() => _isSetTeamID, DestroyToken);
        }

        if (push.TeamId != TeamId)
        {
            return;
        }

        foreach (var player in push.AddPBTeamPlayerList)
        {
            Put(TeamPlayers, player, member => member.PlayerId == player.PlayerId);
        }

        foreach (var player in push.AddPBTeamPlayerList)
        {
            await Wait.Seconds(ArrivalSeconds, DestroyToken);
            if (FindPlayer(player.PlayerId) is { } stillHere)
            {
                Square?.AddPlayerAvatar(stillHere);
            }
        }
    }

    private void OnPushMemberDel(HSWSMemberDelPush push)
    {
        foreach (var playerId in push.DelPlayerIdList.Where(id => push.TeamId == TeamId && id != PlayerController.PlayerId))
        {
            if (IsSelfInIDRoom && Home != null && FindPlayer(playerId) is { } member)
            {
                Toast.Show(TextFormat.Of("TXT_UI@IDRoom_MemberLeftFormat", RichText.Literal(member.PlayerName)));
            }

            RemoveFromTeamPlayersList(playerId);
            IDRoomSongSelectManager.I?.RemoveSongSelect(playerId);
            Square?.RemovePlayerAvatar(playerId);
        }
    }

    private void OnPushTnHomeBack(HSWSTnHomeBackPush push)
    {
        if (push.TeamId != TeamId || FindPlayer(push.PlayerId) is not { } member)
        {
            return;
        }

        (member.TeamPlayerStatus, member.FavoInfo) = (push.TeamPlayerStatus, push.FavoInfo ?? member.FavoInfo);
        if (push.PlayerId == PlayerController.PlayerId && push.FavoInfo is { } favo)
        {
            (PlayerController.Player.FavoPoint, PlayerController.Player.FrameItemInfoId) = (favo.FavoPoint, favo.FrameItemInfoId);
        }

        Square?.AddPlayerAvatar(member);
    }

    private void OnPushTeamBreak(HSWSTeamBreakPush push)
    {
        if (push.TeamId != TeamId)
        {
            return;
        }

        LoseRoom(MasterManager.GetText("TXT_UI@General_IDRoom_TeamBreakPush"));
        VolatileContext.Instance.LiveGroupId = 0;
        OnTeamBroken?.Invoke();
        if (Home is not { } home)
        {
            return;
        }

        Square?.ResetAllPlayerStatusWindows();
        if (home.IsResetSongSelectAfterTeamBreak)
        {
            IDRoomSongSelectManager.I?.ResetInfos();
        }

        (home.IsStartIDRoomPlaySongAfterTeamBreak ? StartLiveAloneAsync(home) : home.ShowTeamBreakPushDialogAsync()).Forget("The end of the room");
        if (home.IsAutoJoinFreeRoomAfterTeamBreak)
        {
            home.CloseRoomSongSelect();
            home.HomeServerFreeRoomEntryAsync().Forget("Returning to the square");
        }
    }
}
