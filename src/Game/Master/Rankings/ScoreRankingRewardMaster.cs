/*
 * Keeps, for each contest, numbered ranges of places, each pointing to a reward group instead of
 * listing rewards itself.
 */
using ExcelAsset;

namespace Vay;

/// <summary>What a final place earns.</summary>
[Table("ScoreRankingRewardTable")]
public sealed partial class ScoreRankingRewardMaster : Master_Dic_Dic<ScoreRankingRewardMasterRecord, ScoreRankingRewardTableEA, ScoreRankingRewardTableRecord, int, int>;

/// <summary>The reward for a range of places.</summary>
[TableRecord]
public sealed partial class ScoreRankingRewardMasterRecord
{
    [Key] public int ScoreRankingId { get; private set; }
    [Key] public int ScoreRankingRewardSeq { get; private set; }
    public int StartRank { get; private set; }
    public int EndRank { get; private set; }
    /// <summary>
    /// Leads to the rows of ScoreRankingRewardGroupMaster, where one range can earn several
    /// rewards.
    /// </summary>
    public int ScoreRankingRewardGroupId { get; private set; }

    public bool IsEmpty => ScoreRankingId == 0;
}
