using System.Numerics;

namespace Tempolane.Engine;

public enum ShapeKind { Box, Plane, Floor, Sphere, Dome, Cylinder, Cone, Ring, Bar, Star, Gear, Flower, Heart }

/// <summary>Draws a simple shape made by code: what a stage is built of in a readable file.</summary>
public sealed class ShapeRenderer : Renderer
{
    private static readonly Material Default = new("Lit");

    // Equal shapes share a mesh, so that they are drawn together.
    private static readonly Dictionary<(ShapeKind, Vector3, float, int), Mesh> Made = [];

    [FromScene(Optional = true)] public ShapeKind Shape { get; set; }

    /// <summary>
    /// Width, height and length. Round shapes take their width as diameter, a bar its x as length and y as thickness;
    /// stars, gears, flowers and hearts stand upright and are z thick.
    /// </summary>
    [FromScene(Optional = true)] public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Part of the width that is left open at the top of a cone or inside a ring, or that lies within the points, teeth or petals.</summary>
    [FromScene(Optional = true)] public float Inner { get; set; } = 0.8f;

    /// <summary>How many pieces a round shape has around, or how many points, teeth or petals.</summary>
    [FromScene(Optional = true)] public int Pieces { get; set; } = 16;

    public Mesh Mesh
    {
        get
        {
            var key = (Shape, Size, Shape is ShapeKind.Ring or >= ShapeKind.Star or ShapeKind.Cone ? Inner : 0, Pieces);
            if (!Made.TryGetValue(key, out var mesh))
            {
                Made[key] = mesh = Make();
            }

            return mesh;
        }
    }

    protected override Material DefaultMaterial => Default;

    internal override void Prepare(GraphicsDevice device)
    {
        base.Prepare(device);
        Mesh.Buffers(device);
    }

    protected internal override void Collect(DrawList list) =>
        list.Add(Mesh, 0, Used, Transform, Color, new Vector4(0, 0, 1, 1), order: SortingOrder);

    private Mesh Make()
    {
        var name = Shape.ToString();
        var radius = Size.X / 2;
        var pieces = Math.Clamp(Pieces, 3, 256);
        return Shape switch
        {
            ShapeKind.Plane => Shapes.Plane(name, Size.X, Size.Y),
            ShapeKind.Floor => Shapes.Floor(name, Size.X, Size.Z),
            ShapeKind.Sphere => Shapes.Sphere(name, radius, pieces, Math.Max(2, pieces / 2)),
            ShapeKind.Dome => Shapes.Dome(name, radius, pieces, Math.Max(2, pieces / 2)),
            ShapeKind.Cylinder => Shapes.Cylinder(name, radius, radius, Size.Y, pieces),
            ShapeKind.Cone => Shapes.Cylinder(name, radius, radius * Inner, Size.Y, pieces),
            ShapeKind.Ring => Shapes.Ring(name, radius * Inner, radius, pieces),
            ShapeKind.Bar => Shapes.RoundedBar(name, Size.X, Size.Y, pieces),
            ShapeKind.Star => Shapes.Cutout(name, Size, Corners(2, 0, at => at % 2 == 0 ? 1 : Inner)),
            ShapeKind.Gear => Shapes.Cutout(name, Size, Corners(4, 0.15f, at => at % 4 is 0 or 1 ? 1 : Inner)),
            ShapeKind.Flower => Shapes.Cutout(name, Size, Corners(8, 0, at => float.Lerp(Inner, 1, MathF.Sqrt(Math.Abs(MathF.Cos(at * MathF.PI / 8)))))),
            ShapeKind.Heart => Shapes.Cutout(name, Size, Heart()),
            _ => Shapes.Box(name, Size),
        };
    }

    /// <summary>The corners of an outline with so many to a piece, each as far out as the function says.</summary>
    /// <param name="slant">Share of a piece by which a tooth is narrower at its top.</param>
    private Vector2[] Corners(int each, float slant, Func<int, float> reach)
    {
        var corners = new Vector2[Math.Clamp(Pieces, 3, 64) * each];
        for (var at = 0; at < corners.Length; at++)
        {
            var (sin, cos) = MathF.SinCos((at + (at % 4) switch { 0 => slant, 1 => -slant, _ => 0 }) * MathF.Tau / corners.Length);
            corners[at] = new Vector2(sin, cos) * reach(at);
        }

        return corners;
    }

    private static Vector2[] Heart()
    {
        const int Corners = 40;
        var corners = new Vector2[Corners];
        for (var at = 0; at < Corners; at++)
        {
            var turn = at * MathF.Tau / Corners;
            var (sin, cos) = MathF.SinCos(turn);
            corners[at] = new Vector2(sin * sin * sin, (13 * cos - 5 * MathF.Cos(2 * turn) - 2 * MathF.Cos(3 * turn) - MathF.Cos(4 * turn)) / 16);
        }

        return corners;
    }
}
