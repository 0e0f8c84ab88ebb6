using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Shows one of the game's drawings in the title bar and among the running programs, and on Windows on its file.</summary>
public static class WindowIcon
{
    /// <summary>The first screens come first.</summary>
    private const int QuietFrames = 30;
    private const int Size = 256;

    /// <summary>Windows takes the next larger one of these and shrinks it.</summary>
    private static readonly int[] FileSizes = [16, 24, 32, 48, 64, Size];

    public static async Task ShowAsync(GameWindow window, string drawing)
    {
        await Wait.Frames(QuietFrames);
        if (Assets.FindFile(drawing + ".svg") is not { } path)
        {
            Log.Warning($"There is no drawing {drawing} for the window's icon");
            return;
        }

        using var pixels = await Task.Run(() => Rasterise(path, Size));
        if (GameWindow.Current == window)
        {
            window.SetIcon(pixels);
        }
    }

    /// <summary>Writes a drawing as the kind of file that a Windows program gets its icon from.</summary>
    public static void WriteFile(string path, string drawing)
    {
        var pictures = Array.ConvertAll(FileSizes, size =>
        {
            using var pixels = Rasterise(drawing, size);
            using var picture = pixels.Encode(SKEncodedImageFormat.Png, 100);
            return picture.ToArray();
        });

        const short icon = 1;
        const short planes = 1;
        const short bitsPerPixel = 32;
        const int headerLength = 6;
        const int entryLength = 16;
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write((short)0);
        writer.Write(icon);
        writer.Write((short)pictures.Length);
        var start = headerLength + (entryLength * pictures.Length);
        for (var i = 0; i < pictures.Length; i++)
        {
            // 256 does not fit into its byte and is written as 0.
            writer.Write((byte)FileSizes[i]);
            writer.Write((byte)FileSizes[i]);
            writer.Write((short)0);
            writer.Write(planes);
            writer.Write(bitsPerPixel);
            writer.Write(pictures[i].Length);
            writer.Write(start);
            start += pictures[i].Length;
        }

        Array.ForEach(pictures, writer.Write);
    }

    private static SKBitmap Rasterise(string path, int size)
    {
        using var image = Drawings.Rasterise(path, 1).Image;
        var pixels = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        image.ScalePixels(pixels.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return pixels;
    }
}
