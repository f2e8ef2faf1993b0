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

    /// <summary>What neither a turn nor a push by others takes away.</summary>
    private const float Least = 20;

    /// <summary>World units a second at which they drift apart.</summary>
    private const float Drift = 12;

    private static readonly List<Neighbour> Close = [];

    /// <summary>A velocity without what would bring a ship nearer to those that lie close beside her.</summary>
    public static Vector3 KeepApart(ShipBase ship, Vector3 velocity)
    {
        FindClose(ship);
        var drift = MathF.Min(Drift, ship.ShipData.Speed);
        foreach (var (_, away, _) in Close)
            velocity -= away * (MathF.Min(0, Vector3.Dot(velocity, away)) - drift);
        // What leads away from one may lead to another.
        foreach (var (_, away, gap) in Close)
            if (gap < Least && Vector3.Dot(velocity, away) < 0)
                return Vector3.Zero;
        return velocity;
    }

    /// <summary>Whether neither her bow nor her stern would touch another ship if she turned so far.</summary>
    public static bool MayTurn(ShipBase ship, Vector3 bow)
    {
        FindClose(ship);
        foreach (var (other, _, gap) in Close)
            if (Between(new Keel(ship, bow), new Keel(other)).Gap < MathF.Min(gap, Least))
                return false;
        return true;
    }

    /// <summary>World units of water between two hulls, each as broad all along as it is in the middle.</summary>
    public static float Gap(ShipBase a, ShipBase b) => Between(new Keel(a), new Keel(b)).Gap;

    private static void FindClose(ShipBase ship)
    {
        Close.Clear();
        if (Fight.Current?.DataSources is not { } sources)
            return;
        AddClose(ship, sources.GetShips(false));
        AddClose(ship, sources.GetShips(true));
    }

    private static void AddClose(ShipBase ship, List<ShipBase> others)
    {
        foreach (var other in others)
        {
            var reach = ship.EffectRadius + other.EffectRadius + Narrow;
            if (
                other == ship
                || Vector3.DistanceSquared(ship.Position, other.Position) > reach * reach
            )
                continue;
            var (away, gap) = Between(new Keel(ship), new Keel(other));
            if (gap <= Narrow)
                Close.Add(new Neighbour(other, new Vector3(away.X, 0, away.Y), gap));
        }
    }

    /// <summary>The direction that leads the first away from the second, and the water between them.</summary>
    private static (Vector2 Away, float Gap) Between(Keel a, Keel b)
    {
        var away = Crosses(a, b) ? Vector2.Zero : b.To(a.Stern);
        foreach (
            var other in (ReadOnlySpan<Vector2>)
                [b.To(a.Stern + a.Along), -a.To(b.Stern), -a.To(b.Stern + b.Along)]
        )
            if (other.LengthSquared() < away.LengthSquared())
                away = other;
        var gap = away.Length() - a.Beam - b.Beam;
        if (away == Vector2.Zero)
            away = a.Stern + a.Along / 2 - b.Stern - b.Along / 2;
        return (away == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(away), gap);
    }

    private static bool Crosses(Keel a, Keel b)
    {
        var turn = Cross(a.Along, b.Along);
        if (turn == 0)
            return false;
        var off = b.Stern - a.Stern;
        return Cross(off, b.Along) / turn is >= 0 and <= 1
            && Cross(off, a.Along) / turn is >= 0 and <= 1;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private readonly record struct Neighbour(ShipBase Ship, Vector3 Away, float Gap);

    private readonly record struct Keel(Vector2 Stern, Vector2 Along, float Beam)
    {
        public Keel(ShipBase ship)
            : this(ship, ship.SceneObject!.Forward) { }

        public Keel(ShipBase ship, Vector3 bow)
            : this(
                Flat(ship.Position - bow * ship.EffectRadius),
                Flat(bow) * 2 * ship.EffectRadius,
                ship.EffectX
            ) { }

        /// <summary>The shortest way from her to a point.</summary>
        public Vector2 To(Vector2 point)
        {
            var length = Along.LengthSquared();
            var share =
                length == 0 ? 0 : Math.Clamp(Vector2.Dot(point - Stern, Along) / length, 0, 1);
            return point - Stern - Along * share;
        }

        private static Vector2 Flat(Vector3 of) => new(of.X, of.Z);
    }
}
