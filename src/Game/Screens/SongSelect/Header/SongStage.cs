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

    [FromScene] private UIImage _heroImage;
    [FromScene] private Animator _heroMotion;
    [FromScene] private string _randomJacketKey;

    private readonly ColorWash _wash = new();
    private Sprite? _ground;
    private string _jacket = "";
    private string _hero = "";
    private float _melted = 1;

    /// <summary>Gets each new ground.</summary>
    public Action<Sprite>? OnGroundChanged { get; set; }

    public void Show(int songId)
    {
        var isSong = songId != RandomSongId;
        ShowColors(isSong ? SongModel.Get(songId).JacketImageAsset : _randomJacketKey);
        ShowHero(isSong && SongAvailability.HeroesOf(songId) is [> 0 and var heroId, ..] ? HeroModel.Get(heroId).StandingImageAssetName : "");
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
        if (await handle is { } sprite && this.IsAlive() && _jacket == jacket)
        {
            _wash.Take(sprite);
            _melted = _ground == null ? 1 : 0;
            Paint();
        }

        handle.CancelAndRelease();
    }

    private void Paint()
    {
        var old = _ground;
        _ground = _wash.Paint(_melted);
        OnGroundChanged?.Invoke(_ground);
        old?.Dispose();
    }

    private void ShowHero(string hero)
    {
        if (_hero == hero)
        {
            return;
        }

        _hero = hero;
        _heroImage.Object.SetActive(hero.Length > 0);
        _heroImage.LoadImage(hero, () => _heroMotion.Play(Entrance), isClear: false);
    }
}
