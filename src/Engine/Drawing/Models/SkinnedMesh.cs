using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// Draws a mesh with skinning and blend shapes: faces and figures.
/// The blend shapes are applied only when a weight has changed.
/// </summary>
public sealed class SkinnedMesh : Renderer
{
    private static readonly Material Default = new("Lit");
    private Mesh? _mesh;
    private Mesh? _bent;
    private float[] _weights = [];
    private bool _isStale;
    private ModelSkin? _skin;
    private BonePalette? _palette;

    [FromScene(Optional = true)]
    public Mesh? Mesh
    {
        get => _mesh;
        set
        {
            _mesh = value;
            _bent?.Dispose();
            _bent = null;
            _weights = new float[value?.Shapes.Count ?? 0];
            _isStale = false;
        }
    }

    /// <summary>One material for each part of the mesh. Without one, the renderer's own is used.</summary>
    [FromScene(Optional = true)] public Material[] SharedMaterials { get; set; } = [];

    public int ShapeCount => _weights.Length;

    /// <summary>The objects that move the mesh, in the order of its skin.</summary>
    [FromScene(Optional = true)] public Transform[] Bones { get; set; } = [];

    protected override Material DefaultMaterial => Default;

    /// <summary>How each bone stood when the mesh was bound to it.</summary>
    [FromScene(Optional = true)]
    public ModelSkin? Skin
    {
        get => _skin;
        set
        {
            if (value?.Nodes.Length > BonePalette.MostBones)
            {
                Log.Once(LogLevel.Warning, $"{Name} has {value.Nodes.Length} bones; only {BonePalette.MostBones} move it");
            }

            _skin = value;
            _palette = value == null ? null : new BonePalette(value.Nodes.Length);
        }
    }

    public override void ReplaceMaterial(Material shared, Material own)
    {
        base.ReplaceMaterial(shared, own);
        SharedMaterials = [.. SharedMaterials.Select(material => material == shared ? own : material)];
    }

    internal override void Prepare(GraphicsDevice device)
    {
        _mesh?.Buffers(device);
        foreach (var material in SharedMaterials)
        {
            device.Prepare(material, _mesh);
        }
    }

    public string ShapeName(int index) => _mesh!.Shapes[index].Name;

    /// <summary>-1 when there is no shape of this name.</summary>
    public int FindShape(string name)
    {
        for (var i = 0; i < _weights.Length; i++)
        {
            if (_mesh!.Shapes[i].Name == name)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>The weight of a blend shape, 0 to 100.</summary>
    public float GetWeight(int shape) => (uint)shape < (uint)_weights.Length ? _weights[shape] : 0;

    public void SetWeight(int shape, float weight)
    {
        if ((uint)shape < (uint)_weights.Length && _weights[shape] != weight)
        {
            _weights[shape] = weight;
            _isStale = true;
        }
    }

    protected internal override void Collect(DrawList list)
    {
        if (_mesh == null || !IsInView(list, _mesh))
        {
            return;
        }

        if (_isStale)
        {
            _isStale = false;
            Bend(_mesh);
        }

        var world = Transform.ToWorld;
        if (_palette != null)
        {
            // Bones carry the vertices straight into the world.
            for (var i = 0; i < _palette.Count; i++)
            {
                _palette.Set(i, _skin!.InverseBinds[i] * Bones[i].ToWorld);
            }

            world = Matrix4x4.Identity;
        }

        var mesh = _bent ?? _mesh;
        for (var part = 0; part < mesh.Parts.Count; part++)
        {
            var material = part < SharedMaterials.Length ? SharedMaterials[part] : Used;
            list.Add(mesh, part, material, world, Color, new Vector4(0, 0, 1, 1), null, SortingOrder, Transform, _palette);
        }
    }

    protected override void OnDestroy() => _bent?.Dispose();

    // The bounds travel with the first bone and are generous, because limbs move inside them.
    private bool IsInView(DrawList list, Mesh mesh)
    {
        var world = _skin != null && Bones.Length > 0 ? _skin.InverseBinds[0] * Bones[0].ToWorld : Transform.ToWorld;
        var reach = mesh.Radius + (_skin == null ? mesh.Radius : mesh.Center.Length());
        return list.CanSee(Vector3.Transform(mesh.Center, world), reach * Vector3.TransformNormal(Vector3.One, world).Length() * 0.75f);
    }

    private void Bend(Mesh mesh)
    {
        _bent ??= new Mesh(mesh.Name, [.. mesh.Vertices], mesh.Indices, mesh.Parts) { Weights = mesh.Weights };
        var vertices = _bent.Vertices;
        mesh.Vertices.CopyTo(vertices, 0);
        for (var i = 0; i < _weights.Length; i++)
        {
            var weight = _weights[i] / 100;
            if (weight == 0)
            {
                continue;
            }

            var shape = mesh.Shapes[i];
            for (var v = 0; v < vertices.Length; v++)
            {
                vertices[v].Position += shape.Moves[v] * weight;
            }

            if (shape.NormalMoves is { } normals)
            {
                for (var v = 0; v < vertices.Length; v++)
                {
                    vertices[v].Normal += normals[v] * weight;
                }
            }
        }

        _bent.Changed();
    }
}
