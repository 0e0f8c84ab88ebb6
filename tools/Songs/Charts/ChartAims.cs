/*
 * Measures a chart against the ranges of its difficulty and yields one line of text for each
 * measure outside them. The score is digested once, on construction, into a bar length, the places
 * of the leading melody and the beats of the crashes, which Outside then compares with the notes.
 * Ad-lib notes are dropped before counting, and fewer than two remaining notes yield nothing. The
 * lines come lazily, so the measuring happens while the caller enumerates.
 */
using Tempolane.Songs.Score;
using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>Says where a chart leaves the usual frame of its difficulty. Nothing here is wrong by itself; docs/charting.md has the table.</summary>
public sealed class ChartAims(SongScore score)
{
    /// <summary>
    /// Slack for rounding in sums of doubles, used for seconds and beats alike.
    /// </summary>
    private const double Same = 1e-3;

    /// <summary>
    /// The unnamed pair is the run: (7, 0.4) allows seven notes in a row with gaps under 0.4 s, and
    /// int.MaxValue lifts the limit.
    /// </summary>
    private static readonly Dictionary<Difficulty, Aims> All = new()
    {
        [Difficulty.Easy] = new((0.8, 1.2), (2, 4), UsualGap: 0.6, Rest: 1, RestEvery: 12, (7, 0.4), Varied: 0.25, SameBar: 0.25, Tune: 0.9),
        [Difficulty.Normal] = new((1.4, 2), (4, 7), UsualGap: 0.33, Rest: 0.67, RestEvery: 12, (7, 0.3), Varied: 0.4, SameBar: 0.2, Tune: 0.85),
        [Difficulty.Hard] = new((2.2, 2.8), (6, 11), UsualGap: 0.17, Rest: 0.5, RestEvery: 12, (5, 0.2), Varied: 0.55, SameBar: 0.15, Tune: 0.7),
        [Difficulty.VeryHard] = new((3.2, 4), (11, 15), UsualGap: 0.15, Rest: 0.33, RestEvery: 6.5, (9, 0.15), Varied: 0.65, SameBar: 0.15, Tune: 0.55),
        [Difficulty.Extra] = new((4.2, 5.5), (15, 21), UsualGap: 0.08, Rest: 0.33, RestEvery: 10, (int.MaxValue, 0), Varied: 0.75, SameBar: 0.15, Tune: 0.45),
    };

    /// <summary>Two bars of a march are felt as one.</summary>
    private readonly int _bar = score.BeatsPerBar == 2 ? 4 : score.BeatsPerBar;

    /// <summary>
    /// Notes count their beats from the start of their section, so its StartBeat is added.
    /// Whole-number places make the later lookup independent of rounding; sections without a leader
    /// add nothing.
    /// </summary>
    private readonly HashSet<long> _tune = [.. score.Sections.SelectMany(section => score.Leader(section) is { } leader
        ? section.Notes[leader].Select(note => ChartCheck.Place(section.StartBeat + note.Beat))
        : [])];

    private readonly List<double> _crashes = [.. score.Sections.SelectMany(section => section.Drums.Where(hit => hit.Drum == "crash").Select(hit => section.StartBeat + hit.Beat))];

    public IEnumerable<string> Outside(ChartNotes chart, double level)
    {
        var aims = All[chart.Difficulty];
        var notes = chart.Notes.Where(note => !note.AdLib).OrderBy(note => note.Beat).ToList();
        if (notes.Count < 2)
        {
            yield break;
        }

        var starts = notes.ConvertAll(note => Seconds(note.Beat));
        // Gap i lies between notes i and i + 1, so there is one gap fewer than notes.
        var gaps = starts.Skip(1).Zip(starts, (next, start) => next - start).ToList();
        // Divides by the length of the whole song, so a long intro without notes lowers the
        // density.
        var density = notes.Count / score.Tempo.Seconds(score.Beats);
        if (density < aims.Density.From - 0.05 || density > aims.Density.To + 0.05)
        {
            yield return $"{density:0.0} notes a second ({aims.Density.From} to {aims.Density.To})";
        }

        if (Math.Round(level) < aims.Level.From || Math.Round(level) > aims.Level.To)
        {
            yield return $"level {level:0} ({aims.Level.From} to {aims.Level.To})";
        }

        // The upper median: of four gaps it takes the third smallest.
        var usual = gaps.Order().ElementAt(gaps.Count / 2);
        if (usual < aims.UsualGap - Same)
        {
            yield return $"half of the gaps are {usual:0.00} s or less ({aims.UsualGap}+)";
        }

        if (LongestWithoutRest(notes, starts, aims.Rest) is var (seconds, place) && seconds > aims.RestEvery)
        {
            yield return $"{seconds:0} s without a rest of {aims.Rest} s, from {place} ({aims.RestEvery})";
        }

        if (LongestRun(notes, gaps, aims.Run.Gap) is var (length, from) && length > aims.Run.Notes)
        {
            yield return $"a run of {length} notes at {from} ({aims.Run.Notes})";
        }

        // Same keeps a note at beat 3.9999 in bar 1 instead of bar 0 when bars have four beats.
        // Bars without notes form no group, so the shares below are taken of the bars that have
        // some.
        var bars = notes.GroupBy(note => (int)((note.Beat + Same) / _bar)).ToList();
        var varied = (double)bars.Count(bar => bar.Any(note => note.Type != NoteData.Type.Tap || note.Side == InputType.Both)) / bars.Count;
        if (varied < aims.Varied - 0.005)
        {
            yield return $"{varied:P0} of the bars hold more than taps ({aims.Varied:P0}+)";
        }

        // The first bar with the commonest rhythm lends its first note's place to the message.
        var commonest = bars.GroupBy(Rhythm).MaxBy(same => same.Count())!;
        if ((double)commonest.Count() / bars.Count > aims.SameBar + 0.005)
        {
            yield return $"{(double)commonest.Count() / bars.Count:P0} of the bars have the rhythm of {commonest.First().First().Place} (at most {aims.SameBar:P0})";
        }

        var onTune = (double)notes.Count(note => _tune.Contains(ChartCheck.Place(note.Beat))) / notes.Count;
        if (onTune < aims.Tune - 0.005)
        {
            yield return $"{onTune:P0} of the notes lie on the melody ({aims.Tune:P0}+)";
        }

        // A crash is covered only by a note for both sides at the same place; a single-sided note
        // there does not count.
        var both = notes.Where(note => note.Side == InputType.Both).Select(note => ChartCheck.Place(note.Beat)).ToHashSet();
        var bare = _crashes.Count(beat => !both.Contains(ChartCheck.Place(beat)));
        if (chart.Difficulty >= Difficulty.Hard && bare > 0)
        {
            yield return $"{bare} of {_crashes.Count} crashes without X";
        }
    }

    private static (double Seconds, string From) LongestWithoutRest(List<ChartNote> notes, List<double> starts, double rest)
    {
        var (longest, place, first) = (0.0, "", 0);
        for (var i = 1; i <= notes.Count; i++)
        {
            // The extra step at notes.Count closes the last stretch, and must be tested first
            // because starts[i] does not exist there. With a rest of 1, starts 0, 0.5, 1 and 3
            // give stretches of 1 and 0 seconds, so the pause itself is not counted.
            if (i == notes.Count || starts[i] - starts[i - 1] >= rest - Same)
            {
                if (starts[i - 1] - starts[first] > longest)
                {
                    (longest, place) = (starts[i - 1] - starts[first], notes[first].Place);
                }

                first = i;
            }
        }

        return (longest, place);
    }

    private static (int Notes, string From) LongestRun(List<ChartNote> notes, List<double> gaps, double quick)
    {
        var (longest, place, length) = (0, "", 1);
        for (var i = 0; i < gaps.Count; i++)
        {
            // Counts notes, not gaps: with a limit of 0.2, gaps of 0.1, 0.1 and 0.5 give lengths
            // 2, 3 and 1. The run ends at note i + 1 and so begins at i + 2 - length, here note 0.
            length = gaps[i] < quick - Same ? length + 1 : 1;
            if (length > longest)
            {
                (longest, place) = (length, notes[i + 2 - length].Place);
            }
        }

        return (longest, place);
    }

    /// <summary>
    /// Places are taken from the start of the bar, so equal patterns in different bars give equal
    /// text. Type and side of the notes play no part.
    /// </summary>
    private string Rhythm(IGrouping<int, ChartNote> bar) =>
        string.Join(' ', bar.Select(note => ChartCheck.Place(note.Beat) - ChartCheck.Place((double)bar.Key * _bar)));

    /// <summary>
    /// Swing is applied before the tempo, so gaps and rests are measured in swung time, while bars
    /// and places use the beat as written.
    /// </summary>
    private double Seconds(double beat) => score.Tempo.Seconds(score.Swung(beat));

    private sealed record Aims(
        (double From, double To) Density, (int From, int To) Level, double UsualGap, double Rest, double RestEvery,
        (int Notes, double Gap) Run, double Varied, double SameBar, double Tune);
}
