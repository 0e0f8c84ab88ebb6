/*
 * Paints a sprite, or a plain plate of colour, into an object's rectangle: stretched whole, cut
 * into nine parts, or clipped to a fraction. Property changes ask the canvas for a redraw, and
 * Draw later works from the stored values. Draw settles whether anything shows and sets the clip
 * for a partial fill, then DrawWhole picks the way to paint. A picture that fills its texture is
 * first offered to a FittedPicture, which may refuse, and is then scaled directly. The painter's
 * paint is shared, so each step that alters its filter or antialiasing sets it back.
 */
using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

public enum ImageKind
{
    Plain,

    /// <summary>Corners keep their size, edges and middle stretch.</summary>
    Sliced,

    /// <summary>Only a part is drawn, by <see cref="Image.FillAmount"/>.</summary>
    Filled,
}

public enum FillShape { Horizontal, Vertical, Radial }

/// <summary>Draws a sprite. Without one it draws nothing, unless a plain plate of its colour is asked for.</summary>
public class Image : Graphic
{
    private Sprite? _sprite;
    private ImageKind _kind;
    private float _fillAmount = 1;
    private bool _keepAspect;
    private bool _plate;
    private Tint _tint;
    private RadialFill _wedge;
    /// <summary>
    /// Made on the first drawing of a sprite that fills its texture. It holds a counted share of a
    /// scaled image.
    /// </summary>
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

    [FromScene(Optional = true)]
    public ImageKind Kind { get => _kind; set => Change(ref _kind, value); }

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    [FromScene(Optional = true)]
    public bool KeepAspect { get => _keepAspect; set => Change(ref _keepAspect, value); }

    /// <summary>Draws a plain plate of the colour while there is no sprite.</summary>
    [FromScene(Optional = true)]
    public bool Plate { get => _plate; set => Change(ref _plate, value); }

    /// <summary>For sliced images: the edges that keep their size, in units: left, bottom, right, top.</summary>
    [FromScene(Optional = true)]
    public Vector4 Border { get; set; } = new(16);

    [FromScene(Optional = true)]
    public FillShape FillShape { get; set; }

    /// <summary>Fills from the right, the top, or counter-clockwise.</summary>
    [FromScene(Optional = true)]
    public bool FillBackwards { get; set; }

    /// <summary>How much of a filled image is drawn, 0 to 1.</summary>
    [FromScene(Optional = true)]
    public float FillAmount { get => _fillAmount; set => Change(ref _fillAmount, Math.Clamp(value, 0, 1)); }

    protected internal override void Draw(Painter painter)
    {
        if (_sprite is { Texture.IsDisposed: true } || (_sprite == null && !_plate))
        {
            return;
        }

        var area = Painter.ToSkia(Rect.Area);
        var target = painter.Target;
        if (_kind != ImageKind.Filled || _fillAmount >= 1)
        {
            DrawWhole(painter, area);
            return;
        }

        if (_fillAmount <= 0)
        {
            return;
        }

        // The clip must not outlive this graphic, hence Save and Restore. Clipping instead of
        // shrinking the target area keeps the picture at its full scale while the amount changes.
        target.Save();
        if (FillShape == FillShape.Radial)
        {
            target.ClipPath(_wedge.Get(area, _fillAmount, FillBackwards), SKClipOperation.Intersect, antialias: true);
        }
        else
        {
            target.ClipRect(Part(area), SKClipOperation.Intersect, antialias: true);
        }

        DrawWhole(painter, area);
        target.Restore();
    }

    /// <summary>
    /// Gives up this image's share of the scaled picture; the last user to drop it disposes it.
    /// </summary>
    protected override void OnDestroy() => _fitted?.Drop();

    private void DrawWhole(Painter painter, SKRect area)
    {
        if (_sprite == null)
        {
            painter.Paint.ColorF = painter.Shade(Color);
            painter.Target.DrawRect(area, painter.Paint);
            return;
        }

        // Sliced images ignore KeepAspect, since their middle is meant to stretch.
        area = _keepAspect && _kind != ImageKind.Sliced ? FitInto(area, _sprite.Size) : area;
        _tint.Apply(painter, Color, area);
        if (_kind == ImageKind.Sliced)
        {
            DrawSliced(painter, area, _sprite);
        }
        else
        {
            // FittedPicture draws the entire texture, so a sprite that is only a region of one
            // must not go there. It returns false when the canvas is rotated, the area is small or
            // its size has not yet rested, and the ordinary scaling takes over.
            if (!_sprite.IsWhole || !(_fitted ??= new FittedPicture()).Draw(painter, _sprite.Texture, area))
            {
                painter.Target.DrawImage(_sprite.Image, _sprite.Region, area, Painter.Smooth, painter.Paint);
            }
        }

        // A filter left on the shared paint would colour whatever is drawn with it next.
        painter.Paint.ColorFilter = null;
    }

    private void DrawSliced(Painter painter, SKRect area, Sprite sprite)
    {
        // Corners shrink together when the rectangle is smaller than they are.
        var shrink = MathF.Min(1, MathF.Min(area.Width / Math.Max(1, Border.X + Border.Z), area.Height / Math.Max(1, Border.Y + Border.W)));
        var from = sprite.Region;
        // Border is in units and the region in pixels, so Density converts. Shrinking applies to
        // the target only: with borders of 16 and a width of 24, shrink is 0.75, both corners
        // become 12 wide and the middle column vanishes.
        Span<float> sourceX = [from.Left, from.Left + Border.X * sprite.Density, from.Right - Border.Z * sprite.Density, from.Right];
        // Rows run from the top down, so W, the top border, comes before Y, the bottom one.
        Span<float> sourceY = [from.Top, from.Top + Border.W * sprite.Density, from.Bottom - Border.Y * sprite.Density, from.Bottom];
        Span<float> x = [area.Left, area.Left + Border.X * shrink, area.Right - Border.Z * shrink, area.Right];
        Span<float> y = [area.Top, area.Top + Border.W * shrink, area.Bottom - Border.Y * shrink, area.Bottom];
        var paint = painter.Paint;
        // Antialiased edges would let the background shimmer through where neighbouring parts
        // meet.
        paint.IsAntialias = false;
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var part = new SKRect(x[column], y[row], x[column + 1], y[row + 1]);
                if (part.Width > 0 && part.Height > 0)
                {
                    painter.Target.DrawImage(sprite.Image, new SKRect(sourceX[column], sourceY[row], sourceX[column + 1], sourceY[row + 1]), part, Painter.Smooth, paint);
                }
            }
        }

        paint.IsAntialias = true;
    }

    /// <summary>
    /// The strip that stays visible, for straight fills only. A width of 200 at 0.25 leaves the
    /// left 50, or the right 50 when backwards; vertical fills rise from the bottom edge.
    /// </summary>
    private SKRect Part(SKRect area)
    {
        if (FillShape == FillShape.Horizontal)
        {
            var width = area.Width * _fillAmount;
            return FillBackwards ? area with { Left = area.Right - width } : area with { Right = area.Left + width };
        }

        var height = area.Height * _fillAmount;
        return FillBackwards ? area with { Bottom = area.Top + height } : area with { Top = area.Bottom - height };
    }

    /// <summary>
    /// The smaller ratio wins so that neither side overflows: 100 x 50 in 200 x 200 gives scale 2,
    /// thus 200 x 100 with 50 free above and below.
    /// </summary>
    internal static SKRect FitInto(SKRect area, Vector2 size)
    {
        var scale = MathF.Min(area.Width / size.X, area.Height / size.Y);
        return SKRect.Create(area.MidX - size.X * scale / 2, area.MidY - size.Y * scale / 2, size.X * scale, size.Y * scale);
    }
}
