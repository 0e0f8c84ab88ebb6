using ExcelAsset;

namespace Vay;

/// <summary>What a final place in an event earns.</summary>
[Table("EventRankingRewardTable")]
public sealed partial class EventRankingRewardMaster : Master_Dic_Dic<EventRankingRewardMasterRecord, EventRankingRewardTableEA, EventRankingRewardTableRecord, int, int>;

/// <summary>The reward for a range of places.</summary>
[TableRecord]
public sealed partial class EventRankingRewardMasterRecord
{
    [Key] public int EventId { get; private set; }
    [Key] public int EventRankingRewardSeq { get; private set; }
    public int StartRank { get; private set; }

    /// <summary>0 for a range without an end.</summary>
    public int EndRank { get; private set; }

    public int EventRankingRewardGroupId { get; private set; }

    public bool IsEmpty => EventId == 0;
}
