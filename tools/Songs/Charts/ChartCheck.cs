using Tempolane.Songs.Score;
using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>Refuses what hands cannot play, or what a difficulty should not ask for.</summary>
public sealed class ChartCheck(SongScore score)
{
    /// <summary>Time to find the beat before the first note.</summary>
    private const double QuietSeconds = 1.5;

    /// <summary>Time that fingers need to leave a long note.</summary>
    public const double ReleaseSeconds = 0.1;

    /// <summary>
    /// On a very hard chart, the first press after a second of rest also tries the notes that come this soon after it.
    /// They would be missed before their time.
    /// </summary>
    public const double RestSeconds = 1;
    public const double ReachSeconds = 0.15;

    private const double ShortestMashSeconds = 0.45;
    private const double LongestMashSeconds = 3;
    private const double FastestHandSeconds = 0.16;

    // Least time between two notes, and most notes in any one second and any five.
    private static readonly Dictionary<Difficulty, (double Gap, int Second, int Five)> Limits = new()
    {
        [Difficulty.Easy] = (0.34, 3, 9),
        [Difficulty.Normal] = (0.2, 4, 14),
        [Difficulty.Hard] = (0.17, 6, 22),
        [Difficulty.VeryHard] = (0.11, 8, 33),
        [Difficulty.Extra] = (0.085, 11, 45),
    };

    /// <summary>The least time between two notes of a difficulty.</summary>
    public static double Gap(Difficulty difficulty) => Limits[difficulty].Gap;

    /// <summary>Everything that is wrong, by its place in the song.</summary>
    public List<string> Faults(ChartNotes chart)
    {
        var faults = new List<string>();
        var (gap, mostInOne, mostInFive) = Limits[chart.Difficulty];
        var notes = chart.Notes.OrderBy(note => note.Beat).ToList();
        var starts = notes.ConvertAll(note => Seconds(note.Beat));
        if (notes.Count > 0 && starts[0] < QuietSeconds)
        {
            Add(notes[0], $"the first note comes {starts[0]:0.0} s after the start");
        }

        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            if (i > 0)
            {
                CheckPair(notes[i - 1], note, starts[i - 1], starts[i]);
            }

            if (note.Type == NoteData.Type.Repeatedly && Seconds(note.End) - starts[i] is < ShortestMashSeconds or > LongestMashSeconds)
            {
                Add(note, $"a mash of {Seconds(note.End) - starts[i]:0.0} s");
            }

            Crowd(i, 1, mostInOne);
            Crowd(i, 5, mostInFive);
        }

        CheckHands(notes, starts);
        if (chart.Difficulty == Difficulty.VeryHard)
        {
            CheckRests(notes, starts);
        }

        return faults;

        void CheckRests(List<ChartNote> all, List<double> at)
        {
            for (var i = 1; i + 1 < all.Count; i++)
            {
                var press = all[i - 1].Type == NoteData.Type.HoldFlick ? Seconds(all[i - 1].End) : at[i];
                var next = all[i - 1].Type == NoteData.Type.HoldFlick ? i : i + 1;
                if (press - at[i - 1] >= RestSeconds && all[i - 1].Type != NoteData.Type.Repeatedly && at[next] - press < ReachSeconds)
                {
                    Add(all[next], $"it comes {at[next] - press:0.00} s after the first press that follows a rest");
                }
            }
        }

        void CheckPair(ChartNote before, ChartNote note, double earlier, double now)
        {
            if (!before.IsPoint && now < Seconds(before.End) + ReleaseSeconds)
            {
                Add(note, "it begins before the hands have left the long note");
            }
            else if (now - earlier < gap - 1e-3)
            {
                Add(note, $"it follows {now - earlier:0.00} s after the last one; {chart.Difficulty} allows {gap:0.00}");
            }
        }

        void Crowd(int first, double seconds, int most)
        {
            var count = 0;
            for (var i = first; i < notes.Count && starts[i] < starts[first] + seconds - 1e-3; i++)
            {
                count++;
            }

            if (count > most)
            {
                Add(notes[first], $"{count} notes in {seconds} s; {chart.Difficulty} allows {most}");
            }
        }

        void CheckHands(List<ChartNote> all, List<double> at)
        {
            foreach (var side in new[] { InputType.Left, InputType.Right })
            {
                var last = double.MinValue;
                for (var i = 0; i < all.Count; i++)
                {
                    if (all[i].Side == side || all[i].Side == InputType.Both)
                    {
                        if (at[i] - last < FastestHandSeconds - 1e-3)
                        {
                            Add(all[i], $"the {side.ToString().ToLowerInvariant()} hand has {at[i] - last:0.00} s since its last note");
                        }

                        last = Seconds(all[i].End);
                    }
                }
            }
        }

        void Add(ChartNote note, string fault) => faults.Add($"{score.Name} {chart.Difficulty}, {note.Place}: {fault}");
    }

    private double Seconds(double beat) => score.Tempo.Seconds(score.Swung(beat));
}
