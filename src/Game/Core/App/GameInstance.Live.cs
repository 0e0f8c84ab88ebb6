/*
 * Leads the player into a live scene by the normal way, from a replay or into the tutorial. Song,
 * vocal index and 2D mode are read from the shared VolatileContext, so they must stand there
 * before the load list is built. Each way collects asset labels and audio ids in a
 * VaySceneEntryParamBase and hands it to GotoInGameAsync, where the ways meet. GotoInGame then
 * stops the music, fades out, plays the song's opening and changes the main scene. The normal way
 * also leaves the home room beforehand.
 */
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public sealed partial class GameInstance
{
    private const string TutorialStage = "VayStgTutorial";
    private const int TutorialSongId = TutorialHelper.SongId;

    internal static bool HasTutorialStage => SceneLoader.Exists(TutorialStage);

    /// <summary>Goes into a live with what was chosen: leaves the home room, names what must be loaded, plays the song's opening.</summary>
    public void GotoLiveSceneAsync(InputGuard? inputGuard, CancellationToken cancellationToken, Action? OnFinalizedHomeWS = null) =>
        RunTransition("The way into a live", restarted => GotoLiveAsync(inputGuard, cancellationToken, OnFinalizedHomeWS, restarted)).Forget();

    /// <summary>
    /// Song, vocal index and the choice of the 2D stage come from VolatileContext, not from the
    /// replay data, so they have to be set before the call. The replay supplies costumes and cards.
    /// </summary>
    public void GotoReplayLiveScene(ReplayDataManager.ReplayData replayData)
    {
        var context = VolatileContext.Instance;
        context.IsInGame = true;
        ApplyFrameRateOfPlayer();
        var entry = CreateBasicIngameEntryParam(context.SelectedSongInfoId, context.SelectedVocalIndex);
        var stage = GetSongStageMasterRecord(context.SelectedSongInfoId);
        if (!replayData.is2DMode)
        {
            SetIngameEntryParamCostume(entry, replayData.GetMyCostumeInfoIds());
        }

        // A missing card list counts as an empty one and adds nothing to the load list.
        SetIngameEntryParamCard(entry, (replayData.memberCards ?? []).Select(card => card.id));
        SetIngameEntryParamCard(entry, (replayData.allPlayerLeaderCards ?? []).Select(card => card.id));
        GotoInGameAsync(context.Is2DMode ? SceneKeyDef.MVModeStage : GetIngameSceneKey(stage), entry, turnOffBootUpScreen: false, songOpeningOutDuration: -1);
    }

    public void ToLiveTutorial(bool turnOffBootUpScreen, bool NeedBootDownload)
    {
        // The context is set before the entry is built because CreateBasicIngameEntryParam reads
        // Is2DMode: a value left over from a 2D live would put the 2D label into the tutorial's
        // load list.
        var context = VolatileContext.Instance;
        context.IsAutoSelectSong = false;
        context.Is2DMode = false;
        context.IsFirstDRD = true;
        context.IsIngameTutorial = true;
        context.isSoloMode = true;
        context.IsScoreRankingMode = false;
        context.SelectedSongInfoId = TutorialSongId;
        context.SelectedVocalIndex = SongSoundMaster.DefaultVocalIndex;
        context.IsWatchMode = false;
        var entry = CreateBasicIngameEntryParam(TutorialSongId, SongSoundMaster.DefaultVocalIndex);
        entry.needCheckDownload = NeedBootDownload;
        if (NeedBootDownload)
        {
            entry.loadingLabels.AddRange(BootLabels);
        }

        GotoInGameAsync(TutorialStage, entry, turnOffBootUpScreen, songOpeningOutDuration: -1);
    }

    /// <summary>
    /// A negative songOpeningOutDuration, such as the -1 passed by the callers here, keeps the
    /// fade's own duration; 0 or more replaces it. The caller does not wait for the scene change.
    /// </summary>
    public void GotoInGameAsync(string sceneKey, VaySceneEntryParamBase sceneEntryParam, bool turnOffBootUpScreen, float songOpeningOutDuration) =>
        RunTransition("Entering the live", restarted => GotoInGame(sceneKey, sceneEntryParam, turnOffBootUpScreen, songOpeningOutDuration, restarted)).Forget();

    /// <summary>
    /// Begins the load list that the callers extend with costumes and cards. In 2D mode the song's
    /// 2D label is added besides the normal one, not instead of it.
    /// </summary>
    public VaySceneEntryParamBase CreateBasicIngameEntryParam(int songId, int vocalIndex)
    {
        var entry = new VaySceneEntryParamBase { hideDownloadBar = true };
        entry.loadingAudioIds.AddRange(["AMB_ING", "SE_ING"]);
        if (VolatileContext.Instance.Is2DMode)
        {
            entry.loadingLabels.Add($"Song{songId}_2D");
        }

        entry.loadingLabels.Add($"Song{songId}");
        AddSong(songId);

        // A version of a song brings the sound of the song that it is based on.
        var baseId = songId / 100 * 100;
        // The integer division drops the last two digits: 1203 gives 1200, whose sound is added as
        // well, while 1200 gives itself and is not added twice. The base song brings sound but no
        // label.
        if (baseId != songId)
        {
            AddSong(baseId);
        }

        return entry;

        void AddSong(int id)
        {
            // A song or vocal index without a record adds nothing, so a base song that lacks this
            // vocal is passed over without an error.
            if (MasterManager.SongSoundMaster.Records.GetValueOrDefault(id)?.GetValueOrDefault(vocalIndex) is { } sound)
            {
                entry.loadingAudioIds.AddRange([sound.CueSheet, sound.LyricsVoiceCueSheet]);
            }
        }
    }

    /// <summary>
    /// Id 0 gives null, just as an id without a record does. GotoLiveAsync then leaves out the
    /// costumes, and GetIngameSceneKey falls back to InGameSample.
    /// </summary>
    public SongStageMasterRecord? GetSongStageMasterRecord(int songId) => songId == 0 ? null : MasterManager.SongStageMaster.Records.GetValueOrDefault(songId);

    public string GetIngameSceneKey(SongStageMasterRecord? songStageMaster) =>
        string.IsNullOrEmpty(songStageMaster?.StageAsset) ? SceneKeyDef.InGameSample : songStageMaster.StageAsset;

    /// <summary>Hero and chosen costume of the stage's five places.</summary>
    public List<(int HeroId, int CostumeId)> GetIngameEntryCostumeIdsForNormalLive(int songId, SongStageMasterRecord songStageMaster)
    {
        var costumes = SongModel.Get(songId).CostumeInfoIds;
        int[] heroes = [songStageMaster.HeroInfoId1, songStageMaster.HeroInfoId2, songStageMaster.HeroInfoId3, songStageMaster.HeroInfoId4, songStageMaster.HeroInfoId5];
        // A hero without a chosen costume gets costume id 0, which SetIngameEntryParamCostume
        // skips. The result has five entries in the order of the stage's places.
        return [.. heroes.Select(hero => (hero, costumes.GetValueOrDefault(hero)))];
    }

    /// <summary>
    /// A pair with an id of 0 or less is left out whole, so neither model nor voice is queued. For
    /// the others the two are looked up separately: a costume without a record still lets the
    /// hero's voice bank load.
    /// </summary>
    public void SetIngameEntryParamCostume(VaySceneEntryParamBase target, IEnumerable<(int HeroId, int CostumeId)> costumeIds)
    {
        foreach (var (heroId, costumeId) in costumeIds)
        {
            if (heroId <= 0 || costumeId <= 0)
            {
                continue;
            }

            if (MasterManager.CostumeInfoMaster.Records.GetValueOrDefault(heroId)?.GetValueOrDefault(costumeId) is { } costume)
            {
                // The label takes the part of the asset name before the first underscore: 012_03
                // would give Hero012, and a name without an underscore is used whole.
                target.loadingLabels.Add("Hero" + costume.ModelDataAsset.Split('_')[0]);
            }

            if (MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId) is { } hero)
            {
                target.loadingAudioIds.Add(hero.IngameVoiceBank);
            }
        }
    }

    /// <summary>
    /// Queues the voice of each card, then the voice banks of the heroes on its motif. The card's
    /// voice is looked up on its own, so it stays in the list even when the card or motif record is
    /// missing.
    /// </summary>
    public void SetIngameEntryParamCard(VaySceneEntryParamBase target, IEnumerable<int> cardIds)
    {
        foreach (var cardId in cardIds)
        {
            if (MasterManager.CardImageVoiceMaster.Records.GetValueOrDefault(cardId)?.GetValueOrDefault(1) is { } voice)
            {
                target.loadingAudioIds.Add(voice.VoiceId);
            }

            if (MasterManager.CardInfoMaster.Records.GetValueOrDefault(cardId) is not { } card || MasterManager.CardMotifMaster.Records.GetValueOrDefault(card.CardMotifId) is not { } motif)
            {
                continue;
            }

            foreach (var heroId in (int[])[motif.HeroInfoId1, motif.HeroInfoId2, motif.HeroInfoId3, motif.HeroInfoId4, motif.HeroInfoId5])
            {
                // A place whose hero has no record or an empty voice bank is skipped, so that no
                // empty audio id gets into the list.
                if (MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId) is { IngameVoiceBank.Length: > 0 } hero)
                {
                    target.loadingAudioIds.Add(hero.IngameVoiceBank);
                }
            }
        }
    }

    private static void ApplyFrameRateOfPlayer()
    {
        // The setting is an index into the frame rate list, not a rate. Clamping keeps it inside:
        // with three rates, 5 becomes 2 and -1 becomes 0. The list needs at least one entry, since
        // Math.Clamp throws when the upper bound lies below the lower.
        var chosen = Math.Clamp(PlayerController.Player.ConfigDataUseCase.Model!.InfoSettingFps, 0, AppConfig._frameRateList.Count - 1);
        AppConfig.ApplyTargetFrameRate(AppConfig._frameRateList[chosen]);
    }

    private async Task GotoLiveAsync(InputGuard? inputGuard, CancellationToken cancellationToken, Action? OnFinalizedHomeWS, CancellationToken restarted)
    {
        if (!AutoLiveManager.IsAutoLivePlaying)
        {
            ApplyFrameRateOfPlayer();
        }

        var context = VolatileContext.Instance;
        context.IsInGame = true;
        await LeaveHomeRoomAsync(inputGuard, cancellationToken);
        // A restart during the leaving ends the transition here, before the callback runs and the
        // scene entry is begun.
        restarted.ThrowIfCancellationRequested();
        OnFinalizedHomeWS?.Invoke();
        // Read after the wait and the callback, so that a selection changed by then counts. A
        // matching writes the server's song here, see OnMSWSRoomJoinPushAsync.
        var songId = context.SelectedSongInfoId;
        var entry = CreateBasicIngameEntryParam(songId, context.SelectedVocalIndex);
        var stage = GetSongStageMasterRecord(songId);
        if (stage != null)
        {
            SetIngameEntryParamCostume(entry, GetIngameEntryCostumeIdsForNormalLive(songId, stage));
        }

        SetIngameEntryParamCard(entry, DeckDataModel.Get().GetDeck());
        GotoInGameAsync(context.Is2DMode ? SceneKeyDef.MVModeStage : GetIngameSceneKey(stage), entry, turnOffBootUpScreen: false, songOpeningOutDuration: -1);
    }

    /// <summary>
    /// There are three cases. For Teamno nothing is left and the home socket stays open. In another
    /// team the leaving is awaited before the socket is closed. Without a TeamManager, or with an
    /// Invalid team, just the socket is closed. That closing is not awaited.
    /// </summary>
    private static async Task LeaveHomeRoomAsync(InputGuard? inputGuard, CancellationToken cancellationToken)
    {
        var team = TeamManager.Exists ? TeamManager.I!.TeamType : TeamType.Invalid;
        if (team == TeamType.Teamno)
        {
            return;
        }

        if (team != TeamType.Invalid)
        {
            // A using statement accepts null, so without a living guard the leaving runs
            // unguarded.
            using (inputGuard.Alive()?.Auto())
            {
                await TeamManager.I!.HsTeamLeaveAsync(cancellationToken);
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
        // IsFirstRMK replaces the caller's scene with the tutorial stage. The scene change at the
        // end reads the key from the context, not from the parameter, so the replacement holds.
        context.IngameSceneKey = context.IsFirstRMK ? TutorialStage : sceneKey;
        var fade = TransitionManager.SetFade(null, Color.White)!;
        // Waits until the fade-out has ended. LastOrDefaultAsync also accepts a sequence that ends
        // without a value, where LastAsync would throw.
        await TransitionManager.OutAsync(fade)!.LastOrDefaultAsync(cancellationToken: restarted);
        var canvases = GlobalCanvasManager.Instance!;
        if (turnOffBootUpScreen)
        {
            canvases.SetBootUpScreenActive(false);
        }

        using (canvases.InputGuard!.Auto())
        {
            if (songOpeningOutDuration >= 0)
            {
                fade.Duration = songOpeningOutDuration;
            }

            // Stopped once more because a preview may have begun while the fade was awaited.
            BgmManager.Instance.Alive()?.StopMusicPreview();
            await canvases.SongOpening!.DoOpeningAsync(fade, restarted);
        }

        ZRNAvatarManager.Instance.ClearAllAvatarObjects();

        // Stays up into the live scene, whose set-up lowers it.
        canvases.InputGuard.Activate();
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(context.IngameSceneKey, sceneEntryParam);
    }
}
