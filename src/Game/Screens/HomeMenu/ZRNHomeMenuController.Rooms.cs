using HSChat;
using HSTeamEntry;
using PBCommonChat;
using Tempolane.Engine;
using Vay.Network;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;
using RebuildKind = Vay.HomeMenu.EntryParam.RebuildScene;

namespace Vay;

// The home as a room on the home server: entering it, chat, invitations, and the messages about its end.
public sealed partial class ZRNHomeMenuController
{
    [FromScene(Optional = true)] private int _maxChatLog = 100;

    private readonly List<ChatObject> chatLog = [];
    private ResizableCommonDialog? _idRoomTeamBreakDialog;

    public bool IsActiveLiveFrontGuard => _songSelectScene.Alive()?.IsActiveLiveFrontGuard ?? false;

    private static ZRNIDRoomInviteNotice? InviteNotice => CommonUIManager.Instance?.RoomInviteNotice;

    public async Task HomeServerFreeRoomEntryAsync()
    {
        if (!HomeWebSocket.Exists)
        {
            return;
        }

        using var guard = _inputGuard.Auto();
        var entry = await TeamManager.I.HsFreeRoomEntryAsync(_cancellationToken, showDialog: false);
        if (this.IsAlive() && entry is { TeamEntryResult: TeamEntryResult.Success })
        {
            HomeServerOnTeamEntry(entry);
        }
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

        if (IsShowInviteNoticeOk)
        {
            CheckAndOpenAnyInvites();
        }
    }

    public async Task ShowTeamBreakPushDialogAsync()
    {
        if (IsShowTeamBreakDialogOk && !_idRoomTeamBreakDialog.IsAlive())
        {
            _idRoomTeamBreakDialog = RoomDialogs.OpenById("TXT_UI@General_IDRoom_TeamBreakPush");
            await _idRoomTeamBreakDialog.AwaitClosedAsync(_cancellationToken);
            _idRoomTeamBreakDialog = null;
        }
    }

    /// <summary>A lost square is entered again without a word.</summary>
    public async Task ShowHomeServerDisconnectedDialogAsync(bool isReTeamEntry, int idRoomTeamNo)
    {
        if (isReTeamEntry && idRoomTeamNo == TeamManager.InvalidIDTeamNo)
        {
            return;
        }

        if (isReTeamEntry)
        {
            CloseRoomSongSelect();
        }

        var body = isReTeamEntry
            ? TextFormat.Of("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_IDRoomFormat", idRoomTeamNo)
            : MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect");
        await RoomDialogs.Open(body, TextIdCloseButton).AwaitClosedAsync(_cancellationToken);
    }

    public Task ShowDialogAsyncByDisconnectedLiveStart() =>
        RoomDialogs.Open(MasterManager.GetText(TextIdMatchingFailed), TextIdToHomeButton).AwaitClosedAsync(_cancellationToken);

    public void CheckAndOpenAnyInvites()
    {
        if (TeamManager.I is not { } team)
        {
            return;
        }

        if (team.AnyPendingInvitesID)
        {
            team.AcceptedPendingInvitesLetsPlay();
            InviteNotice?.Show(NoticeType.IDRoom);
        }
        else if (team.AnyPendingInvitesLetsPlay)
        {
            InviteNotice?.Show(NoticeType.LetsPlay);
        }
        else if (team.AnyInvites)
        {
            InviteNotice?.ReShow();
        }
    }

    /// <summary>Clears the screens away after an accepted invitation; a group then opens its preparation.</summary>
    public async Task FollowInviteAsync(NoticeType noticeType, int liveGroupIndex)
    {
        await SceneUtils.CloseAllHomeSubScenes();
        if (noticeType == NoticeType.LetsPlay && this.IsAlive())
        {
            await OnLetsPlayMemberEntryForMemberSelfAsync(liveGroupIndex);
        }
    }

    private static void ChangeHomeWebSocketEventsOutGameToInGame() => ListenForDisconnect(isInGame: true);

    private static void ChangeHomeWebSocketEventsInGameToOutGame() => ListenForDisconnect(isInGame: false);

    private static void ListenForDisconnect(bool isInGame)
    {
        if (HomeWebSocket.I is { } socket && GameInstance.Instance is { } game)
        {
            socket.OnDisConnect -= game.OnHomeWebSocketDisconnectedInGameAsync;
            socket.OnDisConnect -= game.OnHomeWebSocketDisconnectedOutGameAsync;
            socket.OnDisConnect += isInGame ? game.OnHomeWebSocketDisconnectedInGameAsync : game.OnHomeWebSocketDisconnectedOutGameAsync;
        }
    }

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

    private async Task HomeServerEntryPointAsync()
    {
        if (CurrentTeamType == TeamType.Teamno)
        {
            HomeWebSocket.I.Send(new HSTnHomeBack.HSWSTnHomeBackReq()).Forget("Returning to the room");
            SetupTeamMemberAvatars();
        }
        else if (RebuildScene is RebuildKind.FromHeroInformationStoryList or RebuildKind.FromEvent && CurrentTeamType != TeamType.Invalid)
        {
            SetupTeamMemberAvatars();
        }
        else
        {
            await GameInstance.SendAPI_HomePrepAsync();
            _cancellationToken.ThrowIfCancellationRequested();
            await HomeServerFreeRoomEntryAsync();
        }
    }

    private void RegisterHomeWebSocketPushEvents() => HomeWebSocket.I?.OnHSWSChatPush += OnPushChatAdd;

    private void UnregisterHomeWebSocketPushEvents() => HomeWebSocket.I?.OnHSWSChatPush -= OnPushChatAdd;

    /// <summary>Connects the invite notice's join button and sets up the Lets Play footer.</summary>
    private void SetupRoomControls()
    {
        InviteNotice!.OnClickJoinButton = (type, teamNo, group) => OnClickHeaderNoticeJoinButtonAsync(type, teamNo, group).Forget("Accepting an invitation");
        _letsPlayFooter.Init();
        _letsPlayFooter.OnHostLeaveGroupDecide = () => LetsPlayHostLeaveGroupAsync(TeamManager.I.LetsPlayGroupIndex).Forget("Giving the group up");
        _letsPlayFooter.OnHostStartDecide = () => LetsPlayHostConfirmStartAsync(TeamManager.I.LetsPlayGroupIndex).Forget("Ending the offer");
    }

    private void ConnectRoomHandlers(ZRNSongSelectSceneController songSelect)
    {
        songSelect.OnIDRoomFinalCheckConfirmed = OnIDRoomFinalCheckConfirmed;
        songSelect.OnIDRoomCountdownTimeOver = OnIDRoomCountdownTimeOver;
        songSelect.OnLetsPlayMemberCheckConfirmed = OnLetsPlayMemberCheckConfirmed;
    }

    private async Task OnClickHeaderNoticeJoinButtonAsync(NoticeType noticeType, int teamNo, int liveGroupIndex)
    {
        using (_inputGuard.Auto())
        {
            if (!await TeamManager.I.AcceptInviteAsync(noticeType, teamNo, liveGroupIndex, _cancellationToken))
            {
                return;
            }
        }

        await FollowInviteAsync(noticeType, liveGroupIndex);
    }

    private void OnPushChatAdd(HSWSChatPush hSWSChatPush)
    {
        foreach (var chat in hSWSChatPush.ChatObjList)
        {
            if (chat.PlayerId == DummyPlayerId || FindAvatar(chat.PlayerId) is not { IsMute: false } sender)
            {
                continue;
            }

            if (chat.ChatMsgType == ChatMsgType.Avatar)
            {
                SetAnimetion(chat.PlayerId, chat.ChatMsgId);
            }
            else if (MessageOf(chat) is { } message)
            {
                var isSelf = sender.AvatarIndex == SelfAvatarIndex;
                sender.SetChatWindow(message, isSelf);
                AddChatLog(chat, sender.PlayerName);
                if (isSelf)
                {
                    ZRNMissionCountUp.SendChatUseHome();
                }
            }
        }

        static string? MessageOf(ChatObject chat) => chat.ChatMsgType switch
        {
            ChatMsgType.Text => chat.ChatMsg,
            ChatMsgType.Phrase when MasterManager.ChatPhraseInfoMaster.Records.TryGetValue(chat.ChatMsgId, out var phrase) => MasterManager.GetText(phrase.PhraseTextId),
            _ => null,
        };
    }

    /// <summary>A reader who has scrolled back keeps the lines in view.</summary>
    private void AddChatLog(ChatObject chat, string player_name)
    {
        if (CommonUI.Communicate is not { } panel)
        {
            return;
        }

        var content = _freeRootParam.ContentsRoot;
        var isReadingBack = content.Object.GetInParents<ScrollArea>() is { Object.IsActive: true, Room.Y: > 0, VerticalPosition: > 0.01f };
        var position = content.AnchoredPosition;
        chatLog.Add(chat);
        if (chatLog.Count > _maxChatLog)
        {
            var height = content.Height;
            chatLog.RemoveAt(0);
            panel.removeChatLogFirst(removeLine: true);
            LayoutPass.Rebuild(content);
            position.Y -= height - content.Height;
        }

        if (chatLog.Count > 1)
        {
            panel.addChatLine();
        }

        panel.addChatLog(chat, player_name);
        if (isReadingBack)
        {
            content.AnchoredPosition = position;
        }
    }
}
