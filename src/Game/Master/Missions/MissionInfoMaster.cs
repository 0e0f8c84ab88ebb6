/*
 * Keeps tasks in a table keyed by one int id, each row with its reward inline, and lets such a row
 * be filled from a V2 task instead. TranslateFromV2 copies what both kinds share, resets what V2
 * rows lack, then finds the reward group through MasterManager. It needs the V2 reward groups to
 * be loaded by then, since a group that is not found yields the Empty reward.
 */
using ExcelAsset;
using PBCommon;
using PBCommonMission;
using PBCommonObject;

namespace Vay;

/// <summary>Tasks with one reward.</summary>
[Table("MissionInfoTable")]
public sealed partial class MissionInfoMaster : Master_Dic<MissionInfoMasterRecord, MissionInfoTableEA, MissionInfoTableRecord, int>;

/// <summary>A task and its reward.</summary>
[TableRecord]
public sealed partial class MissionInfoMasterRecord
{
    [Key] public int MissionInfoId { get; private set; }
    public MissionType MissionType { get; private set; }
    public int MissionTypeValue { get; private set; }
    public int MissionGroup { get; private set; }
    public MissionViewType MissionViewType { get; private set; }
    public int ViewOrder { get; private set; }

    /// <summary>Of the tasks of a group only the current one is shown. 0 for none.</summary>
    public int ViewGroup { get; private set; }

    public CommonStoreType StoreType { get; private set; }
    public int DatetimeInfoId { get; private set; }
    public string TitleTextId { get; private set; } = "";
    public string DescTextId { get; private set; } = "";
    public int BannerInfoId { get; private set; }
    public MissionOpenCond MissionOpenCond { get; private set; }
    public long MissionOpenValue { get; private set; }
    public long MissionOpenValue2 { get; private set; }
    public MissionTask MissionTask { get; private set; }
    public long TaskValue1 { get; private set; }
    public long TaskValue2 { get; private set; }
    public long TaskValue3 { get; private set; }
    public long TaskClearValue { get; private set; }
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
    public bool IsViewCount { get; private set; }

    /// <summary>Takes over a task of the newer kind, with the first reward of its group, so that screens handle both alike.</summary>
    public void TranslateFromV2(MissionV2InfoMasterRecord v2Record)
    {
        // The V2 id lands in the ordinary id field, and no property here records which table the
        // task came from.
        MissionInfoId = v2Record.MissionV2InfoId;
        MissionType = v2Record.MissionType;
        // V2 rows have no such value, so it is cleared; a record that is filled a second time
        // keeps nothing of its earlier task.
        MissionTypeValue = 0;
        MissionGroup = v2Record.MissionGroup;
        MissionViewType = v2Record.MissionViewType;
        ViewOrder = v2Record.ViewOrder;
        ViewGroup = v2Record.ViewGroup;
        StoreType = default;
        DatetimeInfoId = v2Record.DatetimeInfoId;
        TitleTextId = v2Record.TitleTextId;
        DescTextId = v2Record.DescTextId;
        BannerInfoId = v2Record.BannerInfoId;
        // V2 rows carry no opening condition, so the enum's zero member and zero values stand in.
        MissionOpenCond = default;
        MissionOpenValue = 0;
        MissionOpenValue2 = 0;
        MissionTask = v2Record.MissionTask;
        TaskValue1 = v2Record.TaskValue1;
        TaskValue2 = v2Record.TaskValue2;
        TaskValue3 = v2Record.TaskValue3;
        TaskClearValue = v2Record.TaskClearValue;
        IsViewCount = v2Record.IsViewCount;

        // The lowest SubId counts as first, whatever the order in the dictionary: SubIds 3, 1 and
        // 2 give the row with 1. MinBy returns null for a group without rows, so the "!" relies on
        // a group holding at least one.
        var reward = MasterManager.MissionV2RewardGroupMaster.Records.TryGetValue(v2Record.missionV2RewardGroupId, out var group)
            ? group.Values.MinBy(r => r.SubId)!
            : MissionV2RewardMasterRecord.Empty;
        RewardComIdType = reward.RewardComIdType;
        RewardComId = reward.RewardComId;
        RewardComCount = reward.RewardComCount;
    }
}
