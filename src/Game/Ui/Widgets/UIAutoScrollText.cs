/*
 * Moves texts that are wider than their room, in two ways. UIAutoScrollText compares widths in
 * each update and drives the position of a ScrollArea, with padding as wide as the view on both
 * sides so that the text can run in and out completely. TextScroller moves its own transform
 * through a cycle of states, and measures only in UpdateScrollState, on the first frame and when
 * its rectangle changes.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets a text that is too wide run through its view, round and round.</summary>
public partial class UIAutoScrollText : Component
{
    [FromScene(Optional = true)] private LayoutGroup? _content;
    [FromScene] private UITextPro _text;
    [FromScene(Optional = true)] private float _scrollSpeed = 10;
    [FromScene(Optional = true)] private float _scrollWaitSecond = 1;
    private ScrollArea? _scrollView;

    /// <summary>
    /// Seconds left before the text runs. It counts down only while the text is too wide, and
    /// ResetScrollPosition refills it.
    /// </summary>
    public float waitTime { get; set; } = 100;

    public UITextPro Text => _text;

    protected virtual float SpeedFactor => 1;

    public void ResetScrollPosition()
    {
        waitTime = _scrollWaitSecond;
        if (_scrollView != null)
        {
            _scrollView.HorizontalPosition = 0;
        }
    }

    protected override void OnFirstFrame()
    {
        _scrollView = Get<ScrollArea>();
        ResetScrollPosition();
    }

    protected override void OnUpdate()
    {
        if (_scrollView == null)
        {
            return;
        }

        var view = _scrollView.Rect.Width;
        var text = _text.RichText.Rect.Width;
        var isTooWide = view < text;
        SetPadding(isTooWide ? MathF.Truncate(view) : 0);
        if (!isTooWide)
        {
            _scrollView.HorizontalPosition = 0;
        }
        else if (waitTime > 0)
        {
            waitTime -= GameTime.Delta;
            // Holds the text's start at the view's left edge. Padding makes the scrollable range
            // view + text: with 100 and 150, the position 100 / 250 = 0.4 skips just the left
            // padding.
            _scrollView.HorizontalPosition = view / (view + text);
        }
        else
        {
            // Dividing by the range turns units per second into a share: speed 10 over a range of
            // 250 moves 0.04 a second.
            var position = _scrollView.HorizontalPosition + _scrollSpeed * SpeedFactor / (view + text) * GameTime.Delta;
            // At 0 only the left padding is in view, so the text enters from the right, without a
            // new wait.
            _scrollView.HorizontalPosition = position > 1 ? 0 : position;
        }
    }

    private void SetPadding(float sides)
    {
        if (_content != null && _content.Padding.X != sides)
        {
            // Left, bottom, right, top.
            _content.Padding = new Vector4(sides, _content.Padding.Y, sides, _content.Padding.W);
        }
    }
}

/// <summary>Slides a text that is too wide to its end, waits, and starts over.</summary>
public sealed class TextScroller : Component
{
    [FromScene(Optional = true)] private float _width;
    [FromScene(Optional = true)] private float _speed = 40;
    [FromScene(Optional = true)] private float _wait = 1;
    private UIText? _targetText;
    private Vector3 _startPos;
    private float _overWidth;
    private float _moveLength;
    private float _centeringOffset;
    private float _waitTimer;
    private State _state = State.NotMove;

    public enum State
    {
        StartWait,
        Moving,
        EndWait,
        NotMove,
    }

    /// <summary>Measures the text again and starts over.</summary>
    public void UpdateScrollState()
    {
        _state = State.NotMove;
        // OnRectChanged may come before the first frame, when _startPos is not yet known and would
        // move the text to zero.
        if (_targetText == null)
        {
            return;
        }

        _waitTimer = _moveLength = 0;
        Transform.LocalPosition = _startPos;
        if (_targetText.PreferredWidth > _width)
        {
            _state = State.StartWait;
            _overWidth = _targetText.PreferredWidth - _width;
            // A centred text overflows equally on both sides. With 100 too much, the offset of 50
            // makes it slide from +50 to -50, from its start to its end.
            _centeringOffset = _targetText.Align == TextAlign.Center ? _overWidth / 2 : 0;
        }
    }

    protected override void OnFirstFrame()
    {
        _targetText = Get<UIText>();
        // Must be read before UpdateScrollState, which writes it back to the transform.
        _startPos = Transform.LocalPosition;
        UpdateScrollState();
    }

    protected override void OnRectChanged() => UpdateScrollState();

    protected override void OnUpdate()
    {
        switch (_state)
        {
            // The guard itself advances the timer, and is evaluated only in this state; until the
            // wait is over nothing else happens.
            case State.StartWait when (_waitTimer += GameTime.Delta) >= _wait:
                (_state, _waitTimer, _moveLength) = (State.Moving, 0, 0);
                break;
            case State.Moving:
                _moveLength += _speed * GameTime.Delta;
                // Stops exactly at the text's end, however long the frame was.
                if (_moveLength > _overWidth)
                {
                    (_state, _moveLength) = (State.EndWait, _overWidth);
                }

                Place(_moveLength);
                break;
            case State.EndWait when (_waitTimer += GameTime.Delta) >= _wait:
                (_state, _waitTimer) = (State.StartWait, 0);
                Place(0);
                break;
        }
    }

    private void Place(float moved) => Transform.LocalPosition = _startPos + new Vector3(_centeringOffset - moved, 0, 0);
}
