/*
 * Leads the player to the home screen and prepares what it and the result screen need.
 * GotoHomeMenuSceneAsync first runs the requests of ProcessNetworkGotoHomeMenuSceneAsync, then
 * chooses between InsteadOfHome, the live tutorial and LoadHomeMenuSceneAsync, which covers the
 * screen and changes the scene. These ways run through RunTransition, whose token is checked after
 * awaits so that an overtaken transition changes no scene. SendAPI_HomePrepAsync readies the home
 * socket, also for a new room after a disconnect, and RestartAutoLiveAsync either starts the next
 * automatic live or goes home.
 */
using R3;
using Tempolane.Engine;
using Vay.Network;
using Vay.Utils;

namespace Vay;

public sealed partial class GameInstance
{
    internal const int TutorialStoryId = 99901;

    /// <summary>A label of the tutorial story.</summary>
    private const string AfterRegistration = "registered";
    private const int AutoLiveFrameRate = 30;

    private static readonly string[] BootLabels = ["boot", "Tutorial"];
    /// <summary>
    /// Starts at the earliest date, so the first UpdateFollowListAsync is far beyond the gap and
    /// fetches.
    /// </summary>
    private DateTime _lastGetFollowList;

    /// <summary>Reward icons of the present event by reward, prepared for the result screen.</summary>
    public Dictionary<(PBCommonObject.ComIdType Type, int Id, int Costume), UIImage> eventRewardIconImageDict { get; private set; } = [];

    /// <summary>Where the start leads this once in place of the home: into a song that the command line names.</summary>
    internal static Func<Task>? InsteadOfHome { get; set; }

    /// <summary>Refreshes what may have changed meanwhile, then goes home, or into the live tutorial for a player who has not passed it.</summary>
    public void GotoHomeMenuScene(bool NeedCheckDownload, bool isTutorialEnd) => GotoHomeMenuSceneAsync(NeedCheckDownload, isTutorialEnd);

    public Task GotoHomeMenuSceneAsync(bool NeedCheckDownload, bool isTutorialEnd) => RunTransition("The way home", async restarted =>
    {
        var error = await ProcessNetworkGotoHomeMenuSceneAsync();
        // The requests may have taken long; if this transition was cancelled meanwhile, it must
        // not change the scene any more.
        restarted.ThrowIfCancellationRequested();
        if (error != null)
        {
            GotoInitializeScene(isCacheClear: false);
            return;
        }

        // Cleared only after all the requests have succeeded, so a master data error among them
        // during a relogin still opens no second dialog in NetworkErrorHandling.
        ErrorRelogin = false;
        if (InsteadOfHome is { } other)
        {
            // Taken out before it runs, so that it works once: a later way home, even one begun
            // inside it, goes on normally. It comes before the tutorial check and so skips that.
            InsteadOfHome = null;
            await other();
            return;
        }

        // Without a tutorial stage the player goes home even though the tutorial is not passed.
        if (!TutorialModel.Get((int)TutorialID.Ingame).Passed && HasTutorialStage)
        {
            ToLiveTutorial(turnOffBootUpScreen: true, NeedBootDownload: NeedCheckDownload);
            return;
        }

        await LoadHomeMenuSceneAsync(NeedCheckDownload, isTutorialEnd);
    });

    /// <summary>
    /// Sends one request after the other and stops at the first failure, whose code names the step;
    /// null means that all succeeded.
    /// </summary>
    public async Task<NetworkError?> ProcessNetworkGotoHomeMenuSceneAsync()
    {
        if (!await SendAPI_PlayerAssetsUpdateAsync())
        {
            return new NetworkError(NetworkError.Code.PlayerAssetsUpdate);
        }

        if (!await SendAPI_FollowListForLoginAsync())
        {
            return new NetworkError(NetworkError.Code.FollowList);
        }

        return await SendAPI_BlockListAsync() ? null : new NetworkError(NetworkError.Code.BlockList);
    }

    /// <summary>
    /// Skips the time gap and cannot be cancelled: on the way home the list is fetched even if it
    /// was fetched a moment ago.
    /// </summary>
    public Task<bool> SendAPI_FollowListForLoginAsync() => SendAPI_FollowListAsync(CancellationToken.None);

    /// <summary>Fetches the follow list unless that was done in the last half minute.</summary>
    public async Task<UpdateResult> UpdateFollowListAsync(CancellationToken cancellationToken)
    {
        // With a gap of 30 seconds, a call after 29 seconds gives NotUpdate and one after 30
        // fetches. A failed fetch does not move the time, so it can be repeated at once.
        if ((DateTime.UtcNow - _lastGetFollowList).TotalSeconds < FollowListUpdateGapSeconds)
        {
            return UpdateResult.NotUpdate;
        }

        return await SendAPI_FollowListAsync(cancellationToken) ? UpdateResult.Success : UpdateResult.Failed;
    }

    public async Task<bool> SendAPI_FollowListAsync(CancellationToken cancellationToken)
    {
        List<PBCommonFollow.FollowInfo> follows;
        if (DebugSettingsAsset.IsOffline)
        {
            var saved = ServerDataSave.GetDocument("FollowList");
            // With nothing saved, the list in memory and the time stay as they are, and that
            // counts as success.
            if (!saved.Has("followInfoList"))
            {
                return true;
            }

            follows = [.. saved.Items("followInfoList").Select(follow => new PBCommonFollow.FollowInfo
            {
                PlayerId = follow.Long("playerId"),
                IsFollow = follow.Bool("isFollow"),
                IsFavorite = follow.Bool("isFavorite"),
                IsBilaterallyFollow = follow.Bool("isBilaterallyFollow"),
            })];
        }
        else
        {
            var result = await GameHttp.I.Send(new PBAApiFollowList.PBAApiFollowListReq());
            // Cancellation is looked at after the answer: even a good answer is dropped then,
            // before the list or the time is touched.
            if (cancellationToken.IsCancellationRequested || !result.Succeeded)
            {
                return false;
            }

            follows = [.. result.Resp!.FollowInfoList];
        }

        // Refilled in place, so code that holds this list sees the new entries. Nothing is awaited
        // between emptying and filling.
        var list = PlayerController.Player.PlayerInfoUseCase.FollowList;
        list.Clear();
        list.AddRange(follows);
        _lastGetFollowList = DateTime.UtcNow;
        return true;
    }

    public async Task<bool> SendAPI_BlockListAsync()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        var result = await GameHttp.I.Send(new PBAApiBlockList.PBAApiBlockListReq());
        if (_cancellationToken.IsCancellationRequested || !result.Succeeded)
        {
            return false;
        }

        var list = PlayerController.Player.PlayerInfoUseCase.BlockList;
        list.Clear();
        list.AddRange(result.Resp!.BlockPlayerIdList);
        return true;
    }

    private const float HomeFadeSeconds = 0.5f;

    /// <summary>Covers the screen and changes to the home.</summary>
    public Task LoadHomeMenuSceneAsync(bool NeedCheckDownload, bool isTutorialEnd) => RunTransition("Opening the home", async restarted =>
    {
        var canvases = GlobalCanvasManager.Instance.Alive();
        // Begun before the cover, so that loading can use the time of the fade.
        ZRNHomeMenuController.Preload();
        // At the end of the tutorial neither the guard nor a cover is put up here; the scene
        // changes straight away.
        if (!isTutorialEnd)
        {
            canvases?.InputGuard?.Activate();

            // At the start the boot screen covers everything already: the home is built behind it.
            var cover = TransitionManager.FindTransition<BootUpTransition>() is { } bootUp
                ? TransitionManager.OutAsync(bootUp)!
                : TransitionManager.FadeOut(HomeFadeSeconds, Color.Black);
            // Waits until the cover is complete. The OrDefault form also accepts a transition that
            // ends without having sent a value, where LastAsync would throw.
            await cover.LastOrDefaultAsync(cancellationToken: restarted);
        }

        // While the boot transition is still the last one, its screen is the cover and must stay
        // until the home is built.
        if (TransitionManager.LastTransition is not BootUpTransition)
        {
            canvases?.SetBootUpScreenActive(false);
        }

        var entry = new VaySceneEntryParamBase { needCheckDownload = NeedCheckDownload };
        if (NeedCheckDownload)
        {
            // Offline all download targets are named, online just the boot labels.
            entry.loadingLabels.AddRange(DebugSettingsAsset.IsOffline ? ResourceManager.Instance!.AllDownloadTargets : BootLabels);
        }

        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.HomeMenu, entry);
        ShowAvatarsOfHome();
    });

    /// <summary>Asks for the home server's address and makes its socket ready.</summary>
    public static async Task<bool> SendAPI_HomePrepAsync()
    {
        var socket = Singleton<HomeWebSocket>.I;
        if (socket == null)
        {
            return false;
        }

        // The old connection is closed before a new address is asked for, so if the request fails,
        // the socket stays closed and without a new setup.
        await socket.Close("HomePrep", reconnected: false);
        var result = await GameHttp.I.Send(new PBAApiHomePrep.PBAApiHomePrepReq());
        if (!result.Succeeded)
        {
            return false;
        }

        socket.Setup(new HomeWebSocketSetting { Uri = result.Resp!.HomeServerUrl });
        socket.ReqHeader.PlayerId = PlayerController.PlayerId;
        // Unregistering first keeps a repeated call, as after a disconnect, from leaving the push
        // handlers registered twice.
        TeamManager.I?.UnregisterSocketPushEvents();
        IDRoomSongSelectManager.I?.UnregisterSocketPushEvents();
        TeamManager.I?.RegisterSocketPushEvents();
        IDRoomSongSelectManager.I?.RegisterSocketPushEvents();
        return true;
    }

    public static void RestartAutoLive() => Instance?.RunTransition("The next automatic live", Instance.RestartAutoLiveAsync);

    /// <summary>Sends a new player into the story of the beginning.</summary>
    /// <param name="isRegistered">The player has a name and an avatar already: the story goes on after that.</param>
    public void GotoTutorialScenario(Gpf.SceneBase? initializeScene, bool isRegistered = false)
    {
        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Activate();
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.StoryPlay, new ZRNStoryPlaySceneEntryParam { StoryInfoId = TutorialStoryId, FromLabel = isRegistered ? AfterRegistration : null });
    }

    /// <summary>Prepares the icons of an event's point rewards; those of an earlier event are destroyed.</summary>
    public void MakeEventRewardDict(int eventId)
    {
        // Event 0 means no event: the icons prepared earlier stay.
        if (eventId == 0)
        {
            return;
        }

        foreach (var old in eventRewardIconImageDict.Values)
        {
            // An icon may have been destroyed elsewhere already, hence the check; the dictionary
            // is replaced right after, so no destroyed icon can be looked up.
            old.Alive()?.Object.Destroy();
        }

        eventRewardIconImageDict = [];
        // An event without rewards in the table leaves the dictionary empty.
        foreach (var reward in MasterManager.EventPointRewardMaster.Records.GetValueOrDefault(eventId)?.Values ?? [])
        {
            var icon = _uiImage.Copy(Transform).Get<UIImage>()!;
            var key = RewardUtils.KeyOf(reward.RewardComIdType1, reward.RewardComId1, reward.RewardComCount1);
            // If two rewards share a key, the later one wins. The earlier icon has to be destroyed
            // here, as nothing would refer to it any more.
            if (eventRewardIconImageDict.Remove(key, out var replaced))
            {
                replaced.Object.Destroy();
            }

            eventRewardIconImageDict[key] = icon;
            RewardUtils.SetRewardImage(icon, reward.RewardComIdType1, reward.RewardComId1, reward.RewardComCount1);
        }
    }

    /// <summary>Applies the player's volumes.</summary>
    public void SetConfigForSound()
    {
        if (SoundManager.Instance.Alive() is not { } sound)
        {
            return;
        }

        var config = PlayerController.Player.ConfigDataUseCase.Model!;
        sound.SetLiveBGMVolume(Volume(config.LiveSoundVolBGM));
        sound.SetLiveSEVolume(Volume(config.LiveSoundVolSE));
        sound.SetLiveVoiceVolume(Volume(config.LiveSoundVolVoice));
        sound.SetSystemBGMVolume(Volume(config.SystemSoundVolBGM));
        sound.SetSystemSEVolume(Volume(config.SystemSoundVolSE));
        sound.SetSystemVoiceVolume(Volume(config.SystemSoundVolVoice));

        // After the system voices, whose group includes this category.
        sound.SetCategoryVolume("V_Menu_", Volume(config.SystemSoundVolSysVoice));
    }

    public void SetConfigWithoutSound() { }

    /// <summary>
    /// Maps a setting to 0 to 1 within the range of the config asset, or 0 to 100 without one:
    /// there 30 gives 0.3 and 130 is held at 1. A range of no width gives 0 instead of a division
    /// by zero.
    /// </summary>
    internal static float Volume(int value)
    {
        var (min, max) = ZRNConfigSceneAsset.Instance is { } range ? (range.SoundVolRangeMin, range.SoundVolRangeMax) : (0, 100);
        return max == min ? 0 : Math.Clamp((value - min) / (float)(max - min), 0, 1);
    }

    private async Task RestartAutoLiveAsync(CancellationToken restarted)
    {
        // Automatic lives run at a lower rate of 30, set anew before each start from here.
        AppConfig.ApplyTargetFrameRate(AutoLiveFrameRate);
        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Activate();
        // The connection of the live just finished is closed before the next is requested.
        if (Singleton<LiveWebSocket>.I is { } socket)
        {
            await socket.Close("Ingame end.", reconnected: false);
        }

        if (AutoLiveManager.Instance.Alive() is not { } autoLive)
        {
            return;
        }

        var (isStarted, isGoHome) = await autoLive.RequestAndStartAutoLive();
        // Checked before going home, so a restart during the request is not followed by a second
        // change of scene.
        restarted.ThrowIfCancellationRequested();
        // Goes home only if no live started and the manager asks for it; in the other cases
        // nothing more is done here.
        if (!isStarted && isGoHome)
        {
            GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        }
    }
}
