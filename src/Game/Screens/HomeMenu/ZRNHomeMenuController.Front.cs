using Tempolane.Engine;

namespace Vay;

// What comes to the front of the home by itself: each kind waits until it is admitted.
public sealed partial class ZRNHomeMenuController
{
    private bool _isServerLost;
    private bool _isReturning;

    private HomeFront Front => new(
        _homeSequence, _idRoomSongSequence, HomeRoom.HasLetsPlayRole, _letsPlaySongSequence,
        IsInTutorial: _isTutorial != 0, IsServerLost: _isReturning || _isServerLost, IsActiveLiveFrontGuard, IsGachaPerformancing, PopUps.HasScreenOpen, IsCovered);

    /// <summary>After a live the pop-ups also come over the song select that it leads back to.</summary>
    private bool IsCovered =>
        HasScreenOver || VolatileContext.Instance.IsReplayMode || TransitionManager.LastTransition != null || NewDialogManager.I.AnyShowingDialog
        || Array.Exists(Panels, static panel => panel.IsOpen) || (MenuState != ZRNGrandMenuEnum.Home && !IsSongSelectAfterLive);

    private bool IsSongSelectAfterLive => MenuState == ZRNGrandMenuEnum.SongSelect && CommonUI.OutgameHeader is { IgnoreUpdateView: true };

    /// <summary>The player is led back into a room as soon as the home admits that.</summary>
    public void OnHomeServerLost() => _isServerLost = true;

    /// <summary>Leads whoever went on without the others back to them. False when nothing came of it, of which the player has heard.</summary>
    public async Task<bool> RejoinOthersAsync()
    {
        if (HomeRoom.CurrentTeamType != TeamType.Invalid || _isReturning)
        {
            return true;
        }

        await ReturnToServerAsync();
        return HomeRoom.CurrentTeamType != TeamType.Invalid;
    }

    private void FollowFront()
    {
        When(() => _isServerLost && !_isReturning && Front.AdmitsLostServer, () => ReturnToServerAsync().Forget("The loss of the home server"));
        When(
            () => TeamManager.I is { EndOfRoom: not null } && Front.AdmitsLostServer && TransitionManager.LastTransition == null,
            () => ShowTeamBreakPushDialogAsync().Forget("The end of the room"));
        When(() => PopUps.IsWaiting && Front.AdmitsPopUps, () => OpenSubScenesAsync().Forget("The home's pop-ups"));
        Invites.ShowWhile(() => Front.AdmitsInvitations);
    }

    /// <summary>A drawn song goes on without its room, into a live that needs other servers only.</summary>
    private async Task ReturnToServerAsync()
    {
        var entersAgain = _idRoomSongSequence <= IDRoomSongSeq.Idle;
        (_isServerLost, _isReturning) = (false, true);
        try
        {
            if (entersAgain && TeamManager.I.EndOfRoom != null)
            {
                CloseRoomSongSelect();
            }

            await ShowTeamBreakPushDialogAsync();
            if (entersAgain && await HomeServer.PrepareAsync())
            {
                await EnterSquareAsync(showDialog: true);
            }
        }
        finally
        {
            _isReturning = false;
        }
    }
}
