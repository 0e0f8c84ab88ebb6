/*
 * Keeps play rewards under two keys, the group id outside and the sequence number inside, so one
 * group can hold several rewards.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>What playing along earns.</summary>
[Table("ScoreRankingPlayRewardTable")]
public sealed partial class ScoreRankingPlayRewardMaster : Master_Dic_Dic<ScoreRankingPlayRewardMasterRecord, ScoreRankingPlayRewardTableEA, ScoreRankingPlayRewardTableRecord, int, int>;

/// <summary>One of the rewards for playing along.</summary>
[TableRecord]
public sealed partial class ScoreRankingPlayRewardMasterRecord
{
    [Key] public int SongPlayRewardGroupId { get; private set; }
    [Key] public int SongPlayRewardGroupIdSeq { get; private set; }
    public int Rate { get; private set; }
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }

    /// <summary>
    /// A record that was never filled has group id 0, so no real group may use that number.
    /// </summary>
    public bool IsEmpty => SongPlayRewardGroupId == 0;
}
