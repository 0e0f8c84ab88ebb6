using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>A number in drawn digits: the ten cells of a picture, side by side. It can change every frame without making garbage.</summary>
public sealed class PictureNumber : Graphic
{
    private const int Digits = 10;
    private Sprite? _sprite;
    private int _value;
    private Tint _tint;

    [FromScene]
    public Sprite? Sprite { get => _sprite; set => Change(ref _sprite, value); }

    /// <summary>From 0 upwards.</summary>
    [FromScene(Optional = true)]
    public int Value { get => _value; set => Change(ref _value, Math.Max(value, 0)); }

    /// <summary>How far the next digit stands, as a share of a cell: the edges of neighbours may touch.</summary>
    [FromScene(Optional = true)] public float Advance { get; set; } = 0.74f;

    /// <summary>As high as the rectangle, around its middle, and smaller when the rectangle is too narrow.</summary>
    protected internal override void Draw(Painter painter)
    {
        if (_sprite is not { Texture.IsDisposed: false } sprite)
        {
            return;
        }

        var count = 1;
        for (var rest = _value / Digits; rest > 0; rest /= Digits)
        {
            count++;
        }

        var area = Painter.ToSkia(Rect.Area);
        var cell = sprite.Region.Width / Digits;
        var shares = 1 + (count - 1) * Advance;
        var height = MathF.Min(area.Height, area.Width / shares * sprite.Region.Height / cell);
        var width = height * cell / sprite.Region.Height;
        _tint.Apply(painter, Color.White with { A = Color.A }, area);

        // From the right, so that each digit's shadow falls behind the one before it.
        var x = area.MidX + width * (shares / 2 - 1);
        for (var (i, rest) = (0, _value); i < count; i++, rest /= Digits, x -= width * Advance)
        {
            var from = SKRect.Create(sprite.Region.Left + rest % Digits * cell, sprite.Region.Top, cell, sprite.Region.Height);
            painter.Target.DrawImage(sprite.Image, from, SKRect.Create(x, area.MidY - height / 2, width, height), Painter.Smooth, painter.Paint);
        }

        painter.Paint.ColorFilter = null;
    }
}
