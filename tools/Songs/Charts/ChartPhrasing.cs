/*
 * Compares a chart with the tune, which the constructor gathers from the leading part of each
 * section that has one, sorted by beat. A chart note finds its tune note through _places, keyed by
 * ChartCheck.Place of the beat; a note without a match counts as neither high nor sung nor
 * repeated. Outside looks at the kinds of notes and OutsidePlus at the hands, and both yield their
 * remarks lazily. Musical gaps are measured in beats, but what hands and ears notice is measured
 * in seconds.
 */
using Tempolane.Songs.Score;
using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>Says where the kinds and hands of a chart do not follow the tune. Nothing here is wrong by itself.</summary>
public sealed class ChartPhrasing
{
    /// <summary>
    /// Slack for rounding, used for beats as well as for pitches.
    /// </summary>
    private const double Same = 1e-3;
    private const double LongSeconds = 1;
    private const double BreathBeats = 0.5;

    // An end is where the hands rest longer than just before, or this long.
    private const double Lingering = 1.4;
    private const double RestSeconds = 0.4;

    // The time in which one hand plays twice with ease, and after which nobody notices which one plays.
    private const double EasyHandSeconds = 0.2;
    private const double FreeHandSeconds = 0.45;

    private readonly SongScore _score;
    private readonly List<(double Beat, double End, double Pitch)> _tune;
    private readonly Dictionary<long, int> _places;

    public ChartPhrasing(SongScore score)
    {
        _score = score;
        // A chord counts with its first pitch only, and a section without a leader adds nothing.
        _tune = [.. score.Sections.SelectMany(section => score.Leader(section) is { } leader
            ? section.Notes[leader].Select(note => (section.StartBeat + note.Beat, section.StartBeat + note.Beat + note.Length, note.Pitches[0]))
            : []).OrderBy(note => note.Item1)];
        // Tune notes that share a place would make ToDictionary throw, so the first of each group
        // stands for them.
        _places = _tune.Select((note, index) => (note, index)).GroupBy(entry => ChartCheck.Place(entry.note.Beat)).ToDictionary(same => same.Key, same => same.First().index);
    }

    /// <param name="notes">In their order, without extras.</param>
    public IEnumerable<string> Outside(IReadOnlyList<ChartNote> notes)
    {
        var flicks = Enumerable.Range(0, notes.Count).Where(i => notes[i].Type == NoteData.Type.Flick).ToList();
        var loose = flicks.Where(i => !IsHigh(notes[i]) && !IsEnd(notes, i)).ToList();
        // Needs at least three loose flicks and more than a third of them all: 3 of 8 are
        // reported, 3 of 9 are not.
        if (loose.Count * 3 > flicks.Count && loose.Count > 2)
        {
            yield return $"{loose.Count} of {flicks.Count} flicks mark neither a high note nor an end, the first in {notes[loose[0]].Place}";
        }

        // The length is that of the tune's note, not of the chart's, since a tap has none.
        var held = notes.Where(note => Sung(note) is { } sung && Seconds(sung.End) - Seconds(sung.Beat) >= LongSeconds).ToList();
        var tapped = held.Where(note => note is { Type: NoteData.Type.Tap, Side: not InputType.Both }).ToList();
        // More than half; this also fails when both counts are 0, so tapped[0] exists.
        if (tapped.Count * 2 > held.Count)
        {
            yield return $"{tapped.Count} of {held.Count} notes that are sung long are only tapped, the first in {tapped[0].Place}";
        }

        for (var i = 0; i < notes.Count; i++)
        {
            // The room is measured from end to start on both sides; the first and the last note
            // lack a neighbour and pass on that side.
            if (notes[i].Type == NoteData.Type.Repeatedly
                && ((i > 0 && notes[i].Beat - notes[i - 1].End < BreathBeats - Same) || (i + 1 < notes.Count && notes[i + 1].Beat - notes[i].End < BreathBeats - Same)))
            {
                yield return $"less than half a beat around the rapid note of {notes[i].Place}";
            }
        }
    }

    /// <summary>Where hands count, one of them repeats what the tune repeats.</summary>
    public IEnumerable<string> OutsidePlus(IReadOnlyList<ChartNote> notes)
    {
        // Both bounds are exclusive, and only direct neighbours in the chart are paired.
        var pairs = notes.Zip(notes.Skip(1)).Where(pair => IsOneHanded(pair.First) && IsOneHanded(pair.Second)
            && Seconds(pair.Second.Beat) - Seconds(pair.First.Beat) is > EasyHandSeconds and < FreeHandSeconds && IsRepeated(pair.First, pair.Second)).ToList();
        var changes = pairs.Where(pair => pair.First.Side != pair.Second.Side).ToList();
        if (changes.Count * 2 > pairs.Count)
        {
            yield return $"{changes.Count} of {pairs.Count} repeated notes change the hand, the first in {changes[0].Second.Place}";
        }

        static bool IsOneHanded(ChartNote note) => note is { Type: NoteData.Type.Tap, Side: InputType.Left or InputType.Right };
    }

    private (double Beat, double End, double Pitch)? Sung(ChartNote note) => _places.TryGetValue(ChartCheck.Place(note.Beat), out var place) ? _tune[place] : null;

    /// <summary>
    /// Equal neighbours do not spoil a high note, so each note of a repeated peak counts; the
    /// tune's first and last notes need to beat one neighbour only.
    /// </summary>
    private bool IsHigh(ChartNote note) => _places.TryGetValue(ChartCheck.Place(note.Beat), out var place)
        && (place == 0 || _tune[place].Pitch >= _tune[place - 1].Pitch)
        && (place + 1 == _tune.Count || _tune[place].Pitch >= _tune[place + 1].Pitch);

    private bool IsEnd(IReadOnlyList<ChartNote> notes, int i)
    {
        // Nothing follows the last note, so it always is an end.
        var after = i + 1 < notes.Count ? Seconds(notes[i + 1].Beat) - Seconds(notes[i].Beat) : double.MaxValue;
        // The pause before counts from the release of the previous note. After 0.2 s, the next
        // note must come more than 0.28 s later to make this one an end.
        return after >= RestSeconds || IsLastOfPhrase(notes[i]) || (i > 0 && after > Lingering * (Seconds(notes[i].Beat) - Seconds(notes[i - 1].End)));
    }

    private bool IsLastOfPhrase(ChartNote note) => _places.TryGetValue(ChartCheck.Place(note.Beat), out var place)
        && (place + 1 == _tune.Count || _tune[place + 1].Beat - _tune[place].End >= BreathBeats - Same);

    /// <summary>
    /// The two must be neighbours in the tune as well; a tune note that the chart skips between
    /// them breaks the repetition.
    /// </summary>
    private bool IsRepeated(ChartNote first, ChartNote second) =>
        _places.TryGetValue(ChartCheck.Place(first.Beat), out var place) && _places.TryGetValue(ChartCheck.Place(second.Beat), out var next)
        && next == place + 1 && Math.Abs(_tune[next].Pitch - _tune[place].Pitch) < Same;

    /// <summary>
    /// Swing shifts the beat before the tempo turns it into seconds.
    /// </summary>
    private double Seconds(double beat) => _score.Tempo.Seconds(_score.Swung(beat));
}
