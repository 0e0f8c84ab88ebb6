/*
 * Holds the picture notices in a list that is read through Records, with noticeId as the whole key
 * of a row. The button is given by the id of a text, while the title is stored as text in the row.
 */
using PBCommon;
using PBCommonNotice;

namespace ExcelAsset;

/// <summary>Notices that consist of a picture. Only a server reads this table.</summary>
public sealed class InstanceNoticeImageEA : VayTableEABase<InstanceNoticeImageTableRecord>
{
    public List<InstanceNoticeImageTableRecord> InstanceNoticeImageTable = [];
    public override IReadOnlyList<InstanceNoticeImageTableRecord> Records => InstanceNoticeImageTable;
}

public sealed class InstanceNoticeImageTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int noticeId;
    public string startDt = "";
    public string endDt = "";
    public PopType popType;
    public string popAddButtonTextId = "";
    public CommonStoreType storeType;
    public int everyDayDisplay;
    public string titleTextJa = "";
    public string openingAsset = "";

    /// <summary>
    /// The start date is not part of the key, so repeating a notice for another period needs a new
    /// noticeId.
    /// </summary>
    public override int Key1 => noticeId;
}
