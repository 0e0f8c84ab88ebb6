using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Triangles. Their front is where the corners run clockwise. A mesh can have several parts, each drawn with a material of its own.</summary>
public sealed class Mesh : IDisposable
{
    private static int _count;
    private MeshBuffers? _buffers;

    public Mesh(string name, MeshVertex[] vertices, int[] indices, IReadOnlyList<Range>? parts = null)
    {
        Name = name;
        Number = Interlocked.Increment(ref _count);
        Parts = parts ?? [Range.All];
        Vertices = vertices;
        Indices = indices;
        Measure();
    }

    public string Name { get; }

    public MeshVertex[] Vertices { get; private set; }

    public int[] Indices { get; private set; }

    /// <summary>The range of indices of each part.</summary>
    public IReadOnlyList<Range> Parts { get; private set; }

    /// <summary>One entry a vertex when the mesh is moved by bones.</summary>
    public BoneWeights[]? Weights { get; init; }

    public IReadOnlyList<BlendShape> Shapes { get; init; } = [];

    /// <summary>The bounding sphere, in the mesh's own space.</summary>
    public Vector3 Center { get; private set; }

    public float Radius { get; private set; }

    internal int Number { get; }

    internal int Version { get; private set; }

    /// <summary>Overrides the bounds until the arrays change: for meshes that a shader displaces.</summary>
    public void SetBounds(Vector3 center, float radius)
    {
        Center = center;
        Radius = radius;
    }

    /// <summary>Marks the arrays as modified.</summary>
    public void Changed()
    {
        Version++;
        Measure();
    }

    public void Dispose()
    {
        _buffers?.Dispose();
        _buffers = null;
    }

    internal MeshBuffers Buffers(GraphicsDevice device)
    {
        if (_buffers?.Device != device)
        {
            _buffers = new MeshBuffers(device, this);
        }

        _buffers.Refresh();
        return _buffers;
    }

    private void Measure()
    {
        if (Vertices.Length == 0)
        {
            return;
        }

        var low = Vertices[0].Position;
        var high = low;
        foreach (ref readonly var vertex in Vertices.AsSpan())
        {
            low = Vector3.Min(low, vertex.Position);
            high = Vector3.Max(high, vertex.Position);
        }

        Center = (low + high) / 2;
        Radius = (high - low).Length() / 2;
    }
}
