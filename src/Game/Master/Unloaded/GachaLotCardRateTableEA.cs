namespace ExcelAsset;

/// <summary>Weights of the cards in a draw. Only a server reads this table.</summary>
public sealed class GachaLotCardRateTableEA : VayTableEABase<GachaLotCardRateTableRecord>
{
    public GachaLotCardRateTableEA() => clientFlg = 0;

    public List<GachaLotCardRateTableRecord> GachaLotCardRateTable = [];
    public override IReadOnlyList<GachaLotCardRateTableRecord> Records => GachaLotCardRateTable;
}

public sealed class GachaLotCardRateTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int gachaLotCardId;
    public int cardInfoId;
    public int rate;

    public override int Key1 => gachaLotCardId;
    public override int Key2 => cardInfoId;
}
