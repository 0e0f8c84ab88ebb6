namespace ExcelAsset;

/// <summary>What each draw of a series can bring. Only a server reads this table.</summary>
public sealed class GachaLotTableEA : VayTableEABase<GachaLotTableRecord>
{
    public GachaLotTableEA() => clientFlg = 0;

    public List<GachaLotTableRecord> GachaLotTable = [];
    public override IReadOnlyList<GachaLotTableRecord> Records => GachaLotTable;
}

public sealed class GachaLotTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int gachaInfoId;
    public int lotNumber;
    public int gachaLotRarityId;
    public int gachaLotCardId;

    public override int Key1 => gachaInfoId;
    public override int Key2 => lotNumber;
}
