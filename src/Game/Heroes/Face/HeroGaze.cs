using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Moves the irises, which the face shader paints, as an eye bone is turned.</summary>
public sealed class HeroGaze : Component
{
    private static readonly int Gaze = ShaderProperty.Id("_Gaze");

    [FromScene] private Transform _eye;
    [FromScene] private SkinnedMesh _face;

    /// <summary>After the look-at solver.</summary>
    protected override int UpdateOrder => 70;

    protected override void OnLateUpdate() => _face.SharedMaterials[0].SetVector(Gaze, new Vector4(Vector3.Transform(Vector3.UnitZ, _eye.LocalRotation), 0));
}
