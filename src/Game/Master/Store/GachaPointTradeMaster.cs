/*
 * Keeps the offers in two steps, first by GachaInfoId and then by GachaPointTradeSeq, so that a
 * draw can have several offers.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>What the points of the draws can be traded for.</summary>
[Table("GachaPointTradeTable")]
public sealed partial class GachaPointTradeMaster : Master_Dic_Dic<GachaPointTradeMasterRecord, GachaPointTradeTableEA, GachaPointTradeTableRecord, int, int>;

/// <summary>An offer for points.</summary>
[TableRecord]
public sealed partial class GachaPointTradeMasterRecord
{
    [Key] public int GachaInfoId { get; private set; }
    /// <summary>
    /// Needs to be unique only within its draw: (7, 1) and (8, 1) are two offers.
    /// </summary>
    [Key] public int GachaPointTradeSeq { get; private set; }
    /// <summary>
    /// Column and property differ in name, so the attribute has to link them.
    /// </summary>
    [Column("gachaPoint")] public int NeededGachaPoint { get; private set; }
    public ComIdType ComIdType { get; private set; }
    public int ComId { get; private set; }
    public int ComCount { get; private set; }
    public int ViewOrder { get; private set; }
}
