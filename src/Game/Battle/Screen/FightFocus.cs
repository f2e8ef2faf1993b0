using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Screen;

/// <summary>
/// Finds what is worth watching: the player's fleet under way, and then the place where most of his ships are in action,
/// with those whom they fight. Carriers that stay far behind don't draw the view away.
/// </summary>
internal sealed class FightFocus
{
    /// <summary>Nearer than this, ships are in action.</summary>
    private const float Contact = 1600;

    /// <summary>What is nearer to an action's middle, or to the ship that leads, belongs to it.</summary>
    private const float Surroundings = 900;

    /// <summary>World units of sea ahead of a fleet under way, from where the enemy will come.</summary>
    private const float Lookout = 900;

    /// <summary>The part of the way to a new place that the view goes in a step.</summary>
    private const float Ease = 0.02f;

    private readonly List<(ShipBase Ship, Vector3 Foe, Vector3 Middle)> actions = [];
    private ShipBase? watched;

    /// <summary>Whom the watched ship fights.</summary>
    private Vector3? foe;

    public Vector3 Place { get; private set; }

    /// <summary>How far what is to be seen lies from the middle, to the sides and ahead.</summary>
    public Vector2 Reach { get; private set; }

    /// <summary>Looks anew; answers whether there is anything to see.</summary>
    /// <param name="seen">World units to the sides and ahead that are well seen around a place.</param>
    /// <param name="atOnce">Goes there without a glide.</param>
    public bool Update(DataSources sources, Vector2 seen, bool atOnce)
    {
        var (low, high) = Find(sources);
        if (watched == null)
            return false;
        // What doesn't fit into the picture stays out of it, but not the ship that it is about, and least of all her foe.
        var margin = new Vector3(seen.X, 0, seen.Y) * 0.85f;
        var place = Near((low + high) / 2, watched.Position);
        place = Near(place, foe ?? place);
        var share = atOnce ? 1 : Ease;
        Place = Vector3.Lerp(Place, place, share);
        Reach = Vector2.Lerp(Reach, new Vector2(high.X - low.X, high.Z - low.Z) / 2, share);
        return true;

        Vector3 Near(Vector3 place, Vector3 shown) =>
            Vector3.Clamp(place, shown - margin, shown + margin);
    }

    private (Vector3 Low, Vector3 High) Find(DataSources sources)
    {
        var box = (Low: new Vector3(float.MaxValue), High: new Vector3(float.MinValue));
        actions.Clear();
        foe = null;
        foreach (var ship in sources.GetShips(false))
            if (!ship.IsFriend && FindFoe(ship, sources) is { } found)
                actions.Add((ship, found, (ship.Position + found) / 2));
        if (actions.Exists(action => action.Ship is not AircraftCarrier))
            actions.RemoveAll(action => action.Ship is AircraftCarrier);
        if (actions.Count == 0)
        {
            var own = sources.GetShips(false).FindAll(ship => !ship.IsFriend);
            if (watched == null || !own.Contains(watched))
                watched = own.Find(ship => ship is not AircraftCarrier) ?? own.FirstOrDefault();
            if (watched == null)
                return box;
            foreach (var ship in own)
                if (IsNear(ship.Position, watched.Position))
                    Include(ship.Position);
            if (sources.GetShips(true) is [var enemy, ..])
                Include(
                    watched.Position
                        + Lookout * Vector3.Normalize(enemy.Position - watched.Position)
                );
            return box;
        }
        var middle = Choose();
        foreach (var action in actions)
            if (IsNear(action.Middle, middle))
            {
                Include(action.Ship.Position);
                Include(action.Foe);
            }
        return box;

        void Include(Vector3 place) =>
            box = (Vector3.Min(box.Low, place), Vector3.Max(box.High, place));
    }

    /// <summary>The action with the most company. The view stays with a ship until there is clearly more to see elsewhere.</summary>
    private Vector3 Choose()
    {
        var (best, most) = (actions[0], 0);
        foreach (var action in actions)
        {
            var company = action.Ship == watched ? 1 : 0;
            foreach (var other in actions)
                if (IsNear(other.Middle, action.Middle))
                    company++;
            if (company > most)
                (best, most) = (action, company);
        }
        (watched, foe) = (best.Ship, best.Foe);
        return best.Middle;
    }

    private static Vector3? FindFoe(ShipBase ship, DataSources sources)
    {
        var (found, nearest) = ((Vector3?)null, Contact * Contact);
        foreach (var foe in sources.GetShips(true))
            Compare(foe);
        foreach (var foe in sources.GetBuildings(true))
            Compare(foe);
        return found;

        void Compare(CommandTransform foe)
        {
            var distance = Vector3.DistanceSquared(foe.Position, ship.Position);
            if (distance < nearest)
                (found, nearest) = (foe.Position, distance);
        }
    }

    private static bool IsNear(Vector3 one, Vector3 other) =>
        Vector3.DistanceSquared(one, other) < Surroundings * Surroundings;
}
