using ExcelAsset;

namespace Vay;

/// <summary>The pages that explain an event.</summary>
[Table("EventHowToTable")]
public sealed partial class EventHowToMaster : Master_Dic_Dic<EventHowToMasterRecord, EventHowToTableEA, EventHowToTableRecord, int, int>;

/// <summary>A page of the explanation.</summary>
[TableRecord]
public sealed partial class EventHowToMasterRecord
{
    [Key] public int EventId { get; private set; }
    [Key] public int PageNum { get; private set; }
    public string HowToAsset { get; private set; } = "";
}
