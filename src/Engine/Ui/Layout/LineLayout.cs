namespace Tempolane.Engine;

/// <summary>Places children one after the other.</summary>
public abstract class LineLayout : LayoutGroup
{
    private float _gap;
    private bool _fillWidth;
    private bool _fillHeight;

    /// <summary>Room between two children.</summary>
    [FromScene(Optional = true)]
    public float Gap { get => _gap; set => Change(ref _gap, value); }

    /// <summary>Makes children as wide as the room allows: across the line all of them, along it in equal shares.</summary>
    [FromScene(Optional = true)]
    public bool FillWidth { get => _fillWidth; set => Change(ref _fillWidth, value); }

    [FromScene(Optional = true)]
    public bool FillHeight { get => _fillHeight; set => Change(ref _fillHeight, value); }

    protected abstract bool IsHorizontal { get; }

    protected override float ContentSize(bool width)
    {
        CollectItems();
        var sum = 0f;
        var largest = 0f;
        foreach (var item in Items)
        {
            var size = LayoutSizes.Wanted(item, width);
            sum += size;
            largest = MathF.Max(largest, size);
        }

        return width == IsHorizontal ? sum + _gap * Math.Max(0, Items.Count - 1) : largest;
    }

    protected override void ArrangeWidths() => Arrange(width: true);

    protected override void ArrangeHeights() => Arrange(width: false);

    private void Arrange(bool width)
    {
        CollectItems();
        if (width == IsHorizontal)
        {
            ArrangeAlong(width);
        }
        else
        {
            ArrangeAcross(width);
        }
    }

    private void ArrangeAlong(bool width)
    {
        var fill = width ? _fillWidth : _fillHeight;
        var used = _gap * Math.Max(0, Items.Count - 1);
        var stretch = 0f;
        foreach (var item in Items)
        {
            used += OwnLength(item, width);
            stretch += Share(item, width, fill);
        }

        var left = Inner(width) - used;
        var at = stretch > 0 ? 0 : left * AlignShare(width);
        foreach (var item in Items)
        {
            var size = OwnLength(item, width);
            if (stretch > 0)
            {
                // What grew in a wide window gives the room back in a narrow one.
                var own = size;
                size = MathF.Max(own + left * Share(item, width, fill) / stretch, LayoutSizes.Min(item, width));
                item.LengthInLine = (own, size);
            }

            Place(item, width, at, size);
            at += size + _gap;
        }
    }

    private void ArrangeAcross(bool width)
    {
        var fill = width ? _fillWidth : _fillHeight;
        var room = Inner(width);
        foreach (var item in Items)
        {
            var size = fill || LayoutSizes.Stretch(item, width) > 0 ? MathF.Max(room, LayoutSizes.Min(item, width)) : LayoutSizes.Wanted(item, width);
            Place(item, width, (room - size) * AlignShare(width), size);
        }
    }

    /// <summary>What was stretched before counts as it was, so that an item that was hidden meanwhile comes back as long as the others.</summary>
    private static float OwnLength(RectTransform item, bool width)
    {
        var wanted = LayoutSizes.Wanted(item, width);
        return wanted == item.LengthInLine.Stretched ? item.LengthInLine.Own : wanted;
    }

    private static float Share(RectTransform item, bool width, bool fill)
    {
        var share = LayoutSizes.Stretch(item, width);
        return fill && share == 0 ? 1 : share;
    }
}

/// <summary>Children from left to right.</summary>
public sealed class HorizontalLayout : LineLayout
{
    protected override bool IsHorizontal => true;
}

/// <summary>Children from top to bottom.</summary>
public sealed class VerticalLayout : LineLayout
{
    protected override bool IsHorizontal => false;
}
