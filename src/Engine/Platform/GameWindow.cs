using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>The game's window with its OpenGL context: a native one, or an invisible one that draws on any machine.</summary>
public sealed unsafe partial class GameWindow : IDisposable
{
    private SDL_Window* _window;
    private SDL_GLContextState* _context;

    /// <param name="fullScreen">Opens it over the whole display; the size is for later.</param>
    /// <param name="fitsDisplay">Scales the size as the display scales everything, as long as there is room.</param>
    public GameWindow(string title, int width, int height, bool offscreen = false, bool fullScreen = false, bool fitsDisplay = false)
    {
        // A mouse is a finger for us already; SDL must not report either of them twice.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);

        // The click that comes back from another window means what it hits, too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        SDL_SetHint(SDL_HINT_APP_NAME, "Tempolane"u8);
        if (offscreen)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        }

        var failure = Open(title, width, height, offscreen, fullScreen, fitsDisplay);
        if (failure != null && offscreen)
        {
            // Some systems lack what drawing without a display needs. There an invisible window of their own does the same.
            SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
            failure = Open(title, width, height, offscreen, fullScreen: false, fitsDisplay: false);
        }

        if (failure != null)
        {
            throw failure;
        }

        SDL_StopTextInput(_window);
        X11EventTimes.Install();
        SessionEnd.Watch(_window, () => SessionEnded?.Invoke());
        MeasureSize();
        HasFocus = true;
        Current = this;
    }

    /// <returns>What failed; then nothing is left open.</returns>
    private PlatformException? Open(string title, int width, int height, bool offscreen, bool fullScreen, bool fitsDisplay)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            return new PlatformException("No video driver could be started", SDL_GetError());
        }

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        if (OperatingSystem.IsMacOS())
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, 2); // forward compatible, the only core profile there is
        }

        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        IsHidden = offscreen && SDL_GetCurrentVideoDriver() != "offscreen";
        if (IsHidden)
        {
            flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        }

        if (fullScreen && !offscreen)
        {
            flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        }

        if (fitsDisplay && !offscreen)
        {
            (width, height) = FitDisplay(width, height);
        }

        _window = SDL_CreateWindow(title, width, height, flags);
        _context = _window == null ? null : SDL_GL_CreateContext(_window);
        if (_context == null)
        {
            var failure = new PlatformException(_window == null ? "No window could be opened" : "OpenGL 3.3 is not available", SDL_GetError());
            Close();
            return failure;
        }

        if (!offscreen)
        {
            LimitSize(width, height);
        }

        return null;
    }

    /// <summary>The window of the running game; null when the frames are stepped without one.</summary>
    public static GameWindow? Current { get; internal set; }

    /// <summary>An invisible window of the system, whose own picture is lost: draw into a texture.</summary>
    internal bool IsHidden { get; private set; }

    /// <summary>Size of the picture in pixels.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    public bool HasFocus { get; private set; }

    public bool IsMinimised { get; private set; }

    /// <summary>The player wants to close the window; whoever runs the game decides when.</summary>
    public bool CloseRequested { get; set; }

    /// <summary>Dots per inch as far as the system tells; never 0.</summary>
    public float Dpi
    {
        get
        {
            var scale = SDL_GetWindowDisplayScale(_window);
            return 96f * (scale > 0 ? scale : 1f);
        }
    }

    /// <summary>Refresh rate of the display under the window, 60 when unknown.</summary>
    public float RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
            return mode != null && mode->refresh_rate > 0 ? mode->refresh_rate : 60f;
        }
    }

    /// <summary>X11 windows need care when Skia looks up its functions.</summary>
    internal static bool UsesX11 => SDL_GetCurrentVideoDriver() == "x11";

    private static bool UsesWayland => SDL_GetCurrentVideoDriver() == "wayland";

    public event Action? Resized;

    public event Action<bool>? FocusChanged;

    public event Action<bool>? MinimisedChanged;

    /// <summary>The player logs out, and the program ends as soon as everybody has heard of it.</summary>
    public event Action? SessionEnded;

    /// <summary>Lets tests see what the driver is asked to do: gets the name and address of each function once, and returns what is called.</summary>
    internal static Func<string, nint, nint>? FunctionFilter { get; set; }

    internal static nint FindFunction(string name)
    {
        var function = SDL_GL_GetProcAddress(name);
        return FunctionFilter == null || function == 0 ? function : FunctionFilter(name, function);
    }

    /// <summary>The window fills its display. The system may need a few frames to obey.</summary>
    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set
        {
            if (UsesWayland)
            {
                FillWaylandScreen(value);
            }
            else
            {
                SDL_SetWindowFullscreen(_window, value);
            }
        }
    }

    /// <summary>The player has pressed F11, or Alt and Enter: the keys that fill the screen on most desktops.</summary>
    public event Action? FullScreenRequested;

    /// <summary>Waits for the display before a new picture is shown. Returns whether the driver agreed.</summary>
    public bool SetVerticalSync(bool on) => SDL_GL_SetSwapInterval(on ? 1 : 0);

    /// <summary>Shows the finished picture.</summary>
    public void Present() => SDL_GL_SwapWindow(_window);

    public void Dispose()
    {
        if (_window == null)
        {
            return;
        }

        if (Current == this)
        {
            Current = null;
        }

        SessionEnd.Forget();
        Close();
    }

    private void Close()
    {
        if (_context != null)
        {
            SDL_GL_DestroyContext(_context);
        }

        if (_window != null)
        {
            SDL_DestroyWindow(_window);
        }

        _context = null;
        _window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
