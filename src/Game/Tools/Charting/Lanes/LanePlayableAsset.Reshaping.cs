using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.ChartBuilder;

public partial class LanePlayableAsset
{
    private const int MostSearchSteps = 10_001;

    /// <summary>The radius at which an arc of this length spans the chord.</summary>
    public static float GetRadius(float arcLength, float chordLength)
    {
        var (radius, previous) = (50.0, 0.0);
        bool? grew = null;
        for (var i = 0; i < MostSearchSteps; i++)
        {
            var chord = 2 * radius * Math.Sin(arcLength / (2 * radius));
            if (Math.Abs(chordLength - chord) < 0.0001)
            {
                break;
            }

            var grows = chord < chordLength;
            var next = grew == !grows ? (previous + radius) / 2 : grows ? radius * 2 : radius / 2;
            (previous, radius, grew) = (radius, next, grows);
        }

        return (float)radius;
    }

    /// <summary>Bends the segment so that it ends at a point, or aims it straight at a point that it cannot reach.</summary>
    public void OverrideEndPosition(Vector3 NewEndPosition)
    {
        var arc = SegmentDuration * LaneSetting.referenceSpeed;
        var chord = Vector3.Distance(NewEndPosition, MyStartPosition);
        _laneData.type = LaneData.Type.Primitive;
        if (chord >= arc)
        {
            _laneData.primitiveType = LaneData.PrimitiveType.Straight;
            _laneData.rotation = LaneSpace.LookAngles(NewEndPosition - MyStartPosition);
            return;
        }

        var radius = GetRadius(arc, chord);
        _laneData.primitiveType = LaneData.PrimitiveType.Circle;
        _laneData.CircleParams_RadiusOrAngle = _laneData.CircleParams_FixesAngle ? LaneData.CalculateCircleAngle(radius, arc, _laneData.CircleParams_HeightPerLap) : radius;
        RotateLaneToNewEndPoisition(NewEndPosition);
    }

    private void RotateLaneToNewEndPoisition(Vector3 target)
    {
        // From the record alone: the lane set may be missing, or still have the scale of a curve.
        var (radius, angle) = LaneTypeCircleComp.RadiusAndAngle(_laneData);
        var rotation = Angles.ToRotation(_laneData.rotation);
        var reach = Vector3.Transform(LaneGraph.LaneCircleObject.AngleToPosition(angle, radius, _laneData.CircleParams_HeightPerLap), rotation);
        if (Vector3.Distance(MyStartPosition + reach, target) >= 0.001f)
        {
            _laneData.rotation = Angles.FromRotation(Angles.FromTo(LaneSpace.Direction(reach), LaneSpace.Direction(target - MyStartPosition)) * rotation);
        }
    }
}
