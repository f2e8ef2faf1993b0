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

    /// <summary>Steps for which a ship that the player has called up is watched, whatever happens elsewhere.</summary>
    private const int StepsOfCall = 400;

    private readonly List<Watched> own = [];
    private readonly List<Vector3> foes = [];
    private readonly List<(Watched Ship, Vector3 Foe, Vector3 Middle)> actions = [];
    private Watched? watched;
    private object? called;
    private int stepsLeft;

    /// <summary>Whom the watched ship fights.</summary>
    private Vector3? foe;

    public Vector3 Place { get; private set; }

    /// <summary>How far what is to be seen lies from the middle, to the sides and ahead.</summary>
    public Vector2 Reach { get; private set; }

    /// <summary>The player has called up a ship, and a while hasn't passed.</summary>
    public bool IsCalled => stepsLeft > 0;

    /// <summary>Watches this ship for a while.</summary>
    public void Call(object ship) => (called, stepsLeft) = (ship, StepsOfCall);

    /// <summary>Takes over where all that fights is now. A friend counts as an own ship when a mission is about her.</summary>
    public void See(DataSources sources)
    {
        Forget();
        foreach (var ship in sources.GetShips(false))
            if (!ship.IsFriend || ship.ShipData.FightTargetType != FightTargetType.Unknown)
                AddOwn(ship, ship.Position, ship is AircraftCarrier);
        foreach (var ship in sources.GetShips(true))
            AddFoe(ship.Position);
        foreach (var building in sources.GetBuildings(true))
            AddFoe(building.Position);
    }

    public void Forget()
    {
        own.Clear();
        foes.Clear();
    }

    public void AddOwn(object ship, Vector3 place, bool isCarrier) =>
        own.Add(new(ship, place, isCarrier));

    public void AddFoe(Vector3 place) => foes.Add(place);

    /// <summary>Chooses anew; answers whether there is anything to see.</summary>
    /// <param name="seen">World units to the sides and ahead that are well seen around a place.</param>
    /// <param name="atOnce">Goes there without a glide.</param>
    public bool Update(Vector2 seen, bool atOnce)
    {
        // From nowhere there is no way to glide.
        atOnce |= watched == null;
        var (low, high) = Find();
        if (watched is not { } ship)
            return false;
        // What doesn't fit into the picture stays out of it, but not the ship that it is about, and least of all her foe.
        var margin = new Vector3(seen.X, 0, seen.Y) * 0.85f;
        // Ahead lie the fight's bars, and a foe's name and what hits her stand above her.
        var ahead = margin with
        {
            Z = seen.Y * 0.65f,
        };
        var place = Near((low + high) / 2, ship.Place);
        place = Near(place, foe ?? place);
        var share = atOnce ? 1 : Ease;
        Place = Vector3.Lerp(Place, place, share);
        Reach = Vector2.Lerp(Reach, new Vector2(high.X - low.X, high.Z - low.Z) / 2, share);
        return true;

        Vector3 Near(Vector3 place, Vector3 shown) =>
            Vector3.Clamp(place, shown - ahead, shown + margin);
    }

    private (Vector3 Low, Vector3 High) Find()
    {
        var box = (Low: new Vector3(float.MaxValue), High: new Vector3(float.MinValue));
        actions.Clear();
        foe = null;
        var call = stepsLeft-- > 0 ? own.FindIndex(ship => ship.Who == called) : -1;
        if (call >= 0)
            watched = own[call];
        else
            stepsLeft = 0;
        foreach (var ship in own)
            if ((call < 0 || ship == watched) && FindFoe(ship.Place) is { } found)
                actions.Add((ship, found, (ship.Place + found) / 2));
        if (actions.Exists(action => !action.Ship.IsCarrier))
            actions.RemoveAll(action => action.Ship.IsCarrier);
        if (actions.Count == 0)
        {
            if (own.Count == 0)
            {
                watched = null;
                return box;
            }
            var at = own.FindIndex(ship => ship.Who == watched?.Who);
            var leader = own[at >= 0 ? at : Math.Max(0, own.FindIndex(ship => !ship.IsCarrier))];
            watched = leader;
            foreach (var ship in own)
                if (IsNear(ship.Place, leader.Place))
                    Include(ship.Place);
            if (foes is [var enemy, ..])
                Include(leader.Place + Lookout * Vector3.Normalize(enemy - leader.Place));
            return box;
        }
        var middle = Choose();
        foreach (var action in actions)
            if (IsNear(action.Middle, middle))
            {
                Include(action.Ship.Place);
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
            var company = action.Ship.Who == watched?.Who ? 1 : 0;
            foreach (var other in actions)
                if (IsNear(other.Middle, action.Middle))
                    company++;
            if (company > most)
                (best, most) = (action, company);
        }
        (watched, foe) = (best.Ship, best.Foe);
        return best.Middle;
    }

    private Vector3? FindFoe(Vector3 place)
    {
        var (found, nearest) = ((Vector3?)null, Contact * Contact);
        foreach (var each in foes)
            if (Vector3.DistanceSquared(each, place) is var distance && distance < nearest)
                (found, nearest) = (each, distance);
        return found;
    }

    private static bool IsNear(Vector3 one, Vector3 other) =>
        Vector3.DistanceSquared(one, other) < Surroundings * Surroundings;

    private readonly record struct Watched(object Who, Vector3 Place, bool IsCarrier);
}
