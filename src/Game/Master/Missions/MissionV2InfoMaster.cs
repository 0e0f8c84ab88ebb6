/*
 * Keeps V2 tasks in a table keyed by one int id, where a row points to a reward group instead of
 * holding a reward. MissionInfoMasterRecord.TranslateFromV2 reads these rows and turns them into
 * the older form, so a property added here reaches its readers only if that method copies it too.
 */
using ExcelAsset;
using PBCommonMission;

namespace Vay;

/// <summary>Tasks whose reward is one of a group.</summary>
[Table("MissionV2InfoTable")]
public sealed partial class MissionV2InfoMaster : Master_Dic<MissionV2InfoMasterRecord, MissionV2InfoTableEA, MissionV2InfoTableRecord, int>;

/// <summary>A task whose reward stands in a group.</summary>
[TableRecord]
public sealed partial class MissionV2InfoMasterRecord
{
    [Key] public int MissionV2InfoId { get; private set; }
    public MissionType MissionType { get; private set; }
    public int MissionGroup { get; private set; }
    public MissionViewType MissionViewType { get; private set; }
    public int ViewOrder { get; private set; }
    public int ViewGroup { get; private set; }
    public int DatetimeInfoId { get; private set; }
    public string TitleTextId { get; private set; } = "";
    public string DescTextId { get; private set; } = "";
    public int BannerInfoId { get; private set; }
    public MissionTask MissionTask { get; private set; }
    public long TaskValue1 { get; private set; }
    public long TaskValue2 { get; private set; }
    public long TaskValue3 { get; private set; }
    public long TaskClearValue { get; private set; }
    /// <summary>
    /// Outer key into MissionV2RewardGroupMaster; an id without a group there translates to the
    /// Empty reward.
    /// </summary>
    public int missionV2RewardGroupId { get; private set; }
    public bool IsViewCount { get; private set; }
}
