/*
 * Turns a Bezier piece of the lane into timed line points and finds the place at any share of its
 * length. Both ways rely on lengths measured beforehand in the analysis data, because equal steps
 * of a curve's parameter do not cover equal distances. AddLineVertexes copies the ready-made
 * points, while GetWorldPosition searches for the segment and then for the chord inside it.
 */
using System.Numerics;

namespace Vay.Ingame;

public partial class LaneGraph
{
    /// <summary>A free curve, run through at an even speed.</summary>
    public sealed class LaneBezierCurveObject(LaneData laneData, Vector3 startPosition, float? second, float duration, LaneObject parent)
        : LaneObject(laneData, startPosition, second, duration, parent)
    {
        /// <summary>
        /// Uses the local transform, unlike the line points. With fewer than two points the curve
        /// ends where it starts.
        /// </summary>
        public override Vector3 EndPosition =>
            Vector3.Transform(LaneData.BezierCurveParams_Points is { Count: > 1 } points ? points[^1].point : default, LocalTransform);

        public static void AddVertexesOnBezierCurce(
            List<LineVertex> lineVertexes, float second, float duration, LaneData.BezierCurveAnalysisData analysisData, Matrix4x4 transform, bool containsEndPoint)
        {
            for (var j = 0; j < analysisData.Segments.Count; j++)
            {
                var segment = analysisData.Segments[j];
                // The rates are running totals: each holds the share of the whole curve reached at
                // the end of its segment.
                var start = j == 0 ? 0 : analysisData.SegmentsLengthRates[j - 1];
                var end = analysisData.SegmentsLengthRates[j];

                // The last point of a segment is the first one of the next.
                var keepsLast = containsEndPoint && j == analysisData.Segments.Count - 1;
                var count = segment.DividedSegmentVertexes.Count - (keepsLast ? 0 : 1);
                for (var k = 0; k < count; k++)
                {
                    // The first vertex has no rate of its own, so vertex k reads entry k - 1.
                    var part = k == 0 ? 0 : Math.Clamp(segment.DividedSegmentsLengthRates[k - 1], 0, 1);
                    // Time follows length. For a segment from 0.25 to 0.75 of the curve, a vertex
                    // halfway, a duration of 4 and a start at 10, the result is 0.5 * 4 + 10 = 12.
                    lineVertexes.Add(new LineVertex(
                        Vector3.Transform(segment.DividedSegmentVertexes[k], transform),
                        (start + (end - start) * part) * duration + second));
                }
            }
        }

        /// <summary>The curve's parameter at a share of the segment's length.</summary>
        public static float CalculateCorrectTInSegment(LaneData.BezierCurveSegmentData segmentData, float t)
        {
            // Walks the chords until the wanted length falls into one. Each chord covers an equal
            // stretch of the parameter, so a hit in the third of four gives 2/4 plus a quarter of
            // the share inside that chord.
            var wanted = segmentData.SegmentsLength * t;
            var reached = 0f;
            var chords = segmentData.DividedSegmentLengths;
            for (var i = 0; i < chords.Count; i++)
            {
                var next = reached + chords[i];
                if (reached <= wanted && wanted <= next)
                {
                    return (i + Share(wanted, reached, next)) / chords.Count;
                }

                reached = next;
            }

            // Reached when the wanted length lies beyond the sum of the chords, for instance
            // through rounding.
            return 1;
        }

        public override void AddLineVertexes(List<LineVertex> lineVertexes)
        {
            // While the curve is being edited, or before it has been analysed, it adds nothing to
            // the line.
            if (!LaneData.BezierCurveParams_InEditMode && LaneData.BezierCurveAnalysisDataCache is { } curve)
            {
                AddVertexesOnBezierCurce(lineVertexes, Second, Duration, curve, WorldTransform, containsEndPoint: false);
            }
        }

        public override Vector3 GetWorldPosition(float t) => Vector3.Transform(LocalPosition(t), WorldTransform);

        private Vector3 LocalPosition(float t)
        {
            if (LaneData.BezierCurveParams_InEditMode || LaneData.BezierCurveAnalysisDataCache is not { } curve)
            {
                return default;
            }

            var points = LaneData.BezierCurveParams_Points;
            // The share counts for the whole curve, so it becomes a length first. Segment j lies
            // between points j and j + 1.
            var wanted = curve.CurvesLength * t;
            var reached = 0f;
            for (var j = 0; j + 1 < points.Count; j++)
            {
                var next = reached + curve.Segments[j].SegmentsLength;
                if (reached <= wanted && wanted <= next)
                {
                    var inside = CalculateCorrectTInSegment(curve.Segments[j], Share(wanted, reached, next));
                    return LaneData.CalculatePointOnBezierCurve(points[j], points[j + 1], inside);
                }

                reached = next;
            }

            // Rounding can put the very end a hair beyond the last piece.
            return points.Count > 1 && t >= 1 ? points[^1].point : points.Count == 1 ? points[0].point : default;
        }
    }
}
