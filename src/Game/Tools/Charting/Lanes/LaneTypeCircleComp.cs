using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.ChartBuilder;

/// <summary>A helix, given by its radius or by the angle that it turns.</summary>
public sealed class LaneTypeCircleComp : LaneTypeBaseComp
{
    private readonly List<LaneGraph.LineVertex> _lineMidPositions = [];
    private bool _cachedFixesAngle;
    private float _calculatedRadius;
    private float _calculatedAngle;

    public LaneTypeCircleComp(LaneData laneData, SceneTemplate? lineRendererPrefab, Transform parentTransform, bool fixesParams)
        : base(laneData, lineRendererPrefab, parentTransform, fixesParams) => _cachedFixesAngle = laneData.CircleParams_FixesAngle;

    public override string Description => "Circle";

    public override void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        base.UpdateAsset(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
        UpdateLength(segmentDuration, referenceSpeed);
        if (!FixesParams)
        {
            UpdateShape();
        }

        var height = Data.CircleParams_HeightPerLap;
        (_calculatedRadius, _calculatedAngle) = RadiusAndAngle(Data);
        (MyEndPosition, MyLength) = (Space.ToParent(LaneGraph.LaneCircleObject.AngleToPosition(_calculatedAngle, _calculatedRadius, height)), Data.Length);
        _lineMidPositions.Clear();
        LaneGraph.LaneCircleObject.AddVertexesOnArc(_lineMidPositions, 0, 0, _calculatedRadius, _calculatedAngle, height, Matrix4x4.Identity, containsEndPoint: true);
        DrawLine([.. _lineMidPositions.Select(vertex => vertex.position)]);
    }

    internal static (float Radius, float Angle) RadiusAndAngle(LaneData data) => data.CircleParams_FixesAngle
        ? (data.CalculateCircleRadius(), data.CircleParams_RadiusOrAngle)
        : (data.CircleParams_RadiusOrAngle, data.CalculateCircleAngle());

    private void UpdateShape()
    {
        Data.CircleParams_RadiusOrAngle = Math.Max(Data.CircleParams_RadiusOrAngle, 0);
        if (Data.CircleParams_FixesAngle != _cachedFixesAngle)
        {
            // The shape stays when the author switches between radius and angle.
            _cachedFixesAngle = Data.CircleParams_FixesAngle;
            Data.CircleParams_RadiusOrAngle = _cachedFixesAngle ? Data.CalculateCircleAngle() : Data.CalculateCircleRadius();
        }

        if (_cachedFixesAngle)
        {
            // The arc cannot rise by more than its length.
            var most = Data.CircleParams_RadiusOrAngle == 0 ? 0 : Math.Abs(Data.Length * 360 / Data.CircleParams_RadiusOrAngle);
            Data.CircleParams_HeightPerLap = Math.Clamp(Data.CircleParams_HeightPerLap, -most, most);
        }
    }
}
