/*
 * Keeps a scroll position and a handle length as shares of the track, and draws both through the
 * handle's anchors. A press notes its hold in _grabbedAt, then goes through Follow to Value as
 * drags do; Value redraws before it raises Changed. Show starts the handle at _value * (1 - _size)
 * and Follow inverts that formula, so the two must change together.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Shows and sets how far something is scrolled: 1 is the top or the right end.</summary>
public class ScrollBar : ValueControl<float>, IDragBegin, IDrag
{
    private float _value;
    private float _size = 0.2f;
    private float _grabbedAt;

    [FromScene(Optional = true)]
    public RectTransform? Handle { get; set; }

    [FromScene(Optional = true)]
    public bool Vertical { get; set; } = true;

    /// <summary>Length of the handle, 0 to 1 of the track.</summary>
    [FromScene(Optional = true)]
    public float Size
    {
        get => _size;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_size != value)
            {
                _size = value;
                Show();
            }
        }
    }

    [FromScene(Optional = true)]
    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_value != value)
            {
                SetSilently(value);
                Changed.Raise(value);
            }
        }
    }

    protected override float Current => _value;

    public override void SetSilently(float value)
    {
        _value = Math.Clamp(value, 0, 1);
        Show();
    }

    public override void OnPointerPress(PointerEvent pointer)
    {
        base.OnPointerPress(pointer);
        if (!CanAct || Handle == null)
        {
            return;
        }

        // A press beside the handle brings its middle there; one on it takes hold where it is.
        var at = ShareAt(pointer);
        var start = _value * (1 - _size);
        // With size 0.2 and value 0.5 the handle covers 0.4 to 0.6. A press at 0.45 holds it 0.05
        // from its start and the value stays; a press at 0.9 holds it at 0.1, and Follow sets (0.9
        // - 0.1) / 0.8 = 1.
        _grabbedAt = at >= start && at <= start + _size ? at - start : _size / 2;
        Follow(pointer);
    }

    public void OnDragBegin(PointerEvent pointer) => Follow(pointer);

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected override void OnWake()
    {
        Springy = false;
        base.OnWake();
        Show();
    }

    private void Follow(PointerEvent pointer)
    {
        // A handle as long as the track has nowhere to go, and the division below would be by
        // zero.
        if (CanAct && _size < 1)
        {
            Value = (ShareAt(pointer) - _grabbedAt) / (1 - _size);
        }
    }

    private float ShareAt(PointerEvent pointer)
    {
        // Measured on the handle's parent, since that is what its anchors refer to.
        var track = Handle?.Parent as RectTransform ?? Rect;
        var area = track.Area;
        var at = pointer.In(track);
        return Vertical ? (at.Y - area.Y) / MathF.Max(1, area.Height) : (at.X - area.X) / MathF.Max(1, area.Width);
    }

    private void Show()
    {
        if (Handle == null || !HasWoken)
        {
            return;
        }

        // Where everything is in view the bar would only be in the way.
        Rect.Fade = _size < 1 ? 1 : 0;
        var start = _value * (1 - _size);
        Handle.AnchorMin = Vertical ? new Vector2(0, start) : new Vector2(start, 0);
        Handle.AnchorMax = Vertical ? new Vector2(1, start + _size) : new Vector2(start + _size, 1);
    }
}
