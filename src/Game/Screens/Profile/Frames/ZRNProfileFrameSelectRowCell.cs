/*
 * Shows one row of frames as cells and reports the id of the pressed one. Setup fills the cells
 * from an id array, then marks the cell whose id matches the shared SelectContext, so a later
 * refresh needs no new data.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One row of the frame grid.</summary>
public sealed class ZRNProfileFrameSelectRowCell : ListScrollerCellView
{
    [FromScene] private List<ZRNProfileFrameSelectItem> _cells;

    public ZRNProfileFrameSelectView.SelectContext SelectContext { get; set; } = new();

    public Observable<int> OnClickedAsObservable() => _cells.Select(cell => cell.OnClickedAsObservable()).Merge();

    public void Setup(long playerId, string playerName, int favoValue, params int[] frameIds)
    {
        foreach (var (i, cell) in _cells.Index())
        {
            // Cells beyond the end of frameIds get id 0, as in a last row that is not full.
            cell.Setup(playerId, playerName, favoValue, frameIds.ElementAtOrDefault(i));
        }

        UpdateSelectedState();
    }

    public void UpdateSelectedState() => _cells.ForEach(cell => cell.SetSelected(cell.FrameId == SelectContext.selectedFrameId));

    public override void RefreshCellView() => UpdateSelectedState();
}
