/*
 * Builds a LaneSet for each lane of a preset and fits the whole chain to the segment's length.
 * Each update reads the preset's lanes again, lets LaneSpace.Chain work on the sets and report the
 * end and length, and passes those to Fit. Presets can nest, so Lanes is empty when an enclosing
 * LaneSet has the same preset; without that, creating sets would never end.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>A preset's chain of lanes, scaled as a whole to the segment's length.</summary>
public sealed class LaneTypePresetComp : LaneTypeBaseComp
{
    private readonly List<LaneSet> _laneSets = [];
    private readonly SceneTemplate _laneSetPrefab;
    private readonly bool _isPresetEditor;

    /// <param name="lineRendererPrefab">Not used: only the preset's lanes draw lines.</param>
    public LaneTypePresetComp(LaneData laneData, SceneTemplate? lineRendererPrefab, Transform parentTransform, bool fixesParams, bool isPresetEditor, SceneTemplate laneSetPrefab)
        : base(laneData, null, parentTransform, fixesParams)
    {
        (_isPresetEditor, _laneSetPrefab) = (isPresetEditor, laneSetPrefab);
        // Has to follow the assignment above, because CreateLaneSet reads both fields.
        _laneSets.AddRange(Lanes.Select(CreateLaneSet));
    }

    public override string Description => "Preset";

    /// <summary>A preset that contains itself draws nothing where it repeats.</summary>
    private IReadOnlyList<LaneData> Lanes => _laneData.PresetParams_PresetAsset is { } preset && !IsInside(preset) ? preset.lanes : [];

    public override void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        base.UpdateAsset(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
        var (end, length) = LaneSpace.Chain(_laneSets, Lanes, CreateLaneSet);
        // An empty or repeating preset has no first set.
        _laneSets.FirstOrDefault()?.HideMeshRenderer();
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

    /// <summary>
    /// Climbs from above _parentTransform to the root. If preset A holds B and B holds A again, the
    /// inner A finds the outer one here and gets no lanes.
    /// </summary>
    private bool IsInside(LanePresetAsset preset)
    {
        for (var above = _parentTransform.Parent; above != null; above = above.Parent)
        {
            if (above.Get<LaneSet>()?.Preset == preset)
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
        // The prefab is handed on because a lane of this preset may itself be a preset that needs
        // sets.
        set.Setup(laneData, _laneSetPrefab, fixesParams: true, _isPresetEditor, null);
        return set;
    }

    private void DestroyLaneSets() => LaneSpace.DestroyAll(_laneSets);

    private void SortLaneSetObjects() => _parentTransform.SortChildrenByName();
}
