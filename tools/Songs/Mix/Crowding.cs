/*
 * Compares each pair of lines in the balance and names the sections in which both would be hard to
 * tell apart. Of first asks for similar loudness over the whole song, then Hide checks pitch and
 * rhythm section by section. The result is lazy, so the work is done while the caller reads it.
 */
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Mix;

/// <summary>Finds voices that hide each other: they play in one octave, in the same rhythm and about equally loud.</summary>
public static class Crowding
{
    private const double Decibels = 3;
    private const double Semitones = 6;
    private const double SameRhythm = 0.8;

    public static IEnumerable<string> Of(SongScore score, IReadOnlyList<(string Line, double Lufs)> balance)
    {
        var voices = balance.Where(line => score.Lines.ContainsKey(line.Line)).ToList();
        for (var i = 0; i < voices.Count; i++)
        {
            // Skipping the voices up to this one takes each pair once.
            foreach (var other in voices.Skip(i + 1).Where(other => Math.Abs(other.Lufs - voices[i].Lufs) < Decibels))
            {
                var sections = score.Sections.Where(section => Hide(section, voices[i].Line, other.Line)).Select(section => section.Name).ToList();
                if (sections.Count > 0)
                {
                    yield return $"{voices[i].Line} and {other.Line} in {string.Join(", ", sections)}";
                }
            }
        }
    }

    private static bool Hide(Section section, string one, string other)
    {
        if (section.Notes.GetValueOrDefault(one) is not { Count: > 0 } first || section.Notes.GetValueOrDefault(other) is not { Count: > 0 } second)
        {
            return false;
        }

        var (beats, others) = (Beats(first), Beats(second));
        // Rhythm is the share of common beats among all beats of both: 8 of 10 is enough, 7 of 10
        // is not.
        return Math.Abs(first.Average(Middle) - second.Average(Middle)) < Semitones
            && beats.Intersect(others).Count() >= SameRhythm * beats.Union(others).Count();
    }

    /// <summary>
    /// Rounding to 1/240 of a beat lets starts match that differ only by calculation.
    /// </summary>
    private static HashSet<long> Beats(List<ScoreNote> notes) => [.. notes.Select(note => (long)Math.Round(note.Beat * 240))];

    private static double Middle(ScoreNote note) => note.Pitches.Average();
}
