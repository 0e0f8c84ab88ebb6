/*
 * Loads a sprite in two steps: Read turns the file into a Picture with its pixels and its size in
 * units, and Finish wraps that Picture in a texture and a sprite. Drawings are rasterised at a
 * scale and tracked afterwards, while other pictures are decoded at their own size.
 */
using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Reads pictures and drawings as sprites.</summary>
public sealed class SpriteReader : IAssetReader
{
    public Type Kind => typeof(Sprite);

    public IReadOnlyList<string> Endings { get; } = [".png", ".jpg", ".webp", ".svg"];

    public object Read(string path) => Read(path, Drawings.Scale);

    public object Finish(string key, object read)
    {
        var picture = (Picture)read;
        // A drawing 100 units wide rasterised to 200 pixels gets density 2; other pictures get 1,
        // as their size is their pixel count.
        var sprite = new Sprite(key, picture.ToTexture(key), density: picture.Image.Width / picture.Size.X, ownsTexture: true) { Size = picture.Size };
        if (IsDrawing(picture.Path))
        {
            Drawings.Track(sprite, picture.Path, picture.Scale);
        }

        return sprite;
    }

    internal static Picture Read(string path, float scale)
    {
        if (IsDrawing(path))
        {
            var (drawing, size) = Drawings.Rasterise(path, scale);
            return new Picture(drawing, size, path, scale);
        }

        var image = ReadPicture(path);
        return new Picture(image, new Vector2(image.Width, image.Height), path, scale);
    }

    private static bool IsDrawing(string path) => path.EndsWith(".svg", StringComparison.OrdinalIgnoreCase);

    private static SKImage ReadPicture(string path)
    {
        using var data = SKData.Create(path) ?? throw new IOException("the file cannot be opened");
        using var encoded = SKImage.FromEncodedData(data) ?? throw new InvalidDataException("this is no picture");
        // Decoding is forced here, because NoteIfOpaque needs pixels it can peek at.
        return NoteIfOpaque(encoded.ToRasterImage(ensurePixelData: true));
    }

    // A background that is known to hide everything needs no mixing with what lies below.
    internal static SKImage NoteIfOpaque(SKImage image)
    {
        // Takes over the image: the caller must go on with the returned one, since the one passed
        // in is disposed when a copy replaces it.
        using var pixels = image.PeekPixels();
        if (pixels is not { AlphaType: not SKAlphaType.Opaque, BytesPerPixel: 4 })
        {
            return image;
        }

        foreach (var pixel in pixels.GetPixelSpan<uint>())
        {
            // The top byte is alpha; a single pixel below 255 keeps the image as it was.
            if (pixel >> 24 != 255)
            {
                return image;
            }
        }

        // At full alpha premultiplied colours equal plain ones, so only the label changes. The
        // copy must come before the dispose, as it reads the old image's memory.
        var opaque = SKImage.FromPixelCopy(pixels.Info.WithAlphaType(SKAlphaType.Opaque), pixels.GetPixels(), pixels.RowBytes);
        image.Dispose();
        return opaque;
    }

    internal sealed record Picture(SKImage Image, Vector2 Size, string Path, float Scale)
    {
        /// <summary>
        /// Reading again uses the path and scale of the first read.
        /// </summary>
        public Texture ToTexture(string name) => new(name, Image) { ReadAgain = () => Read(Path, Scale).Image };
    }
}
