using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lifts a part of a skirt with the leg below it, so that a high knee does not come through the cloth.</summary>
public sealed class SkirtBone : Component
{
    /// <summary>Degrees that the leg swings freely below the cloth.</summary>
    private const float Room = 38;

    /// <summary>Degrees of the cloth for each further one of the leg: it turns about the waist, above the leg's joint.</summary>
    private const float Gain = 1.35f;

    [FromScene] private Transform _leg;

    protected override void OnLateUpdate()
    {
        var leg = Vector3.Transform(-Vector3.UnitY, _leg.LocalRotation);
        var angle = float.RadiansToDegrees(MathF.Acos(Math.Clamp(-leg.Y, -1, 1)));
        Transform.LocalRotation = angle <= Room || leg.Z <= 0 ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(-Vector3.UnitY, leg)), float.DegreesToRadians((angle - Room) * Gain));
    }
}
