using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>The background and the still picture of an episode.</summary>
internal sealed class StoryPictures(UIImage bgImage, UIImage stillImage)
{
    private const int StillLoadMilliseconds = 300;

    private readonly Dictionary<int, ResourceAssetHandle<Sprite>?> _bgSprites = [];

    /// <param name="assetKey">Without one, the number stands for no picture.</param>
    public async Task PrepareBackgroundAsync(int index, string? assetKey)
    {
        _bgSprites.Add(index, null);
        if (!string.IsNullOrEmpty(assetKey))
        {
            await (_bgSprites[index] = ResourceManager.RequestLoadAssetAsync<Sprite>(assetKey, bgImage));
        }
    }

    public void ShowBackground(int index) => bgImage.Sprite = _bgSprites.Prepared(index, "background")?.Result;

    public void ShakeBackground(float strength, CancellationToken token)
    {
        // A shake returns to where it began, so one that still runs has to end first.
        Tween.StopAll(bgImage.Transform, complete: true);
        var shake = Tween.Shake(bgImage.Transform, 1, new Vector3(strength, strength, 0), vibrato: 10, randomness: 90, fadeOut: true);
        token.Register(() => shake.Stop());
    }

    /// <summary>A picture that takes too long keeps the place of the one before.</summary>
    public async Task ShowStillAsync(string assetKey, Vector2 position, Vector2 size, CancellationToken token)
    {
        stillImage.LoadImage(assetKey);
        await Wait.Milliseconds(StillLoadMilliseconds, token);
        if (stillImage.Sprite != null)
        {
            stillImage.Color = Color.White;
            (stillImage.Rect.AnchoredPosition, stillImage.Rect.SizeDelta) = (position, size);
        }
    }

    public void HideStill() => stillImage.Color = Color.White.WithAlpha(0);

    public void Release()
    {
        bgImage.Sprite = null;
        foreach (var sprite in _bgSprites.Values)
        {
            sprite?.CancelAndRelease();
        }

        _bgSprites.Clear();
    }
}
