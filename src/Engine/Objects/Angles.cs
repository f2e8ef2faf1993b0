/*
 * Converts between angles in degrees and quaternions, and builds a rotation from a direction. The
 * turn about z applies first, then x, then y; FromRotation undoes exactly that order, so the two
 * must change together. A round trip can give other numbers for the same rotation: -90 about y
 * returns as 270.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Rotations as people write them: degrees about x, y and z.</summary>
public static class Angles
{
    private const float Degrees = 180 / MathF.PI;

    public static Quaternion ToRotation(Vector3 euler) =>
        Quaternion.CreateFromYawPitchRoll(euler.Y / Degrees, euler.X / Degrees, euler.Z / Degrees);

    public static Quaternion ToRotation(float x, float y, float z) =>
        ToRotation(new Vector3(x, y, z));

    /// <summary>The angles of a rotation, each from 0 up to 360.</summary>
    public static Vector3 FromRotation(Quaternion q)
    {
        // Sine of the angle about x. Rounding can push it just past 1, where Asin gives NaN; the
        // first branch catches that.
        var sine = 2 * (q.W * q.X - q.Y * q.Z);
        float x,
            y,
            z;
        // Close to straight up or down, y and z turn about the same axis, so only their
        // combination is known. It all goes to y: (90, 30, 10) returns as (90, 20, 0).
        if (MathF.Abs(sine) > 0.99999f)
        {
            x = MathF.CopySign(MathF.PI / 2, sine);
            y = MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            z = 0;
        }
        else
        {
            x = MathF.Asin(sine);
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Turn(x * Degrees), Turn(y * Degrees), Turn(z * Degrees));
    }

    /// <summary>The rotation that turns +z to a direction, upright as far as that allows.</summary>
    public static Quaternion Facing(Vector3 direction, Vector3 up)
    {
        if (direction.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        var forward = Vector3.Normalize(direction);
        var right = Vector3.Cross(up, forward);
        // Here up is zero or parallel to forward; the substitute axis is picked so that it can't
        // be parallel as well.
        if (right.LengthSquared() < 1e-9f)
            right = Vector3.Cross(
                MathF.Abs(forward.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY,
                forward
            );
        right = Vector3.Normalize(right);
        var above = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(
            new Matrix4x4(
                right.X,
                right.Y,
                right.Z,
                0,
                above.X,
                above.Y,
                above.Z,
                0,
                forward.X,
                forward.Y,
                forward.Z,
                0,
                0,
                0,
                0,
                1
            )
        );
    }

    internal static Vector3 Divide(Vector3 value, Vector3 by) =>
        new(
            by.X == 0 ? 0 : value.X / by.X,
            by.Y == 0 ? 0 : value.Y / by.Y,
            by.Z == 0 ? 0 : value.Z / by.Z
        );

    private static float Turn(float degrees)
    {
        var turned = degrees % 360;
        if (turned < 0)
            turned += 360;
        // A tiny negative angle such as -0.000001 plus 360 rounds to 360 itself, which has to
        // become 0.
        return turned >= 360 ? 0 : turned;
    }
}
