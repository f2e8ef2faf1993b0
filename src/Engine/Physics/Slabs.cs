using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The test of a ray against a box along the axes.</summary>
internal static class Slabs
{
    private const float Still = 1e-20f;

    /// <summary>How far a ray goes for a unit along each axis; finite, so that rays within a side's plane need no case of their own.</summary>
    public static Vector3 Pace(Vector3 direction) =>
        new(Pace(direction.X), Pace(direction.Y), Pace(direction.Z));

    /// <summary>The distances at which the ray enters and leaves; it misses when it would leave before it enters.</summary>
    public static (float Enter, float Leave) Cross(
        Vector3 min,
        Vector3 max,
        Vector3 origin,
        Vector3 pace
    )
    {
        var a = (min - origin) * pace;
        var b = (max - origin) * pace;
        Vector3 near = Vector3.MinNative(a, b),
            far = Vector3.MaxNative(a, b);
        return (
            MathF.Max(near.X, MathF.Max(near.Y, near.Z)),
            MathF.Min(far.X, MathF.Min(far.Y, far.Z))
        );
    }

    private static float Pace(float step) =>
        1 / (MathF.Abs(step) < Still ? MathF.CopySign(Still, step) : step);
}
