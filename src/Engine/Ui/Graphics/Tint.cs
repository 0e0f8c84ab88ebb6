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
        paint.ColorF = painter.Shade(Color.White with { A = color.A });
        if (color.R == 1 && color.G == 1 && color.B == 1)
        {
            paint.ColorFilter = null;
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
