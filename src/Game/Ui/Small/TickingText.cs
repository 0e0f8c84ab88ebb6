using Tempolane.Engine;

namespace Vay;

/// <summary>Writes a text again every second, as the time that it names runs down while it is read.</summary>
internal sealed class TickingText
{
    private Action? _write;
    private double _next;

    public void Show(Action write)
    {
        _write = write;
        Write(write);
    }

    /// <summary>Called in every frame in which the text can be seen.</summary>
    public void Tick()
    {
        if (_write != null && GameTime.RealNow >= _next)
        {
            Write(_write);
        }
    }

    private void Write(Action write)
    {
        write();
        _next = GameTime.RealNow + 1;
    }
}
