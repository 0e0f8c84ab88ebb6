/*
 * Holds what belongs to a rank itself, by rank id, while the scores that earn the ranks are kept
 * in ScoreRankBorderMaster, in sets.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The ranks and their badges.</summary>
[Table("ScoreRankTable")]
public sealed partial class ScoreRankMaster : Master_Dic<ScoreRankMasterRecord, ScoreRankTableEA, ScoreRankTableRecord, int>;

/// <summary>A rank with its badge.</summary>
[TableRecord]
public sealed partial class ScoreRankMasterRecord
{
    [Key, Column("scoreRankId")] public int Id { get; private set; }
    public string ImageAsset { get; private set; } = "";
    public string ImageAssetDifficultySelect { get; private set; } = "";
    public int PlayerExpBase { get; private set; }
}
