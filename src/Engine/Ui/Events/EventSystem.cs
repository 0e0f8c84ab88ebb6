using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// Turns the player's input into events for the objects under each finger, in the frame's first step.
/// </summary>
public static class EventSystem
{
    // Fingers tremble: a press counts as a drag only after this share of the window's height.
    private const float DragShare = 0.011f;
    private static readonly List<PointerEvent> Pointers = [];
    private static readonly List<SceneObject> Hovered = [];
    private static readonly List<SceneObject> NowHovered = [];
    private static SceneObject? _keyboard;

    /// <summary>Every key that no text field used up, Escape included.</summary>
    public static event Action<InputEvent>? KeyInput;

    /// <summary>Escape, once a press: the back key.</summary>
    public static event Action? BackPressed;

    /// <summary>The object that receives keys and text.</summary>
    public static SceneObject? Keyboard
    {
        get => _keyboard.Alive();
        set
        {
            if (_keyboard == value)
            {
                return;
            }

            var former = _keyboard;
            _keyboard = value;
            former?.Get<IKeyboardInput>()?.OnKeyboardLost();
            KeyboardFocus.OnWritingBegan();
            value?.Get<IKeyboardInput>()?.OnKeyboardGained();
        }
    }

    /// <summary>
    /// What is written in now. A question or a guard over it takes the keys like the touches; then the player goes on. What an input method
    /// has begun ends where it began.
    /// </summary>
    internal static SceneObject? Written =>
        _keyboard.IsAlive() && _keyboard.IsActive && (_keyboard.Get<TextField>() is { IsComposing: true } || FocusTargets.IsWithinReach(_keyboard)) ? _keyboard : null;

    /// <summary>Delivers events in the order in which they happened, the back key last.</summary>
    public static void Deliver(IReadOnlyList<InputEvent> events)
    {
        var back = false;
        for (var i = 0; i < events.Count; i++)
        {
            var input = events[i];
            switch (input.Kind)
            {
                case InputKind.PointerDown:
                    Press(input);
                    break;
                case InputKind.PointerMove:
                    Move(input);
                    break;
                case InputKind.PointerUp:
                    Release(input, cancelled: false);
                    break;
                case InputKind.PointerCancel:
                    Release(input, cancelled: true);
                    break;
                case InputKind.Scroll:
                    Turn(input);
                    break;
                default:
                    back |= !TypeInto(input) && input.IsBack;
                    break;
            }
        }

        EndLostHolds();
        if (back && !DropDown.CloseOpen())
        {
            BackPressed?.Invoke();
        }
    }

    /// <summary>Clicks an object from code. Controls act only when they are enabled, interactable and in view.</summary>
    public static void Click(SceneObject target)
    {
        if (target.IsAlive() && target.IsActive)
        {
            Send<IPointerClick>(target, new PointerEvent { Position = Canvas.ScreenSize / 2, Time = GameTime.RealNow }, static (handler, pointer) => handler.OnPointerClick(pointer));
        }
    }

    /// <summary>The nearest object, from this one upwards, with a component that handles the event.</summary>
    public static SceneObject? FindHandler<T>(SceneObject? from) where T : class
    {
        for (var at = from?.Transform; at != null; at = at.Parent)
        {
            foreach (var component in at.Object.Components)
            {
                if (component is T && component.IsActiveAndEnabled)
                {
                    return at.Object;
                }
            }
        }

        return null;
    }

    /// <summary>Presses an object by a finger or a key, until <see cref="LetGo"/> or <see cref="TakeAway"/>.</summary>
    internal static void Press(SceneObject? target, PointerEvent pointer)
    {
        pointer.Pressed = target;
        Send<IPointerPress>(target, pointer, static (handler, pointer) => handler.OnPointerPress(pointer));
    }

    internal static void LetGo(PointerEvent pointer)
    {
        var pressed = pointer.Pressed;
        pointer.Pressed = null;
        Send<IPointerRelease>(pressed, pointer, static (handler, pointer) => handler.OnPointerRelease(pointer));
        pointer.LetGo();
    }

    /// <summary>Ends a press that the player has not ended: nothing was clicked, and what was held ends first.</summary>
    internal static void TakeAway(PointerEvent pointer)
    {
        pointer.ClickTarget = null;
        pointer.LetGo();
        LetGo(pointer);
    }

    internal static void Forget()
    {
        Pointers.Clear();
        Hovered.Clear();
        KeyboardFocus.Reset();
        _keyboard = null;
        DoubleClick.Forget();
        KeyInput = null;
        BackPressed = null;
    }

    private static void Press(in InputEvent input)
    {
        if (Find(input.Finger) != null)
        {
            return;
        }

        KeyboardFocus.Hide();
        var over = UiRay.Cast(input.Position);
        var target = FindHandler<IPointerClick>(over);
        var (presses, clicks) = DoubleClick.Take(target, input);
        var pointer = new PointerEvent
        {
            Finger = input.Finger,
            Position = input.Position,
            PressPosition = input.Position,
            Time = input.Time,
            Over = over,
            ClickTarget = clicks ? target : null,
            DragTarget = FindHandler<IDrag>(over),
            OnlyHolds = !clicks,
        };
        Pointers.Add(pointer);
        if (!presses)
        {
            // What lies there may still be a list to be dragged.
            pointer.DragTarget = pointer.DragTarget?.Get<Control>() == null ? pointer.DragTarget : null;
            Press(pointer.DragTarget, pointer);
            return;
        }

        if (_keyboard != null && FindHandler<IKeyboardInput>(over) != _keyboard)
        {
            Keyboard = null;
        }

        Press(FindHandler<IPointerPress>(over) ?? FindHandler<IPointerRelease>(over), pointer);
    }

    private static void Move(in InputEvent input)
    {
        var pointer = Find(input.Finger);
        if (input.Finger == 0)
        {
            Hover(input, pointer);
        }

        if (pointer == null)
        {
            return;
        }

        pointer.Delta = input.Position - pointer.Position;
        pointer.Position = input.Position;
        pointer.Time = input.Time;
        if (!pointer.IsDragging && pointer.DragTarget.IsAlive() && Vector2.Distance(pointer.PressPosition, input.Position) > Canvas.ScreenSize.Y * DragShare)
        {
            BeginDrag(pointer);
        }

        if (pointer.IsDragging && pointer.Delta != Vector2.Zero)
        {
            Send<IDrag>(pointer.Dragged, pointer, static (handler, pointer) => handler.OnDrag(pointer));
        }
    }

    private static void BeginDrag(PointerEvent pointer)
    {
        DoubleClick.Forget();
        pointer.IsDragging = true;
        pointer.HasDragged = true;
        pointer.Dragged = ChooseDragged(pointer.DragTarget!, pointer.Position - pointer.PressPosition);
        pointer.ClickTarget = null;

        // The whole way since the press counts, so that what is dragged does not lag behind the finger.
        pointer.Delta = pointer.Position - pointer.PressPosition;
        pointer.LetGo();
        if (pointer.Pressed != pointer.Dragged)
        {
            LetGo(pointer);
        }

        Send<IDragBegin>(pointer.Dragged, pointer, static (handler, pointer) => handler.OnDragBegin(pointer));
    }

    private static SceneObject ChooseDragged(SceneObject first, Vector2 way)
    {
        for (var at = first; at != null; at = FindHandler<IDrag>(at.Transform.Parent?.Object))
        {
            if (at.Get<IDragChoice>() is not { } choice || choice.TakesDrag(way))
            {
                return at;
            }
        }

        return first;
    }

    private static void Release(in InputEvent input, bool cancelled)
    {
        if (Find(input.Finger) is not { } pointer)
        {
            return;
        }

        Pointers.Remove(pointer);
        if (!cancelled)
        {
            pointer.Position = input.Position;
        }

        pointer.Delta = Vector2.Zero;
        pointer.Time = input.Time;
        pointer.Over = cancelled ? null : UiRay.Cast(input.Position);

        // Decided before any handler runs: one that hides or moves things must not turn a click into another one.
        var clicked = !cancelled && pointer.ClickTarget.IsAlive() && IsOver(pointer, pointer.ClickTarget) ? pointer.ClickTarget : null;
        if (cancelled || HasSlidOff(pointer))
        {
            pointer.LetGo();
        }

        LetGo(pointer);
        if (clicked != null)
        {
            KeyboardFocus.StartFrom(clicked);
        }

        Send<IPointerClick>(clicked, pointer, static (handler, pointer) => handler.OnPointerClick(pointer));
        if (pointer.IsDragging)
        {
            var place = FindHandler<IDrop>(pointer.Over);
            if (place != null && !FocusTargets.IsWithin(place, pointer.Dragged))
            {
                Send<IDrop>(place, pointer, static (handler, pointer) => handler.OnDrop(pointer));
            }

            pointer.IsDragging = false;
            Send<IDragEnd>(pointer.Dragged, pointer, static (handler, pointer) => handler.OnDragEnd(pointer));
        }
    }

    /// <summary>A press at the edge of a control counts too, although the control shrinks away from the pointer.</summary>
    private static bool IsOver(PointerEvent pointer, SceneObject target) =>
        FindHandler<IPointerClick>(pointer.Over) == target || (target.Get<Control>() is { } control && FindHandler<IPointerClick>(control.CastAtRest(pointer.Position)) == target);

    private static bool HasSlidOff(PointerEvent pointer) => pointer.IsHolding && FindHandler<IPointerPress>(UiRay.Cast(pointer.Position)) != pointer.Pressed
        && FindHandler<IPointerPress>(pointer.Pressed?.Get<Control>()?.CastAtRest(pointer.Position)) != pointer.Pressed;

    /// <summary>What was pressed may have gone, and what is held may have been covered, without any input.</summary>
    private static void EndLostHolds()
    {
        for (var i = Pointers.Count - 1; i >= 0; i--)
        {
            if (Pointers[i] is { Pressed: { } pressed } pointer && !(pressed.IsAlive() && pressed.IsActive))
            {
                TakeAway(pointer);
            }
            else if (HasSlidOff(Pointers[i]))
            {
                Pointers[i].LetGo();
            }
        }

        KeyboardFocus.EndLostHold();
    }

    private static void Hover(in InputEvent input, PointerEvent? pressed)
    {
        NowHovered.Clear();
        for (var at = UiRay.Cast(input.Position)?.Transform; at != null; at = at.Parent)
        {
            NowHovered.Add(at.Object);
        }

        if (Hovered.Count == NowHovered.Count && (Hovered.Count == 0 || Hovered[0] == NowHovered[0]))
        {
            return;
        }

        var pointer = pressed ?? new PointerEvent { Position = input.Position, Time = input.Time };
        pointer.Over = NowHovered.Count > 0 ? NowHovered[0] : null;
        foreach (var left in Hovered.ToArray())
        {
            if (!NowHovered.Contains(left))
            {
                Send<IPointerLeave>(left, pointer, static (handler, pointer) => handler.OnPointerLeave(pointer));
            }
        }

        foreach (var entered in NowHovered.ToArray())
        {
            if (!Hovered.Contains(entered))
            {
                Send<IPointerEnter>(entered, pointer, static (handler, pointer) => handler.OnPointerEnter(pointer));
            }
        }

        Hovered.Clear();
        Hovered.AddRange(NowHovered);
    }

    private static void Turn(in InputEvent input)
    {
        var over = UiRay.Cast(input.Position);
        var pointer = new PointerEvent { Position = input.Position, Time = input.Time, Scroll = input.Scroll, Over = over };
        Send<IScrollWheel>(FindHandler<IScrollWheel>(over), pointer, static (handler, pointer) => handler.OnScrollWheel(pointer));
    }

    private static bool TypeInto(in InputEvent input)
    {
        try
        {
            var isLeftOver = KeyboardFocus.IsLeftOver(input);
            if (Written is { } written && written.Get<IKeyboardInput>() is { } handler
                && (isLeftOver || KeyboardFocus.IsTooEarlyToWrite(written, input) || handler.OnKeyboardInput(input)))
            {
                return true;
            }

            KeyboardFocus.Handle(input);
            KeyInput?.Invoke(input);
        }
        catch (Exception failure)
        {
            // The frame's other events must arrive: a lost release would leave a finger down for good.
            Log.Error($"A listener of the keyboard failed at {input.Kind}", failure);
        }

        return false;
    }

    private static PointerEvent? Find(int finger)
    {
        foreach (var pointer in Pointers)
        {
            if (pointer.Finger == finger)
            {
                return pointer;
            }
        }

        return null;
    }

    internal static void Send<T>(SceneObject? target, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        if (!target.IsAlive())
        {
            return;
        }

        var components = target.Components;
        for (var i = 0; i < components.Count && target.IsAlive(); i++)
        {
            // Switched off in between: a release still reaches what was pressed.
            if (components[i] is T handler && (components[i].IsActiveAndEnabled || typeof(T) == typeof(IPointerRelease) || typeof(T) == typeof(IDragEnd)) && components[i].IsAlive())
            {
                try
                {
                    call(handler, pointer);
                }
                catch (Exception failure)
                {
                    Log.Error($"{components[i]} failed in {typeof(T).Name[1..]}", failure);
                }
            }
        }
    }
}
