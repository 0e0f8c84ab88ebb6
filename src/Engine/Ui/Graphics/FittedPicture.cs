using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// A large picture in exactly the pixels that it covers. Shrinking a background smoothly costs a software renderer
/// more than everything else on the screen, so it is done once for each size, and screens that follow each other
/// with the same background share the result.
/// </summary>
internal sealed class FittedPicture
{
    private const float WorthFrom = 200_000;
    private static readonly Dictionary<(SKImage Source, SKSizeI Size), Shared> Ready = [];
    private Shared? _fitted;
    private SKImage? _source;
    private SKSizeI _size;
    private int _since;

    /// <summary>Whether a picture covers so many pixels that the cost of each one counts.</summary>
    public static bool IsWorthIt(SKRect place) => place.Width * place.Height >= WorthFrom;

    /// <summary>Draws the whole image over the area if that is worth it and the size has come to rest.</summary>
    public bool Draw(Painter painter, Texture texture, SKRect area)
    {
        var matrix = painter.Target.TotalMatrix;
        if (matrix.SkewX != 0 || matrix.SkewY != 0 || matrix.Persp0 != 0 || matrix.Persp1 != 0 || matrix.ScaleX <= 0 || matrix.ScaleY <= 0)
        {
            return false;
        }

        var place = matrix.MapRect(area);
        if (!IsWorthIt(place))
        {
            return false;
        }

        var size = new SKSizeI((int)MathF.Round(place.Width), (int)MathF.Round(place.Height));
        var image = texture.GetImage(mipmaps: size != new SKSizeI(texture.Width, texture.Height));
        if (size != _size || image != _source)
        {
            Drop();
            (_size, _source, _since) = (size, image, GameTime.Frame);
        }

        if (_fitted == null && size != image.Info.Size)
        {
            if (!Ready.TryGetValue((image, size), out var shared))
            {
                if (GameTime.Frame - _since < Canvas.RestingFrames)
                {
                    return false;
                }

                Ready[(image, size)] = shared = new Shared(Fit(image, size));
            }

            shared.Users++;
            _fitted = shared;
        }

        painter.Target.SetMatrix(SKMatrix.CreateTranslation(MathF.Round(place.Left), MathF.Round(place.Top)));
        painter.Paint.IsAntialias = false;
        painter.Target.DrawImage(_fitted?.Image ?? image, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), painter.Paint);
        painter.Paint.IsAntialias = true;
        painter.Target.SetMatrix(matrix);
        return true;
    }

    public void Drop()
    {
        if (_fitted != null && --_fitted.Users == 0)
        {
            Ready.Remove((_source!, _size));
            _fitted.Dispose();
        }

        _fitted = null;
    }

    private static SKImage Fit(SKImage image, SKSizeI size)
    {
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, image.AlphaType);
        using var surface = image.IsTextureBacked ? SKSurface.Create(GraphicsDevice.Current!.Skia, budgeted: false, info) : SKSurface.Create(info);

        // Building mipmaps costs more than the drawing, and a linear filter is enough down to half the size.
        var mipmaps = size.Width * 2 < image.Width ? SKMipmapMode.Nearest : SKMipmapMode.None;
        surface.Canvas.DrawImage(image, new SKRect(0, 0, size.Width, size.Height), new SKSamplingOptions(SKFilterMode.Linear, mipmaps));
        return surface.Snapshot();
    }

    private sealed class Shared(SKImage image) : IDisposable
    {
        private readonly GraphicsDevice? _device = image.IsTextureBacked ? GraphicsDevice.Current : null;

        public SKImage Image { get; } = image;

        public int Users { get; set; }

        public void Dispose()
        {
            if (_device != null)
            {
                _device.Discard(Image);
            }
            else
            {
                Image.Dispose();
            }
        }
    }
}
