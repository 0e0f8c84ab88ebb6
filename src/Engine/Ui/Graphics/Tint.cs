using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Colours a picture: keeps the filter for as long as the colour stays.</summary>
internal struct Tint
{
    private static readonly SKColorFilter White = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.Modulate);
    private SKColorFilter? _filter;
    private Color _color;

    /// <summary>
    /// Also white gets a filter. Without one Skia has four more shader programs, for pictures with and without mipmaps and for
    /// those that fade, and a driver keeps up to a megabyte for each. Only where the picture is large the time counts more.
    /// </summary>
    public void Apply(Painter painter, Color color, SKRect area)
    {
        var paint = painter.Paint;
        var isWhite = color is { R: 1, G: 1, B: 1 };
        if (isWhite && FittedPicture.IsWorthIt(painter.Target.TotalMatrix.MapRect(area)))
        {
            paint.ColorF = painter.Shade(color);
            paint.ColorFilter = null;
            return;
        }

        paint.ColorF = painter.ShadeBlended(Color.White with { A = color.A });
        if (isWhite)
        {
            paint.ColorFilter = White;
            return;
        }

        if (_filter == null || _color != color with { A = 1 })
        {
            _filter?.Dispose();
            _color = color with { A = 1 };
            _filter = SKColorFilter.CreateBlendMode(_color.ToSkia(), SKBlendMode.Modulate);
        }

        paint.ColorFilter = _filter;
    }
}
