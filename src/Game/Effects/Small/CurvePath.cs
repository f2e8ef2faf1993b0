using System.Numerics;

namespace Saltmere.Game.Effects;

/// <summary>A smooth way through three points; a share of 0.5 lies on the middle one.</summary>
public sealed class CurvePath
{
    public Vector3[] Points { get; private set; } = new Vector3[3];

    public void Init(Vector3 startPoint, Vector3 controlPoint, Vector3 endPoint) =>
        Points = [startPoint, controlPoint, endPoint];

    public Vector3 GetPoint(float t) => Interp(PathControlPointGenerator(Points), t);

    /// <summary>Adds a point before the first and one behind the last, by which the ends get their direction.</summary>
    public static Vector3[] PathControlPointGenerator(Vector3[] path)
    {
        var isClosed = path[0] == path[^1];
        return
        [
            isClosed ? path[^2] : path[0] * 2 - path[1],
            .. path,
            isClosed ? path[1] : path[^1] * 2 - path[^2],
        ];
    }

    public static Vector3 Interp(Vector3[] pts, float t)
    {
        var along = (pts.Length - 3) * t;
        var at = Math.Min((int)MathF.Floor(along), pts.Length - 4);
        var u = along - at;
        var (a, b, c, d) = (pts[at], pts[at + 1], pts[at + 2], pts[at + 3]);
        return 0.5f
            * (
                (-a + 3 * b - 3 * c + d) * (u * u * u)
                + (2 * a - 5 * b + 4 * c - d) * (u * u)
                + (c - a) * u
                + 2 * b
            );
    }
}
