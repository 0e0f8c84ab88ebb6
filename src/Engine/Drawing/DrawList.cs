using System.Numerics;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>What one camera sees in one frame. Renderers fill it; consecutive items that are alike are batched.</summary>
public sealed class DrawList
{
    internal struct Item
    {
        public Mesh? Mesh;
        public int Part;
        public Material Material;
        public Texture? Picture;
        public BonePalette? Bones;
        public Transform? Place;
        public int Order;
        public int Depth;
        public int FirstInstance, InstanceCount;
        public int FirstVertex, FirstIndex, IndexCount;
    }

    private readonly List<Item> _items = [];
    private readonly List<int> _solid = [];
    private readonly List<int> _transparent = [];
    private readonly Comparison<int> _bySurface;
    private readonly Comparison<int> _byDistance;
    private readonly Plane[] _sides = new Plane[6];

    internal DrawList()
    {
        _bySurface = CompareSurfaces;
        _byDistance = CompareDistances;
    }

    /// <summary>The camera that looks.</summary>
    public Camera Camera { get; private set; } = null!;

    /// <summary>The camera's axes in the world, for things that face it.</summary>
    public Vector3 Right { get; private set; }

    public Vector3 Up { get; private set; }

    public Vector3 Forward { get; private set; }

    public Vector3 Eye { get; private set; }

    internal List<InstanceData> Instances { get; } = [];

    internal List<MeshVertex> Vertices { get; } = [];

    internal List<int> Indices { get; } = [];

    internal ReadOnlySpan<Item> Items => CollectionsMarshal.AsSpan(_items);

    internal List<int> Solid => _solid;

    internal List<int> Transparent => _transparent;

    /// <summary>An idle list must not keep the scene of its last camera in memory.</summary>
    internal void End()
    {
        Camera = null!;
        _items.Clear();
    }

    internal void Begin(Camera camera)
    {
        Camera = camera;
        var transform = camera.Transform;
        (Right, Up, Forward, Eye) = (transform.Right, transform.Up, transform.Forward, transform.Position);
        _solid.Clear();
        _transparent.Clear();
        Instances.Clear();
        Vertices.Clear();
        Indices.Clear();
        SetSides(camera.ViewProjection);
    }

    /// <summary>Whether a sphere intersects the view frustum.</summary>
    public bool CanSee(Vector3 center, float radius)
    {
        foreach (ref readonly var side in _sides.AsSpan())
        {
            if (Plane.DotCoordinate(side, center) < -radius)
            {
                return false;
            }
        }

        return true;
    }

    public void Add(Mesh mesh, int part, Material material, Transform place, Color color, Vector4 data = default, Texture? picture = null, int order = 0)
    {
        var world = place.ToWorld;
        if (CanSee(Vector3.Transform(mesh.Center, world), mesh.Radius * LongestAxis(world)))
        {
            Add(mesh, part, material, world, color, data, picture, order, place);
        }
    }

    /// <summary>Adds an item without culling.</summary>
    internal void Add(Mesh mesh, int part, Material material, in Matrix4x4 world, Color color, Vector4 data, Texture? picture, int order, Transform? place, BonePalette? bones = null)
    {
        Add(new Item
        {
            Mesh = mesh,
            Part = part,
            Material = material,
            Picture = picture,
            Bones = bones,
            Place = place,
            Order = order,
            Depth = DepthOf(Vector3.Transform(mesh.Center, world)),
            FirstInstance = Instances.Count,
            InstanceCount = 1,
        });
        Instances.Add(new InstanceData(world, color, data));
    }

    /// <summary>Adds many instances. Fill the returned span before anything else is added.</summary>
    public Span<InstanceData> AddMany(Mesh mesh, int part, Material material, int count, Vector3 center, Texture? picture = null, int order = 0, Transform? place = null)
    {
        var first = Instances.Count;
        Add(new Item
        {
            Mesh = mesh,
            Part = part,
            Material = material,
            Picture = picture,
            Place = place,
            Order = order,
            Depth = DepthOf(center),
            FirstInstance = first,
            InstanceCount = count,
        });
        CollectionsMarshal.SetCount(Instances, first + count);
        return CollectionsMarshal.AsSpan(Instances)[first..];
    }

    /// <summary>Adds triangles of this frame alone, in world space. Fill vertices and indices at once; indices count from 0.</summary>
    public void AddTriangles(Material material, int vertices, int indices, Vector3 center, out Span<MeshVertex> toVertices, out Span<int> toIndices, Texture? picture = null, int order = 0, Transform? place = null)
    {
        var (firstVertex, firstIndex) = (Vertices.Count, Indices.Count);
        Add(new Item
        {
            Material = material,
            Picture = picture,
            Place = place,
            Order = order,
            Depth = DepthOf(center),
            FirstInstance = Instances.Count,
            InstanceCount = 1,
            FirstVertex = firstVertex,
            FirstIndex = firstIndex,
            IndexCount = indices,
        });
        Instances.Add(new InstanceData(Matrix4x4.Identity, Color.White, new Vector4(0, 0, 1, 1)));
        CollectionsMarshal.SetCount(Vertices, firstVertex + vertices);
        CollectionsMarshal.SetCount(Indices, firstIndex + indices);
        toVertices = CollectionsMarshal.AsSpan(Vertices)[firstVertex..];
        toIndices = CollectionsMarshal.AsSpan(Indices)[firstIndex..];
    }

    internal void Sort()
    {
        CollectionsMarshal.AsSpan(_solid).Sort(_bySurface);
        CollectionsMarshal.AsSpan(_transparent).Sort(_byDistance);
    }

    internal static float LongestAxis(in Matrix4x4 world)
    {
        var x = world.M11 * world.M11 + world.M12 * world.M12 + world.M13 * world.M13;
        var y = world.M21 * world.M21 + world.M22 * world.M22 + world.M23 * world.M23;
        var z = world.M31 * world.M31 + world.M32 * world.M32 + world.M33 * world.M33;
        return MathF.Sqrt(MathF.Max(x, MathF.Max(y, z)));
    }

    private void Add(in Item item)
    {
        (item.Material.IsTransparent ? _transparent : _solid).Add(_items.Count);
        _items.Add(item);
    }

    /// <summary>Fine steps, so that things in one plane tie in spite of rounding and keep the order of the tree.</summary>
    private int DepthOf(Vector3 point) =>
        (int)((Camera.IsOrthographic ? Vector3.Dot(point - Eye, Forward) : Vector3.Distance(point, Eye)) * 256);

    private int CompareSurfaces(int left, int right)
    {
        var items = Items;
        ref readonly var a = ref items[left];
        ref readonly var b = ref items[right];
        var order = a.Material.Queue.CompareTo(b.Material.Queue);
        order = order != 0 ? order : a.Order.CompareTo(b.Order);
        order = order != 0 ? order : a.Material.Number.CompareTo(b.Material.Number);
        order = order != 0 ? order : (a.Mesh?.Number ?? 0).CompareTo(b.Mesh?.Number ?? 0);
        order = order != 0 ? order : a.Part.CompareTo(b.Part);
        return order != 0 ? order : left.CompareTo(right);
    }

    private int CompareDistances(int left, int right)
    {
        var items = Items;
        ref readonly var a = ref items[left];
        ref readonly var b = ref items[right];
        var order = a.Order.CompareTo(b.Order);
        order = order != 0 ? order : a.Material.Queue.CompareTo(b.Material.Queue);
        order = order != 0 ? order : b.Depth.CompareTo(a.Depth);
        order = order != 0 ? order : TreeOrder.Compare(a.Place, b.Place);
        return order != 0 ? order : left.CompareTo(right);
    }

    private void SetSides(in Matrix4x4 m)
    {
        _sides[0] = new Plane(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41);
        _sides[1] = new Plane(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41);
        _sides[2] = new Plane(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42);
        _sides[3] = new Plane(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42);
        _sides[4] = new Plane(m.M14 + m.M13, m.M24 + m.M23, m.M34 + m.M33, m.M44 + m.M43);
        _sides[5] = new Plane(m.M14 - m.M13, m.M24 - m.M23, m.M34 - m.M33, m.M44 - m.M43);
        foreach (ref var side in _sides.AsSpan())
        {
            side = Plane.Normalize(side);
        }
    }
}
