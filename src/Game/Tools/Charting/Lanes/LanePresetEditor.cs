/*
 * Builds and updates a chain of lane sets from a preset's list of lanes, and measures its total
 * length. Each update first clears references that lead back to the edited preset or into another
 * loop, and only then lays out the sets. Assigning Lanes discards the old sets and runs an update
 * at once.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>Shows the lanes of a preset for editing, and removes references that would make it contain itself.</summary>
public sealed class LanePresetEditor : Component
{
    private readonly List<LaneSet> _laneSets = [];

    [FromScene(Optional = true)] private SceneTemplate? _laneSetPrefab;

    private LanePresetAsset? _presetAsset;
    private float _allLength;
    private List<LaneData>? _lanes;

    public LanePresetAsset? PresetAsset { get => _presetAsset; set => _presetAsset = value; }

    /// <summary>For the editor's user: the preset that was edited before.</summary>
    public LanePresetAsset? PrePresetAsset { get; set; }

    public float AllLength => _allLength;

    public List<LaneData>? Lanes
    {
        get => _lanes;
        // Destroys the sets even when the same list is assigned again, so each one is rebuilt from
        // its lane.
        set
        {
            _lanes = value;
            LaneSpace.DestroyAll(_laneSets);
            OnUpdate();
        }
    }

    /// <summary>False when the preset, or one nested in it, is already on the path.</summary>
    public static bool CheckCircularReference(LanePresetAsset asset, IReadOnlyList<LanePresetAsset> path) =>
        !path.Contains(asset) && asset.lanes.TrueForAll(lane => IsAcyclic(lane, [.. path, asset]));

    /// <summary>
    /// A lane that is no preset, or has none assigned, passes. Otherwise the search goes deeper
    /// with a longer path: if A holds B and B holds A, the path grows from [A] to [A, B], A is
    /// found on it, and the lane in A loses its reference.
    /// </summary>
    internal static bool IsAcyclic(LaneData lane, IReadOnlyList<LanePresetAsset> path) =>
        lane is not { type: LaneData.Type.Preset, PresetParams_PresetAsset: { } preset } || CheckCircularReference(preset, path);

    protected override void OnUpdate()
    {
        if (_laneSetPrefab != null && PresetAsset != null && _lanes != null)
        {
            // Runs before the sets are laid out, so that none is built from a lane whose presets
            // form a loop.
            CheckPresetAsset(PresetAsset, _lanes);
            UpdateLaneSets(_lanes);
        }
    }

    private static void CheckPresetAsset(LanePresetAsset edited, List<LaneData> lanes)
    {
        foreach (var lane in lanes.Where(lane => !IsAcyclic(lane, [edited])))
        {
            lane.PresetParams_PresetAsset = null;
        }
    }

    private void UpdateLaneSets(List<LaneData> lanes)
    {
        _allLength = LaneSpace.Chain(_laneSets, lanes, CreateLaneSet).Length;
        Transform.SortChildrenByName();
    }

    private LaneSet CreateLaneSet(LaneData laneData)
    {
        // Chain updates each set with a duration and speed of 0. Without a manual length,
        // UpdateLength would turn the lane's length into 0 * 0 = 0.
        laneData.manualLength = true;
        var set = _laneSetPrefab!.Instantiate<LaneSet>(Transform);
        set.Setup(laneData, _laneSetPrefab, fixesParams: false, isPresetEditor: true, null);
        return set;
    }
}
