using ExcelAsset;

namespace Vay;

/// <summary>Whole numbers that tune the game, by name.</summary>
[Table("CommonIntInfoTable")]
public sealed partial class CommonIntInfoMaster : Master_Dic<CommonIntInfoMasterRecord, CommonIntInfoTableEA, CommonIntInfoTableRecord, string>
{
    /// <summary>0 for a name that is not in the table.</summary>
    public int GetValue(string id) => Records.TryGetValue(id, out var record) ? record.Value : 0;
}

/// <summary>A named whole number.</summary>
[TableRecord]
public sealed partial class CommonIntInfoMasterRecord
{
    [Key, Column("commonIntInfoId")] public string Id { get; private set; } = "";
    public int Value { get; private set; }
}
