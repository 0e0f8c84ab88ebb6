using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// A list of any length of which only the rows in view exist. It lays its rows into the content of a scroll view.
/// Positions count in units from the start: 0 is the top (or left end), <see cref="ScrollSize"/> the end.
/// </summary>
public sealed partial class ListScroller : Component
{
    private IListScrollerDelegate? _delegate;
    private bool _awaitsReload;
    private bool _isHorizontal;
    private Vector4 _padding;
    private float _spacing;
    private bool _loop;

    /// <summary>The scroll view that moves the rows: on this object or above it unless one is given.</summary>
    [FromScene(Optional = true)]
    public ScrollArea? ScrollArea { get; set; }

    [FromScene(Optional = true)]
    public bool IsHorizontal
    {
        get => _isHorizontal;
        set
        {
            _isHorizontal = value;
            if (_container != null)
            {
                HangContainer();
                Relay();
            }
        }
    }

    /// <summary>Left, bottom, right, top. May be negative: then the first row begins out of view.</summary>
    [FromScene(Optional = true)]
    public Vector4 Padding
    {
        get => _padding;
        set
        {
            if (_padding != value)
            {
                _padding = value;
                Relay();
            }
        }
    }

    /// <summary>Room between rows.</summary>
    [FromScene(Optional = true)]
    public float Spacing
    {
        get => _spacing;
        set
        {
            if (_spacing != value)
            {
                _spacing = value;
                Relay();
            }
        }
    }

    /// <summary>The end leads back to the start, when there are enough rows to fill the view.</summary>
    [FromScene(Optional = true)]
    public bool Loop
    {
        get => _loop;
        set
        {
            if (_loop != value)
            {
                _loop = value;
                Relay();
            }
        }
    }

    /// <summary>Where the rows come from. Setting it loads them within a frame, unless <see cref="ReloadData"/> is called before.</summary>
    public IListScrollerDelegate? Delegate
    {
        get => _delegate;
        set
        {
            _delegate = value;
            _awaitsReload = true;
        }
    }

    /// <summary>Called for each newly made row, before it is filled.</summary>
    public Action<ListScroller, ListScrollerCellView>? CellViewInstantiated { get; set; }

    /// <summary>Called for each row that is used again, before it is filled.</summary>
    public Action<ListScroller, ListScrollerCellView>? CellViewReused { get; set; }

    /// <summary>Called when a row came into view or left it.</summary>
    public Action<ListScrollerCellView>? CellViewVisibilityChanged { get; set; }

    /// <summary>Called with every movement: the scroller and its position.</summary>
    public Action<ListScroller, float>? ScrollerScrolled { get; set; }

    /// <summary>Called when the list starts to move and when it has come to rest.</summary>
    public Action<ListScroller, bool>? ScrollerScrollingChanged { get; set; }

    /// <summary>What the rows lie in: a spacer at child 0, then the rows in view.</summary>
    public RectTransform Container
    {
        get
        {
            SetUp();
            return _container!;
        }
    }

    // Behind the scroll view, which moves first.
    protected internal override int UpdateOrder => 100;

    /// <summary>Asks for all sizes again and shows the rows at a place: 0 is the start, 1 the end.</summary>
    public void ReloadData(float scrollPositionFactor = 0)
    {
        SetUp();
        _awaitsReload = false;
        StopJump();
        ScrollArea!.StopMovement();
        RecycleAll();
        ReadSizes();
        ScrollPosition = LoopStart + ScrollSize * Math.Clamp(scrollPositionFactor, 0, 1);
        ShowRows();
    }

    /// <summary>Reloads and stays where it was, as far as the new rows allow.</summary>
    public void ReloadKeepingPosition()
    {
        var position = ScrollPosition;
        ReloadData();
        ScrollPosition = position;
        ShowRows();
    }

    /// <summary>Tells the rows in view to show their data again.</summary>
    public void RefreshActiveCellViews()
    {
        for (var i = 0; i < _shown.Count; i++)
        {
            _shown[i].RefreshCellView();
        }
    }

    protected override void OnWake() => SetUp();

    protected internal override void OnFirstFrame()
    {
        if (_awaitsReload && _delegate != null)
        {
            ReloadData();
        }
    }

    protected override void OnDisable()
    {
        StopJump();
        SetScrolling(false);
    }

    protected internal override void OnLateUpdate()
    {
        if (_awaitsReload && _delegate != null)
        {
            ReloadData();
        }

        StepJump();
        Snap();
        KeepInLoop();
        var position = ScrollPosition;
        if (position != _shownPosition)
        {
            ShowRows();
        }

        if (position != _lastPosition)
        {
            _lastPosition = position;
            SetScrolling(true);
            ScrollerScrolled?.Invoke(this, position);
        }
        else if (!ScrollArea!.IsDragging && !IsJumping)
        {
            SetScrolling(false);
        }
    }

    private void ShowRowsNow()
    {
        StopJump();
        ShowRows();
        _shown.ForEach(row => LayoutPass.Rebuild(row.Rect));
    }

    /// <summary>The viewport changed its size.</summary>
    private void ViewResized()
    {
        var wasAtEnd = _reachedEnd;
        Relay();
        if (wasAtEnd && _copies == 1)
        {
            MoveTo(ScrollSize);
            ShowRows();
        }
    }
}
