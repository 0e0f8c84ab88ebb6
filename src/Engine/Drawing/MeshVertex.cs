using System.Numerics;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>A corner of a triangle. The picture's origin is its lower left corner.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex(Vector3 position, Vector3 normal, Vector2 uv, uint color = uint.MaxValue)
{
    internal const int Size = 36;

    public Vector3 Position = position;
    public Vector3 Normal = normal;
    public Vector2 Uv = uv;

    /// <summary>Red in the lowest byte, then green, blue and opacity.</summary>
    public uint Color = color;

    public static uint Pack(Color color) =>
        Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;

    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}

/// <summary>The four bones that move a vertex, and how much each does.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct BoneWeights(Vector4 bones, Vector4 weights)
{
    internal const int Size = 32;

    public Vector4 Bones = bones;
    public Vector4 Weights = weights;
}

/// <summary>A named morph target: an offset for each vertex.</summary>
public sealed record BlendShape(string Name, Vector3[] Moves, Vector3[]? NormalMoves = null);
