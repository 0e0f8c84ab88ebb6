/*
 * SetupInitializing looks up the song's records, starts the one loading task and sets up the
 * controllers while it runs. LoadAsync chooses costumes and loads models and timelines unless the
 * live is 2D, then goes on to colours, lights and monitors and sets _initialized, which
 * Initialized combines with the state of its controllers. SetupAfterDifficuluty brings the
 * difficulty: the camera timeline loads on its own, but AfterDifficultyInitialized also waits for
 * the shared _loading task.
 */
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.BeatSync;

// Gets the stage of a song ready. What is missing is in the log, and the song plays without it.
public sealed partial class BackgroundPlayer
{
    private bool _initialized;
    /// <summary>
    /// Kept after it has ended, because it marks that loading has begun and the camera work awaits
    /// it.
    /// </summary>
    private Task? _loading;

    public bool Initialized => _initialized && (_penLightController == null || (_penLightController.isInitialized && _materialColorController is not { isInitialized: false }));

    public bool AfterDifficultyInitialized { get; private set; }

    public void SetupInitializing(int songId, int vocalIndex)
    {
        // Cleared before the check below, so a repeated call resets these flags although it loads
        // nothing.
        IsCountDownEnded = _countDownStarted = _isResultShown = false;
        // A second call keeps the stage of the first, even if it names another song or vocal.
        if (_loading != null)
        {
            return;
        }

        _colorIndexController = Get<ColorIndexController>();
        (_songInfoId, _vocalIndex) = (songId, vocalIndex);
        _songStageMaster = MasterManager.SongStageMaster.Records.GetValueOrDefault(songId);
        _show = MasterManager.SongStageMaster.GetShow(songId);
        _stageFogSet?.Initialize();
        _songModel = SongModel.Get(songId);
        // LoadAsync runs at once up to its first wait and reads the records and the song model, so
        // they must be assigned above.
        _loading = LoadOrGoOnAsync();
        _loading.Forget("The stage");
        _penLightController?.Setup(_show?.PenLightDataAsset ?? "");
        if (!_terms.Is2D)
        {
            _gimmickController?.Setup(_show?.GimmickDataAsset ?? "");
            _musicItemController?.Setup(OfVocal<StageItemDataAsset>(_show?.MusicItemDataAsset));
            _activationController?.Setup(_show?.ActivationDataAsset ?? "");
        }

        _stageLightController?.Setup(_show?.DirectorDataAsset ?? "", _colorIndexController);
        _countDownController?.Setup();
        _materialColorController?.Setup(_show?.ThroughColorDataAsset ?? "", _colorIndexController);
        ApplyDimming();
    }

    public void AfterInitialize()
    {
        SetupPenLightVideo();
        _matchingDirector.Restart();
        ChangeScreen_SongInfo();
    }

    public void SetupAfterDifficuluty(bool shouldScreenCharaCameraStart, int difficulty)
    {
        // Cleared first, so that a second choice of difficulty is not taken as ready because of
        // the one before.
        AfterDifficultyInitialized = false;
        LoadCameraWorkAsync((Ingame.ChartPlayer.Difficulty)difficulty).Forget("The camera work");
        if (shouldScreenCharaCameraStart)
        {
            _screenContentsController?.ActivateCharaCamera();
        }
    }

    /// <summary>A fault in a stage's files must not keep its song from beginning.</summary>
    private async Task LoadOrGoOnAsync()
    {
        try
        {
            await LoadAsync();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error("The stage is not complete", failure);
            // Both flags are set so that whatever waits for them goes on with an incomplete stage.
            _feverModelLoaded = _initialized = true;
        }
    }

    private async Task LoadAsync()
    {
        SetupMatchingDirectorBindings();

        // The costumes of the fever leave out what is worn already, so the others are chosen first.
        if (!_terms.Is2D)
        {
            Cast.Costumes.ChooseNormalModels(_songInfoId, _songStageMaster, _songModel, _terms, _replayManager);
        }

        // Without fever costumes there is nothing to wait for, so the flag is set before any
        // loading.
        if (_terms.Is2D || !StageCostumes.HasFeverCostumes(_terms))
        {
            _feverModelLoaded = true;
        }
        else if (_terms.IsReplay)
        {
            LoadFeverCostumes().Forget("The costumes of the fever");
        }

        // Started here and awaited near the end, so the place of a 2D live gets ready beside the
        // colours, lights and picture.
        var place = _terms.Is2D ? Object.GetInChildren<Ingame.SongPlace>()?.Show(_songInfoId) : null;
        if (!_terms.Is2D)
        {
            await LoadShowAsync();
        }

        if (_colorIndexController is { } colors)
        {
            await Wait.Until(() => BeatSyncManager.Instance is { IsMusicStarted: true }, DestroyToken);
            var settings = Ingame.IngameSettingsAsset.UseAsset;
            colors.Initialize(settings?.StageLightColorAssetName ?? "", settings?.DLightColorAssetName ?? "");
        }

        if (_stageLightController is { } lights)
        {
            await Wait.Until(() => lights.isInitialized, DestroyToken);
            lights.SetupStageLightingObjects();
        }

        SetupResultDirectorBindings();
        await SetupPictureAsync();
        await Wait.While(() => SoundManager.Instance is { } sound && sound.IsBankLoading(), DestroyToken);

        // A room may name its costumes only after everybody has chosen a difficulty, which needs the stage.
        _initialized = !_feverModelLoaded && !_terms.IsReplay;
        if (!_terms.Is2D)
        {
            await FinishShowAsync();
        }

        await (place ?? Task.CompletedTask);
        FrameDrawing.Prepare(Object);
        _initialized = true;
    }

    private async Task LoadShowAsync()
    {
        // Both timelines begin to load before the set and the models and are awaited where they
        // are used. With vocal index 2, the key "Dance" gives "Dance_2" if that asset exists,
        // otherwise "Dance".
        var (motion, lighting) = (LoadTimeline(OfVocal<TimelineAsset>(_show?.MotionTimelinAsset)), LoadTimeline(OfVocal<TimelineAsset>(_show?.LightingColorTimelineAsset)));
        if (_set != null)
        {
            await SongSet.Build(_songInfoId, _set, this);
        }

        // The motion timeline is set up with the animators of the cast, so the models must come
        // before it.
        await Cast.LoadNormalAsync();
        FinishNormalCharacters();
        HeroTracks.SetupTimeline(_motionDirector, await motion, _charaAnims);
        _artSpotWidgetController?.Setup(await lighting);
        HeroTracks.SetupTimeline(_lightingDirector, await lighting, []);
        SetupColorDirectorBindings();
    }

    /// <summary>What needs both the normal and the fever models.</summary>
    private async Task FinishShowAsync()
    {
        await FinishFeverCharactersAsync();
        // The earlier set-up in SetupInitializing may run before there are models; this one
        // follows the hand-over of the characters.
        _musicItemController?.Setup(OfVocal<StageItemDataAsset>(_show?.MusicItemDataAsset));
        // An absent controller does not match its pattern and so cannot hold up the wait.
        await Wait.While(
            () => _charaSpotLightController is { isInitialized: false } || _musicItemController is { isInitialized: false } || _gimmickController is { isInitialized: false }, DestroyToken);
        FilmLead();
    }

    private async Task LoadCameraWorkAsync(Ingame.ChartPlayer.Difficulty difficulty)
    {
        var chart = _terms.Is2D
            ? MasterManager.SongChart2DMaster.TryGetRecord(_songInfoId, difficulty)
            : MasterManager.SongChartMaster.TryGetRecord(_show?.SongInfoId ?? _songInfoId, difficulty);
        SetupCameraTimeline(await LoadTimeline(OfVocal<TimelineAsset>(chart?.CameraTimelineAseet)));
        // The costume changes need the loaded characters. LoadOrGoOnAsync swallows failures other
        // than cancellation, so an incomplete stage still gets past this wait.
        await (_loading ?? Task.CompletedTask);
        Tracks.PrepareCostumeChanges(CharacterList);
        AfterDifficultyInitialized = true;
    }

    /// <summary>Another singer moves other lips, holds the microphone and stands in the light, so a vocal may have its own version of a file, with its index behind the name.</summary>
    private string OfVocal<T>(string? key) where T : class => $"{key}_{_vocalIndex}" is var own && Assets.Exists<T>(own) ? own : key ?? "";

    private Task<TimelineAsset?> LoadTimeline(string? key) => StageSchedule.LoadAsync<TimelineAsset>(key, this);
}
