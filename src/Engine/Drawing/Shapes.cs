using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Meshes made by code, so that a stage can be built from readable files.</summary>
public static class Shapes
{
    /// <summary>One unit wide and high around the origin, facing the viewer who looks along +Z.</summary>
    public static Mesh Quad { get; } = Plane("Quad", 1, 1);

    /// <summary>An upright rectangle, its front towards -Z.</summary>
    public static Mesh Plane(string name, float width, float height, int columns = 1, int rows = 1)
    {
        var builder = new MeshBuilder();
        builder.Grid(columns, rows, (x, y) => new MeshVertex(new Vector3((x - 0.5f) * width, (y - 0.5f) * height, 0), -Vector3.UnitZ, new Vector2(x, y)));
        return builder.Build(name);
    }

    /// <summary>A rectangle on the ground, its front upwards.</summary>
    public static Mesh Floor(string name, float width, float length, int columns = 1, int rows = 1)
    {
        var builder = new MeshBuilder();
        builder.Grid(columns, rows, (x, y) => new MeshVertex(new Vector3((x - 0.5f) * width, 0, (y - 0.5f) * length), Vector3.UnitY, new Vector2(x, y)));
        return builder.Build(name);
    }

    public static Mesh Box(string name, Vector3 size)
    {
        var builder = new MeshBuilder();
        ReadOnlySpan<(Vector3 Right, Vector3 Up)> sides =
        [
            (Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitX, Vector3.UnitY), (Vector3.UnitZ, Vector3.UnitY),
            (-Vector3.UnitZ, Vector3.UnitY), (Vector3.UnitX, Vector3.UnitZ), (Vector3.UnitX, -Vector3.UnitZ),
        ];
        foreach (var (right, up) in sides)
        {
            var normal = Vector3.Cross(up, right);
            builder.Grid(1, 1, (x, y) => new MeshVertex((normal + right * (2 * x - 1) + up * (2 * y - 1)) * size / 2, normal, new Vector2(x, y)));
        }

        return builder.Build(name);
    }

    public static Mesh Sphere(string name, float radius, int around = 16, int rings = 8)
    {
        var builder = new MeshBuilder();
        builder.Grid(around, rings, (x, y) =>
        {
            var normal = OnBall(x, y);
            return new MeshVertex(normal * radius, normal, new Vector2(x, y));
        });
        return builder.Build(name);
    }

    /// <summary>The inside of a sphere, for a sky.</summary>
    public static Mesh Dome(string name, float radius, int around = 16, int rings = 8)
    {
        var builder = new MeshBuilder();
        builder.Grid(around, rings, (x, y) =>
        {
            var normal = OnBall(1 - x, y);
            return new MeshVertex(normal * radius, -normal, new Vector2(x, y));
        });
        return builder.Build(name);
    }

    /// <summary>An upright cylinder; a cone when one radius is 0. Open without caps.</summary>
    public static Mesh Cylinder(string name, float bottom, float top, float height, int around = 24, bool caps = true)
    {
        var builder = new MeshBuilder();
        builder.Grid(around, 1, (x, y) =>
        {
            var side = Around(x);
            var normal = Vector3.Normalize(side + Vector3.UnitY * ((bottom - top) / Math.Max(height, 1e-4f)));
            return new MeshVertex(side * float.Lerp(bottom, top, y) + Vector3.UnitY * ((y - 0.5f) * height), normal, new Vector2(x, y));
        });
        if (caps)
        {
            Cap(top, height / 2, up: true);
            Cap(bottom, -height / 2, up: false);
        }

        return builder.Build(name);

        void Cap(float radius, float y, bool up)
        {
            if (radius <= 0)
            {
                return;
            }

            builder.Grid(around, 1, (x, r) =>
            {
                var side = Around(up ? x : 1 - x) * (1 - r);
                return new MeshVertex(side * radius + Vector3.UnitY * y, up ? Vector3.UnitY : -Vector3.UnitY, new Vector2(side.X, side.Z) / 2 + new Vector2(0.5f));
            });
        }
    }

    /// <summary>A flat ring that faces the viewer, for halos and markers.</summary>
    public static Mesh Ring(string name, float inner, float outer, int around = 48)
    {
        var builder = new MeshBuilder();
        builder.Grid(around, 1, (x, y) =>
        {
            var (sin, cos) = MathF.SinCos(-x * MathF.Tau);
            return new MeshVertex(new Vector3(sin, cos, 0) * float.Lerp(outer, inner, y), -Vector3.UnitZ, new Vector2(x, y));
        });
        return builder.Build(name);
    }

    /// <summary>A bar along X with round ends and a soft upper edge: rails, light tubes, keys of a stage.</summary>
    public static Mesh RoundedBar(string name, float length, float thickness, int around = 16)
    {
        var radius = thickness / 2;
        var half = Math.Max(0, length / 2 - radius);
        var builder = new MeshBuilder();
        var rings = around / 4 * 2 + 2;
        builder.Grid(around, rings - 1, (x, y) =>
        {
            // The rings of a sphere, with the middle pulled apart.
            var ring = (int)MathF.Round(y * (rings - 1));
            var left = ring < rings / 2;
            var turn = (left ? ring : ring - 1) / (float)(rings - 2) * MathF.PI;
            var (sin, cos) = MathF.SinCos(turn);
            var side = Around(x);
            var normal = new Vector3(-cos, side.X * sin, -side.Z * sin);
            return new MeshVertex(normal * radius + Vector3.UnitX * (left ? -half : half), normal, new Vector2(y, x));
        });
        return builder.Build(name);
    }

    /// <summary>A flat piece, cut along an outline that can be seen whole from its middle. The outline runs clockwise within a circle of radius 1.</summary>
    public static Mesh Cutout(string name, Vector3 size, ReadOnlySpan<Vector2> outline)
    {
        var corners = outline.ToArray();
        var builder = new MeshBuilder();
        Face(-1);
        Face(1);
        for (var at = 0; at < corners.Length; at++)
        {
            var (from, to) = (Place(corners[at], 1), Place(corners[(at + 1) % corners.Length], 1));
            var normal = Vector3.Normalize(new Vector3(from.Y - to.Y, to.X - from.X, 0));
            builder.Grid(1, 1, (x, y) => new MeshVertex(Vector3.Lerp(from, to, x) with { Z = size.Z * (0.5f - y) }, normal, new Vector2(x, y)));
        }

        return builder.Build(name);

        Vector3 Place(Vector2 corner, float side) => new(corner.X * size.X / 2, corner.Y * size.Y / 2, side * size.Z / 2);

        void Face(int side) => builder.Grid(corners.Length, 1, (x, y) =>
        {
            var at = (int)MathF.Round(x * corners.Length);
            var corner = corners[(side < 0 ? at : corners.Length - at) % corners.Length] * (1 - y);
            return new MeshVertex(Place(corner, side), Vector3.UnitZ * side, corner / 2 + new Vector2(0.5f));
        });
    }

    private static Vector3 Around(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector3(cos, 0, sin);
    }

    private static Vector3 OnBall(float turn, float height)
    {
        var (sin, cos) = MathF.SinCos((height - 0.5f) * MathF.PI);
        return Around(turn) * cos + Vector3.UnitY * sin;
    }
}
