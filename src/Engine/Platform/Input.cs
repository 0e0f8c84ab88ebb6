using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// What the player does, frame by frame. The window adds events, tests may add their own;
/// each is seen in exactly one frame, also when nothing else of its finger or key is.
/// </summary>
public static class Input
{
    /// <summary>Fingers have numbers below this one.</summary>
    public const int MostFingers = 32;

    private static readonly List<InputEvent> Waiting = [];
    private static readonly List<InputEvent> Now = [];
    private static readonly List<Touch> FrameTouches = [];
    private static readonly HashSet<Key> Held = [];
    private static readonly Vector2?[] Fingers = new Vector2?[MostFingers];
    private static int _frame = -1;
    private static uint _ignored;
    private static bool _isSecondaryDown;

    /// <summary>When off, only the first finger counts until it is lifted.</summary>
    public static bool MultiTouch { get; set; } = true;

    /// <summary>The mouse pointer is hidden while nobody moves it.</summary>
    public static bool HidesRestingPointer { get; set; }

    /// <summary>Dots per inch of the screen, by which the way of a finger is measured. Whoever owns the window keeps it up to date.</summary>
    public static float DotsPerInch { get; set; } = 96;

    /// <summary>The events of this frame, in the order in which they happened.</summary>
    public static IReadOnlyList<InputEvent> Events
    {
        get
        {
            Advance();
            return Now;
        }
    }

    /// <summary>The fingers of this frame. One that came and went within the frame has an entry for each.</summary>
    public static IReadOnlyList<Touch> Touches
    {
        get
        {
            Advance();
            return FrameTouches;
        }
    }

    public static void Add(in InputEvent input)
    {
        if (input.Kind is InputKind.PointerDown or InputKind.PointerUp or InputKind.PointerMove or InputKind.PointerCancel or InputKind.PointerHeld && (uint)input.Finger >= MostFingers)
        {
            return;
        }

        Waiting.Add(input);
    }

    /// <summary>Whether the key in this place is held at the end of what happened up to this frame.</summary>
    public static bool IsDown(Key key)
    {
        Advance();
        return Held.Contains(key);
    }

    public static bool WentDown(Key key) => Happened(InputKind.KeyDown, key);

    public static bool WentUp(Key key) => Happened(InputKind.KeyUp, key);

    /// <summary>Forgets every held key and finger.</summary>
    public static void Reset()
    {
        Waiting.Clear();
        Now.Clear();
        FrameTouches.Clear();
        Held.Clear();
        Array.Clear(Fingers);
        _frame = -1;
        _ignored = 0;
        _isSecondaryDown = false;
        MultiTouch = true;
        HidesRestingPointer = false;
    }

    private static bool Happened(InputKind kind, Key key)
    {
        Advance();
        foreach (var input in Now)
        {
            if (input.Kind == kind && input.Place == key && !input.IsRepeat)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Takes what has come in since the last frame, once a frame.</summary>
    private static void Advance()
    {
        if (_frame == GameTime.Frame)
        {
            return;
        }

        _frame = GameTime.Frame;
        Now.Clear();
        FrameTouches.Clear();
        foreach (var input in Waiting)
        {
            if (input.Kind == InputKind.FocusLost)
            {
                LetGo(input.Time);
            }
            else if (Take(in input))
            {
                Now.Add(input);
            }
        }

        Waiting.Clear();
        for (var finger = 0; finger < MostFingers; finger++)
        {
            if (Fingers[finger] is { } position && !HasTouch(finger))
            {
                FrameTouches.Add(new Touch(finger, TouchPhase.Stationary, position, GameTime.RealNow));
            }
        }
    }

    /// <summary>Ends everything that is held, because its release would never arrive.</summary>
    private static void LetGo(double time)
    {
        _ignored = 0;
        for (var finger = 0; finger < MostFingers; finger++)
        {
            if (Fingers[finger] is { } position)
            {
                End(new InputEvent(InputKind.PointerCancel, time) { Finger = finger, Position = position, IsLost = true });
            }
        }

        if (_isSecondaryDown)
        {
            End(new InputEvent(InputKind.SecondaryUp, time));
        }

        foreach (var key in Held)
        {
            End(new InputEvent(InputKind.KeyUp, time) { Key = key, IsLost = true });
        }

        static void End(in InputEvent input)
        {
            Take(in input);
            Now.Add(input);
        }
    }

    private static bool IsAnotherDown(int finger)
    {
        for (var other = 0; other < MostFingers; other++)
        {
            if (other != finger && Fingers[other] != null)
            {
                return true;
            }
        }

        return false;
    }

    private static bool HasTouch(int finger)
    {
        foreach (var touch in FrameTouches)
        {
            if (touch.Finger == finger)
            {
                return true;
            }
        }

        return false;
    }

    private static bool Take(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.KeyDown:
                Held.Add(input.Place);
                return true;
            case InputKind.KeyUp:
                Held.Remove(input.Place);
                return true;
            case InputKind.SecondaryDown or InputKind.SecondaryUp:
                _isSecondaryDown = input.Kind == InputKind.SecondaryDown;
                return true;
            case InputKind.PointerDown:
                if (!MultiTouch && IsAnotherDown(input.Finger))
                {
                    _ignored |= 1u << input.Finger;
                    return false;
                }

                Touched(in input, TouchPhase.Began, input.Position);
                return true;
            case InputKind.PointerHeld:
                Fingers[input.Finger] = input.Position;
                return true;
            case InputKind.PointerMove:
                if ((_ignored >> input.Finger & 1) != 0)
                {
                    return false;
                }

                if (Fingers[input.Finger] != null)
                {
                    Touched(in input, TouchPhase.Moved, input.Position);
                }

                return true;
            case InputKind.PointerUp or InputKind.PointerCancel:
                if ((_ignored >> input.Finger & 1) != 0)
                {
                    _ignored &= ~(1u << input.Finger);
                    return false;
                }

                Touched(in input, input.Kind == InputKind.PointerUp ? TouchPhase.Ended : TouchPhase.Cancelled, null);
                return true;
            default:
                return true;
        }
    }

    private static void Touched(in InputEvent input, TouchPhase phase, Vector2? stays)
    {
        Fingers[input.Finger] = stays;
        var last = FrameTouches.Count - 1;
        var touch = new Touch(input.Finger, phase, input.Position, input.Time);
        if (phase == TouchPhase.Moved && last >= 0 && FrameTouches[last] is { Phase: TouchPhase.Moved } moved && moved.Finger == input.Finger)
        {
            FrameTouches[last] = touch;
        }
        else
        {
            FrameTouches.Add(touch);
        }
    }
}
