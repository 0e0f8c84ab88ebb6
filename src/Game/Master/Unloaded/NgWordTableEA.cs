namespace ExcelAsset;

/// <summary>Words that a name must not contain. Only a server reads this table.</summary>
public sealed class NgWordTableEA : VayTableEABase<NgWordTableRecord>
{
    public NgWordTableEA() => clientFlg = 0;

    public List<NgWordTableRecord> NgWordTable = [];
    public override IReadOnlyList<NgWordTableRecord> Records => NgWordTable;
}

public sealed class NgWordTableRecord : VayTableRecord_CompositePrimaryKey1<long>
{
    public long seqNum;
    public string word = "";

    public override long Key1 => seqNum;
}
