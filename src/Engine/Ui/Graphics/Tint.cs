using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Colours a picture: keeps the filter for as long as the colour stays.</summary>
internal struct Tint
{
    private SKColorFilter? _filter;
    private Color _color;

    public void Apply(Painter painter, Color color)
    {
        var paint = painter.Paint;
        if (color.R == 1 && color.G == 1 && color.B == 1)
        {
            paint.ColorF = painter.Shade(color);
            paint.ColorFilter = null;
            return;
        }

        paint.ColorF = painter.ShadeBlended(Color.White with { A = color.A });
        if (_filter == null || _color != color with { A = 1 })
        {
            _filter?.Dispose();
            _color = color with { A = 1 };
            _filter = SKColorFilter.CreateBlendMode(_color.ToSkia(), SKBlendMode.Modulate);
        }

        paint.ColorFilter = _filter;
    }
}
