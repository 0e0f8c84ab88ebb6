/*
 * Holds the draw weights in a list that is read through Records, where groupNo and missionInfoId
 * together identify a row.
 */
namespace ExcelAsset;

/// <summary>Weights of the tasks that are drawn. Only a server reads this table.</summary>
public sealed class MissionRandRateTableEA : VayTableEABase<MissionRandRateTableRecord>
{
    /// <summary>
    /// Runs after the constructor of the base class, so this 0 replaces whatever was set there.
    /// </summary>
    public MissionRandRateTableEA() => clientFlg = 0;

    public List<MissionRandRateTableRecord> MissionRandRateTable = [];
    public override IReadOnlyList<MissionRandRateTableRecord> Records => MissionRandRateTable;
}

public sealed class MissionRandRateTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int groupNo;
    public int missionInfoId;
    public int missionRandType;
    public int rate;

    public override int Key1 => groupNo;
    public override int Key2 => missionInfoId;
}
