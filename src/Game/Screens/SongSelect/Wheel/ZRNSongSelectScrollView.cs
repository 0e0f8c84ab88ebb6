/*
 * Runs the looping song wheel and keeps the large centre cell in step with it. Moves by button,
 * tap, key or code go through ScrollTo or JumpTo to the scroller, whose events place the cells and
 * report the selection. OnSelectionChanged is the one place that records the index, tells the
 * listener and fills the centre cell. During a free drag or flick, OnUpdate calls it for the
 * nearest entry instead.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The looping wheel of songs. The entry in its centre is shown by the large selected-song cell.</summary>
public sealed partial class ZRNSongSelectScrollView : LoopWheel<int, ZRNSongSelectScrollContext>, IFocusKeys
{
    [FromScene] private WheelScroller _scroller;
    [FromScene] private ZRNSongSelectScrollCell _cellTemplate;
    [FromScene] private ZRNSongSelectSelectedSongCell _selectedSongInfo;
    [FromScene] private UIButton _upButton;
    [FromScene] private UIButton _downButton;
    [FromScene] private float _buttonScrollTime = 0.25f;

    /// <summary>
    /// The wheel's cells from the farthest to the nearest; empty until the first UpdatePosition.
    /// </summary>
    private readonly List<ZRNSongSelectScrollCell> _drawingOrder = [];
    private IReadOnlyList<int> _cellDatas = [];
    /// <summary>
    /// The selected entry, already wrapped into the list. The step buttons count from here, not
    /// from the moving position, so quick presses add up.
    /// </summary>
    private int _lastListIndex;
    /// <summary>
    /// Set when the scroller reports a selection. Until the wheel rests or is dragged again,
    /// OnUpdate then ignores the entries passing through the centre.
    /// </summary>
    private bool _hasTarget;

    /// <summary>Gets the song id whenever another entry is centred.</summary>
    public Action<int>? OnChanged { get; set; }

    public Action<int>? OnSelected { get; set; }

    public Action<int>? OnScoreRankingSelected { get; set; }

    public Action? OnPaused { get; set; }

    public bool IsScrolling => _scroller.IsScrolling;

    public bool IsDragging => _scroller.IsDragging;

    public bool IsButtonScrolling => _upButton.IsPressed || _downButton.IsPressed;

    public ZRNSongSelectScrollContext ScrollContext => Context;

    public float Position => _scroller.Position;

    /// <summary>The entry nearest to the centre; halfway between two it is the even one.</summary>
    public int NearestIndex => Wrap((int)MathF.Round(Position, MidpointRounding.ToEven));

    public Transform GetCellContainer => CellContainer!;

    protected override WheelCell<int, ZRNSongSelectScrollContext> CellTemplate => _cellTemplate;

    public void UpdateData(IReadOnlyList<int> songIds)
    {
        _cellDatas = songIds;
        _scroller.Count = songIds.Count;
        // Needs the new list in place, since Wrap works with its length: index 7 in a new list of
        // 5 becomes 2.
        _lastListIndex = Wrap(_lastListIndex);
        // The same song may have changed with the list, so the centre cell must not skip its next
        // SetSongId.
        _selectedSongInfo.Invalidate();
        UpdateContents(songIds);
        _upButton.SetActive(songIds.Count > 1);
        _downButton.SetActive(songIds.Count > 1);
    }

    /// <summary>
    /// Only stores the events; the cells show them the next time their content is drawn.
    /// </summary>
    public void SetEvents(EventModel? currentEvent, ScoreRankingEventModel? currentRanking)
    {
        Context.CurrentEvent = _selectedSongInfo.CurrentEvent = currentEvent;
        Context.CurrentScoreRankingEvent = _selectedSongInfo.CurrentScoreRankingEvent = currentRanking;
    }

    public void JumpTo(int index)
    {
        Context.isAllowForceScroll = false;
        _scroller.JumpTo(index);
        // Places the cells within this call.
        UpdatePosition(index);
    }

    public void SetScrollEnable(bool isEnabled) => _scroller.Draggable = _upButton.Interactable = _downButton.Interactable = isEnabled;

    public void SetIsPractice(bool isPractice)
    {
        _selectedSongInfo.IsPractice = isPractice;
        _selectedSongInfo.ChangeScoreRankingButtonVisible();
    }

    public void SetisScoreRankingToggle(bool isOn) => _selectedSongInfo.SetScoreRankingToggle(isOn);

    /// <summary>An index beyond either end leads round to the other.</summary>
    public void ScrollTo(int index)
    {
        // Stays set until the scroll's callback clears it, or OnUpdate does when a drag breaks in
        // or the wheel rests.
        Context.isAllowForceScroll = true;
        // With 10 entries, -1 leads to 9 and 10 to 0.
        _scroller.ScrollTo(index < 0 ? _cellDatas.Count - 1 : index >= _cellDatas.Count ? 0 : index, _buttonScrollTime, () => Context.isAllowForceScroll = false);
    }

    public void OnClickUpDownButton(int index) => ScrollTo(index);

    /// <summary>Steps without animation and skips the random entry, which has no information to show.</summary>
    public void InfoToScroll(int step)
    {
        // Index 0 is taken to be the random entry. With 5 entries, a step on from 4 goes to 1, and
        // a step back from 1 goes to 4.
        var target = _lastListIndex + step;
        JumpTo(target >= _cellDatas.Count ? 1 : target < 1 ? _cellDatas.Count - 1 : target);
    }

    public void UpdateNew() => _drawingOrder.ForEach(cell => cell.UpdateNew());

    /// <summary>Enter on the wheel itself chooses the centred song.</summary>
    public bool OnFocusKey(Key key)
    {
        if (key != Key.Return || KeyboardFocus.Current != Object)
        {
            return false;
        }

        _selectedSongInfo.Decide();
        return true;
    }

    protected override void Initialize()
    {
        _scroller.PositionChanged.Add(UpdatePosition);
        _scroller.SelectionChanged.Add(index =>
        {
            _hasTarget = true;
            OnSelectionChanged(index);
        });
        // The centre cell's callbacks read OnSelected and OnScoreRankingSelected at the press, so
        // listeners may be set after this.
        _selectedSongInfo.OnSelectSong = songId => OnSelected?.Invoke(songId);
        _selectedSongInfo.OnScoreRankingSelect = songId => OnScoreRankingSelected?.Invoke(songId);
        // Opening the information brings the selected entry to the centre, also out of a running
        // scroll.
        _selectedSongInfo.OnSongInfoSelect = () => ScrollTo(_lastListIndex);
        Context.OnSelected = OnListCellSelected;
        // In milliseconds, 0.25 seconds being 250, so a held button repeats at the pace of one
        // scroll.
        var interval = (int)(_buttonScrollTime * 1000);
        _upButton.OnAcceptedRepeatAsObservable(interval).Subscribe(_ => OnClickUpDownButton(_lastListIndex - 1)).AddTo(this);
        _downButton.OnAcceptedRepeatAsObservable(interval).Subscribe(_ => OnClickUpDownButton(_lastListIndex + 1)).AddTo(this);
    }

    protected override void UpdatePosition(float position)
    {
        base.UpdatePosition(position);
        // The list is refilled only when the number of cells differs.
        if (_drawingOrder.Count != Cells.Count)
        {
            _drawingOrder.Clear();
            _drawingOrder.AddRange(Cells.Cast<ZRNSongSelectScrollCell>());
        }

        // The farthest come first, so the cell in the centre ends up as the last sibling.
        _drawingOrder.Sort(static (a, b) => b.DistanceFromCenter.CompareTo(a.DistanceFromCenter));
        for (var i = 0; i < _drawingOrder.Count; i++)
        {
            // Writes only the places that changed, as this runs on every move of the wheel.
            if (_drawingOrder[i].Transform.SiblingIndex != i)
            {
                _drawingOrder[i].Transform.SiblingIndex = i;
            }
        }
    }

    /// <summary>While a drag or flick has no target yet, the selection follows the wheel.</summary>
    protected override void OnUpdate()
    {
        if (IsDragging || !IsScrolling)
        {
            // A drag takes the wheel away from its target, and at rest the target is reached;
            // either way the next motion starts without one.
            _hasTarget = Context.isAllowForceScroll = false;
        }

        if (!_hasTarget && (IsDragging || IsScrolling) && NearestIndex != _lastListIndex)
        {
            OnSelectionChanged(NearestIndex);
        }
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            OnPaused?.Invoke();
        }
    }

    private void OnListCellSelected(int index)
    {
        // SetScrollEnable switches Draggable, so a tap is ignored while scrolling is disabled.
        if (_scroller.Draggable)
        {
            ScrollTo(index);
        }
    }

    private void OnSelectionChanged(int index)
    {
        _lastListIndex = Wrap(index);
        if (_cellDatas.Count > 0)
        {
            // The listener goes first: it lets the header choose the vocal whose lock the cell shows.
            OnChanged?.Invoke(_cellDatas[_lastListIndex]);
            _selectedSongInfo.SetSongId(_cellDatas[_lastListIndex]);
        }
    }

    /// <summary>
    /// The remainder of a negative number is negative, hence the second step: for 5 entries, -1
    /// gives -1, then 4. An empty list gives 0 instead of dividing by zero.
    /// </summary>
    private int Wrap(int index) => _cellDatas.Count == 0 ? 0 : (index % _cellDatas.Count + _cellDatas.Count) % _cellDatas.Count;
}
