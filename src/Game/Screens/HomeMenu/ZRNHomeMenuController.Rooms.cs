/*
 * Builds the helper objects for the avatars, the square, invitations, rooms, groups and chat, and
 * ties them to the home server's events and the shared overlays. PrepareAsync calls ListenToRoom
 * first and then, through ConnectAsync, SetupNetworkAsync, which enters the home server.
 * SetupRoomControls follows later, because the header it uses exists only after SetupCommonUIs has
 * created it. The helpers share one Players and one Parts object, so they act on the same avatars
 * and screens.
 */
using Tempolane.Engine;
using Vay.Network;
using RebuildKind = Vay.HomeMenu.EntryParam.RebuildScene;

namespace Vay;

// The home as a room on the home server. What happens there comes as news of TeamManager and IDRoomSongSelectManager, to the classes that show it.
public sealed partial class ZRNHomeMenuController
{
    [FromScene(Optional = true)] private int _maxChatLog = 100;
    [FromScene] private ZRNIDRoomSongLotDialog _idRoomSongLotDialogTemplate;
    [FromScene] private ZRNLetsPlayFooter _letsPlayFooter;
    [FromScene] private ZRNLetsPlayCreateExistDialog _letsPlayCreateExistDialogTemplate;

    public bool IsActiveLiveFrontGuard => _songSelectScene.Alive()?.IsActiveLiveFrontGuard ?? false;

    /// <summary>
    /// Built on the first read and kept, like the helpers below it. The scene fields passed to a
    /// constructor must be filled by that time, and a helper that takes Players or Parts creates
    /// them in turn.
    /// </summary>
    internal HomeAvatars Players => field ??= new HomeAvatars(_avatars, () => IsGachaPerformancing);

    internal HomeSquare Square => field ??= new HomeSquare(Parts, Players, IDRoom);

    internal HomeInvites Invites => field ??= new HomeInvites(this, CommonUI.InputGuard, LetsPlay.OnLetsPlayMemberEntryForMemberSelfAsync);

    private HomeParts Parts => field ??= new HomeParts(this, Screens, _mainMenu, _inputGuard);

    private HomeIDRoom IDRoom => field ??= new HomeIDRoom(Parts, _idRoomSongLotDialogTemplate);

    private HomeLetsPlay LetsPlay => field ??= new HomeLetsPlay(Parts, _letsPlayFooter, _letsPlayCreateExistDialogTemplate, OnPreToInGame);

    private HomeChat Chat => field ??= new HomeChat(Players, _freeRootParam.ContentsRoot, _maxChatLog);

    private IDRoomSongSeq _idRoomSongSequence { get => IDRoom.Sequence; set => IDRoom.Sequence = value; }

    private LetsPlaySongSeq _letsPlaySongSequence { get => LetsPlay.Sequence; set => LetsPlay.Sequence = value; }

    /// <summary>
    /// OnDestroy calls this however the home ends, so a lost connection counts as one during play
    /// until SetupNetworkAsync switches it back.
    /// </summary>
    private static void ChangeHomeWebSocketEventsOutGameToInGame() => HomeServer.ListenForLoss(isInGame: true);

    private static void ChangeHomeWebSocketEventsInGameToOutGame() => HomeServer.ListenForLoss(isInGame: false);

    /// <summary>From now on the home shows what the room and the groups tell, and what others see of the player.</summary>
    private void ListenToRoom()
    {
        Players.ShowRoom(this, TeamManager.I);
        LetsPlay.Init();
        // The tuple holds the values on which the player's own avatar label depends. While there
        // is no player it is the default tuple, so nothing is read from a null player.
        Follow(static () => PlayerController.Player is { } player ? (PlayerController.PlayerName, player.FavoPoint, player.FrameItemInfoId, player.LabelInfo) : default, _ => RefreshSelfAvatarInfo());
    }

    private async Task SetupNetworkAsync()
    {
        if (HomeWebSocket.Exists && TeamManager.Exists)
        {
            ChangeHomeWebSocketEventsInGameToOutGame();
            // Chat is subscribed before the entry is awaited, so a message pushed during the entry
            // already finds its handler.
            RegisterHomeWebSocketPushEvents();
            await Square.HomeServerEntryPointAsync(staysInRoom: RebuildScene is RebuildKind.FromHeroInformationStoryList or RebuildKind.FromEvent);
            // Runs on beside the start-up. The condition holds it back until the previous screen
            // is rebuilt and the front admits a lost server.
            Square.StayWithOthersAsync(() => _homeSequence >= HomeSeq.DoneRebuildPrevScene && Front.AdmitsLostServer).Forget("The way back to the others");
        }
    }

    private void RegisterHomeWebSocketPushEvents() => HomeWebSocket.I?.OnHSWSChatPush += Chat.OnPushChatAdd;

    /// <summary>
    /// Chat gives back the same object, so this delegate equals the one that was added. Without a
    /// socket nothing happens, and removing a handler that was never added has no effect.
    /// </summary>
    private void UnregisterHomeWebSocketPushEvents() => HomeWebSocket.I?.OnHSWSChatPush -= Chat.OnPushChatAdd;

    /// <summary>Connects the overlays that speak of rooms and groups.</summary>
    private void SetupRoomControls()
    {
        HomeRoom.InviteNotice!.OnClickJoinButton = (type, teamNo, group) => Invites.OnClickHeaderNoticeJoinButtonAsync(type, teamNo, group).Forget("Accepting an invitation");
        var header = CommonUI.IDRoomHeader!;
        header.OnLeave = Square.ReturnToSquare;
        Follow(static () => (TeamManager.I.IDRole, TeamManager.I.IDTeamNo), room => header.Show(room.IDRole, room.IDTeamNo));
    }

    private void ConnectRoomHandlers(ZRNSongSelectSceneController songSelect)
    {
        songSelect.OnIDRoomFinalCheckConfirmed = IDRoom.OnIDRoomFinalCheckConfirmed;
        songSelect.OnIDRoomCountdownTimeOver = IDRoom.OnIDRoomCountdownTimeOver;
        songSelect.OnLetsPlayMemberCheckConfirmed = LetsPlay.OnLetsPlayMemberCheckConfirmed;
    }
}
