using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>
/// Counts how hard a chart is. Every note weighs 1, and half as much again for each thing that makes it harder to hit; the
/// level is the weight of an average second and of an average second in the densest passage, added up.
/// </summary>
public static class ChartLevel
{
    private const double Harder = 0.5;
    private const double QuickSeconds = 0.2;
    private const double RelatedSeconds = 1;
    private const double SameHandSeconds = 0.4;
    private const double PassageSeconds = 10;
    private const double Same = 1e-3;

    /// <param name="all">The notes of the chart.</param>
    /// <param name="seconds">Where a beat sounds.</param>
    /// <param name="honoursSides">Whether the left and right signs bind the hands.</param>
    public static double Count(IEnumerable<ChartNote> all, Func<double, double> seconds, bool honoursSides = false)
    {
        var notes = all.Where(note => !note.AdLib).OrderBy(note => note.Beat).ToList();
        var starts = notes.ConvertAll(note => seconds(note.Beat));
        if (notes.Count < 2)
        {
            return notes.Count;
        }

        var weights = notes.Select((_, i) => Weight(notes, starts, i, honoursSides)).ToList();
        var (densest, passage, first) = (0.0, 0.0, 0);
        for (var i = 0; i < notes.Count; i++)
        {
            passage += weights[i];
            while (starts[i] - starts[first] >= PassageSeconds)
            {
                passage -= weights[first++];
            }

            densest = Math.Max(densest, passage);
        }

        return weights.Sum() / (starts[^1] - starts[0]) + densest / PassageSeconds;
    }

    private static double Weight(List<ChartNote> notes, List<double> starts, int i, bool honoursSides)
    {
        var note = notes[i];
        var weight = note.Side == InputType.Both || note.Type == NoteData.Type.HoldFlick ? 1 + Harder : 1;
        if (i == 0)
        {
            return weight;
        }

        var (before, gap) = (notes[i - 1], starts[i] - starts[i - 1]);
        weight += gap <= QuickSeconds + Same ? Harder : 0;
        weight += note.Type != before.Type ? Harder : 0;
        weight += i > 1 && gap <= RelatedSeconds + Same && Math.Abs(note.Beat - 2 * before.Beat + notes[i - 2].Beat) > Same ? Harder : 0;
        weight += honoursSides && gap <= SameHandSeconds + Same && note.Side == before.Side && note.Side is InputType.Left or InputType.Right ? Harder : 0;
        return weight;
    }
}
