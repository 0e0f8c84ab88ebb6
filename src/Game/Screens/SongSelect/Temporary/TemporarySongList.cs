/*
 * Lists the open songs, previews the chosen one and starts a live with it. Clicks, arrow keys and
 * the play buttons meet in Choose and Play, which both stop working once IsLeaving is set. Choose
 * moves the index, redraws the panel and rows, and fades the music out under the preview; OnUpdate
 * fades it in again when the preview is over. Play copies the choice into VolatileContext before
 * EnterLiveAsync changes the scene.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// Stub: a plain list that starts a live, until the song select exists.
public sealed class TemporarySongList : Component, IFocusKeys
{
    private const string PreviewBank = "SongSelect_Preview";
    private const double MusicFade = 0.4;
    private const float ScrollSeconds = 0.15f;

    [FromScene] private ListScroller _songList;
    [FromScene] private HomeSongRow _rowTemplate;
    [FromScene] private HomeSongPanel _songPanel;
    [FromScene] private UIButton _playButton;

    private readonly List<SongModel> _songs = [];
    /// <summary>
    /// Index into _songs. It stays 0 for an empty list, where Song is null.
    /// </summary>
    private int _chosen;
    /// <summary>
    /// The volume last written. A new fade starts from here, so turning round halfway makes no
    /// jump.
    /// </summary>
    private float _musicVolume = 1;
    private Tween? _musicFade;

    private bool IsLeaving { get; set; }

    private SongModel? Song => _songs.ElementAtOrDefault(_chosen);

    protected override void OnUpdate()
    {
        if (BgmManager.Instance.Alive() is { IsPreviewOver: true } music)
        {
            // Stopping the preview comes with the fade back to full volume, undoing what Choose
            // did.
            music.StopMusicPreview();
            FadeMusic(1);
        }
    }

    protected override void OnFirstFrame()
    {
        BgmManager.Instance.Alive()?.LoadPreviewBank(PreviewBank);
        ShowSongs();
    }

    protected override void OnDisable()
    {
        // Stopped before the volume is reset, or a running fade could lower it again. The field is
        // reset along with it, so that a later fade starts from the true volume.
        _musicFade?.Stop();
        BgmManager.Instance.Alive()?.StopMusicPreview();
        BgmManager.Instance.Alive()?.SetVolume(_musicVolume = 1);
    }

    private void ShowSongs()
    {
        _songs.AddRange(SongModel.GetAll().Values.Where(song => SongSelect.Utils.GetOpenTarget(song.Id)).OrderBy(song => song.SortOrder).ThenBy(song => song.Id));
        // FindIndex gives -1 when the remembered song is not in the list; the first song is then
        // chosen.
        _chosen = Math.Max(0, _songs.FindIndex(song => song.Id == VolatileContext.Instance.SelectedSongInfoId));
        // The position runs from 0 to 1: index 2 of 5 songs gives 2 / 4 = 0.5. A single song would
        // divide by zero, hence the check. The rows get closures that compare with Song at the
        // time of the refresh, not of the binding.
        _songList.Bind(_songs, _rowTemplate, (row, song) => row.Show(song, () => song == Song, () => Choose(_songs.IndexOf(song))),
            position: _songs.Count > 1 ? (float)_chosen / (_songs.Count - 1) : 0);
        _playButton.Interactable = Song != null;
        _playButton.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => Play()).AddTo(this);
        _songPanel.OnDifficultyAsObservable().Subscribe(PlayOn).AddTo(this);
        _songPanel.Show(Song);
    }

    public bool OnFocusKey(Key key)
    {
        if (key is not (Key.Up or Key.Down))
        {
            return false;
        }

        // At either end the index stays as it is, and Choose merely starts the preview again. The
        // inner maximum keeps the upper bound at 0 for an empty list, as Clamp throws when it is
        // below the lower one.
        Choose(Math.Clamp(_chosen + (key == Key.Down ? 1 : -1), 0, Math.Max(0, _songs.Count - 1)));
        return true;
    }

    private void Choose(int index)
    {
        if (IsLeaving || index < 0)
        {
            return;
        }

        // Choosing the current song again skips the redraw but still plays its preview. That is
        // also how the first song, chosen without a preview in ShowSongs, gets to be heard.
        if (index != _chosen)
        {
            _chosen = index;
            _songPanel.Show(Song);
            _songList.RefreshActiveCellViews();
            KeepInView(index);
        }

        if (BgmManager.Instance.Alive() is { } music && Song is { } song)
        {
            music.PlayMusicPreview(song.Id, VocalOf(song));
            FadeMusic(0);
        }
    }

    /// <summary>
    /// Scrolls no further than needed. With the view at 100 and 300 high, a row from 380 to 440
    /// ends below 400, so the list moves to 440 - 300 = 140; a row fully in view moves nothing.
    /// </summary>
    private void KeepInView(int index)
    {
        var (start, end) = (_songList.GetStartPosition(index), _songList.GetEndPosition(index));
        if (start < _songList.ScrollPosition)
        {
            _songList.JumpToPosition(start, Ease.OutCubic, ScrollSeconds);
        }
        else if (end > _songList.ScrollPosition + _songList.ScrollRectSize)
        {
            _songList.JumpToPosition(end - _songList.ScrollRectSize, Ease.OutCubic, ScrollSeconds);
        }
    }

    /// <summary>The same as the big button, with this difficulty already chosen.</summary>
    private void PlayOn(Ingame.ChartPlayer.Difficulty difficulty)
    {
        if (!IsLeaving && Song is { } song)
        {
            // Must be stored before Play, which reads the difficulty back from here into the
            // context.
            SongDataModel.Get().GetSongData(song.Id).lastPlayDifficulty = difficulty;
        }

        Play();
    }

    private void Play()
    {
        if (Song is not { } song || IsLeaving)
        {
            return;
        }

        // Blocks a second start and any further choice while the matching is awaited.
        IsLeaving = true;
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(song.Id, VocalOf(song));
        context.Is2DMode = true;
        context.IsRetry = context.IsReplayMode = context.IsWatchMode = false;
        context.SelectedDifficulty = SongDataModel.Get().GetSongData(song.Id).lastPlayDifficulty;
        EnterLiveAsync().Forget("Entering the live");
    }

    /// <summary>Online a room is formed first. A failed matching shows its own error and restarts the game.</summary>
    private async Task EnterLiveAsync()
    {
        var game = GameInstance.Instance!;
        // Offline the first operand is enough, and no matching is started.
        if (DebugSettingsAsset.IsOffline || await game.StartLiveMatchingAsync(consumeBoost: 0, isBuyBoostPoint: false, isAutoLive: false, DestroyToken))
        {
            game.GotoLiveSceneAsync(GlobalCanvasManager.Instance!.InputGuard, DestroyToken);
        }
    }

    /// <summary>The first version that the player has.</summary>
    private static int VocalOf(SongModel song) =>
        SongVocalModel.GetAll(song.Id).Where(vocal => vocal.Value.Inventory.Owned).Select(vocal => vocal.Key).DefaultIfEmpty(SongSoundMaster.DefaultVocalIndex).Min();

    private void FadeMusic(float volume)
    {
        // Only one fade may write the volume, so the one before it ends here.
        _musicFade?.Stop();
        _musicFade = Tween.Float(_musicVolume, volume, MusicFade, value =>
        {
            _musicVolume = value;
            BgmManager.Instance.Alive()?.SetVolume(value);
        }).BoundTo(this);
    }
}
