using System.Numerics;

namespace Saltmere.Core.Util;

/// <summary>Tells whether a point on the screen is far from another.</summary>
public static class MathUtil
{
    /// <summary>The centre of the view, in viewport units.</summary>
    public static readonly Vector2 viewCenterPoint = new(0.5f, 0.5f);

    public static bool compareDis(float v1, float v2, float max) => MathF.Abs(v1 - v2) > max;

    /// <summary>Compares x and y only; z is the depth.</summary>
    public static bool isFarway(Vector3 p1, Vector3 p2, float distMax) =>
        compareDis(p1.X, p2.X, distMax) || compareDis(p1.Y, p2.Y, distMax);
}
