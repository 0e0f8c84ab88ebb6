using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// Soft shadows of rounded rectangles. Each shape is blurred once and then stretched like a sliced image:
/// a blur over a large panel in every frame would halve the frame rate.
/// </summary>
internal static class SoftShadow
{
    private static readonly Dictionary<(int Radius, int Blur), (SKImage Image, SKRectI Middle, int Margin)> Baked = [];

    public static void Draw(SKCanvas target, SKRect area, float radius, float blur, SKPaint paint)
    {
        var key = ((int)MathF.Round(MathF.Min(radius, MathF.Min(area.Width, area.Height) / 2)), Math.Max(1, (int)MathF.Round(blur)));
        if (!Baked.TryGetValue(key, out var shadow))
        {
            Baked[key] = shadow = Bake(key.Item1, key.Item2);
        }

        area.Inflate(shadow.Margin, shadow.Margin);
        target.DrawImageNinePatch(shadow.Image, shadow.Middle, area, SKFilterMode.Linear, paint);
    }

    private static (SKImage, SKRectI, int) Bake(int radius, int blur)
    {
        var margin = blur;
        var corner = margin + radius + blur;
        var size = corner * 2 + 2;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Alpha8, SKAlphaType.Premul));
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2.4f);
        using var paint = new SKPaint { Color = SKColors.Black, MaskFilter = filter, IsAntialias = true };
        surface.Canvas.DrawRoundRect(SKRect.Create(margin, margin, size - margin * 2, size - margin * 2), radius, radius, paint);
        return (surface.Snapshot(), new SKRectI(corner, corner, corner + 2, corner + 2), margin);
    }
}
