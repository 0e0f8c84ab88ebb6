namespace ExcelAsset;

/// <summary>Weights of the rarities in a draw. Only a server reads this table.</summary>
public sealed class GachaLotRarityRateTableEA : VayTableEABase<GachaLotRarityRateTableRecord>
{
    public GachaLotRarityRateTableEA() => clientFlg = 0;

    public List<GachaLotRarityRateTableRecord> GachaLotRarityRateTable = [];
    public override IReadOnlyList<GachaLotRarityRateTableRecord> Records => GachaLotRarityRateTable;
}

public sealed class GachaLotRarityRateTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int gachaLotRarityId;
    public int starNum;
    public int rate;

    public override int Key1 => gachaLotRarityId;
    public override int Key2 => starNum;
}
