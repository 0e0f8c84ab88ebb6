using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Moves a wheel: a position counted in cells that drags, flicks and comes to rest on whole cells.</summary>
public sealed class WheelScroller : Component, IPointerPress, IDragBegin, IDrag, IDragEnd, IScrollWheel, IFocusKeys
{
    private float _position;
    private float _speed;
    private float _grabbed;
    private float _last;
    private float _from;
    private float _to;
    private float _time;
    private float _seconds;
    private Action? _done;

    [FromScene(Optional = true)]
    public bool Vertical { get; set; } = true;

    /// <summary>Units that the finger moves for one cell.</summary>
    [FromScene(Optional = true)]
    public float CellLength { get; set; } = 120;

    /// <summary>The last cell leads back to the first.</summary>
    [FromScene(Optional = true)]
    public bool Loop { get; set; } = true;

    /// <summary>Follows fingers and the mouse wheel.</summary>
    [FromScene(Optional = true)]
    public bool Draggable { get; set; } = true;

    /// <summary>Share of its speed that a flick has left after a second.</summary>
    [FromScene(Optional = true)]
    public float Glide { get; set; } = 0.03f;

    /// <summary>Cells per second below which a flick settles on a cell.</summary>
    [FromScene(Optional = true)]
    public float SettleSpeed { get; set; } = 2;

    [FromScene(Optional = true)]
    public float SettleSeconds { get; set; } = 0.25f;

    [FromScene(Optional = true)]
    public Ease Ease { get; set; } = Ease.OutCubic;

    /// <summary>Number of entries.</summary>
    public int Count { get; set; }

    /// <summary>The place in cells. A looping wheel leaves 0 to <see cref="Count"/> on its way.</summary>
    public float Position
    {
        get => _position;
        set
        {
            if (_position != value)
            {
                _position = value;
                PositionChanged.Raise(value);
            }
        }
    }

    public bool IsDragging { get; private set; }

    /// <summary>Moving by itself: after a flick, to a cell, or by code.</summary>
    public bool IsScrolling => _seconds > 0 || _speed != 0;

    public ControlEvent<float> PositionChanged { get; } = new();

    /// <summary>The entry in the centre is, or is about to be, another one: reported when a movement towards it starts.</summary>
    public ControlEvent<int> SelectionChanged { get; } = new();

    /// <summary>Goes to an entry by the shorter way round.</summary>
    public void ScrollTo(int index, float seconds, Action? done = null)
    {
        if (Count == 0)
        {
            done?.Invoke();
            return;
        }

        var way = index - _position;
        if (Loop)
        {
            way -= MathF.Round(way / Count) * Count;
        }

        GoTo(_position + way, seconds, done);
    }

    /// <summary>Stands at an entry at once.</summary>
    public void JumpTo(int index)
    {
        Stop();
        Position = index;
        SelectionChanged.Raise(Entry(index));
    }

    public void OnPointerPress(PointerEvent pointer)
    {
        if (Draggable && _speed != 0)
        {
            Settle();
        }
    }

    public void OnDragBegin(PointerEvent pointer)
    {
        if (!Draggable || Count == 0)
        {
            return;
        }

        Stop();
        IsDragging = true;
        _grabbed = _position - Along(pointer);
        _last = _position;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsDragging)
        {
            Position = Limit(_grabbed + Along(pointer), give: true);
        }
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (IsDragging)
        {
            IsDragging = false;
            if (MathF.Abs(_speed) < SettleSpeed)
            {
                Settle();
            }
        }
    }

    public void OnScrollWheel(PointerEvent pointer) => Turn(MathF.Sign(pointer.Scroll.Y != 0 ? -pointer.Scroll.Y : pointer.Scroll.X));

    public bool OnFocusKey(Key key)
    {
        // A held key waits for the wheel, so that the player sees what passes and can stop there.
        if (KeyboardFocus.IsRepeat && _time < _seconds / 2)
        {
            return true;
        }

        var direction = KeyboardFocus.DirectionOf(key);
        return Turn((int)(Vertical ? -direction.Y : direction.X) * (key is Key.PageUp or Key.PageDown ? 5 : 1));
    }

    /// <summary>Turns by whole cells, counted from where a running movement ends. False when it cannot turn.</summary>
    public bool Turn(int cells)
    {
        if (!Draggable || Count == 0 || cells == 0)
        {
            return false;
        }

        var from = MathF.Round(_seconds > 0 ? _to : _position);
        var to = Limit(from + cells, give: false);
        GoTo(to, SettleSeconds, null);
        return to != from;
    }

    protected override void OnDisable()
    {
        IsDragging = false;
        if (_seconds > 0)
        {
            Arrive();
        }

        _speed = 0;
    }

    protected override void OnDestroy()
    {
        PositionChanged.End();
        SelectionChanged.End();
    }

    protected internal override void OnUpdate()
    {
        var delta = GameTime.RealDelta;
        if (IsDragging)
        {
            if (delta > 0)
            {
                _speed += ((_position - _last) / delta - _speed) * MathF.Min(1, delta * 14);
                _last = _position;
            }
        }
        else if (_seconds > 0)
        {
            _time += delta;
            if (_time >= _seconds)
            {
                Arrive();
            }
            else
            {
                Position = _from + (_to - _from) * Ease.Apply(_time / _seconds);
            }
        }
        else if (_speed != 0)
        {
            _speed *= MathF.Pow(Glide, delta);
            Position += _speed * delta;
            if (MathF.Abs(_speed) < SettleSpeed || Limit(_position, give: false) != _position)
            {
                Settle();
            }
        }
    }

    private void Settle() => GoTo(Limit(MathF.Round(_position), give: false), SettleSeconds, null);

    private void GoTo(float position, float seconds, Action? done)
    {
        Stop();
        _from = _position;
        _to = position;
        _time = 0;
        _seconds = MathF.Max(seconds, 0.0001f);
        _done = done;
        SelectionChanged.Raise(Entry(position));
    }

    private void Arrive()
    {
        _seconds = 0;
        Position = _to;
        if (Loop && Count > 0)
        {
            // The same place, counted from the first round again.
            _position = Entry(_to);
        }

        var done = _done;
        _done = null;
        done?.Invoke();
    }

    private void Stop()
    {
        _seconds = 0;
        _speed = 0;
        _done = null;
    }

    private int Entry(float position) => Count == 0 ? 0 : ((int)MathF.Round(position) % Count + Count) % Count;

    private float Limit(float position, bool give)
    {
        if (Loop || Count == 0)
        {
            return position;
        }

        var limited = Math.Clamp(position, 0, Count - 1);
        return give ? limited + (position - limited) * 0.35f : limited;
    }

    // Pulling up or to the left brings the next entries.
    private float Along(PointerEvent pointer)
    {
        var at = pointer.In(Rect);
        return (Vertical ? at.Y : -at.X) / MathF.Max(1, CellLength);
    }
}
