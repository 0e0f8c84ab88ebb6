using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Places children along a zigzag: every second step is mirrored upwards or downwards. A curve can bend the whole row.</summary>
public sealed class AlternatingLayoutGroup : LayoutGroup
{
    private const float NoLength = 0.00001f;
    private Vector2 _itemAxis = new(1, 0.5f);
    private float _itemSize = 100;
    private Vector2 _curveOffset;
    private float _centerpoint = 0.5f;

    /// <summary>The way from one child to the next.</summary>
    [FromScene(Optional = true)]
    public Vector2 ItemAxis { get => _itemAxis; set => Change(ref _itemAxis, value); }

    /// <summary>How far apart two children stand.</summary>
    [FromScene(Optional = true)]
    public float ItemSize { get => _itemSize; set => Change(ref _itemSize, value); }

    /// <summary>Moves each child on, in proportion to its place in the row.</summary>
    [FromScene(Optional = true)]
    public Vector2 CurveOffset { get => _curveOffset; set => Change(ref _curveOffset, value); }

    /// <summary>The place in the row, 0 to 1, that the curve does not move.</summary>
    [FromScene(Optional = true)]
    public float Centerpoint { get => _centerpoint; set => Change(ref _centerpoint, value); }

    protected override float ContentSize(bool width) => 0;

    protected override void ArrangeWidths() { }

    protected override void ArrangeHeights()
    {
        CollectItems();
        if (Items.Count == 0)
        {
            return;
        }

        var pivot = new Vector2(AlignShare(width: true), AlignShare(width: false));
        var even = Direction(_itemAxis);
        var odd = Direction(_itemAxis with { Y = -_itemAxis.Y });
        var area = Rect.Area;
        var at = new Vector2(area.X + Padding.X + Inner(width: true) * pivot.X, area.Top - Padding.W - Inner(width: false) * pivot.Y);
        for (var i = 0; i < Items.Count; i++)
        {
            at += (i % 2 == 0 ? even : odd) * _itemSize + ((float)i / Items.Count - _centerpoint) * _curveOffset;
            var item = Items[i];
            item.Pivot = pivot;
            item.AnchorMin = item.AnchorMax = new Vector2(0.5f);
            item.LocalPosition = new Vector3(at, 0);
        }
    }

    private static Vector2 Direction(Vector2 axis) => axis.Length() > NoLength ? Vector2.Normalize(axis) : Vector2.Zero;
}
