namespace ExcelAsset;

/// <summary>Texts that a server sends. Only a server reads this table.</summary>
public sealed class TextServerTableEA : VayTableEABase<TextTableRecord>
{
    public List<TextTableRecord> TextServerTable = [];
    public override IReadOnlyList<TextTableRecord> Records => TextServerTable;
}
