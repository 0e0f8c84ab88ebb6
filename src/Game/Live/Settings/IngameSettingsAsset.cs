using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Ingame.SE;

namespace Vay.Ingame;

/// <summary>Tunes the live. The values stand in assets/settings/IngameSettings.xml; those here count where the file says nothing.</summary>
[SceneData]
public sealed partial class IngameSettingsAsset
{
    /// <summary>World position of the stage's character container; chart positions are stored relative to it.</summary>
    [NonSerialized] public Vector3 CharacterContainerPosition;

    [FromScene(Optional = true)] private DefaultCharacterValue _defaultCharacterSource = new();
    [FromScene(Optional = true)] private bool _hideUILayer;
    [FromScene(Optional = true)] private bool _feverModeActive = true;
    [FromScene(Optional = true)] private string _stageLightColorAssetName = "CID_StageLight";
    [FromScene(Optional = true)] private string _directionalLightColorAssetName = "CID_DirectionalLight";
    [FromScene(Optional = true)] private string _sideMonitorDefaultName = "DefaultSideMonitorSettingsAsset";
    [FromScene(Optional = true)] private float _referenceCameraDistance = 5;
    [FromScene(Optional = true)] private float _referenceCameraFov = 30;
    [FromScene(Optional = true)] private bool _asSecond;
    [FromScene(Optional = true)] private float _defaultNoteMarkerScale = 1;
    [FromScene(Optional = true)] private float _defaultSpawnMarkerScale = 1;
    [FromScene(Optional = true)] private float _defaultLaneDotScale = 1;
    [FromScene(Optional = true)] private bool _usesLaneDotIntervalAsSecond;
    [FromScene(Optional = true)] private float _laneDotInterval = 64;
    [FromScene(Optional = true)] private float _defaultHoldLineWidth = 0.05f;
    [FromScene(Optional = true)] private float _defaultHoldLineInvisibleRange;
    [FromScene(Optional = true)] private bool _usesHoldLineInvisibleAsSecond;
    [FromScene(Optional = true)] private float _defaultLaneSquareScale = 1;
    [FromScene(Optional = true)] private float _defaultLaneSquareInvisibleRange;
    [FromScene(Optional = true)] private float _defaultLaneSquareInterval = 0.2f;
    [FromScene(Optional = true)] private float _leadTime = 1;
    [FromScene(Optional = true)] private float _timerCircleStartScale = 1.5f;
    [FromScene(Optional = true)] private float _timerCircleShrinkTiming = 1;
    [FromScene(Optional = true)] private float _timerCircleEmissionTiming = 0.2f;
    [FromScene(Optional = true)] private float _timerCircleLineWidth = 2;
    [FromScene(Optional = true)] private float _permissibleSecondForBothInput = 0.033f;
    [FromScene(Optional = true)] private float _matchingTime = 8;
    [FromScene(Optional = true)] private bool _useDebugCostumeSettings;
    [FromScene(Optional = true)] private CharaCostumeSetting[] _charaCostumeSettings = [];
    [FromScene(Optional = true)] private float _repeatedlyNoteMaxScale = 2;
    [FromScene(Optional = true)] private float _repeatedlyNoteGradeCountThreshold_Perfect = 10;
    [FromScene(Optional = true)] private float _repeatedlyNoteGradeCountThreshold_Great = 7;
    [FromScene(Optional = true)] private float _repeatedlyNoteGradeCountThreshold_Good = 4;
    [FromScene(Optional = true)] private FeverCharacterModelChangeEffect? _feverCharacterEffect;
    [FromScene(Optional = true)] private float _feverFadeInTime = 0.6f;
    [FromScene(Optional = true)] private float _feverFadeOutTime = 0.4f;
    [FromScene(Optional = true)] private float _skillCutInDuration = 1;
    [FromScene(Optional = true)] private float _feverSkillCutInDuration = 1;
    [FromScene(Optional = true)] private float[] _screenScaleSetting = [0.5f, 0.45f, 0.4f, 0.35f, 0.3f, 0.25f, 0.2f, 0.15f, 0.1f, 0.05f];
    [FromScene(Optional = true)] private float[] _resolutionScaleSetting = [1, 0.9f, 0.8f, 0.7f, 0.6f, 0.5f, 0.45f, 0.4f, 0.35f, 0.3f, 0.25f, 0.2f, 0.15f, 0.1f];
    [FromScene(Optional = true)] private float _resultFadeDuration = 0.5f;
    [FromScene(Optional = true)] private float _feverSkillCutinInterval = 0.2f;
    [FromScene(Optional = true)] private Vector2 _hit_FB_UIposition = new(0, 100);
    [FromScene(Optional = true)] private NoteSETableAsset? _noteSETableAsset;
    [FromScene(Optional = true)] private float _variableNoteSEVolumeUpDuration;
    [FromScene(Optional = true)] private float _variableNoteSEVolumeDownDuration = 0.5f;
    [FromScene(Optional = true)] private int _ingameStartCountDown = 5;
    [FromScene(Optional = true)] private float _unpauseCountDownDuration = 0.8f;
    [FromScene(Optional = true)] private ZRNAvatar.AnimationType _avatarSkillReaction;
    [FromScene(Optional = true)] private ZRNAvatar.AnimationType _avatarFeverReaction;
    [FromScene(Optional = true)] private bool _useSharedProfile;
    [FromScene(Optional = true)] private LiveKeys _keys = new();

    /// <summary>The settings in use, published once at the start.</summary>
    public static IngameSettingsAsset? UseAsset { get; set; }

    static IngameSettingsAsset() => Statics.OnReset(() => UseAsset = null);

    public DefaultCharacterValue DefaultCharacterData => _defaultCharacterSource;

    /// <summary>The live's HUD is hidden.</summary>
    public bool HideUILayer { get => _hideUILayer; set => _hideUILayer = value; }

    public bool FeverModeActive { get => _feverModeActive; set => _feverModeActive = value; }
    public string StageLightColorAssetName => _stageLightColorAssetName;
    public string DLightColorAssetName => _directionalLightColorAssetName;
    public string SideMonitorDefaultName => _sideMonitorDefaultName;

    /// <summary>At this distance and field of view of the camera a note has its own size on the screen.</summary>
    public float ReferenceCameraDistance => _referenceCameraDistance;
    public float ReferenceCameraFov => _referenceCameraFov;

    /// <summary>The lead time is in seconds; otherwise in beats.</summary>
    public bool AsSecond { get => _asSecond; internal set => _asSecond = value; }

    public float DefaultNoteMarkerScale => _defaultNoteMarkerScale;
    public float DefaultSpawnMarkerScale => _defaultSpawnMarkerScale;
    public float DefaultLaneDotScale => _defaultLaneDotScale;
    public bool UsesLaneDotIntervalAsSecond => _usesLaneDotIntervalAsSecond;

    /// <summary>A note value (4 for one dot a beat), or seconds.</summary>
    public float LaneDotInterval => _laneDotInterval;

    public float DefaultHoldLineWidth => _defaultHoldLineWidth;

    /// <summary>How much of the line is hidden after the head of a hold note, in beats or seconds.</summary>
    public float DefaultHoldLineInvisibleRange => _defaultHoldLineInvisibleRange;
    public bool UsesHoldLineInvisibleAsSecond => _usesHoldLineInvisibleAsSecond;
    public float DefaultLaneSquareScale => _defaultLaneSquareScale;
    public float DefaultLaneSquareInvisibleRange => _defaultLaneSquareInvisibleRange;
    public float DefaultLaneSquareInterval => _defaultLaneSquareInterval;

    /// <summary>How long a note is on its way from where it appears to its judgement, in beats or seconds.</summary>
    public float LeadTime { get => _leadTime; internal set => _leadTime = value; }

    public float TimerCircleStartScale => _timerCircleStartScale;

    /// <summary>Seconds before the note at which its ring begins to shrink.</summary>
    public float TimerCircleShrinkTiming => _timerCircleShrinkTiming;

    /// <summary>Seconds before the note at which its ring glows fully.</summary>
    public float TimerCircleEmissionTiming => _timerCircleEmissionTiming;
    public float TimerCircleLineWidth => _timerCircleLineWidth;

    /// <summary>Seconds within which a left and a right press count as one press of both hands.</summary>
    public float PermissibleSecondForBothInput => _permissibleSecondForBothInput;

    public float MatchingTime => _matchingTime;
    public bool UseDebugCostumeSettings => _useDebugCostumeSettings;
    public float RepeatedlyNoteMaxScale => _repeatedlyNoteMaxScale;

    /// <summary>Taps a second that a note asks for, by grade.</summary>
    public float RepeatedlyNoteGradeCountThreshold_Perfect => _repeatedlyNoteGradeCountThreshold_Perfect;
    public float RepeatedlyNoteGradeCountThreshold_Great => _repeatedlyNoteGradeCountThreshold_Great;
    public float RepeatedlyNoteGradeCountThreshold_Good => _repeatedlyNoteGradeCountThreshold_Good;

    public FeverCharacterModelChangeEffect? FeverCharacterEffect => _feverCharacterEffect;
    public float FeverFadeInTime => _feverFadeInTime;
    public float FeverFadeOutTime => _feverFadeOutTime;
    public float SkillCutInDuration => _skillCutInDuration;
    public float FeverSkillCutInDuration => _feverSkillCutInDuration;

    /// <summary>Choices for the scale of the stage's screens.</summary>
    public IReadOnlyList<float> ScreenScaleSetting => _screenScaleSetting;

    /// <summary>Choices for the scale of the stage's picture.</summary>
    public IReadOnlyList<float> ResolutionScaleSetting => _resolutionScaleSetting;
    public float ResultFadeDuration => _resultFadeDuration;

    /// <summary>Seconds between the cards of a fever.</summary>
    public float FeverSkillCutinInterval => _feverSkillCutinInterval;

    /// <summary>Where the HUD shows the grade of notes that are marked for it.</summary>
    public Vector2 Hit_FB_UIposition => _hit_FB_UIposition;

    public NoteSETableAsset? NoteSETableAsset => _noteSETableAsset;
    public float VariableNoteSEVolumeUpDuration => _variableNoteSEVolumeUpDuration;
    public float VariableNoteSEVolumeDownDuration => _variableNoteSEVolumeDownDuration;

    /// <summary>Seconds counted down before the song.</summary>
    public int IngameStartCountDown => _ingameStartCountDown;

    /// <summary>Seconds that a step of the count-down after a pause takes.</summary>
    public float UnpauseCountDownDuration => _unpauseCountDownDuration;

    public ZRNAvatar.AnimationType AvatarSkillReaction => _avatarSkillReaction;
    public ZRNAvatar.AnimationType AvatarFeverReaction => _avatarFeverReaction;
    public bool UseSharedProfile => _useSharedProfile;

    /// <summary>The keys that play notes.</summary>
    public LiveKeys Keys => _keys;

    public float GetLeadTimeSecond(MusicTimeInfo clock) =>
        _asSecond ? _leadTime : clock.BeatToSec(clock.Beat - _leadTime, _leadTime);

    public float GetLeadTimeBeat(MusicTimeInfo clock) =>
        _asSecond ? clock.SecToBeat(_leadTime) : _leadTime;
}
