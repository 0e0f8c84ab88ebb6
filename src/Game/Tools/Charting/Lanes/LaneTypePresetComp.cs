using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>A preset's chain of lanes, scaled as a whole to the segment's length.</summary>
public sealed class LaneTypePresetComp : LaneTypeBaseComp
{
    private readonly List<LaneSet> _laneSets = [];
    private readonly SceneTemplate _laneSetPrefab;
    private readonly bool _isPresetEditor;
    private LanePresetAsset? _cachedPresetAsset;

    /// <param name="lineRendererPrefab">Not used: only the preset's lanes draw lines.</param>
    public LaneTypePresetComp(LaneData laneData, SceneTemplate? lineRendererPrefab, Transform parentTransform, bool fixesParams, bool isPresetEditor, SceneTemplate laneSetPrefab)
        : base(laneData, null, parentTransform, fixesParams)
    {
        (_isPresetEditor, _laneSetPrefab, _cachedPresetAsset) = (isPresetEditor, laneSetPrefab, laneData.PresetParams_PresetAsset);
        SpawnLaneSets();
    }

    public override string Description => "Preset";

    public override void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        base.UpdateAsset(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
        if (_laneData.PresetParams_PresetAsset != _cachedPresetAsset)
        {
            DestroyLaneSets();
            _cachedPresetAsset = _laneData.PresetParams_PresetAsset;
            SpawnLaneSets();
        }

        var (end, length) = LaneSpace.Chain(_laneSets, i => CreateLaneSet(_cachedPresetAsset!.lanes[i]));
        UpdateLength(segmentDuration, referenceSpeed);
        var scale = Fit(length, end);
        if (!_fixesParams)
        {
            _laneData.PresetParams_Scale = scale;
        }

        SortLaneSetObjects();
    }

    public override void Dispose()
    {
        base.Dispose();
        DestroyLaneSets();
    }

    private void SpawnLaneSets()
    {
        if (_cachedPresetAsset != null && !IsInsideItself())
        {
            _laneSets.AddRange(_cachedPresetAsset.lanes.Select(CreateLaneSet));
            _laneSets.FirstOrDefault()?.HideMeshRenderer();
        }
    }

    /// <summary>A preset that contains itself draws nothing where it repeats.</summary>
    private bool IsInsideItself()
    {
        for (var above = _parentTransform.Parent; above != null; above = above.Parent)
        {
            if (above.Get<LaneSet>()?.Preset == _cachedPresetAsset)
            {
                return true;
            }
        }

        return false;
    }

    private LaneSet CreateLaneSet(LaneData laneData)
    {
        laneData.manualLength = true;
        var set = _laneSetPrefab.Instantiate<LaneSet>(_parentTransform);
        set.Setup(laneData, _laneSetPrefab, fixesParams: true, _isPresetEditor, null);
        return set;
    }

    private void DestroyLaneSets() => LaneSpace.DestroyAll(_laneSets);

    private void SortLaneSetObjects() => _parentTransform.SortChildrenByName();
}
