/*
 * Fills the panel from one SongModel and pulses the jacket frame with the music. Show writes the
 * picture, texts, levels and scores, then starts a short pop on the frame. OnUpdate leaves the
 * frame's scale alone while that pop plays and drives it from the loudness afterwards, so the two
 * don't write it in turn. A press on a column leaves as an observable of that column's plain
 * difficulty.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Everything about the chosen song: its jacket and texts, and how the player has done on each difficulty.</summary>
public sealed class HomeSongPanel : Component
{
    private const double PopSeconds = 0.28;
    private const float BeatSwell = 0.03f;
    /// <summary>
    /// The index is shared with _columns, _levels and _scores, so the lists set in the scene must
    /// follow this order. Plain gives the level and the value that a press emits; Sided only adds a
    /// second high score.
    /// </summary>
    private static readonly (ChartPlayer.Difficulty Plain, ChartPlayer.Difficulty Sided)[] Columns =
    [
        (ChartPlayer.Difficulty.Easy, ChartPlayer.Difficulty.Easy),
        (ChartPlayer.Difficulty.Normal, ChartPlayer.Difficulty.Normal),
        (ChartPlayer.Difficulty.Hard, ChartPlayer.Difficulty.Hard),
        (ChartPlayer.Difficulty.VeryHard, ChartPlayer.Difficulty.VeryHardPlus),
        (ChartPlayer.Difficulty.Extra, ChartPlayer.Difficulty.ExtraPlus),
    ];

    [FromScene] private UIImage _jacket;
    [FromScene] private Transform _jacketFrame;
    [FromScene] private RichText _title;
    [FromScene] private RichText _artist;
    [FromScene] private RichText _description;
    [FromScene] private ZRNClearRankStatusView _records;
    [FromScene] private List<UIButton> _columns;
    [FromScene] private List<RichText> _levels;
    [FromScene] private List<RichText> _scores;
    private Tween? _pop;
    /// <summary>
    /// Smoothed loudness between 0 and 1, carried from frame to frame.
    /// </summary>
    private float _swell;

    /// <summary>A press on a difficulty.</summary>
    public Observable<ChartPlayer.Difficulty> OnDifficultyAsObservable() =>
        _columns.Select((column, i) => column.OnAcceptedClickAsObservable(autoGuard: true).Select(_ => Columns[i].Plain)).Merge();

    public void Show(SongModel? song)
    {
        Object.SetActive(song != null);
        if (song == null)
        {
            return;
        }

        _jacket.LoadImage(song.JacketImageAsset, isClear: false);
        _title.Text = song.Title;
        _artist.Text = $"{song.ArtistTypeText}  <color=Paper>{song.Artist}</color>";
        _description.Text = song.Description;
        _records.SetClearStatus(song.Id);
        for (var i = 0; i < Columns.Length; i++)
        {
            var (plain, sided) = Columns[i];
            _levels[i].SetNumber(MasterManager.SongInfoMaster.GetSongLevel(song.Id, plain, is2DMode: true));
            // One column shows the better score of its pair: 0 on VeryHard and 812345 on
            // VeryHardPlus gives "812,345". Where both halves are the same difficulty, the maximum
            // changes nothing.
            var score = Math.Max(song.GetPlayData(plain).HighScore, song.GetPlayData(sided).HighScore);
            _scores[i].Text = score > 0 ? score.ToString("N0", System.Globalization.CultureInfo.InvariantCulture) : "–";
        }

        // A quick change of song can come within the 0.28 seconds of the last pop; without the
        // stop, two tweens would write the scale.
        _pop?.Stop();
        _pop = Tween.Float(0.9f, 1, PopSeconds, Scale).With(Ease.OutBack).BoundTo(this);
    }

    protected override void OnUpdate()
    {
        if (_pop is { IsPlaying: true })
        {
            return;
        }

        // The jacket breathes with the music.
        var loudness = Math.Clamp((AudioSystem.Current.Bus("MusicMixer").Loudness + 30) / 24, 0, 1);
        // Closes a share of the gap each frame, about 0.23 at 60 frames a second. The cap of 1
        // keeps a long frame from overshooting. A loudness of -18 aims at 0.5, and -6 or more at
        // 1, which is a scale of 1.03.
        _swell += (loudness - _swell) * Math.Min(1, GameTime.Delta * 14);
        Scale(1 + BeatSwell * _swell);
    }

    private void Scale(float scale) => _jacketFrame.LocalScale = new Vector3(scale, scale, 1);
}
