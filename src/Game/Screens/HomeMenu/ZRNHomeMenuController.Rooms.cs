using HSTeamEntry;
using Tempolane.Engine;
using Vay.Network;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;
using RebuildKind = Vay.HomeMenu.EntryParam.RebuildScene;

namespace Vay;

// The home as a room on the home server: entering it, chat, invitations, and the messages about its end.
public sealed partial class ZRNHomeMenuController
{
    [FromScene(Optional = true)] private int _maxChatLog = 100;

    private HomeChat Chat => field ??= new HomeChat(Players, _freeRootParam.ContentsRoot, _maxChatLog);

    private HomeInvites Invites => field ??= new HomeInvites(this, _inputGuard, OnLetsPlayMemberEntryForMemberSelfAsync);

    public bool IsActiveLiveFrontGuard => _songSelectScene.Alive()?.IsActiveLiveFrontGuard ?? false;

    public async Task HomeServerFreeRoomEntryAsync(bool showDialog = false)
    {
        if (!HomeWebSocket.Exists)
        {
            return;
        }

        using var guard = _inputGuard.Auto();
        await EnterSquareAsync(showDialog);
    }

    /// <summary>Takes the player out of their room, and to another square. A room that was lost meanwhile is nothing to tell any more.</summary>
    public Task ReturnToSquareAsync()
    {
        _isServerLost = false;
        TeamManager.I.HsTeamLeaveAsync().Forget("Leaving the room");
        CloseRoomSongSelect();
        return HomeServerFreeRoomEntryAsync(showDialog: true);
    }

    public void HomeServerOnTeamEntry(HSWSTeamEntryResp teamEntryResp)
    {
        RemoveAllPlayerAvatars();
        foreach (var member in teamEntryResp.PbTeamPlayerList)
        {
            if (member.PlayerId == PlayerController.PlayerId)
            {
                var player = PlayerController.Player;
                player.LabelInfo = member.ProfileLabelSettingInfoList;
                (player.FavoPoint, player.FrameItemInfoId) = (member.FavoInfo?.FavoPoint ?? 0, member.FavoInfo?.FrameItemInfoId ?? 0);
            }

            AddPlayerAvatar(member);
        }
    }

    /// <summary>Clears the screens away after an accepted invitation; a group then opens its preparation.</summary>
    public Task FollowInviteAsync(NoticeType noticeType, int liveGroupIndex) => Invites.FollowInviteAsync(noticeType, liveGroupIndex);

    private static void ChangeHomeWebSocketEventsOutGameToInGame() => HomeServer.ListenForLoss(isInGame: true);

    private static void ChangeHomeWebSocketEventsInGameToOutGame() => HomeServer.ListenForLoss(isInGame: false);

    private async Task SetupNetworkAsync()
    {
        if (HomeWebSocket.Exists && TeamManager.Exists)
        {
            RegisterHomeWebSocketPushEvents();
            await HomeServerEntryPointAsync();

            // Only now: while the room is being entered, the entry's own retries deal with a lost connection.
            _cancellationToken.ThrowIfCancellationRequested();
            ChangeHomeWebSocketEventsInGameToOutGame();
        }
    }

    private async Task EnterSquareAsync(bool showDialog)
    {
        if (await TeamManager.I.HsFreeRoomEntryAsync(_cancellationToken, showDialog) is { TeamEntryResult: TeamEntryResult.Success } entry && this.IsAlive())
        {
            HomeServerOnTeamEntry(entry);
        }
    }

    private async Task HomeServerEntryPointAsync()
    {
        if (HomeRoom.CurrentTeamType == TeamType.Teamno)
        {
            TeamManager.I.Stay.Begin();
            HomeWebSocket.I.Send(new HSTnHomeBack.HSWSTnHomeBackReq()).Forget("Returning to the room");
            SetupTeamMemberAvatars();
        }
        else if (RebuildScene is RebuildKind.FromHeroInformationStoryList or RebuildKind.FromEvent && HomeRoom.CurrentTeamType != TeamType.Invalid)
        {
            SetupTeamMemberAvatars();
        }
        else if (await GameInstance.SendAPI_HomePrepAsync())
        {
            _cancellationToken.ThrowIfCancellationRequested();
            await HomeServerFreeRoomEntryAsync();
        }
    }

    private void RegisterHomeWebSocketPushEvents() => HomeWebSocket.I?.OnHSWSChatPush += Chat.OnPushChatAdd;

    private void UnregisterHomeWebSocketPushEvents() => HomeWebSocket.I?.OnHSWSChatPush -= Chat.OnPushChatAdd;

    /// <summary>Connects the invite notice's join button and sets up the Lets Play footer.</summary>
    private void SetupRoomControls()
    {
        HomeRoom.InviteNotice!.OnClickJoinButton = (type, teamNo, group) => Invites.OnClickHeaderNoticeJoinButtonAsync(type, teamNo, group).Forget("Accepting an invitation");
        LetsPlay.Init();
    }

    private void ConnectRoomHandlers(ZRNSongSelectSceneController songSelect)
    {
        songSelect.OnIDRoomFinalCheckConfirmed = IDRoom.OnIDRoomFinalCheckConfirmed;
        songSelect.OnIDRoomCountdownTimeOver = IDRoom.OnIDRoomCountdownTimeOver;
        songSelect.OnLetsPlayMemberCheckConfirmed = LetsPlay.OnLetsPlayMemberCheckConfirmed;
    }
}
