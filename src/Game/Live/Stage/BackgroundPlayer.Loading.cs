using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.BeatSync;

// Gets the stage of a song ready. Heroes are not among what it loads yet.
public sealed partial class BackgroundPlayer
{
    private bool _initialized;
    private bool _isLoading;

    public bool Initialized => _initialized;

    public bool AfterDifficultyInitialized { get; private set; }

    /// <summary>Costumes for the fever are there, or none are to come.</summary>
    public bool IsLoadCostume { get; private set; }

    public void SetupInitializing(int songId, int vocalIndex)
    {
        IsCountDownEnded = _countDownStarted = _isResultShown = false;
        if (_initialized || _isLoading)
        {
            return;
        }

        _isLoading = true;
        _colorIndexController = Get<ColorIndexController>();
        (_songInfoId, _vocalIndex) = (songId, vocalIndex);
        _songStageMaster = MasterManager.SongStageMaster.Records.GetValueOrDefault(songId);
        _stageFogSet?.Initialize();
        LoadAsync().Forget("The stage");
        _penLightController?.Setup(_songStageMaster?.PenLightDataAsset ?? "");
        if (!VolatileContext.Instance.Is2DMode)
        {
            _gimmickController?.Setup(_songStageMaster?.GimmickDataAsset ?? "");
            _musicItemController?.Setup(_songStageMaster?.MusicItemDataAsset ?? "");
            _activationController?.Setup(_songStageMaster?.ActivationDataAsset ?? "");
        }

        _stageLightController?.Setup(_songStageMaster?.DirectorDataAsset ?? "", _colorIndexController);
        _countDownController?.Setup();
        _materialColorController?.Setup(_songStageMaster?.ThroughColorDataAsset ?? "", _colorIndexController);
    }

    public void AfterInitialize()
    {
        SetupPenLightVideo();
        Restart(_matchingDirector);
        ChangeScreen_SongInfo();
    }

    public void SetupAfterDifficuluty(bool shouldScreenCharaCameraStart, int difficulty)
    {
        AfterDifficultyInitialized = false;
        LoadCameraWorkAsync((Ingame.ChartPlayer.Difficulty)difficulty).Forget("The camera work");
        if (shouldScreenCharaCameraStart)
        {
            _screenContentsController?.ActivateCharaCamera();
        }
    }

    public Task LoadFeverCostumes()
    {
        IsLoadCostume = true;
        return Task.CompletedTask;
    }

    private async Task LoadAsync()
    {
        if (!VolatileContext.Instance.Is2DMode)
        {
            SetupTimeline(_motionDirector, await LoadTimeline(_songStageMaster?.MotionTimelinAsset));
            SetupTimeline(_lightingDirector, await LoadTimeline(_songStageMaster?.LightingColorTimelineAsset));
            SetupColorDirectorBindings();
        }

        SetupMatchingDirectorBindings();
        if (_characterCamera != null)
        {
            _characterCamera.Enabled = false;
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
        IsLoadCostume = true;
        FrameDrawing.Prepare(Object);
        _initialized = true;
    }

    private async Task LoadCameraWorkAsync(Ingame.ChartPlayer.Difficulty difficulty)
    {
        var chart = VolatileContext.Instance.Is2DMode
            ? MasterManager.SongChart2DMaster.TryGetRecord(_songInfoId, difficulty)
            : MasterManager.SongChartMaster.TryGetRecord(_songInfoId, difficulty);
        SetupCameraTimeline(await LoadTimeline(chart?.CameraTimelineAseet));
        AfterDifficultyInitialized = true;
    }

    /// <summary>None for a stage that names none; a missing one is in the log and the stage goes on without it.</summary>
    private async Task<TimelineAsset?> LoadTimeline(string? key) =>
        string.IsNullOrEmpty(key) ? null : await Assets.Load<TimelineAsset>(key, this);
}
