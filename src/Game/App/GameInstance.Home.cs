using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public sealed partial class GameInstance
{
    internal const int TutorialStoryId = 99901;

    /// <summary>A label of the tutorial story.</summary>
    private const string AfterRegistration = "registered";
    private const int AutoLiveFrameRate = 30;

    private static readonly string[] BootLabels = ["boot", "Tutorial"];
    private readonly PlayerLists _lists = new();

    public Dictionary<(PBCommonObject.ComIdType Type, int Id, int Costume), UIImage> eventRewardIconImageDict => EventRewards.Icons;

    private EventRewardIcons EventRewards => field ??= new EventRewardIcons(_uiImage, Transform);

    /// <summary>Where the start leads this once in place of the home: into a song that the command line names.</summary>
    internal static Func<Task>? InsteadOfHome { get; set; }

    /// <summary>Refreshes what may have changed meanwhile, then goes home, or into the live tutorial for a player who has not passed it.</summary>
    /// <param name="isTutorialEnd">The screen is covered already.</param>
    /// <param name="back">What the home opens again.</param>
    public void GotoHomeMenuScene(bool NeedCheckDownload, bool isTutorialEnd, HomeMenu.EntryParam? back = null) =>
        GotoHomeMenuSceneAsync(NeedCheckDownload, isTutorialEnd, back);

    public Task GotoHomeMenuSceneAsync(bool NeedCheckDownload, bool isTutorialEnd, HomeMenu.EntryParam? back = null) => RunTransition("The way home", async restarted =>
    {
        var error = await ProcessNetworkGotoHomeMenuSceneAsync();
        restarted.ThrowIfCancellationRequested();
        if (error != null)
        {
            GotoInitializeScene(isCacheClear: false);
            return;
        }

        ErrorRelogin = false;
        if (InsteadOfHome is { } other)
        {
            InsteadOfHome = null;
            await other();
            return;
        }

        if (!TutorialModel.Get((int)TutorialID.Ingame).Passed && HasTutorialStage)
        {
            ToLiveTutorial(turnOffBootUpScreen: true, NeedBootDownload: NeedCheckDownload);
            return;
        }

        await LoadHomeMenuSceneAsync(NeedCheckDownload, isTutorialEnd, back);
    });

    public async Task<NetworkError?> ProcessNetworkGotoHomeMenuSceneAsync()
    {
        if (!await SendAPI_PlayerAssetsUpdateAsync())
        {
            return new NetworkError(NetworkError.Code.PlayerAssetsUpdate);
        }

        // Who goes on without these lists can play all the same.
        await SendAPI_FollowListForLoginAsync();
        await SendAPI_BlockListAsync();
        return null;
    }

    /// <summary>Takes over what happened to the player since the last visit home.</summary>
    public Task<bool> SendAPI_PlayerAssetsUpdateAsync() => PlayerAssetsUpdate.FetchAsync(DestroyToken);

    /// <summary>Fetches the follow list unless that was done in the last half minute.</summary>
    public Task<UpdateResult> UpdateFollowListAsync(CancellationToken cancellationToken) => _lists.UpdateFollowsAsync(cancellationToken);

    public Task<bool> SendAPI_FollowListAsync(CancellationToken cancellationToken) => _lists.FetchFollowsAsync(cancellationToken);

    public Task<bool> SendAPI_BlockListAsync() => _lists.FetchBlocksAsync(DestroyToken);

    /// <summary>Asks for the home server's address and makes its socket ready.</summary>
    public static Task<bool> SendAPI_HomePrepAsync() => HomeServer.PrepareAsync();

    /// <summary>A live goes on without the home server; only the room is gone.</summary>
    public Task OnHomeWebSocketDisconnectedInGameAsync() => HomeServer.OnLostInLiveAsync();

    /// <summary>Clears the room away, tells the player, and enters a new room where the home allows it.</summary>
    public Task OnHomeWebSocketDisconnectedOutGameAsync() => HomeServer.OnLostInMenusAsync();

    public Task<bool> SendAPI_FollowListForLoginAsync() => SendAPI_FollowListAsync(CancellationToken.None);

    private const float HomeFadeSeconds = 0.5f;

    /// <summary>Covers the screen and changes to the home.</summary>
    public Task LoadHomeMenuSceneAsync(bool NeedCheckDownload, bool isTutorialEnd, HomeMenu.EntryParam? back = null) => RunTransition("Opening the home", async restarted =>
    {
        var canvases = GlobalCanvasManager.Instance.Alive();
        HomePreload.Begin();
        if (!isTutorialEnd)
        {
            canvases?.InputGuard?.Activate();

            // At the start the boot screen covers everything already: the home is built behind it.
            var cover = TransitionManager.FindTransition<BootUpTransition>() is { } bootUp
                ? TransitionManager.OutAsync(bootUp)!
                : TransitionManager.FadeOut(HomeFadeSeconds, Color.Black);
            await cover.LastOrDefaultAsync(cancellationToken: restarted);
        }

        if (TransitionManager.LastTransition is not BootUpTransition)
        {
            canvases?.SetBootUpScreenActive(false);
        }

        var entry = back ?? new VaySceneEntryParamBase();
        entry.needCheckDownload = NeedCheckDownload;
        if (NeedCheckDownload)
        {
            entry.loadingLabels.AddRange(DebugSettingsAsset.IsOffline ? ResourceManager.Instance!.AllDownloadTargets : BootLabels);
        }

        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.HomeMenu, entry);
        ShowAvatarsOfHome();
    });

    public static void RestartAutoLive() => Instance?.RunTransition("The next automatic live", Instance.RestartAutoLiveAsync);

    /// <summary>Sends a new player into the story of the beginning.</summary>
    /// <param name="isRegistered">The player has a name and an avatar already: the story goes on after that.</param>
    public void GotoTutorialScenario(Gpf.SceneBase? initializeScene, bool isRegistered = false)
    {
        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Activate();
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.StoryPlay, new ZRNStoryPlaySceneEntryParam { StoryInfoId = TutorialStoryId, FromLabel = isRegistered ? AfterRegistration : null });
    }

    /// <summary>Prepares the icons of an event's point rewards; those of an earlier event are destroyed.</summary>
    public void MakeEventRewardDict(int eventId) => EventRewards.Make(eventId);

    /// <summary>Applies the player's volumes.</summary>
    public void SetConfigForSound() => PlayerVolumes.Apply();

    public void SetConfigWithoutSound() { }

    private async Task RestartAutoLiveAsync(CancellationToken restarted)
    {
        AppConfig.ApplyTargetFrameRate(AutoLiveFrameRate);
        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Activate();
        if (Singleton<LiveWebSocket>.I is { } socket)
        {
            await socket.Close("Ingame end.", reconnected: false);
        }

        if (AutoLiveManager.Instance.Alive() is not { } autoLive)
        {
            return;
        }

        var (isStarted, isGoHome) = await autoLive.RequestAndStartAutoLive();
        restarted.ThrowIfCancellationRequested();
        if (!isStarted && isGoHome)
        {
            GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        }
    }
}
