using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>Directions and distances over the sea, as everything that moves in a fight measures them.</summary>
public static class Course
{
    private const float Degrees = 180 / MathF.PI;

    /// <summary>The direction with length 1; none for a way of no length.</summary>
    public static Vector3 Unit(Vector3 way)
    {
        var length = way.Length();
        return length < 1e-5f ? Vector3.Zero : way / length;
    }

    /// <summary>The distance that a chart shows, whatever the heights.</summary>
    public static float Flat(Vector3 a, Vector3 b)
    {
        float x = a.X - b.X,
            z = a.Z - b.Z;
        return MathF.Sqrt(x * x + z * z);
    }

    /// <summary>The heading of a way in degrees, from +z toward +x.</summary>
    public static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Degrees;

    public static float Heading(Quaternion rotation) =>
        Heading(Vector3.Transform(Vector3.UnitZ, rotation));

    /// <summary>A turn about the vertical axis.</summary>
    public static Quaternion Turn(float degrees) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees / Degrees);

    public static Vector3 Turn(Vector3 way, float degrees) => Vector3.Transform(way, Turn(degrees));

    /// <summary>How far to turn from one heading to another, the shorter way: from -180 to 180.</summary>
    public static float Between(float from, float to)
    {
        var angle = to - from;
        return angle - 360 * MathF.Round(angle / 360);
    }

    /// <summary>The angle between two directions in whole degrees, cut off.</summary>
    public static int WholeAngle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f
            ? 0
            : (int)(MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * Degrees);
    }

    /// <summary>The rotation that looks along a way, or the one before when the way has no length.</summary>
    public static Quaternion Facing(Vector3 way, Quaternion before) =>
        way.LengthSquared() < 1e-12f ? before : Angles.Facing(way, Vector3.UnitY);
}
