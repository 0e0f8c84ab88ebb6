using System.Globalization;
using Tempolane.Engine;

namespace Tempolane.Tests;

/// <summary>The tables of a later version of the game, which has lost something of every kind, and with it what names that.</summary>
public static class ThinnerTables
{
    /// <summary>By a part of the names of the columns that hold such ids, and by the kind of reward.</summary>
    private static readonly (string Column, string Reward, Func<int, bool> IsGone)[] Gone =
    [
        ("songInfoId", "Song", static id => id is 100200 or 100500),
        ("cardInfoId", "Card", static id => id % 2 == 1 || id is 1010 or 1012),
        ("heroInfoId", "HeroCostume", static id => id == 4),
        ("cardMotifId", "", static id => id == 4),
        ("haveHeroId", "", static id => id == 4),
        ("itemInfoId", "Item", static id => id is 100 or 1110 or 15004 or 20004 or 30010),
        ("avPartsInfoId", "AvatarParts", static id => id % 3 == 0),
        ("profileLabelInfoId", "ProfLabel", static id => id is 1 or 2 or 104 or 204 or 971),
        ("storyInfoId", "Story", static id => id is 101 or 301),
        ("missionInfoId", "", static id => id % 2 == 1),
        ("missionV2InfoId", "", static id => id % 2 == 1),
        ("eventId", "", static id => id == 1),
        ("bannerInfoId", "", static id => id is 1402 or 1501),
        ("gachaInfoId", "", static id => id == 2),
        ("purchaseGoodsId", "", static id => id % 2 == 1),
        ("scoreRankingId", "", static id => id == 200020),
        ("logboInfoId", "", static id => id == 1),
        ("logboSerialInfoId", "", static id => id == 1),
        ("reserveDay", "", static id => id > 1),
    ];

    /// <summary>Every table that differs from the shipped one.</summary>
    public static IEnumerable<(string Name, string Csv)> All => Directory.EnumerateFiles(Path.Combine(AssetFolder.Find(), "tables"))
        .Select(file => (Path.GetFileNameWithoutExtension(file), CsvTable.Parse(File.ReadAllText(file)))).Where(table => HasLost(table.Item2)).Select(table => (table.Item1, table.Item2.ToString()));

    private static bool HasLost(CsvTable table)
    {
        var before = table.ToString();
        foreach (var row in table.Rows)
        {
            foreach (var column in table.Columns)
            {
                // A song goes on without one of its heroes, a level without its reward.
                if (column[^1] is >= '1' and <= '9' && IsGone("heroInfoId", column, row[column]))
                {
                    row[column] = "";
                }

                if (column.Contains("omIdType", StringComparison.Ordinal) && Array.Exists(Gone, gone => gone.Reward == row[column] && gone.IsGone(Number(row[column.Replace("omIdType", "omId")]))))
                {
                    row[column] = "MoneyFree";
                }
            }
        }

        table.Rows.RemoveAll(row => Array.Exists(Gone, gone => row.Any(cell => IsGone(gone.Column, cell.Key, cell.Value)))
            || IsGone("songInfoId", "songInfoId", row.GetValueOrDefault("taskValue1", "")));
        return table.ToString() != before;
    }

    private static bool IsGone(string kind, string column, string cell) =>
        column.Contains(kind, StringComparison.OrdinalIgnoreCase) && Array.Find(Gone, gone => gone.Column == kind).IsGone(Number(cell));

    private static int Number(string cell) => int.TryParse(cell, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
