using ExcelAsset;
using PBCommonItem;

namespace Vay;

/// <summary>Everything that a player can have a number of.</summary>
[Table("ItemInfoTable")]
public sealed partial class ItemInfoMaster : Master_Dic<ItemInfoMasterRecord, ItemInfoTableEA, ItemInfoTableRecord, int>;

/// <summary>An item.</summary>
[TableRecord]
public sealed partial class ItemInfoMasterRecord
{
    [Key] public int ItemInfoId { get; private set; }
    public string ItemNameTextId { get; private set; } = "";
    public ItemType ItemType { get; private set; }

    /// <summary>What the values mean depends on the kind of item.</summary>
    public int Value1 { get; private set; }

    public int Value2 { get; private set; }
    public int Value3 { get; private set; }
    public string ImageAsset { get; private set; } = "";
    public int ViewOrder { get; private set; }
}
