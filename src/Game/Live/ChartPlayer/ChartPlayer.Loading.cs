/*
 * Brings a chart from the names of its assets to a state in which it can be played. LoadAssets
 * fetches the files and sets the tempo map; Initialize then resets the cursors, prepares score,
 * lane and screen, and builds the note list. SetAssets goes straight to Initialize. InitializeOnce
 * holds the work of the first run, which _reInitialize keeps from being repeated. The order
 * matters, since building the note list reads the lane graph and the judgement windows set up
 * before it.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Loads a chart and sets the live up for it.</summary>
public sealed partial class ChartPlayer
{
    private CameraDataAsset? _shownCameraDataAsset;
    private bool _reInitialize;

    /// <summary>The stage's movie has loaded, or there is none.</summary>
    public bool IsMovieLoad => Screen?.IsLoadMovie ?? true;

    public bool IsImageLoad => Screen?.IsLoadImage ?? true;

    private LiveScreenPresenter? Screen => BgPlayer.Alive()?.GetLiveScreenPresenter().Alive();

    /// <summary>Loads a chart and gets ready for it. What has no name is left out; a file that cannot be loaded is a <see cref="LiveSetupException"/>.</summary>
    public async Task LoadAssets(string chartDataAssetName, string cameraDataAssetName, string tempoCodeAssetName)
    {
        // All three loads start before any is awaited. If one fails, WhenAll throws before the
        // fields below are set, and the chart loaded earlier stays in them.
        var chart = Load<ChartDataAsset>(chartDataAssetName);
        var lanes = Load<CameraDataAsset>(cameraDataAssetName);
        var tempo = Load<TempoCodeAsset>(tempoCodeAssetName);
        await Task.WhenAll(chart, lanes, tempo);
        _loadedChartDataAsset = await chart;
        _loadedCameraDataAsset = await lanes;
        _loadedCameraDataAsset?.CacheBezierCurveAnalysisData();
        // Without a tempo asset the map already in use stays. A new one has to be set before
        // Initialize, which places the notes with the Clock.
        if (await tempo is { } map)
        {
            BeatSyncManager.Instance.Alive()?.SetTempoMap(map);
            _cues.Begin(map._partSettingData);
        }

        await Initialize();
    }

    /// <summary>Plays with assets that are there already.</summary>
    internal Task SetAssets(ChartDataAsset chart, CameraDataAsset lanes)
    {
        (_loadedChartDataAsset, _loadedCameraDataAsset) = (chart, lanes);
        return Initialize();
    }

    private async Task<T?> Load<T>(string name) where T : class =>
        string.IsNullOrEmpty(name) ? null : await Assets.Load<T>(name, this) ?? throw new LiveSetupException($"the chart's file \"{name}\" is missing or damaged");

    private async Task Initialize()
    {
        (_fever.Start, _fever.End) = (FeverStartTime, FeverEndTime);
        FindSiblings();
        ResetCursors();
        ComboManager.Init(IngameConfigId);
        if (!_reInitialize)
        {
            ScoreManager.Initialize(IngameConfigId, Terms, _uiController);
            ScoreManager.InitMedalBonus(SongInfoId);
            await InitializeOnce();
        }
        else
        {
            // A tutorial retry goes on with the score manager as it stands; other later runs
            // initialize it again.
            if (!Terms.IsTutorialRetry)
            {
                ScoreManager.Initialize(IngameConfigId, Terms, _uiController);
            }

            // Another difficulty may bring lanes and pictures of its own.
            if (_shownCameraDataAsset != _loadedCameraDataAsset)
            {
                // Has to come before SetupNoteList, which places the notes with this graph.
                ShowLane();
                await LoadScreen();
            }
        }

        // SetupNoteList passes the Good window to the score manager, so the windows must be chosen
        // first.
        _windows.Begin(MasterManager.IngameConfigMaster.GetRecord(IngameConfigId).NoteBorderId, Terms);
        ClearNotes();
        SetupNoteList();
        ReflectUserConfig();
        // Set only after the steps above: if one of them throws on the first run, the next call
        // takes the first-time path again.
        _reInitialize = true;
        await Wait.Frame(DestroyToken);
    }

    private async Task InitializeOnce()
    {
        NotePooler?.Initialize();
        CreateMarkers();
        if (BgPlayer.Alive()?.CharacterContainerTransform is { } container && IngameSettingsAsset.UseAsset is { } settings)
        {
            settings.CharacterContainerPosition = container.Position;
        }

        ShowLane();
        await LoadScreen();
        CreateLaneObjects();
        FrameDrawing.Prepare(Object);
        _inputManager.Initialize(null, null);
        // From here on JudgeFrame may take the player's inputs, so the input manager is
        // initialized before.
        _hearsHands = true;
        // Belongs to the first run only; with a second subscription each recorded input would be
        // judged twice.
        _replayManager?.InputEvent += ReplayInputEvent;
        NoteSEController.Init(IngameSettingsAsset.UseAsset?.NoteSETableAsset, SongInfoId, Terms);

        // The first use of these classes allocates: better now than at the first hit.
        OutsideServices.Current.Vibrate(VibrationsUtils.HapticType.None);
        VibrationsUtils.Haptic(VibrationsUtils.HapticType.None);
        _cardVoices.LoadCardCharaVoiceBank(Terms.Deck);
        BgPlayer.Alive()?.PrefetchVoices(PlayVoiceDatas ?? []);
    }

    /// <summary>Starts to load what the stage's screen shows; the live waits for it later.</summary>
    private async Task LoadScreen()
    {
        if (Screen is { } screen && _loadedCameraDataAsset is { } lanes)
        {
            screen.SetMovieModelList(lanes.movieModelList);
            // Flat models are handed over only when the asset lists no movie models.
            if (lanes.movieModelList.Count == 0)
            {
                screen.SetModelList(lanes.flatModelList);
            }
        }

        // Forget lets each load run on by itself. The frames awaited in between only space out the
        // starts; IsMovieLoad and IsImageLoad tell later what has arrived.
        Screen?.GetPatternTexture().Forget("Loading the transitions of the stage's screen");
        await Wait.Frame(DestroyToken);
        Screen?.GetSprites().Forget("Loading the pictures of the stage's screen");
        await Wait.Frame(DestroyToken);
        Screen?.GetMovie().Forget("Loading the movie of the stage's screen");
        await Wait.Frame(DestroyToken);
    }

    private void ReflectUserConfig()
    {
        if (PlayerConfig is { } config)
        {
            NoteSEPlayMethod = ConvertSEPlayMethodType(config.JudgementSEType);
            NoteSEController.IsJudgementPitchEnable = config.MelodySE;
            _cues.LetHeroesSpeak(config.IngameHeroVoice);
        }
    }

    /// <summary>
    /// Every setting other than Classic becomes Casual, so AutoJust cannot come from the player's
    /// config.
    /// </summary>
    private static NoteSEPlayMethod ConvertSEPlayMethodType(ConfigDataEntity.JudgementSEType configType) =>
        configType == ConfigDataEntity.JudgementSEType.Classic ? NoteSEPlayMethod.Classic : NoteSEPlayMethod.Casual;
}
