using ExcelAsset;
using Vay.Ingame;

namespace Vay;

/// <summary>The charts of the songs on the 3D stage.</summary>
[Table("SongChartTable")]
public sealed partial class SongChartMaster : Master_Dic_Dic<SongChartMasterRecord, SongChartTableEA, SongChartTableRecord, int, ChartPlayer.Difficulty>
{
    public SongChartMasterRecord? TryGetRecord(int songId, ChartPlayer.Difficulty difficulty)
        => Records.TryGetValue(songId, out var charts) ? charts.GetValueOrDefault(difficulty) : null;
}

/// <summary>The chart of a song for one difficulty.</summary>
[TableRecord]
public sealed partial class SongChartMasterRecord
{
    [Key] public int SongInfoId { get; private set; }
    [Key] public ChartPlayer.Difficulty Difficulty { get; private set; }
    public int SongLevel { get; private set; }

    /// <summary>Without one the difficulty cannot be chosen.</summary>
    public string ChartDataAsset { get; private set; } = "";

    public string CameraDataAsset { get; private set; } = "";
    public string CameraTimelineAseet { get; private set; } = "";
    public int ScoreRankBorderId { get; private set; }
    public bool ChartLock { get; private set; }
    public float SongScoreRewardRate { get; private set; }

    /// <summary>Times 100 it is the experience that a live gives.</summary>
    public float PlayerExpRate { get; private set; }
}
