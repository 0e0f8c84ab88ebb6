using Tempolane.Engine;

namespace Vay;

// What comes to the front of the home by itself: each kind waits until it is admitted.
public sealed partial class ZRNHomeMenuController
{
    /// <summary>Another screen or panel, a dialog or a transition lies over the home. After a live the pop-ups also come over the song select that it leads back to.</summary>
    public bool IsCovered =>
        HasScreenOver || Scenes.IsOpeningSubScene || VolatileContext.Instance.IsReplayMode || TransitionManager.LastTransition != null || NewDialogManager.I.AnyShowingDialog
        || HasOpenPanel || (MenuState != ZRNGrandMenuEnum.Home && !IsSongSelectAfterLive);

    private HomeFront Front => new(
        _homeSequence, _idRoomSongSequence, HomeRoom.HasLetsPlayRole, _letsPlaySongSequence,
        IsInTutorial: _isTutorial != 0, Square.IsWithoutOthers, IsSongStarting: IsActiveLiveFrontGuard || VolatileContext.Instance.IsInGame,
        IsGachaPerformancing, PopUps.HasScreenOpen, IsCovered);

    private bool IsSongSelectAfterLive => MenuState == ZRNGrandMenuEnum.SongSelect && CommonUI.OutgameHeader is { IgnoreUpdateView: true };

    private void FollowFront()
    {
        When(() => TeamManager.I is { EndOfRoom: not null } && Front.AdmitsLostServer, () => IDRoom.ShowTeamBreakPushDialogAsync().Forget("The end of the room"));
        When(() => PopUps.IsWaiting && Front.AdmitsPopUps, () => PopUps.OpenSubScenesAsync().Forget("The home's pop-ups"));
        Invites.ShowWhile(() => Front.AdmitsInvitations);
        _bannerManager.HoldWhile(() => IsCovered);
    }
}
