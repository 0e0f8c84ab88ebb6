using System.Globalization;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Score;

/// <summary>A song as it stands in its .song file.</summary>
public sealed class SongScore
{
    public required string Name { get; init; }

    /// <summary>The song that this is another version of.</summary>
    public string? VersionOf { get; set; }

    /// <summary>How many semitones a version lies above its song.</summary>
    public int Transposed { get; set; }

    public string Title { get; set; } = "";
    public string Artist { get; set; } = "";
    public int BeatsPerBar { get; set; } = 4;

    /// <summary>How its parts follow each other, in words; songs of one form share them.</summary>
    public string Form { get; set; } = "";

    /// <summary>Share of a sixteenth by which every second one comes late.</summary>
    public double Swing { get; set; }

    /// <summary>In LUFS.</summary>
    public double Loudness { get; set; } = -12.5;

    /// <summary>The sound bank of music that is no song to be played, and its category.</summary>
    public (string Name, string Category)? Bank { get; set; }

    /// <summary>The end rings over into the beginning.</summary>
    public bool Loops { get; set; }

    public Key Key { get; set; } = new(0, Mode.Major);
    public string Kit { get; set; } = "festival";
    public Line Drums { get; set; } = new("drums", "");
    public double RoomSeconds { get; set; } = 1.8;
    public double EchoBeats { get; set; } = 0.75;

    public Dictionary<string, Line> Lines { get; } = [];

    /// <summary>The voices that can carry the tune; in each section the first one that plays does.</summary>
    public string[] Melody { get; set; } = ["sing", "lead", "bells", "pluck"];

    public List<Section> Sections { get; } = [];
    public Tempo Tempo { get; } = new();

    /// <summary>Where the preview of the song is cut out.</summary>
    public string PreviewSection { get; set; } = "";
    public double PreviewSeconds { get; set; } = 18;

    public double Beats => Sections.Count == 0 ? 0 : Sections[^1].StartBeat + Sections[^1].Beats;

    public Section Section(string name) => Sections.Find(section => section.Name == name)
        ?? throw new FormatException($"{Name}: there is no section \"{name}\"");

    /// <summary>"chorus" is the start of a section, "chorus+16" sixteen beats into it.</summary>
    public double BeatOf(string moment)
    {
        var parts = moment.Split('+');
        return Section(parts[0]).StartBeat + (parts.Length > 1 ? TextBlocks.Number(parts[1]) : 0);
    }

    /// <summary>The voice that carries the tune of a section, if any does.</summary>
    public string? Leader(Section section) => Melody.FirstOrDefault(name => section.Notes.GetValueOrDefault(name) is { Count: > 0 });

    /// <summary>Where a beat sounds: with swing, every second sixteenth comes a little late.</summary>
    public double Swung(double beat)
    {
        var sixteenth = beat * 4;
        var whole = Math.Floor(sixteenth + 1e-6);
        return ((long)whole & 1) == 1 && sixteenth - whole < 1e-3 ? beat + Swing / 4 : beat;
    }
}

/// <summary>One instrument of a song and its place in the mix.</summary>
public sealed record Line(string Name, string Patch)
{
    /// <summary>File and line where it is written.</summary>
    public string Place { get; init; } = "";

    public double Decibels { get; set; }
    public double Pan { get; set; }
    public double Room { get; set; } = 0.12;
    public double Echo { get; set; }
    public double Chorus { get; set; }

    /// <summary>How far the line steps back at every kick.</summary>
    public double Duck { get; set; }

    public int Octave { get; set; }

    /// <summary>Share of its length that a note is held.</summary>
    public double Gate { get; set; } = 0.96;

    /// <summary>Frequencies above and below which the line is kept, so that it leaves room for others; 0 keeps all.</summary>
    public double Above { get; set; }
    public double Below { get; set; }

    public float Gain => Sound.FromDecibels(Decibels);
}

/// <summary>A passage of the song with what every line plays in it.</summary>
public sealed class Section
{
    public required string Name { get; init; }
    public double StartBeat { get; set; }
    public double Beats { get; set; }
    public int Shift { get; set; }
    public double? Tempo { get; set; }
    public List<(double Beat, Chord Chord)> Chords { get; set; } = [];
    public List<Hit> Drums { get; set; } = [];

    /// <summary>The lines that two more players double, one on either side.</summary>
    public string[] Wide { get; set; } = [];

    /// <summary>A filter that opens (or closes) over the section, in hertz, and the lines that go through it.</summary>
    public (double From, double To, string[] Lines)? Opening { get; set; }

    /// <summary>What the lines play, by line, in beats from the start of the section.</summary>
    public Dictionary<string, List<ScoreNote>> Notes { get; set; } = [];
}

/// <summary>A stroke of the drums.</summary>
public readonly record struct Hit(double Beat, string Drum, float Velocity);

/// <summary>A note in beats, with every pitch that sounds in it.</summary>
public readonly record struct ScoreNote(double Beat, double Length, double[] Pitches, float Velocity, string Syllable, bool Tied);
