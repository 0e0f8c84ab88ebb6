namespace Tempolane.Engine;

/// <summary>
/// Notices when a sound card had nothing to play. It takes samples as fast as time passes, so when it has fallen behind, the
/// time between was silent.
/// </summary>
internal sealed class GapWatch(int sampleRate, int blockFrames)
{
    private const double PeriodSeconds = 0.5;

    /// <summary>A sound server sometimes takes samples ahead and then waits, which nobody hears. What is lost stays lost.</summary>
    private const int ComparedPeriods = 4;

    /// <summary>A card that has just been opened finds its pace first.</summary>
    private const int FirstPeriods = 6;

    /// <summary>Less is the card's own rate, or frames that looked late. A gap lasts at least a part of a block.</summary>
    private const double ShortestGap = 0.0015;
    private const double PartOfBlock = 1 / 6.0;

    /// <summary>After a longer one the machine had slept, or the card had stopped altogether.</summary>
    private const double LongestGap = 0.4;

    private readonly double _shortest = Math.Max(ShortestGap, PartOfBlock * blockFrames / sampleRate);
    private readonly double[] _leads = new double[ComparedPeriods];
    private double _periodEnd = double.NegativeInfinity;
    private double _lead = double.NegativeInfinity;
    private int _periods;

    /// <summary>Half seconds in which the card had run dry.</summary>
    public int Count { get; private set; }

    /// <param name="time">A steady timer, in seconds.</param>
    /// <param name="taken">Frames that the card has taken so far.</param>
    public void Observe(double time, long taken)
    {
        _lead = Math.Max(_lead, ((double)taken / sampleRate) - time);
        if (time < _periodEnd)
        {
            return;
        }

        // Frames look at the count at any moment, so the best look of each period is compared.
        var behind = _leads.Min() - _lead;
        if (++_periods > FirstPeriods && behind > _shortest && behind < LongestGap)
        {
            Count++;
        }

        _leads[_periods % ComparedPeriods] = _lead;
        (_lead, _periodEnd) = (double.NegativeInfinity, time + PeriodSeconds);
    }

    /// <summary>Forgets the pace, as after a time in which the card stood still.</summary>
    public void Restart() => (_periods, _lead, _periodEnd) = (0, double.NegativeInfinity, double.NegativeInfinity);
}
