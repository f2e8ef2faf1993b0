using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A curve without corners through all of its points, measured by the distance along it.</summary>
public sealed class SmoothPath
{
    private const int StepsBetweenPoints = 16;

    private readonly Vector3[] places;
    private readonly float[] distances;

    public SmoothPath(IReadOnlyList<Vector3> points)
    {
        if (points.Count == 0)
            throw new ArgumentException("A path needs points", nameof(points));
        places = new Vector3[(points.Count - 1) * StepsBetweenPoints + 1];
        distances = new float[places.Length];
        for (var i = 0; i < places.Length; i++)
        {
            places[i] = Curve(points, i / StepsBetweenPoints, i % StepsBetweenPoints);
            if (i > 0)
                distances[i] = distances[i - 1] + Vector3.Distance(places[i - 1], places[i]);
        }
    }

    public float Length => distances[^1];

    public Vector3 At(float distance)
    {
        var (from, share) = Find(distance);
        return share == 0 ? places[from] : Vector3.Lerp(places[from], places[from + 1], share);
    }

    /// <summary>Where the curve leads at a distance; zero for a path of one place.</summary>
    public Vector3 DirectionAt(float distance)
    {
        if (Length == 0)
            return Vector3.Zero;
        // Turning evenly from the middle of one step to the next keeps what follows the path from jerking.
        var (from, share) = Find(distance);
        var place = from + share - 0.5f;
        var step = MathF.Floor(place);
        var direction = Vector3.Lerp(Step((int)step), Step((int)step + 1), place - step);
        return direction == Vector3.Zero ? direction : Vector3.Normalize(direction);
    }

    private Vector3 Step(int from)
    {
        from = Math.Clamp(from, 0, places.Length - 2);
        return places[from + 1] - places[from];
    }

    private (int From, float Share) Find(float distance)
    {
        var at = Array.BinarySearch(distances, Math.Clamp(distance, 0, Length));
        if (at >= 0)
            return (at, 0);
        var from = ~at - 1;
        return (from, (distance - distances[from]) / (distances[from + 1] - distances[from]));
    }

    private static Vector3 Curve(IReadOnlyList<Vector3> points, int from, int step)
    {
        if (step == 0)
            return points[from];
        Vector3 a = points[from],
            b = points[from + 1];
        var before = from > 0 ? points[from - 1] : a * 2 - b;
        var after = from + 2 < points.Count ? points[from + 2] : b * 2 - a;
        var t = step / (float)StepsBetweenPoints;
        return a
            + t
                * 0.5f
                * (
                    b
                    - before
                    + t
                        * (
                            2 * before
                            - 5 * a
                            + 4 * b
                            - after
                            + t * (3 * a - 3 * b + after - before)
                        )
                );
    }
}
