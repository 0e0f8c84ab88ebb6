/*
 * Turns a lane record's circle parameters into a drawn helix, an end position and a length.
 * CircleParams_RadiusOrAngle stores a radius or an angle, depending on CircleParams_FixesAngle,
 * and the other value is calculated. UpdateAsset settles the length first because UpdateShape
 * limits the height by it; only then does it derive radius and angle and compare them with the
 * shape drawn last.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.ChartBuilder;

/// <summary>A helix, given by its radius or by the angle that it turns.</summary>
public sealed class LaneTypeCircleComp : LaneTypeBaseComp
{
    private readonly List<LaneGraph.LineVertex> _lineMidPositions = [];
    /// <summary>
    /// The mode at the last update. It starts from the record, so loading a lane is not taken for a
    /// switch.
    /// </summary>
    private bool _cachedFixesAngle;
    private float _calculatedRadius;
    private float _calculatedAngle;
    private (float Radius, float Angle, float Height) _drawnShape;

    public LaneTypeCircleComp(LaneData laneData, SceneTemplate? lineRendererPrefab, Transform parentTransform, bool fixesParams)
        : base(laneData, lineRendererPrefab, parentTransform, fixesParams) => _cachedFixesAngle = laneData.CircleParams_FixesAngle;

    public override string Description => "Circle";

    public override void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        base.UpdateAsset(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
        UpdateLength(segmentDuration, referenceSpeed);
        if (!_fixesParams)
        {
            UpdateShape();
        }

        var height = _laneData.CircleParams_HeightPerLap;
        (_calculatedRadius, _calculatedAngle) = RadiusAndAngle(_laneData);
        (MyEndPosition, MyLength) = (_parentTransform.ToParent(LaneGraph.LaneCircleObject.AngleToPosition(_calculatedAngle, _calculatedRadius, height)), _laneData.Length);
        // The end position and length are already set above, so a lane that only moved may skip
        // the redraw. The empty-line test covers the first update of a shape that equals the
        // initial zeros.
        if (_drawnShape == (_calculatedRadius, _calculatedAngle, height) && !IsLineEmpty)
        {
            return;
        }

        _drawnShape = (_calculatedRadius, _calculatedAngle, height);
        _lineMidPositions.Clear();
        LaneGraph.LaneCircleObject.AddVertexesOnArc(_lineMidPositions, 0, 0, _calculatedRadius, _calculatedAngle, height, Matrix4x4.Identity, containsEndPoint: true);
        DrawLine([.. _lineMidPositions.Select(vertex => vertex.position)]);
    }

    /// <summary>
    /// Returns radius before angle in both modes; the stored number fills whichever of the two is
    /// fixed.
    /// </summary>
    internal static (float Radius, float Angle) RadiusAndAngle(LaneData data) => data.CircleParams_FixesAngle
        ? (data.CalculateCircleRadius(), data.CircleParams_RadiusOrAngle)
        : (data.CircleParams_RadiusOrAngle, data.CalculateCircleAngle());

    private void UpdateShape()
    {
        _laneData.CircleParams_RadiusOrAngle = Math.Max(_laneData.CircleParams_RadiusOrAngle, 0);
        if (_laneData.CircleParams_FixesAngle != _cachedFixesAngle)
        {
            // The shape stays when the author switches between radius and angle.
            _cachedFixesAngle = _laneData.CircleParams_FixesAngle;
            // The stored number still has its old meaning here: if it was a radius, the angle
            // calculated from it replaces it. Updating the cached mode keeps the next update from
            // converting again.
            _laneData.CircleParams_RadiusOrAngle = _cachedFixesAngle ? _laneData.CalculateCircleAngle() : _laneData.CalculateCircleRadius();
        }

        if (_cachedFixesAngle)
        {
            // The arc cannot rise by more than its length.
            var most = _laneData.CircleParams_RadiusOrAngle == 0 ? 0 : Math.Abs(_laneData.Length * 360 / _laneData.CircleParams_RadiusOrAngle);
            // A length of 10 and an angle of 720 give two laps and a limit of 10 * 360 / 720 = 5
            // per lap. An angle of 0 would divide by zero, so the limit, and with it the height,
            // is 0.
            _laneData.CircleParams_HeightPerLap = Math.Clamp(_laneData.CircleParams_HeightPerLap, -most, most);
        }
    }
}
