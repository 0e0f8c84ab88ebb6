/*
 * Lists the rewards to which an EventRankingRewardMasterRecord points by its group id. The group
 * comes first and the sequence number second in the key, so one group can hold several rewards and
 * several ranges can share a group.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>The rewards for places.</summary>
[Table("EventRankingRewardGroupTable")]
public sealed partial class EventRankingRewardGroupMaster : Master_Dic_Dic<EventRankingRewardGroupMasterRecord, EventRankingRewardGroupTableEA, EventRankingRewardGroupTableRecord, int, int>;

/// <summary>One reward of a group.</summary>
[TableRecord]
public sealed partial class EventRankingRewardGroupMasterRecord
{
    [Key] public int EventRankingRewardGroupId { get; private set; }
    [Key] public int EventRankingRewardGroupSeq { get; private set; }
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
}
