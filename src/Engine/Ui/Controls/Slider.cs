/*
 * Turns presses, drags and keys into a number between two limits and shows it by moving anchors.
 * The pointer's place becomes a Share, Share sets Value, and Value limits, redraws and raises
 * Changed in that order. The stored _value can lie outside the limits after loading or once Min or
 * Max has changed, so it is read through Value or Limit. Show does nothing before waking; OnWake
 * makes the first drawing.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Sets a number by dragging. The release is reported wherever the finger is by then.</summary>
public class Slider : ValueControl<float>, IDragBegin, IDrag, IFocusKeys
{
    private float _value;
    private float _min;
    private float _max = 1;
    private bool _whole;

    [FromScene(Optional = true)]
    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Show();
        }
    }

    [FromScene(Optional = true)]
    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Show();
        }
    }

    /// <summary>Steps from one whole number to the next.</summary>
    [FromScene(Optional = true)]
    public bool WholeNumbers { get => _whole; set => _whole = value; }

    [FromScene(Optional = true)]
    public bool Vertical { get; set; }

    /// <summary>Stretched from the start to the value by its anchors.</summary>
    [FromScene(Optional = true)]
    public RectTransform? Fill { get; set; }

    /// <summary>Moved to the value by its anchors.</summary>
    [FromScene(Optional = true)]
    public RectTransform? Handle { get; set; }

    [FromScene(Optional = true)]
    public float Value
    {
        get => Limit(_value);
        set
        {
            // Kept unlimited, because Min and Max may not be loaded yet: a 5 read before its Max
            // of 10 would otherwise be cut to the default 1.
            if (IsLoading)
            {
                _value = value;
            }
            else if (Limit(value) != _value)
            {
                _value = Limit(value);
                Show();
                Changed.Raise(_value);
            }
        }
    }

    /// <summary>The value from 0 to 1.</summary>
    public float Share
    {
        // From 10 to 20 a value of 15 is 0.5. An empty range gives 0 instead of a division by
        // zero.
        get => _max > _min ? (Value - _min) / (_max - _min) : 0;
        set => Value = _min + (_max - _min) * Math.Clamp(value, 0, 1);
    }

    protected override float Current => Value;

    public override void SetSilently(float value)
    {
        _value = Limit(value);
        Show();
    }

    public override void OnPointerPress(PointerEvent pointer)
    {
        base.OnPointerPress(pointer);
        Follow(pointer);
    }

    public void OnDragBegin(PointerEvent pointer) => Follow(pointer);

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public bool OnFocusKey(Key key)
    {
        // Takes the part of the direction along the slider. A key across it gives 0 and is
        // returned as not handled.
        var direction = KeyboardFocus.DirectionOf(key)[Vertical ? 1 : 0];
        if (direction == 0)
        {
            return false;
        }

        // Reported like a short drag, since screens save a slider's value when it is released.
        var step = (_max - _min) / 20;
        var pointer = new PointerEvent { Time = GameTime.RealNow };
        Pressed.Raise(pointer);
        // A small step would be lost in rounding: whole numbers from 0 to 8 give 0.4, and 3.4
        // rounds back to 3. From 0 to 100 the step is 5.
        Value += direction * (_whole && step < 2 ? 1 : step);
        Released.Raise(pointer);
        return true;
    }

    protected override void OnWake()
    {
        Springy = false;
        base.OnWake();
        _value = Limit(_value);
        Show();
    }

    private float Limit(float value)
    {
        // Clamp throws when its limits are crossed, as they are while Min is already 5 and Max
        // still 1; the upper limit is then Min.
        value = Math.Clamp(value, _min, MathF.Max(_min, _max));
        return _whole ? MathF.Round(value) : value;
    }

    private void Follow(PointerEvent pointer)
    {
        if (!CanAct)
        {
            return;
        }

        var track = Handle?.Parent as RectTransform ?? Rect;
        var area = track.Area;
        var at = pointer.In(track);
        // A finger beyond the track gives less than 0 or more than 1, which Share clamps.
        Share = Vertical ? (at.Y - area.Y) / MathF.Max(1, area.Height) : (at.X - area.X) / MathF.Max(1, area.Width);
    }

    private void Show()
    {
        if (!HasWoken)
        {
            return;
        }

        var share = Share;
        if (Fill != null)
        {
            Fill.AnchorMax = Vertical ? Fill.AnchorMax with { Y = share } : Fill.AnchorMax with { X = share };
        }

        if (Handle != null)
        {
            Handle.AnchorMin = Vertical ? new Vector2(Handle.AnchorMin.X, share) : new Vector2(share, Handle.AnchorMin.Y);
            Handle.AnchorMax = Vertical ? new Vector2(Handle.AnchorMax.X, share) : new Vector2(share, Handle.AnchorMax.Y);
        }
    }
}
