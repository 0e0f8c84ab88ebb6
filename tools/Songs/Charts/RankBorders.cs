using System.Globalization;
using Tempolane.Songs.Score;
using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>
/// The scores from which the ranks of a chart begin: shares of what a newcomer's deck earns in a good run that is neither clean nor
/// exact. That is an A; drumming on all keys without a look is not yet a B, not even with the best cards of level 20.
/// </summary>
public sealed class RankBorders(SongScore score, TableFile combos, TableFile songs)
{
    /// <summary>What a hit brings with the cards that everybody starts with, their skills included.</summary>
    private const double NewcomersPoints = 15300 * 0.1 * 1.08;

    // As the table of live settings has them.
    private const double QuarterBeat = 0.1;
    private const double End = 0.5;
    private const double Mash = 0.1;
    private const double MashEnd = 0.5;
    private const double MashesPerSecond = 10;

    /// <summary>Of fifty notes a good run leaves one out.</summary>
    private const double Slips = 0.02;

    /// <summary>What its hits bring in the mean: two of three are exact, one of eight is only good.</summary>
    private const double Exactness = 0.82;

    /// <summary>For a song that every card suits, where a deck elsewhere has one or two that do.</summary>
    private const double EveryColourBonus = 1.11;

    /// <summary>The sixteenths of Extra charts are met by more of the blind strokes.</summary>
    private static double[] Shares(Difficulty difficulty) =>
        difficulty < Difficulty.Extra ? [0.25, 0.5, 0.85, 0.905, 1.15] : [0.25, 0.5, 0.89, 0.91, 1.15];

    /// <summary>The borders, lowest first, and the longest combo.</summary>
    public (int[] Borders, int Combo) Of(ChartNotes chart)
    {
        var points = 0.0;
        var steps = combos.Rows.Select(row => (Combo: Math.Max(1, (int)Number(row["comboNum"])), Rate: Number(row["rate"]))).ToList();

        // How many hits up to each could have been left out.
        List<int> risks = [0];
        foreach (var note in chart.Notes.Where(note => !note.AdLib).OrderBy(note => note.Beat))
        {
            if (note.Type == NoteData.Type.Repeatedly)
            {
                Hit(Mash, (int)Math.Ceiling((Seconds(note.End) - Seconds(note.Beat)) * MashesPerSecond));
                Hit(MashEnd);
                continue;
            }

            Hit(1, exactness: Exactness);
            if (!note.IsPoint)
            {
                Hit(QuarterBeat, (int)Math.Ceiling(note.End * 4 - 1e-3) - (int)Math.Floor(note.Beat * 4 + 1e-3) - 1);
                Hit(note.Type == NoteData.Type.HoldFlick ? 1 : End);
            }
        }

        var song = songs.Row(score.Name) ?? throw new FormatException($"{score.Name}: SongInfoTable has no row for it yet");
        var extra = chart.Difficulty == Difficulty.Extra ? Number(song["extraBonus"]) / 10000 : 1;
        var colour = Number(song["attributeColorId"]) == AttributeColorMaster.EveryColor ? EveryColourBonus : 1;
        return ([.. Shares(chart.Difficulty).Select(share => (int)Math.Round(points * NewcomersPoints * extra * colour * share / 1000) * 1000)], risks.Count - 1);

        void Hit(double worth, int times = 1, double exactness = 1)
        {
            for (var i = 0; i < times; i++)
            {
                risks.Add(risks[^1] + (exactness < 1 ? 1 : 0));
                points += worth * exactness * steps.Select((step, place) => (step.Rate - (place == 0 ? 0 : steps[place - 1].Rate)) * Reached(step.Combo)).Sum();
            }
        }

        // How likely the last hits have all been made.
        double Reached(int combo) => combo < risks.Count ? Math.Pow(1 - Slips, risks[^1] - risks[^(combo + 1)]) : 0;
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    private double Seconds(double beat) => score.Tempo.Seconds(score.Swung(beat));
}
