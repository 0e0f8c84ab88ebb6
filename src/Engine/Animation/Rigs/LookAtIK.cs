using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Turns a head and its eyes towards a target, on top of the animation. The bones look along their +Z.</summary>
public sealed class LookAtIK : Component, IPaced
{
    private const float HeadSpeed = 9;
    private const float EyeSpeed = 24;

    /// <summary>Share of a sideways turn by which the head also tilts.</summary>
    private const float Tilt = -0.16f;

    private static readonly Vector2 HeadLimit = new(32, 70);
    private static readonly Vector2 EyeLimit = new(20, 28);

    private BoneOffset _headOffset;
    private BoneOffset[] _eyeOffsets = [];
    private Vector3 _headAngles;
    private Vector3 _eyeAngles;

    [FromScene] public Transform Head { get; set; }

    [FromScene(Optional = true)] public Transform[] Eyes { get; set; } = [];

    /// <summary>Without one, head and eyes ease back to their animation.</summary>
    [FromScene(Optional = true)] public Transform? Target { get; set; }

    /// <summary>How fast head and eyes follow.</summary>
    [FromScene(Optional = true)] public float Speed { get; set; } = 1;

    /// <summary>Scales all other weights.</summary>
    [FromScene(Optional = true)] public float Weight { get; set; } = 1;

    [FromScene(Optional = true)] public float HeadWeight { get; set; } = 0.6f;

    /// <summary>The head's nod and turn.</summary>
    [FromScene(Optional = true)] public float HeadWeightXY { get; set; } = 1;

    /// <summary>The head's tilt into a turn.</summary>
    [FromScene(Optional = true)] public float HeadWeightZ { get; set; } = 1;

    [FromScene(Optional = true)] public float EyesWeight { get; set; } = 1;

    /// <summary>How far the eyes roll against the head's tilt to stay level.</summary>
    [FromScene(Optional = true)] public float EyesWeightZ { get; set; }

    protected internal override int UpdateOrder => 50;

    protected internal override void OnFirstFrame() => _eyeOffsets = new BoneOffset[Eyes.Length];

    protected internal override void OnLateUpdate()
    {
        _headOffset.Restore(Head);
        var head = AnglesToTarget(HeadLimit) * HeadWeight;
        _headAngles = Approach(_headAngles, new Vector3(head * HeadWeightXY, head.Y * Tilt * HeadWeightZ), HeadSpeed);
        _headOffset.Turn(Head, Angles.ToRotation(_headAngles));

        _eyeAngles = Approach(_eyeAngles, new Vector3(AnglesToTarget(EyeLimit) * EyesWeight, -_headAngles.Z * EyesWeightZ), EyeSpeed);
        for (var i = 0; i < _eyeOffsets.Length; i++)
        {
            _eyeOffsets[i].Restore(Eyes[i]);
            _eyeOffsets[i].Turn(Eyes[i], Angles.ToRotation(_eyeAngles));
        }
    }

    private Vector3 Approach(Vector3 now, Vector3 goal, float speed) => Vector3.Lerp(goal, now, MathF.Exp(-speed * Speed * GameTime.Delta));

    /// <summary>Pitch and yaw from the head's present direction, weighted. A target behind the figure is let go.</summary>
    private Vector2 AnglesToTarget(Vector2 limit)
    {
        if (!Target.IsAlive())
        {
            return default;
        }

        var from = Eyes.Length > 0 ? (Eyes[0].Position + Eyes[^1].Position) / 2 : Head.Position;
        var to = Vector3.Transform(Target.Position - from, Quaternion.Conjugate(Head.Rotation));
        var angles = new Vector2(-MathF.Atan2(to.Y, float.Hypot(to.X, to.Z)), MathF.Atan2(to.X, to.Z)) * (180 / MathF.PI);
        var interest = Math.Clamp((140 - MathF.Abs(angles.Y)) / 40, 0, 1);
        return Vector2.Clamp(angles, -limit, limit) * Weight * interest;
    }
}
