/*
 * Holds the rows of rotating banners in a list and offers them as read-only through Records, keyed
 * by infoRotationId alone.
 */
using PBCommon;

namespace ExcelAsset;

/// <summary>Banners that take turns. Only a server reads this table.</summary>
public sealed class InfoRotationTableEA : VayTableEABase<InfoRotationTableRecord>
{
    public List<InfoRotationTableRecord> InfoRotationTable = [];
    public override IReadOnlyList<InfoRotationTableRecord> Records => InfoRotationTable;
}

public sealed class InfoRotationTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int infoRotationId;
    public CommonStoreType storeType;
    /// <summary>
    /// Nothing here sorts the list by this, and two rows may share a value.
    /// </summary>
    public int viewOrder;
    public int datetimeInfoId;
    public int bannerInfoId;

    public override int Key1 => infoRotationId;
}
