/*
 * Works out the level of each selectable difficulty once, when the object is built, and measures
 * the game's tables against it or writes them anew. Rows puts each difficulty before its Plus
 * variant, and the other members read that list. Faults compares the levels with each other,
 * Differences compares them with the stored tables, and Write fills both level tables and the rank
 * borders. Charts with an asset name are no difficulties, so they receive borders but no level.
 */
using System.Globalization;
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Charts;

/// <summary>What the game's tables say about the charts of a song: their levels, and the scores that earn a rank.</summary>
public sealed class ChartTables(SongScore score, ChartText text)
{
    private const string Levels3D = "SongChartTable";
    private const string Levels2D = "SongChart2DTable";
    private const string Borders = "ScoreRankBorderTable";

    private readonly List<Row> _rows = [.. Rows(score, text)];

    /// <summary>Every difficulty that a player can choose, from the easiest on. The Plus ones play the notes of the one before.</summary>
    public IEnumerable<(ChartNotes Chart, bool IsPlus, double Level)> Charts => _rows.Select(row => (row.Chart, row.IsPlus, row.Level));

    public IEnumerable<string> Faults()
    {
        // Zipping the list with itself, one further on, pairs neighbours. Plus rows stay out, as
        // they share the notes of the row before.
        foreach (var (lower, higher) in _rows.Where(row => !row.IsPlus).Zip(_rows.Where(row => !row.IsPlus).Skip(1)))
        {
            // Compares what players see: 6.6 and 7.4 both show 7, so the higher one is reported.
            if (Shown(higher.Level) <= Shown(lower.Level))
            {
                yield return $"{score.Name} {higher.Name}: level {higher.Level:0.0}, no harder than {lower.Name} with {lower.Level:0.0}";
            }
        }
    }

    /// <summary>Where the game's tables say something else than the notes.</summary>
    public IEnumerable<string> Differences() => new[] { Levels3D, Levels2D }.Select(table => (table, file: new TableFile(table)))
        .SelectMany(said => _rows.Where(row => said.file.Row(score.Name, row.Name)?["songLevel"] != $"{Shown(row.Level)}")
            .Select(row => $"{score.Name} {row.Name}: {said.table} does not say level {Shown(row.Level)}"));

    public void Write()
    {
        var (stage, plane, borders) = (new TableFile(Levels3D), new TableFile(Levels2D), new TableFile(Borders));
        var ranks = new RankBorders(score, new TableFile("ComboBonusTable"), new TableFile("SongInfoTable"));
        // Runs parallel to Names, one entry for each.
        string[] experience = ["0.8", "1", "1.2", "1.5", "1.6", "1.8", "2"];
        foreach (var row in _rows)
        {
            var place = Array.IndexOf(Names, row.Name);
            // The last digit is the place in Names: song 12 has 120 for Easy and 124 for
            // VeryHardPlus. The song's name must therefore be a whole number.
            var id = int.Parse(score.Name, CultureInfo.InvariantCulture) * 10 + place;
            var song = "Song_" + score.Name;
            // The asset is named after the chart's difficulty and not the row, so a Plus row
            // points to the same notes as its base.
            stage.Put(2, score.Name, row.Name, Shown(row.Level), $"{song}_{row.Chart.Difficulty}", song + "_StageLanes", song + "_Camera", id, "", 1, experience[place]);
            plane.Put(2, score.Name, row.Name, Shown(row.Level), $"{song}_{row.Chart.Difficulty}", song + "_Lanes", "", id, "", 1, experience[place]);
            WriteBorders(id, row.Chart);
        }

        // A new player's first chart has fewer notes than the song's own.
        foreach (var chart in text.Charts.Where(chart => chart.AssetName != null))
        {
            // Names.Length is the first digit that no difficulty uses, so song 12 gets 127.
            WriteBorders((int.Parse(score.Name, CultureInfo.InvariantCulture) * 10) + Names.Length, chart);
        }

        // Saved only after all borders are worked out; if ranks.Of throws, for instance for a song
        // without a row in SongInfoTable, no Save is reached.
        stage.Save();
        plane.Save();
        borders.Save();

        void WriteBorders(int id, ChartNotes chart)
        {
            var (scores, combo) = ranks.Of(chart);
            for (var rank = 0; rank < scores.Length; rank++)
            {
                // The scores come lowest first, so rank 1 is the lowest border; each row repeats
                // the same combo.
                borders.Put(2, id, rank + 1, scores[rank], "", combo);
            }
        }
    }

    /// <summary>
    /// The order fixes the ids and the experience, and each name that Rows builds must stand here,
    /// or IndexOf gives -1.
    /// </summary>
    private static readonly string[] Names = ["Easy", "Normal", "Hard", "VeryHard", "VeryHardPlus", "Extra", "ExtraPlus"];

    /// <summary>
    /// Math.Round takes halves to the even number: 6.5 shows 6 and 7.5 shows 8.
    /// </summary>
    private static int Shown(double level) => (int)Math.Round(level);

    private static IEnumerable<Row> Rows(SongScore score, ChartText text)
    {
        foreach (var chart in text.Charts.Where(chart => chart.AssetName == null).OrderBy(chart => chart.Difficulty))
        {
            yield return new Row($"{chart.Difficulty}", chart, false, ChartLevel.Count(chart.Notes, Seconds));
            // Relies on the order of the enum: VeryHard and Extra get a Plus row, whose level can
            // only be equal or higher, because bound hands only add weight.
            if (chart.Difficulty >= Difficulty.VeryHard)
            {
                yield return new Row($"{chart.Difficulty}Plus", chart, true, ChartLevel.Count(chart.Notes, Seconds, honoursSides: true));
            }
        }

        double Seconds(double beat) => score.Tempo.Seconds(score.Swung(beat));
    }

    private sealed record Row(string Name, ChartNotes Chart, bool IsPlus, double Level);
}
