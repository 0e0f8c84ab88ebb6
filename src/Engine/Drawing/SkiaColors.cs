/*
 * Turns engine colours into Skia's; ToSkia goes through the float form to 8-bit channels.
 */
using SkiaSharp;

namespace Tempolane.Engine;

public static class SkiaColors
{
    public static SKColor ToSkia(this Color color) => (SKColor)color.ToSkiaF();

    public static SKColorF ToSkiaF(this Color color) => new(color.R, color.G, color.B, color.A);
}
