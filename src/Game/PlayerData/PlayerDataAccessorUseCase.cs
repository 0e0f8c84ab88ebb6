using R3;
using Tempolane.Engine;
using Vay.Crypto;
using Vay.PlayerDataAccessor;

namespace Vay;

/// <summary>
/// Loads, saves and deletes what is kept about the player on this device, one file a use case. Nothing happens before
/// the answer is subscribed to. It is true when every file was handled, and never comes within the frame of the call.
/// Without any use case all are meant.
/// </summary>
public sealed class PlayerDataAccessorUseCase(Player player) : UseCaseBase(player), IDisposable
{
    private readonly CancellationTokenSource _life = new();

    /// <summary>Where data is kept. No use case has any on a server, so that side has nothing to do.</summary>
    public enum Destination { Local, Server, Both }

    public static string CryptionKeyString => DataKeys.Current.playerFiles;

    public Observable<bool> LoadPlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Both, useCases, Load);

    public Observable<bool> LoadLocalPlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Local, useCases, Load);

    public Observable<bool> LoadServerPlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Server, useCases, Load);

    public Observable<bool> SavePlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Both, useCases, Save);

    public Observable<bool> SaveLocalPlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Local, useCases, Save);

    public Observable<bool> SaveServerPlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Server, useCases, Save);

    public Observable<bool> DeletePlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Both, useCases, Delete);

    public Observable<bool> DeleteLocalPlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Local, useCases, Delete);

    public Observable<bool> DeleteServerPlayerData(params IPlayerDataUseCase[]? useCases) => ForEach(Destination.Server, useCases, Delete);

    /// <summary>Gives all kinds their defaults and leaves the files alone.</summary>
    public static void ResetLocalPlayerUseCases()
    {
        foreach (var useCase in PlayerController.Player.PlayerDataUseCases)
        {
            useCase.Reset();
        }
    }

    /// <summary>Deletes the files, and what still waits to be saved in them, as one act with whatever else this frame saves.</summary>
    public static void ClearLocalPlayerData(bool deleteAccountInfo)
    {
        var kept = deleteAccountInfo ? null : PlayerController.Player?.SavedAccountInfoUseCase.LocalFilePath;
        foreach (var path in DataFolder.FilesIn(PlayerDataUseCaseConst.LocalFileDirectoryPath).Where(path => path != kept))
        {
            DataFolder.Save(path, static () => null).Forget($"Deleting {path}");
        }
    }

    public IPlayerDataUseCase[] RegulateUseCasesArg(IPlayerDataUseCase[]? useCases) => useCases is { Length: > 0 } ? useCases : Player.PlayerDataUseCases;

    public (IPlayerDataUseCase[] All, IPlayerDataUseCase[] Server, IPlayerDataUseCase[] Local) GetUseCasesForServerAndLocal(Destination destination, IPlayerDataUseCase[]? useCases)
    {
        var chosen = RegulateUseCasesArg(useCases);
        var server = Array.FindAll(chosen, useCase => useCase.UseServer && destination != Destination.Local);
        var local = Array.FindAll(chosen, useCase => !useCase.UseServer && destination != Destination.Server);
        return ([.. server, .. local], server, local);
    }

    public void Dispose() => _life.Cancel();

    private Observable<bool> ForEach(Destination destination, IPlayerDataUseCase[]? useCases, Func<IPlayerDataUseCase, Task<Func<bool>>> handle)
        => AbortableCall.Create(
            async cancel =>
            {
                var results = await Task.WhenAll(GetUseCasesForServerAndLocal(destination, useCases).All.Select(handle));
                await Wait.Frame(cancel);
                return results.Aggregate(true, (isGood, apply) => apply() && isGood);
            },
            _life.Token);

    /// <summary>A damaged file is set aside, so that its kind starts from its defaults and the others load.</summary>
    private static async Task<Func<bool>> Load(IPlayerDataUseCase useCase)
    {
        var path = PathOf(useCase);
        var response = await Read(useCase.PlayerDataName, path);
        return () =>
        {
            try
            {
                return useCase.ApplyLoadResponse(response);
            }
            catch (ArgumentException damage)
            {
                DataFolder.SetAside(path, damage.Message);
                useCase.ApplyDeleteResponse(new DeletePlayerDataInfoResponse(useCase.PlayerDataName, DeletePlayerDataInfoResponse.ResponseState.NotFound));
                return useCase.ApplyLoadResponse(new LoadPlayerDataInfoResponse(useCase.PlayerDataName, LoadPlayerDataInfoResponse.ResponseState.NotFound));
            }
        };
    }

    private static async Task<LoadPlayerDataInfoResponse> Read(string name, string path)
    {
        try
        {
            return await CipheredFile.Read(path, CryptionKeyString) is { } text
                ? new LoadPlayerDataInfoResponse(name, LoadPlayerDataInfoResponse.ResponseState.Succeeded, text)
                : new LoadPlayerDataInfoResponse(name, LoadPlayerDataInfoResponse.ResponseState.NotFound);
        }
        catch (InvalidDataException)
        {
            return new LoadPlayerDataInfoResponse(name, LoadPlayerDataInfoResponse.ResponseState.Succeeded);
        }
        catch (Exception failure) when (CipheredFile.IsFailure(failure))
        {
            Log.Error($"{path} cannot be read", failure);
            return new LoadPlayerDataInfoResponse(name, LoadPlayerDataInfoResponse.ResponseState.Failed);
        }
    }

    /// <summary>Takes the text at once; what changes afterwards belongs to the next save. A failed write stays pending.</summary>
    private static async Task<Func<bool>> Save(IPlayerDataUseCase useCase)
    {
        var (path, text, key, cipher) = (PathOf(useCase), useCase.GetSerializeEntity(), CryptionKeyString, useCase.UseCrypto);
        var state = await DataFolder.Save(path, () => CipheredFile.Encode(path, text, key, cipher))
            ? SavePlayerDataInfoResponse.ResponseState.Succeeded
            : SavePlayerDataInfoResponse.ResponseState.Failed;
        return () => useCase.ApplySaveResponse(new SavePlayerDataInfoResponse(useCase.PlayerDataName, state));
    }

    private static async Task<Func<bool>> Delete(IPlayerDataUseCase useCase)
    {
        var state = await DataFolder.Save(PathOf(useCase), static () => null)
            ? DeletePlayerDataInfoResponse.ResponseState.Succeeded
            : DeletePlayerDataInfoResponse.ResponseState.Failed;
        return () => useCase.ApplyDeleteResponse(new DeletePlayerDataInfoResponse(useCase.PlayerDataName, state));
    }

    private static string PathOf(IPlayerDataUseCase useCase) => useCase.LocalCompressFilePath is { Length: > 0 } compressed ? compressed : useCase.LocalFilePath;
}
