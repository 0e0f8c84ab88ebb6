using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The spine of a live: its states, and what each frame of them does.</summary>
public abstract partial class IngameControllerBase : VaySceneBase
{
    public enum PlayState
    {
        None,
        WaitingObjects,
        Initializing,
        DifficultySelect,
        DifficultySelectFinish,
        Matching,
        CountDown,
        Playing,
        Pause,
        EndProduction,
        Finish,
        Close,
    }

    /// <summary>The stage's director; a scene without one gets it with the stage of the song.</summary>
    [FromScene(Optional = true)] protected BackgroundPlayer? _backGroundPlayer;
    [FromScene(Optional = true)] private Canvas? _canvasScaler;
    [FromScene(Optional = true)] private Camera? _uiCamera;
    [FromScene(Optional = true)] private Transform? _BgContainer;

    /// <summary>How many numbers the resume counts down.</summary>
    [FromScene(Optional = true)] protected int _unPausedCountDownTime = 3;

    /// <summary>Parts of the HUD that the stage controllers switch off together.</summary>
    [FromScene(Optional = true)] protected SceneObject[] _ingameUIobjects = [];

    protected IngameUIControllerBase _uiController = null!;
    protected ChartPlayer? _chartPlayer;
    protected PlayState _currentState;

    public override string SceneKey => Object.Scene?.Key ?? "";

    public PlayState State => _currentState;

    /// <summary>What this live is played for: taken when it begins, and again when the player has chosen the difficulty.</summary>
    public LiveTerms Terms { get; private set; } = new();

    private protected LiveRoom Room { get; private set; } = new();

    private protected LiveSong Song { get; } = new();

    protected int _songDefId => Song.Id;

    protected SongInfoMasterRecord? _songInfoMaster => Song.Info;

    protected SongChartMasterRecord? _songChartMaster => Song.Chart;

    protected SongStageMasterRecord? _songStageMaster => Song.Stage;

    protected SongSoundMasterRecord? _songSoundMaster => Song.Sound;

    /// <summary>Ends the live at once, as if the song were over.</summary>
    public bool isGameRetired { get; set; }

    protected abstract bool PlayableChart { get; }

    /// <summary>The player asked for a pause.</summary>
    protected internal bool IsPaused { get; set; }

    protected bool IsEndProductionFinished { get; set; }

    /// <summary>The matching is over and the live may start.</summary>
    protected bool IsLiveStart { get; private set; }

    protected DateTimeOffset LiveStartDateTime { get; private set; }

    protected DateTimeOffset CountDownEndTime { get; private set; }

    public BackgroundPlayer? Stage => _backGroundPlayer.Alive();

    protected bool _isStartInIdRoom { get; private set; }

    protected bool IsGameFinished => isGameRetired || (_chartPlayer is { IsChartEnded: true } && Clock.IsMusicEnded);

    /// <summary>The arrows are hands now, so they must not move the keyboard focus. In a live that is only watched they reach its buttons.</summary>
    protected virtual bool KeysPlayNotes =>
        (_currentState is PlayState.CountDown or PlayState.Playing or PlayState.EndProduction || IsNearSong)
        && Terms is { PlaysRecord: false, IsWatched: false };

    /// <summary>Nothing is left to choose before the song, so only its own buttons are within reach, and an impatient Enter would switch "Auto" on.</summary>
    private bool IsNearSong => _currentState == PlayState.DifficultySelectFinish || (_currentState == PlayState.Matching && Room.KeepsChat);

    protected override int UpdateOrder => UpdateOrders.Live;

    private protected static BeatSyncManager Clock => BeatSyncManager.Instance!;

    private protected static float MusicSecond => Clock.CurrentMusicTime.Second;

    protected override void OnUpdate()
    {
        switch (_currentState)
        {
            case PlayState.WaitingObjects:
                UpdateOnWaitingObjects();
                break;
            case PlayState.Initializing:
                UpdateOnInitializing();
                break;
            case PlayState.DifficultySelect:
                UpdateDifficultySelect();
                break;
            case PlayState.DifficultySelectFinish:
                UpdateDifficultySelectFinish();
                break;
            case PlayState.Matching:
                UpdateMatching();
                break;
            case PlayState.CountDown:
                UpdateCountDown();
                break;
            case PlayState.Playing:
                UpdateOnPlaying();
                break;
            case PlayState.Pause:
                UpdateOnPause();
                break;
            case PlayState.EndProduction:
                _backGroundPlayer!.PauseVideoPlayerLast(0);
                UpdateOnEndProduction();
                break;
            case PlayState.Finish:
                UpdateOnFinish();
                break;
        }

        Input.HidesRestingPointer = _currentState is PlayState.Playing or PlayState.EndProduction && NewDialogManager.I.Alive() is not { AnyShowingDialog: true };
        SetupMatchCanvas(_canvasScaler);
        CheckWhetherHideUILayer();
    }

    protected virtual void SetState(PlayState state)
    {
        if (state == _currentState)
        {
            return;
        }

        _currentState = state;
        if (PlayableChart && _chartPlayer.IsAlive())
        {
            _chartPlayer.IsPlayingState = state == PlayState.Playing;
        }
    }

    protected virtual void UpdateOnWaitingObjects() { }

    protected virtual void UpdateOnInitializing()
    {
        if (_backGroundPlayer.Alive() is { IsTimelinePlaying: true } stage)
        {
            stage.SetTimelineTime(0);
        }
    }

    protected virtual void UpdateDifficultySelect() { }

    protected virtual void UpdateDifficultySelectFinish() { }

    protected virtual void UpdateMatching() => _backGroundPlayer!.SetTimelineTime(0);

    protected virtual void UpdateCountDown()
    {
        if (_backGroundPlayer!.IsCountDownEnded)
        {
            StartGame();
        }
    }

    protected virtual void StartGame()
    {
        Clock.PlayStart(_songSoundMaster!.MusicCueId);
        _backGroundPlayer!.StartGame();
        SetState(PlayState.Playing);
        MLProfiling.ProfilingUI.IngameStarted();
    }

    protected virtual void UpdateOnPlaying()
    {
        var second = MusicSecond;
        if (IsPaused && _chartPlayer is not { IsChartEnded: true })
        {
            OnPause();
            SetState(PlayState.Pause);
        }

        if (IsGameFinished)
        {
            _backGroundPlayer!.PauseVideoPlayerLast(second);
            SetState(PlayState.EndProduction);
        }
        else
        {
            _backGroundPlayer!.UpdateByMusicSecond(second);
        }
    }

    /// <summary>Moves chart and stage to the music.</summary>
    protected void UpdateAtBeatSync()
    {
        _chartPlayer!.UpdateChartPlayer();
        var second = MusicSecond;
        _backGroundPlayer!.SetTimelineTime(second);
        _backGroundPlayer.VideoPlayerUpdateByMusicSecond(second);
    }

    protected void ClearNotes() => _chartPlayer?.ClearNotes();

    private void CheckWhetherHideUILayer()
    {
        if (IngameSettingsAsset.UseAsset is { } settings && _uiCamera.IsAlive() && _uiCamera.Enabled == settings.HideUILayer)
        {
            _uiCamera.Enabled = !settings.HideUILayer;
        }
    }
}
