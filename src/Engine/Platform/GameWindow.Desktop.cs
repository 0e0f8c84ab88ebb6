using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tempolane.Engine;

public sealed unsafe partial class GameWindow
{
    public static string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Shows a picture in the title bar and among the running programs. Its colours are not premultiplied.</summary>
    internal void SetIcon(SKBitmap pixels)
    {
        var surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PIXELFORMAT_RGBA32, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>Whether the display may go to sleep as the system's settings say.</summary>
    public void AllowScreenSleep(bool isAllowed) => _ = isAllowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();

    /// <summary>
    /// Shows the system's error box, for whoever has started the program without a terminal, and blocks until it is closed. After half a
    /// minute the program ends by itself. Needs no window; does nothing without a display.
    /// </summary>
    public static void ShowErrorBox(string message, int exitCode)
    {
        using var timeout = new Timer(_ => Environment.Exit(exitCode), null, TimeSpan.FromSeconds(30), Timeout.InfiniteTimeSpan);

        Terminal.Leave();

        // Not every desktop's box wraps its text.
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Tempolane", message.Replace(". ", ".\n").Replace(": ", ":\n"), null);
    }

    /// <summary>Opens a page in the player's browser. Anything but an absolute web address is refused.</summary>
    public static bool OpenUrl(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps)
        && SDL_OpenURL(uri.AbsoluteUri);

    /// <summary>Starts text events. Input methods show their candidates beside the given place (pixels, y upwards from the bottom).</summary>
    public void StartTextInput(float x, float y, float width, float height)
    {
        var density = SDL_GetWindowPixelDensity(_window);
        if (density <= 0)
        {
            density = 1;
        }

        var area = new SDL_Rect
        {
            x = (int)(x / density),
            y = (int)((Height - y - height) / density),
            w = (int)MathF.Ceiling(width / density),
            h = (int)MathF.Ceiling(height / density),
        };
        SDL_SetTextInputArea(_window, &area, 0);
        if (!SDL_TextInputActive(_window))
        {
            SDL_StartTextInput(_window);
        }
    }

    public void StopTextInput() => SDL_StopTextInput(_window);
}
