using ExcelAsset;

namespace Vay;

/// <summary>Names for players who do not want to think of one.</summary>
[Table("RandomNameTable")]
public sealed partial class RandomNameMaster : Master_List<RandomNameMasterRecord, RandomNameTableEA, RandomNameTableRecord, long>;

/// <summary>A name to offer.</summary>
[TableRecord]
public sealed partial class RandomNameMasterRecord
{
    [Key] public long SeqNum { get; private set; }
    public string RandomNameTextId { get; private set; } = "";
}
