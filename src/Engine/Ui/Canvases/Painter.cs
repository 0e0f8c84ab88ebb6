using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Walks a canvas's tree and hands each graphic a drawing surface in its own space: the pivot is the origin, y counts downwards.</summary>
public sealed class Painter
{
    private const float LeastScale = 0.5f;

    /// <summary>When something covers a whole surface, Skia drops what was drawn there before, and never gets its programs ready.</summary>
    private const float UnseenMargin = 2;
    private float _height;
    private Matrix4x4 _toCanvas;
    private bool _inWorld;
    private SKMatrix _base;

    private static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly SKSamplingOptions Quick = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    internal static Painter Shared { get; } = new();

    /// <summary>How pictures are scaled. Mixing two mipmaps doubles the cost of a pixel in software rendering.</summary>
    internal static SKSamplingOptions Smooth => GraphicsDevice.Current is { IsSoftware: true } ? Quick : Fine;

    /// <summary>Where to draw. Its matrix is that of the current graphic.</summary>
    public SKCanvas Target { get; private set; } = null!;

    /// <summary>Opacity of all alpha groups above the current graphic.</summary>
    public float Alpha { get; private set; }

    /// <summary>A paint to use and leave as it was found: filled, antialiased, without effects.</summary>
    public SKPaint Paint { get; } = new() { IsAntialias = true };

    /// <summary>The rectangle as the surface counts: y downwards.</summary>
    public static SKRect ToSkia(Area area) => new(area.X, -area.Top, area.Right, -area.Y);

    /// <summary>The colour with the opacity of the groups above.</summary>
    public SKColorF Shade(Color color) => new(color.R, color.G, color.B, color.A * Alpha);

    /// <summary>
    /// The same for a gradient or a coloured picture. Skia has a shader program for opaque colours and another one for all
    /// others, and a driver keeps up to a megabyte for each; nobody sees the difference between 1 and almost 1.
    /// </summary>
    internal SKColorF ShadeBlended(Color color) => new(color.R, color.G, color.B, MathF.Min(color.A * Alpha, MathF.BitDecrement(1)));

    /// <param name="world">The root canvas when it stands in the world: then its own plane is what is drawn on.</param>
    internal void Begin(SKCanvas target, Canvas? world, float height, float alpha)
    {
        Target = target;
        _base = target.TotalMatrix;
        _inWorld = world != null;
        _height = _inWorld ? 0 : height;
        if (world != null)
        {
            Matrix4x4.Invert(world.Rect.ToWorld, out _toCanvas);
        }

        Alpha = alpha;
        target.Save();
    }

    internal void End() => Target.Restore();

    /// <summary>Draws all that is below an object once, switched on or off, onto a surface that nobody sees.</summary>
    internal void Rehearse(SceneObject root, SKCanvas unseen)
    {
        Begin(unseen, world: null, height: 0, alpha: 1);
        foreach (var graphic in root.GetAllInChildren<Graphic>(includeInactive: true))
        {
            if (graphic is Image or Plate or RawImage or RichText or PictureNumber && graphic.Rect.Area is { Width: > 0, Height: > 0 } area)
            {
                // In its size on the screen, inside its mask, and while it fades: Skia has programs of their own for these.
                var world = graphic.Rect.ToWorld;
                var scale = MathF.Max(new Vector2(world.M11, world.M12).Length(), LeastScale);
                Target.SetMatrix(SKMatrix.CreateScaleTranslation(scale, scale, UnseenMargin - area.X * scale, UnseenMargin + area.Top * scale));
                var shape = ToSkia(area);
                var mask = graphic.Transform.Parent?.Object.GetInParents<Mask>() as IMask;
                mask?.Begin(this, shape);
                Alpha = 1;
                Draw(graphic);
                Alpha = 0.5f;
                Draw(graphic);
                mask?.End(this, shape);
            }
        }

        End();
    }

    internal void DrawTree(RectTransform rect, Canvas canvas)
    {
        if (!rect.Object.IsActive || (rect.OwnCanvas is { } own && own != canvas && (own.OverrideSorting || !own.IsActiveAndEnabled)))
        {
            return;
        }

        var alpha = Alpha;
        if (rect.AlphaGroup is { } group)
        {
            Alpha = group.IgnoreParents ? group.Alpha : alpha * group.Alpha;
        }

        Alpha *= rect.Fade;
        if (Alpha > 0.001f)
        {
            if (rect.Graphic is { } graphic && graphic.Color.A > 0)
            {
                UseSpaceOf(rect);
                Draw(graphic);
            }

            DrawChildren(rect, canvas);
        }

        Alpha = alpha;
    }

    internal void UseSpaceOf(RectTransform rect)
    {
        var m = _inWorld ? rect.ToWorld * _toCanvas : rect.ToWorld;
        var matrix = new SKMatrix(m.M11, -m.M21, m.M41, -m.M12, m.M22, _height - m.M42, 0, 0, 1);
        Target.SetMatrix(_inWorld ? _base.PreConcat(matrix) : matrix);
    }

    private void DrawChildren(RectTransform rect, Canvas canvas)
    {
        var children = rect.Children;
        if (children.Count == 0)
        {
            return;
        }

        var mask = rect.Mask;
        if (mask != null)
        {
            UseSpaceOf(rect);
            mask.Begin(this, ToSkia(rect.Area));
        }

        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is RectTransform child)
            {
                DrawTree(child, canvas);
            }
        }

        if (mask != null)
        {
            UseSpaceOf(rect);
            mask.End(this, ToSkia(rect.Area));
        }
    }

    private void Draw(Graphic graphic)
    {
        try
        {
            graphic.Draw(this);
        }
        catch (Exception failure)
        {
            Log.Once(LogLevel.Error, $"{graphic} could not be drawn: {failure}");
        }
    }
}
