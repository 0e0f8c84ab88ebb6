using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Draws one mesh many times in one go: dots of a lane, an audience, stars. The copies stand where their owner puts them, in the world.</summary>
public sealed class InstancedRenderer : Renderer
{
    private static readonly Material Default = new("Lit");
    private InstanceData[] _copies = [];
    private int _count;

    [FromScene(Optional = true)] public Mesh? Mesh { get; set; }

    protected override Material DefaultMaterial => Default;

    /// <summary>How many are drawn. Growing keeps what was written.</summary>
    public int Count
    {
        get => _count;
        set
        {
            if (value > _copies.Length)
            {
                Array.Resize(ref _copies, Math.Max(value, _copies.Length * 2));
            }

            _count = value;
        }
    }

    /// <summary>The copies, to be written in place.</summary>
    public Span<InstanceData> Copies => _copies.AsSpan(0, _count);

    public void Set(int index, in Matrix4x4 world, Color color, Vector4 data = default) => _copies[index] = new InstanceData(world, color, data);

    protected internal override void Collect(DrawList list)
    {
        if (Mesh != null && _count > 0)
        {
            Copies.CopyTo(list.AddMany(Mesh, 0, Used, _count, _copies[0].Position, order: SortingOrder, place: Transform));
        }
    }
}
