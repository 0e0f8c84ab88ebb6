/*
 * Pushes handmade events into SDL's queue, lets the window poll them and compares window.Events
 * with the input that the game should get. These tests run inside Offscreen.Run, which hands them
 * the window, and they poll once before pushing so that events already waiting are not counted.
 * Finger, KeyDown and Push build and send the events. The remaining tests call functions that need
 * no event: the size of a window, the icon file and the opening of addresses.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;
using static SDL.SDL3;

namespace Tempolane.Tests.Platform;

/// <summary>
/// Unsafe because SDL's text events hold a byte pointer and Push passes the address of its event.
/// </summary>
public unsafe class WindowTests
{
    [Fact]
    public void System_events_become_input_with_their_own_times() => Offscreen.Run((window, _) =>
    {
        window.PollEvents();
        Loop.Current.RunFrame(1);
        // One reading of SDL's clock, in nanoseconds, is the base of all timestamps: the first
        // finger lands 8 ms before it, the third 2 ms before it, which makes the 6 ms checked
        // below.
        var now = SDL_GetTicksNS();
        Push(new SDL_Event { tfinger = Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 900, 0.25f, 0.25f, now - 8_000_000) });
        Push(new SDL_Event { tfinger = Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77, 0.5f, 1, now - 6_000_000) });
        Push(new SDL_Event { tfinger = Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 900, 0.25f, 0.25f, now - 4_000_000) });
        // Finger 900 has left, so 901 takes over its number 1, while 77 keeps number 2.
        Push(new SDL_Event { tfinger = Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 901, 0, 0, now - 2_000_000) });
        // Finger 5 was never put down, so its motion must give no event.
        Push(new SDL_Event { tfinger = Finger(SDL_EventType.SDL_EVENT_FINGER_MOTION, 5, 0, 0, now) });
        Push(new SDL_Event { tfinger = Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 77, 0.5f, 1, now) });
        Push(new SDL_Event { tfinger = Finger(SDL_EventType.SDL_EVENT_FINGER_CANCELED, 901, 0, 0, now) });
        window.PollEvents();

        var events = window.Events.ToList();
        Assert.Equal(
            [(InputKind.PointerDown, 1), (InputKind.PointerDown, 2), (InputKind.PointerUp, 1), (InputKind.PointerDown, 1), (InputKind.PointerUp, 2), (InputKind.PointerCancel, 1)],
            events.Select(input => (input.Kind, input.Finger)));
        // SDL gives fractions counted from the top, the game counts from the bottom: 0.25 from the
        // top becomes three quarters of the height.
        Assert.Equal(new Vector2(Offscreen.Width / 4, Offscreen.Height * 3 / 4), events[0].Position);
        Assert.Equal(0.006, events[3].Time - events[0].Time, 0.0001);
        // At least the 8 ms have passed. The upper bound adds the time since now was read, and
        // since SDL's clock is read after RealNow here, a slow machine does not break the test.
        Assert.InRange(GameTime.RealNow - events[0].Time, 0.008, 0.008 + (SDL_GetTicksNS() - now) * 1e-9);
    });

    [Fact]
    public void Keys_texts_and_compositions_keep_their_order() => Offscreen.Run((window, _) =>
    {
        window.PollEvents();
        // The pushed events hold only this pointer, so the memory may be freed only after
        // PollEvents has read it.
        var text = Marshal.StringToCoTaskMemUTF8("よる");
        // The caret stands after both characters. A length of -1, which means that none is set,
        // must become a selection of 0.
        Push(new SDL_Event { edit = new SDL_TextEditingEvent { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, text = (byte*)text, start = 2, length = -1 } });
        Push(new SDL_Event { text = new SDL_TextInputEvent { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = (byte*)text } });
        Push(new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_ESCAPE, mod = SDL_Keymod.SDL_KMOD_LCTRL, down = true } });
        window.PollEvents();
        Marshal.FreeCoTaskMem(text);

        var (composed, typed, key) = (window.Events[0], window.Events[1], window.Events[2]);
        Assert.Equal((InputKind.Composition, "よる", 2, 0), (composed.Kind, composed.Text, composed.CompositionCaret, composed.CompositionSelection));
        Assert.Equal((InputKind.Text, "よる"), (typed.Kind, typed.Text));
        Assert.True(key.IsBack && key.Modifiers == KeyModifiers.Control);
    });

    [Fact]
    public void The_keys_for_the_full_screen_press_nothing() => Offscreen.Run((window, _) =>
    {
        var requests = 0;
        window.FullScreenRequested += () => requests++;
        window.PollEvents();
        // F11 and the first Alt+Return ask for the full screen once each. The repeated Alt+Return
        // asks for nothing and is no key press either, so only the plain Return is left as an
        // event.
        Push(KeyDown(SDL_Keycode.SDLK_F11));
        Push(KeyDown(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_LALT));
        Push(KeyDown(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_LALT, isRepeat: true));
        Push(KeyDown(SDL_Keycode.SDLK_RETURN));
        window.PollEvents();
        Assert.Equal((2, Key.Return), (requests, Assert.Single(window.Events).Key));
    });

    /// <summary>A French keyboard, a Turkish one, keys that write nothing, and a remote desktop's key, which lies nowhere.</summary>
    [Theory]
    [InlineData(SDL_Scancode.SDL_SCANCODE_Q, 'a', Key.Q)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_I, 'ı', Key.I)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_0, 'à', Key.D0)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_SPACE, ' ', Key.Space)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_CAPSLOCK, '\u001B', Key.Escape)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_UNKNOWN, 's', Key.S)]
    public void A_key_tells_what_it_writes_and_where_it_lies(SDL_Scancode scancode, char writes, Key place) => Offscreen.Run((window, _) =>
    {
        window.PollEvents();
        // The character serves as key code for SDL and the game alike. The place comes from the
        // scancode, so Q stays Q on a keyboard that writes 'a' there; without a known scancode it
        // is what the key writes.
        Push(new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = scancode, key = (SDL_Keycode)writes, down = true } });
        window.PollEvents();
        Assert.Equal(((Key)writes, place), (window.Events[0].Key, window.Events[0].Place));
    });

    /// <summary>Menus read what a key means, a live where it lies: there the keypad plays nothing.</summary>
    [Theory]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_4, SDL_Keycode.SDLK_KP_4, Key.D4, Key.Left)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_9, SDL_Keycode.SDLK_KP_9, Key.D9, Key.PageUp)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_0, SDL_Keycode.SDLK_KP_0, Key.D0, Key.None)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_PERIOD, SDL_Keycode.SDLK_KP_PERIOD, Key.KeypadPeriod, Key.Delete)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_ENTER, SDL_Keycode.SDLK_KP_ENTER, Key.Return, Key.Return)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_LEFT, SDL_Keycode.SDLK_LEFT, Key.Left, Key.Left)]
    public void A_keypad_means_digits_or_arrows_as_Num_Lock_says(SDL_Scancode scancode, SDL_Keycode key, Key locked, Key free) => Offscreen.Run((window, _) =>
    {
        window.PollEvents();
        // Num Lock is on for the first event and off for the second, hence the order of the two
        // expected keys.
        foreach (var modifiers in (SDL_Keymod[])[SDL_Keymod.SDL_KMOD_NUM, SDL_Keymod.SDL_KMOD_NONE])
        {
            Push(new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = scancode, key = key, mod = modifiers, down = true } });
        }

        window.PollEvents();
        // On macOS the keypad keeps its digits whatever Num Lock says, so the first key is
        // expected twice.
        Assert.Equal([locked, OperatingSystem.IsMacOS() ? locked : free], window.Events.Select(input => input.Key));
        // The place stays the keypad's own key in both cases, even where the meaning turns into an
        // arrow.
        Assert.All(window.Events, input => Assert.Equal((Key)key, input.Place));
    });

    [Fact]
    public void Lost_focus_takes_its_turn_among_the_inputs() => Offscreen.Run((window, _) =>
    {
        window.PollEvents();
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN));
        Push(new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_UP, key = (SDL_Keycode)Key.Return } });
        Push(new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP));
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN));
        window.PollEvents();
        // The lost focus ends the press, so the button's release gives no event and the next press
        // counts as a new one.
        Assert.Equal([InputKind.PointerDown, InputKind.KeyUp, InputKind.FocusLost, InputKind.PointerDown], window.Events.Select(input => input.Kind));
        // Return goes up ahead of the focus loss in the same poll and must still be marked as
        // lost.
        Assert.True(window.Events[1].IsLost);
        // Gives back the focus, so that the window is not left without it.
        Push(new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED } });
        window.PollEvents();

        static SDL_Event Button(SDL_EventType type) =>
            new() { button = new SDL_MouseButtonEvent { type = type, button = (byte)SDLButton.SDL_BUTTON_LEFT, down = type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN } };
    });

    [Fact]
    public void The_right_mouse_button_presses_no_control() => Offscreen.Run((window, _) =>
    {
        window.PollEvents();
        Push(new SDL_Event { button = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = (byte)SDLButton.SDL_BUTTON_RIGHT, down = true } });
        Push(new SDL_Event { button = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, button = (byte)SDLButton.SDL_BUTTON_RIGHT } });
        window.PollEvents();
        // The right button has kinds of its own, so whatever waits for PointerDown does not see
        // it.
        Assert.Equal([InputKind.SecondaryDown, InputKind.SecondaryUp], window.Events.Select(input => input.Kind));
    });

    /// <summary>Each step: how far the mouse moves, how long it rests then, and whether one sees the pointer.</summary>
    [Fact]
    public void The_pointer_of_a_resting_mouse_leaves_a_song_and_comes_back_with_the_mouse() => Offscreen.Run((window, _) =>
    {
        var place = 100f;
        // The steps build on each other. After 9 seconds of rest the pointer hides as soon as the
        // song begins, and a nudge of 2 does not bring it back. A move of 50 does, and it outlasts
        // half a second; another 0.7 seconds, 1.2 in all, hide it. Leaving the song shows it at
        // once.
        Step(isSong: false, moves: 50, rests: 9, isSeen: true);
        Step(isSong: true, moves: 0, rests: 0, isSeen: false);
        Step(isSong: true, moves: 2, rests: 0, isSeen: false);
        Step(isSong: true, moves: 50, rests: 0.5, isSeen: true);
        Step(isSong: true, moves: 0, rests: 0.7, isSeen: false);
        Step(isSong: false, moves: 0, rests: 0, isSeen: true);

        void Step(bool isSong, float moves, double rests, bool isSeen)
        {
            // This is shared state, so the last step has to be one outside a song, which switches
            // it off again.
            Input.HidesRestingPointer = isSong;
            place += moves;
            Push(new SDL_Event { motion = new SDL_MouseMotionEvent { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = place, y = 100 } });
            window.PollEvents();
            Loop.Current.RunFrame(rests);
            // The rest has passed in the frame before, and this poll lets the window act on it
            // before the cursor is checked.
            window.PollEvents();
            // The first two values stand on both sides only so that a failure tells which step it
            // was.
            Assert.Equal((moves, rests, isSeen), (moves, rests, (bool)SDL_CursorVisible()));
        }
    });

    /// <summary>4K at 200 %, at 100 %, small screens, a tall one, and one that is too low for its scale.</summary>
    [Theory]
    [InlineData(2, 3840, 2160, 2560, 1440)]
    [InlineData(1, 3840, 2160, 1280, 720)]
    [InlineData(1, 1024, 600, 996, 560)]
    [InlineData(1, 1024, 768, 1008, 567)]
    [InlineData(1.5f, 1080, 1920, 1056, 594)]
    [InlineData(2, 2560, 1440, 2418, 1360)]
    public void A_window_follows_the_scale_of_its_display_and_fits_on_it(float scale, int roomWidth, int roomHeight, int width, int height) =>
        Assert.Equal((width, height), GameWindow.Fit(1280, 720, scale, roomWidth, roomHeight));

    /// <summary>Skia reads the format too, and takes the largest picture.</summary>
    [Fact]
    public void The_icon_file_holds_the_drawing()
    {
        GameFiles.Add();
        var path = Path.GetTempFileName();
        WindowIcon.WriteFile(path, Assets.FindFile("GameIcon.svg")!);
        using var icon = SKBitmap.Decode(path);
        // The bitmap holds the decoded pixels by now and no longer needs the file.
        File.Delete(path);
        Assert.Equal((256, 256), (icon.Width, icon.Height));
        // A clear corner and a solid middle tell the drawing from an empty picture and from a
        // filled square.
        Assert.Equal(0, icon.GetPixel(0, 0).Alpha);
        Assert.Equal(255, icon.GetPixel(128, 128).Alpha);
    }

    /// <summary>
    /// A file address, a bare path and a script address must each make OpenUrl return false.
    /// </summary>
    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("/usr/bin/true")]
    [InlineData("javascript:alert(1)")]
    public void Only_web_addresses_leave_the_game(string address) => Assert.False(GameWindow.OpenUrl(address));

    /// <summary>
    /// x and y run from 0 to 1 across the window, starting at its upper left, and time is in
    /// nanoseconds of SDL's clock.
    /// </summary>
    private static SDL_TouchFingerEvent Finger(SDL_EventType type, ulong finger, float x, float y, ulong time) =>
        new() { type = type, fingerID = (SDL_FingerID)finger, x = x, y = y, timestamp = time };

    private static SDL_Event KeyDown(SDL_Keycode key, SDL_Keymod mod = SDL_Keymod.SDL_KMOD_NONE, bool isRepeat = false) =>
        new() { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, mod = mod, down = true, repeat = isRepeat } };

    /// <summary>
    /// SDL copies the event into its queue, so the address of the parameter need not outlive the
    /// call.
    /// </summary>
    private static void Push(SDL_Event input) => SDL_PushEvent(&input);
}
