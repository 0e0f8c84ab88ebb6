using ExcelAsset;

namespace Vay;

/// <summary>The songs of the contests, and how they are counted.</summary>
[Table("ScoreRankingSongTable")]
public sealed partial class ScoreRankingSongMaster : Master_Dic<ScoreRankingSongMasterRecord, ScoreRankingSongTableEA, ScoreRankingSongTableRecord, int>;

/// <summary>The song of a contest.</summary>
[TableRecord]
public sealed partial class ScoreRankingSongMasterRecord
{
    [Key] public int ScoreRankingId { get; private set; }
    public int SongInfoId { get; private set; }
    public int VocalIndex { get; private set; }

    /// <summary>Boost points that a try takes.</summary>
    public int UseBB { get; private set; }

    public int PointPerfect { get; private set; }
    public int PointGreat { get; private set; }
    public int PointGood { get; private set; }
    public int PointMiss { get; private set; }

    /// <summary>Added once for the hardest chart.</summary>
    [Column("pointVeryHardPlus")] public int PointVeryHardPluss { get; private set; }

    public int SongPlayRewardGroupId { get; private set; }
    public int PlayerExp { get; private set; }
    public int EventPoint { get; private set; }
}
