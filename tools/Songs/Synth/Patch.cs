namespace Tempolane.Songs.Synth;

/// <summary>An instrument as it stands in patches.txt.</summary>
public sealed class Patch
{
    public required string Name { get; init; }

    public List<WaveLayer> Waves { get; } = [];

    /// <summary>How many detuned copies of every wave sound together, how far apart in cents, and how wide.</summary>
    public int Unison { get; set; } = 1;
    public double Detune { get; set; } = 8;
    public double Width { get; set; } = 0.7;

    public Envelope Amp { get; set; } = new(0.005, 0.2, 0.7, 0.15);

    public FilterKind FilterKind { get; set; } = FilterKind.None;
    public double Cutoff { get; set; } = 20000;
    public double Resonance { get; set; } = 0.7;
    public bool Steep { get; set; }

    /// <summary>How many octaves the filter opens at the start of a note, and how it closes again.</summary>
    public double FilterSweep { get; set; }
    public Envelope FilterShape { get; set; } = new(0.002, 0.25, 0, 0.2);

    /// <summary>How much the filter follows the pitch of the note: 0 not at all, 1 fully.</summary>
    public double KeyFollow { get; set; } = 0.3;

    public double VibratoCents { get; set; }
    public double VibratoHertz { get; set; } = 5.3;
    public double VibratoDelay { get; set; } = 0.25;

    /// <summary>Seconds in which the pitch slides over from the note before.</summary>
    public double Glide { get; set; }

    public double Drive { get; set; }

    /// <summary>Sings syllables: the wave is shaped by the formants of vowels.</summary>
    public bool Sings { get; set; }

    /// <summary>Size of the singer's head: above 1 the vowels sound smaller and brighter.</summary>
    public double Formant { get; set; } = 1;

    /// <summary>The same voice in another head.</summary>
    public Patch WithHead(double size)
    {
        var patch = (Patch)MemberwiseClone();
        patch.Formant *= size;
        return patch;
    }
}
