/*
 * Fills the paged list of the base class with received presents alone, using one kind of cell and
 * no extra rows, so the base can reload the scroller itself.
 */
using PBCommonPresentBox;
using Tempolane.Engine;

namespace Vay;

/// <summary>The presents that were received.</summary>
public sealed class ZRNGetPresentHistoryList : ZRNGetPresentListBase<PresentBoxInfo>
{
    protected override string LimitSettingId => "PRESENT_BOX_OPEN_LIST_VIEW_CNT_MAX";

    public override void Cleanup()
    {
        base.Cleanup();
        _fullInfoList = [];
    }

    public override void SetEmpty()
    {
        base.SetEmpty();
        _fullInfoList = [];
    }

    public void SetData(List<PresentBoxInfo> list, bool keepShowPosition)
    {
        // Keeps the caller's own list, which is why Cleanup and SetEmpty swap in a new one:
        // clearing this list would empty the caller's.
        _fullInfoList = list;
        SetDataInternalAsync(keepShowPosition, reloadData: true).Forget("Showing the received presents");
    }

    public override ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (PresentItemCell)scroller.GetCellView(_itemCellPrefab);
        cell.SetupHistory(_showingList[dataIndex]);
        return cell;
    }
}
