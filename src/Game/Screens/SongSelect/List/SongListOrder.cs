/*
 * Sorts song ids for the wheel and names the chosen order. Sort turns each id into a Row holding
 * the title or numeric keys that the sort type needs, compares the rows and returns their ids.
 * ColumnOf picks the difficulty from which RowOf takes levels, scores and clear marks.
 */
using System.Globalization;
using static Vay.SongSelect.Utils;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>The order of the wheel. Each song's keys are read once, so that comparing looks nothing up.</summary>
public static class SongListOrder
{
    /// <summary>
    /// Must exceed the spread of SortOrder values, so that subtracting it puts every favourite
    /// below every other song.
    /// </summary>
    private const int _favoriteSongPriorityOffset = 1000000;

    /// <summary>The random entry stays first in both directions; songs with equal keys stand by id.</summary>
    public static List<int> Sort(IEnumerable<int> songIds, SongFilterModel setting)
    {
        var sign = setting.SortOrder == SongSelectSortOrder.Descending ? -1 : 1;
        var titles = CultureInfo.CurrentCulture.CompareInfo;
        var rows = songIds.Select(id => RowOf(id, setting)).ToList();
        rows.Sort((a, b) =>
        {
            // Handled before the sign is applied, so the direction cannot move the random entry.
            // If only a is random, false compared with true gives -1 and a comes first.
            if (a.Id == RandomSongId || b.Id == RandomSongId)
            {
                return (b.Id == RandomSongId).CompareTo(a.Id == RandomSongId);
            }

            // Titles compare by the current culture's rules and ignore priority. Otherwise the
            // keys compare from left to right, and priority counts only when all three are equal.
            var order = setting.SortType == SongSelectSortType.SongName ? titles.Compare(a.Title, b.Title) : (a.Keys, a.Priority).CompareTo((b.Keys, b.Priority));
            // The id comparison is left unsigned, so ties run by ascending id in both directions.
            // It also fixes their order, since List.Sort is not stable.
            return order != 0 ? sign * order : a.Id.CompareTo(b.Id);
        });
        return rows.ConvertAll(row => row.Id);
    }

    /// <summary>The difficulty whose levels, scores and marks the order compares, and whose level the rows show.</summary>
    public static DifficultyColumn ColumnOf(SongFilterModel setting) =>
        DifficultyColumn.All[setting.SortDiff is > SongSelectSortTypeDifficulty.Easy and <= SongSelectSortTypeDifficulty.Extra ? setting.SortDiff - SongSelectSortTypeDifficulty.Easy : 0];

    /// <summary>What the sort button says; none for an unknown sort type.</summary>
    public static string? LabelOf(SongFilterModel setting)
    {
        // Only the level, score and clear status labels use this prefix; an unknown difficulty
        // leaves it empty.
        var prefix = setting.SortDiff switch
        {
            SongSelectSortTypeDifficulty.Easy => "EASY",
            SongSelectSortTypeDifficulty.Normal => "NORMAL",
            SongSelectSortTypeDifficulty.Hard => "HARD",
            SongSelectSortTypeDifficulty.VeryHard => "VERY HARD",
            SongSelectSortTypeDifficulty.Extra => "EXTRA",
            _ => "",
        };
        return setting.SortType switch
        {
            SongSelectSortType.Default => MasterManager.GetText("TXT_UI@SongSelect_Search_Button04"),
            SongSelectSortType.StartDate => MasterManager.GetText("TXT_UI@SongSelect_Search_Button05"),
            SongSelectSortType.SongName => MasterManager.GetText("TXT_UI@SongSelect_Search_Button06"),
            SongSelectSortType.SongLevel => MasterManager.GetFixedText("{0}難易度順", prefix),
            SongSelectSortType.HighScore => MasterManager.GetFixedText("{0}スコア順", prefix),
            SongSelectSortType.ClearStatus => MasterManager.GetFixedText("{0}クリア状況順", prefix),
            _ => null,
        };
    }

    /// <summary>
    /// Lower values come first in ascending order: a favourite with SortOrder 30 gets -999970 and
    /// precedes another song with 5.
    /// </summary>
    private static int GetDefaultListSortPriority(SongInfoMasterRecord song) => song.SortOrder - (SongListFilter.IsFavorite(song.SongInfoId) ? _favoriteSongPriorityOffset : 0);

    private static Row RowOf(int id, SongFilterModel setting)
    {
        // An id without a song record still gets a row, with empty title and zero keys, so Sort
        // never drops an entry.
        if (!MasterManager.SongInfoMaster.Records.TryGetValue(id, out var song))
        {
            return new Row(id, "", default, 0);
        }

        // Level reads the plain chart alone, while score takes the better of the column's two
        // charts. Clear status compares rank, then clear state, then score: (5, 2, 900) ranks
        // above (5, 1, 950). Default and SongName leave the keys at zero.
        var column = ColumnOf(setting);
        (long, long, long) keys = setting.SortType switch
        {
            SongSelectSortType.StartDate => (SongAvailability.Period(song.ValidDatetimeInfoId).StartDt.ToUnixTimeSeconds(), 0, 0),
            SongSelectSortType.SongLevel => (SongAvailability.LevelOf(id, column.Plain), 0, 0),
            SongSelectSortType.HighScore => (column.Best(id, play => play.HighScore), 0, 0),
            SongSelectSortType.ClearStatus => (BestRank(id, column), column.Best(id, play => (long)play.ClearState), column.Best(id, play => play.HighScore)),
            _ => (0, 0, 0),
        };
        // The title is looked up only when sorting by name; for other types the comparison never
        // reads it.
        return new Row(id, setting.SortType == SongSelectSortType.SongName ? MasterManager.GetText(song.TitleTextId) : "", keys, GetDefaultListSortPriority(song));
    }

    /// <summary>Normal and Hard also count the rank reached on Easy.</summary>
    private static long BestRank(int songId, DifficultyColumn column) =>
        (column.Plain == column.Sided ? column with { Sided = Difficulty.Easy } : column).Best(songId, play => play.BestRank);

    private readonly record struct Row(int Id, string Title, (long, long, long) Keys, int Priority);
}
