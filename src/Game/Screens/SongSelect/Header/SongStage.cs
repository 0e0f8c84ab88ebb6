/*
 * Drives the backdrop and the hero picture from a song id. Show starts loading the jacket; once it
 * arrives, its colours go to the wash, and OnUpdate repaints the ground each frame until the melt
 * is complete. ShowGround alone decides what the boards display: the practice picture, the painted
 * ground or the plain sprite. The hero takes a separate path and enters when its own picture has
 * loaded.
 */
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>
/// What surrounds the chosen song: a ground in the colours of its jacket, and its first hero at full height.
/// It changes when the wheel comes to rest, so that a quick turn loads and repaints nothing.
/// </summary>
public sealed class SongStage : Component
{
    private const float MeltSeconds = 0.4f;
    private const string Entrance = "SongHeroEnter";

    /// <summary>While the song is a surprise, so is its hero.</summary>
    private static readonly Color Silhouette = new(0.16f, 0.1f, 0.34f);

    [FromScene] private List<Image> _bgBoard;
    [FromScene] private Sprite _bgSprite;
    [FromScene] private string _practiceBgKey;
    [FromScene] private UIImage _heroImage;
    [FromScene] private Animator _heroMotion;
    [FromScene] private string _randomJacketKey;

    private readonly ColorWash _wash = new();
    private Sprite? _ground;
    private Sprite? _practiceBgSprite;
    private bool _isPractice;
    private string _jacket = "";
    private (string Picture, Color Color) _hero = ("", Color.White);
    /// <summary>
    /// Progress of the melt from 0 to 1. At 1 nothing is repainted, so it starts there.
    /// </summary>
    private float _melted = 1;

    public void Show(int songId)
    {
        var isSong = songId != RandomSongId;
        ShowColors(isSong ? SongModel.Get(songId).JacketImageAsset : _randomJacketKey);
        IReadOnlyList<int> heroes = isSong ? SongAvailability.HeroesOf(songId) : HeroModel.GetAllIds();
        // Only the first id counts, and only if it is above 0; an empty list or a leading 0 gives
        // an empty name, which hides the hero. For the random entry the first of all heroes lends
        // its outline.
        ShowHero(heroes is [> 0 and var heroId, ..] ? HeroModel.Get(heroId).StandingImageAssetName : "", isSong ? Color.White : Silhouette);
    }

    /// <summary>Practice has a room of its own in place of the jacket's colours.</summary>
    public void SetIsPractice(bool isPractice)
    {
        _isPractice = isPractice;
        ShowGround();
    }

    protected override void OnUpdate()
    {
        if (_melted < 1)
        {
            _melted = MathF.Min(1, _melted + GameTime.Delta / MeltSeconds);
            Paint();
        }
    }

    protected override void OnDestroy()
    {
        _ground?.Dispose();
        _wash.Dispose();
    }

    private void ShowColors(string jacket)
    {
        if (_jacket != jacket)
        {
            _jacket = jacket;
            TakeColorsAsync(jacket).Forget("The colours of a jacket");
        }
    }

    private async Task TakeColorsAsync(string jacket)
    {
        var handle = ResourceManager.RequestLoadAssetAsync<Sprite>(jacket);
        // The wait can outlast this object or the choice of jacket, so both are checked again
        // before the colours are used. The handle is released below whether or not they were.
        if (await handle is { } sprite && this.IsAlive() && _jacket == jacket)
        {
            _wash.Take(sprite);
            // The first ground has nothing to melt from and is painted complete at once.
            _melted = _ground == null ? 1 : 0;
            Paint();
        }

        handle.CancelAndRelease();
    }

    private void Paint()
    {
        var old = _ground;
        _ground = _wash.Paint(_melted);
        ShowGround();
        // The old ground is disposed only after the boards have been given the new sprite, so they
        // are not left holding a disposed one.
        old?.Dispose();
    }

    private void ShowGround()
    {
        // The painted ground is kept up to date during practice too, so leaving practice shows the
        // current song's colours without a new load.
        var sprite = _isPractice ? _practiceBgSprite ??= Assets.Get<Sprite>(_practiceBgKey, this) : _ground ?? _bgSprite;
        _bgBoard.ForEach(image => image.Sprite = sprite);
    }

    private void ShowHero(string picture, Color color)
    {
        if (_hero == (picture, color))
        {
            return;
        }

        _hero = (picture, color);
        _heroImage.Object.SetActive(picture.Length > 0);
        _heroImage.LoadImage(picture, Enter, isClear: false);

        void Enter()
        {
            // The tint waits for the load, so that the previous hero is not recoloured while still
            // on show.
            _heroImage.Color = color;
            _heroMotion.Play(Entrance);
        }
    }
}
