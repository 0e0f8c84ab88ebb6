using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Shows a picture by its key, as one of an atlas, or from a web address. It owns what it loaded;
/// of two loads of one kind the later one counts, whatever order they end in.
/// </summary>
public partial class UIImage : Image
{
    [FromScene(Optional = true)] private string _spriteReference = "";
    [FromScene(Optional = true)] private string _spriteAtlasReference = "";
    [FromScene(Optional = true)] private string _spriteAtlasSpriteName = "";
    private ResourceAssetHandle<Sprite>? _assetHandleSprite;

    /// <summary>The load whose picture stays on show until the next one has come.</summary>
    private ResourceAssetHandle<Sprite>? _replacedSprite;
    private ResourceAssetHandle<Sprite>? _assetHandleSpriteAtlas;
    private ResourceAssetHandle<IReadOnlyList<Sprite>>? _assetHandleSpriteList;
    private Sprite? _urlImageSprite;
    private CancellationTokenSource? _selfManageLoadImageUrlCts;
    private int _webLoad;
    private bool isChangeAlpha;

    public enum WebLoadType { WebUrl, LocalPath }

    /// <summary>Loads a picture by key. Without <paramref name="isClear"/> the old one stays until the new one has come.</summary>
    public void LoadImage(string? addressableName, Action? onLoaded = null, bool isClear = true)
    {
        if (string.IsNullOrEmpty(addressableName))
        {
            return;
        }

        var name = AddressableNameParser.ParseImage(addressableName);
        if (name.isAtlas)
        {
            LoadAtlasImage(name.atlasName, name.name, onLoaded);
            return;
        }

        if (isClear)
        {
            CancelAndReleaseImage();
        }
        else if (_assetHandleSprite is { IsCompleted: true, IsError: false })
        {
            End(ref _replacedSprite);
            _replacedSprite = _assetHandleSprite;
        }
        else
        {
            End(ref _assetHandleSprite);
        }

        var handle = _assetHandleSprite = ResourceManager.RequestLoadAssetAsync<Sprite>(addressableName);
        ShowAsync(handle, () =>
        {
            if (isChangeAlpha)
            {
                isChangeAlpha = false;
                Alpha = 1;
            }

            End(ref _replacedSprite);
            onLoaded?.Invoke();
        }).Forget(Object.Path);
    }

    public void LoadImage(string addressableName, string label, Action? onLoaded)
    {
        if (addressableName.Length == 0 || label.Length == 0)
        {
            return;
        }

        CancelAndReleaseImageList();
        var handle = _assetHandleSpriteList = ResourceManager.RequestLoadAssetsAsync<Sprite>(addressableName, label);
        LoadAsync().Forget(Object.Path);

        async Task LoadAsync()
        {
            if (await handle is not { } sprites || handle.IsCanceled || !this.IsAlive())
            {
                return;
            }

            foreach (var sprite in sprites)
            {
                Sprite = sprite;
                onLoaded?.Invoke();
            }
        }
    }

    /// <summary>Shows one picture of an atlas; that is the file "atlas.sprite", or else the one of the sprite's bare name.</summary>
    public void LoadAtlasImage(string assetKey, string spriteName, Action? onLoaded = null)
    {
        if (assetKey.Length == 0 || spriteName.Length == 0)
        {
            return;
        }

        CancelAndReleaseImageAtlas();
        var key = Assets.Exists<Sprite>($"{assetKey}.{spriteName}") ? $"{assetKey}.{spriteName}" : spriteName;
        ShowAsync(_assetHandleSpriteAtlas = ResourceManager.RequestLoadAssetAsync<Sprite>(key), onLoaded).Forget(Object.Path);
    }

    /// <summary>Loads a picture from the web; those of the game's own server are kept, others are fetched each time. Only the newest load may show, and a failed one changes nothing.</summary>
    public async Task<bool> LoadImageUrlAsync(string url, Action? onLoaded = null, CancellationToken cancellationToken = default)
    {
        if (string.IsNullOrEmpty(url))
        {
            return false;
        }

        CancelImageUrl();
        var load = _webLoad;
        if (cancellationToken == default)
        {
            _selfManageLoadImageUrlCts = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
            cancellationToken = _selfManageLoadImageUrlCts.Token;
        }

        try
        {
            var sprite = await FetchAsync(url, cancellationToken);
            if (sprite == null || load != _webLoad || !this.IsAlive())
            {
                (sprite as IDisposable)?.Dispose();
                return false;
            }

            ReleaseImageUrl();
            Sprite = _urlImageSprite = sprite;
            onLoaded?.Invoke();
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }

    public void CancelAndReleaseImage()
    {
        End(ref _assetHandleSprite);
        End(ref _replacedSprite);
    }

    public void CancelAndReleaseImageAtlas() => End(ref _assetHandleSpriteAtlas);

    public void CancelAndReleaseImageList() => End(ref _assetHandleSpriteList);

    public void CancelAndReleaseImageUrl()
    {
        CancelImageUrl();
        ReleaseImageUrl();
    }

    public void CancelAndReleaseAll()
    {
        CancelAndReleaseImage();
        CancelAndReleaseImageAtlas();
        CancelAndReleaseImageList();
        CancelAndReleaseImageUrl();
    }

    /// <summary>Fades the picture; the next one that is loaded by key shows in full again.</summary>
    public void SetSpriteAlpha(float alpha)
    {
        Alpha = alpha;
        isChangeAlpha = true;
    }

    protected override void OnWake()
    {
        base.OnWake();
        LoadImage(_spriteReference);
        LoadAtlasImage(_spriteAtlasReference, _spriteAtlasSpriteName);
    }

    protected override void OnDestroy()
    {
        CancelAndReleaseAll();
        base.OnDestroy();
    }

    private static async Task<Sprite?> FetchAsync(string url, CancellationToken cancellationToken)
    {
        var home = ZrnNetworkManager.Instance.WebViewURL;
        if (home.Length == 0 || !url.StartsWith(home, StringComparison.Ordinal))
        {
            return await WebFileCache.FetchSpriteAsync(url, cancellationToken);
        }

        var (isStored, path) = await WebFileCache.CacheFileAsync(url, WebFileCache.FileType.Image, cancellationToken);
        return isStored ? await WebFileCache.LoadCachedSpriteAsync(path, cancellationToken) : null;
    }

    private static void End<T>(ref ResourceAssetHandle<T>? handle) where T : class
    {
        handle?.CancelAndRelease();
        handle = null;
    }

    private async Task ShowAsync(ResourceAssetHandle<Sprite> handle, Action? onLoaded)
    {
        if (await handle is { } sprite && !handle.IsCanceled && this.IsAlive())
        {
            Sprite = sprite;
            onLoaded?.Invoke();
        }
    }

    private void CancelImageUrl()
    {
        // A load that its caller could cancel runs on, but shows nothing any more.
        _webLoad++;
        _selfManageLoadImageUrlCts?.Cancel();
        _selfManageLoadImageUrlCts?.Dispose();
        _selfManageLoadImageUrlCts = null;
    }

    private void ReleaseImageUrl()
    {
        if (_urlImageSprite is { } sprite)
        {
            _urlImageSprite = null;
            if (Sprite == sprite)
            {
                Sprite = null;
            }

            (sprite as IDisposable)?.Dispose();
        }
    }
}
