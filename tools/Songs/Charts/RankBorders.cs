using System.Globalization;
using Tempolane.Songs.Score;
using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>
/// The scores from which the ranks of a chart begin: shares of what a newcomer's deck earns with perfect hits. Drumming on all
/// keys without a look brings half of it, with the best cards of level 20 not yet a B. A good run that is neither clean nor exact is an A.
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

    /// <summary>For a song that every card suits, where a deck elsewhere has one or two that do.</summary>
    private const double EveryColourBonus = 1.11;

    /// <summary>From Hard on a slip costs a longer combo, and the dense notes are met by more of the blind strokes.</summary>
    private static double[] Shares(Difficulty difficulty) => difficulty switch
    {
        Difficulty.Easy => [0.2, 0.4, 0.6, 0.66, 0.86],
        Difficulty.Normal => [0.2, 0.4, 0.593, 0.63, 0.86],
        Difficulty.Hard => [0.2, 0.4, 0.6, 0.635, 0.82],
        _ => [0.2, 0.4, 0.6, 0.613, 0.8],
    };

    /// <summary>The borders, lowest first, and the longest combo.</summary>
    public (int[] Borders, int Combo) Of(ChartNotes chart)
    {
        var (points, combo) = (0.0, 0);
        foreach (var note in chart.Notes.Where(note => !note.AdLib).OrderBy(note => note.Beat))
        {
            if (note.Type == NoteData.Type.Repeatedly)
            {
                Hit(Mash, (int)Math.Ceiling((Seconds(note.End) - Seconds(note.Beat)) * MashesPerSecond));
                Hit(MashEnd);
                continue;
            }

            Hit(1);
            if (!note.IsPoint)
            {
                Hit(QuarterBeat, (int)Math.Ceiling(note.End * 4 - 1e-3) - (int)Math.Floor(note.Beat * 4 + 1e-3) - 1);
                Hit(note.Type == NoteData.Type.HoldFlick ? 1 : End);
            }
        }

        var song = songs.Row(score.Name) ?? throw new FormatException($"{score.Name}: SongInfoTable has no row for it yet");
        var extra = chart.Difficulty == Difficulty.Extra ? Number(song["extraBonus"]) / 10000 : 1;
        var colour = Number(song["attributeColorId"]) == AttributeColorMaster.EveryColor ? EveryColourBonus : 1;
        return ([.. Shares(chart.Difficulty).Select(share => (int)Math.Round(points * NewcomersPoints * extra * colour * share / 1000) * 1000)], combo);

        void Hit(double worth, int times = 1)
        {
            for (var i = 0; i < times; i++)
            {
                combo++;
                points += worth * combos.Rows.Where(row => Number(row["comboNum"]) <= combo).Max(row => Number(row["rate"]));
            }
        }
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    private double Seconds(double beat) => score.Tempo.Seconds(score.Swung(beat));
}
