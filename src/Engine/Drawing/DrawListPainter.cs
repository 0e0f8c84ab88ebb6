/*
 * Merges neighbouring items of a draw list that look alike into instanced draws and replays them.
 * Prepare fills the instance buffer and both batch lists, which DrawSolid and DrawTransparent then
 * walk; SetFrame must also have attached the uniform buffers by then. Solid and transparent
 * batches point into the same instance buffer. Reading GraphicsDevice.State takes the context back
 * from Skia, so it comes before the buffer uploads here.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Tempolane.Engine;

/// <summary>A camera's draw list together with its painter.</summary>
internal sealed record DrawPass(DrawList List, DrawListPainter Painter);

/// <summary>Turns a <see cref="DrawList"/> into as few OpenGL calls as its order allows.</summary>
internal sealed class DrawListPainter
{
    /// <summary>
    /// Item is the index of the first merged item, which supplies mesh, material and picture for
    /// the whole batch. FirstInstance counts within _sorted, where transparent instances follow the
    /// solid ones.
    /// </summary>
    private struct Batch
    {
        public int Item;
        public int FirstInstance, InstanceCount;
    }

    private readonly GraphicsDevice _device;
    private readonly GL _gl;
    private readonly uint _instances, _frame, _bones;
    private readonly uint _looseArray, _looseVertices, _looseIndices;
    private readonly List<InstanceData> _sorted = [];
    private readonly List<Batch> _solid = [];
    private readonly List<Batch> _transparent = [];

    public DrawListPainter(GraphicsDevice device)
    {
        _device = device;
        _gl = device.Gl;
        _instances = _gl.GenBuffer();
        _frame = _gl.GenBuffer();
        _bones = _gl.GenBuffer();
        _looseVertices = _gl.GenBuffer();
        _looseIndices = _gl.GenBuffer();
        _looseArray = _gl.GenVertexArray();
        device.State.BindVertexArray(_looseArray);
        // A vertex array records the element buffer that is bound while it is active, so
        // _looseArray has to be bound before this.
        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _looseIndices);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _looseVertices);
        MeshBuffers.DescribeVertices(_gl);
        MeshBuffers.DescribeInstances(_gl);
    }

    /// <summary>Sends everything of the list to the graphics card.</summary>
    public void Prepare(DrawList list)
    {
        list.Sort();
        _sorted.Clear();
        Gather(list, list.Solid, _solid);
        Gather(list, list.Transparent, _transparent);
        // Read only for its effect: the getter flushes Skia and hands the context back, which the
        // direct OpenGL calls in Stream need.
        _ = _device.State;
        Stream(BufferTargetARB.ArrayBuffer, _instances, CollectionsMarshal.AsSpan(_sorted));
        if (list.Vertices.Count > 0)
        {
            // Binding an element buffer alters the bound vertex array, so without this line the
            // loose indices would replace those of whichever mesh was bound last.
            _device.State.BindVertexArray(_looseArray);
            Stream(BufferTargetARB.ArrayBuffer, _looseVertices, CollectionsMarshal.AsSpan(list.Vertices));
            Stream(BufferTargetARB.ElementArrayBuffer, _looseIndices, CollectionsMarshal.AsSpan(list.Indices));
        }
    }

    public void SetFrame(in FrameBlock frame)
    {
        _ = _device.State;
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _frame);
        // The size is 336 bytes: two matrices of 64 and 13 vectors of 16, with no padding between
        // them.
        _gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)Marshal.SizeOf<FrameBlock>(), in frame, BufferUsageARB.StreamDraw);
        _gl.BindBufferBase(BufferTargetARB.UniformBuffer, FrameBlock.Binding, _frame);
        // Attaches the buffer only; SetBones later replaces its contents without attaching it
        // again.
        _gl.BindBufferBase(BufferTargetARB.UniformBuffer, BonePalette.Binding, _bones);
    }

    public void DrawSolid(DrawList list) => Draw(list, _solid);

    public void DrawTransparent(DrawList list) => Draw(list, _transparent);

    /// <summary>Draws one mesh outside any list, for whole pictures.</summary>
    public void DrawOne(Mesh mesh, Material material, Texture? picture, bool isSkinned = false)
    {
        // This single instance overwrites the shared instance buffer, so a list prepared earlier
        // needs Prepare again before it is drawn.
        var instance = new InstanceData(Matrix4x4.Identity, Color.White, new Vector4(0, 0, 1, 1));
        _ = _device.State;
        Stream(BufferTargetARB.ArrayBuffer, _instances, new ReadOnlySpan<InstanceData>(in instance));
        if (isSkinned)
        {
            SetBones(new BonePalette(0));
        }

        if (Use(material, picture, isSkinned))
        {
            _device.State.BindVertexArray(mesh.Buffers(_device).VertexArray);
            PointToInstances(0);
            DrawIndices(0, mesh.Indices.Length, 1, 0);
        }
    }

    private void Gather(DrawList list, List<int> order, List<Batch> batches)
    {
        batches.Clear();
        var items = list.Items;
        var instances = CollectionsMarshal.AsSpan(list.Instances);
        foreach (var index in order)
        {
            ref readonly var item = ref items[index];
            var first = _sorted.Count;
            // Copying in drawing order makes the instances of neighbouring items contiguous, so
            // that one range can cover a merged batch.
            _sorted.AddRange(instances.Slice(item.FirstInstance, item.InstanceCount));
            if (batches.Count > 0 && AreAlike(in items[batches[^1].Item], in item))
            {
                // Batch is a struct, so the count is raised through a span rather than on a copy.
                // Items with 3 and 2 instances, gathered first, become one batch with
                // FirstInstance 0 and InstanceCount 5.
                CollectionsMarshal.AsSpan(batches)[^1].InstanceCount += item.InstanceCount;
            }
            else
            {
                batches.Add(new Batch { Item = index, FirstInstance = first, InstanceCount = item.InstanceCount });
            }
        }
    }

    /// <summary>
    /// Loose geometry (no mesh) has its own index range, and a skinned item needs its own bones in
    /// the shared buffer, so neither is ever merged.
    /// </summary>
    private static bool AreAlike(in DrawList.Item a, in DrawList.Item b) =>
        a.Mesh != null && a.Mesh == b.Mesh && a.Part == b.Part && a.Material == b.Material && a.Picture == b.Picture && a.Bones == null && b.Bones == null;

    /// <summary>
    /// Batches hold indices into list.Items, so the list must be unchanged since Prepare.
    /// </summary>
    private void Draw(DrawList list, List<Batch> batches)
    {
        var items = list.Items;
        foreach (var batch in batches)
        {
            ref readonly var item = ref items[batch.Item];
            if (batch.InstanceCount == 0 || !Use(item.Material, item.Picture, item.Bones != null))
            {
                continue;
            }

            if (item.Bones is { } bones)
            {
                SetBones(bones);
            }

            if (item.Mesh is { } mesh)
            {
                // The part is resolved against the mesh's index count: 6..12 gives start 6 and
                // count 6.
                var (start, count) = mesh.Parts[item.Part].GetOffsetAndLength(mesh.Indices.Length);
                _device.State.BindVertexArray(mesh.Buffers(_device).VertexArray);
                PointToInstances(batch.FirstInstance);
                DrawIndices(start, count, batch.InstanceCount, 0);
            }
            else
            {
                _device.State.BindVertexArray(_looseArray);
                PointToInstances(batch.FirstInstance);
                // Loose indices count from the item's own first vertex, which is therefore passed
                // as base vertex. The geometry is drawn once, whatever the batch's instance count.
                DrawIndices(item.FirstIndex, item.IndexCount, 1, item.FirstVertex);
            }
        }
    }

    /// <summary>
    /// Returns false when the shader yields no program; callers then skip the draw, and the state
    /// stays as it was.
    /// </summary>
    private bool Use(Material material, Texture? picture, bool skinned)
    {
        if (material.Shader.Program(_device, skinned, material) is not { } program)
        {
            return false;
        }

        program.Use(material, picture);
        _device.State.Set(material.Blend, material.Cull, material.DepthTest, material.DepthWrite);
        return true;
    }

    private void SetBones(BonePalette bones)
    {
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _bones);
        _gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, bones.Rows, BufferUsageARB.StreamDraw);
    }

    /// <summary>
    /// The draw call takes no first instance, so the attribute pointers are moved instead. They are
    /// stored in the bound vertex array, which must therefore be bound before. Attributes 6 to 10
    /// take four floats each, at bytes 0, 16, 32, 48 and 64 of an instance.
    /// </summary>
    private unsafe void PointToInstances(int first)
    {
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _instances);
        var offset = (nint)first * InstanceData.Size;
        for (uint i = 0; i < 5; i++)
        {
            _gl.VertexAttribPointer(6 + i, 4, VertexAttribPointerType.Float, false, InstanceData.Size, (void*)(offset + (nint)i * 16));
        }
    }

    /// <summary>
    /// OpenGL wants the start in bytes, and an index has four: first = 6 becomes offset 24.
    /// </summary>
    private unsafe void DrawIndices(int first, int count, int instances, int baseVertex) =>
        _gl.DrawElementsInstancedBaseVertex(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)((nint)first * 4), (uint)instances, baseVertex);

    private void Stream<T>(BufferTargetARB target, uint buffer, ReadOnlySpan<T> data) where T : unmanaged
    {
        // Empty data leaves the buffer's old contents in place.
        if (data.Length > 0)
        {
            _gl.BindBuffer(target, buffer);
            _gl.BufferData(target, data, BufferUsageARB.StreamDraw);
        }
    }
}
