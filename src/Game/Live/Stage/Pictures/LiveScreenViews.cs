/*
 * Holds the scene objects that LiveScreenPresenter draws with: two stacked pictures and a movie
 * surface. For a picture change the presenter fills the back image, runs a transition, then copies
 * the back sprite to the front. For a movie it calls SetRenderTexture, which joins player and raw
 * image through one texture, before it sets the clip and plays.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The picture that is shown, over the one that comes next. Each has a group whose opacity is its brightness.</summary>
public sealed class LiveScreenTransitionView : Component
{
    [FromScene] private Image _image;
    [FromScene] private Image _backImage;
    [FromScene] private AlphaGroup _frontBlackGroup;
    [FromScene] private AlphaGroup _backBlackGroup;

    /// <summary>
    /// Also switches the image on, even for a null sprite.
    /// </summary>
    public void SetFrongtImage(Sprite? sprite) => (_image.Sprite, _image.Enabled) = (sprite, true);

    public void SetBackImage(Sprite? sprite) => _backImage.Sprite = sprite;

    public void SetFrontLuminance(float luminance) => _frontBlackGroup.Alpha = luminance;

    public void SetBackLuminance(float luminance) => _backBlackGroup.Alpha = luminance;

    /// <summary>
    /// Picture and brightness group get the same size, so they keep covering the same area.
    /// </summary>
    public void SetFrongtImageSize(Vector2 size) => _image.Rect.Size = _frontBlackGroup.Rect.Size = size;

    public void SetBackImageSize(Vector2 size) => _backImage.Rect.Size = _backBlackGroup.Rect.Size = size;

    public void SetFrontToBackImage() => _image.Sprite = _backImage.Sprite;
}

/// <summary>The movie, in the middle of a square texture.</summary>
public sealed class LiveScreenMovieView : Component
{
    private const int TextureSide = 1024;

    [FromScene(Optional = true)] private VideoPlayer? _player;
    [FromScene] private RawImage _rawImage;
    [FromScene(Optional = true)] private AlphaGroup? _frontBlackCanvas;
    [FromScene] private SceneObject _beforePlayHideVideoImage;

    private RenderTarget? _renderTexture;

    public bool IsPlay => _player is { IsPlaying: true };

    /// <summary>
    /// False without a player too, which makes the presenter skip its playback checks.
    /// </summary>
    public bool IsMovieClip => _player?.Clip != null;

    public void SetRenderTexture()
    {
        if (_player != null)
        {
            // The view owns the target: the old one is released before a new one takes its place,
            // and the last in OnDestroy.
            _renderTexture?.Dispose();
            _rawImage.Texture = _player.TargetTexture = _renderTexture = new RenderTarget("Movie", TextureSide, TextureSide, depth: false);
        }
    }

    public void SetClip(VideoClip clip) => _player?.Clip = clip;

    public void Play() => _player?.Play();

    public void Pause() => _player?.Pause();

    public void SetImageSize(Vector2 size) => _rawImage.Rect.Size = size;

    public void SetLuminance(float luminance) => _frontBlackCanvas?.Alpha = luminance;

    public void HideVideo(bool isHidden) => _beforePlayHideVideoImage.SetActive(isHidden);

    protected override void OnDestroy() => _renderTexture?.Dispose();
}
