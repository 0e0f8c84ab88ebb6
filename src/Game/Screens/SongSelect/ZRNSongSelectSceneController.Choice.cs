/*
 * Takes a decided song from the wheel to its preparation and refreshes the list when the player
 * comes back. Both handlers of the wheel can end in OnSongDecided, which stores the mode in
 * _isScoreRankingSelect before OnSongDecidedAsync picks the way: the unlock dialog for a locked
 * vocal, the song's detail outside an ID room, or a request to the room inside one. The detail and
 * the start of the live read that flag later, so it has to be set first.
 */
using PBCommonSong;
using Tempolane.Engine;
using Vay.Utils;
using static Vay.SongSelect.Utils;

namespace Vay;

// Favourites, and the way from a decided song to its preparation.
public sealed partial class ZRNSongSelectSceneController
{
    private bool _isScoreRankingSelect;

    public static Task<SongConfigInfo?> GetSongConfigAsync(int songId, InputGuard? inputGuard, CancellationToken cancellationToken) =>
        SongRequests.GetSongConfigAsync(songId, inputGuard, cancellationToken);

    private async Task SetFavoriteAsync(int songId, bool isFavorite)
    {
        // Leaving the screen ends only this wait. The request has no token and runs on, but the
        // header is then no longer updated.
        await SongRequests.SetFavoriteAsync(songId, isFavorite).WaitAsync(LeaveToken);
        _header.UpdateView();
    }

    private void OnNormalSongDecided(int songId) => OnSongDecided(songId, isScoreRanking: false);

    private void OnScoreRankingSongDecided(int songId)
    {
        if (ScoreRankingEventModel.TakesTries(songId))
        {
            OnSongDecided(songId, isScoreRanking: true);
        }
        else
        {
            LeaveRankingAsync().Forget("The end of the score ranking");
        }
    }

    private async Task LeaveRankingAsync()
    {
        await Ingame.RankingEnd.TellAsync(LeaveToken);
        // The rebuild comes after the notice and reads the songs and the ranking event afresh.
        SetupOnOpen();
    }

    private void OnSongDecided(int songId, bool isScoreRanking)
    {
        _isScoreRankingSelect = isScoreRanking;
        // A song can be decided while the wheel still turns, so the wheel is brought to that song
        // first.
        if (_scroller.IsScrolling)
        {
            _scroller.JumpTo(_songs.IndexOf(songId));
        }

        OnSongDecidedAsync(songId).Forget("Choosing a song");
    }

    private async Task OnSongDecidedAsync(int songId)
    {
        if (isTutorial && !IsInIDRoom)
        {
            CommonUIManager.Instance!.SetInteractableOutgameHeader(active: false, BackActive: true);
        }

        // The random entry skips the lock check, because its song is only drawn when the live
        // starts.
        if (!IsOmakase(songId) && CheckIsLocked(songId, _header.VocalIndex))
        {
            await OpenSongLockOpenDialog(songId);
        }
        else if (!IsInIDRoom)
        {
            await PrepareAsync(songId);
        }
        else
        {
            // The request is already under way when CloseOnSuccessAsync guards the input. True
            // closes this screen, false leaves it open for another choice.
            await CloseOnSuccessAsync(IDRoomSongSelectManager.I.HsSongSelectedAsync(IsOmakase(songId), songId, _header.VocalIndex, LeaveToken));
        }
    }

    /// <summary>Without the song's saved deck nothing opens, and the song can be chosen again.</summary>
    private async Task PrepareAsync(int songId)
    {
        if (await GetSongConfigAsync(songId, _inputGuard, LeaveToken) is { } saved)
        {
            OpenSongDetail(songId, saved);
        }
        else if (isTutorial)
        {
            // No detail has opened, so the back button that OnSongDecidedAsync enabled is taken
            // away again.
            CommonUIManager.Instance!.SetInteractableOutgameHeader(active: false, BackActive: false);
            _tutorialController.ChooseAgain();
        }
    }

    /// <param name="saved">None when the server didn't answer a player whose group goes on: they begin with a new deck, and are asked about their own before the live.</param>
    private void OpenSongDetail(int songId, SongConfigInfo? saved)
    {
        Context.StandInDeck = saved == null ? [.. CardUtils.GetDeckMostPowerCardIds(songId)] : null;
        Context.PrevDeckCardIds = [.. saved?.DeckPositionInfoList ?? []];
        SongModel.Get(songId).TakeSavedCostumes(saved?.LiveCostumeInfoList);
        if (!IsOmakase(songId))
        {
            Context.IsEnableStreamerModeOn = SongVocalModel.Get(songId, _header.VocalIndex).IsDistributor;
        }

        _songDetail.Object.SetActive(true);
        _songDetail.Open(songId, _practiceToggle.IsOn, _viewMode, _openParam, _isScoreRankingSelect, isTutorial);
    }

    private void OnBackFromSongDetail()
    {
        if (isTutorial)
        {
            CommonUIManager.Instance!.SetInteractableOutgameHeader(active: false, BackActive: false);
        }

        // SetupOnOpen rearranges the list as well, so FollowSettings is only needed when the
        // ranking is still current.
        if (_songs.IsRankingOutdated)
        {
            SetupOnOpen();
        }
        else if (_isListOutdated)
        {
            FollowSettings();
        }
    }
}
