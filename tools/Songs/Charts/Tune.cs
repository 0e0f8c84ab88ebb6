/*
 * Lays the leading voice of each section out as one list of notes in song beats, so that a beat
 * can be looked up without knowing its section. The constructor fills the list once; At searches
 * it, falls back on the chord of the moment where the melody rests, and turns the number into a
 * Pitch. Steps reads the same list for the starts of notes.
 */
using Tempolane.Songs.Score;
using Pitch = Vay.TempoCodeAsset.Pitch;

namespace Tempolane.Songs.Charts;

/// <summary>Knows which note of the melody sounds at a beat, so that hits can sound its pitch.</summary>
public sealed class Tune
{
    private readonly SongScore _score;
    private readonly List<(double Beat, double End, double Pitch)> _notes = [];

    public Tune(SongScore score)
    {
        _score = score;
        foreach (var section in score.Sections)
        {
            var voice = score.Leader(section);
            foreach (var note in voice == null ? [] : section.Notes[voice])
            {
                _notes.Add((section.StartBeat + note.Beat, section.StartBeat + note.Beat + note.Length, note.Pitches[0]));
            }
        }
    }

    public Pitch At(double beat)
    {
        // Without a match FindLast gives a tuple of zeros, so an End above 0 tells a found note
        // from a rest.
        var sounding = _notes.FindLast(note => note.Beat <= beat + 1e-3 && beat < note.End);
        return Named(sounding.End > 0 ? sounding.Pitch : ChordTone(beat));
    }

    /// <summary>Where the melody moves on between two beats.</summary>
    public IEnumerable<double> Steps(double from, double to) =>
        _notes.Where(note => note.Beat > from + 0.2 && note.Beat < to - 0.2).Select(note => note.Beat);

    private double ChordTone(double beat)
    {
        var section = _score.Sections.FindLast(section => section.StartBeat <= beat + 1e-6)!;
        return section.Chords.FindLast(chord => chord.Beat <= beat - section.StartBeat + 1e-6).Chord.Tone(5, 60);
    }

    private static Pitch Named(double pitch)
    {
        string[] names = ["C", "CSharp", "D", "DSharp", "E", "F", "FSharp", "G", "GSharp", "A", "ASharp", "B"];
        var note = (int)Math.Round(pitch);
        // 60 becomes C4 and 61 CSharp4; a name the enum lacks gives NonePitch.
        return Enum.TryParse<Pitch>($"{names[note % 12]}{note / 12 - 1}", out var named) ? named : Pitch.NonePitch;
    }
}
