/*
 * Holds the event themes as a list of rows, each with eventThemeId as its key. Texts and pictures
 * are held as ids or names, not as loaded things.
 */
namespace ExcelAsset;

/// <summary>What events are about, one after the other. Only a server reads this table.</summary>
public sealed class EventThemeTableEA : VayTableEABase<EventThemeTableRecord>
{
    public List<EventThemeTableRecord> EventThemeTable = [];
    /// <summary>
    /// Reads the field at each call, so a list put in its place later is seen too.
    /// </summary>
    public override IReadOnlyList<EventThemeTableRecord> Records => EventThemeTable;
}

public sealed class EventThemeTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int eventThemeId;
    public string eventNameTextId = "";
    public string backgroundImageAsset = "";
    public string openingAsset = "";
    public string howToAsset = "";
    public string infoCommonUrlInfoId = "";
    public int eventRankingRewardGroupId1;
    public int eventRankingRewardGroupId2;

    public override int Key1 => eventThemeId;
}
