/*
 * Arranges the children in a grid, with the steps that LayoutPass calls: ArrangeWidths sets each
 * child's column, then ArrangeHeights its row. ContentSize gives the grid's own wish, without
 * padding, to LayoutSizes. Each of them refills the shared Items list and works out the column
 * count again, so nothing is carried over between calls.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Children of one size in rows, filled from left to right and from top to bottom.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 _cell = new(100);
    private Vector2 _gap;
    private int _columns;

    [FromScene(Optional = true)]
    public Vector2 Cell { get => _cell; set => Change(ref _cell, value); }

    [FromScene(Optional = true)]
    public Vector2 Gap { get => _gap; set => Change(ref _gap, value); }

    /// <summary>0 takes as many as fit.</summary>
    [FromScene(Optional = true)]
    public int Columns { get => _columns; set => Change(ref _columns, value); }

    protected override float ContentSize(bool width)
    {
        CollectItems();
        var columns = ColumnCount();
        // Rows are rounded up: 7 children in 3 columns give (7 + 2) / 3 = 3.
        var count = width ? Math.Min(columns, Items.Count) : (Items.Count + columns - 1) / columns;
        return Extent(count, width);
    }

    protected override void ArrangeWidths()
    {
        CollectItems();
        var columns = ColumnCount();
        for (var i = 0; i < Items.Count; i++)
        {
            // The last row may be shorter and keeps to the columns above it.
            var room = Inner(true) - Extent(Math.Min(columns, Items.Count), true);
            Place(Items[i], true, room * AlignShare(true) + i % columns * (_cell.X + _gap.X), _cell.X);
        }
    }

    protected override void ArrangeHeights()
    {
        CollectItems();
        var columns = ColumnCount();
        var room = Inner(false) - Extent((Items.Count + columns - 1) / columns, false);
        for (var i = 0; i < Items.Count; i++)
        {
            Place(Items[i], false, room * AlignShare(false) + i / columns * (_cell.Y + _gap.Y), _cell.Y);
        }
    }

    private float Extent(int count, bool width) =>
        count == 0 ? 0 : count * (width ? _cell.X : _cell.Y) + (count - 1) * (width ? _gap.X : _gap.Y);

    /// <summary>
    /// The added gap makes up for the last column having none: 320 of room, cells of 100 and gaps
    /// of 10 give 330.01 / 110, so 3. The 0.01 keeps an exact fit from losing a column to rounding.
    /// </summary>
    private int ColumnCount() => _columns > 0 ? _columns : Math.Max(1, (int)((Inner(true) + _gap.X + 0.01f) / (_cell.X + _gap.X)));
}
