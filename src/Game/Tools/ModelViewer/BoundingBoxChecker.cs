/*
 * Places a unit cube so that it encloses the target's mesh, measured from its stored vertices and
 * not from the animated pose. Each mesh is measured once, when it first appears on Target.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fits its own object, a translucent unit cube, around a mesh in its rest pose.</summary>
public sealed class BoundingBoxChecker : Component
{
    public Vector3 center;
    public Vector3 extents;
    public Vector3 size;
    private Mesh? _measured;

    public SkinnedMesh? Target { get; set; }

    protected override void OnWake() => Own(Get<MeshRenderer>()!.Mesh = Shapes.Box("Bounds", Vector3.One));

    protected override void OnLateUpdate()
    {
        // Without a live target or any vertices, the box stays where it was.
        if (Target.Alive() is not { Mesh: { Vertices.Length: > 0 } mesh } target || mesh == _measured)
        {
            return;
        }

        // Taken in world space, so the box follows the world's axes. Corners (-1, 0, -1) and (1,
        // 2, 1) give centre (0, 1, 0) and size (2, 2, 2), which is also the scale of a unit cube.
        var points = Array.ConvertAll(mesh.Vertices, vertex => target.Transform.ToWorldPoint(vertex.Position));
        var (low, high) = (points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
        (_measured, center, size, extents) = (mesh, (low + high) / 2, high - low, (high - low) / 2);
        (Transform.Position, Transform.LocalScale) = (center, size);
    }
}
