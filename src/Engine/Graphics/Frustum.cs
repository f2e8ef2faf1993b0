/*
 * Tests boxes against six planes, which the constructor takes from a combined view and projection
 * matrix and Sees asks about one by one through IsBefore.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The six planes of what a camera sees.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 left,
        right,
        bottom,
        top,
        near,
        far;

    public Frustum(in Matrix4x4 m)
    {
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        // Points are row vectors, so each column yields one clip coordinate; -w <= x becomes w + x
        // >= 0. Depth starts at 0, hence z alone.
        left = w + x;
        right = w - x;
        bottom = w + y;
        top = w - y;
        near = z;
        far = w - z;
    }

    /// <summary>What a camera saw when the pass was aimed.</summary>
    public static Frustum Of(Pass pass, Camera camera) =>
        new(camera.CullsBy ?? pass.View * pass.Projection);

    public bool Sees(in Bounds box) =>
        IsBefore(left, box)
        && IsBefore(right, box)
        && IsBefore(bottom, box)
        && IsBefore(top, box)
        && IsBefore(near, box)
        && IsBefore(far, box);

    private static bool IsBefore(Vector4 plane, in Bounds box)
    {
        var normal = new Vector3(plane.X, plane.Y, plane.Z);
        // The second term is the box's reach along the normal, so only a box wholly behind a plane
        // fails.
        return Vector3.Dot(normal, box.Center)
                + Vector3.Dot(Vector3.Abs(normal), box.Extents)
                + plane.W
            >= 0;
    }
}
