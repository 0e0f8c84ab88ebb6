using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Base of the layouts that place children. Children keep their own size unless they want another one.</summary>
public abstract class LayoutGroup : LayoutArranger, ILayoutSize
{
    private Vector4 _padding;
    private TextAlign _align;
    private VerticalAlign _verticalAlign;

    /// <summary>Left, bottom, right, top.</summary>
    [FromScene(Optional = true)]
    public Vector4 Padding { get => _padding; set => Change(ref _padding, value); }

    [FromScene(Optional = true)]
    public TextAlign Align { get => _align; set => Change(ref _align, value); }

    [FromScene(Optional = true)]
    public VerticalAlign VerticalAlign { get => _verticalAlign; set => Change(ref _verticalAlign, value); }

    float ILayoutSize.MinWidth => 0;

    float ILayoutSize.MinHeight => 0;

    float ILayoutSize.WantedWidth => ContentSize(width: true) + _padding.X + _padding.Z;

    float ILayoutSize.WantedHeight => ContentSize(width: false) + _padding.Y + _padding.W;

    /// <summary>The children that take part, in their order.</summary>
    protected List<RectTransform> Items { get; } = new(4);

    /// <summary>Size of all children together, without the padding.</summary>
    protected abstract float ContentSize(bool width);

    protected void CollectItems()
    {
        Items.Clear();
        foreach (var child in Rect.Children)
        {
            if (child is RectTransform rect && rect.Object.IsActive && LayoutSizes.Element(rect) is not { Ignore: true })
            {
                Items.Add(rect);
            }
        }
    }

    /// <summary>Room for the children.</summary>
    protected float Inner(bool width) => width ? Rect.Width - _padding.X - _padding.Z : Rect.Height - _padding.Y - _padding.W;

    /// <summary>0 aligns to the start (left, top), 1 to the end.</summary>
    protected float AlignShare(bool width) => width ? (int)_align / 2f : (int)_verticalAlign / 2f;

    /// <summary>Puts a child at a distance from the left or from the top of the padded room.</summary>
    protected void Place(RectTransform item, bool width, float start, float size)
    {
        var anchor = new Vector2(0, 1);
        if (item.AnchorMin != anchor || item.AnchorMax != anchor)
        {
            var before = item.Size;
            item.AnchorMin = item.AnchorMax = anchor;
            item.SizeDelta = before;
        }

        // A scale grows from the pivot and does not count.
        if (width)
        {
            item.SizeDelta = item.SizeDelta with { X = size };
            item.AnchoredPosition = item.AnchoredPosition with { X = _padding.X + start + size * item.Pivot.X };
        }
        else
        {
            item.SizeDelta = item.SizeDelta with { Y = size };
            item.AnchoredPosition = item.AnchoredPosition with { Y = -(_padding.W + start + size * (1 - item.Pivot.Y)) };
        }
    }
}
