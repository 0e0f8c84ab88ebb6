/*
 * Each frame it samples a quadratic Bezier curve between trans1 and trans2 and writes the points
 * to the LineRenderer that OnWake finds or adds.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Bends the line of its object into an arc between two objects.</summary>
public sealed class BezierLineRendererScript : Component
{
    [FromScene] public Transform trans1;
    [FromScene] public Transform trans2;
    [FromScene(Optional = true)] public int middlePoints = 10;

    /// <summary>Counted from the middle between the ends.</summary>
    [FromScene(Optional = true)] public Vector3 controlPoint = new(0, 2, 0);
    [FromScene(Optional = true)] public bool considerDistance;
    [FromScene(Optional = true)] public float distanceEffect = 0.2f;

    private LineRenderer _line = null!;

    public static Vector3 SampleCurve(Vector3 start, Vector3 end, Vector3 control, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return Vector3.Lerp(Vector3.Lerp(start, control, t), Vector3.Lerp(control, end, t), t);
    }

    protected override void OnWake() => _line = Object.GetOrAdd<LineRenderer>();

    protected override void OnUpdate()
    {
        var (start, end) = (trans1.Position, trans2.Position);
        // With considerDistance, level ends 10 apart and the default values, the control point
        // lies 4 above the middle; the curve itself rises half as far, to 2.
        var control = (start + end) / 2 + controlPoint * (considerDistance ? Vector3.Distance(start, end) * distanceEffect : 1);
        // 10 middle points give 11 pieces and 12 points, ends included. A negative number counts
        // as 0, so the division below never meets a zero.
        var pieces = Math.Max(middlePoints, 0) + 1;
        _line.PointCount = pieces + 1;
        for (var i = 0; i <= pieces; i++)
        {
            _line.SetPoint(i, SampleCurve(start, end, control, (float)i / pieces));
        }
    }
}
