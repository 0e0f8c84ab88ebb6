using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// The one keyboard focus of all screens. Arrows go to the nearest control within reach, Tab goes through all of them,
/// Enter presses. The focus shows only once a key was used, and returns to where it was when a dialog closes.
/// </summary>
public static partial class KeyboardFocus
{
    private const int FramesBetweenSearches = 6;
    private static readonly List<(SceneObject Target, string? Screen, int Stamp)> History = [];
    private static readonly List<(Component Owner, Func<bool> Condition)> Suspensions = [];
    private static string? _currentScreen;
    private static PointerEvent? _press;
    private static int _stamp;
    private static int _searchedIn;

    /// <summary>The default that appeared last and has not been within reach yet.</summary>
    private static DefaultFocus? _newDefault;

    /// <summary>A control that several screens share is the focused one only where the player went to it.</summary>
    private static SceneObject? _current
    {
        get => ScreenOf(field) == _currentScreen ? field : null;
        set => (field, _currentScreen) = (value, ScreenOf(value));
    }

    /// <summary>The focused object, as of the last key or frame.</summary>
    public static SceneObject? Current => _current.Alive();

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

    /// <summary>Moves the focus from code, without making it visible.</summary>
    public static void Set(SceneObject target)
    {
        var screen = ScreenOf(target);
        History.RemoveAll(entry => !entry.Target.IsAlive() || (entry.Target == target && entry.Screen == screen));
        History.Add((target, screen, NextStamp()));
        _lastStep = null;
        _current = target;
    }

    /// <summary>A control took a key that moves the focus, which shows as after any other.</summary>
    internal static void Show() => IsVisible = true;

    internal static int NextStamp() => ++_stamp;

    /// <summary>A new main control takes the focus as soon as it can be pressed, also from a control that stays.</summary>
    internal static void Announce(DefaultFocus mark) => _newDefault = mark;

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

        var isWithinReach = FocusTargets.IsWithinReach(_current);
        var isReplaced = _newDefault.Alive() is { IsActiveAndEnabled: true } mark && FocusTargets.IsWithinReach(mark.Object);
        if (isReplaced || (!isWithinReach && GameTime.Frame - _searchedIn >= FramesBetweenSearches))
        {
            _newDefault = isReplaced ? null : _newDefault;
            _searchedIn = GameTime.Frame;
            _current = Choose(FocusTargets.All());
            isWithinReach = _current != null;
        }

        Aim(EventSystem.Keyboard ?? (isWithinReach ? _current : null));
        return isWithinReach && !FocusTargets.IsCover(_current!) && FocusTargets.VisibleBox(_current!) is { Width: > 1, Height: > 1 } ? _current : null;
    }

    /// <summary>A click or touch hides the focus and lets it start from the default again.</summary>
    internal static void Hide()
    {
        Release(click: false);
        IsVisible = false;
        History.Clear();
        _lastStep = null;
        _current = null;
        AimByPlayer(null);
    }

    internal static void Reset()
    {
        _press = null;
        _awaiting = null;
        OnlyFields.Clear();
        _newDefault = null;
        _enteredAt = double.NegativeInfinity;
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

        var key = input.Key == Key.KeypadEnter ? Key.Return : input.Key;
        if (input.Kind == InputKind.KeyUp && key == Key.Return)
        {
            Release(click: !input.IsLost);
        }

        // Number pads on screen take these as well.
        if (input.Kind == InputKind.KeyDown && key is (>= Key.D0 and <= Key.D9) or Key.Backspace && !IsSuspended && Choose(FocusTargets.All()) is { } target)
        {
            _current = target;
            OfferToHandlers(key);
        }

        var isOurs = key is Key.Left or Key.Right or Key.Up or Key.Down or Key.PageUp or Key.PageDown or Key.Tab || (key == Key.Return && !input.IsRepeat);
        if (input.Kind != InputKind.KeyDown || !isOurs || IsSuspended)
        {
            return;
        }

        IsRepeat = input.IsRepeat;
        var targets = FocusTargets.All();
        _current = Choose(targets);
        targets.RemoveAll(FocusTargets.IsCover);
        IsVisible = true;
        if (key == Key.Return && IsTooEarly(_current, input.Time))
        {
            return;
        }

        if (_current == null)
        {
            if (InReadingOrder(targets).FirstOrDefault() is { } first)
            {
                MoveTo(first);
            }
        }
        else if (key == Key.Return)
        {
            if (!OfferToHandlers(key))
            {
                Press(_current, input.Time);
            }
        }
        else if (key == Key.Tab)
        {
            Cycle(targets, input.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        }
        else if (!OfferToHandlers(key))
        {
            Step(targets, key);
        }

        if (key != Key.Return)
        {
            AimByPlayer(_current);
        }
    }

    /// <summary>The newer of what the player focused last and the screen's default; else the only thing there is to press.</summary>
    private static SceneObject? Choose(List<SceneObject> targets)
    {
        var remembered = History.FindLast(entry => targets.Contains(entry.Target) && ScreenOf(entry.Target) == entry.Screen);
        var marked = targets.Select(target => target.Get<DefaultFocus>()).Where(mark => mark is { IsActiveAndEnabled: true }).MaxBy(mark => (mark!.Priority, mark.Stamp));
        if (marked != null && marked.Stamp > remembered.Stamp)
        {
            return marked.Object;
        }

        var controls = targets.FindAll(target => !FocusTargets.IsCover(target));
        return remembered.Target ?? (controls.Count == 1 ? controls[0] : controls.Count == 0 ? targets.LastOrDefault() : null);
    }

    private static string? ScreenOf(SceneObject? target) => target.Alive()?.GetInParents<ISharedControls>()?.Screen;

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
