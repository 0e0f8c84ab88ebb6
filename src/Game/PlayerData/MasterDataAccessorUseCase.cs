using R3;
using Tempolane.Engine;
using Vay.Crypto;
using Vay.MasterDataAccessor;
using LoadResult = Vay.MasterDataAccessor.LoadMasterDataInfoResponse.ResponseState;
using SaveResult = Vay.MasterDataAccessor.SaveMasterDataInfoResponse.ResponseState;

namespace Vay;

/// <summary>
/// Caches the tables that a server has sent, so that the next start only asks for those that changed. A server may
/// send tables that the game does not use; they are neither saved nor loaded, and that is no error.
/// </summary>
public sealed class MasterDataAccessorUseCase : IDisposable
{
    private readonly CancellationTokenSource _life = new();
    private CancellationTokenSource? _loadLocalCts;

    public static string CryptionKeyString => DataKeys.Current.masterCache;

    public static string MasterJsonDir => Path.Combine(DataFolder.Path, "LocalMasterData");

    /// <summary>Writes a table when the answer is subscribed to.</summary>
    public Observable<SaveMasterDataResponse> SaveMasterDataToLocal(MasterManagerUseCase useCase, string tableName, string json) => AbortableCall.Create(
        async cancel =>
        {
            var state = IsKnown(tableName) ? await Save(tableName, json, useCase.UseCrypto) : SaveResult.None;
            await Wait.Frame(cancel);
            return new SaveMasterDataResponse(new SaveMasterDataInfoResponse(tableName, state));
        },
        _life.Token);

    /// <summary>
    /// Replaces tables by their cached copies. One that is missing or damaged is an error, and all versions are then
    /// forgotten: the next start asks for every table. A new load cancels the one before.
    /// </summary>
    public async Task<MasterDataError?> LoadLocalMasterDataAsync(List<MasterDataInfo> list)
    {
        CancelLoadToken();
        var token = (_loadLocalCts = CancellationTokenSource.CreateLinkedTokenSource(_life.Token)).Token;
        var responses = await Task.WhenAll(list.Where(table => IsKnown(table.tableName)).Select(table => LoadMasterDataFromLocalAsync(table.tableName, table.tableVer, token)));
        var error = "";
        foreach (var response in responses.SelectMany(response => response.InfoResponses))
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
        {
            return null;
        }

        MasterManagerModel.LoadModel.ForgetVersions();
        list.Clear();
        return new MasterDataError($"LoadLocalMasterData Error:[{error}]");
    }

    public async Task<LoadMasterDataResponse> LoadMasterDataFromLocalAsync(string tableName, long tableVer, CancellationToken cancel)
    {
        var (state, text) = (LoadResult.NotFound, "");
        try
        {
            if (IsKnown(tableName) && await CipheredFile.Read(PathOf(tableName), CryptionKeyString) is { } stored)
            {
                (state, text) = (LoadResult.Succeeded, stored);
            }
        }
        catch (Exception failure) when (failure is InvalidDataException || CipheredFile.IsFailure(failure))
        {
            Log.Error($"The cached table {tableName} cannot be read", failure);
            state = LoadResult.Failed;
        }

        cancel.ThrowIfCancellationRequested();
        return new LoadMasterDataResponse(new LoadMasterDataInfoResponse(tableName, state, text, tableVer));
    }

    public void CancelLoadToken()
    {
        _loadLocalCts?.Cancel();
        _loadLocalCts = null;
    }

    public void Dispose() => _life.Cancel();

    private static async Task<SaveResult> Save(string tableName, string json, CryptoBase cipher)
    {
        try
        {
            var (path, key) = (PathOf(tableName), CryptionKeyString);
            await DataFolder.Write(path, () => CipheredFile.Encode(path, json, key, cipher));
            return SaveResult.Succeeded;
        }
        catch (Exception failure) when (CipheredFile.IsFailure(failure))
        {
            Log.Error($"The table {tableName} could not be cached", failure);
            return SaveResult.Failed;
        }
    }

    /// <summary>The name comes from a server, so only names of tables that the game has may become part of a path.</summary>
    private static bool IsKnown(string tableName) => MasterManager.Instance?.MasterProperties.Any(master => master.TableEAName == tableName) == true;

    private static string PathOf(string tableName) => Path.Combine(MasterJsonDir, tableName + ".json.gz");
}
