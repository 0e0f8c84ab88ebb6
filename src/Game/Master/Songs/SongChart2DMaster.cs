/*
 * Finds plane charts by song id, then difficulty; SongInfoMaster.GetSongLevel looks here for plane
 * songs and the extra difficulties.
 */
using ExcelAsset;
using Vay.Ingame;

namespace Vay;

/// <summary>The charts of the songs in the plane presentation.</summary>
[Table("SongChart2DTable")]
public sealed partial class SongChart2DMaster : Master_Dic_Dic<SongChartMasterRecord, SongChart2DTableEA, SongChartTableRecord, int, ChartPlayer.Difficulty>
{
    /// <summary>
    /// Null if either key is missing.
    /// </summary>
    public SongChartMasterRecord? TryGetRecord(int songId, ChartPlayer.Difficulty difficulty)
        => Records.TryGetValue(songId, out var charts) ? charts.GetValueOrDefault(difficulty) : null;
}
