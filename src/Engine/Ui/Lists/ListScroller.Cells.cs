/*
 * Fills the window with rows and reuses those that leave it. ShowRows gets the range of slots from
 * RowsInView, recycles what lies outside and asks the delegate for each missing slot; the delegate
 * in turn takes its view from GetCellView. Recycle switches a row off and puts it into _waiting,
 * where GetCellView looks before it copies the template. Row sizes and offsets must be measured
 * before ShowRows runs, since the range and the places are derived from them.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>The visible rows and the pool of recycled ones.</summary>
public sealed partial class ListScroller
{
    private readonly List<ListScrollerCellView> _shown = [];
    /// <summary>
    /// Keyed by CellIdentifier, so templates with the same identifier share their recycled rows.
    /// </summary>
    private readonly Dictionary<string, Stack<ListScrollerCellView>> _waiting = [];
    private float _shownPosition = float.NaN;
    private float _lastPosition;

    // A chat's newest line stays in view when its window changes.
    private bool _reachedEnd;

    /// <summary>The rows in view, in their order.</summary>
    public IReadOnlyList<ListScrollerCellView> ActiveCellViews => _shown;

    /// <summary>Data index of the first row in view; -1 without any.</summary>
    public int StartDataIndex => _shown.Count > 0 ? _shown[0].DataIndex : -1;

    public int EndDataIndex => _shown.Count > 0 ? _shown[^1].DataIndex : -1;

    /// <summary>Display slot of the first row in view; -1 without any.</summary>
    public int StartCellViewIndex => _shown.Count > 0 ? _shown[0].CellIndex : -1;

    public int EndCellViewIndex => _shown.Count > 0 ? _shown[^1].CellIndex : -1;

    /// <summary>Takes a row from the pool, or copies the template. The delegate fills it.</summary>
    public ListScrollerCellView GetCellView(ListScrollerCellView cellTemplate)
    {
        if (_waiting.TryGetValue(cellTemplate.CellIdentifier, out var waiting))
        {
            // Rows destroyed while they waited are dropped here until a living one turns up.
            while (waiting.TryPop(out var used))
            {
                if (used.IsAlive())
                {
                    used.Object.SetActive(true);
                    CellViewReused?.Invoke(this, used);
                    return used;
                }
            }
        }

        var made = cellTemplate.Copy(Container);
        // Recycle files the copy under this identifier, so it must match the template's for the
        // row to be found again.
        made.CellIdentifier = cellTemplate.CellIdentifier;
        made.Object.SetActive(true);
        CellViewInstantiated?.Invoke(this, made);
        return made;
    }

    /// <summary>The row that shows an entry now; null when it is out of view.</summary>
    public ListScrollerCellView? GetCellViewAtDataIndex(int dataIndex) => _shown.Find(cell => cell.DataIndex == dataIndex);

    /// <summary>Destroys all rows, in view and waiting.</summary>
    public void ClearAll()
    {
        // Moves the visible rows into the pool first, so that the loop below destroys them too.
        RecycleAll();
        foreach (var waiting in _waiting.Values)
        {
            while (waiting.TryPop(out var cell))
            {
                cell.Alive()?.Object.Destroy();
            }
        }

        _sizes.Clear();
        if (_container != null)
        {
            Measure();
            MoveTo(0);
        }
    }

    private void RecycleAll()
    {
        while (_shown.Count > 0)
        {
            Recycle(_shown.Count - 1);
        }
    }

    private void Recycle(int index)
    {
        var cell = _shown[index];
        _shown.RemoveAt(index);
        cell.IsShown = false;
        if (!cell.IsAlive())
        {
            return;
        }

        // Listeners are told while the row still has its indices and is active, but already with
        // IsShown false.
        CellViewVisibilityChanged?.Invoke(cell);
        cell.CellIndex = cell.DataIndex = -1;
        cell.Object.SetActive(false);
        cell.Transform.SetAsLastSibling();
        if (!_waiting.TryGetValue(cell.CellIdentifier, out var waiting))
        {
            _waiting[cell.CellIdentifier] = waiting = new Stack<ListScrollerCellView>();
        }

        waiting.Push(cell);
    }

    private void ShowRows(bool placeAll = false)
    {
        _shownPosition = ScrollPosition;
        // Half a unit short still counts as the end; a list at position 0 does not, even if it has
        // nothing to scroll.
        _reachedEnd = _shownPosition > 0 && _shownPosition >= ScrollSize - 0.5f;
        var (first, last) = RowsInView();
        // Backwards, because Recycle removes the entry from _shown.
        for (var i = _shown.Count - 1; i >= 0; i--)
        {
            if (_shown[i].CellIndex < first || _shown[i].CellIndex > last || !_shown[i].IsAlive())
            {
                Recycle(i);
            }
            else if (placeAll)
            {
                Place(_shown[i]);
            }
        }

        var at = 0;
        for (var slot = first; slot <= last; slot++, at++)
        {
            // The rows left are in slot order, so a missing slot belongs exactly at this index.
            // With 3, 4, 5 shown and 2 to 4 wanted, 5 has gone and 2 is inserted at 0.
            if (at < _shown.Count && _shown[at].CellIndex == slot)
            {
                continue;
            }

            var dataIndex = slot % _sizes.Count;
            var cell = _delegate!.GetCellView(this, dataIndex, slot);

            // The delegate may have reloaded the list while it filled the row.
            if (at > _shown.Count || slot >= SlotCount)
            {
                return;
            }

            cell.CellIndex = slot;
            cell.DataIndex = dataIndex;
            cell.IsShown = true;
            cell.Transform.SiblingIndex = at + 1;
            _shown.Insert(at, cell);
            Place(cell);
            CellViewVisibilityChanged?.Invoke(cell);
        }

        PlacePadders(first, last);
    }

    // Rows of no height are rows like all others, so touching the edge counts as being in view.
    private (int First, int Last) RowsInView()
    {
        if (SlotCount == 0 || _delegate == null)
        {
            return (0, -1);
        }

        var from = ScrollPosition;
        var to = from + ScrollRectSize;
        // Searches for the first slot that does not end before the window. With rows of 100, no
        // gap or padding, and a window of 200 at position 100, slot 0 ends at 100 and slot 3
        // starts at 300, so the result is 0 to 3.
        int low = 0, high = SlotCount - 1;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (SlotEnd(middle) < from)
            {
                low = middle + 1;
            }
            else
            {
                high = middle;
            }
        }

        var last = low;
        while (last + 1 < SlotCount && Offset(last + 1) <= to)
        {
            last++;
        }

        return (low, last);
    }

    /// <summary>
    /// Along the list the row hangs from the start, across it the anchors stretch and a negative
    /// SizeDelta takes off the padding. Y grows upwards: a row of 40 starting at 100 with its pivot
    /// at 0.5 lies at -100 - 20 = -120.
    /// </summary>
    private void Place(ListScrollerCellView cell)
    {
        var rect = cell.Rect;
        var size = _sizes[cell.DataIndex];
        var start = Offset(cell.CellIndex);
        if (IsHorizontal)
        {
            rect.AnchorMin = Vector2.Zero;
            rect.AnchorMax = new Vector2(0, 1);
            rect.SizeDelta = new Vector2(size, -_padding.Y - _padding.W);
            rect.AnchoredPosition = new Vector2(start + size * rect.Pivot.X, _padding.Y + rect.SizeDelta.Y * rect.Pivot.Y);
        }
        else
        {
            rect.AnchorMin = new Vector2(0, 1);
            rect.AnchorMax = Vector2.One;
            rect.SizeDelta = new Vector2(-_padding.X - _padding.Z, size);
            rect.AnchoredPosition = new Vector2(_padding.X + rect.SizeDelta.X * rect.Pivot.X, -start - size * (1 - rect.Pivot.Y));
        }
    }

    private void PlacePadders(int first, int last)
    {
        // The padders take the length of the rows out of view on either side; an empty range, last
        // below first, leaves both at 0.
        var before = last < first ? 0 : MathF.Max(0, Offset(first));
        var after = last < first ? 0 : MathF.Max(0, _contentSize - SlotEnd(last));
        _firstPadder.SizeDelta = IsHorizontal ? new Vector2(before, 1) : new Vector2(1, before);
        _lastPadder.SizeDelta = IsHorizontal ? new Vector2(after, 1) : new Vector2(1, after);
    }
}
