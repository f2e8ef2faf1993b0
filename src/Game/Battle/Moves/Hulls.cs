using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>
/// Keeps hulls apart where the room that ships leave each other doesn't: in a crowd, and when a long ship turns beside
/// another.
/// </summary>
public static class Hulls
{
    /// <summary>World units of water between two hulls below which they only part.</summary>
    private const float Narrow = 40;

    /// <summary>World units a second at which they drift apart then.</summary>
    private const float Drift = 12;

    /// <summary>A velocity without what would bring a ship nearer to one that lies close beside her.</summary>
    public static Vector3 KeepApart(ShipBase ship, Vector3 velocity)
    {
        if (Fight.Current?.DataSources is not { } sources)
            return velocity;
        foreach (var other in sources.GetShips(false))
            velocity = KeepOff(ship, other, velocity);
        foreach (var other in sources.GetShips(true))
            velocity = KeepOff(ship, other, velocity);
        return velocity;
    }

    /// <summary>World units of water between two hulls, each as broad all along as it is in the middle.</summary>
    public static float Gap(ShipBase a, ShipBase b)
    {
        var (from, along) = KeelOf(a);
        var (otherFrom, otherAlong) = KeelOf(b);
        if (Crosses(from, along, otherFrom, otherAlong))
            return -(a.EffectX + b.EffectX);
        var nearest = MathF.Min(
            MathF.Min(
                Distance(from, otherFrom, otherAlong),
                Distance(from + along, otherFrom, otherAlong)
            ),
            MathF.Min(
                Distance(otherFrom, from, along),
                Distance(otherFrom + otherAlong, from, along)
            )
        );
        return nearest - a.EffectX - b.EffectX;
    }

    private static Vector3 KeepOff(ShipBase ship, ShipBase other, Vector3 velocity)
    {
        if (other == ship)
            return velocity;
        var away = (ship.Position - other.Position) with { Y = 0 };
        var reach = ship.EffectRadius + other.EffectRadius + Narrow;
        if (away.LengthSquared() > reach * reach || Gap(ship, other) > Narrow)
            return velocity;
        away = away == Vector3.Zero ? Vector3.UnitX : Vector3.Normalize(away);
        var drift = MathF.Min(Drift, ship.ShipData.Speed);
        return velocity - away * (MathF.Min(0, Vector3.Dot(velocity, away)) - drift);
    }

    private static (Vector2 Stern, Vector2 Along) KeelOf(ShipBase ship)
    {
        var (place, bow) = (ship.Position, ship.SceneObject!.Forward * ship.EffectRadius);
        return (new Vector2(place.X - bow.X, place.Z - bow.Z), new Vector2(bow.X, bow.Z) * 2);
    }

    private static float Distance(Vector2 point, Vector2 from, Vector2 along)
    {
        var length = along.LengthSquared();
        var share = length == 0 ? 0 : Math.Clamp(Vector2.Dot(point - from, along) / length, 0, 1);
        return Vector2.Distance(point, from + along * share);
    }

    private static bool Crosses(Vector2 a, Vector2 along, Vector2 b, Vector2 otherAlong)
    {
        var turn = Cross(along, otherAlong);
        if (turn == 0)
            return false;
        var (t, u) = (Cross(b - a, otherAlong) / turn, Cross(b - a, along) / turn);
        return t is >= 0 and <= 1 && u is >= 0 and <= 1;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
