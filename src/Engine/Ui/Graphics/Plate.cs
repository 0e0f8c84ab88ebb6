using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>A rounded rectangle with a gradient, a border and a soft shadow, for panels and buttons.</summary>
public class Plate : Graphic
{
    private static readonly Color LipShade = new(0.35f, 0.05f, 0.25f);

    // Made when first drawn: a pool makes hundreds of plates at once.
    private SKRoundRect? _shape;
    private float _radius = 24;
    private Color _below = Color.Clear;
    private Color _borderColor = Color.Clear;
    private float _border;
    private Color _shadowColor = new(0.03f, 0.01f, 0.12f, 0.45f);
    private float _shadow;
    private Vector2 _shadowOffset = new(0, -6);
    private float _lip;
    private bool _squareBottom;
    private float _fill = 1;
    private SKShader? _gradient;
    private (float, float, Color, Color) _gradientOf;

    /// <summary>Radius of the corners; larger than half the height makes a pill.</summary>
    [FromScene(Optional = true)]
    public float Radius { get => _radius; set => Change(ref _radius, value); }

    /// <summary>The colour at the bottom; the plate's own colour stands at the top. Clear means no gradient.</summary>
    [FromScene(Optional = true)]
    public Color Below { get => _below; set => Change(ref _below, value); }

    /// <summary>Opacity of the surface alone, without border and shadow.</summary>
    [FromScene(Optional = true)]
    public float Fill { get => _fill; set => Change(ref _fill, value); }

    [FromScene(Optional = true)]
    public Color BorderColor { get => _borderColor; set => Change(ref _borderColor, value); }

    [FromScene(Optional = true)]
    public float Border { get => _border; set => Change(ref _border, value); }

    /// <summary>How far the soft shadow reaches; 0 is none.</summary>
    [FromScene(Optional = true)]
    public float Shadow { get => _shadow; set => Change(ref _shadow, value); }

    [FromScene(Optional = true)]
    public Color ShadowColor { get => _shadowColor; set => Change(ref _shadowColor, value); }

    [FromScene(Optional = true)]
    public Vector2 ShadowOffset { get => _shadowOffset; set => Change(ref _shadowOffset, value); }

    /// <summary>How thick the plate looks: so much of its lower end is its darker front.</summary>
    [FromScene(Optional = true)]
    public float Lip { get => _lip; set => Change(ref _lip, value); }

    /// <summary>Only the upper corners are round.</summary>
    [FromScene(Optional = true)]
    public bool SquareBottom { get => _squareBottom; set => Change(ref _squareBottom, value); }

    /// <param name="scale">How much larger the area is than the plate.</param>
    internal SKRoundRect Shape(SKRect area, float scale = 1)
    {
        _shape ??= new SKRoundRect();
        var radius = MathF.Min(_radius * scale, MathF.Min(area.Width, area.Height) / 2);
        if (_squareBottom)
        {
            _shape.SetRectRadii(area, [new(radius, radius), new(radius, radius), default, default]);
        }
        else
        {
            _shape.SetRect(area, radius, radius);
        }

        return _shape;
    }

    protected internal override void Draw(Painter painter)
    {
        var area = Painter.ToSkia(Rect.Area);
        var paint = painter.Paint;
        if (area.Width <= 0 || area.Height <= 0)
        {
            return;
        }

        if (_shadow > 0)
        {
            paint.ColorF = painter.Shade(_shadowColor with { A = _shadowColor.A * Color.A });
            var below = area;
            below.Offset(_shadowOffset.X, -_shadowOffset.Y);
            SoftShadow.Draw(painter.Target, below, _radius, _shadow, paint);
        }

        if (_lip > 0)
        {
            var front = _below == Color.Clear ? Color : _below with { A = _below.A * Color.A };
            paint.ColorF = painter.Shade(Shown(Color.Lerp(front, LipShade with { A = front.A }, 0.5f)));
            painter.Target.DrawRoundRect(Shape(area), paint);
            area.Bottom -= _lip;
        }

        var shape = Shape(area);
        paint.ColorF = painter.Shade(Shown(Color with { A = Color.A * (IsLit ? _fill + (1 - _fill) * 0.12f : _fill) }));
        if (_below != Color.Clear)
        {
            paint.Shader = Gradient(area);
            paint.ColorF = painter.ShadeBlended(Color.White with { A = _fill });
        }

        painter.Target.DrawRoundRect(shape, paint);
        paint.Shader = null;
        if (_border > 0 && _borderColor.A > 0)
        {
            area.Inflate(-_border / 2, -_border / 2);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = _border;
            paint.ColorF = painter.Shade(Shown(_borderColor with { A = _borderColor.A * Color.A }));
            painter.Target.DrawRoundRect(Shape(area), paint);
            paint.Style = SKPaintStyle.Fill;
        }
    }

    private Color Shown(Color color)
    {
        if (!IsFaded)
        {
            return IsLit ? Color.Lerp(color, Color.White with { A = color.A }, 0.13f) : color;
        }

        var grey = color.R * 0.3f + color.G * 0.59f + color.B * 0.11f;
        return Color.Lerp(color, new Color(grey * 0.86f, grey * 0.8f, Math.Min(1, grey * 1.3f), color.A), 0.85f);
    }

    private SKShader Gradient(SKRect area)
    {
        var (above, below) = (Shown(Color), Shown(_below with { A = _below.A * Color.A }));
        if (_gradient == null || _gradientOf != (area.Top, area.Bottom, above, below))
        {
            _gradientOf = (area.Top, area.Bottom, above, below);
            _gradient?.Dispose();
            _gradient = SKShader.CreateLinearGradient(new SKPoint(0, area.Top), new SKPoint(0, area.Bottom), [above.ToSkia(), below.ToSkia()], SKShaderTileMode.Clamp);
        }

        return _gradient;
    }
}
