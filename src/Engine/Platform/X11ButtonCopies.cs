namespace Tempolane.Engine;

/// <summary>
/// X11 reports each mouse button twice: for the mouse itself and for the pointer that all mice move. SDL tells a copy by the
/// button's state. That fails when a window manager holds the copies back until a short click is over: it then counts twice.
/// </summary>
internal sealed class X11ButtonCopies
{
    private readonly Report[] _told = new Report[32];
    private Report _latest;
    private int _next;

    /// <summary>Whether SDL would take this copy for another click.</summary>
    /// <param name="held">The buttons that are down for SDL, from the lowest bit on.</param>
    public bool IsLateCopy(int device, Report report, uint held)
    {
        if (device != report.Mouse)
        {
            return Array.IndexOf(_told, report) >= 0;
        }

        // SDL ignores the press that brings the window the focus: it learns of that click by the copies only.
        if (!_latest.IsDown || (held >> (_latest.Button - 1) & 1) != 0)
        {
            _told[_next] = _latest;
            _next = (_next + 1) % _told.Length;
        }

        _latest = report;
        return false;
    }

    /// <summary>What mouse and pointer say alike.</summary>
    internal readonly record struct Report(int Mouse, bool IsDown, int Button, long Milliseconds);
}
