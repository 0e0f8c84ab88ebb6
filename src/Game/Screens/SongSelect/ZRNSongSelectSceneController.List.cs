/*
 * Builds the list on the wheel, follows the wheel each frame and switches between song previews
 * and the background music. SetupOnOpen refreshes the songs and sets up the toolbar before
 * UpdateSongListStatus, because the list is arranged by the state of the ranking toggle. While the
 * wheel turns, OnSongListValueChanged keeps _songId and the header in step; once it rests,
 * OnUpdate calls OnScrollStop, which shows the song and plays its preview.
 */
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

// Builds the shown list, follows the wheel and plays the previews.
public sealed partial class ZRNSongSelectSceneController
{
    private const string ScrollSeCueId = "SE_SongSelect_Roll";

    [FromScene] private SceneObject _noSongs;

    private readonly SongList _songs = new();
    /// <summary>
    /// Position for which OnScrollStop last ran from OnUpdate. -1 means none, so the next resting
    /// frame counts as a new stop even if the wheel has not moved.
    /// </summary>
    private int _settledIndex = -1;
    /// <summary>
    /// A drag sets this to false; the stop at index 0 in OnUpdate sets it back, so that each drag
    /// is stopped there at most once.
    /// </summary>
    private bool _allowLoopScroll = true;
    private bool _isInit;

    /// <summary>The ids on the wheel, in their order.</summary>
    public IReadOnlyList<int> ShownSongs => _songs.Shown;

    public static void StopBGM() => BgmManager.Instance.Alive()?.SetVolume(0);

    public void StopMusicHomeBGM()
    {
        if (!IsOmakaseSelected)
        {
            StopBGM();
        }
    }

    /// <summary>Applies the player's filter and order to the wheel and keeps the current song where it is still listed.</summary>
    public void UpdateSongListStatus()
    {
        _songs.Arrange(_scoreRankingToggle.IsOn);
        // A list of exactly one real song makes that song current: [100200] sets _songId to
        // 100200, while a lone random entry or two songs leave it alone.
        if (_songs.Shown is [var ranked and not RandomSongId])
        {
            _songId = ranked;
        }

        // Only a player who is choosing falls back to the random entry. A song picked by the group
        // stays current even if the filter hides it.
        if (IsChoosing && !_songs.Shown.Contains(_songId))
        {
            _songId = RandomSongId;
            BgmManager.Instance.Alive()?.SetVolume(1);
        }

        // The wheel gets its new data before the jump, because the index counts in the new list.
        _scroller.UpdateData(_songs.Shown);
        _scroller.JumpTo(_songs.IndexOf(_songId));
        _scroller.GetCellContainer.Object.SetActive(_songs.Shown.Count != 1);
        _noSongs.SetActive(_songs.IsFilteredAway);
        _settledIndex = -1;
    }

    protected override void OnUpdate()
    {
        // Nothing may settle before SetupOnOpen is through, nor start a preview while the cover is
        // locked for a live.
        if (!_isInit || _liveStartCover.IsLocked)
        {
            return;
        }

        var index = _scroller.NearestIndex;

        // A flick stops at the random entry instead of going round.
        if (!_allowLoopScroll && !_scroller.ScrollContext.isAllowForceScroll && index == 0 && !_scoreRankingToggle.IsOn && !_scroller.IsDragging)
        {
            _scroller.JumpTo(0);
            _allowLoopScroll = true;
        }

        if (_scroller.IsDragging)
        {
            _allowLoopScroll = false;
        }
        else if (!_scroller.IsScrolling && index != _settledIndex)
        {
            _settledIndex = index;
            if (index != 0)
            {
                _selectedSong.LockCheck();
            }

            OnScrollStop();
        }
        else if (!_scroller.IsScrolling && BgmManager.Instance.Alive() is { IsPreviewOver: true } music)
        {
            // The wheel still rests where it was, so the settled index cannot trigger this stop.
            // Ending the finished preview and calling OnScrollStop plays a song's preview again.
            music.StopMusicPreview();
            OnScrollStop();
        }
    }

    private void SetupOnOpen()
    {
        _songDetail.Object.SetActive(false);
        _songs.Refresh(IsInIDRoom);
        _scroller.SetEvents(_songs.CurrentEvent, _songs.CurrentScoreRankingEvent);
        _isScoreRankingSelect = false;
        BindWheel(IsChoosing);
        SetupToolbar();
        UpdateSongListStatus();
        UpdateView();
        _isInit = true;
    }

    /// <summary>
    /// Unbinding sets the callbacks to null, so a group's mode or a closed screen cannot reach the
    /// handlers for choosing a song.
    /// </summary>
    private void BindWheel(bool isBound)
    {
        _scroller.OnChanged = isBound ? OnSongListValueChanged : null;
        _scroller.OnSelected = isBound ? OnNormalSongDecided : null;
        _scroller.OnScoreRankingSelected = isBound ? OnScoreRankingSongDecided : null;
        _scroller.OnPaused = isBound ? OnScrollStop : null;
        _songDetail.OnReadyToGoLive = isBound ? OnNormalReadyToGoLive : null;
    }

    private void UpdateView()
    {
        _header.SetSongId(_songId);
        if (!IsChoosing && _openParam is { } group)
        {
            _header.SelectVocal(group.VocalIndex);
        }

        _filterBar.Show(_songs.FilterSetting);
    }

    private void OnSongListValueChanged(int songId)
    {
        // A repeated report of the current song is ignored, which spares the sound and the header
        // update.
        if (songId != _songId)
        {
            SoundManager.Instance.Alive()?.PlayByCueId(ScrollSeCueId);
            _songId = songId;
            UpdateView();
        }
    }

    private void OnScrollStop()
    {
        _songStage.Show(_songId);
        if (IsOmakaseSelected)
        {
            StopMusicCheckPreview();
            if (GameInstance.Instance.Alive() is not { ReturnSongSelect: true })
            {
                BgmManager.Instance.Alive()?.SetVolume(1);
            }

            return;
        }

        // The preview uses the vocal in the header, so UpdateView must have given the header this
        // song before the wheel stops.
        SongSelectSounds.PlayPreview(_songId, _header.VocalIndex);
        Context.SelectedVocalIndex = _header.VocalIndex;
    }

    private void StopMusicCheckPreview()
    {
        if (IsOmakaseSelected)
        {
            BgmManager.Instance.Alive()?.StopMusicPreview();
        }
    }
}
