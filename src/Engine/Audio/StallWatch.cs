namespace Tempolane.Engine;

/// <summary>Notices when a sound card takes no samples any more.</summary>
internal sealed class StallWatch
{
    /// <summary>An output that was asleep may take a first block, and then nothing for a while.</summary>
    private const double WakeSeconds = 2;

    /// <summary>A longer time between two looks says nothing: the whole game stood still, and the card with it.</summary>
    private const double LongestStep = 0.25;

    private double _playsSince = double.NaN;
    private double _time;
    private long _taken;

    /// <summary>For how long the card should have taken something and has not.</summary>
    public double Seconds { get; private set; }

    /// <param name="time">A steady timer, in seconds.</param>
    /// <param name="taken">Frames that the card has taken so far.</param>
    public void Observe(double time, long taken)
    {
        if (double.IsNaN(_playsSince))
        {
            _playsSince = time + WakeSeconds;
        }
        else if (taken != _taken)
        {
            _playsSince = Math.Max(_playsSince, time);
        }
        else
        {
            _playsSince += Math.Max(0, time - _time - LongestStep);
        }

        (_time, _taken) = (time, taken);
        Seconds = Math.Max(0, time - _playsSince);
    }

    /// <summary>The card was halted, and may be asleep when it goes on.</summary>
    public void Restart() => (_playsSince, Seconds) = (double.NaN, 0);
}
