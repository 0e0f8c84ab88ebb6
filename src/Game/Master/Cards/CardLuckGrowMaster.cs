using ExcelAsset;

namespace Vay;

/// <summary>What it takes to raise the luck of a card.</summary>
[Table("CardLuckGrowTable")]
public sealed partial class CardLuckGrowMaster : Master_Dic_Dic<CardLuckGrowMasterRecord, CardLuckGrowTableEA, CardLuckGrowTableRecord, int, int>;

/// <summary>The cost of the next point of luck.</summary>
[TableRecord]
public sealed partial class CardLuckGrowMasterRecord
{
    [Key] public int StarNum { get; private set; }
    [Key] public int Luck { get; private set; }
    public int ItemCount { get; private set; }
}
