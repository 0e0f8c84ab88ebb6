using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Moves an ornament around its parent while it bobs. The numbers 1 to 6 space ornaments evenly around one circle.</summary>
public class EF_LocalCycleManager : Component
{
    /// <summary>Periods in seconds.</summary>
    [FromScene(Optional = true)] public float Txz, Ty1;

    /// <summary>The circle's radius and the height of the bob.</summary>
    [FromScene(Optional = true)] public float Axz, Ay1;
    [FromScene(Optional = true)] public float number;

    protected Vector3 Cycle => new(Axz * MathF.Cos(Angle(number, Txz)), Ay1 * MathF.Sin(Angle(number, Ty1)), Axz * MathF.Sin(Angle(number, Txz)));

    /// <summary>A period of 0 stands still.</summary>
    protected static float Angle(float phase, float period) => MathF.Tau * ((phase - 1) / 6 + (period == 0 ? 0 : (float)(GameTime.Now / period % 1)));

    protected override void OnUpdate() => Transform.LocalPosition = Cycle;
}

/// <summary>The same circle with a second bob on top; the ornament stays upright in the world.</summary>
public sealed class EF_CycleManager : EF_LocalCycleManager
{
    [FromScene(Optional = true)] public float Ty2, Ay2;

    /// <summary>The phase of the second bob, 1 to 6.</summary>
    [FromScene(Optional = true)] public float random;
    [FromScene(Optional = true)] public float AdjustPosY;

    protected override void OnUpdate()
    {
        Transform.LocalPosition = Cycle + Vector3.UnitY * (Ay2 * MathF.Sin(Angle(random, Ty2)) + AdjustPosY);
        Transform.Rotation = Quaternion.Identity;
    }
}

/// <summary>Turns its object towards the main camera, about the vertical axis only.</summary>
public sealed class EF_YAxisBillboard : Component
{
    protected override void OnUpdate()
    {
        var way = (Camera.Main?.Transform.Position ?? Transform.Position) - Transform.Position;
        if (way.X != 0 || way.Z != 0)
        {
            Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z));
        }
    }
}
