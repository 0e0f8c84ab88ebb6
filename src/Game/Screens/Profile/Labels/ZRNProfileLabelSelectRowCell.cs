/*
 * Shows two labels of the list and marks those that sit in a slot. The mark is the label's
 * position in SelectedLabelIds, or -1 if it is absent.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Two labels side by side in the label list.</summary>
public sealed class ZRNProfileLabelSelectRowCell : ListScrollerCellView
{
    [FromScene] private List<ZRNProfileLabelSelectCell> _cells;

    /// <summary>
    /// The view puts its own list here, so RefreshCellView sees later changes without a new Setup.
    /// </summary>
    public List<int> SelectedLabelIds { get; set; } = [];

    public Observable<int> OnClickedAsObservable() => _cells.Select(cell => cell.OnClickedAsObservable()).Merge();

    public void Setup(int id0, int id1)
    {
        _cells[0].SetupForList(id0, SelectedLabelIds.IndexOf(id0));
        _cells[1].SetupForList(id1, SelectedLabelIds.IndexOf(id1));
    }

    public override void RefreshCellView() => _cells.ForEach(cell => cell.SetFrameIndex(SelectedLabelIds.IndexOf(cell.ProfileLabelInfoId)));
}
