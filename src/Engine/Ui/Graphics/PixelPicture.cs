/*
 * Keeps an editable bitmap and turns it into a new sprite on each ShowOn, so pixels set afterwards
 * appear only after the next call.
 */
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>A picture whose pixels code can set, counted from its lower left corner.</summary>
public sealed class PixelPicture : IDisposable
{
    private readonly SKBitmap _pixels;
    private Sprite? _shown;

    public PixelPicture(int width, int height, Color fill)
    {
        // A side of zero or less becomes one pixel.
        _pixels = new SKBitmap(Math.Max(width, 1), Math.Max(height, 1), SKColorType.Rgba8888, SKAlphaType.Premul);
        _pixels.Erase(fill.ToSkia());
    }

    public int Width => _pixels.Width;

    public int Height => _pixels.Height;

    public Color this[int x, int y]
    {
        get
        {
            // Bitmap rows count from the top: with a height of 10, y 0 is row 9.
            var pixel = (SKColorF)_pixels.GetPixel(x, Height - 1 - y);
            return new Color(pixel.Red, pixel.Green, pixel.Blue, pixel.Alpha);
        }

        set => _pixels.SetPixel(x, Height - 1 - y, value.ToSkia());
    }

    /// <summary>Shows the pixels as they are now.</summary>
    public void ShowOn(Image image)
    {
        var old = _shown;
        // The image gets its new sprite before the old one is disposed, so it never holds a
        // disposed one in between.
        image.Sprite = _shown = new Sprite(nameof(PixelPicture), new Texture(nameof(PixelPicture), SKImage.FromBitmap(_pixels)), ownsTexture: true);
        old?.Dispose();
    }

    public void Dispose()
    {
        _shown?.Dispose();
        _pixels.Dispose();
    }
}
