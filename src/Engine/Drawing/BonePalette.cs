using System.Numerics;

namespace Tempolane.Engine;

/// <summary>The bones of one figure in its current pose: three rows of a matrix each, as the shaders read them.</summary>
internal sealed class BonePalette(int bones)
{
    public const uint Binding = 1;
    public const int MostBones = 96;

    public readonly Vector4[] Rows = new Vector4[MostBones * 3];

    public int Count { get; } = Math.Min(bones, MostBones);

    public void Set(int bone, in Matrix4x4 matrix)
    {
        if (bone < MostBones)
        {
            InstanceData.ToRows(matrix, out Rows[bone * 3], out Rows[bone * 3 + 1], out Rows[bone * 3 + 2]);
        }
    }
}
