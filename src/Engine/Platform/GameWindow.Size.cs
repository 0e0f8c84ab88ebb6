using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

// How large the window is, and may be.
public sealed unsafe partial class GameWindow
{
    /// <summary>Below this size small texts cannot be read.</summary>
    private const int SmallestWidth = 640;
    private const int SmallestHeight = 360;

    /// <summary>What a title bar and the window's edges take, before the display's scale.</summary>
    private const int FrameWidth = 16;
    private const int FrameHeight = 40;

    /// <summary>What the desktop's panel takes where the system does not tell.</summary>
    private const int PanelHeight = 40;

    public void SetSize(int width, int height)
    {
        SDL_SetWindowSize(_window, width, height);
        SDL_SyncWindow(_window);
        MeasureSize();
    }

    /// <summary>A size that was drawn up for a display without a scale, on one that has it and this room for windows.</summary>
    internal static (int Width, int Height) Fit(int width, int height, float scale, int roomWidth, int roomHeight)
    {
        var fitting = Math.Min(scale, Math.Min((roomWidth - FrameWidth * scale) / width, (roomHeight - FrameHeight * scale) / height));
        return ((int)MathF.Round(width * fitting), (int)MathF.Round(height * fitting));
    }

    private static (int Width, int Height) FitDisplay(int width, int height)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room) || room is not { w: > SmallestWidth / 2, h: > SmallestHeight / 2 })
        {
            return (width, height);
        }

        return Fit(width, height, Math.Max(1, SDL_GetDisplayContentScale(display)), room.w, UsesWayland ? room.h - PanelHeight : room.h);
    }

    /// <summary>A window that was asked to be smaller may be so.</summary>
    private void LimitSize(int width, int height)
    {
        var scale = Math.Max(1, SDL_GetDisplayContentScale(SDL_GetDisplayForWindow(_window)));
        SDL_SetWindowMinimumSize(_window, Math.Min(width, (int)(SmallestWidth * scale)), Math.Min(height, (int)(SmallestHeight * scale)));
    }

    private void FillWaylandScreen(bool fills)
    {
        // A compositor ends the game for a size that belongs to an earlier state, so each change waits for the one before.
        SDL_SyncWindow(_window);
        FitWaylandFrame();
        SDL_SetWindowFullscreen(_window, fills);
        SDL_SyncWindow(_window);
        FitWaylandFrame();
    }

    /// <summary>
    /// Under Wayland a library draws title bar and shadow around the window, and not every version and compositor copes with them
    /// on a full screen, whoever asked for it: the picture lies beside its place, or the way back to a maximised window ends the game.
    /// </summary>
    private void FitWaylandFrame()
    {
        var flags = SDL_GetWindowFlags(_window);
        var isFull = (flags & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        if (isFull == ((flags & SDL_WindowFlags.SDL_WINDOW_BORDERLESS) != 0))
        {
            return;
        }

        SDL_SetWindowBordered(_window, !isFull);
        if (!isFull && (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0)
        {
            // The library may have forgotten its title bar: the window's lower end then lies outside, farther each time.
            SDL_RestoreWindow(_window);
            SDL_SyncWindow(_window);
            SDL_MaximizeWindow(_window);
        }
    }

    private void MeasureSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        if (width <= 0 || height <= 0 || (width == Width && height == Height))
        {
            return;
        }

        Width = width;
        Height = height;
        Resized?.Invoke();
    }
}
