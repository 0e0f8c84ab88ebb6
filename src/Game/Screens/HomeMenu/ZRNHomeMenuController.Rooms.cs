using HSTnSongSelect;
using PBCommonTeam;

namespace Vay;

// What a room's news ask of the home; there are no rooms yet.
public sealed partial class ZRNHomeMenuController
{
    public void SetPlayerStatusWindow(long playerId, TeamPlayerStatus status) { }

    public void OpenIDRoomFinalConfirmGoDialog() { }

    public void OpenIDRoomSongLotDialog(HSWSTnSongSelectFinishPush push) { }

    public void GoLiveIDRoom() { }
}
