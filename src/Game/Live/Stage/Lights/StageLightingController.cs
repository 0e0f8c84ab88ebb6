/*
 * Holds the settings of the stage's lights and the operations that act on them by type number.
 * Setup loads the timed entries in the background and SetupForEditor takes them from an asset;
 * both end in Initialize, which builds the animation table, returns _currentIndex to 0 and sets
 * isInitialized. The methods that follow the entries then call the play, stop, speed and transform
 * methods here. Animations and speeds have no effect before the table is built, and a type without
 * a setting is passed over or answered with null.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Timeline;
using static Vay.BeatSync.StageLightingData;

namespace Vay.BeatSync;

/// <summary>The light rig of the stage: colours, animates and moves its types of light by the song's timed entries.</summary>
public sealed partial class StageLightingController : Component, IMusicFollower
{
    /// <summary>
    /// Holds a record only for types with at least one clip name. PlayAnimation and
    /// ChangeAnimationSpeed ignore the others.
    /// </summary>
    private readonly List<AnimationStateHash> _animationHashList = [];

    [FromScene(Optional = true)] private LightingDataSetting[] _lightingSettings = [];

    /// <summary>What the debug settings may remove.</summary>
    [FromScene(Optional = true)] private SceneObject?[] _stageLightObj = [];
    private ColorIndexController? _colorIndexController;

    public bool isInitialized { get; private set; }

    public IReadOnlyList<LightingDataSetting> LightingSettings => _lightingSettings;

    /// <summary>
    /// Null while no player is alive, which RemoveLightsForDebugging treats like Off.
    /// </summary>
    internal static DebugGameConfigModel? DebugModel => PlayerController.Instance.IsAlive() ? PlayerController.Player?.DebugGameConfigUseCase.Model : null;

    public void Setup(string assetName, ColorIndexController? colorIndexController)
    {
        _colorIndexController = colorIndexController;
        // Nothing waits for the load, so Setup can return before the lights are ready;
        // isInitialized is set at the end of LoadAsync.
        LoadAsync().Forget("Loading the stage lights");

        async Task LoadAsync()
        {
            // If no asset comes back, the list is null and UpdateByBeatSync returns at once.
            _dataList = (await StageSchedule.LoadAsync<StageDirectorDataAsset>(assetName, this))?.lightingDataList;
            RemoveLightsForDebugging();
            Initialize();
        }
    }

    /// <summary>
    /// The entries go into a list of their own, so adding to or removing from the asset's list
    /// later needs another call to show here.
    /// </summary>
    public void SetupForEditor(StageDirectorDataAsset asset, ColorIndexController? colorIndexController)
    {
        (_dataList, _colorIndexController) = ([.. asset.lightingDataList], colorIndexController);
        Initialize();
    }

    public void SetupStageLightingObjects()
    {
        StopAllStageLight();
        Array.ForEach(_lightingSettings, setting => setting.CreatePools());
    }

    /// <summary>
    /// If two settings share a type number, the first one in the array is used.
    /// </summary>
    public LightingDataSetting? GetSetting(int type)
    {
        foreach (var setting in _lightingSettings)
        {
            if (setting.typeIndex == type)
            {
                return setting;
            }
        }

        return null;
    }

    public LightingDataSetting? GetStageLightSettingData(int type) => GetSetting(type);

    public SceneObject?[]? GetObjects(int type) => GetSetting(type)?.objects;

    public string[]? GetAnimationStateNames(int type) => GetSetting(type)?.GetAnimationStateNames();

    public string? GetTypeComment(int type) => GetSetting(type)?.comment;

    public Vector3[]? GetDefaultWorldPosition(int type) => GetSetting(type)?.GetDefaultPosition();

    public Vector3[]? GetDefaultLocalRotation(int type) => GetSetting(type)?.GetDefaultRotation();

    /// <summary>A colour that comes out black hides the light.</summary>
    public void PlayStageLight(LightingDataSetting setting, int colorIndex, int endIndex, float rate)
    {
        // The returned colour decides whether the objects show. Without a colour controller it
        // counts as black, so they are hidden.
        var color = _colorIndexController?.ChangeStageLightColor(setting.materialSetId, colorIndex, endIndex, rate) ?? Color.Black;
        setting.ShowObjects(!Mixing.IsSame(color.ToVector(), Color.Black.ToVector()));
    }

    public void StopStageLight(int type)
    {
        if (GetSetting(type) is not { } setting)
        {
            return;
        }

        foreach (var id in setting.materialSetId)
        {
            // Sets that hold a number are put to 0 and the others to black. Without a controller
            // the comparison is false and the other branch does nothing, but the objects are still
            // hidden below.
            if (_colorIndexController?.CheckIsFloatValue(id) == true)
            {
                _colorIndexController.ChangeFloatValues(id, 0);
            }
            else
            {
                _colorIndexController?.ChangeColors(id, Color.Black);
            }
        }

        setting.ShowObjects(false);
    }

    public void StopAllStageLight()
    {
        foreach (var setting in _lightingSettings)
        {
            StopStageLight(setting.typeIndex);
        }
    }

    public void PlayAnimation(int type, int stateIndex)
    {
        // Asking again for the state last asked for does nothing, so a repeated entry does not
        // restart its animation.
        if (FindHashes(type) is not { } states || states.currentStateIndex == stateIndex)
        {
            return;
        }

        // The cast turns a negative index into a very large number, so one comparison rejects both
        // -1 and an index past the end.
        if ((uint)stateIndex < (uint)states.stateHashes.Length)
        {
            GetSetting(type)?.PlayAnimation(states.stateHashes[stateIndex]);
        }

        // Stored even if the index was out of range. After the calls 2, -1, 2 the state 2 is
        // therefore played a second time.
        states.currentStateIndex = stateIndex;
    }

    public void ChangeAnimationSpeed(int type, float speed)
    {
        // The entries ask for a speed in each update while they are active, so the animators are
        // told only when it differs from the last one.
        if (FindHashes(type) is { } states && !MathfUtils.Equal(states.currentSpeed, speed))
        {
            GetSetting(type)?.ChangeAnimationSpeed(speed);
            states.currentSpeed = speed;
        }
    }

    /// <summary>
    /// Goes through ChangeAnimationSpeed so that the remembered speed stays in step with the
    /// animators.
    /// </summary>
    public void ResetAnimationSpeed() => Array.ForEach(_lightingSettings, setting => ChangeAnimationSpeed(setting.typeIndex, 1));

    public void ChangeTransform(int type, TrackType trackType, Vector3 value, int objectIndex)
    {
        // The index counts null objects too; one that is out of range or points at a null object
        // is ignored.
        if (GetObjects(type) is not { } objects || (uint)objectIndex >= (uint)objects.Length || objects[objectIndex] is not { } light)
        {
            return;
        }

        switch (trackType)
        {
            case TrackType.Rotation: light.Transform.LocalAngles = value; break;
            case TrackType.Position: light.Transform.Position = value; break;
        }
    }

    private void Initialize()
    {
        InitializeAnimationHash();
        (_currentIndex, isInitialized) = (0, true);
    }

    private void InitializeAnimationHash()
    {
        // Setup may run again. New records also forget the last state and speed, so the first
        // request afterwards reaches the animators.
        _animationHashList.Clear();
        foreach (var setting in _lightingSettings)
        {
            if (setting.GetAnimationStateNames() is { Length: > 0 } names)
            {
                // Names and hashes keep the same order, so an entry's animStateIndex is a position
                // in the clip names of all the setting's animators, one animator after another.
                _animationHashList.Add(new AnimationStateHash { typeIndex = setting.typeIndex, stateNames = names, stateHashes = Array.ConvertAll(names, Animator.Hash) });
            }
        }
    }

    private void RemoveLightsForDebugging()
    {
        // Whole-number division rounds down: of 10 objects, Part switches off the first 3 and Half
        // the first 5. Any value not named here switches off all of them.
        var count = DebugModel?.DeleteStageLightSetting switch
        {
            null or DeleteStageItemType.Off => 0,
            DeleteStageItemType.Part => _stageLightObj.Length / 3,
            DeleteStageItemType.Half => _stageLightObj.Length / 2,
            _ => _stageLightObj.Length,
        };
        Array.ForEach(_stageLightObj[..count], light => light?.SetActive(false));
    }

    private AnimationStateHash? FindHashes(int type)
    {
        foreach (var states in _animationHashList)
        {
            if (states.typeIndex == type)
            {
                return states;
            }
        }

        return null;
    }

    /// <summary>Remembers what the animators were last told, so that they hear only of changes.</summary>
    public sealed class AnimationStateHash : AnimationNameData
    {
        public int[] stateHashes = [];
        /// <summary>
        /// Below any valid index, so that the first request counts as a change even for state 0.
        /// The speed starts at -1 to the same end.
        /// </summary>
        public int currentStateIndex = -1;
        public float currentSpeed = -1;
    }
}
