using ExcelAsset;

namespace Vay;

/// <summary>Decimal numbers that tune the game, by name.</summary>
[Table("CommonFloatInfoTable")]
public sealed partial class CommonFloatInfoMaster : Master_Dic<CommonFloatInfoMasterRecord, CommonFloatInfoTableEA, CommonFloatInfoTableRecord, string>;

/// <summary>A named decimal number.</summary>
[TableRecord]
public sealed partial class CommonFloatInfoMasterRecord
{
    [Key, Column("commonFloatInfoId")] public string Id { get; private set; } = "";
    public float Value { get; private set; }
}
