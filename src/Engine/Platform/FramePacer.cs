using System.Diagnostics;

namespace Tempolane.Engine;

/// <summary>Waits until the next frame is due, without busy-waiting for long and without waking late.</summary>
internal sealed class FramePacer
{
    private static readonly double Tick = 1.0 / Stopwatch.Frequency;
    private double _due = Now;
    private double _countedFrom = Now;
    private int _counted;

    public static double Now => Stopwatch.GetTimestamp() * Tick;

    /// <summary>Counts a frame; true when half a second of them came much faster than the display can show.</summary>
    public bool RunsFasterThan(double refreshRate)
    {
        _counted++;
        var time = Now - _countedFrom;
        if (time < 0.5)
        {
            return false;
        }

        var rate = _counted / time;
        (_counted, _countedFrom) = (0, Now);
        return rate > refreshRate * 1.3;
    }

    public void Wait(double secondsPerFrame)
    {
        _due += secondsPerFrame;
        var now = Now;
        if (now > _due + secondsPerFrame)
        {
            // Too late to catch up: start counting from here.
            _due = now;
            return;
        }

        // A sleep may overshoot by a millisecond or more, so the rest is spun.
        while (_due - Now is var left && left > 0)
        {
            if (left > 0.002)
            {
                Thread.Sleep((int)((left - 0.0015) * 1000));
            }
            else
            {
                Thread.Yield();
            }
        }
    }
}
