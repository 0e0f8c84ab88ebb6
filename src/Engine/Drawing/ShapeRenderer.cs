using System.Numerics;

namespace Tempolane.Engine;

public enum ShapeKind { Box, Plane, Floor, Sphere, Dome, Cylinder, Cone, Ring, Bar }

/// <summary>Draws a simple shape made by code: what a stage is built of in a readable file.</summary>
public sealed class ShapeRenderer : Renderer
{
    private static readonly Material Default = new("Lit");

    // Equal shapes share a mesh, so that they are drawn together.
    private static readonly Dictionary<(ShapeKind, Vector3, float, int), Mesh> Made = [];

    [FromScene(Optional = true)] public ShapeKind Shape { get; set; }

    /// <summary>Width, height and length. Round shapes take their width as diameter, a bar its x as length and y as thickness.</summary>
    [FromScene(Optional = true)] public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Part of the width that is left open at the top of a cone or inside a ring.</summary>
    [FromScene(Optional = true)] public float Inner { get; set; } = 0.8f;

    /// <summary>How many pieces a round shape has around.</summary>
    [FromScene(Optional = true)] public int Pieces { get; set; } = 16;

    public Mesh Mesh
    {
        get
        {
            var key = (Shape, Size, Shape is ShapeKind.Ring or ShapeKind.Cone ? Inner : 0, Pieces);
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
            _ => Shapes.Box(name, Size),
        };
    }
}
