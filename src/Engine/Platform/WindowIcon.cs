using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Shows one of the game's drawings in the title bar and among the running programs.</summary>
public static class WindowIcon
{
    /// <summary>The first screens come first.</summary>
    private const int QuietFrames = 30;
    private const int Size = 256;

    public static async Task ShowAsync(GameWindow window, string drawing)
    {
        await Wait.Frames(QuietFrames);
        if (Assets.FindFile(drawing + ".svg") is not { } path)
        {
            Log.Warning($"There is no drawing {drawing} for the window's icon");
            return;
        }

        using var pixels = await Task.Run(() => Rasterise(path));
        if (GameWindow.Current == window)
        {
            window.SetIcon(pixels);
        }
    }

    private static SKBitmap Rasterise(string path)
    {
        using var image = Drawings.Rasterise(path, 1).Image;
        var pixels = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        image.ScalePixels(pixels.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return pixels;
    }
}
