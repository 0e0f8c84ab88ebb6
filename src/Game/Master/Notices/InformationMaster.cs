/*
 * Keeps news by int id, with texts, dates and banner given as ids to be looked up elsewhere and
 * not as content.
 */
using ExcelAsset;
using PBCommon;
using PBCommonInformation;

namespace Vay;

/// <summary>News for the players.</summary>
[Table("InformationTable")]
public sealed partial class InformationMaster : Master_Dic<InformationMasterRecord, InformationTableEA, InformationTableRecord, int>
{
    /// <summary>
    /// Returns null for an id without a row, such as news that the loaded table does not hold.
    /// </summary>
    public InformationMasterRecord? GetRecord(int informationId) => Records.GetValueOrDefault(informationId);
}

/// <summary>A piece of news.</summary>
[TableRecord]
public sealed partial class InformationMasterRecord
{
    [Key] public int InformationId { get; private set; }
    public InfoCategory Category { get; private set; }
    public CommonStoreType StoreType { get; private set; }
    public int ViewOrder { get; private set; }
    public int DatetimeInfoId { get; private set; }
    public string TitleTextId { get; private set; } = "";
    public string DescTextId { get; private set; } = "";
    /// <summary>
    /// A text id, so the icon's address comes out of the text tables.
    /// </summary>
    public string IconUrlTextId { get; private set; } = "";
    public int BannerInfoId { get; private set; }
}
