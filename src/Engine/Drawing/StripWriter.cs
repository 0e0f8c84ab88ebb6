/*
 * Turns each point of a line into two vertices, half the point's width to either side, and joins
 * neighbouring pairs with two triangles. Write reserves room in the draw list first and then fills
 * in vertices and indices, while Direction supplies the unit vectors that it adds up at corners.
 * Nothing is kept between calls, so the points must hold the whole line.
 */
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

        // The ends of a closed line meet at an angle of their own.
        var (last, isClosed) = (points.Length - 1, points.Length > 3 && points[0].Position == points[^1].Position);
        for (var i = 0; i < points.Length; i++)
        {
            ref readonly var point = ref points[i];
            // The ends of a closed line coincide, so their neighbours lie one further in: of five
            // points, point 4 is followed by 1 and point 0 preceded by 3. An open end is its own
            // neighbour, for which Direction adds zero.
            var next = i < last ? i + 1 : isClosed ? 1 : last;
            var previous = i > 0 ? i - 1 : isClosed ? last - 1 : 0;
            var forward = Direction(point.Position, points[next].Position) + Direction(points[previous].Position, point.Position);
            var toEye = list.Camera.IsOrthographic ? -list.Forward : list.Eye - point.Position;
            var side = Vector3.Cross(forward, toEye);
            // Where the line runs straight at the eye or doubles back on itself, the cross product
            // is about zero and normalizing it could give NaN. Both vertices then fall on the
            // point.
            side = side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) * (point.Width / 2) : Vector3.Zero;
            var normal = Vector3.Normalize(toEye);
            vertices[i * 2] = new MeshVertex(point.Position - side, normal, new Vector2(point.Along, 0), point.Color);
            vertices[i * 2 + 1] = new MeshVertex(point.Position + side, normal, new Vector2(point.Along, 1), point.Color);
        }

        for (var i = 0; i < points.Length - 1; i++)
        {
            // Point i owns vertices 2i and 2i + 1, so segment 1 fills indices 6 to 11 with the
            // triangles 2, 3, 5 and 2, 5, 4.
            var (corner, at) = (i * 2, i * 6);
            indices[at] = corner;
            indices[at + 1] = corner + 1;
            indices[at + 2] = corner + 3;
            indices[at + 3] = corner;
            indices[at + 4] = corner + 3;
            indices[at + 5] = corner + 2;
        }
    }

    /// <summary>Of length 1, so that a corner lies between its edges however long they are; zero for a single place.</summary>
    private static Vector3 Direction(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var length = way.Length();
        return length > 1e-9f ? way / length : Vector3.Zero;
    }
}
