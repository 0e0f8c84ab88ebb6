/*
 * Reports, section by section, where a harmony or melody line holds a single pitch that rubs. Of
 * walks the notes and words the message, while Rubs compares a note with each chord it overlaps
 * and returns the beat where the first clash begins. Results are produced only as the caller
 * enumerates them.
 */
namespace Tempolane.Songs.Score;

/// <summary>Finds long notes of a melody that rub against the chord below them: a semitone above one of its tones.</summary>
public static class Clashes
{
    /// <summary>
    /// In beats, so three sixteenths (0.75) already count as long.
    /// </summary>
    private const double LongBeats = 0.74;

    private static readonly string[] Names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    public static IEnumerable<string> Of(SongScore score)
    {
        foreach (var section in score.Sections)
        {
            foreach (var (line, notes) in section.Notes.Where(part => part.Key == "harmony" || score.Melody.Contains(part.Key)))
            {
                foreach (var note in notes.Where(note => note.Pitches.Length == 1))
                {
                    if (Rubs(section, note) is { } place)
                    {
                        // Bars count from the start of the section: beat 9 in 4/4 lies in bar 3.
                        yield return $"{section.Name} {line}, bar {(int)(place / score.BeatsPerBar) + 1}: {Names[Class(note.Pitches[0])]}";
                    }
                }
            }
        }
    }

    private static double? Rubs(Section section, ScoreNote note)
    {
        for (var i = 0; i < section.Chords.Count; i++)
        {
            var (beat, chord) = section.Chords[i];
            // A chord lasts until the next one, the last until the section ends, so the chords
            // must be in order of their beats.
            var end = i + 1 < section.Chords.Count ? section.Chords[i + 1].Beat : section.Beats;
            var from = Math.Max(beat, note.Beat);
            var tones = chord.Steps.Select(step => Class(chord.Root + step)).Append(chord.Bass).ToArray();
            // Only the time shared with this chord counts. Over C major an F clashes, since E lies
            // just below it; F# does not, and a B over Cmaj7 belongs to the chord.
            if (Math.Min(end, note.Beat + note.Length) - from >= LongBeats
                && !tones.Contains(Class(note.Pitches[0])) && tones.Contains(Class(note.Pitches[0] - 1)))
            {
                return from;
            }
        }

        return null;
    }

    private static int Class(double pitch) => ((int)Math.Round(pitch) % 12 + 12) % 12;
}
