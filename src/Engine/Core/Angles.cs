using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Rotations in degrees, applied about Z, then X, then Y, in a left-handed space with +Y up and +Z forward.</summary>
public static class Angles
{
    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    /// <summary>The angles of a rotation, each from 0 up to but not including 360.</summary>
    public static Vector3 FromRotation(Quaternion q)
    {
        var sinX = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float x, y, z;
        if (Math.Abs(sinX) > 0.99999f)
        {
            // Looking straight up or down: turns about Y and Z are one and the same.
            x = MathF.CopySign(MathF.PI / 2, sinX);
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sinX);
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }

        return new Vector3(Wrap(float.RadiansToDegrees(x)), Wrap(float.RadiansToDegrees(y)), Wrap(float.RadiansToDegrees(z)));
    }

    /// <summary>The rotation that turns +Z into a direction, with +Y as near to <paramref name="up"/> as can be.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
        {
            return Quaternion.Identity;
        }

        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up, z);
        x = x.LengthSquared() < 1e-10f ? Vector3.Normalize(Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY, z)) : Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest rotation between two unit directions; none when one of them is zero.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        var rotation = new Quaternion(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to));
        return rotation.LengthSquared() > 1e-10f
            ? Quaternion.Normalize(rotation)
            : new Quaternion(Vector3.Normalize(Vector3.Cross(from, MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY)), 0);
    }

    public static float Wrap(float degrees)
    {
        var wrapped = degrees % 360;
        if (wrapped < 0)
        {
            wrapped += 360;
        }

        // A rounding error must not turn 0 into 359.99997.
        return wrapped >= 359.9999f ? 0 : wrapped;
    }
}
