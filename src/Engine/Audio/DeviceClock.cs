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

    // Some cards take many blocks at once, and then none for a while.
    private const double StandsStillAfter = 0.25;

    // Single answers of a sound server are some milliseconds off.
    private const int Answers = 9;
    private const double FollowedInSecond = 2;

    private readonly (double Time, long Taken)[] _marks = new (double, long)[Marks];
    private readonly double[] _answers = new double[Answers];
    private readonly double[] _sorted = new double[Answers];
    private int _answerCount;
    private double _wantedHeldBack = blockFrames;

    /// <summary>Frames between the one that the card takes and the one that is heard. Without an answer the newest block waits behind the one that sounds.</summary>
    private double _heldBack = blockFrames;
    private int _markCount;
    private double _time;
    private double _frames;
    private long _taken;
    private double _movedAt;
    private long? _takenAtAnswer;

    /// <summary>The frame that is heard now. Never goes back.</summary>
    public double Heard { get; private set; } = double.NegativeInfinity;

    /// <param name="time">A steady timer, in seconds.</param>
    /// <param name="taken">Frames that the card has taken so far, in whole blocks.</param>
    public void Observe(double time, long taken)
    {
        if (taken != _taken)
        {
            (_taken, _movedAt) = (taken, time);
        }
        else if (time - _movedAt > StandsStillAfter)
        {
            Restart(time);
        }
        var elapsed = time - _time;
        _frames += Rate(time, taken) * elapsed;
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

        _heldBack += (_wantedHeldBack - _heldBack) * Math.Clamp(elapsed * FollowedInSecond, 0, 1);
        Heard = Math.Max(Heard, _frames - _heldBack);
    }

    /// <summary>
    /// Takes what the system knows of the way from the card's taking to the ear: a sound server has buffers of its own, and wireless
    /// headphones add a fifth of a second. Only a card that moves tells it: an output that wakes up may take one block and then play
    /// two seconds of its own silence, of which less and less is left.
    /// </summary>
    /// <param name="time">A moment of the steady timer.</param>
    /// <param name="taken">Frames that the card had taken by then.</param>
    /// <param name="heldBack">How many of them were still to be heard.</param>
    public void Hear(double time, long taken, double heldBack)
    {
        var hasMoved = _takenAtAnswer is { } before && before != taken;
        _takenAtAnswer = taken;
        if (!hasMoved)
        {
            return;
        }

        _answers[_answerCount++ % Answers] = _frames + (sampleRate * (time - _time)) - (taken - heldBack);
        var count = Math.Min(_answerCount, Answers);
        var known = _sorted.AsSpan(0, count);
        _answers.AsSpan(0, count).CopyTo(known);
        known.Sort();
        _wantedHeldBack = known[count / 2];
        if (_answerCount == 1)
        {
            _heldBack = _wantedHeldBack;
        }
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
