using Tempolane.Engine;

namespace Vay;

public static class ListScrollerExtensions
{
    public static T? GetCellViewCast<T>(this ListScroller scroller, ListScrollerCellView cellTemplate) where T : ListScrollerCellView => scroller.GetCellView(cellTemplate) as T;

    /// <summary>Jumps to an entry; asked for the last one at the end of the view, it goes exactly to the end.</summary>
    public static void JumpToDataIndex<T>(this ListScroller scroller, IReadOnlyCollection<T> list, int dataIndex, float scrollerOffset = 0, float cellOffset = 0, bool useSpacing = true)
    {
        if (scrollerOffset >= 0.99999f && cellOffset >= 0.99999f && dataIndex == list.Count - 1)
        {
            scroller.ScrollPosition = scroller.ScrollSize;
            return;
        }

        scroller.JumpToDataIndex(dataIndex, scrollerOffset, cellOffset, useSpacing);
    }
}
