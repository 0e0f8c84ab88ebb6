/*
 * Builds an arc of the lane from a radius and an angle, one given by the data and the other
 * calculated from it. AngleToPosition is the one formula behind the end position, the line points
 * and GetWorldPosition, so these agree with each other. Time runs evenly with the angle.
 */
using System.Numerics;

namespace Vay.Ingame;

public partial class LaneGraph
{
    /// <summary>An arc that may rise. It sets out along its own X and turns towards Z.</summary>
    public sealed class LaneCircleObject : LaneObject
    {
        private const float LargestStep = 10;
        private const float SmallestRadius = 0.01f;

        private readonly float _calculatedRadius;
        private readonly float _calculatedAngle;

        /// <summary>
        /// CircleParams_RadiusOrAngle holds the angle when the angle is fixed and the radius
        /// otherwise, so it must be read together with that flag.
        /// </summary>
        public LaneCircleObject(LaneData laneData, Vector3 startPosition, float? second, float duration, LaneObject parent)
            : base(laneData, startPosition, second, duration, parent)
        {
            (_calculatedRadius, _calculatedAngle) = laneData.CircleParams_FixesAngle
                ? (laneData.CalculateCircleRadius(), laneData.CircleParams_RadiusOrAngle)
                : (laneData.CircleParams_RadiusOrAngle, laneData.CalculateCircleAngle());
            LocalEndPosition = AngleToPosition(_calculatedAngle, _calculatedRadius, laneData.CircleParams_HeightPerLap);
        }

        public static Vector3 AngleToPosition(float angle, float radius, float heightPerLap)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            // Angle 0 is the origin. A quarter turn with radius 2 and a height of 4 per lap ends
            // at (2, 1, 2).
            return new Vector3(radius * sin, angle * heightPerLap / 360, radius - radius * cos);
        }

        /// <summary>Appends an arc as a line: fine steps for wide arcs, ten degrees for narrow ones.</summary>
        public static void AddVertexesOnArc(
            List<LineVertex> lineVertexes, float second, float duration, float arcRadius, float arcAngle, float heightPerLap, Matrix4x4 transform, bool containsEndPoint)
        {
            // Above radius 1 the step shrinks as the radius grows, which keeps pieces about 0.17
            // units long: radius 5 gives 2 degrees, so a quarter turn has 45 pieces. The smallest
            // radius prevents a division by zero.
            var step = LargestStep * Math.Min(1 / Math.Max(Math.Abs(arcRadius), SmallestRadius), 1);
            // At least one piece, so an angle of 0 still adds its start and the divisions below
            // stay valid.
            var count = Math.Max(1, (int)MathF.Ceiling(Math.Abs(arcAngle) / step));
            for (var i = 0; i < (containsEndPoint ? count + 1 : count); i++)
            {
                var point = AngleToPosition(arcAngle / count * i, arcRadius, heightPerLap);
                lineVertexes.Add(new LineVertex(Vector3.Transform(point, transform), second + duration / count * i));
            }
        }

        public override void AddLineVertexes(List<LineVertex> lineVertexes) => AddVertexesOnArc(
            lineVertexes, Second, Duration, _calculatedRadius, _calculatedAngle, LaneData.CircleParams_HeightPerLap, WorldTransform, containsEndPoint: false);

        /// <summary>
        /// The share is not clamped here: a value above 1 runs on along the same arc.
        /// </summary>
        public override Vector3 GetWorldPosition(float t) =>
            Vector3.Transform(AngleToPosition(_calculatedAngle * t, _calculatedRadius, LaneData.CircleParams_HeightPerLap), WorldTransform);
    }
}
