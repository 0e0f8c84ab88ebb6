using System.Numerics;

namespace Tempolane.Engine;

public enum AspectMode
{
    None,
    WidthControlsHeight,
    HeightControlsWidth,

    /// <summary>As large as fits into the parent.</summary>
    FitInParent,

    /// <summary>Covers the parent and hangs over where the proportions differ.</summary>
    CoverParent,
}

/// <summary>Keeps a rectangle's proportions.</summary>
public sealed partial class AspectFitter : LayoutArranger
{
    private AspectMode _mode;
    private float _ratio = 1;

    /// <summary>The point, from 0 to 1 each way, that keeps its place in the parent whatever the parent's shape is.</summary>
    [FromScene(Optional = true)] private Vector2 _focus = new(0.5f);

    [FromScene(Optional = true)]
    public AspectMode Mode { get => _mode; set => Change(ref _mode, value); }

    /// <summary>Width divided by height.</summary>
    [FromScene(Optional = true)]
    public float Ratio { get => _ratio; set => Change(ref _ratio, Math.Clamp(value, 0.001f, 1000)); }

    protected override void ArrangeWidths()
    {
        switch (_mode)
        {
            case AspectMode.HeightControlsWidth:
                Rect.Width = Rect.Height * _ratio;
                break;
            case AspectMode.FitInParent or AspectMode.CoverParent when Rect.Parent is RectTransform parent:
                var room = parent.Size;
                var wide = room.X > room.Y * _ratio;
                var size = wide == (_mode == AspectMode.FitInParent) ? new Vector2(room.Y * _ratio, room.Y) : new Vector2(room.X, room.X / _ratio);

                // Stretched with the parent, so that another size of the parent is noticed here.
                (Rect.AnchorMin, Rect.AnchorMax) = (Vector2.Zero, Vector2.One);
                Rect.SizeDelta = size - room;
                Rect.AnchoredPosition = (size - room) * (Rect.Pivot - _focus);
                break;
        }
    }

    protected override void ArrangeHeights()
    {
        if (_mode == AspectMode.WidthControlsHeight)
        {
            Rect.Height = Rect.Width / _ratio;
        }
    }
}
