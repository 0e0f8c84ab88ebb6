/*
 * Keeps the vertex array and buffers of one mesh on one device. The constructor creates them,
 * records the vertex layout and uploads bone weights; vertices and indices follow in Refresh,
 * which Mesh.Buffers calls each time it hands these out. Refresh uploads again only when the
 * mesh's version has moved on, so Mesh.Changed must follow edits to the arrays.
 */
using Silk.NET.OpenGL;

namespace Tempolane.Engine;

/// <summary>A mesh as the graphics card holds it.</summary>
internal sealed class MeshBuffers : IDisposable
{
    private readonly Mesh _mesh;
    private readonly uint _vertices, _indices, _weights;
    /// <summary>
    /// Mesh versions start at 0, so -1 makes the first Refresh upload.
    /// </summary>
    private int _version = -1;

    public MeshBuffers(GraphicsDevice device, Mesh mesh)
    {
        Device = device;
        _mesh = mesh;
        var gl = device.Gl;
        VertexArray = gl.GenVertexArray();
        _vertices = gl.GenBuffer();
        _indices = gl.GenBuffer();
        // Must come first: the vertex array records the index buffer and attributes bound after
        // it.
        device.State.BindVertexArray(VertexArray);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        DescribeVertices(gl);
        // Uploaded only here; Refresh leaves the weights alone. Each entry has two groups of four
        // floats, the second starting at byte 16.
        if (mesh.Weights is { } weights)
        {
            _weights = gl.GenBuffer();
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, _weights);
            gl.BufferData<BoneWeights>(BufferTargetARB.ArrayBuffer, weights, BufferUsageARB.StaticDraw);
            Describe(gl, 4, 4, VertexAttribPointerType.Float, false, BoneWeights.Size, 0);
            Describe(gl, 5, 4, VertexAttribPointerType.Float, false, BoneWeights.Size, 16);
        }

        DescribeInstances(gl);
    }

    public GraphicsDevice Device { get; }

    public uint VertexArray { get; }

    public void Refresh()
    {
        if (_version == _mesh.Version)
        {
            return;
        }

        // The first upload is marked static; a mesh that changes later is marked dynamic from then
        // on.
        var usage = _version < 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.DynamicDraw;
        _version = _mesh.Version;
        // Also brings back the index buffer recorded in the constructor, so the index upload below
        // needs no binding of its own.
        Device.State.BindVertexArray(VertexArray);
        Device.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        Device.Gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, _mesh.Vertices, usage);
        Device.Gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, _mesh.Indices, usage);
    }

    public void Dispose()
    {
        Device.Discard(GlTrash.Kind.VertexArray, VertexArray);
        Device.Discard(GlTrash.Kind.Buffer, _vertices);
        Device.Discard(GlTrash.Kind.Buffer, _indices);
        // Still 0 when the mesh has no weights.
        Device.Discard(GlTrash.Kind.Buffer, _weights);
    }

    /// <summary>The fields of <see cref="MeshVertex"/> in the buffer that is bound.</summary>
    internal static void DescribeVertices(GL gl)
    {
        Describe(gl, 0, 3, VertexAttribPointerType.Float, false, MeshVertex.Size, 0);
        Describe(gl, 1, 3, VertexAttribPointerType.Float, false, MeshVertex.Size, 12);
        Describe(gl, 2, 2, VertexAttribPointerType.Float, false, MeshVertex.Size, 24);
        // Four bytes scaled to 0 to 1, so 255 reads as 1. They follow 12 + 12 + 8 = 32 bytes of
        // floats.
        Describe(gl, 3, 4, VertexAttribPointerType.UnsignedByte, true, MeshVertex.Size, 32);
    }

    /// <summary>The fields of <see cref="InstanceData"/>: one set for each copy. Where they lie is told with each drawing.</summary>
    internal static void DescribeInstances(GL gl)
    {
        for (uint i = 6; i <= 10; i++)
        {
            gl.EnableVertexAttribArray(i);
            // Moves on once per copy instead of once per vertex.
            gl.VertexAttribDivisor(i, 1);
        }
    }

    private static unsafe void Describe(GL gl, uint index, int size, VertexAttribPointerType type, bool normalized, int stride, int offset)
    {
        gl.EnableVertexAttribArray(index);
        // With a buffer bound, the pointer argument is a byte offset into it.
        gl.VertexAttribPointer(index, size, type, normalized, (uint)stride, (void*)offset);
    }
}
