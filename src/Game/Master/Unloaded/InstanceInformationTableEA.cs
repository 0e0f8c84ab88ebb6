/*
 * Holds the news rows in a list that the base class exposes through Records, each row identified
 * by informationId alone. A row carries its Japanese and English texts itself instead of ids into
 * a text table.
 */
using PBCommon;
using PBCommonInformation;
using Vay;

namespace ExcelAsset;

/// <summary>News with texts of its own. Only a server reads this table.</summary>
public sealed class InstanceInformationTableEA : VayTableEABase<InstanceInformationTableRecord>
{
    /// <summary>
    /// Starts as an empty list, so Records can be read before rows arrive and then yields nothing.
    /// </summary>
    public List<InstanceInformationTableRecord> InstanceInformationTable = [];
    public override IReadOnlyList<InstanceInformationTableRecord> Records => InstanceInformationTable;
}

public sealed class InstanceInformationTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int informationId;
    public InfoCategory category;
    public CommonStoreType storeType;
    public int viewOrder;
    public string startDt = "";
    public string endDt = "";
    public string titleTextJa = "";
    public string descTextJa = "";
    public string titleTextEn = "";
    public string descTextEn = "";
    public string bannerUrl = "";
    public BannerActionType bannerAction;
    public string bannerActionParam = "";

    public override int Key1 => informationId;
}
