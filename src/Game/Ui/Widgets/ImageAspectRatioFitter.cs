/*
 * Passes the width-to-height ratio of the image's sprite to an AspectFitter on the same object, on
 * the first frame and, with _autoUpdate, in each update. Otherwise UpdateRatio must be called
 * after the sprite changes.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Gives a rectangle the proportions of a picture.</summary>
public sealed partial class ImageAspectRatioFitter : Component
{
    [FromScene] private Image _image;
    [FromScene(Optional = true)] private AspectMode _aspectMode;
    [FromScene(Optional = true)] private bool _autoUpdate;
    private AspectFitter _aspectRatioFitter = null!;

    public Image Image => _image;

    public void UpdateRatio()
    {
        // Without a sprite or its height the last ratio stays; 200 by 100 gives 2.
        if (_image.Sprite is { Size.Y: > 0 } sprite)
        {
            _aspectRatioFitter.Ratio = sprite.Size.X / sprite.Size.Y;
        }
    }

    protected override void OnWake()
    {
        _aspectRatioFitter = Object.GetOrAdd<AspectFitter>();
        _aspectRatioFitter.Mode = _aspectMode;
    }

    protected override void OnFirstFrame() => UpdateRatio();

    protected override void OnUpdate()
    {
        if (_autoUpdate)
        {
            UpdateRatio();
        }
    }
}
