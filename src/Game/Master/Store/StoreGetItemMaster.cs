/*
 * Keeps the contents of packages by goodsGroupId and, within it, by goodsGroupSubId, so one
 * package can hold several things.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>What the goods contain.</summary>
[Table("StoreGetItemTable")]
public sealed partial class StoreGetItemMaster : Master_Dic_Dic<StoreGetItemMasterRecord, StoreGetItemTableEA, StoreGetItemTableRecord, int, int>;

/// <summary>One thing out of a package.</summary>
[TableRecord]
public sealed partial class StoreGetItemMasterRecord
{
    [Key] public int goodsGroupId { get; private set; }
    /// <summary>
    /// Tells the things of one group apart: (5, 1) and (5, 2) both belong to group 5.
    /// </summary>
    [Key] public int goodsGroupSubId { get; private set; }
    public ComIdType rewardComIdType { get; private set; }
    public int rewardComId { get; private set; }
    public int rewardComCount { get; private set; }
}
