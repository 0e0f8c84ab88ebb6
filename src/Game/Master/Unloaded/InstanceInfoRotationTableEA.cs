/*
 * Holds the rotation rows in a plain list, which code that knows only the base class reaches
 * through Records. A row is identified by infoRotationId alone, which it hands to the base as
 * Key1.
 */
using PBCommon;
using Vay;

namespace ExcelAsset;

/// <summary>Banners that take turns, with their own period. Only a server reads this table.</summary>
public sealed class InstanceInfoRotationTableEA : VayTableEABase<InstanceInfoRotationTableRecord>
{
    public List<InstanceInfoRotationTableRecord> InstanceInfoRotationTable = [];
    /// <summary>
    /// Returns the list itself and not a copy, so rows added to it show here at once.
    /// </summary>
    public override IReadOnlyList<InstanceInfoRotationTableRecord> Records => InstanceInfoRotationTable;
}

public sealed class InstanceInfoRotationTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int infoRotationId;
    public CommonStoreType storeType;
    public int viewOrder;
    public string startDt = "";
    public string endDt = "";
    public int newPlayViewDays;
    public string bannerUrl = "";
    public BannerActionType bannerAction;
    public string bannerActionParam = "";

    public override int Key1 => infoRotationId;
}
