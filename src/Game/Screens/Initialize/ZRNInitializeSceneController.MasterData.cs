using System.Text;
using PBAApiMasterData;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Initialize;

// The table update: changed tables come from the server, the other updated ones from the local cache.
public sealed partial class ZRNInitializeSceneController
{
    private const int LargestTableBytes = 32 << 20;

    /// <summary>Unpacks one table. Throws an <see cref="InvalidDataException"/> for damaged or oversized data.</summary>
    internal static string MasterDataDecompress(byte[] compressed)
    {
        using var reader = new StreamReader(new MemoryStream(Gzip.Unpack(compressed, LargestTableBytes)), Encoding.UTF8, detectEncodingFromByteOrderMarks: true);
        return reader.ReadToEnd();
    }

    private async Task<bool> SendAPI_MasterDataAsync()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        var (held, saved) = (MasterManagerModel.LoadModel, MasterManagerModel.SaveModel);
        var request = new PBAApiMasterDataReq { MasterVer = held.ClientMasterMainVersion };
        MasterManagerModel.Initialize();
        request.MasterTableVerList.Add(held.ClientMasterSubVersions.Select(table => new MasterTableVer { TableName = table.tableName, TableVer = table.tableVer }));
        var result = await GameHttp.I.Send(request, cancellationToken: LeaveToken);
        if (!result.Succeeded)
        {
            return false;
        }

        var answer = result.Resp;
        GameHttp.I.AReqHeader.MasterVer = answer.MasterVer;
        MasterManager.SetMasterVer(answer.MasterVer);

        // A table's name becomes a file name, so only the game's own tables are accepted.
        var known = MasterManager.Instance!.MasterProperties.Select(master => master.TableEAName).ToHashSet();
        var received = new Dictionary<string, Task<bool>>();
        foreach (var table in answer.MasterTableDataList.Where(table => known.Contains(table.TableName)))
        {
            var json = MasterDataDecompress(table.TableBytes.ToByteArray());
            MasterManager.OverwriteMasterWithJsonString(table.TableName, table.TableVer, json);
            saved.AddMasterManagerDataToSaveList(table.TableName, table.TableVer);
            received[table.TableName] = saved.SaveMasterDataToLocal(table.TableName, json);
        }

        foreach (var table in held.ClientMasterSubVersions.Where(table => !received.ContainsKey(table.tableName)))
        {
            held.AddMasterDataToLoadList(table.tableName, table.tableVer);
            saved.AddMasterManagerDataToSaveList(table.tableName, table.tableVer);
        }

        if (await held.LoadMasterDataFromLocalAsync() is { } error)
        {
            Log.Warning($"The table cache is damaged and will be downloaded again: {error.Message}");
            return false;
        }

        // The screen that faded out meanwhile may have made models from the old tables.
        ModelCacheManager.Instance.ClearCacheAll();
        if (request.MasterVer < answer.MasterVer)
        {
            saved.ClientMasterMainVersion = answer.MasterVer;
            SaveVersionsAsync(received.Values).Forget("Saving the versions of the tables");
        }

        return true;
    }

    /// <summary>Without them the next start asks for the same tables again, as it must when one could not be cached.</summary>
    private static async Task SaveVersionsAsync(IEnumerable<Task<bool>> tables)
    {
        if ((await Task.WhenAll(tables)).All(static isCached => isCached))
        {
            MasterManagerModel.SaveModel.SaveMasterVersionToLocal();
        }
    }
}
