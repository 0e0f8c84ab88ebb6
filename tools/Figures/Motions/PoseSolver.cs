/*
 * Solves a pose into a hip position and one rotation per driven bone, relative to its parent.
 * Solve spreads the body's angles along the spine and neck, then has Reach bend each arm and leg
 * towards its goal. Reach returns both rotations in the space of its goal, so Solve multiplies by
 * the inverse of the parent's rotation.
 */
namespace Tempolane.Figures;

/// <summary>Turns the controls of a pose into bone rotations. Arms and legs reach for the places of hands and feet.</summary>
internal static class PoseSolver
{
    private static readonly Skeleton Rest = new();

    public static (Vector3 Hips, Dictionary<string, Quaternion> Turns) Solve(KeyPose pose)
    {
        var (spin, pelvis) = (Rotation(pose["spin"]), Rotation(pose["pelvis"]));
        // Leaves out the spin: the legs are solved in the unspun figure, and the spin in the hip
        // bone then carries them round.
        var hips = Rest[Skeleton.Hips].At + pose["hips"];
        var turns = new Dictionary<string, Quaternion>
        {
            [Skeleton.Hips] = spin * pelvis,
            ["Spine"] = Rotation(pose["chest"] * 0.5f),
            ["Chest"] = Rotation(pose["chest"] * 0.5f),
            ["Neck"] = Rotation(pose["head"] * 0.35f),
            ["Head"] = Rotation(pose["head"] * 0.65f),
        };
        foreach (var side in Sides)
        {
            var (letter, mirror) = (side > 0 ? "L" : "R", new Vector3(side, 1, 1));
            var arm = Skeleton.ArmDirection(side);
            var hand = pose["hand" + letter];

            // The elbow points backwards while the arm hangs, and downwards as the hand rises.
            var elbow = Vector3.Lerp(new Vector3(0.7f, 0, -1), new Vector3(1, -1, -0.1f), Smooth(-90, -10, hand.Y)) * mirror;
            var (upper, lower) = Reach(hand * mirror, elbow, Skeleton.UpperArm, Skeleton.Forearm, arm, -Vector3.UnitZ);
            var wrist = pose["wrist" + letter] * (MathF.PI / 180);
            turns["UpperArm_" + letter] = upper;
            turns["LowerArm_" + letter] = Quaternion.Inverse(upper) * lower;
            // Mirroring reverses the turns about the arm and about Z, hence the side factor; the
            // middle axis already changes with the arm.
            turns["Hand_" + letter] = Quaternion.CreateFromAxisAngle(arm, wrist.Z * side)
                * Quaternion.CreateFromAxisAngle(Vector3.Cross(arm, Vector3.UnitZ), wrist.X) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, wrist.Y * side);

            var toe = Rotation((pose["toe" + letter] + new Vector3(0, 7, 0)) * new Vector3(1, side, side));
            var joint = hips + Vector3.Transform(Rest["UpperLeg_" + letter].At - Rest[Skeleton.Hips].At, pelvis);
            // Measured from the resting foot, not from the hips, so the feet stay planted when the
            // hips move.
            var ankle = Rest["Foot_" + letter].At + pose["foot" + letter] * mirror;

            // The knee points forwards while the leg stands, and upwards in a high kick.
            var knee = Vector3.Transform(Vector3.UnitZ, Rotation(new Vector3(0, (pose["toe" + letter].Y + 7) * side, 0))) + 2 * Smooth(-40, 0, ankle.Y - joint.Y) * Vector3.UnitY;
            var (thigh, shin) = Reach(ankle - joint, knee, Skeleton.Thigh, Skeleton.Shin, -Vector3.UnitY, Vector3.UnitZ);
            turns["UpperLeg_" + letter] = Quaternion.Inverse(pelvis) * thigh;
            turns["LowerLeg_" + letter] = Quaternion.Inverse(thigh) * shin;
            // Cancels the leg's rotation, so the sole keeps the angle the pose asks for however
            // the knee bends.
            turns["Foot_" + letter] = Quaternion.Inverse(shin) * toe;
        }

        var pivot = Rest[Skeleton.Hips].At;
        return (pivot + Vector3.Transform(pose["hips"], spin) + pose["move"], turns);
    }

    private static Quaternion Rotation(Vector3 degrees) => Turn(degrees.X, degrees.Y, degrees.Z);

    /// <summary>The rotations of two bones that reach from the origin to a goal, with the joint between them towards <paramref name="bend"/>.</summary>
    private static (Quaternion Upper, Quaternion Lower) Reach(Vector3 goal, Vector3 bend, float upper, float lower, Vector3 restDirection, Vector3 restBend)
    {
        // A goal out of reach is approached in its direction only. The limits also keep the
        // division and the square root below valid.
        var distance = Math.Clamp(goal.Length(), 30, upper + lower - 0.05f);
        // The tiny push downwards gives a goal at the origin a direction.
        var direction = Vector3.Normalize(goal + new Vector3(0, -1e-3f, 0));
        var hinge = Vector3.Normalize(Vector3.Cross(direction, bend));
        // Law of cosines: how far along the line to the goal the joint lies. For an arm of 64 and
        // 60 at distance 100 this is 52.48, and the joint stands 36.6 off the line.
        var along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        var joint = direction * along + Vector3.Cross(hinge, direction) * MathF.Sqrt(upper * upper - along * along);
        var fromRest = Quaternion.Inverse(Frame(restDirection, Vector3.Cross(restDirection, restBend)));
        return (Frame(joint, hinge) * fromRest, Frame(direction * distance - joint, hinge) * fromRest);
    }

    private static Quaternion Frame(Vector3 direction, Vector3 hinge) => Quaternion.CreateFromRotationMatrix(Matrix4x4.CreateWorld(default, direction, hinge));
}
