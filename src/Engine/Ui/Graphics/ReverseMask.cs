using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// A cover with a hole over its target. Touches in the hole reach what lies behind, all others end at the cover.
/// The hole follows its target, or stays where <see cref="PlaceOver"/> put it. A transparent cover only takes touches.
/// </summary>
public sealed class ReverseMask : Graphic
{
    private RectTransform? _target;
    private Area _hole;
    private int _seen = -1;

    /// <summary>Shape of the hole; a rounded rectangle without one.</summary>
    [FromScene(Optional = true)]
    public Sprite? HoleSprite { get; set; }

    /// <summary>How much larger than its target the hole is, on each side.</summary>
    [FromScene(Optional = true)]
    public Vector2 Margin { get; set; } = new(12);

    [FromScene(Optional = true)]
    public float Radius { get; set; } = 24;

    /// <summary>What the hole follows; without one there is no hole of its own accord.</summary>
    [FromScene(Optional = true)]
    public RectTransform? Target
    {
        get => _target;
        set
        {
            _target = value;
            _seen = -1;
            if (value == null)
            {
                _hole = default;
                Redraw();
            }
            else if (HasWoken)
            {
                // What is held there already must not be covered until the next frame.
                Cut(value);
            }
        }
    }

    /// <summary>Puts the hole over a rectangle once and lets it stay there.</summary>
    public void PlaceOver(RectTransform rect, float scale = 1)
    {
        Target = null;
        Cut(rect, scale);
    }

    protected internal override void OnLateUpdate()
    {
        if (_target.IsAlive() && _seen != _target.Version + Rect.Version)
        {
            Cut(_target);
            _seen = _target.Version + Rect.Version;
        }
    }

    protected internal override bool IsHit(Vector2 local) => base.IsHit(local) && !_hole.Contains(local);

    protected internal override void Draw(Painter painter)
    {
        if (Color.A == 0)
        {
            return;
        }

        var area = Painter.ToSkia(Rect.Area);
        var paint = painter.Paint;
        painter.Target.SaveLayer(area, null);
        paint.ColorF = painter.Shade(Color);
        painter.Target.DrawRect(area, paint);
        if (_hole.Width > 0)
        {
            paint.ColorF = SKColors.Black;
            paint.BlendMode = SKBlendMode.DstOut;
            var hole = Painter.ToSkia(_hole);
            if (HoleSprite != null)
            {
                painter.Target.DrawImage(HoleSprite.Image, HoleSprite.Region, hole, new SKSamplingOptions(SKFilterMode.Linear), paint);
            }
            else
            {
                painter.Target.DrawRoundRect(hole, Radius, Radius, paint);
            }

            paint.BlendMode = SKBlendMode.SrcOver;
        }

        painter.Target.Restore();
    }

    private void Cut(RectTransform rect, float scale = 1)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.WorldCorners(corners);
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (var corner in corners)
        {
            var local = Rect.ToLocalPoint(corner);
            min = Vector3.Min(min, local);
            max = Vector3.Max(max, local);
        }

        var growth = (max - min) * (scale - 1) / 2;
        (min, max) = (min - growth, max + growth);
        _hole = new Area(min.X - Margin.X, min.Y - Margin.Y, max.X - min.X + Margin.X * 2, max.Y - min.Y + Margin.Y * 2);
        Redraw();
    }
}
