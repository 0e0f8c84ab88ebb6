using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Gives the object a mesh of its own that counts as a box of 100 on each side, so that it does not vanish at the edges of the view.</summary>
public sealed class DisableFrustomCulling : Component
{
    private static readonly float Radius = new Vector3(50).Length();

    protected override void OnWake()
    {
        if (Object.Get<MeshRenderer>() is { Mesh: { } mesh } renderer)
        {
            var own = new Mesh(mesh.Name, mesh.Vertices, mesh.Indices, mesh.Parts) { Weights = mesh.Weights, Shapes = mesh.Shapes };
            own.SetBounds(Vector3.Zero, Radius);
            renderer.Mesh = own;
            Own(own);
        }
    }
}
