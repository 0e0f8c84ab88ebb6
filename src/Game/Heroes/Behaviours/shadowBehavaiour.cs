/*
 * Places the shadow halfway between two feet in each late update and, if UseScale is set, sizes it
 * by their distance along X and Z. Without both feet it stays as it was.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A blob shadow between the feet, which stretches with the stride.</summary>
public sealed class shadowBehavaiour : Component
{
    [FromScene(Optional = true)] public Transform? FootA;
    [FromScene(Optional = true)] public Transform? FootB;
    [FromScene(Optional = true)] public bool UseScale = true;
    [FromScene(Optional = true)] public float shadowLengthX = 0.8f;
    [FromScene(Optional = true)] public float shadowLengthZ = 0.4f;
    [FromScene(Optional = true)] public float shadowOffsetX = 0.2f;
    [FromScene(Optional = true)] public float shadowOffsetZ = 0.1f;
    [FromScene(Optional = true)] public float shadowTransOffsetZ;

    public void AttachFootA(Transform foot) => FootA = foot;

    public void AttachFootB(Transform foot) => FootB = foot;

    public void setUseScale(bool useScale) => UseScale = useScale;

    protected override void OnFirstFrame() => OnLateUpdate();

    protected override void OnLateUpdate()
    {
        if (FootA == null || FootB == null)
        {
            return;
        }

        var (middle, stride) = ((FootA.Position + FootB.Position) / 2, Vector3.Abs(FootA.Position - FootB.Position));
        // Only X and Z follow the feet; the shadow keeps its own height, so a jump does not lift
        // it.
        Transform.Position = new Vector3(middle.X, Transform.Position.Y, middle.Z + shadowTransOffsetZ);
        if (UseScale)
        {
            // With the defaults, a stride of 0.6 along X gives 0.6 / 0.8 = 0.75, plus 0.2, so
            // 0.95. The clamp keeps X within 0.7 to 1.2 and Z within 0.6 to 1.1.
            Transform.LocalScale = new Vector3(shadowOffsetX + Math.Clamp(stride.X / shadowLengthX, 0.5f, 1), 1, Math.Clamp(stride.Z / shadowLengthZ, 0.5f, 1) + shadowOffsetZ);
        }
    }
}
