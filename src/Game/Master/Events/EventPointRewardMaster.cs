using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>What event points earn. The steps of an event stand in ascending order.</summary>
[Table("EventPointRewardTable")]
public sealed partial class EventPointRewardMaster : Master_Dic_Dic<EventPointRewardMasterRecord, EventPointRewardTableEA, EventPointRewardTableRecord, int, int>
{
    /// <summary>The steps of an event in the order of the table, as a list of the caller's own; null for an event without any.</summary>
    public IReadOnlyList<EventPointRewardMasterRecord>? GetRecords(int eventId)
        => Records.TryGetValue(eventId, out var steps) ? steps.Values.ToList() : null;
}

/// <summary>The reward for a number of event points.</summary>
[TableRecord]
public sealed partial class EventPointRewardMasterRecord
{
    [Key] public int EventId { get; private set; }
    [Key] public int EventPointRewardSeq { get; private set; }
    public bool PrimeFlag { get; private set; }
    public int EventPoint { get; private set; }
    public int RewardStoryInfoId { get; private set; }
    public ComIdType RewardComIdType1 { get; private set; }
    public int RewardComId1 { get; private set; }
    public int RewardComCount1 { get; private set; }
    public ComIdType RewardComIdType2 { get; private set; }
    public int RewardComId2 { get; private set; }
    public int RewardComCount2 { get; private set; }
}
