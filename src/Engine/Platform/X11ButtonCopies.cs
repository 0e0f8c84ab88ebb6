namespace Tempolane.Engine;

/// <summary>
/// X11 reports each mouse button twice: for the mouse itself and for the pointer that all mice move. SDL tells a copy by the
/// button's state. That fails when a window manager holds the copies back until a short click is over: it then counts twice.
/// </summary>
internal sealed class X11ButtonCopies
{
    private readonly Report[] _told = new Report[32];
    private Report _latest;
    private uint _held;
    private int _next;

    /// <summary>Whether SDL would take this copy for another click.</summary>
    /// <param name="held">The buttons that are down for SDL, a bit for each.</param>
    public bool IsLateCopy(Report report, uint held)
    {
        // SDL ignores the press that brings the window the focus, and learns of it by the copy. It knows what has changed its buttons.
        if (held != _held)
        {
            _told[_next] = _latest;
            _next = (_next + 1) % _told.Length;
        }

        (_latest, _held) = (report, held);
        return report.Device != report.Mouse && Array.IndexOf(_told, report with { Device = report.Mouse }) >= 0;
    }

    /// <summary>What mouse and pointer say alike, except for the device. The button is another one to them when a left-handed player has swapped them.</summary>
    internal readonly record struct Report(int Device, int Mouse, bool IsDown, long Milliseconds);
}
