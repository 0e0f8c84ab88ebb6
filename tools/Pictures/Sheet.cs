/*
 * Renders pictures into a grid of eight columns, row by row in the order given, and saves it as
 * one PNG. Each canvas becomes SVG text, is parsed again and is drawn scaled into its cell.
 */
using SkiaSharp;
using Svg.Skia;

namespace Tempolane.Pictures;

/// <summary>Puts pictures side by side, to look at them together.</summary>
internal static class Sheet
{
    private const int Cell = 240;
    private const int Columns = 8;

    public static void Save(string path, IEnumerable<(string Name, Canvas Picture)> pictures)
    {
        var all = pictures.ToList();
        // Rounds the rows up: 9 pictures need (9 + 7) / 8 = 2.
        using var surface = SKSurface.Create(new SKImageInfo(Columns * Cell, (all.Count + Columns - 1) / Columns * Cell));
        surface.Canvas.Clear(new SKColor(0x54, 0x48, 0x8c));
        for (var i = 0; i < all.Count; i++)
        {
            using var svg = new SKSvg();
            var picture = svg.FromSvg(all[i].Picture.ToString())!;
            // The longer side fills 228 of 240 pixels, a margin of 6.
            var scale = (Cell - 12f) / Math.Max(all[i].Picture.Width, all[i].Picture.Height);
            surface.Canvas.Save();
            surface.Canvas.Translate(i % Columns * Cell + 6, i / Columns * Cell + 6);
            surface.Canvas.Scale(scale);
            // Without the clip, shapes beyond a picture's edge would spill into neighbouring
            // cells.
            surface.Canvas.ClipRect(SKRect.Create(all[i].Picture.Width, all[i].Picture.Height));
            surface.Canvas.DrawPicture(picture);
            surface.Canvas.Restore();
        }

        using var image = surface.Snapshot();
        using var file = File.Create(path);
        image.Encode(SKEncodedImageFormat.Png, 90).SaveTo(file);
    }
}
