using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Makes a band that faces the camera from the points of a line.</summary>
internal static class StripWriter
{
    public readonly record struct Point(Vector3 Position, float Width, uint Color, float Along);

    public static void Write(DrawList list, ReadOnlySpan<Point> points, Material material, int order, Transform place)
    {
        if (points.Length < 2)
        {
            return;
        }

        var center = (points[0].Position + points[^1].Position) / 2;
        list.AddTriangles(material, points.Length * 2, (points.Length - 1) * 6, center, out var vertices, out var indices, order: order, place: place);
        for (var i = 0; i < points.Length; i++)
        {
            ref readonly var point = ref points[i];
            var forward = points[Math.Min(i + 1, points.Length - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            var toEye = list.Camera.IsOrthographic ? -list.Forward : list.Eye - point.Position;
            var side = Vector3.Cross(forward, toEye);
            side = side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) * (point.Width / 2) : Vector3.Zero;
            var normal = Vector3.Normalize(toEye);
            vertices[i * 2] = new MeshVertex(point.Position - side, normal, new Vector2(point.Along, 0), point.Color);
            vertices[i * 2 + 1] = new MeshVertex(point.Position + side, normal, new Vector2(point.Along, 1), point.Color);
        }

        for (var i = 0; i < points.Length - 1; i++)
        {
            var (corner, at) = (i * 2, i * 6);
            indices[at] = corner;
            indices[at + 1] = corner + 1;
            indices[at + 2] = corner + 3;
            indices[at + 3] = corner;
            indices[at + 4] = corner + 3;
            indices[at + 5] = corner + 2;
        }
    }
}
