/*
 * Measures a chain of cubic Bezier pieces by cutting each one into straight steps.
 * CreateBezierCurveAnalysisData walks the neighbouring points and builds each piece twice through
 * CreateBezierCurveSegmentData: a coarse pass chooses the number of steps, a second one gives the
 * vertices that are kept. AddRates then turns the lengths into running shares, per step within a
 * piece and per piece within the chain. The properties are views of parameters that circles and
 * presets also use, so a segment's type decides what the stored values mean.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A chain of cubic Bezier pieces, measured once so that a share of its length finds its point.</summary>
public partial class LaneData
{
    private const int RoughSteps = 4;
    /// <summary>
    /// A piece roughly 3.27 long gets 32 steps; one of 0.4 would get 4 and is raised to
    /// FewestSteps.
    /// </summary>
    private const int StepsPerUnit = 10;
    private const int FewestSteps = 10;

    /// <summary>
    /// Holds computed vertices and lengths, so a change to a point or handle shows only once the
    /// analysis is built again.
    /// </summary>
    [NonSerialized] public BezierCurveAnalysisData? BezierCurveAnalysisDataCache;

    /// <summary>How the authoring tool keeps a point's two handles in line.</summary>
    public enum BezierCurveHandleType
    {
        FixAll = 0,
        FixRotation = 1,
        Free = 2,
    }

    public List<BezierCurvePointData> BezierCurveParams_Points
    {
        get => _listBezierCurvePointDataParam0;
        set => _listBezierCurvePointDataParam0 = value;
    }

    /// <summary>
    /// Shares its field with the circle's radius or angle and the preset's scale; FitShape
    /// overwrites it.
    /// </summary>
    public float BezierCurveParams_Scale
    {
        get => _floatParam1;
        set => _floatParam1 = value;
    }

    public bool BezierCurveParams_InEditMode
    {
        get => _boolParam0;
        set => _boolParam0 = value;
    }

    public static (float Length, Quaternion Rotation) VecToLengthAndRotation(Vector3 vector)
    {
        const float tooShort = 0.00001f;
        var length = vector.Length();
        // A vector this short has no usable direction, and a zero length would divide to NaN, so
        // its rotation is the identity.
        return (length, length <= tooShort ? Quaternion.Identity : Angles.FromTo(Vector3.UnitZ, vector / length));
    }

    public static Vector3 LengthAndRotationToVec(float length, Quaternion rotation) =>
        Vector3.Transform(Vector3.UnitZ, rotation) * length;

    public static Vector3 CalculatePointOnBezierCurve(BezierCurvePointData front, BezierCurvePointData rear, float t) =>
        CalculatePointOnBezierCurve(front.point, front.OutHandle, rear.point, rear.InHandle, t);

    /// <summary>The handles are vectors from their anchors.</summary>
    public static Vector3 CalculatePointOnBezierCurve(Vector3 anchor0, Vector3 handle0, Vector3 anchor1, Vector3 handle1, float t)
    {
        // The inner control points are anchor plus handle. At t = 0.5 the four weights are 1/8,
        // 3/8, 3/8 and 1/8; t is not clamped.
        var u = 1 - t;
        return u * u * u * anchor0
            + 3 * u * u * t * (anchor0 + handle0)
            + 3 * u * t * t * (anchor1 + handle1)
            + t * t * t * anchor1;
    }

    /// <summary>
    /// Gives steps + 1 vertices but only steps lengths. The length rates stay empty here; the
    /// caller fills them.
    /// </summary>
    public static BezierCurveSegmentData CreateBezierCurveSegmentData(BezierCurvePointData front, BezierCurvePointData rear, int steps)
    {
        var piece = new BezierCurveSegmentData();
        for (var i = 0; i <= steps; i++)
        {
            // The ends are taken straight from the points, so neighbouring pieces meet in exactly
            // the same vertex.
            var vertex = i == 0 ? front.point
                : i == steps ? rear.point
                : CalculatePointOnBezierCurve(front, rear, (float)i / steps);
            if (i > 0)
            {
                var length = Vector3.Distance(piece.DividedSegmentVertexes[i - 1], vertex);
                piece.DividedSegmentLengths.Add(length);
                piece.SegmentsLength += length;
            }

            piece.DividedSegmentVertexes.Add(vertex);
        }

        return piece;
    }

    /// <summary>
    /// Null gives null and an empty list an analysis without pieces. A single point becomes a piece
    /// with one vertex, no length and rate 0.
    /// </summary>
    public static BezierCurveAnalysisData? CreateBezierCurveAnalysisData(List<BezierCurvePointData>? points)
    {
        if (points == null)
        {
            return null;
        }

        var curve = new BezierCurveAnalysisData();
        if (points.Count == 1)
        {
            curve.Segments.Add(new BezierCurveSegmentData { DividedSegmentVertexes = [points[0].point] });
            curve.SegmentsLengthRates.Add(0);
        }

        for (var i = 1; i < points.Count; i++)
        {
            var rough = CreateBezierCurveSegmentData(points[i - 1], points[i], RoughSteps).SegmentsLength;
            // A NaN or infinite length cannot be cast to a useful step count, so it falls back to
            // the minimum.
            var steps = float.IsFinite(rough) ? Math.Max((int)(rough * StepsPerUnit), FewestSteps) : FewestSteps;
            var piece = CreateBezierCurveSegmentData(points[i - 1], points[i], steps);
            AddRates(piece.DividedSegmentLengths, piece.SegmentsLength, piece.DividedSegmentsLengthRates);
            curve.Segments.Add(piece);
            curve.CurvesLength += piece.SegmentsLength;
        }

        if (points.Count > 1)
        {
            // Has to wait for the loop, since the shares need the finished CurvesLength.
            AddRates(curve.Segments.ConvertAll(piece => piece.SegmentsLength), curve.CurvesLength, curve.SegmentsLengthRates);
        }

        return curve;
    }

    /// <summary>
    /// Lengths 1, 1, 2 with a whole of 4 give 0.25, 0.5, 1. When the whole is 0, each rate is 0
    /// instead of a division by zero.
    /// </summary>
    private static void AddRates(List<float> lengths, float whole, List<float> rates)
    {
        var sum = 0f;
        foreach (var length in lengths)
        {
            sum += length;
            rates.Add(whole > 0 ? sum / whole : 0);
        }
    }

    /// <summary>A point of the curve in the segment's frame, with the handles that pull at the curve before and after it.</summary>
    [Serializable]
    public class BezierCurvePointData : IStoredRecord
    {
        public Vector3 point;
        /// <summary>
        /// Stored only: the curve calculation reads both handles as they are, whatever the type.
        /// </summary>
        public BezierCurveHandleType handleType;
        public float inHandleLength = 0.1f;
        public Vector3 inHandleRotation;
        public float outHandleLength = 0.1f;
        /// <summary>
        /// Half a turn about Y points this handle along -Z while the other points along +Z, so a
        /// new point has its handles in one line.
        /// </summary>
        public Vector3 outHandleRotation = new(0, 180, 0);

        public Vector3 InHandle => LengthAndRotationToVec(inHandleLength, Angles.ToRotation(inHandleRotation));

        public Vector3 OutHandle => LengthAndRotationToVec(outHandleLength, Angles.ToRotation(outHandleRotation));

        public void Store(RecordStream stream)
        {
            stream.Field(ref point);
            stream.Choice(ref handleType);
            stream.Field(ref inHandleLength);
            stream.Field(ref inHandleRotation);
            stream.Field(ref outHandleLength);
            stream.Field(ref outHandleRotation);
        }
    }

    public class BezierCurveAnalysisData
    {
        public float CurvesLength;
        public List<BezierCurveSegmentData> Segments = [];

        /// <summary>Share of the whole length that is reached at the end of each piece.</summary>
        public List<float> SegmentsLengthRates = [];
    }

    public class BezierCurveSegmentData
    {
        public float SegmentsLength;
        public List<float> DividedSegmentLengths = [];
        /// <summary>
        /// One entry more than the lengths and rates: step i runs from vertex i to vertex i + 1.
        /// </summary>
        public List<Vector3> DividedSegmentVertexes = [];

        /// <summary>Share of the piece's length that is reached at the end of each step.</summary>
        public List<float> DividedSegmentsLengthRates = [];
    }
}
