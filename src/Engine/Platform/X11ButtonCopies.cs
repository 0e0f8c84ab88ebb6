namespace Tempolane.Engine;

/// <summary>
/// X11 reports each mouse button twice: for the mouse itself and for the pointer that all mice move. SDL tells a copy by the
/// button's state. That fails when a window manager holds the copies back until a short click is over: it then counts twice.
/// </summary>
internal sealed class X11ButtonCopies
{
    private readonly Report[] _ownReports = new Report[32];
    private int _next;

    /// <summary>Whether this report only repeats what the mouse itself has already told.</summary>
    public bool IsCopy(int device, Report report)
    {
        if (device != report.Mouse)
        {
            return Array.IndexOf(_ownReports, report) >= 0;
        }

        _ownReports[_next] = report;
        _next = (_next + 1) % _ownReports.Length;
        return false;
    }

    /// <summary>What mouse and pointer say alike.</summary>
    internal readonly record struct Report(int Mouse, bool IsDown, int Button, long Milliseconds);
}
