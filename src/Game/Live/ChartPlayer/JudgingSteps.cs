namespace Vay.Ingame;

/// <summary>
/// The clock of the judging: it moves in fixed steps of the song, and stops at the very moment of every input. Frames only
/// decide when that happens.
/// </summary>
/// <param name="judge">Judges what is due at a music second.</param>
/// <param name="hearHolding">Lets the notes hear hands that only hold.</param>
internal sealed class JudgingSteps(Action<float> judge, Action hearHolding)
{
    private const double StepsPerSecond = 240;

    /// <summary>Hands that only hold are heard 60 times a second.</summary>
    private const int StepsPerHolding = 4;

    /// <summary>After a longer gap the song was moved, and what lies between is not judged.</summary>
    private const float LongestGap = 10;

    /// <summary>More than the error of a frame's second, and less than anybody notices.</summary>
    private const double SameStart = 0.0001;

    private long _nextStep;
    private float _frameSecond;

    /// <summary>Real time at which the song was at 0.</summary>
    private double _songStart;

    /// <summary>The music second up to which everything has been judged.</summary>
    public float Second { get; private set; }

    /// <summary>The song begins again.</summary>
    public void Rewind() => (_nextStep, Second) = (0, 0);

    /// <summary>A frame has come to this second of the song. Judges nothing yet.</summary>
    public void Follow(double exactSecond, double realNow)
    {
        var second = _frameSecond = (float)exactSecond;

        // Measured anew in each frame it would carry that frame's error, and an input on a border another grade at another rate.
        if (Math.Abs(realNow - exactSecond - _songStart) > SameStart)
        {
            _songStart = realNow - exactSecond;
        }

        if (second < Second || second > Second + LongestGap)
        {
            _nextStep = (long)Math.Floor(second * StepsPerSecond);
            Second = second;
        }
    }

    /// <summary>The music second of an input of this frame. What has been judged stays judged.</summary>
    public float SecondAt(double realTime) => Math.Clamp((float)(realTime - _songStart), Second, _frameSecond);

    public void StepUpTo(float second)
    {
        for (var step = SecondOf(_nextStep); step <= second; step = SecondOf(_nextStep))
        {
            Judge(step);
            if (_nextStep++ % StepsPerHolding == 0)
            {
                hearHolding();
            }
        }
    }

    /// <summary>Brings the notes to the moment of an input, lets them hear it, and judges what follows from it.</summary>
    public void JudgeAround(float second, Action hear)
    {
        StepUpTo(second);
        if (second > Second)
        {
            Judge(second);
        }

        hear();

        // Hands that hold are heard at the steps themselves, where the next step judges the rest.
        if (second != SecondOf(_nextStep - 1))
        {
            Judge(second);
        }
    }

    private void Judge(float second)
    {
        Second = second;
        judge(second);
    }

    private static float SecondOf(long step) => (float)(step / StepsPerSecond);
}
