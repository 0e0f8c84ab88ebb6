namespace Vay;

/// <summary>The versions of the tables that a server has sent.</summary>
public sealed class MasterManagerEntity : PlayerDataEntity
{
    public long clientMasterMainVersion;
    public List<MasterManagerData> clientMasterSubVersions = [];

    public override int LatestVersion => 0;

    public override void Init() => clientMasterSubVersions = [];

    public override void Migrate()
    {
    }
}

public sealed class MasterManagerData
{
    public string tableName = "";
    public long tableVer;
}
