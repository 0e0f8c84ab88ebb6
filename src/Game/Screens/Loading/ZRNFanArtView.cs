/*
 * Shows pictures one after another, each faded in, held and faded out. The first enabling starts
 * LoadChecker, which runs until the component is destroyed: it preloads pictures, tops up the
 * waiting list and starts ShowFanArt whenever that is not running. ShowFanArt moves each picture
 * from the waiting list to the shown one, and ends when the component is inactive or nothing
 * waits.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A slideshow in random order. Every picture is shown once before any comes again.</summary>
public sealed partial class ZRNFanArtView : Component
{
    private const int PreloadCount = 10;

    /// <summary>Loaded pictures that wait for their turn, and those that this cycle has shown.</summary>
    private readonly List<Sprite> _fanArtList = [];
    private readonly List<Sprite> _cashImage = [];

    /// <summary>The indexes of the names that were loaded.</summary>
    private readonly List<int> _loadedFanArtList = [];
    [FromScene] private List<string> _fanArtAddressNameList = [];
    [FromScene(Optional = true)] private AlphaGroup? _canvasGroup;
    [FromScene] private Image _fanArtImage;
    [FromScene(Optional = true)] private float _fanArtViewTime = 5;
    [FromScene(Optional = true)] private float _fadeTime = 0.15f;
    [FromScene(Optional = true)] private int _firstLoadCount = 1;
    private bool _isLoopStart;
    private bool _isLoadChecker;

    private bool HasUnloaded => _loadedFanArtList.Count < _fanArtAddressNameList.Count;

    protected override void OnEnable()
    {
        // The checker keeps running through a disabling, so enabling again must not start a second
        // one.
        if (!_isLoadChecker)
        {
            LoadChecker().Forget("The slideshow");
        }
    }

    private async Task LoadChecker()
    {
        _isLoadChecker = true;
        for (var i = 0; i < PreloadCount && HasUnloaded; i++)
        {
            await LoadFanArt(getNumber());
        }

        while (true)
        {
            if (_fanArtList.Count < _firstLoadCount && HasUnloaded)
            {
                await LoadFanArt(getNumber());
            }

            if (!_isLoopStart)
            {
                ShowFanArt().Forget("The slideshow");
            }

            // Three checks per display time: at 5 seconds, a slideshow that has ended restarts
            // within about 1.7 seconds.
            await Wait.Seconds(_fanArtViewTime / 3, DestroyToken);
        }
    }

    /// <summary>The first name first, then any that is not loaded yet.</summary>
    private int getNumber()
    {
        // Call this only while HasUnloaded holds; otherwise there may be no index left to take.
        var number = _loadedFanArtList.Count == 0 ? 0 : Enumerable.Range(0, _fanArtAddressNameList.Count).Except(_loadedFanArtList).Shuffled()[0];
        // Recorded before loading, so a name without a picture counts too and is not tried again.
        _loadedFanArtList.Add(number);
        return number;
    }

    private async Task LoadFanArt(int index)
    {
        var name = _fanArtAddressNameList[index];
        if (Assets.Exists<Sprite>(name) && await ResourceManager.RequestLoadAssetAsync<Sprite>(name, this) is { } picture)
        {
            _fanArtList.Add(picture);
        }

        DestroyToken.ThrowIfCancellationRequested();
    }

    private async Task ShowFanArt()
    {
        // Set before the first await, so the checker cannot start a second loop.
        _isLoopStart = true;
        while (IsActiveAndEnabled && _fanArtList.Count > 0)
        {
            var next = Chance.Shared.Next(_fanArtList.Count);
            _cashImage.Add(_fanArtImage.Sprite = _fanArtList[next]);
            _fanArtList.RemoveAt(next);
            await FadeAsync(1);
            await Wait.Seconds(_fanArtViewTime, DestroyToken);
            await FadeAsync(0);
            // While names remain unloaded the loop ends here instead, and the checker loads one
            // and restarts it.
            if (_fanArtList.Count == 0 && !HasUnloaded)
            {
                _fanArtList.AddRange(_cashImage);
                _cashImage.Clear();
            }
        }

        _isLoopStart = false;
    }

    /// <summary>
    /// Without a group the pictures change without a fade.
    /// </summary>
    private Task FadeAsync(float alpha) => _canvasGroup == null ? Task.CompletedTask : Tween.Alpha(_canvasGroup, alpha, _fadeTime).BoundTo(this).Task;
}
