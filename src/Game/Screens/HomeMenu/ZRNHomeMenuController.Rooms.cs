using HSTnSongSelect;

namespace Vay;

// Stub: the home's part in rooms and in lives together. There are no rooms yet.
public sealed partial class ZRNHomeMenuController
{
    public bool IsActiveLiveFrontGuard => false;

    public void OnHomeServerDisconnectedForLetsPlay() { }

    public Task ShowDialogAsyncByDisconnectedLiveStart() => Task.CompletedTask;

    public Task ShowHomeServerDisconnectedDialogAsync(bool isReTeamEntry, int idRoomTeamNo) => Task.CompletedTask;

    public void HomeServerOnTeamEntry(HSTeamEntry.HSWSTeamEntryResp teamEntryResp) { }

    public void OpenIDRoomFinalConfirmGoDialog() { }

    public void OpenIDRoomSongLotDialog(HSWSTnSongSelectFinishPush push) { }

    public void GoLiveIDRoom() { }

    public void CheckAndOpenAnyInvites() { }

    /// <summary>Connects to the home server and enters a room.</summary>
    private Task SetupNetworkAsync() => Task.CompletedTask;

    /// <summary>Connects the invite notice's join button and sets up the Lets Play footer.</summary>
    private void SetupRoomControls() { }

    /// <summary>Gives the song select its handlers for the final check, the countdown and a member's confirmation.</summary>
    private void ConnectRoomHandlers(ZRNSongSelectSceneController songSelect) { }

    private void CancelLetsPlayMemberEntryTokenSource() { }

    private void UnregisterHomeWebSocketPushEvents() { }

    private void ChangeHomeWebSocketEventsOutGameToInGame() { }

    public bool IsLetPlayMemberDeckEditPhaseCancelable => false;
}
