using System.Numerics;

namespace Saltmere.Game.Island;

/// <summary>Finds a way over the world map that goes around the islands.</summary>
public static class CargoRoute
{
    /// <summary>From an island's middle to the water before it.</summary>
    private const float Shore = 260;

    /// <summary>How far a way may bend to one side, the least first.</summary>
    private static readonly float[] Bends = [0, 400, -400, 800, -800, 1200, -1200];

    /// <param name="islands">All there are, the two ends included.</param>
    public static Vector3[] Find(Vector3 from, Vector3 to, IReadOnlyCollection<Vector3> islands)
    {
        var ahead = Vector3.Normalize(to - from);
        var aside = new Vector3(ahead.Z, 0, -ahead.X);
        var (start, end) = (from + ahead * Shore, to - ahead * Shore);
        var others = islands.Where(island => island != from && island != to).ToList();
        return Bends
            .Select(bend => new[] { start, (start + end) / 2 + aside * bend, end })
            .MinBy(way =>
                others.Count(island =>
                    IsNear(way[0], way[1], island) || IsNear(way[1], way[2], island)
                )
            )!;
    }

    private static bool IsNear(Vector3 from, Vector3 to, Vector3 island)
    {
        var way = to - from;
        var share = Math.Clamp(Vector3.Dot(island - from, way) / way.LengthSquared(), 0, 1);
        return Vector3.Distance(from + way * share, island) < Shore;
    }
}
