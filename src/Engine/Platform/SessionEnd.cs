using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>
/// Some desktops end a session without asking the programs in it to close. Windows sends one last message to their windows.
/// An X server may just be gone, and Xlib then ends the program within whatever call it is. When a Wayland compositor is gone,
/// the graphics driver may go on showing the same picture for ever.
/// </summary>
internal static unsafe class SessionEnd
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);
    private static Action? _ended;
    private static nint _windowProcedure;

    /// <param name="ended">Called once, on the window's thread or while that one is stuck. There is no time after it.</param>
    public static void Watch(SDL_Window* window, Action ended)
    {
        _ended = ended;
        var properties = SDL_GetWindowProperties(window);
        if (OperatingSystem.IsWindows() && SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0) is var handle and not 0)
        {
            const int procedure = -4;
            _windowProcedure = SetWindowLongPtr(handle, procedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&TakeMessage);
        }
        else if (GameWindow.UsesX11)
        {
            XSetIOErrorHandler(&TakeBrokenConnection);
        }
        else if (SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER, 0) is var display and not 0)
        {
            var connection = GetWaylandConnection(display);
            new Thread(() => AwaitHangUp(connection)) { IsBackground = true, Name = "End of the session" }.Start();
        }
    }

    /// <summary>The window has closed before.</summary>
    public static void Forget() => _ended = null;

    private static void AwaitHangUp(int connection)
    {
        const short broken = 0x18;
        var wait = new PollRequest { Connection = connection };
        while (Poll(&wait, 1, -1) < 0)
        {
            // Only a signal ends it early.
        }

        if ((wait.Results & broken) != 0)
        {
            // The game leaves in the usual way if it can.
            Thread.Sleep(Patience);
            if (Report())
            {
                Environment.Exit(1);
            }
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint TakeMessage(nint window, uint message, nint first, nint second)
    {
        const uint endSession = 0x16;
        if (message == endSession && first != 0)
        {
            Report();
        }

        return CallWindowProc(_windowProcedure, window, message, first, second);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int TakeBrokenConnection(nint display)
    {
        if (Report())
        {
            Environment.Exit(1);
        }

        return 0;
    }

    /// <summary>False when it is being reported: what happens on the way out may meet the same end.</summary>
    internal static bool Report()
    {
        var ended = _ended;
        _ended = null;
        ended?.Invoke();
        return ended != null;
    }

    [DllImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static extern nint SetWindowLongPtr(nint window, int index, nint value);

    [DllImport("user32", EntryPoint = "CallWindowProcW")]
    private static extern nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);

    [DllImport("libX11.so.6")]
    private static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [DllImport("libwayland-client.so.0", EntryPoint = "wl_display_get_fd")]
    private static extern int GetWaylandConnection(nint display);

    [DllImport("libc", EntryPoint = "poll")]
    private static extern int Poll(PollRequest* requests, nuint count, int milliseconds);

    private struct PollRequest
    {
        public int Connection;
        public short Wanted;
        public short Results;
    }
}
