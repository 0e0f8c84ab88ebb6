/*
 * Feeds a recycling scroller from _fullInfoList, of which only the loaded pages are copied to
 * _showingList. Init has to come first, as it connects the scroller and reads the page size; a
 * subclass then fills _fullInfoList and calls SetDataInternalAsync. Pulling past the end, or
 * scrolling on there by wheel or key, adds a page through ShowNextPage until _isReachMaxShow is
 * set. _maxShowMultiplier and _scrollPosition can outlive new data, so that it comes up at the
 * same place.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A recycling list that shows its rows page by page.</summary>
public abstract class ZRNGetPresentListBase<T> : Component, IListScrollerDelegate
{
    private const float DragUpdateThreshold = 200;
    private const int DefaultMaxShow = 200;

    [FromScene] protected ListScroller _scroller;
    [FromScene] protected PresentItemCell _itemCellPrefab;
    [FromScene] private ScrollArea _scrollRect;
    [FromScene] private ScrollBar _scrollbar;
    [FromScene(Optional = true)] private SceneObject? _blankListText;

    protected readonly List<T> _showingList = [];
    protected List<T> _fullInfoList = [];
    protected float _scrollPosition;

    private InputGuard? _inputGuard;
    private int _maxInfoListCount;
    /// <summary>
    /// Number of pages loaded so far, at least 1. A reload that keeps the position loads them all
    /// again at once.
    /// </summary>
    private int _maxShowMultiplier = 1;
    private bool _isReachMaxShow;
    private float _cellHeight;

    public int LimitShow { get; protected set; } = DefaultMaxShow;

    public bool IsShowedOnce { get; private set; }

    /// <summary>The id of the setting that holds the page size.</summary>
    protected abstract string LimitSettingId { get; }

    public virtual void Init(InputGuard asyncInputGuard)
    {
        _inputGuard = asyncInputGuard;
        _scroller.Delegate = this;
        _scroller.CellViewInstantiated = OnCellViewInstantiate;
        _scroller.ScrollerScrollingChanged = OnScrollerScrollingChanged;
        _scrollRect.DragEnded.Add(OnEndDragScroll);
        _blankListText?.SetActive(false);
        _scroller.ClearAll();
        _cellHeight = _itemCellPrefab.MainHeight;
        Cleanup();
        if (CommonInfoModel.IntInfoRecords.TryGetValue(LimitSettingId, out var setting))
        {
            // A page size of 0 would end each page at row 0, and the last row would never be
            // reached. If the setting is missing, the default of 200 stays.
            LimitShow = Math.Max(1, setting.Value);
        }
    }

    public virtual void Cleanup()
    {
        _showingList.Clear();
        if (IsShowedOnce)
        {
            _scroller.ClearAll();
            _blankListText?.SetActive(false);
        }
    }

    public virtual void SetEmpty()
    {
        _showingList.Clear();
        ResetKeepPositionFactors();
        // IsShowedOnce is set only after the scroll area exists, so this reload cannot come before
        // it.
        if (IsShowedOnce)
        {
            _scroller.ReloadData();
            _blankListText?.SetActive(false);
        }
    }

    public int GetNumberOfCells(ListScroller scroller) => _showingList.Count;

    public virtual float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellHeight;

    public abstract ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex);

    public void OnEndDragScroll(PointerEvent eventData)
    {
        if (_scroller.ScrollPosition - _scroller.ScrollSize > DragUpdateThreshold)
        {
            ShowNextPage();
        }
    }

    /// <summary>
    /// SetEmpty leaves _isReachMaxShow false, so it is the row count that stops an empty list from
    /// asking for a page.
    /// </summary>
    protected override void OnUpdate()
    {
        // A wheel or the keyboard cannot pull past the end, so reaching it is enough.
        if (!_isReachMaxShow && _showingList.Count > 0 && _scroller.ScrollPosition >= _scroller.ScrollSize - 1 && WantsToScrollOn())
        {
            ShowNextPage();
        }
    }

    protected virtual void OnCellViewInstantiate(ListScroller scroller, ListScrollerCellView cellView) => ((PresentItemCell)cellView).Init();

    protected virtual void AddShowingDataInternal(int startShowIndex) => AddShowingData(startShowIndex);

    protected async Task SetDataInternalAsync(bool keepShowPosition, bool reloadData)
    {
        _maxInfoListCount = _fullInfoList.Count;
        if (!keepShowPosition)
        {
            ResetKeepPositionFactors();
        }

        _showingList.Clear();
        AddShowingData(0);
        await DelayInitScrollerAsync(reloadData);
    }

    /// <summary>Appends the loaded pages from the given one on.</summary>
    protected void AddShowingData(int startShowIndex)
    {
        // With a page size of 200 and 450 rows, the first page ends at 200, the second at 400 and
        // the third at 450, which equals the total and marks the list as complete. An empty list
        // is complete at once.
        var end = Math.Min(LimitShow * _maxShowMultiplier, _maxInfoListCount);
        _showingList.AddRange(_fullInfoList.Take(end).Skip(startShowIndex * LimitShow));
        _isReachMaxShow = end == _maxInfoListCount;
    }

    private static bool WantsToScrollOn() =>
        Input.Events.Any(static input => input is { Kind: InputKind.Scroll } or { Kind: InputKind.KeyDown, IsRepeat: false, Key: Key.Down or Key.PageDown });

    private void ShowNextPage()
    {
        if (_isReachMaxShow)
        {
            return;
        }

        var shown = _showingList.Count;
        // The old multiplier is the index of the page to add, while the field is already one
        // higher when AddShowingData computes the end: going from 1 to 2 skips 200 rows and takes
        // those up to 400.
        AddShowingDataInternal(_maxShowMultiplier++);
        _scroller.ReloadData();
        // Returns to the row that was last before the page was added, index 199 if 200 rows were
        // listed.
        _scroller.JumpToDataIndex(_showingList, shown - 1, scrollerOffset: 1, cellOffset: 1, useSpacing: false);
    }

    private async Task DelayInitScrollerAsync(bool reloadData)
    {
        if (_scroller.ScrollArea == null)
        {
            // The guard is held for this wait only, as it is disposed at the end of the block.
            using var guard = _inputGuard?.Auto();
            await Wait.Until(() => _scroller.ScrollArea != null, DestroyToken);
        }

        _scrollRect.Enabled = _showingList.Count > 0;
        if (!_scrollRect.Enabled)
        {
            _scrollbar.Value = 0.5f;
        }

        _scrollbar.Object.SetActive(_scrollRect.Enabled);
        IsShowedOnce = true;
        // A subclass that appends rows of its own passes false and reloads once they are in.
        if (reloadData)
        {
            _scroller.ReloadData(_scrollPosition);
            RefreshBlankListObject();
        }
    }

    private void ResetKeepPositionFactors() => (_maxShowMultiplier, _scrollPosition, _isReachMaxShow) = (1, 0, false);

    private void RefreshBlankListObject() => _blankListText?.SetActive(_showingList.Count == 0);

    private void OnScrollerScrollingChanged(ListScroller scroller, bool scrolling)
    {
        if (!scrolling)
        {
            // Stored only when scrolling stops; the next reload that keeps the position starts
            // from it.
            _scrollPosition = scroller.NormalizedScrollPosition;
        }
    }
}
