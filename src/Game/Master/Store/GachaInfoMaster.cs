/*
 * Keeps the card draws as records under their GachaInfoId, where GetRecord finds them. The
 * record's setters are private, so a caller who gets one can read it but not change it. Its names
 * and descriptions are ids of texts, which go through MasterManager.GetText before they can be
 * shown.
 */
using ExcelAsset;
using PBCommonGacha;

namespace Vay;

/// <summary>The card draws.</summary>
[Table("GachaInfoTable")]
public sealed partial class GachaInfoMaster : Master_Dic<GachaInfoMasterRecord, GachaInfoTableEA, GachaInfoTableRecord, int>
{
    /// <summary>
    /// Null for an id that no draw has, since the lookup falls back to the default instead of
    /// throwing; callers must check.
    /// </summary>
    public GachaInfoMasterRecord? GetRecord(int gachaInfoId) => Records.GetValueOrDefault(gachaInfoId);
}

/// <summary>A draw.</summary>
[TableRecord]
public sealed partial class GachaInfoMasterRecord
{
    [Key] public int GachaInfoId { get; private set; }
    public string GachaNameTextId { get; private set; } = "";
    public GachaType GachaType { get; private set; }
    public int GachaTypeParam { get; private set; }
    public int ViewOrder { get; private set; }
    public int DatetimeInfoId { get; private set; }
    public GachaOpenType GachaOpenType { get; private set; }
    public int GachaOpenTypeParam { get; private set; }

    /// <summary>Draws until the item below is given. 0 for none.</summary>
    public int RewardLotCount { get; private set; }

    /// <summary>
    /// Goes with RewardLotCount and means nothing while that is 0.
    /// </summary>
    public int RewardItemInfoId { get; private set; }

    /// <summary>A second count of the same kind.</summary>
    public int CapLotCount { get; private set; }

    public int CapItemInfoId { get; private set; }
    public int GachaCostId { get; private set; }
    public int GachaPointGroupId { get; private set; }
    public int AddGachaPoint { get; private set; }
    public int TradeEndHour { get; private set; }
    public string ListItemImageAsset { get; private set; } = "";
    public string ContentAsset { get; private set; } = "";
    public string DescTextId { get; private set; } = "";
    public string Desc2TextId { get; private set; } = "";
    public int BannerInfoId { get; private set; }
    public string VideoCommonUrlInfoId { get; private set; } = "";
}
