using R3;
using Vay.MasterDataAccessor;

namespace Vay;

/// <summary>Which versions of the tables this device has, and which tables it can take from its own copies.</summary>
public sealed class MasterManagerModel : PlayerDataModel<MasterManagerEntity>
{
    public override MasterManagerEntity Entity { get; } = new();

    public long ClientMasterMainVersion { get; set; }
    public List<MasterManagerData> ClientMasterSubVersions { get; set; } = [];
    public List<MasterDataInfo> ClientMasterDataLoadList { get; set; } = [];

    /// <summary>The versions as they were at the start.</summary>
    public static MasterManagerModel LoadModel => PlayerController.Player.MasterManagerUseCaseLoad.Model!;

    /// <summary>The versions to be written.</summary>
    public static MasterManagerModel SaveModel => PlayerController.Player.MasterManagerUseCaseSave.Model!;

    public static void Initialize()
    {
        LoadModel.ClientMasterDataLoadList.Clear();
        SaveModel.ClientMasterSubVersions.Clear();
    }

    /// <summary>0 for a table without a version.</summary>
    public long GetTableVersionByTableName(string? tableName) => ClientMasterSubVersions.Find(data => data.tableName == tableName)?.tableVer ?? 0;

    public void AddMasterManagerDataToSaveList(string? tableName, long version)
    {
        if (tableName is not null)
        {
            ClientMasterSubVersions.Add(new MasterManagerData { tableName = tableName, tableVer = version });
        }
    }

    public void AddMasterDataToLoadList(string? tableName, long version)
    {
        if (tableName is not null)
        {
            ClientMasterDataLoadList.Add(new MasterDataInfo { tableName = tableName, tableVer = version });
        }
    }

    /// <summary>Null when every listed table was there.</summary>
    public Task<MasterDataError?> LoadMasterDataFromLocalAsync()
        => PlayerController.Player.MasterDataAccessorUseCase.LoadLocalMasterDataAsync(ClientMasterDataLoadList);

    public void SaveMasterVersionToLocal() => SaveInBackground(PlayerController.Player.MasterManagerUseCaseSave);

    /// <summary>Whether the table could be cached.</summary>
    public async Task<bool> SaveMasterDataToLocal(string tableName, string json)
        => (await PlayerController.Player.MasterDataAccessorUseCase.SaveMasterDataToLocal(PlayerController.Player.MasterManagerUseCaseSave, tableName, json).LastAsync())
            .InfoResponses.All(static table => table.State == SaveMasterDataInfoResponse.ResponseState.Succeeded);

    public override void OnSerializingEntity()
    {
        Entity.clientMasterMainVersion = ClientMasterMainVersion;
        Entity.clientMasterSubVersions = CopyOf(ClientMasterSubVersions);
    }

    public override void OnDesirializedEntity()
    {
        ClientMasterMainVersion = Entity.clientMasterMainVersion;
        ClientMasterSubVersions.AddRange(CopyOf(Entity.clientMasterSubVersions));
    }

    /// <summary>Makes the next start ask for every table.</summary>
    internal void ForgetVersions()
    {
        ClientMasterMainVersion = 0;
        ClientMasterSubVersions.Clear();
    }

    private static List<MasterManagerData> CopyOf(List<MasterManagerData> versions)
        => versions.Select(data => new MasterManagerData { tableName = data.tableName, tableVer = data.tableVer }).ToList();
}

/// <summary>A table to be taken from this device's own copy.</summary>
public sealed class MasterDataInfo
{
    public string tableName = "";
    public long tableVer;
    public string tableJson = "";
}

/// <summary>A table could not be read.</summary>
public sealed class MasterDataError(string message) : Exception(message);
