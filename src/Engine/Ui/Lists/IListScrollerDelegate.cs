namespace Tempolane.Engine;

/// <summary>Where a list scroller gets its rows from.</summary>
public interface IListScrollerDelegate
{
    int GetNumberOfCells(ListScroller scroller);

    /// <summary>Height of a row (width in a sideways list). Asked exactly once a row for each reload, from first to last, before any view.</summary>
    float GetCellViewSize(ListScroller scroller, int dataIndex);

    /// <summary>A view for the row, taken from <see cref="ListScroller.GetCellView"/> and filled.</summary>
    /// <param name="cellIndex">The display slot; differs from the data index only in a looping list.</param>
    ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex);
}
