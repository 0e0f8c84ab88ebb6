using Tempolane.Engine;

namespace Vay;

/// <summary>Fills a list from a collection, so that a screen needs no <see cref="IListScrollerDelegate"/> of its own.</summary>
public static class ListBinding
{
    /// <summary>
    /// Shows one row for each item, as large as the template. Rows are recycled: <paramref name="show"/> must set everything
    /// that differs between items. After changing the collection call <see cref="ListScroller.ReloadKeepingPosition"/>.
    /// </summary>
    /// <param name="position">Where the list starts: 0 is the top, 1 the end.</param>
    public static void Bind<TItem, TRow>(this ListScroller list, IReadOnlyList<TItem> items, TRow template, Action<TRow, TItem> show, float position = 0)
        where TRow : ListScrollerCellView
    {
        list.Delegate = new Source<TItem, TRow>(items, template, show);
        list.ReloadData(position);
    }

    private sealed class Source<TItem, TRow>(IReadOnlyList<TItem> items, TRow template, Action<TRow, TItem> show) : IListScrollerDelegate
        where TRow : ListScrollerCellView
    {
        public int GetNumberOfCells(ListScroller scroller) => items.Count;

        public float GetCellViewSize(ListScroller scroller, int dataIndex) => scroller.IsHorizontal ? template.Rect.Width : template.Rect.Height;

        public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
        {
            var row = (TRow)scroller.GetCellView(template);
            show(row, items[dataIndex]);
            return row;
        }
    }
}
