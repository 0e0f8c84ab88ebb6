using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Recognises pan, pinch and rotation on the area behind the controls: from fingers, from the mouse (drag, wheel, and for turning
/// a drag with the right button or Shift with the wheel) and from keys. It lives in its scene, so its handlers end with it.
/// </summary>
public sealed class GestureKit : Component, IPointerPress, IPointerRelease, IDrag, IScrollWheel
{
    /// <summary>Pans count in units that do not depend on the window's size.</summary>
    private const float UnitsPerScreenHeight = 5000;

    private const float MinimumPanInches = 0.5f / 2.54f;
    private const float PinchPerTurn = 0.4f;
    private const float DegreesPerTurn = 15;
    private const float DegreesPerScreenHeight = 270;
    private const float KeyPanSpeed = 1500;
    private const float KeyTurnsPerSecond = 6;

    private readonly Dictionary<int, Vector2> _fingers = [];
    private float _firstSpan;
    private bool _isPanning;
    private bool _wasMultiTouch;

    /// <summary>Where the mouse was last, while its right button is held.</summary>
    private float? _turnsFrom;

    /// <summary>The way since the last event, Y upwards.</summary>
    public event Action<Vector2>? Pan;

    /// <summary>The change of the fingers' distance, as a share of their distance when the pinch began.</summary>
    public event Action<float>? Pinch;

    /// <summary>Degrees since the last event, clockwise.</summary>
    public event Action<float>? Rotation;

    /// <summary>Gets the drags while <see cref="Pan"/> has no handler.</summary>
    public Action<Vector2>? UnusedPan { get; set; }

    public Action<float>? UnusedPinch { get; set; }

    private Vector2 Span => _fingers.Values.Last() - _fingers.Values.First();

    public static float Axis(Key less, Key more) => (Input.IsDown(more) ? 1 : 0) - (Input.IsDown(less) ? 1 : 0);

    public void OnPointerPress(PointerEvent pointer)
    {
        _fingers[pointer.Finger] = pointer.Position;
        _firstSpan = Span.Length();
    }

    public void OnPointerRelease(PointerEvent pointer)
    {
        _fingers.Remove(pointer.Finger);
        _isPanning &= _fingers.Count > 0;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_fingers.Count > 2 || !_fingers.TryGetValue(pointer.Finger, out var last))
        {
            return;
        }

        var before = Span;
        _fingers[pointer.Finger] = pointer.Position;
        _isPanning |= Vector2.Distance(pointer.Position, pointer.PressPosition) >= MinimumPanInches * Input.DotsPerInch;
        if (_isPanning)
        {
            (Pan ?? UnusedPan)?.Invoke((pointer.Position - last) / _fingers.Count * UnitsPerScreenHeight / Canvas.ScreenSize.Y);
        }

        if (_fingers.Count == 2 && _firstSpan > 0)
        {
            var now = Span;
            (Pinch ?? UnusedPinch)?.Invoke((now.Length() - before.Length()) / _firstSpan);
            Rotation?.Invoke(float.RadiansToDegrees(MathF.Atan2(before.Y * now.X - before.X * now.Y, Vector2.Dot(before, now))));
        }
    }

    public void OnScrollWheel(PointerEvent pointer)
    {
        // Some systems report the wheel as horizontal while Shift is held.
        if (Input.IsDown(Key.LeftShift) || Input.IsDown(Key.RightShift))
        {
            Rotation?.Invoke((pointer.Scroll.X + pointer.Scroll.Y) * DegreesPerTurn);
        }
        else
        {
            (Pinch ?? UnusedPinch)?.Invoke(pointer.Scroll.Y * PinchPerTurn);
        }
    }

    protected override void OnEnable() => (_wasMultiTouch, Input.MultiTouch) = (Input.MultiTouch, true);

    protected override void OnDisable() => Input.MultiTouch = _wasMultiTouch;

    protected override void OnUpdate()
    {
        for (var i = 0; i < Input.Events.Count; i++)
        {
            TurnByRightButton(Input.Events[i]);
        }

        var (pan, turn, pinch) = (new Vector2(Axis(Key.J, Key.L), Axis(Key.K, Key.I)), Axis(Key.O, Key.U), Axis(Key.N, Key.M));
        if (pan != default)
        {
            Pan?.Invoke(pan * KeyPanSpeed * GameTime.Delta);
        }

        if (turn != 0)
        {
            Rotation?.Invoke(turn * KeyTurnsPerSecond * DegreesPerTurn * GameTime.Delta);
        }

        if (pinch != 0)
        {
            Pinch?.Invoke(pinch * KeyTurnsPerSecond * PinchPerTurn * GameTime.Delta);
        }
    }

    /// <summary>The side that faces the player follows the mouse.</summary>
    private void TurnByRightButton(in InputEvent input)
    {
        var x = input.Position.X;
        if (input.Kind == InputKind.SecondaryDown)
        {
            _turnsFrom = x;
        }
        else if (input.Kind == InputKind.SecondaryUp)
        {
            _turnsFrom = null;
        }
        else if (input is { Kind: InputKind.PointerMove, Finger: 0 } && _turnsFrom is { } last)
        {
            _turnsFrom = x;
            Rotation?.Invoke((last - x) * DegreesPerScreenHeight / Canvas.ScreenSize.Y);
        }
    }
}
