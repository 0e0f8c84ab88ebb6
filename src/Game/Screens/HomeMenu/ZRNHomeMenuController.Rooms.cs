using HSTnSongSelect;
using PBCommonTeam;
using R3;

namespace Vay;

// What a room's news ask of the home; there are no rooms yet.
public sealed partial class ZRNHomeMenuController
{
    public bool IsSetAvatarOk => false;

    public bool IsActiveLiveFrontGuard => false;

    public bool IsReTeamEntryOnDisconnectedOk => false;

    public bool IsRefreshButtonInteractableOk => false;

    public void RemoveAllPlayerAvatars() { }

    public void OnHomeServerDisconnectedForLetsPlay() { }

    public Task ShowDialogAsyncByDisconnectedLiveStart() => Task.CompletedTask;

    public Task ShowHomeServerDisconnectedDialogAsync(bool isReTeamEntry, int idRoomTeamNo) => Task.CompletedTask;

    public void HomeServerOnTeamEntry(HSTeamEntry.HSWSTeamEntryResp teamEntryResp) { }

    public void RefreshMenuButtonsInteractable() { }

    /// <summary>Closes what is open over the home itself; whether anything was.</summary>
    public bool CloseSubScreens() => false;

    /// <summary>Closes the open grand menu; completes when it is gone.</summary>
    public Observable<Unit> ClosePartedSceneAsObservable() => Observable.Empty<Unit>();

    public void SetPlayerStatusWindow(long playerId, TeamPlayerStatus status) { }

    public void OpenIDRoomFinalConfirmGoDialog() { }

    public void OpenIDRoomSongLotDialog(HSWSTnSongSelectFinishPush push) { }

    public void GoLiveIDRoom() { }
}
