using Tempolane.Engine;

namespace Vay;

/// <summary>Put on a list's viewport. Reports a fresh turn of the wheel against an end: the mouse's way to pull the list.</summary>
public sealed partial class WheelAtEnds : Component, IScrollWheel
{
    private const double PauseSeconds = 0.5;

    [FromScene] private ListScroller _scroller;

    private double _lastPush = double.NegativeInfinity;

    public Action? PushedAtTop { get; set; }
    public Action? PushedAtEnd { get; set; }

    public void OnScrollWheel(PointerEvent pointer)
    {
        var position = _scroller.ScrollPosition;
        var isUp = pointer.Scroll.Y > 0;
        _scroller.ScrollArea!.OnScrollWheel(pointer);
        if (pointer.Scroll.Y == 0 || (isUp ? position > 0.5f : position < _scroller.ScrollSize - 0.5f))
        {
            return;
        }

        if (GameTime.RealNow - _lastPush > PauseSeconds)
        {
            (isUp ? PushedAtTop : PushedAtEnd)?.Invoke();
        }

        _lastPush = GameTime.RealNow;
    }
}
