/*
 * Runs the start as a chain of steps: StartMe blocks the input and launches StartInitializeAsync,
 * which reads the local files if needed, runs the shared network steps and opens the loading
 * screen. When that screen closes, its callback continues with GoOnAsync, which chooses between
 * registration and home. A first start leaves the steps of a registered player to that callback,
 * while a restart runs them before the loading screen opens. Failed steps come back as a
 * NetworkError and exceptions are caught by Go; both lead to Stop, which offers a restart.
 */
using R3;
using Tempolane.Engine;

namespace Vay.Initialize;

/// <summary>The first screen after the start, and after every restart: it gets the player ready and leads home.</summary>
public sealed partial class ZRNInitializeSceneController : VaySceneBase
{
    private const int FrameRate = 60;
    private const double SecondsBetweenTableUpdates = 1;
    /// <summary>
    /// Set from the entry parameter at the beginning of each start. The restart path reads it again
    /// later, to force an update of the catalog after the caches were cleared.
    /// </summary>
    private bool cacheClearFlag;

    public override string SceneKey => SceneKeyDef.Initialize;

    /// <summary>The steps of a player who is known. Gives the step that failed, or none.</summary>
    public static async Task<NetworkError?> InitializeNetworkForRegisteredPlayerAsync(CancellationToken cancellationToken)
    {
        if (!await Exec_PurchaseInitAsync(cancellationToken))
        {
            return new NetworkError(NetworkError.Code.PurchaseInit);
        }

        // The documents are restored before the two steps below read them. FillDeck runs only when
        // both steps have succeeded.
        PlayerRepair.RestoreDocuments();
        if (!await SendAPI_PlayerParamAsync(cancellationToken))
        {
            return new NetworkError(NetworkError.Code.PlayerParam);
        }

        if (!await SendAPI_PlayerAssetsAsync(cancellationToken))
        {
            return new NetworkError(NetworkError.Code.PlayerAssets);
        }

        PlayerRepair.FillDeck();
        return null;
    }

    protected override void StartMe()
    {
        base.StartMe();
        DeleteUnusedCaches();
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        Go(StartInitializeAsync).Forget("Getting the player ready");
    }

    private static Observable<bool> LoadLocalPlayerData() => PlayerController.Player.PlayerDataAccessorUseCase.LoadPlayerData();

    /// <summary>
    /// Leftover files do not keep the game from running, so a failure of file access is only
    /// logged. Other exceptions still go up to the caller.
    /// </summary>
    private static void DeleteUnusedCaches()
    {
        try
        {
            WebFileCache.ClearAllOldCaches();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old files from the web could not be removed: {failure.Message}");
        }
    }

    private async Task StartInitializeAsync()
    {
        cacheClearFlag = EntryParam is EntryParam { IsCacheClear: true };
        if (cacheClearFlag)
        {
            ResourceManager.ClearDownloadCache();
            AudioFileInstaller.Instance.Alive()?.ClearDownloadedDataExceptPreInstall();
            WebFileCache.ClearAllCaches();
            await Wait.Frame(LeaveToken);
        }

        // _Init_fst is set only at the end of InitializeOnStartAppAsync. A first start that failed
        // before that point therefore creates the player afresh on the next try.
        if (!GameInstance._Init_fst)
        {
            PlayerController.CreatePlayer();
        }

        // Account info that is loaded already means that an earlier run has read the files. They
        // are not read again then, and the restart path is taken below.
        var isRestart = PlayerController.Player.SavedAccountInfoUseCase.IsLoaded;
        if (!isRestart)
        {
            if (!await LoadLocalPlayerData().LastAsync(LeaveToken))
            {
                Stop("The player's files could not be read");
                return;
            }

            AppConfig.ApplyTargetFrameRate(FrameRate);
        }

        GameInstance.Instance?.SetConfigForSound();
        GameInstance.Instance?.SetConfigWithoutSound();
        if (await (isRestart ? InitializeOnRebootAppAsync() : InitializeOnStartAppAsync()) is { } error && !_isRedirected)
        {
            await StopUnlessRestartedAsync(error.Message);
        }
    }

    private async Task<NetworkError?> InitializeNetworkSharedAsync()
    {
        if (!await SendAPI_AccessPointAsync())
        {
            return new NetworkError(NetworkError.Code.AccessPoint);
        }

        if (!await SendAPI_LoginAsync())
        {
            return new NetworkError(NetworkError.Code.Login);
        }

        if (!await SendAPI_PlayerNoticeTokenSetAsync())
        {
            return new NetworkError(NetworkError.Code.PlayerNoticeTokenSet);
        }

        // Unlike the steps above, the table update gives no error to the caller: it is tried again
        // after a second until it succeeds or LeaveToken ends the wait. A damaged table cache also
        // gives false and leads to another round.
        while (!await SendAPI_MasterDataAsync())
        {
            await Wait.Seconds(SecondsBetweenTableUpdates, LeaveToken);
        }

        GachaModel.DeleteEndedCacheVideos();
        return null;
    }

    private async Task<NetworkError?> InitializeOnStartAppAsync()
    {
        if (await InitializeNetworkSharedAsync() is { } error)
        {
            return error;
        }

        await OpenLoadingSceneAsync(new VaySceneEntryParamBase { hideDownloadBar = true, firstBoot = true }, OnFirstPlayClosedLoadingSceneAsync);
        // OpenLoadingSceneAsync returns once the loading screen is open, not when it closes, so
        // this is set while the player still sees that screen.
        GameInstance._Init_fst = true;
        return null;
    }

    private async Task<NetworkError?> InitializeOnRebootAppAsync()
    {
        if (await InitializeNetworkSharedAsync() is { } error)
        {
            return error;
        }

        // For somebody who has no name yet these steps would make one up.
        if (!IsUnregistered && await InitializeNetworkForRegisteredPlayerAsync(LeaveToken) is { } playerError)
        {
            return playerError;
        }

        var entry = new VaySceneEntryParamBase { needCheckDownload = true, forceUpdateCatalog = cacheClearFlag };
        entry.loadingLabels.AddRange(["boot", "Tutorial"]);
        await OpenLoadingSceneAsync(entry, OnSecondPlayClosedLoadingSceneAsync);
        return null;
    }

    /// <summary>
    /// A first start has run only the shared steps, so GoHomeAsync still has to load the registered
    /// player's data.
    /// </summary>
    private Task OnFirstPlayClosedLoadingSceneAsync() => GoOnAsync(isPrepared: false);

    /// <summary>
    /// Repeats the condition from InitializeOnRebootAppAsync, where the player's steps ran only for
    /// somebody already registered. The two must stay in agreement.
    /// </summary>
    private Task OnSecondPlayClosedLoadingSceneAsync() => GoOnAsync(isPrepared: !IsUnregistered);

    private async Task OpenLoadingSceneAsync(VaySceneEntryParamBase entry, Func<Task> onClosed)
    {
        var loading = await SceneSystem.Instance!.LoadSubSceneAsync<ZRNLoadingController>(SceneKeyDef.LoadingScene, entry, this);
        if (loading == null)
        {
            Stop("The loading screen did not open");
            return;
        }

        // The controller exists only after loading, so the callback is attached here. It passes
        // through Go because nobody awaits it, and a failure would otherwise not reach the player.
        loading.LoadedScene.OnSceneClosed = () => Go(onClosed).Forget("The way out of the start");
    }

    /// <summary>
    /// Turns an exception in any of the steps into a log entry and the restart dialog. A
    /// cancellation passes through, since it means that the screen was left and not that something
    /// failed.
    /// </summary>
    private async Task Go(Func<Task> steps)
    {
        try
        {
            await steps();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error("A step of the start failed", failure);
            Stop(failure.Message);
        }
    }

    /// <summary>An error dialog answers the failed request first and restarts the game right after; that needs no second dialog.</summary>
    private async Task StopUnlessRestartedAsync(string reason)
    {
        // If the game restarts during this frame, LeaveToken ends the wait with a cancellation and
        // Stop is not reached.
        await Wait.Frame(LeaveToken);
        Stop(reason);
    }

    /// <summary>The start cannot continue: tells the player and offers a restart.</summary>
    private void Stop(string reason)
    {
        Log.Error($"The start stopped: {reason}");
        GameInstance.ShowErrorAndRestart(Object);
    }
}
