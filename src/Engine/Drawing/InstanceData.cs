using System.Numerics;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>One copy of a mesh: where it stands, its colour, and four numbers that its shader may read.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct InstanceData
{
    internal const int Size = 80;

    private Vector4 _row0, _row1, _row2;

    /// <summary>Colour that the material's is multiplied with, not premultiplied.</summary>
    public Vector4 Color;

    /// <summary>Free for the shader; sprites keep their part of the picture here.</summary>
    public Vector4 Data;

    public InstanceData(in Matrix4x4 world, Color color, Vector4 data = default)
    {
        ToRows(world, out _row0, out _row1, out _row2);
        Color = color.ToVector();
        Data = data;
    }

    /// <summary>A copy spanned by three axes, for flat things that face the camera.</summary>
    public InstanceData(Vector3 x, Vector3 y, Vector3 z, Vector3 position, Vector4 color, Vector4 data)
    {
        _row0 = new Vector4(x.X, y.X, z.X, position.X);
        _row1 = new Vector4(x.Y, y.Y, z.Y, position.Y);
        _row2 = new Vector4(x.Z, y.Z, z.Z, position.Z);
        Color = color;
        Data = data;
    }

    public readonly Vector3 Position => new(_row0.W, _row1.W, _row2.W);

    internal static void ToRows(in Matrix4x4 world, out Vector4 row0, out Vector4 row1, out Vector4 row2)
    {
        row0 = new Vector4(world.M11, world.M21, world.M31, world.M41);
        row1 = new Vector4(world.M12, world.M22, world.M32, world.M42);
        row2 = new Vector4(world.M13, world.M23, world.M33, world.M43);
    }
}
