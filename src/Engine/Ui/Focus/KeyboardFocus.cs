using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// The one keyboard focus of all screens. Arrows go to the nearest control within reach, Tab goes through all of them,
/// Enter presses. The focus shows only once a key was used, and returns to where it was when a dialog closes.
/// </summary>
public static partial class KeyboardFocus
{
    private const int FramesBetweenSearches = 6;
    private static readonly List<(Component Owner, Func<bool> Condition)> Suspensions = [];
    private static SceneObject? _current;
    private static PointerEvent? _press;
    private static int _searchedIn;

    /// <summary>The focused object, as of the last key or frame. None while the focus is hidden.</summary>
    public static SceneObject? Current => IsVisible ? _current.Alive() : null;

    /// <summary>True from the first navigation key until the next click or touch.</summary>
    public static bool IsVisible { get; private set; }

    /// <summary>The key that is handled now is held down and repeats.</summary>
    public static bool IsRepeat { get; private set; }

    /// <summary>The keys are somebody else's at the moment.</summary>
    public static bool IsSuspended => Suspensions.Exists(static suspension => suspension.Owner.IsAlive() && suspension.Condition());

    /// <summary>Leaves the keys to the owner while the condition holds, as a running song needs.</summary>
    public static void SuspendWhile(Component owner, Func<bool> condition)
    {
        Suspensions.Add((owner, condition));
        owner.Own(R3.Disposable.Create(() => Suspensions.Remove((owner, condition))));
    }

    /// <summary>A control took a key that moves the focus, which shows as after any other.</summary>
    internal static void Show() => IsVisible = true;

    /// <summary>The object to draw the ring around in this frame, if any.</summary>
    internal static SceneObject? Refresh()
    {
        var shown = FindShown();
        AwaitText(shown);
        return shown;
    }

    private static SceneObject? FindShown()
    {
        if (!IsVisible || IsSuspended)
        {
            return null;
        }

        var isSettled = IsSettled();
        if (HasArrival || (!isSettled && GameTime.Frame - _searchedIn >= FramesBetweenSearches))
        {
            _searchedIn = GameTime.Frame;
            Settle();
            isSettled = _current != null;
        }

        var focused = isSettled ? _current : null;
        var written = EventSystem.Written;
        Aim(written ?? focused);

        // Enter ends what is written, so the ring stands around nothing else meanwhile.
        return focused != null && (written == null || written == focused) && !FocusTargets.IsCover(focused) && FocusTargets.VisibleBox(focused) is { Width: > 1, Height: > 1 } ? focused : null;
    }

    /// <summary>A click or touch hides the focus. Enter presses the main control again.</summary>
    internal static void Hide()
    {
        Release(click: false);
        if (Current is { } left)
        {
            Places.LastOrDefault()?.Click(left);
        }

        IsVisible = false;
        (_current, _heir, _wanted) = (null, null, null);
        AimByPlayer(null);
    }

    /// <summary>The arrows go on from what was clicked last, also by whoever comes back to it.</summary>
    internal static void StartFrom(SceneObject clicked)
    {
        if (IsSuspended)
        {
            return;
        }

        Settle();
        if (_current != null)
        {
            Places[^1].Click(clicked);
        }
    }

    internal static void Reset()
    {
        _press = null;
        _awaiting = null;
        OnlyFields.Clear();
        Arriving.Clear();
        _enteredAt = double.NegativeInfinity;
        Places.Clear();
        Hide();
        Suspensions.Clear();
        _searchedIn = 0;
    }

    internal static void Handle(in InputEvent input)
    {
        if (TypeIntoFocused(input))
        {
            return;
        }

        var key = input.Key;
        if (input.Kind == InputKind.KeyUp && key == Key.Return)
        {
            Release(click: !input.IsLost);
        }

        // Number pads on screen take these as well.
        if (input.Kind == InputKind.KeyDown && key is (>= Key.D0 and <= Key.D9) or Key.Backspace && !IsSuspended)
        {
            Settle();
            _ = _current != null && OfferToHandlers(key);
        }

        var isOurs = key is Key.Left or Key.Right or Key.Up or Key.Down or Key.PageUp or Key.PageDown or Key.Tab || (key == Key.Return && !input.IsRepeat);
        if (input.Kind != InputKind.KeyDown || !isOurs || IsSuspended)
        {
            return;
        }

        IsRepeat = input.IsRepeat;
        var wasHidden = !IsVisible;
        IsVisible = true;
        Settle();
        if (key == Key.Return && IsTooEarly(_current, input.Time))
        {
            return;
        }

        var targets = FocusTargets.All();
        Notice(targets);
        targets.RemoveAll(FocusTargets.IsCover);
        if (_current == null)
        {
            if (InReadingOrder(targets).FirstOrDefault() is { } first)
            {
                Enter(first, NextStamp(), targets);
                Reveal(first);
            }
        }
        else if (key == Key.Return)
        {
            if (!OfferToHandlers(key))
            {
                Press(_current, input.Time);
            }
        }
        else if (key == Key.Tab || !OfferToHandlers(key))
        {
            if (wasHidden && Places[^1].Clicked is { } clicked && FocusTargets.IsWithinReach(clicked))
            {
                MoveTo(clicked);
            }

            if (key == Key.Tab)
            {
                Cycle(targets, input.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
            }
            else
            {
                Step(targets, key);
            }
        }

        if (key != Key.Return)
        {
            AimByPlayer(_current);
        }
    }

    private static bool OfferToHandlers(Key key)
    {
        for (var at = _current!.Transform; at != null; at = at.Parent)
        {
            foreach (var component in at.Object.Components)
            {
                // A scroll view takes keys only while it is the target itself; otherwise the focus scrolls it.
                if (component is IFocusKeys handler && component.IsActiveAndEnabled && (component is not ScrollArea || at.Object == _current) && handler.OnFocusKey(key))
                {
                    return true;
                }
            }
        }

        return false;
    }

    // Enter acts like a finger, so that controls spring, and holding it makes a long press.
    private static void Press(SceneObject target, double time)
    {
        Release(click: false);
        Reveal(target);
        if (target.Get<Control>() is null or Slider || FocusTargets.TouchPoint(target) is not { } point)
        {
            return;
        }

        _press = new PointerEvent { Position = point, PressPosition = point, Time = time, Over = target };
        EventSystem.Press(target, _press);
    }

    /// <summary>What is held by Enter may have been hidden or covered.</summary>
    internal static void EndLostHold()
    {
        if (_press is { IsHolding: true } && !FocusTargets.IsWithinReach(_press.Pressed))
        {
            _press.LetGo();
        }
    }

    private static void Release(bool click)
    {
        if (_press is not { } press)
        {
            return;
        }

        _press = null;
        press.Time = GameTime.RealNow;
        var target = press.Pressed;
        click &= FocusTargets.IsWithinReach(target);
        if (!click)
        {
            press.LetGo();
        }

        EventSystem.LetGo(press);
        if (click)
        {
            EventSystem.Send<IPointerClick>(target, press, static (handler, pointer) => handler.OnPointerClick(pointer));
        }
    }

    internal static Vector2 DirectionOf(Key key) => key switch
    {
        Key.Left => -Vector2.UnitX,
        Key.Right => Vector2.UnitX,
        Key.Up or Key.PageUp => Vector2.UnitY,
        Key.Down or Key.PageDown => -Vector2.UnitY,
        _ => Vector2.Zero,
    };
}
