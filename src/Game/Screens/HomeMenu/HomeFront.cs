using static Vay.ZRNHomeMenuController;

namespace Vay;

/// <summary>What stands in front of the home or is about to, and with it what may open there by itself. Whatever is not admitted waits until it is.</summary>
/// <param name="IsWithoutOthers">The player is in no room, or on the way into one.</param>
/// <param name="IsSongStarting">A live is being started.</param>
/// <param name="IsDrawing">Cards or costumes are being drawn.</param>
/// <param name="HasPopUpScreen">One of the pop-ups fills the screen, or is about to.</param>
/// <param name="IsCovered">Something else lies over the home: another screen or panel, a dialog, a transition.</param>
internal readonly record struct HomeFront(
    HomeSeq Start, IDRoomSongSeq RoomStep, bool IsInGroup, LetsPlaySongSeq GroupStep,
    bool IsInTutorial, bool IsWithoutOthers, bool IsSongStarting, bool IsDrawing, bool HasPopUpScreen, bool IsCovered)
{
    public bool AdmitsPopUps => Start is HomeSeq.DoneRebuildPrevScene or HomeSeq.Idle && IsFree && !IsCovered;

    /// <summary>They may slide in over other screens.</summary>
    public bool AdmitsInvitations => Start == HomeSeq.Idle && IsFree && !IsWithoutOthers && !IsDrawing && !HasPopUpScreen;

    /// <summary>A live that starts needs other servers only. Download and matching tell of their own failures.</summary>
    public bool AdmitsLostServer => !IsSongStarting && RoomStep < IDRoomSongSeq.StartingLive && GroupStep < LetsPlaySongSeq.AllPrepFinish;

    /// <summary>No lesson runs, and nothing leads to a live that may begin at any moment.</summary>
    private bool IsFree => !IsInTutorial && !IsSongStarting && !IsInGroup && RoomStep <= IDRoomSongSeq.Idle && GroupStep <= LetsPlaySongSeq.Idle;
}
