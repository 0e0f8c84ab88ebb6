using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Turns a quick horizontal drag into a swipe to the left or right.</summary>
public sealed class ZRNHeroInformationMedalViewSwipeChecker : Component, IDragBegin, IDrag, IDragEnd
{
    /// <summary>The least travel, in screen pixels.</summary>
    [FromScene(Optional = true)] private float _scrollLengthThreshold = 80;

    /// <summary>The longest time in motion, in seconds.</summary>
    [FromScene(Optional = true)] private float _scrollTimeThreshold = 0.3f;
    private Vector2 _startPosition;
    private float _deltaTime;
    private long _countedFrame;

    /// <summary>Gets true for a swipe to the right.</summary>
    public Action<bool>? OnDragged { get; set; }

    public void OnDragBegin(PointerEvent pointer)
    {
        _startPosition = pointer.PressPosition;
        _deltaTime = 0;
        _countedFrame = GameTime.Frame;
    }

    public void OnDrag(PointerEvent pointer)
    {
        // A mouse reports many moves a frame; each frame counts once.
        if (_countedFrame != GameTime.Frame)
        {
            _countedFrame = GameTime.Frame;
            _deltaTime += GameTime.Delta;
        }
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        var travel = pointer.Position.X - _startPosition.X;
        if (_deltaTime <= _scrollTimeThreshold && Math.Abs(travel) >= _scrollLengthThreshold)
        {
            OnDragged?.Invoke(travel > 0);
        }
    }
}
