/*
 * Wraps a list scroller so that screens can reload it, move it and switch it without handling it
 * directly. Reloading also decides whether the panel for an empty list is shown. The jumps by
 * index and page work out a target from the cell positions and the current scroll position, then
 * glide there. Enabling and disabling this component is passed on to the scroller and its scroll
 * area once the first frame has run.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What screens hold for a long list: it reloads, keeps its place, and jumps by index or page.</summary>
public sealed partial class ScrollView : Component
{
    private const float JumpSeconds = 0.2f;

    [FromScene] private ListScroller _listScroller;
    [FromScene(Optional = true)] private SceneObject? _noContentsPanel;
    [FromScene(Optional = true)] private float _scrollbarSize = 0.05f;
    private bool _initialized;

    public ListScroller ListScroller => _listScroller;

    public IListScrollerDelegate? ListScrollerDelegate { get => _listScroller.Delegate; set => _listScroller.Delegate = value; }

    public Action<ListScroller, ListScrollerCellView>? CellViewInstantiated { get => _listScroller.CellViewInstantiated; set => _listScroller.CellViewInstantiated = value; }

    public Action<ListScroller, ListScrollerCellView>? CellViewReused { get => _listScroller.CellViewReused; set => _listScroller.CellViewReused = value; }

    /// <summary>
    /// Is 0 for an empty list too, which keeps the upper bound of the clamps below from falling
    /// under their lower one.
    /// </summary>
    private int LastIndex => Math.Max(0, _listScroller.NumberOfCells - 1);

    public void Reload()
    {
        _listScroller.ReloadData();
        _noContentsPanel?.SetActive(_listScroller.NumberOfCells == 0);
    }

    public void ReloadKeepScrollPosition()
    {
        // Must be read before the reload, which is not told of it; the list is then put back
        // without a glide.
        var position = _listScroller.ScrollPosition;
        Reload();
        SetPosition(position);
    }

    public void Refresh() => _listScroller.RefreshActiveCellViews();

    public void ClearAll() => _listScroller.ClearAll();

    public void SetPosition(float position) => _listScroller.JumpToPosition(position);

    public void JumpToPosition(float position) => _listScroller.JumpToPosition(position, Ease.OutQuart, JumpSeconds);

    public void JumpToIndex(int index) => _listScroller.JumpToDataIndex(Math.Clamp(index, 0, LastIndex), ease: Ease.OutQuart, seconds: JumpSeconds);

    /// <summary>Ends the page with the first cell that is not wholly in view.</summary>
    public void JumpToPrevPage()
    {
        var first = _listScroller.StartDataIndex;
        // A first cell that starts at 300 is whole at scroll position 300, so the page ends with
        // the cell before it; at 320 it is cut off and ends the page itself.
        var isWhole = _listScroller.GetCellStartPosition(_listScroller.StartCellViewIndex) >= _listScroller.ScrollPosition;
        var last = Math.Clamp(isWhole ? first - 1 : first, 0, LastIndex);
        var end = _listScroller.GetEndPosition(last) + BottomPadding;
        // Walks back until the cells no longer fit. With a view of 300, cells of 100 and an end of
        // 1000, the start at 700 still fits and the one at 600 does not, so the list goes to 700.
        for (var i = last; i >= 0; i--)
        {
            if (end - _listScroller.GetStartPosition(i) > _listScroller.ScrollRectSize)
            {
                JumpToPosition(end - _listScroller.ScrollRectSize);
                return;
            }
        }

        JumpToPosition(_listScroller.GetStartPosition(0));
    }

    /// <summary>Begins the page with the first cell that is not wholly in view; the last page ends with the list.</summary>
    public void JumpToNextPage()
    {
        var view = _listScroller.ScrollRectSize;
        var isWhole = _listScroller.GetCellEndPosition(_listScroller.EndCellViewIndex) <= _listScroller.ScrollPosition + view;
        var first = Math.Clamp(isWhole ? _listScroller.EndDataIndex + 1 : _listScroller.EndDataIndex, 0, LastIndex);
        var start = _listScroller.GetStartPosition(first);
        var end = _listScroller.GetEndPosition(LastIndex) + BottomPadding;
        // A page begins at its first cell only if enough follows to fill the view. With an end of
        // 1000, a view of 300 and a start of 800, only 200 would be left, so the list goes to 700
        // instead; a list shorter than the view goes to its beginning.
        if (_listScroller.NumberOfCells < 2 || (first < LastIndex && end - start >= view))
        {
            JumpToPosition(start);
        }
        else
        {
            JumpToPosition(end - _listScroller.GetStartPosition(0) >= view ? end - view : _listScroller.GetStartPosition(0));
        }
    }

    protected override void OnFirstFrame() => _initialized = true;

    protected override void OnEnable() => Switch(true);

    protected override void OnDisable() => Switch(false);

    private float BottomPadding => _listScroller.IsHorizontal ? _listScroller.Padding.Z : _listScroller.Padding.Y;

    private void Switch(bool isOn)
    {
        // Does nothing before OnFirstFrame, nor once the list has been destroyed.
        if (_initialized && _listScroller.IsAlive())
        {
            if (_listScroller.ScrollArea is { } area)
            {
                area.Enabled = isOn;
            }

            _listScroller.Enabled = isOn;
        }
    }
}
