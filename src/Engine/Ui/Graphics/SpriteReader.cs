using SkiaSharp;
using Svg.Skia;

namespace Tempolane.Engine;

/// <summary>Reads pictures and drawings as sprites.</summary>
public sealed class SpriteReader : IAssetReader
{
    // Small drawings are icons that get enlarged; big ones are backgrounds, where finer pixels only cost memory.
    private const float FineUpTo = 1024;

    public Type Kind => typeof(Sprite);

    public IReadOnlyList<string> Endings { get; } = [".png", ".jpg", ".webp", ".svg"];

    public object Read(string path) => path.EndsWith(".svg", StringComparison.OrdinalIgnoreCase) ? ReadDrawing(path) : (ReadPicture(path), 1f);

    public object Finish(string key, object read)
    {
        var (image, density) = ((SKImage, float))read;
        return new Sprite(key, new Texture(key, image), density: density, ownsTexture: true);
    }

    private static SKImage ReadPicture(string path)
    {
        using var data = SKData.Create(path) ?? throw new IOException("the file cannot be opened");
        using var encoded = SKImage.FromEncodedData(data) ?? throw new InvalidDataException("this is no picture");
        return NoteIfOpaque(encoded.ToRasterImage(ensurePixelData: true));
    }

    private static (SKImage, float) ReadDrawing(string path)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(path) ?? throw new InvalidDataException("this is no drawing");
        var area = picture.CullRect;
        var density = Math.Clamp(FineUpTo / Math.Max(area.Width, area.Height), 1, 2);
        var info = new SKImageInfo(Math.Max(1, (int)MathF.Ceiling(area.Width * density)), Math.Max(1, (int)MathF.Ceiling(area.Height * density)), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info) ?? throw new InvalidDataException($"a drawing of {info.Width} x {info.Height} pixels is too large");
        surface.Canvas.Scale(density);
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.DrawPicture(picture);
        return (NoteIfOpaque(surface.Snapshot()), density);
    }

    // A background that is known to hide everything needs no mixing with what lies below.
    private static SKImage NoteIfOpaque(SKImage image)
    {
        using var pixels = image.PeekPixels();
        if (pixels is not { AlphaType: not SKAlphaType.Opaque, BytesPerPixel: 4 })
        {
            return image;
        }

        foreach (var pixel in pixels.GetPixelSpan<uint>())
        {
            if (pixel >> 24 != 255)
            {
                return image;
            }
        }

        var opaque = SKImage.FromPixelCopy(pixels.Info.WithAlphaType(SKAlphaType.Opaque), pixels.GetPixels(), pixels.RowBytes);
        image.Dispose();
        return opaque;
    }
}
