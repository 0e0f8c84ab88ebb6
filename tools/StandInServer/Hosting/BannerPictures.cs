/*
 * Renders a picture with a title beside it as a PNG of 880 by 280 pixels. Find takes the picture's
 * key and the title from the address, looks the key up among the SVG files and has Draw make the
 * image when the cache has none for that address.
 */
using System.Collections.Concurrent;
using SkiaSharp;
using Svg.Skia;
using Tempolane.Engine;

namespace Tempolane.StandIn;

/// <summary>Draws the banner for an address of the form <c>web/banners/PICTURE/Title_words.png</c> from one of the game's pictures.</summary>
internal static class BannerPictures
{
    private const int Width = 880;
    private const int Height = 280;
    private const float ArtLeft = 400;
    private static readonly SKColor Ground = new(0x3B, 0x22, 0x85);
    /// <summary>
    /// A null result is stored too, so a picture that failed to load is not tried again.
    /// </summary>
    private static readonly ConcurrentDictionary<string, byte[]?> Cache = [];
    /// <summary>
    /// Listed once, when the class is first used. An unknown key gives an empty group instead of an
    /// exception, and of several files with one name the first is used.
    /// </summary>
    private static readonly ILookup<string, string> Files = Directory.EnumerateFiles(Path.Combine(AssetFolder.Find(), "images"), "*.svg", SearchOption.AllDirectories)
        .ToLookup(file => Path.GetFileNameWithoutExtension(file));

    /// <summary>A PNG file; null for any other address.</summary>
    public static byte[]? Find(string path) => path.Split('/') is ["web", "banners", var key, var name] && Files[key].FirstOrDefault() is { } file
        ? Cache.GetOrAdd(path, _ => Draw(file, Path.GetFileNameWithoutExtension(Uri.UnescapeDataString(name)).Split('_', ' ')))
        : null;

    private static byte[]? Draw(string file, string[] words)
    {
        using var svg = new SKSvg();
        if (svg.Load(file) is not { } art)
        {
            return null;
        }

        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        var canvas = surface.Canvas;
        canvas.Clear(Ground);

        // The art fills the right side; a third down is where faces are.
        var scale = Math.Max((Width - ArtLeft) / art.CullRect.Width, Height / art.CullRect.Height);
        // The larger scale covers the whole area. Art of 1000 by 1000 is scaled by 0.48 to 480 by
        // 480 and moved up by 67, a third of the 200 that do not fit.
        canvas.DrawPicture(art, SKMatrix.CreateScaleTranslation(scale, scale, ArtLeft, (Height - art.CullRect.Height * scale) / 3));
        // Clamp continues the end colours, so everything left of the art stays solid ground and
        // everything beyond 580 stays clear.
        using var fade = SKShader.CreateLinearGradient(new(ArtLeft, 0), new(ArtLeft + 180, 0), [Ground, Ground.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var veil = new SKPaint { Shader = fade };
        canvas.DrawPaint(veil);

        using var face = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-ExtraBold.ttf"));
        using var font = new SKFont(face, 66);
        using var ink = new SKPaint { IsAntialias = true };
        // Rounding up gives at most two lines, the first the longer: five words become three and
        // two.
        var lines = words.Chunk((words.Length + 1) / 2).Select(line => string.Join(' ', line)).ToList();
        // Only ever shrinks the text, to a width of 440. The inner Max avoids a division by zero
        // for an empty title.
        font.Size *= Math.Min(1, (ArtLeft + 40) / Math.Max(1, lines.Max(line => font.MeasureText(line))));
        foreach (var (index, line) in lines.Index())
        {
            ink.Color = index == 0 ? new SKColor(0xF9, 0xF5, 0xEA) : new SKColor(0xFF, 0xD3, 0x6B);
            // Centres the lines around the middle: one line has offset 0, two have -0.5 and 0.5
            // line steps. The 0.36 lowers the baseline, as text is drawn upwards from it.
            canvas.DrawText(line, 48, Height / 2f + font.Size * (0.36f + 1.15f * (index - (lines.Count - 1) / 2f)), SKTextAlign.Left, font, ink);
        }

        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
