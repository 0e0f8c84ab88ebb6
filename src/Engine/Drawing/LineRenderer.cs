/*
 * Turns a list of points into a strip whose width and colour blend from start to end. The points
 * are set one by one or all at once; Collect then rebuilds the strip from them and hands it to
 * StripWriter with the material, sorting order and transform.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>Draws a line through points, always facing the camera.</summary>
public sealed class LineRenderer : Renderer
{
    private static readonly Material Default = new("Unlit") { Cull = CullMode.None };
    private readonly List<StripWriter.Point> _strip = new(64);
    private readonly List<Vector3> _points = new(64);

    /// <summary>The points are places in the world, not relative to the object.</summary>
    [FromScene(Optional = true)] public bool InWorld { get; set; } = true;

    [FromScene(Optional = true)] public float StartWidth { get; set; } = 0.1f;

    [FromScene(Optional = true)] public float EndWidth { get; set; } = 0.1f;

    [FromScene(Optional = true)] public Color StartColor { get; set; } = Color.White;

    [FromScene(Optional = true)] public Color EndColor { get; set; } = Color.White;

    /// <summary>Leads from the last point back to the first.</summary>
    [FromScene(Optional = true)] public bool Closed { get; set; }

    public int PointCount
    {
        get => _points.Count;
        // Growing leaves the new points with unspecified values until they are written; a negative
        // count becomes 0.
        set => CollectionsMarshal.SetCount(_points, Math.Max(0, value));
    }

    protected override Material DefaultMaterial => Default;

    public Vector3 GetPoint(int index) => _points[index];

    public void SetPoint(int index, Vector3 point) => _points[index] = point;

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        PointCount = points.Length;
        points.CopyTo(CollectionsMarshal.AsSpan(_points));
    }

    protected internal override void Collect(DrawList list)
    {
        // Closing repeats the first point: 3 points give a count of 4, and index 3 wraps to 3 % 3
        // = 0. Two points stay an open line.
        var count = _points.Count + (Closed && _points.Count > 2 ? 1 : 0);
        if (count < 2)
        {
            return;
        }

        _strip.Clear();
        var world = InWorld ? Matrix4x4.Identity : Transform.ToWorld;
        for (var i = 0; i < count; i++)
        {
            // With a count of 4 this is 0, 1/3, 2/3 and 1. The check above keeps the divisor at 1
            // or more.
            var part = (float)i / (count - 1);
            _strip.Add(new StripWriter.Point(
                Vector3.Transform(_points[i % _points.Count], world),
                float.Lerp(StartWidth, EndWidth, part),
                MeshVertex.Pack(Color.Lerp(StartColor, EndColor, part) * Color),
                part));
        }

        StripWriter.Write(list, CollectionsMarshal.AsSpan(_strip), Used, SortingOrder, Transform);
    }
}
