/*
 * Takes the player into a live: the chosen one, a replay or the tutorial. The three ways set up
 * VolatileContext, have LiveNeeds build the entry parameter and meet in GotoInGameAsync, which
 * covers the screen, plays the song's opening and changes the main scene. Leaving the home room
 * and entering the scene run through RunTransition, so a restart cancels them and a failure
 * restarts the game.
 */
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public sealed partial class GameInstance
{
    private const string TutorialStage = "VayStgTutorial";
    private const int TutorialSongId = TutorialHelper.SongId;

    /// <summary>
    /// GotoHomeMenuSceneAsync asks this first: without the stage, a player who has not passed the
    /// tutorial goes home instead.
    /// </summary>
    internal static bool HasTutorialStage => SceneLoader.Exists(TutorialStage);

    /// <summary>Goes into a live with what was chosen: leaves the home room, names what must be loaded, plays the song's opening.</summary>
    public void GotoLiveSceneAsync(InputGuard? inputGuard, Action? OnFinalizedHomeWS = null) =>
        RunTransition("The way into a live", restarted => GotoLiveAsync(inputGuard, OnFinalizedHomeWS, restarted)).Forget();

    public void GotoReplayLiveScene(ReplayDataManager.ReplayData replayData)
    {
        var context = VolatileContext.Instance;
        context.IsInGame = true;
        ApplyFrameRateOfPlayer();
        var entry = CreateBasicIngameEntryParam(context.SelectedSongInfoId, context.Terms.HeardVocalIndex);
        var stage = GetSongStageMasterRecord(context.SelectedSongInfoId);
        // Costumes follow the replay's own flag, while the scene key below follows the context's,
        // so changing one check does not change the other.
        if (!replayData.is2DMode)
        {
            SetIngameEntryParamCostume(entry, replayData.GetMyCostumeInfoIds());
        }

        SetIngameEntryParamCard(entry, (replayData.memberCards ?? []).Select(card => card.id));
        SetIngameEntryParamCard(entry, (replayData.allPlayerLeaderCards ?? []).Select(card => card.id));
        GotoInGameAsync(context.Is2DMode ? SceneKeyDef.MVModeStage : GetIngameSceneKey(stage), entry, turnOffBootUpScreen: false, songOpeningOutDuration: -1);
    }

    /// <summary>
    /// Replaces the context's Terms as a whole, so nothing of an earlier choice of song reaches the
    /// tutorial.
    /// </summary>
    public void ToLiveTutorial(bool turnOffBootUpScreen, bool NeedBootDownload)
    {
        VolatileContext.Instance.Terms = new Ingame.LiveTerms { SongId = TutorialSongId, IsSolo = true, IsTutorial = true, IsFirstLive = true };
        var entry = CreateBasicIngameEntryParam(TutorialSongId, SongSoundMaster.DefaultVocalIndex);
        entry.needCheckDownload = NeedBootDownload;
        if (NeedBootDownload)
        {
            entry.loadingLabels.AddRange(BootLabels);
        }

        GotoInGameAsync(TutorialStage, entry, turnOffBootUpScreen, songOpeningOutDuration: -1);
    }

    /// <summary>
    /// Starts a transition of its own and does not wait for its end: a caller's next lines can run
    /// before the live scene is entered.
    /// </summary>
    public void GotoInGameAsync(string sceneKey, VaySceneEntryParamBase sceneEntryParam, bool turnOffBootUpScreen, float songOpeningOutDuration) =>
        RunTransition("Entering the live", restarted => GotoInGame(sceneKey, sceneEntryParam, turnOffBootUpScreen, songOpeningOutDuration, restarted)).Forget();

    public VaySceneEntryParamBase CreateBasicIngameEntryParam(int songId, int vocalIndex) => LiveNeeds.OfSong(songId, vocalIndex);

    public SongStageMasterRecord? GetSongStageMasterRecord(int songId) => LiveNeeds.StageOf(songId);

    public string GetIngameSceneKey(SongStageMasterRecord? songStageMaster) => LiveNeeds.SceneOf(songStageMaster);

    public List<(int HeroId, int CostumeId)> GetIngameEntryCostumeIdsForNormalLive(int songId, SongStageMasterRecord songStageMaster) => LiveNeeds.CostumesOf(songId, songStageMaster);

    public void SetIngameEntryParamCostume(VaySceneEntryParamBase target, IEnumerable<(int HeroId, int CostumeId)> costumeIds) => LiveNeeds.AddCostumes(target, costumeIds);

    public void SetIngameEntryParamCard(VaySceneEntryParamBase target, IEnumerable<int> cardIds) => LiveNeeds.AddCards(target, cardIds);

    private static void ApplyFrameRateOfPlayer()
    {
        // The setting is an index into the list: with three rates, 5 becomes 2 and -1 becomes 0.
        // The list must not be empty, as Clamp throws when its upper bound is below 0.
        var chosen = Math.Clamp(PlayerController.Player.ConfigDataUseCase.Model!.InfoSettingFps, 0, AppConfig._frameRateList.Count - 1);
        AppConfig.ApplyTargetFrameRate(AppConfig._frameRateList[chosen]);
    }

    private async Task GotoLiveAsync(InputGuard? inputGuard, Action? OnFinalizedHomeWS, CancellationToken restarted)
    {
        // RestartAutoLiveAsync has set the frame rate of automatic lives; the player's choice
        // would override it.
        if (!AutoLiveManager.IsAutoLivePlaying)
        {
            ApplyFrameRateOfPlayer();
        }

        var context = VolatileContext.Instance;
        context.IsInGame = true;
        await LeaveHomeRoomAsync(inputGuard);
        // Leaving the room takes no token. Without this check, a restart during that wait would be
        // followed by the way into the live.
        restarted.ThrowIfCancellationRequested();
        OnFinalizedHomeWS?.Invoke();
        var stage = GetSongStageMasterRecord(context.SelectedSongInfoId);
        GotoInGameAsync(context.Is2DMode ? SceneKeyDef.MVModeStage : GetIngameSceneKey(stage), LiveNeeds.OfChosenLive(), turnOffBootUpScreen: false, songOpeningOutDuration: -1);
    }

    /// <summary>
    /// Teamno keeps both team and home socket. Invalid, which also stands for a missing
    /// TeamManager, only closes the socket. Other types leave the team first and wait for that; the
    /// closing itself is not awaited.
    /// </summary>
    private static async Task LeaveHomeRoomAsync(InputGuard? inputGuard)
    {
        var team = TeamManager.Exists ? TeamManager.I!.TeamType : TeamType.Invalid;
        if (team == TeamType.Teamno)
        {
            return;
        }

        if (team != TeamType.Invalid)
        {
            using (inputGuard.Alive()?.Auto())
            {
                await TeamManager.I!.HsTeamLeaveAsync();
            }
        }

        Singleton<HomeWebSocket>.I?.Close("Ingame started.", reconnected: false).Forget("Leaving the home server");
    }

    private static async Task GotoInGame(string sceneKey, VaySceneEntryParamBase sceneEntryParam, bool turnOffBootUpScreen, float songOpeningOutDuration, CancellationToken restarted)
    {
        await SplashScreenController.Stood.WaitAsync(restarted);
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: false);
        BgmManager.Instance.Alive()?.StopMusicPreview();
        var context = VolatileContext.Instance;
        // IsFirstRMK overrides the key passed in, but the entry parameter stays as the caller
        // built it. The reading ahead and the scene change below both use the key stored here.
        context.IngameSceneKey = context.IsFirstRMK ? TutorialStage : sceneKey;
        var fade = TransitionManager.SetFade(null, Color.White)!;
        await TransitionManager.OutAsync(fade)!.LastOrDefaultAsync(cancellationToken: restarted);
        var canvases = GlobalCanvasManager.Instance!;
        // Comes after the awaited fade, so that the boot screen goes away behind a covered screen.
        if (turnOffBootUpScreen)
        {
            canvases.SetBootUpScreenActive(false);
        }

        using (canvases.InputGuard!.Auto())
        {
            // A negative value, such as the -1 of the callers here, keeps the fade's own duration;
            // 0 already replaces it.
            if (songOpeningOutDuration >= 0)
            {
                fade.Duration = songOpeningOutDuration;
            }

            BgmManager.Instance.Alive()?.StopMusicPreview();

            // Read behind the song's title. Objects are made afterwards, as that would hold up the title's animation.
            SceneLoader.ReadAhead(context.IngameSceneKey);
            SceneLoader.ReadAhead(SceneKeyDef.Matching);
            await canvases.SongOpening!.DoOpeningAsync(fade, restarted);
        }

        ZRNAvatarManager.Instance.ClearAllAvatarObjects();

        // Stays up into the live scene, whose set-up lowers it.
        canvases.InputGuard.Activate();
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(context.IngameSceneKey, sceneEntryParam);
    }
}
