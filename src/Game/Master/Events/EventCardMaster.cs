using ExcelAsset;

namespace Vay;

/// <summary>The cards that earn more during an event.</summary>
[Table("EventCardTable")]
public sealed partial class EventCardMaster : Master_Dic_Dic<EventCardMasterRecord, EventCardTableEA, EventCardTableRecord, int, int>;

/// <summary>A card that earns more.</summary>
[TableRecord]
public sealed partial class EventCardMasterRecord
{
    [Key] public int EventId { get; private set; }
    [Key] public int CardInfoId { get; private set; }
    [Key(OnlyRow = true)] public int TargetSubId { get; private set; }
    public DateTimeOffset EnableStartDateTime { get; private set; }
    public DateTimeOffset EnableEndDateTime { get; private set; }

    /// <summary>In thousandths, for a card without further copies; the next five are for one to five of them.</summary>
    public int RateValue { get; private set; }

    public int RateValue1 { get; private set; }
    public int RateValue2 { get; private set; }
    public int RateValue3 { get; private set; }
    public int RateValue4 { get; private set; }
    public int RateValue5 { get; private set; }
}
