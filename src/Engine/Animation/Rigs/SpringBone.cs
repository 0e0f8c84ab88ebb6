using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Lets a chain of bones swing after the animation: hair, ribbons and hems. The chain follows the first children of its object.</summary>
public class SpringBone : Component, IPaced
{
    private const int MostSteps = 6;

    private Joint[] _joints = [];
    private FixedStep _clock;
    private bool _isPlaced;

    /// <summary>Pull towards the rest direction, in 1/s².</summary>
    [FromScene(Optional = true)] public float Stiffness { get; set; } = 110;

    /// <summary>Loss of speed, in 1/s.</summary>
    [FromScene(Optional = true)] public float Damping { get; set; } = 7;

    /// <summary>Degrees that a bone may leave its rest direction.</summary>
    [FromScene(Optional = true)] public float Limit { get; set; } = 25;

    [FromScene(Optional = true)] public float Speed { get; set; } = 1;

    /// <summary>Simulation steps a second.</summary>
    [FromScene(Optional = true)] public int UpdateRate { get; set; } = 60;

    /// <summary>The chain hangs as this bone is turned rather than its parent: long hair stays on the back when the head tilts.</summary>
    [FromScene(Optional = true)] public Transform? HangsWith { get; set; }

    /// <summary>The centre of a ball that the chain stays out of while that object is active; its scale is the radius.</summary>
    [FromScene(Optional = true)] public Transform? Collider { get; set; }

    protected internal override int UpdateOrder => 60;

    protected override void OnWake()
    {
        var joints = new List<Joint>();
        for (var bone = Transform; bone.ChildCount > 0; bone = bone.Children[0])
        {
            joints.Add(new Joint { Bone = bone, Rest = bone.LocalRotation, Axis = bone.Children[0].LocalPosition });
        }

        _joints = [.. joints];
    }

    protected override void OnEnable() => _isPlaced = false;

    protected override void OnDisable()
    {
        foreach (var joint in _joints)
        {
            joint.Bone.LocalRotation = joint.Rest;
        }
    }

    protected internal override void OnLateUpdate()
    {
        var step = 1f / Math.Max(UpdateRate, 15);
        var steps = Math.Min(_clock.Advance(GameTime.Delta * Speed, step), MostSteps);
        for (var i = 0; i < _joints.Length; i++)
        {
            ref var joint = ref _joints[i];
            joint.Bone.LocalRotation = joint.Rest;
            if (i == 0 && HangsWith != null)
            {
                joint.Bone.Rotation = Quaternion.Slerp(joint.Bone.Rotation, HangsWith.Rotation, 0.8f);
            }

            Swing(ref joint, steps, step);
        }

        _isPlaced = true;
    }

    private void Swing(ref Joint joint, int steps, float step)
    {
        var (root, rest) = (joint.Bone.Position, joint.Bone.ToWorldPoint(joint.Axis));
        var length = Vector3.Distance(root, rest);

        // A figure that was put elsewhere starts at rest there.
        if (!_isPlaced || length < 1e-5f || Vector3.Distance(joint.Tip, rest) > length * 6)
        {
            (joint.Tip, joint.Velocity) = (rest, default);
            return;
        }

        for (var i = 0; i < steps; i++)
        {
            var before = joint.Tip;
            var velocity = (joint.Velocity + (rest - before) * Stiffness * step) * MathF.Exp(-Damping * step);
            joint.Tip = Constrain(before + velocity * step, root, rest, length);
            joint.Velocity = (joint.Tip - before) / step;
        }

        var (from, to) = ((rest - root) / length, (Constrain(joint.Tip, root, rest, length) - root) / length);
        joint.Bone.Rotation = Angles.FromTo(from, to) * joint.Bone.Rotation;
    }

    private Vector3 Constrain(Vector3 tip, Vector3 root, Vector3 rest, float length)
    {
        if (Collider is { Object.IsActive: true } ball && tip - ball.Position is var away && away.Length() is > 1e-5f and var distance)
        {
            tip = ball.Position + away * MathF.Max(1, ball.WorldScale.X / distance);
        }

        var reach = length * MathF.Sin(float.DegreesToRadians(Math.Min(Limit, 80)));
        var stray = Vector3.Distance(tip, rest);
        tip = stray > reach ? Vector3.Lerp(rest, tip, reach / stray) : tip;
        return root + Vector3.Normalize(tip - root) * length;
    }

    private struct Joint
    {
        public Transform Bone;
        public Quaternion Rest;
        public Vector3 Axis;
        public Vector3 Tip;
        public Vector3 Velocity;
    }
}
