namespace Tempolane.Songs.Synth;

public enum WaveKind
{
    Sine,
    Triangle,
    Saw,
    Square,
    Pulse,
    Noise,
    Fm,
}

/// <summary>One wave of a patch: its kind, level and distance from the note.</summary>
public sealed record WaveLayer(WaveKind Kind, float Level, double Semitones)
{
    /// <summary>Only for frequency modulation: the modulator's multiple of the pitch, how bright it starts and how fast it calms down.</summary>
    public double Ratio { get; init; } = 1;
    public double Index { get; init; }
    public double IndexDecay { get; init; } = 0.4;
}

/// <summary>Waves without the harsh mirror tones of a naive edge.</summary>
public static class Wave
{
    public const double PulseWidth = 0.27;

    /// <summary>Where in the wave its lowest tone rises through zero.</summary>
    public static double Rise(WaveKind kind) => kind switch
    {
        WaveKind.Saw => 0.5,
        WaveKind.Triangle => 0.25,
        WaveKind.Pulse => PulseWidth / 2 + 0.75,
        _ => 0,
    };

    public static float Saw(double phase, double step) => (float)(2 * phase - 1 - Edge(phase, step));

    public static float Square(double phase, double step, double width)
    {
        var second = phase + 1 - width;
        second -= Math.Floor(second);
        return (float)((phase < width ? 1 : -1) + Edge(phase, step) - Edge(second, step) - (2 * width - 1));
    }

    public static float Triangle(double phase) => (float)(1 - 4 * Math.Abs(phase - 0.5));

    public static float Sine(double phase) => MathF.Sin((float)(phase * 2 * Math.PI));

    /// <summary>Rounds the jump of a wave over the two samples around it.</summary>
    private static double Edge(double phase, double step)
    {
        if (phase < step)
        {
            var t = phase / step;
            return t + t - t * t - 1;
        }

        if (phase > 1 - step)
        {
            var t = (phase - 1) / step;
            return t * t + t + t + 1;
        }

        return 0;
    }
}
