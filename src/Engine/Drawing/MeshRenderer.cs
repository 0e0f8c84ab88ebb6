using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Draws a mesh where its object stands.</summary>
public sealed class MeshRenderer : Renderer
{
    private static readonly Material Default = new("Lit");
    [FromScene(Optional = true)] private Material?[] _partMaterials = [];

    [FromScene(Optional = true)] public Mesh? Mesh { get; set; }

    /// <summary>Numbers that the shader reads for this renderer alone, without a material of its own.</summary>
    public Vector4 Data { get; set; } = new(0, 0, 1, 1);

    protected override Material DefaultMaterial => Default;

    /// <summary>A material for one part of the mesh; the others use the renderer's.</summary>
    public void SetPartMaterial(int part, Material? material)
    {
        if (part >= _partMaterials.Length)
        {
            Array.Resize(ref _partMaterials, part + 1);
        }

        _partMaterials[part] = material;
    }

    public override void ReplaceMaterial(Material shared, Material own)
    {
        base.ReplaceMaterial(shared, own);
        _partMaterials = [.. _partMaterials.Select(material => material == shared ? own : material)];
    }

    internal override void Prepare(GraphicsDevice device)
    {
        base.Prepare(device);
        Mesh?.Buffers(device);
        foreach (var material in _partMaterials)
        {
            if (material != null)
            {
                device.Prepare(material);
            }
        }
    }

    protected internal override void Collect(DrawList list)
    {
        if (Mesh is not { } mesh)
        {
            return;
        }

        for (var part = 0; part < mesh.Parts.Count; part++)
        {
            var material = part < _partMaterials.Length && _partMaterials[part] is { } own ? own : Used;
            list.Add(mesh, part, material, Transform, Color, Data, order: SortingOrder);
        }
    }
}
