using R3;
using Tempolane.Engine;
using Vay.Crypto;
using Vay.MasterDataAccessor;

namespace Vay;

/// <summary>
/// Keeps the tables that a server has sent, so that the next start only asks for those that changed. Without a server
/// there is nothing to keep.
/// </summary>
public sealed class MasterDataAccessorUseCase : IDisposable
{
    private readonly CancellationTokenSource _life = new();
    private CancellationTokenSource? _loadLocalCts;

    public static string CryptionKeyString => DataKeys.Current.masterCache;

    public static string MasterJsonDir => Path.Combine(DataFolder.Path, "LocalMasterData");

    /// <summary>Writes a table when the answer is subscribed to.</summary>
    public Observable<SaveMasterDataResponse> SaveMasterDataToLocal(MasterManagerUseCase useCase, string tableName, string json)
        => Observable.FromAsync(async cancel =>
        {
            using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel, _life.Token);
            var state = SaveMasterDataResponse.ResponseState.Succeeded;
            try
            {
                await CipheredFile.Write(PathOf(tableName), json, CryptionKeyString, useCase.UseCrypto);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidOperationException)
            {
                Log.Error($"The table {tableName} could not be kept", failure);
                state = SaveMasterDataResponse.ResponseState.Failed;
            }

            await Wait.Frame(end.Token);
            return new SaveMasterDataResponse(tableName, state);
        });

    /// <summary>
    /// Replaces tables by those that were kept. One that is missing or damaged is an error, and all versions are then
    /// forgotten: the next start asks for every table. A new load ends the one before.
    /// </summary>
    public async Task<MasterDataError?> LoadLocalMasterDataAsync(List<MasterDataInfo> list)
    {
        CancelLoadToken();
        var token = (_loadLocalCts = CancellationTokenSource.CreateLinkedTokenSource(_life.Token)).Token;
        var texts = await Task.WhenAll(list.Select(table => LoadMasterDataFromLocalAsync(table.tableName, table.tableVer, token)));
        var error = "";
        foreach (var response in texts)
        {
            if (response.DataString == "")
            {
                error = response.MasterDataName;
                continue;
            }

            try
            {
                MasterManager.OverwriteMasterWithJsonString(response.MasterDataName, response.TableVer, response.DataString);
            }
            catch (ArgumentException failure)
            {
                error = failure.ToString();
                break;
            }
        }

        if (error == "")
            return null;

        MasterManagerModel.LoadModel.ForgetVersions();
        list.Clear();
        return new MasterDataError($"LoadLocalMasterData Error:[{error}]");
    }

    /// <summary>Gives an empty text for a table that is not there.</summary>
    public async Task<LoadMasterDataResponse> LoadMasterDataFromLocalAsync(string tableName, long tableVer, CancellationToken cancel)
    {
        var text = "";
        try
        {
            text = await CipheredFile.Read(PathOf(tableName), CryptionKeyString) ?? "";
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException or InvalidOperationException)
        {
            Log.Error($"The table {tableName} that was kept cannot be read", failure);
        }

        cancel.ThrowIfCancellationRequested();
        return new LoadMasterDataResponse(tableName, tableVer, text);
    }

    public void CancelLoadToken()
    {
        _loadLocalCts?.Cancel();
        _loadLocalCts = null;
    }

    public void Dispose() => _life.Cancel();

    /// <summary>The name comes from a server, so only names of tables that the game has become part of a path.</summary>
    private static string PathOf(string tableName)
        => MasterManager.Instance?.MasterProperties.Any(master => master.TableEAName == tableName) == true
            ? Path.Combine(MasterJsonDir, tableName + ".json.gz")
            : throw new InvalidOperationException($"There is no table called \"{tableName}\"");
}
