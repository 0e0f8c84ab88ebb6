using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Movement by code: jumps, snapping to rows, and the way round in a looping list.</summary>
public sealed partial class ListScroller
{
    private float _jumpFrom;
    private float _jumpTo;
    private float _jumpTime;
    private float _jumpSeconds;
    private Ease _jumpEase;
    private Action? _jumpDone;
    private bool _maySnap;

    /// <summary>Lets the list come to rest with a row in its place.</summary>
    [FromScene(Optional = true)]
    public bool Snapping { get; set; }

    /// <summary>A glide slower than this snaps.</summary>
    [FromScene(Optional = true)]
    public float SnapVelocity { get; set; } = 400;

    /// <summary>Where in the window, 0 to 1, the row is looked for and put.</summary>
    [FromScene(Optional = true)]
    public float SnapOffset { get; set; } = 0.5f;

    [FromScene(Optional = true)]
    public Ease SnapEase { get; set; } = Ease.OutCubic;

    [FromScene(Optional = true)]
    public float SnapSeconds { get; set; } = 0.25f;

    /// <summary>Called when a row has snapped into place: display slot, data index.</summary>
    public Action<ListScroller, int, int>? ScrollerSnapped { get; set; }

    public bool IsScrolling { get; private set; }

    /// <summary>A jump by code is on its way.</summary>
    public bool IsJumping => _jumpSeconds > 0;

    /// <summary>
    /// Brings a row to a place of the window. <paramref name="scrollerOffset"/> is the place in the window and
    /// <paramref name="cellOffset"/> the place in the row that meet there, both 0 (start) to 1 (end).
    /// </summary>
    /// <param name="useSpacing">The gap around a row counts as a part of it.</param>
    public void JumpToDataIndex(int dataIndex, float scrollerOffset = 0, float cellOffset = 0, bool useSpacing = true, Ease ease = Ease.Linear, float seconds = 0, Action? done = null)
    {
        if (_sizes.Count == 0)
        {
            done?.Invoke();
            return;
        }

        dataIndex = Math.Clamp(dataIndex, 0, _sizes.Count - 1);
        var position = PositionFor(SlotOf(dataIndex), scrollerOffset, cellOffset, useSpacing);
        if (_copies > 1)
        {
            position = Nearest(position);
        }

        JumpToPosition(position, ease, seconds, done);
    }

    public void JumpToPosition(float position, Ease ease = Ease.Linear, float seconds = 0, Action? done = null)
    {
        SetUp();
        StopJump();
        position = Math.Clamp(position, 0, ScrollSize);
        ScrollArea!.StopMovement();
        if (seconds <= 0 || !IsActiveAndEnabled)
        {
            MoveTo(position);
            KeepInLoop();
            ShowRows();
            done?.Invoke();
            return;
        }

        _jumpFrom = ScrollPosition;
        _jumpTo = position;
        _jumpTime = 0;
        _jumpSeconds = seconds;
        _jumpEase = ease;
        _jumpDone = done;
    }

    /// <summary>Ends a jump where it is.</summary>
    public void StopJump()
    {
        _jumpSeconds = 0;
        _jumpDone = null;
    }

    private float PositionFor(int slot, float scrollerOffset, float cellOffset, bool useSpacing)
    {
        var start = SlotStart(slot);
        var size = SlotEnd(slot) - start;
        if (useSpacing)
        {
            var before = slot > 0 ? _spacing : 0;
            start -= before;
            size += before + (slot < SlotCount - 1 ? _spacing : PaddingAfter);
        }

        return start + size * cellOffset - ScrollRectSize * scrollerOffset;
    }

    // In a looping list the same row lies in every round: take the one with the shortest way.
    private float Nearest(float position)
    {
        var now = ScrollPosition;
        var best = position;
        for (var round = -1; round <= 1; round++)
        {
            var other = position + round * RoundSize;
            if (other >= 0 && other <= ScrollSize && MathF.Abs(other - now) < MathF.Abs(best - now))
            {
                best = other;
            }
        }

        return best;
    }

    private void StepJump()
    {
        if (!IsJumping)
        {
            return;
        }

        if (ScrollArea!.IsDragging)
        {
            StopJump();
            return;
        }

        _jumpTime += GameTime.RealDelta;
        var share = MathF.Min(1, _jumpTime / _jumpSeconds);
        MoveTo(_jumpFrom + (_jumpTo - _jumpFrom) * _jumpEase.Apply(share));
        if (share >= 1)
        {
            var done = _jumpDone;
            StopJump();
            done?.Invoke();
        }
    }

    private void Snap()
    {
        if (!Snapping || _sizes.Count == 0 || IsJumping)
        {
            return;
        }

        if (ScrollArea!.IsDragging)
        {
            _maySnap = true;
            return;
        }

        if (!_maySnap || MathF.Abs(LinearVelocity) > SnapVelocity)
        {
            return;
        }

        _maySnap = false;
        SnapTo(SlotAt(ScrollPosition + ScrollRectSize * SnapOffset));
    }

    private void SnapTo(int slot) =>
        JumpToPosition(PositionFor(slot, SnapOffset, SnapOffset, useSpacing: false), SnapEase, SnapSeconds,
            () => ScrollerSnapped?.Invoke(this, slot, slot % Math.Max(1, _sizes.Count)));

    private int SlotAt(float position)
    {
        int low = 0, high = SlotCount - 1;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (SlotEnd(middle) + _spacing / 2 < position)
            {
                low = middle + 1;
            }
            else
            {
                high = middle;
            }
        }

        return low;
    }

    /// <summary>Moves a looping list by whole rounds, so that it never meets an end. Nobody can see it.</summary>
    private void KeepInLoop()
    {
        if (_copies == 1)
        {
            return;
        }

        var position = ScrollPosition;
        var shift = position < RoundSize * 0.5f ? RoundSize : position > RoundSize * 1.5f ? -RoundSize : 0;
        if (shift == 0)
        {
            return;
        }

        ScrollArea!.Shift(IsHorizontal ? new Vector2(-shift, 0) : new Vector2(0, shift));
        _jumpFrom += shift;
        _jumpTo += shift;
        var slots = shift > 0 ? _sizes.Count : -_sizes.Count;
        foreach (var cell in _shown)
        {
            cell.CellIndex += slots;
            Place(cell);
        }
    }

    private void SetScrolling(bool scrolling)
    {
        if (IsScrolling != scrolling)
        {
            IsScrolling = scrolling;
            ScrollerScrollingChanged?.Invoke(this, scrolling);
        }
    }
}
