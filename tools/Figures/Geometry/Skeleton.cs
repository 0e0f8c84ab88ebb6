namespace Tempolane.Figures;

/// <summary>A bone at rest. None is turned: all share the axes of the figure.</summary>
internal sealed record Bone(string Name, string? Parent, Vector3 At);

/// <summary>The two bones that move a vertex, and the share of the second.</summary>
internal readonly record struct Pull(string First, string Second, float Share)
{
    public static implicit operator Pull(string bone) => new(bone, bone, 0);
}

/// <summary>A chain of bones that swings, by the name of its first bone.</summary>
internal sealed record SwingingChain(string Root, float Limit, bool Hangs);

/// <summary>A bone of a skirt that a leg lifts.</summary>
internal sealed record SkirtBone(string Name, string Leg);

/// <summary>The bones that all heroes share, so that every motion fits every hero, and one hero's swinging chains.</summary>
internal sealed class Skeleton
{
    public const string Hips = "Character_Hips";
    public const float UpperArm = 64;
    public const float Forearm = 60;
    public const float Thigh = 70;
    public const float Shin = 68;

    public Skeleton()
    {
        Bones.AddRange([
            new(Hips, null, P(0, 285)), new("Spine", Hips, P(0, 255)), new("Chest", "Spine", P(0, 200)),
            new("Neck", "Chest", P(0, 128)), new("Head", "Neck", P(0, 96)),
            new("Hem", Hips, P(0, 230)), new("Hem_End", "Hem", P(0, 420)),
        ]);
        foreach (var side in Sides)
        {
            string Named(string bone) => Sided(bone, side);
            Bones.AddRange([
                new(Named("Eye"), "Head", P(42 * side, 24, 60)),
                new(Named("UpperArm"), "Chest", AlongArm(side, 0)),
                new(Named("LowerArm"), Named("UpperArm"), AlongArm(side, UpperArm)),
                new(Named("Hand"), Named("LowerArm"), AlongArm(side, UpperArm + Forearm)),
                new(Named("Item"), Named("Hand"), AlongArm(side, UpperArm + Forearm + 16)),
                new(Named("UpperLeg"), Hips, P(31 * side, 296)),
                new(Named("LowerLeg"), Named("UpperLeg"), P(31 * side, 296 + Thigh)),
                new(Named("Foot"), Named("LowerLeg"), P(31 * side, 296 + Thigh + Shin)),
                new(Named("Toe"), Named("Foot"), P(31 * side, Ground, 24)),
            ]);
        }
    }

    /// <summary>Parents stand before their children.</summary>
    public List<Bone> Bones { get; } = [];

    public List<SwingingChain> Chains { get; } = [];

    public List<SkirtBone> SkirtBones { get; } = [];

    public Bone this[string name] => Bones.Single(bone => bone.Name == name);

    public static string Sided(string bone, int side) => bone + (side > 0 ? "_L" : "_R");

    /// <summary>At rest the arms point outwards and down at 45 degrees.</summary>
    public static Vector3 ArmDirection(int side) => Vector3.Normalize(new Vector3(side, -1, 0));

    public static Vector3 AlongArm(int side, float distance) => P(53 * side, 153) + ArmDirection(side) * distance;

    /// <summary>Adds the bones that turn the front of a skirt about its waist.</summary>
    public void AddSkirt()
    {
        foreach (var side in Sides)
        {
            Bones.Add(new Bone(Sided("Skirt", side), "Hem", P(31 * side, 264, 52)));
            SkirtBones.Add(new SkirtBone(Sided("Skirt", side), Sided("UpperLeg", side)));
        }
    }

    /// <summary>Adds a swinging chain to a bone, and returns the weights for the points along it.</summary>
    /// <param name="hangs">It keeps hanging along the body when the head tilts.</param>
    public Func<Vector3, Pull> AddChain(string name, Vector3[] joints, float limit, bool hangs = false, string parent = "Head")
    {
        string[] names = [parent, .. joints.Select((_, i) => $"{name}_{i}")];
        Bones.AddRange(joints.Select((joint, i) => new Bone(names[i + 1], names[i], joint)));
        Chains.Add(new SwingingChain(names[1], limit, hangs));
        return point =>
        {
            // Each bone takes over from its parent just past its own joint.
            var bone = joints.Length - 2;
            while (bone > 0 && Past(bone, point) < -0.15f)
            {
                bone--;
            }

            return new Pull(names[bone], names[bone + 1], Smooth(-0.15f, 0.6f, Past(bone, point)));
        };

        float Past(int bone, Vector3 point) => Vector3.Dot(point - joints[bone], joints[bone + 1] - joints[bone]) / Vector3.DistanceSquared(joints[bone + 1], joints[bone]);
    }
}
