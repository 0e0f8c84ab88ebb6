using Tempolane.Engine;
using Vay.Ingame;
using Vay.Timeline;

namespace Vay.BeatSync;

/// <summary>
/// Directs the stage of a live: loads what the song's stage shows, then moves all of it by the music. A controller that a
/// stage does not have is skipped.
/// </summary>
public sealed partial class BackgroundPlayer : Component
{
    [FromScene(Optional = true)] private FeverManager? _feverManager;
    [FromScene(Optional = true)] private SceneObject? _characterContainer;

    /// <summary>The plain stage, among whose pieces the song's own set is built.</summary>
    [FromScene(Optional = true)] private Transform? _set;
    [FromScene(Optional = true)] private Transform? _cameraTarget;
    [FromScene] private Camera _mainCamera;
    [FromScene(Optional = true)] private Transform? _screenCharaCameraTarget;
    [FromScene(Optional = true)] private Camera? _screenCharaCamera;
    [FromScene(Optional = true)] private TimelinePlayer? _motionDirector;
    [FromScene(Optional = true)] private TimelinePlayer? _lightingDirector;
    [FromScene(Optional = true)] private TimelinePlayer? _cameraDirector;
    [FromScene(Optional = true)] private TimelinePlayer? _matchingDirector;
    [FromScene(Optional = true)] private TimelinePlayer? _resultDirector;
    [FromScene(Optional = true)] private FieldOfViewController? _fieldOfViewController;
    [FromScene(Optional = true)] private PenLightController? _penLightController;
    [FromScene(Optional = true)] private GimmickController? _gimmickController;
    [FromScene(Optional = true)] private ActivationObjectController? _activationController;
    [FromScene(Optional = true)] private MusicItemController? _musicItemController;
    [FromScene(Optional = true)] private StageMaterialColorController? _materialColorController;
    [FromScene(Optional = true)] private CharacterSpotLightController? _charaSpotLightController;
    [FromScene(Optional = true)] private IngameCountDownController? _countDownController;
    [FromScene(Optional = true)] private ScreenContentsController? _screenContentsController;
    [FromScene(Optional = true)] private SideScreenController? _sideScreenController;
    [FromScene(Optional = true)] private StageLightingController? _stageLightController;
    [FromScene(Optional = true)] private ArtSpotWidgetController? _artSpotWidgetController;
    [FromScene(Optional = true)] private Camera? _note3DCamera;
    [FromScene(Optional = true)] private Camera? _note3DDepthClearCamera;

    /// <summary>Draws the heroes; off until the count-down has ended.</summary>
    [FromScene(Optional = true)] private Camera? _characterCamera;
    [FromScene(Optional = true)] private LiveScreenPresenter? _liveScreenPresenter;

    private readonly HeldMovers _held = new();
    private NoteCameras? _noteCameras;
    private ColorIndexController? _colorIndexController;
    private LiveTerms _terms = new();
    private LiveRoom _room = new();
    private IngameReplayManager? _replayManager;
    private SongStageMasterRecord? _songStageMaster;
    private SongStageMasterRecord? _show;
    private SongModel? _songModel;
    private int _songInfoId;
    private int _vocalIndex;

    public Camera MainCamera => _mainCamera;

    /// <summary>The last one that draws before the lane.</summary>
    public Camera CameraBehindLane => _characterCamera ?? _mainCamera;

    public Transform? CameraTarget => _cameraTarget;

    public Transform? CharacterContainerTransform => _characterContainer?.Transform;

    public FieldOfViewController? FieldOfViewController => _fieldOfViewController;

    public ScreenContentsController? ScreenContentsController => _screenContentsController;

    public Transform? ScreenCharaCameraTarget => _screenCharaCameraTarget;

    public Camera? ScreenCharaCamera => _screenCharaCamera;

    public Camera? Note3DCamera => _note3DCamera;

    public TimelinePlayer? CameraDirector => _cameraDirector;

    public TimelinePlayer? MotionDirector => _motionDirector;

    public PenLightController? PenLightController => _penLightController;

    public GimmickController? GimmickController => _gimmickController;

    public ActivationObjectController? ActivationController => _activationController;

    public MusicItemController? MusicItemController => _musicItemController;

    public StageLightingController? StageLightController => _stageLightController;

    public StageMaterialColorController? StageMaterialColorController => _materialColorController;

    public ArtSpotWidgetController? ArtSpotWidgetController => _artSpotWidgetController;

    public CharacterSpotLightController? CharaSpotLightController => _charaSpotLightController;

    public ColorIndexController? ColorIndexController => _colorIndexController;

    /// <summary>For the director's callers; it does not read it.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Whether stage objects follow the music.</summary>
    public bool IsStageDirectionEnable { get; set; } = true;

    /// <summary>Halts what moves by itself, in a pause; the rest of the stage follows the music second.</summary>
    public void Hold(bool holds) => _held.Hold(Object, holds);

    public SongModel? GetSongModel() => _songModel;

    public LiveScreenPresenter? GetLiveScreenPresenter() => _liveScreenPresenter;

    /// <summary>Takes what the live is played for; again when the player has chosen the difficulty.</summary>
    public void Begin(LiveTerms terms, LiveRoom room)
    {
        (_terms, _room) = (terms, room);
        _liveScreenPresenter?.IsOnlyWatched = terms.IsWatched;
        _screenContentsController?.Begin(terms);
    }

    public void SetReplayManager(IngameReplayManager? replayManager) => _replayManager = replayManager;

    protected override void OnWake() => _noteCameras = new NoteCameras(_note3DCamera, _note3DDepthClearCamera);

    protected override void OnDestroy() => _artSpotWidgetController.Alive()?.Object.Destroy();
}
