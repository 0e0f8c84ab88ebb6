namespace Tempolane.Engine;

/// <summary>
/// Follows a sound card that takes its samples in blocks. The count of taken samples only tells in which block the card is,
/// so a steady timer runs between the blocks, and is led back whenever it leaves the block that the count proves.
/// </summary>
internal sealed class DeviceClock(int sampleRate, int blockFrames)
{
    // The card never takes a block early, but its thread may be late: a block that came proves more than one that is missing.
    private const double LedForward = 0.5;
    private const double LedBack = 0.1;
    private const int MostBlocksOff = 6;
    private const int Marks = 32;
    private const double MarkSeconds = 0.25;

    private readonly (double Time, long Taken)[] _marks = new (double, long)[Marks];
    private int _markCount;
    private double _time;
    private double _frames;

    /// <summary>The frame that is heard now: the newest block waits behind the one that sounds. Never goes back.</summary>
    public double Heard { get; private set; } = double.NegativeInfinity;

    /// <param name="time">A steady timer, in seconds.</param>
    /// <param name="taken">Frames that the card has taken so far, in whole blocks.</param>
    public void Observe(double time, long taken)
    {
        _frames += Rate(time, taken) * (time - _time);
        _time = time;
        if (_frames < taken - blockFrames)
        {
            _frames += (taken - blockFrames - _frames) * LedForward;
        }
        else if (_frames > taken)
        {
            _frames += (taken - _frames) * LedBack;
        }
        var middle = taken - (blockFrames / 2.0);
        if (Math.Abs(middle - _frames) > MostBlocksOff * blockFrames)
        {
            _frames = middle;
        }
        Heard = Math.Max(Heard, _frames - blockFrames);
    }

    /// <summary>Forgets what was measured, as after a time in which the card stood still.</summary>
    public void Restart(double time)
    {
        _time = time;
        _markCount = 0;
    }

    /// <summary>Frames per second: as the card says, unless the blocks of the last seconds prove another rate.</summary>
    private double Rate(double time, long taken)
    {
        if (_markCount == 0)
        {
            _marks[0] = (time, taken);
            _markCount = 1;
            return sampleRate;
        }
        var oldest = _marks[_markCount < Marks ? 0 : _markCount % Marks];
        var span = time - oldest.Time;
        if (time - _marks[(_markCount - 1) % Marks].Time > MarkSeconds)
        {
            _marks[_markCount++ % Marks] = (time, taken);
        }
        if (span < MarkSeconds)
        {
            return sampleRate;
        }
        var measured = (taken - oldest.Taken) / span;
        var doubt = blockFrames / span;
        return Math.Clamp(sampleRate, measured - doubt, measured + doubt);
    }
}
