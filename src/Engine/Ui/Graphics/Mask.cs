using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Shows what lies below the object only inside its rectangle, or inside the shape of the graphic on the same object.</summary>
public sealed class Mask : Component, IMask
{
    /// <summary>Cuts along the shape of a sprite too. A plain cut is much faster.</summary>
    [FromScene(Optional = true)]
    public bool UseSprite { get; set; }

    /// <summary>Cuts by this picture's opacity, stretched over the rectangle. It may be a render target that changes.</summary>
    [FromScene(Optional = true)]
    public Texture? Texture
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled)
            {
                Rect.Canvas?.Redraw();
            }
        }
    }

    private (SKImage Image, SKRect Region)? Stencil =>
        Texture is { IsDisposed: false } texture ? (texture.Image, new SKRect(0, 0, texture.Width, texture.Height))
        : UseSprite && Rect.Graphic is Image { Sprite: { } sprite } ? (sprite.Image, sprite.Region)
        : null;

    void IMask.Begin(Painter painter, SKRect area)
    {
        var target = painter.Target;
        if (Stencil != null)
        {
            target.SaveLayer(area, null);
            return;
        }

        target.Save();

        // An object that is switched off has no graphic; it is drawn only to rehearse.
        if ((Rect.Graphic ?? (IsActiveAndEnabled ? null : Get<Graphic>())) is Plate { Radius: > 0 } plate)
        {
            ClipRound(target, plate, area);
        }
        else
        {
            target.ClipRect(area, SKClipOperation.Intersect, antialias: false);
        }
    }

    void IMask.End(Painter painter, SKRect area)
    {
        if (Stencil is var (image, region))
        {
            painter.Paint.BlendMode = SKBlendMode.DstIn;
            painter.Paint.ColorF = SKColors.Black;
            painter.Target.DrawImage(image, region, area, new SKSamplingOptions(SKFilterMode.Linear), painter.Paint);
            painter.Paint.BlendMode = SKBlendMode.SrcOver;
        }

        painter.Target.Restore();
    }

    bool IMask.LetsTouchThrough(Vector2 local) => Rect.Area.Contains(local);

    /// <summary>
    /// Skia scales each corner by itself, and takes another program when they differ in their last bit. Given in pixels they are
    /// equal, so that a mask needs one program wherever it stands.
    /// </summary>
    private static void ClipRound(SKCanvas target, Plate plate, SKRect area)
    {
        var matrix = target.TotalMatrix;
        var isUpright = matrix is { SkewX: 0, SkewY: 0, Persp0: 0, Persp1: 0, ScaleX: > 0 } && matrix.ScaleX == matrix.ScaleY;
        if (isUpright)
        {
            target.ResetMatrix();
        }

        target.ClipRoundRect(isUpright ? plate.Shape(matrix.MapRect(area), matrix.ScaleX) : plate.Shape(area), SKClipOperation.Intersect, antialias: true);
        target.SetMatrix(matrix);
    }

    protected override void OnEnable()
    {
        Rect.Mask = this;
        Rect.Canvas?.Redraw();
    }

    protected override void OnDisable()
    {
        Rect.Mask = null;
        Rect.Canvas?.Redraw();
    }
}
