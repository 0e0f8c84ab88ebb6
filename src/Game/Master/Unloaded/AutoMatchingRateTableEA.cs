namespace ExcelAsset;

/// <summary>How often a song comes up when a match is made. Only a server reads this table.</summary>
public sealed class AutoMatchingRateTableEA : VayTableEABase<AutoMatchingRateTableRecord>
{
    public AutoMatchingRateTableEA() => clientFlg = 0;

    public List<AutoMatchingRateTableRecord> AutoMatchingRateTable = [];
    public override IReadOnlyList<AutoMatchingRateTableRecord> Records => AutoMatchingRateTable;
}

public sealed class AutoMatchingRateTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int autoMatchingId;
    public int songInfoId;
    public int rate;

    public override int Key1 => autoMatchingId;
    public override int Key2 => songInfoId;
}
