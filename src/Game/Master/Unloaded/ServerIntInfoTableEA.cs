namespace ExcelAsset;

/// <summary>Whole numbers that tune a server. Only a server reads this table.</summary>
public sealed class ServerIntInfoTableEA : VayTableEABase<ServerIntInfoTableRecord>
{
    public ServerIntInfoTableEA() => clientFlg = 0;

    public List<ServerIntInfoTableRecord> ServerIntInfoTable = [];
    public override IReadOnlyList<ServerIntInfoTableRecord> Records => ServerIntInfoTable;
}

public sealed class ServerIntInfoTableRecord : VayTableRecord_CompositePrimaryKey1<string>
{
    public string serverIntInfoId = "";
    public int value;

    public override string Key1 => serverIntInfoId;
}
