namespace ExcelAsset;

/// <summary>How quickly a hero is liked. Only a server reads this table.</summary>
public sealed class FavoHeroRateTableEA : VayTableEABase<FavoHeroRateTableRecord>
{
    public FavoHeroRateTableEA() => clientFlg = 0;

    public List<FavoHeroRateTableRecord> FavoHeroRateTable = [];
    public override IReadOnlyList<FavoHeroRateTableRecord> Records => FavoHeroRateTable;
}

public sealed class FavoHeroRateTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int heroInfoId;
    public int baseRate;

    public override int Key1 => heroInfoId;
}
