/*
 * Adapts scroll areas for screens that need more than plain scrolling. The drag overrides let the
 * base class handle each event before passing it to a callback, so a callback sees the area after
 * its own reaction. The fixed-size variant inherits those callbacks and rewrites the bar sizes
 * late in each frame. A separate component compares content with viewport at intervals and
 * switches touch catching on the graphics it was given.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A scrolling area that tells others of its drags.</summary>
public class EventHookScrollRect : ScrollArea
{
    /// <summary>
    /// Assigning replaces the earlier handler; combine with += to keep both.
    /// </summary>
    public Action<PointerEvent>? onDrag { get; set; }

    public Action<PointerEvent>? onBeginDrag { get; set; }

    public Action<PointerEvent>? onEndDrag { get; set; }

    public override void OnDragBegin(PointerEvent pointer)
    {
        base.OnDragBegin(pointer);
        onBeginDrag?.Invoke(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        base.OnDrag(pointer);
        onDrag?.Invoke(pointer);
    }

    public override void OnDragEnd(PointerEvent pointer)
    {
        base.OnDragEnd(pointer);
        onEndDrag?.Invoke(pointer);
    }
}

/// <summary>Keeps the handles of its scroll bars at one size, however long the content is.</summary>
public sealed class ZRNFixedScrollBarSizeScrollRect : EventHookScrollRect
{
    [FromScene(Optional = true)] private float _horizontalScrollBarSize = 0.1f;
    [FromScene(Optional = true)] private float _verticalScrollBarSize = 0.1f;

    protected override void OnLateUpdate()
    {
        // The base update goes first, so a size it may set does not outlast this one.
        base.OnLateUpdate();
        if (HorizontalBar != null)
        {
            HorizontalBar.Size = _horizontalScrollBarSize;
        }

        if (VerticalBar != null)
        {
            VerticalBar.Size = _verticalScrollBarSize;
        }
    }
}

/// <summary>Lets a scrolling area catch touches only while there is something to scroll.</summary>
public sealed class ScrollAutoRaycastFlag : Component
{
    [FromScene(Optional = true)] private ScrollAxis _scrollAxis = ScrollAxis.Vertical;
    [FromScene] private RectTransform _viewportRt;
    [FromScene] private RectTransform _contentRt;
    [FromScene(Optional = true)] private Graphic? _viewportRaycast;
    [FromScene(Optional = true)] private Graphic? _contentRaycast;
    private int _refreshInterval = 60;

    public enum ScrollAxis
    {
        Horizontal,
        Vertical,
    }

    /// <summary>
    /// Spaces the checks about a second apart at the target rate. The lower bound of 1 keeps the
    /// modulo in OnUpdate from dividing by zero.
    /// </summary>
    protected override void OnWake() => _refreshInterval = Math.Max(1, GameTime.TargetFrameRate);

    protected override void OnUpdate()
    {
        if (GameTime.Frame % _refreshInterval != 0)
        {
            return;
        }

        var over = _contentRt.Size - _viewportRt.Size;
        // Content that just fits does not scroll: 500 against 500 gives 0 and turns touches off,
        // 501 turns them on.
        var isBigger = (_scrollAxis == ScrollAxis.Horizontal ? over.X : over.Y) > 0;
        if (_viewportRaycast != null)
        {
            _viewportRaycast.TakesTouches = isBigger;
        }

        if (_contentRaycast != null)
        {
            _contentRaycast.TakesTouches = isBigger;
        }
    }
}
