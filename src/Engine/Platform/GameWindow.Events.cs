/*
 * Turns the SDL event queue into the list of input events for one frame, and into changes of the
 * window's own state. GameHost calls PollEvents at the start of a frame and then passes the list
 * on to Input. Each SDL event goes through Take, which adds entries, sets flags such as
 * CloseRequested, or raises FocusChanged, MinimisedChanged and FullScreenRequested on the spot.
 * Times are converted to the game's clock, and positions to pixels counted upwards from the
 * bottom. The state of the mouse button and the numbers of the fingers outlive a poll, so that
 * presses and releases stay paired across frames.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

public sealed unsafe partial class GameWindow
{
    /// <summary>
    /// FingerTable counts fingers from 1 and answers 0 for an unknown one, so the mouse can never
    /// share a number with a finger.
    /// </summary>
    private const int Mouse = 0;

    /// <summary>
    /// Events hands out this very list, and the next poll clears it; whoever needs an entry for
    /// longer must copy it before then.
    /// </summary>
    private readonly List<InputEvent> _events = [];
    private readonly FingerTable _fingers = new();
    private double _ticksToNow;
    /// <summary>
    /// True from a reported left press or hold until its release or the loss of focus. It keeps a
    /// press from being added twice and a release from coming without its press.
    /// </summary>
    private bool _mouseDown;

    /// <summary>What the player did since the last poll, in the order in which it happened.</summary>
    public IReadOnlyList<InputEvent> Events => _events;

    /// <summary>Collects the events of one frame. Every press and release is kept, however short.</summary>
    public void PollEvents()
    {
        _events.Clear();
        // What to add to SDL's time, in seconds, to get the game's. With RealNow at 100 s and SDL
        // at 40 s it is 60, so an event stamped 39.99 s gets 99.99 s. It must be set before Take
        // converts any timestamp.
        _ticksToNow = GameTime.RealNow - SDL_GetTicksNS() * 1e-9;

        // What happens while the sound card is opened keeps its time and comes with the next frame.
        if (SdlAudioDevice.Restarting.TryEnter())
        {
            try
            {
                SDL_Event input;
                while (SDL_PollEvent(&input))
                {
                    Take(in input);
                }
            }
            finally
            {
                // Handlers of the window's events run inside the loop above with this lock held;
                // one that throws must not leave it locked.
                SdlAudioDevice.Restarting.Exit();
            }
        }

        X11EventTimes.Forget();
        AddIgnoredPress();
        HideRestingPointer();

        // Not every system reports the size that it gives a window which fills the screen.
        MeasureSize();
    }

    /// <summary>SDL lets go of all keys right before it reports that the focus is lost. The player still holds them.</summary>
    private void MarkLostKeys()
    {
        // Goes back from the newest event and stops at the first that is no KeyUp. After KeyDown,
        // PointerMove, KeyUp, KeyUp, the last two are marked. It has to run before FocusLost is
        // added, which would end the loop at once.
        for (var i = _events.Count - 1; i >= 0 && _events[i].Kind == InputKind.KeyUp; i--)
        {
            _events[i] = _events[i] with { IsLost = true };
        }
    }

    private void AddIgnoredPress()
    {
        // The pending press is asked for before the button's state is checked, so the call is made
        // even while the button counts as down.
        if (X11EventTimes.TakeIgnoredPress() is { } time && !_mouseDown)
        {
            // The pending press brings a time but no place, so the pointer's present position
            // stands in for it.
            float x, y;
            SDL_GetMouseState(&x, &y);
            _mouseDown = true;
            AddPointer(InputKind.PointerDown, time, Mouse, FromWindow(x, y));
        }
    }

    /// <summary>Keys that were held all the time go down anew for SDL as the focus comes back, the mouse and fingers do not.</summary>
    private void AddHeldPointers(ulong timestamp)
    {
        // Comes first because it sets _mouseDown: a press added here is not reported as held as
        // well.
        AddIgnoredPress();

        // SDL knows what was pressed in this window, the system what is pressed now.
        float x, y;
        // The left bit survives only if both masks have it. A button pressed over another window
        // is missing from the first, one released meanwhile from the second.
        if (!_mouseDown && (SDL_GetMouseState(&x, &y) & SDL_GetGlobalMouseState(null, null) & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0)
        {
            _mouseDown = true;
            AddPointer(InputKind.PointerHeld, timestamp, Mouse, FromWindow(x, y));
        }

        using var screens = SDL_GetTouchDevices();
        // With no device list the count is null, the comparison is false, and the loop does not
        // run.
        for (var screen = 0; screen < screens?.Count; screen++)
        {
            using var fingers = SDL_GetTouchFingers(screens[screen]);
            for (var i = 0; i < fingers?.Count; i++)
            {
                // Find gives no new number, so a finger whose touch was never reported here is
                // passed over.
                if (_fingers.Find((ulong)fingers[i].id) is var finger and > 0)
                {
                    AddPointer(InputKind.PointerHeld, timestamp, finger, FromTouch(fingers[i].x, fingers[i].y));
                }
            }
        }
    }

    private void Take(in SDL_Event input)
    {
        switch (input.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                CloseRequested = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                MeasureSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN when UsesWayland:
                FitWaylandFrame();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                SetFocus(true);
                AddHeldPointers(input.window.timestamp);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // No PointerUp is added. A release that arrives later finds the flag false and is
                // dropped, unless AddHeldPointers has set it again.
                _mouseDown = false;
                MarkLostKeys();
                _events.Add(new InputEvent(InputKind.FocusLost, ToNow(input.window.timestamp)));
                SetFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                SetMinimised(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                SetMinimised(false);
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED:
                SdlAudioDevice.ReportOutput(input.adevice.which, input.Type == SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when input.button.Button == SDLButton.SDL_BUTTON_LEFT:
                // The result is dropped on purpose: SDL reports this press itself, and a pending
                // one would count it twice.
                X11EventTimes.TakeIgnoredPress();
                _mouseDown = true;
                AddPointer(InputKind.PointerDown, input.button.timestamp, Mouse, FromWindow(input.button.x, input.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when input.button.Button == SDLButton.SDL_BUTTON_LEFT:
                // A press still pending must enter the list before its release; otherwise the flag
                // is false and the release is lost.
                AddIgnoredPress();
                if (_mouseDown)
                {
                    _mouseDown = false;
                    AddPointer(InputKind.PointerUp, input.button.timestamp, Mouse, FromWindow(input.button.x, input.button.y));
                }

                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when input.button.Button == SDLButton.SDL_BUTTON_RIGHT:
                AddPointer(input.button.down ? InputKind.SecondaryDown : InputKind.SecondaryUp, input.button.timestamp, Mouse, FromWindow(input.button.x, input.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                AddPointer(InputKind.PointerMove, input.motion.timestamp, Mouse, FromWindow(input.motion.x, input.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                var direction = input.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -1f : 1f;
                _events.Add(new InputEvent(InputKind.Scroll, ToNow(input.wheel.timestamp))
                {
                    Position = FromWindow(input.wheel.mouse_x, input.wheel.mouse_y),
                    Scroll = new Vector2(input.wheel.x, input.wheel.y) * direction,
                });
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                AddTouch(InputKind.PointerDown, in input.tfinger, _fingers.Down((ulong)input.tfinger.fingerID));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                AddTouch(InputKind.PointerMove, in input.tfinger, _fingers.Find((ulong)input.tfinger.fingerID));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                // Up frees the number and returns it, so the event still carries the number that
                // the finger had.
                AddTouch(InputKind.PointerUp, in input.tfinger, _fingers.Up((ulong)input.tfinger.fingerID));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                AddTouch(InputKind.PointerCancel, in input.tfinger, _fingers.Up((ulong)input.tfinger.fingerID));
                break;
            // Has to stand before the general key case, which would take the press as input.
            // Repeats are swallowed, so holding the key switches once. The release still goes on
            // as a KeyUp.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(in input.key):
                if (!input.key.repeat)
                {
                    FullScreenRequested?.Invoke();
                }

                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
            case SDL_EventType.SDL_EVENT_KEY_UP:
                _events.Add(new InputEvent(input.key.down ? InputKind.KeyDown : InputKind.KeyUp, ToNow(input.key.timestamp))
                {
                    Key = Keypad.MeaningOf((Key)input.key.key, input.key.mod),
                    Place = KeyPlaces.Of(input.key.scancode, (Key)input.key.key),
                    Modifiers = ModifiersOf(input.key.mod),
                    IsRepeat = input.key.repeat,
                });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                _events.Add(new InputEvent(InputKind.Text, ToNow(input.text.timestamp)) { Text = input.text.GetText() });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                // SDL gives -1 for a caret or length that is not set; both become 0.
                _events.Add(new InputEvent(InputKind.Composition, ToNow(input.edit.timestamp))
                {
                    Text = input.edit.GetText() ?? "",
                    CompositionCaret = Math.Max(0, input.edit.start),
                    CompositionSelection = Math.Max(0, input.edit.length),
                });
                break;
        }
    }

    /// <summary>These keys belong to the window: Enter must not press the focused button as well.</summary>
    private static bool IsFullScreenKey(in SDL_KeyboardEvent input) =>
        (Key)input.key == Key.F11 || (Keypad.MeaningOf((Key)input.key, input.mod) == Key.Return && (input.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    /// <summary>
    /// Finger 0 means that the table does not know the finger, so a move or release without a touch
    /// before it adds nothing.
    /// </summary>
    private void AddTouch(InputKind kind, in SDL_TouchFingerEvent touch, int finger)
    {
        if (finger > 0)
        {
            AddPointer(kind, touch.timestamp, finger, FromTouch(touch.x, touch.y));
        }
    }

    private void AddPointer(InputKind kind, ulong timestamp, int finger, Vector2 position) =>
        _events.Add(new InputEvent(kind, ToNow(timestamp)) { Finger = finger, Position = position });

    private double ToNow(ulong nanoseconds) => X11EventTimes.Correct(nanoseconds) * 1e-9 + _ticksToNow;

    /// <summary>
    /// SDL gives touches as shares of the window from 0 to 1, counted from the top. In 1920 x 1080,
    /// (0.5, 0.25) becomes (960, 810).
    /// </summary>
    private Vector2 FromTouch(float x, float y) => new(x * Width, (1 - y) * Height);

    /// <summary>Window units count from the top and may be larger than pixels.</summary>
    private Vector2 FromWindow(float x, float y)
    {
        // With 2 pixels to a unit and a height of 1600, y = 100 becomes 1600 - 200 = 1400. SDL
        // returns 0 on failure, which would put every position at the left edge, so 1 is used
        // instead.
        var density = SDL_GetWindowPixelDensity(_window);
        if (density <= 0)
        {
            density = 1;
        }

        return new Vector2(x * density, Height - y * density);
    }

    /// <summary>
    /// Raises the event only on a change, and after the property is set, so that handlers read the
    /// new value.
    /// </summary>
    private void SetFocus(bool focus)
    {
        if (HasFocus == focus)
        {
            return;
        }

        HasFocus = focus;
        FocusChanged?.Invoke(focus);
    }

    /// <summary>
    /// Restoring and maximising both report false, so the check keeps GameHost's handler from
    /// resuming the sound and the loop twice.
    /// </summary>
    private void SetMinimised(bool minimised)
    {
        if (IsMinimised == minimised)
        {
            return;
        }

        IsMinimised = minimised;
        MinimisedChanged?.Invoke(minimised);
    }

    /// <summary>
    /// Each SDL mask joins the left and right key, so the test is for any shared bit; comparing
    /// with the whole mask would ask for both keys at once.
    /// </summary>
    private static KeyModifiers ModifiersOf(SDL_Keymod mod)
    {
        var modifiers = KeyModifiers.None;
        if ((mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0)
        {
            modifiers |= KeyModifiers.Shift;
        }

        if ((mod & SDL_Keymod.SDL_KMOD_CTRL) != 0)
        {
            modifiers |= KeyModifiers.Control;
        }

        if ((mod & SDL_Keymod.SDL_KMOD_ALT) != 0)
        {
            modifiers |= KeyModifiers.Alt;
        }

        if ((mod & SDL_Keymod.SDL_KMOD_GUI) != 0)
        {
            modifiers |= KeyModifiers.Super;
        }

        return modifiers;
    }
}
