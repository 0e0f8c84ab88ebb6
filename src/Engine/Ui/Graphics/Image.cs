using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Draws a sprite. Without one it draws nothing, unless a plain plate of its colour is asked for.</summary>
public class Image : Graphic
{
    private Sprite? _sprite;
    private float _fillAmount = 1;
    private bool _keepAspect;
    private bool _plate;
    private Tint _tint;
    private FittedPicture? _fitted;

    [FromScene(Optional = true)]
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite != value)
            {
                _sprite = value;
                Redraw();
                LayoutPass.ContentChanged(this);
            }
        }
    }

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    [FromScene(Optional = true)]
    public bool KeepAspect { get => _keepAspect; set => Change(ref _keepAspect, value); }

    /// <summary>Draws a plain plate of the colour while there is no sprite.</summary>
    [FromScene(Optional = true)]
    public bool Plate { get => _plate; set => Change(ref _plate, value); }

    /// <summary>How much of it is drawn from the left, 0 to 1.</summary>
    [FromScene(Optional = true)]
    public float FillAmount { get => _fillAmount; set => Change(ref _fillAmount, Math.Clamp(value, 0, 1)); }

    protected internal override void Draw(Painter painter)
    {
        if (_sprite is { Texture.IsDisposed: true } || (_sprite == null && !_plate))
        {
            return;
        }

        var area = Painter.ToSkia(Rect.Area);
        if (_fillAmount >= 1)
        {
            DrawWhole(painter, area);
        }
        else if (_fillAmount > 0)
        {
            painter.Target.Save();
            painter.Target.ClipRect(area with { Right = area.Left + area.Width * _fillAmount }, SKClipOperation.Intersect, antialias: true);
            DrawWhole(painter, area);
            painter.Target.Restore();
        }
    }

    protected override void OnDestroy() => _fitted?.Drop();

    private void DrawWhole(Painter painter, SKRect area)
    {
        if (_sprite == null)
        {
            painter.Paint.ColorF = painter.Shade(Color);
            painter.Target.DrawRect(area, painter.Paint);
            return;
        }

        area = _keepAspect ? FitInto(area, _sprite.Size) : area;
        _tint.Apply(painter, Color, area);
        if (!_sprite.IsWhole || !(_fitted ??= new FittedPicture()).Draw(painter, _sprite.Texture, area))
        {
            painter.Target.DrawImage(_sprite.Image, _sprite.Region, area, Painter.Smooth, painter.Paint);
        }

        painter.Paint.ColorFilter = null;
    }

    internal static SKRect FitInto(SKRect area, Vector2 size)
    {
        var scale = MathF.Min(area.Width / size.X, area.Height / size.Y);
        return SKRect.Create(area.MidX - size.X * scale / 2, area.MidY - size.Y * scale / 2, size.X * scale, size.Y * scale);
    }
}
