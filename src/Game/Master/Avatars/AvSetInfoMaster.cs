using ExcelAsset;

namespace Vay;

/// <summary>Avatar parts that belong together as an outfit.</summary>
[Table("AvSetInfoTable")]
public sealed partial class AvSetInfoMaster : Master_Dic<AvSetInfoMasterRecord, AvSetInfoTableEA, AvSetInfoTableRecord, int>;

/// <summary>An outfit of avatar parts.</summary>
[TableRecord]
public sealed partial class AvSetInfoMasterRecord
{
    [Key] public int AvSetInfoId;
    public int SortOrder;
    public string IconImageAsset = "";
    public string AvSetNameTextId = "";
}
