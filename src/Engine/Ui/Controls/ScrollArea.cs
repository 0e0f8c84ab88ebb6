using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Scrolls content inside a viewport by dragging, flicking and the wheel. Pulled past its ends it stretches and springs back.</summary>
public partial class ScrollArea : Component, IPointerPress, IDragBegin, IDrag, IDragEnd, IDragChoice, IScrollWheel
{
    private const float SpringSeconds = 0.12f;
    private const float SlowestSpeed = 4;
    private Vector2 _start;
    private Vector2 _grabbed;
    private Vector2 _last;
    private Vector2 _speed;
    private Vector2 _shown = new(float.NaN);

    [FromScene(Optional = true)]
    public RectTransform? Content { get; set; }

    /// <summary>The viewport; this object when none is given.</summary>
    [FromScene(Optional = true)]
    public RectTransform? Viewport { get; set; }

    [FromScene(Optional = true)]
    public bool Horizontal { get; set; }

    [FromScene(Optional = true)]
    public bool Vertical { get; set; } = true;

    /// <summary>False stops hard at the ends.</summary>
    [FromScene(Optional = true)]
    public bool Elastic { get; set; } = true;

    /// <summary>Goes on after the finger has let go.</summary>
    [FromScene(Optional = true)]
    public bool Glides { get; set; } = true;

    /// <summary>Share of its speed that a glide has left after a second.</summary>
    [FromScene(Optional = true)]
    public float Glide { get; set; } = 0.06f;

    /// <summary>Units that a turn of the wheel moves.</summary>
    [FromScene(Optional = true)]
    public float WheelStep { get; set; } = 90;

    [FromScene(Optional = true)]
    public ScrollBar? HorizontalBar { get; set; }

    [FromScene(Optional = true)]
    public ScrollBar? VerticalBar { get; set; }

    /// <summary>The content moved: its normalized position.</summary>
    [FromScene(Optional = true)]
    public ControlEvent<Vector2> Scrolled { get; } = new();

    public ControlEvent<PointerEvent> DragBegan { get; } = new();

    [FromScene(Optional = true)]
    public ControlEvent<PointerEvent> DragEnded { get; } = new();

    public bool IsDragging { get; private set; }

    /// <summary>Units per second.</summary>
    public Vector2 Speed { get => _speed; set => _speed = value; }

    public RectTransform View => Viewport ?? Rect;

    /// <summary>How much larger the content is than the viewport.</summary>
    public Vector2 Room => Content == null ? Vector2.Zero : Vector2.Max(Vector2.Zero, Content.Size - View.Size);

    /// <summary>0 is the left end, 1 the right one. Past the ends it leaves that range.</summary>
    public float HorizontalPosition { get => Normalized().X; set => MoveTo(0, value); }

    /// <summary>1 is the top, 0 the bottom: the reverse of a list scroller.</summary>
    public float VerticalPosition { get => Normalized().Y; set => MoveTo(1, value); }

    public void StopMovement() => _speed = Vector2.Zero;

    public virtual void OnPointerPress(PointerEvent pointer) => StopMovement();

    public bool TakesDrag(Vector2 way) => (Horizontal && Vertical) || (MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical);

    public virtual void OnDragBegin(PointerEvent pointer)
    {
        if (Content == null)
        {
            return;
        }

        IsDragging = true;
        _speed = Vector2.Zero;
        _start = _last = Content.AnchoredPosition;
        _grabbed = pointer.In(View);
        DragBegan.Raise(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || Content == null)
        {
            return;
        }

        var goal = _start + pointer.In(View) - _grabbed;
        var over = Overhang(goal);
        if (over != Vector2.Zero)
        {
            var view = View.Size;
            goal += over - (Elastic ? new Vector2(Give(over.X, view.X), Give(over.Y, view.Y)) : Vector2.Zero);
        }

        Place(goal);
    }

    public virtual void OnDragEnd(PointerEvent pointer)
    {
        if (!IsDragging)
        {
            return;
        }

        IsDragging = false;
        DragEnded.Raise(pointer);
    }

    public virtual void OnScrollWheel(PointerEvent pointer)
    {
        if (Content == null)
        {
            return;
        }

        var turn = pointer.Scroll * WheelStep;
        if (Vertical && !Horizontal)
        {
            turn = new Vector2(0, -turn.Y);
        }
        else
        {
            // A plain wheel moves a sideways view too.
            turn = new Vector2(turn.X != 0 ? -turn.X : turn.Y, Vertical ? -turn.Y : 0);
        }

        StopMovement();
        var goal = Content.AnchoredPosition + turn;
        Place(goal + Overhang(goal));
    }

    /// <summary>The viewport changed its size.</summary>
    internal event Action? ViewResized;

    /// <summary>Shifts the content without affecting a running drag.</summary>
    internal void Shift(Vector2 way)
    {
        Content!.AnchoredPosition += way;
        _start += way;
        _last += way;
    }

    protected internal override void OnRectChanged() => ViewResized?.Invoke();

    protected override void OnEnable()
    {
        VerticalBar?.Changed.Add(FollowVerticalBar);
        HorizontalBar?.Changed.Add(FollowHorizontalBar);
        _shown = new Vector2(float.NaN);
    }

    protected override void OnDisable()
    {
        IsDragging = false;
        _speed = Vector2.Zero;
        VerticalBar?.Changed.Remove(FollowVerticalBar);
        HorizontalBar?.Changed.Remove(FollowHorizontalBar);
    }

    protected override void OnDestroy()
    {
        Scrolled.End();
        DragBegan.End();
        DragEnded.End();
    }

    protected internal override void OnLateUpdate()
    {
        if (Content == null)
        {
            return;
        }

        var delta = GameTime.RealDelta;
        if (IsDragging)
        {
            Measure(delta);
        }
        else
        {
            Rest(delta);
        }

        if (_shown != Content.AnchoredPosition + Room)
        {
            _shown = Content.AnchoredPosition + Room;
            ShowBars();
            Scrolled.Raise(Normalized());
        }
    }

    /// <summary>What has to be added to a place of the content so that no gap shows.</summary>
    internal Vector2 Overhang(Vector2 place)
    {
        var (low, high) = Limits();
        return Vector2.Clamp(place, low, high) - place;
    }

    internal void Place(Vector2 place)
    {
        var old = Content!.AnchoredPosition;
        Content.AnchoredPosition = new Vector2(Horizontal ? place.X : old.X, Vertical ? place.Y : old.Y);
    }

    // The finger moves a pulled content less and less.
    private static float Give(float over, float view)
    {
        var share = MathF.Abs(over) * 0.7f / MathF.Max(1, view);
        return MathF.CopySign((1 - 1 / (share + 1)) * view, over);
    }

    private void Measure(float delta)
    {
        if (delta > 0)
        {
            var speed = (Content!.AnchoredPosition - _last) / delta;
            _speed = Vector2.Lerp(_speed, speed, MathF.Min(1, delta * 14));
            _last = Content.AnchoredPosition;
        }
    }

    private void Rest(float delta)
    {
        var place = Content!.AnchoredPosition;
        var over = Overhang(place);
        if (over == Vector2.Zero && _speed == Vector2.Zero)
        {
            return;
        }

        place = new Vector2(RestAxis(place.X, over.X, ref _speed.X, delta), RestAxis(place.Y, over.Y, ref _speed.Y, delta));
        Place(place);
    }

    private float RestAxis(float place, float over, ref float speed, float delta)
    {
        if (over != 0)
        {
            if (!Elastic || (MathF.Abs(over) < 0.1f && MathF.Abs(speed) < SlowestSpeed))
            {
                speed = 0;
                return place + over;
            }

            return Spring.Step(place, place + over, ref speed, SpringSeconds, delta);
        }

        if (!Glides || MathF.Abs(speed) < SlowestSpeed)
        {
            speed = 0;
            return place;
        }

        speed *= MathF.Pow(Glide, delta);
        return place + speed * delta;
    }
}
