/*
 * Gives other code one entrance to a private room's steps towards its live and hands each call to
 * HomeIDRoom. That helper is created at first use and holds the sequence itself, so the controller
 * reads and writes the same state through _idRoomSongSequence.
 */
using HSTnSongSelect;
using Tempolane.Engine;

namespace Vay;

// A private room's way into its live.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private ZRNIDRoomSongLotDialog _idRoomSongLotDialogTemplate;

    public bool IsStartIDRoomPlaySongAfterTeamBreak => _idRoomSongSequence == IDRoomSongSeq.PrepFinish;

    private IDRoomSongSeq _idRoomSongSequence { get => IDRoom.Sequence; set => IDRoom.Sequence = value; }

    private HomeIDRoom IDRoom => field ??= new HomeIDRoom(Parts, _idRoomSongLotDialogTemplate);

    /// <summary>
    /// Built once and shared with the Lets Play helper, so both work on the same screens, menu and
    /// input guard.
    /// </summary>
    private HomeParts Parts => field ??= new HomeParts(this, Screens, _mainMenu, _inputGuard);

    public void OpenIDRoomFinalConfirmGoDialog() => IDRoom.OpenIDRoomFinalConfirmGoDialog();

    public void OpenIDRoomSongLotDialog(HSWSTnSongSelectFinishPush push) => IDRoom.OpenIDRoomSongLotDialog(push);

    public void GoLiveIDRoom() => IDRoom.GoLiveIDRoom();

    public void OnIDRoomTeamBreakPreAutoGoLive() => IDRoom.OnIDRoomTeamBreakPreAutoGoLive();

    public Task ShowTeamBreakPushDialogAsync() => IDRoom.ShowTeamBreakPushDialogAsync();

    /// <summary>Without its room, the choice of a song leads nowhere.</summary>
    public void CloseRoomSongSelect() => IDRoom.CloseRoomSongSelect();
}
