using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>
/// On X11 SDL stamps events when it fetches them, up to a frame too late. The server's own times come with the events;
/// this brings them onto SDL's clock, so that a tap counts for the moment at which it happened. Repeated clicks stay out.
/// </summary>
internal static unsafe class X11EventTimes
{
    // Where things lie in the server's events, as a 64-bit program sees them.
    private const int TimeOffset = 56;
    private const int GenericKindOffset = 36;
    private const int GenericDataOffset = 48;
    private const int GenericTimeOffset = 40;
    private const int DeviceOffset = 48;
    private const int SourceOffset = 52;
    private const int ButtonOffset = 56;
    private const long Millisecond = 1_000_000;

    private static readonly Queue<(ulong Fetched, ulong Happened)> Seen = new();
    private static readonly X11ButtonCopies Copies = new();
    private static long _shift = long.MaxValue;
    private static (ulong Fetched, ulong Happened) _latest;
    private static ulong? _ignoredPress;

    public static void Install()
    {
        if (GameWindow.UsesX11 && sizeof(nint) == 8)
        {
            SDL_SetX11EventHook(&Fetched, 0);
        }
    }

    /// <summary>When an event with this stamp really happened. Events must come in their order.</summary>
    public static ulong Correct(ulong stamp)
    {
        while (Seen.TryPeek(out var next) && next.Fetched <= stamp)
        {
            _latest = Seen.Dequeue();
        }

        // Only what SDL made of that very event has (nearly) its stamp.
        return _latest.Fetched > 0 && stamp - _latest.Fetched < Millisecond ? _latest.Happened : stamp;
    }

    /// <summary>SDL has no more events of what was fetched so far. It makes none at all of a mouse that moves outside the window.</summary>
    public static void Forget() => Seen.Clear();

    /// <summary>
    /// When the left button went down without a word from SDL, which ignores a press while it counts the button as down.
    /// It does so for good when the window has disappeared under a held button: X11 then tells the release to nobody.
    /// </summary>
    public static ulong? TakeIgnoredPress()
    {
        var press = _ignoredPress;
        _ignoredPress = null;
        return press;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Fetched(nint userData, nint input)
    {
        if (ButtonOf(input) is var (button, report))
        {
            var held = (uint)SDL_GetMouseState(null, null);
            if (Copies.IsLateCopy(report, held))
            {
                return false;
            }

            if (button == 1 && report.IsDown && report.Device == report.Mouse && (held & 1) != 0)
            {
                _ignoredPress = SDL_GetTicksNS();
            }
        }

        if (TimeOf(input) is { } time)
        {
            var fetched = SDL_GetTicksNS();
            var server = time * Millisecond;
            var shift = (long)fetched - server;

            // The event with the least delay gives the best clock offset; a jump means that the server's clock restarted.
            if (shift < _shift || shift - _shift > 1000 * Millisecond)
            {
                _shift = shift;
            }

            Seen.Enqueue((fetched, (ulong)Math.Max(0, server + _shift)));
        }

        return true;
    }

    /// <summary>What a device says of a mouse button; null for other events.</summary>
    private static (int Button, X11ButtonCopies.Report Report)? ButtonOf(nint input)
    {
        const int generic = 35, press = 4, release = 5;
        if (*(int*)input != generic || *(nint*)(input + GenericDataOffset) is not (var data and not 0) || *(int*)(input + GenericKindOffset) is not (press or release))
        {
            return null;
        }

        return (*(int*)(data + ButtonOffset), new(*(int*)(data + DeviceOffset), *(int*)(data + SourceOffset), *(int*)(input + GenericKindOffset) == press, *(uint*)(data + GenericTimeOffset)));
    }

    /// <summary>The server's milliseconds of keys, buttons, moves and touches; null for other events.</summary>
    private static long? TimeOf(nint input)
    {
        const int keyPress = 2, motion = 6, generic = 35;
        switch (*(int*)input)
        {
            case >= keyPress and <= motion:
                return *(uint*)(input + TimeOffset);
            case generic when *(nint*)(input + GenericDataOffset) is var data && data != 0 && *(int*)(input + GenericKindOffset) is (>= 2 and <= 6) or (>= 13 and <= 25):
                return *(uint*)(data + GenericTimeOffset);
            default:
                return null;
        }
    }
}
