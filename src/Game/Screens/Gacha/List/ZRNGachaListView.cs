/*
 * Shows gacha ids as a column of banners and reports clicks by id. OnFirstFrame connects the list,
 * so it has to run before Show, which stores the ids, reloads and scrolls to the selected row.
 * _selectingGachaId outlives the row's view, so the frame can find its banner again after
 * scrolling. Show, Hide, clicks and visibility changes all place or remove the frame through
 * Follow.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The column of gacha banners, with a frame that follows the selected one.</summary>
public sealed partial class ZRNGachaListView : Component, IListScrollerDelegate
{
    private const int LastIndexInView = 6;

    [FromScene] private ScrollView _scrollView;
    [FromScene] private ZRNGachaListItemView _itemTemplate;
    [FromScene] private PositionTracer _selectFrame;
    [FromScene] private Sprite _itemBannerLoadingSprite;

    private readonly Subject<int> _onItemClickedSubject = new();
    private IReadOnlyList<int>? _gachaIds;
    private int _selectingGachaId;

    public Observable<int> OnItemClickedAsObservable() => _onItemClickedSubject;

    public void Show(IReadOnlyList<int> gachaIds, int openIndex)
    {
        _gachaIds = gachaIds;
        openIndex = Math.Max(openIndex, 0);
        // An openIndex of -1 has become 0, the first banner. An empty list or an index past the
        // end gives id 0.
        _selectingGachaId = gachaIds.ElementAtOrDefault(openIndex);
        _scrollView.Reload();
        var list = _scrollView.ListScroller;
        if (openIndex > LastIndexInView)
        {
            // Puts the selected row last in view: index 8 jumps to row 2, so rows 2 to 8 are
            // shown.
            list.JumpToDataIndex(openIndex - LastIndexInView);
        }

        // A view that is too low for so many banners scrolls on to the selected one.
        if (openIndex < gachaIds.Count && list.GetEndPosition(openIndex) - list.ScrollRectSize is var lowest && lowest > list.ScrollPosition)
        {
            // lowest is the smallest scroll position that shows the row's bottom edge: a row
            // ending at 900 in a view 700 high needs 200.
            list.JumpToPosition(lowest);
        }

        Follow(list.GetCellViewAtDataIndex(openIndex));
    }

    public void Hide()
    {
        _scrollView.ClearAll();
        Follow(null);
    }

    public int GetNumberOfCells(ListScroller scroller) => _gachaIds?.Count ?? 0;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _itemTemplate.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var item = (ZRNGachaListItemView)scroller.GetCellView(_itemTemplate);
        item.Setup(_gachaIds![dataIndex], _itemBannerLoadingSprite);
        item.OnClicked = OnItemClicked;
        return item;
    }

    protected override void OnFirstFrame()
    {
        _scrollView.ListScrollerDelegate = this;
        _scrollView.ListScroller.CellViewVisibilityChanged = cell =>
        {
            if (((ZRNGachaListItemView)cell).GachaId == _selectingGachaId)
            {
                // Also reached when the selected row leaves the view; Follow then sees that it is
                // not shown and hides the frame.
                Follow(cell);
            }
        };
    }

    protected override void OnDestroy() => _onItemClickedSubject.Dispose();

    private void OnItemClicked(ZRNGachaListItemView item)
    {
        _selectingGachaId = item.GachaId;
        Follow(item);
        _onItemClickedSubject.OnNext(item.GachaId);
    }

    private void Follow(ListScrollerCellView? cell)
    {
        // Null stands for no visible selection, and the next line then hides the frame instead of
        // leaving it where it was.
        _selectFrame.TargetTransform = cell is { IsShown: true } ? cell.Transform : null;
        _selectFrame.Object.SetActive(_selectFrame.TargetTransform != null);
    }
}
