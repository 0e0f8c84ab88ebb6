/*
 * Draws a straight segment along its local z axis. UpdateLength has to run before the end is
 * computed: a length of 10 gives (0, 0, 10), which is drawn in local space but converted with
 * ToParent for MyEndPosition.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

public sealed class LaneTypeStraightComp(LaneData laneData, SceneTemplate? lineRendererPrefab, Transform parentTransform, bool fixesParams)
    : LaneTypeBaseComp(laneData, lineRendererPrefab, parentTransform, fixesParams)
{
    public override string Description => "Straight";

    public override void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        base.UpdateAsset(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
        UpdateLength(segmentDuration, referenceSpeed);
        var end = new Vector3(0, 0, _laneData.Length);
        (MyEndPosition, MyLength) = (_parentTransform.ToParent(end), _laneData.Length);
        DrawLine(Vector3.Zero, end);
    }
}
