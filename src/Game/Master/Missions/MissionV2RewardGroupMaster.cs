/*
 * Keeps rewards under two keys, group id outside and SubId inside, so that a V2 task can name a
 * whole group by one number.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>The rewards of such tasks.</summary>
[Table("MissionV2RewardGroupTable")]
public sealed partial class MissionV2RewardGroupMaster : Master_Dic_Dic<MissionV2RewardMasterRecord, MissionV2RewardGroupTableEA, MissionV2RewardGroupTableRecord, int, int>;

/// <summary>A reward of a group.</summary>
[TableRecord("MissionV2RewardGroupTableRecord")]
public sealed partial class MissionV2RewardMasterRecord
{
    [Key] public int MissionV2RewardGroupId { get; private set; }
    /// <summary>
    /// Unique only within its group; TranslateFromV2 takes the row with the lowest one.
    /// </summary>
    [Key] public int SubId { get; private set; }
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
}
