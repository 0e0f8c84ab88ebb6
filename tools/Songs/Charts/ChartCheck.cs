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

    /// <summary>
    /// While a note is held, it takes all that the hands do. Only on the very hard charts does a press that comes this long
    /// after the last one reach another note as well.
    /// </summary>
    public const double FreeHandSeconds = 1.2;

    /// <summary>
    /// Whoever mashes stops a little late. A stroke too many would hit a tap or flick that comes sooner than this, too early;
    /// a note for both hands does not take it.
    /// </summary>
    public const double MashEndSeconds = 0.25;

    public const double ShortestMashSeconds = 0.45;
    private const double LongestMashSeconds = 3;
    private const double FastestHandSeconds = 0.16;

    // Least time between two notes, and most notes in any one second and any five.
    private static readonly Dictionary<Difficulty, (double Gap, int Second, int Five)> Limits = new()
    {
        [Difficulty.Easy] = (0.34, 3, 9),
        [Difficulty.Normal] = (0.2, 4, 14),
        [Difficulty.Hard] = (0.14, 6, 22),
        [Difficulty.VeryHard] = (0.11, 8, 33),
        [Difficulty.Extra] = (0.085, 11, 45),
    };

    /// <summary>Moments at which something begins to sound.</summary>
    private readonly HashSet<long> _sounds = [.. score.Sections.SelectMany(section =>
        section.Notes.Values.SelectMany(notes => notes.Select(note => note.Beat)).Concat(section.Drums.Select(hit => hit.Beat))
            .Select(beat => Place(section.StartBeat + beat)))];

    /// <summary>A beat as a whole number, so that moments that were added up differently still meet.</summary>
    public static long Place(double beat) => (long)Math.Round(beat * 240);

    /// <summary>The least time between two notes of a difficulty.</summary>
    public static double Gap(Difficulty difficulty) => Limits[difficulty].Gap;

    /// <summary>Everything that is wrong, by its place in the song.</summary>
    public List<string> Faults(ChartNotes chart) =>
        Find(chart).ConvertAll(fault => $"{score.Name} {chart.Difficulty}{(fault.Note == null ? "" : $", {fault.Note.Place}")}: {fault.What}");

    /// <summary>The same with the note that is at fault; none where the chart is as a whole.</summary>
    public List<(ChartNote? Note, string What)> Find(ChartNotes chart)
    {
        var faults = new List<(ChartNote? Note, string What)>();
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
            if (!_sounds.Contains(Place(note.Beat)))
            {
                Add(note, "nothing in the score sounds there");
            }

            if (i > 0)
            {
                CheckPair(i);
            }

            if (note.Type == NoteData.Type.Repeatedly && Seconds(note.End) - starts[i] is < ShortestMashSeconds or > LongestMashSeconds)
            {
                Add(note, $"a rapid note of {Seconds(note.End) - starts[i]:0.0} s");
            }

            Crowd(i, 1, mostInOne);
            Crowd(i, 5, mostInFive);
        }

        // Each card behind the leader has a skill, and waits for a note of its own. The tutorial's charts show as many as they explain.
        var calls = notes.Where(note => note.Skill).ToList();
        foreach (var note in calls.Skip(DeckDataEntity.DeckSize - 1))
        {
            Add(note, "it calls a skill, and all cards behind the leader have been called");
        }

        if (chart.AssetName == null && calls.Count < DeckDataEntity.DeckSize - 1)
        {
            faults.Add((null, $"only {calls.Count} notes call skills, and {DeckDataEntity.DeckSize - 1} cards behind the leader wait for it"));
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

        void CheckPair(int i)
        {
            var (note, now) = (notes[i], starts[i]);
            var held = notes.Take(i).LastOrDefault(before => !before.IsPoint && now < Seconds(before.End) + ReleaseSeconds);
            if (held != null && !(IsOpenToOtherHand(held) && note.IsPoint && note.Side != InputType.Both && now - starts[i - 1] >= FreeHandSeconds && now < Seconds(held.End)))
            {
                Add(note, chart.Difficulty == Difficulty.VeryHard && now < Seconds(held.End)
                    ? $"a held note leaves the other hand single taps and flicks, {FreeHandSeconds} s after the last press"
                    : "it begins before the hands have left the long note");
            }
            else if (notes[i - 1].Type == NoteData.Type.HoldFlick && now - Seconds(notes[i - 1].End) < gap - 1e-3 && now >= Seconds(notes[i - 1].End))
            {
                Add(note, $"it follows {now - Seconds(notes[i - 1].End):0.00} s after the flick of a long note; {chart.Difficulty} allows {gap:0.00}");
            }
            else if (notes[i - 1].Type == NoteData.Type.Repeatedly && note.Side != InputType.Both && now - Seconds(notes[i - 1].End) < MashEndSeconds - 1e-3)
            {
                Add(note, $"it follows {now - Seconds(notes[i - 1].End):0.00} s after a rapid note, whose last stroke may come late");
            }
            else if (now - starts[i - 1] < gap - 1e-3)
            {
                Add(note, $"it follows {now - starts[i - 1]:0.00} s after the last one; {chart.Difficulty} allows {gap:0.00}");
            }
        }

        bool IsOpenToOtherHand(ChartNote held) => chart.Difficulty == Difficulty.VeryHard && held.Type == NoteData.Type.Hold && held.Side != InputType.Both;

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

        void Add(ChartNote note, string fault) => faults.Add((note, fault));
    }

    private double Seconds(double beat) => score.Tempo.Seconds(score.Swung(beat));
}
