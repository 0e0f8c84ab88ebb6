/*
 * Keeps the rewards of a group under group id and sequence number; ScoreRankingRewardMasterRecord
 * refers to a group by its id.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>The rewards for places.</summary>
[Table("ScoreRankingRewardGroupTable")]
public sealed partial class ScoreRankingRewardGroupMaster : Master_Dic_Dic<ScoreRankingRewardGroupMasterRecord, ScoreRankingRewardGroupTableEA, ScoreRankingRewardGroupTableRecord, int, int>;

/// <summary>One reward of a group.</summary>
[TableRecord]
public sealed partial class ScoreRankingRewardGroupMasterRecord
{
    [Key] public int ScoreRankingRewardGroupId { get; private set; }
    [Key] public int ScoreRankingRewardGroupSeq { get; private set; }
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }

    /// <summary>
    /// Tests the outer key alone: group id 0 means an unfilled record, whatever the other values
    /// are.
    /// </summary>
    public bool IsEmpty => ScoreRankingRewardGroupId == 0;
}
