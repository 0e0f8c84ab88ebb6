using ExcelAsset;
using PBCommonFavo;

namespace Vay;

/// <summary>The labels that show how well liked a player is.</summary>
[Table("FavoLabelInfoTable")]
public sealed partial class FavoLabelInfoMaster : Master_Dic<FavoLabelInfoMasterRecord, FavoLabelInfoTableEA, FavoLabelInfoTableRecord, int>;

/// <summary>A label beside a well-liked player.</summary>
[UnreadColumn("favoLabelValue")]
[TableRecord]
public sealed partial class FavoLabelInfoMasterRecord
{
    [Key] public int FavoLabelInfoId { get; private set; }
    public FavoLabelType FavoLabelType { get; private set; }
    public int Priority { get; private set; }
    public FavoLabelColor FavoLabelColor { get; private set; }
    public string LabelTextId { get; private set; } = "";
}
