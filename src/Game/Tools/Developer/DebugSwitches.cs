/*
 * Gives the debug menu something to switch: it flips the logger through Enabled and the two
 * displays through Shows, and it is the menu, not these classes, that keeps both displays from
 * being on together.
 */
using Tempolane.Engine;

namespace Vay;

// Components that the debug menu switches. They hold their state and draw nothing.

public sealed class DebugLogger : Component
{
    public void DeleteLogFiles() { }
}

public sealed class ErrorLogHud : Component
{
    [FromScene(Optional = true)] private bool _shows;

    public bool Shows { get => _shows; set => _shows = value; }

    public void ClearLog() { }

    public void CloseLog() { }

    public void ChangeScope() { }
}

public sealed class DLListDebug : Component
{
    [FromScene(Optional = true)] private bool _shows;

    public bool Shows { get => _shows; set => _shows = value; }

    public void CloseLog() { }

    public void ChangeScope() { }
}

public sealed class ErrorLogSend : Component;

public sealed class MasterValidator : Component;
