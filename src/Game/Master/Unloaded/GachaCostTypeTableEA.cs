using PBCommonGacha;

namespace ExcelAsset;

/// <summary>Names and pictures of the ways to pay for a draw. Only a server reads this table.</summary>
public sealed class GachaCostTypeTableEA : VayTableEABase<GachaCostTypeTableRecord>
{
    public List<GachaCostTypeTableRecord> GachaCostTypeTable = [];
    public override IReadOnlyList<GachaCostTypeTableRecord> Records => GachaCostTypeTable;
}

public sealed class GachaCostTypeTableRecord : VayTableRecord_CompositePrimaryKey1<GachaCostType>
{
    public GachaCostType gachaCostType;
    public string imageAsset = "";
    public string nameTextId = "";

    public override GachaCostType Key1 => gachaCostType;
}
