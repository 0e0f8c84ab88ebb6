/*
 * Prints a report on songs and marks with "!" what falls outside a frame or comes too close to
 * another song. Print reads the scores, compares their traits and passes each one to PrintMelody
 * and PrintKey, which work on the written notes, and to PrintMix if there is a sound file of the
 * song. Framed values go through Say, which sets the mark, while Share, Class and Correlation do
 * the reckoning. The outcome is only printed: no score is changed by it.
 */
using Tempolane.Songs.Mix;
using Tempolane.Songs.Output;
using Tempolane.Songs.Score;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs;

/// <summary>Holds a song against what was counted in several hundred pop songs, for who cannot trust his ears.</summary>
public static class ScoreAims
{
    private const double LongBeats = 1;
    private const double BreathBeats = 0.5;
    /// <summary>
    /// In semitones; a move of exactly 5 already counts.
    /// </summary>
    private const int Leap = 5;

    /// <summary>
    /// Index 0 is the tonic, and each further one lies a semitone higher. PrintKey turns the row to
    /// the tonic that it tries.
    /// </summary>
    private static readonly double[] MajorProfile = [6.35, 2.23, 3.48, 2.33, 4.38, 4.09, 2.52, 5.19, 2.39, 3.66, 2.29, 2.88];
    private static readonly double[] MinorProfile = [6.33, 2.68, 3.52, 5.38, 2.60, 3.53, 2.54, 4.75, 3.98, 2.69, 3.34, 3.17];

    /// <summary>Dorian is minor with a high sixth.</summary>
    private static readonly double[] DorianProfile = [.. MinorProfile[..8], MinorProfile[9], MinorProfile[8], .. MinorProfile[10..]];
    private static readonly string[] Names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    /// <summary>What finished records have beside their bass band, in decibels.</summary>
    private static readonly (string Band, double From, double To)[] Records = [("sub", -6, -3), ("low mid", -3, -2), ("mid", -5, -3), ("presence", -10, -7), ("air", -17, -12)];

    public static void Print(string[] names)
    {
        // The songs to compare with, without versions and without those that name a bank. They are
        // also the ones reported when no names are given; a name may ask for any song.
        var songs = Directory.GetFiles(Folders.Songs, "*.song").Order(StringComparer.Ordinal).Select(ScoreReader.Read).Where(score => score.Bank == null && score.VersionOf == null).ToList();
        foreach (var score in names.Length > 0 ? names.Select(name => ScoreReader.Read(Path.Combine(Folders.Songs, name + ".song"))) : songs)
        {
            var traits = Traits.Of(score);
            Console.WriteLine($"{score.Name} {score.Title}");
            Console.WriteLine("  " + traits);
            // A song is not held against itself or the song it is a version of, and one with a
            // bank is held against none.
            foreach (var other in songs.Where(other => other.Name != score.Name && other.Name != score.VersionOf && score.Bank == null && traits.DifferencesTo(Traits.Of(other)) < Traits.LeastDifferences))
            {
                Console.WriteLine($"! too much like {other.Title}: {Traits.Of(other)}");
            }

            PrintMelody(score);
            PrintKey(score);
            foreach (var clash in Clashes.Of(score))
            {
                Console.WriteLine($"  rubs: {clash}");
            }

            var song = Path.Combine(Folders.Songs, $"Song_{score.Name}.ogg");
            if (File.Exists(song))
            {
                PrintMix(score, OggFile.Read(song));
            }
        }
    }

    private static void PrintMelody(SongScore score)
    {
        var notes = score.Sections.SelectMany(section => Tune(score, section)).ToList();
        // Three notes make two moves, the fewest that can show what follows a leap.
        if (notes.Count < 3)
        {
            Console.WriteLine("  no melody; \"melody NAME...\" says which voices carry it");
            return;
        }

        // The next pitch minus the present one, so a rise is positive; n notes give n - 1 moves.
        var moves = notes.Skip(1).Zip(notes, (next, note) => (int)Math.Round(next.Pitch - note.Pitch)).ToList();
        // The product of the two signs is -1 when the tune turns back after a leap, 0 when it
        // repeats the note and 1 when it goes on: +7 and then -2 gives -1.
        var afterLeaps = moves.Zip(moves.Skip(1)).Where(pair => Math.Abs(pair.First) >= Leap).Select(pair => Math.Sign(pair.First) * Math.Sign(pair.Second)).ToList();
        // Bars count from 0 at the start of the song. The small addition puts a note that lies a
        // hair before a bar line into the bar that it begins. Bars in which no note begins are
        // missing from the list.
        var bars = notes.GroupBy(note => Math.Floor(note.Beat / score.BeatsPerBar + 1e-6)).Select(bar => (Bar: (int)bar.Key, Notes: bar.ToList())).ToList();
        var tunes = bars.ConvertAll(bar => (bar.Bar, Text: Text(bar, withPitch: true)));
        var phrases = new List<double>();
        // Runs one past the last note to close the last phrase; that test stands first, so
        // notes[i] is not read beyond the end. A phrase lasts from its first note to the end of
        // its last, without the breath.
        for (int first = 0, i = 1; i <= notes.Count; i++)
        {
            if (i == notes.Count || notes[i].Beat - notes[i - 1].End >= BreathBeats - 1e-6)
            {
                phrases.Add(notes[i - 1].End - notes[first].Beat);
                first = i;
            }
        }

        Say("range, semitones", notes.Max(note => note.Pitch) - notes.Min(note => note.Pitch), 14, 23);
        Say("steps", Share(moves, move => Math.Abs(move) is 1 or 2), 32, 59, "%");
        Say("leaps of 5 semitones or more", Share(moves, move => Math.Abs(move) >= Leap), 7, 21, "%");
        Say("chord tones on beats", Share(notes.Where(note => Math.Abs(note.Beat - Math.Round(note.Beat)) < 1e-6), note => note.IsInChord), 55, 86, "%");
        Say("chord tones among long notes", Share(notes.Where(note => note.End - note.Beat >= LongBeats), note => note.IsInChord), 57, 100, "%");
        // Each bar finds itself once, so only a count above 1 is a return.
        Say("bars that return exactly", Share(tunes, bar => tunes.Count(other => other.Text == bar.Text) > 1), 51, 97, "%");
        Say("commonest bar rhythm", 100.0 * bars.GroupBy(bar => Text(bar, withPitch: false)).Max(same => same.Count()) / bars.Count, 9, 29, "%");
        // The median; of an even number, the upper of the two middle ones.
        Say("phrase, beats", phrases.Order().ElementAt(phrases.Count / 2), 4, 15);
        Console.WriteLine($"  after a leap  back {Share(afterLeaps, way => way < 0):0} %, same note {Share(afterLeaps, way => way == 0):0} %, on {Share(afterLeaps, way => way > 0):0} %  (59, 25, 17)");

        // The hook is the pair of bars that comes back most often.
        var hook = tunes.Zip(tunes.Skip(1)).Where(pair => pair.Second.Bar == pair.First.Bar + 1)
            .GroupBy(pair => pair.First.Text + "|" + pair.Second.Text).MaxBy(same => same.Count());
        // Without two neighbouring bars that have notes, hook is null, and 99 falls outside the
        // frame. Otherwise the first pair in the group is the earliest: from bar 8 in 4/4 at a
        // tempo of 120, that is 16 seconds.
        Say("seconds to the hook", hook == null ? 99 : score.Tempo.Seconds((double)hook.First().First.Bar * score.BeatsPerBar), 0, 15);

        // Writes where each note stands in its bar in 240ths of a beat, so that quarters (60) and
        // thirds (80) become whole numbers to compare as text. The section's shift is taken off,
        // so a bar that returns higher up counts as the same. Lengths are left out.
        string Text((int Bar, List<TuneNote> Notes) bar, bool withPitch) =>
            string.Join(' ', bar.Notes.Select(note => $"{(note.Beat - bar.Bar * score.BeatsPerBar) * 240:0}{(withPitch ? $":{note.Pitch - note.Shift:0}" : "")}"));
    }

    /// <summary>
    /// Moves beats from the section's count to the song's; a section without a leader gives no
    /// notes.
    /// </summary>
    private static IEnumerable<TuneNote> Tune(SongScore score, Section section) =>
        (score.Leader(section) is { } leader ? section.Notes[leader] : []).Select(note =>
        {
            var chord = section.Chords.FindLast(change => change.Beat <= note.Beat + 1e-6).Chord;
            // The bass counts as a chord tone too, and Class leaves the octave out of the
            // comparison.
            var isInChord = chord.Steps.Select(step => chord.Root + step).Append(chord.Bass).Any(tone => Class(tone) == Class(note.Pitches[0]));
            return new TuneNote(section.StartBeat + note.Beat, section.StartBeat + note.Beat + note.Length, note.Pitches[0], section.Shift, isInChord);
        });

    private static void PrintKey(SongScore score)
    {
        var lengths = new double[12];
        foreach (var section in score.Sections)
        {
            foreach (var note in section.Notes.Values.SelectMany(notes => notes))
            {
                // Each pitch adds the note's full length, so long notes weigh more. The shift is
                // taken off so that moved sections still speak for the key as it is written.
                Array.ForEach(note.Pitches, pitch => lengths[Class(pitch - section.Shift)] += note.Length);
            }
        }

        // Tries each mode on all twelve tonics, best match first. For tonic 7, tone 7 reads index
        // 0 of the profile and tone 2 reads index 7.
        var keys = Enum.GetValues<Mode>().SelectMany(mode => Enumerable.Range(0, 12).Select(tonic => new Key(tonic, mode))).OrderByDescending(key =>
            Correlation(lengths, [.. Enumerable.Range(0, 12).Select(tone => Profile(key.Mode)[(tone - key.Tonic + 12) % 12])])).ToList();
        var place = keys.IndexOf(score.Key) + 1;
        Console.WriteLine($"{(place == 1 ? "  " : "! ")}key  {Name(score.Key)}{(place == 1 ? "" : $" is only number {place}; it sounds like {Name(keys[0])}")}");

        static double[] Profile(Mode mode) => mode switch { Mode.Major => MajorProfile, Mode.Minor => MinorProfile, _ => DorianProfile };
        static string Name(Key key) => $"{Names[key.Tonic]} {key.Mode.ToString().ToLowerInvariant()}";
    }

    private static void PrintMix(SongScore score, Sound song)
    {
        var bands = Measure.Levels(song);
        foreach (var (band, from, to) in Records)
        {
            // Taken against the song's own bass, so that the overall level of the file drops out.
            Say($"{band} beside bass, dB", bands[band] - bands["bass"], from, to);
        }

        var (peak, loudness) = (Sound.ToDecibels(Math.Max(song.Left.Max(Math.Abs), song.Right.Max(Math.Abs))), Loudness.Of(song));
        Say("peak, dB", peak, -1.6, -0.4);
        Say("peak minus loudness, dB", peak - loudness, 10, 14);
        Say("loudness, LUFS", loudness, -13, -12);
        // Left out unless the song has both kinds of section.
        if (LoudnessOf("chorus") is { } chorus && LoudnessOf("verse") is { } verse)
        {
            Say("choruses above verses, dB", chorus - verse, 1, 5);
        }

        // Averages over the sections whose names begin with the word, so "chorus2" counts too;
        // null if there are none.
        double? LoudnessOf(string kind)
        {
            var parts = score.Sections.Where(section => section.Name.StartsWith(kind, StringComparison.Ordinal)).Select(section =>
            {
                var start = score.Tempo.Seconds(section.StartBeat);
                // The length is the difference of two times, because the tempo can change from
                // section to section.
                return Loudness.Of(song.Cut(Sound.Samples(start), Sound.Samples(score.Tempo.Seconds(section.StartBeat + section.Beats) - start)));
            }).ToList();
            return parts.Count > 0 ? parts.Average() : null;
        }
    }

    /// <summary>A "!" marks what lies outside the frame.</summary>
    private static void Say(string name, double value, double from, double to, string unit = "")
    {
        // Rounded before the test, so that the mark agrees with the number printed: 14.04 counts
        // as 14 and stays within a limit of 14.
        var rounded = Math.Round(value, 1);
        Console.WriteLine($"{(rounded < from || rounded > to ? "! " : "  ")}{name}  {rounded:0.#}{unit}  ({from} to {to})");
    }

    private static double Share<T>(IEnumerable<T> all, Func<T, bool> counts)
    {
        var list = all.ToList();
        // An empty list gives 0, where the division would give no number.
        return list.Count == 0 ? 0 : 100.0 * list.Count(counts) / list.Count;
    }

    private static double Correlation(double[] a, double[] b)
    {
        var (meanA, meanB) = (a.Average(), b.Average());
        // Pearson's coefficient, from -1 to 1. The floor of 1e-12 makes it 0 when all values of a
        // row are equal, as in a score without notes, where it would be 0 / 0.
        return a.Zip(b, (x, y) => (x - meanA) * (y - meanB)).Sum()
            / Math.Sqrt(Math.Max(a.Sum(x => (x - meanA) * (x - meanA)) * b.Sum(y => (y - meanB) * (y - meanB)), 1e-12));
    }

    /// <summary>
    /// The remainder keeps the sign in C#: -1 % 12 is -1, and adding 12 before the second % gives
    /// 11.
    /// </summary>
    private static int Class(double pitch) => ((int)Math.Round(pitch) % 12 + 12) % 12;

    /// <summary>
    /// Beat and End count from the start of the song. Pitch is what sounds; less Shift, it is what
    /// is written.
    /// </summary>
    private sealed record TuneNote(double Beat, double End, double Pitch, int Shift, bool IsInChord);
}
