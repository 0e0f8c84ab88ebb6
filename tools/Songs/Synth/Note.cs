namespace Tempolane.Songs.Synth;

/// <summary>One note to be sounded, in seconds from the start of the song.</summary>
public readonly record struct Note(double Start, double Length, double Pitch, float Velocity)
{
    /// <summary>Pitch to slide over from; the note's own when it starts anew.</summary>
    public double From { get; init; } = Pitch;

    /// <summary>The same throat or string came from another note, and so need not begin from silence.</summary>
    public bool Follows { get; init; }

    /// <summary>It goes on to the next note, so this one does not ring into it.</summary>
    public bool GoesOn { get; init; }

    /// <summary>What a singer sings on it.</summary>
    public string Syllable { get; init; } = "";

    public static double Hertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);
}
