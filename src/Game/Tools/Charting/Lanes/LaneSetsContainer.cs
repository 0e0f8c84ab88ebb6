/*
 * Creates lane sets for timeline clips as its children, each bound to the clip's own record and
 * focus callback.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The parent of the timeline's lane sets. It stays at the world's origin.</summary>
public sealed class LaneSetsContainer : Component
{
    [FromScene] private SceneTemplate _laneSetPrefab;

    public LaneSet CreateLaneSet(LanePlayableAsset lanePlayableAsset)
    {
        var set = _laneSetPrefab.Instantiate<LaneSet>(Transform);
        set.Setup(lanePlayableAsset.BuilderAssetData, _laneSetPrefab, fixesParams: false, isPresetEditor: false, lanePlayableAsset.FocusPlayableAsset);
        return set;
    }

    /// <summary>
    /// The sets are placed by local position, so a moved, turned or scaled container would carry
    /// the whole track with it.
    /// </summary>
    protected override void OnUpdate() => (Transform.Position, Transform.Rotation, Transform.LocalScale) = (default, Quaternion.Identity, Vector3.One);
}
