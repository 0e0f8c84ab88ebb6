/*
 * Keeps banners by int id, each with its picture address, an action and a parameter for that
 * action.
 */
using ExcelAsset;

namespace Vay;

/// <summary>Banners and where they lead.</summary>
[Table("BannerTable")]
public sealed partial class BannerMaster : Master_Dic<BannerMasterRecord, BannerTableEA, BannerTableRecord, int>
{
    /// <summary>
    /// An id without a row gives null, not an exception, so callers have to check.
    /// </summary>
    public BannerMasterRecord? GetRecord(int bannerInfoId) => Records.GetValueOrDefault(bannerInfoId);
}

/// <summary>A banner.</summary>
[TableRecord]
public sealed partial class BannerMasterRecord
{
    [Key] public int BannerInfoId { get; private set; }
    public string BannerUrl { get; private set; } = "";
    public BannerActionType BannerAction { get; private set; }
    public string BannerActionParam { get; private set; } = "";
}
