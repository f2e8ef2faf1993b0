using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Screen;

/// <summary>
/// Finds what is worth watching: the player's fleet under way, and then the place where most of his ships are in action,
/// with those whom they fight. Carriers that stay far behind don't draw the view away. Ships that the player has chosen stay
/// in sight until they have their order, and then with their goal, as long as they have one or fight.
/// </summary>
internal sealed class FightFocus
{
    /// <summary>Nearer than this, ships are in action.</summary>
    private const float Contact = 1500;

    /// <summary>What is nearer to an action's middle, or to the ship that leads, belongs to it.</summary>
    private const float Surroundings = 900;

    /// <summary>World units of sea ahead of a fleet under way, from where the enemy will come.</summary>
    private const float Lookout = 900;

    /// <summary>Of the way to a ship's goal, so much is shown.</summary>
    private const float MostOfWay = 1300;

    /// <summary>The part of their free play in which chosen ships move before the view goes with them.</summary>
    private const float Calm = 0.5f;

    /// <summary>The part of what is well seen in which the view keeps ships.</summary>
    private const float Lead = 0.92f;

    /// <summary>The part of the way to a new place that the view goes in a step.</summary>
    private const float Ease = 0.04f;

    /// <summary>Steps for which a ship that the player has called up is watched, whatever happens elsewhere.</summary>
    private const int StepsOfCall = 400;

    private readonly List<Watched> own = [];
    private readonly List<Vector3> foes = [];
    private readonly List<(Watched Ship, Vector3 Foe, Vector3 Middle)> actions = [];
    private readonly List<Watched> led = [];
    private Watched? watched;
    private object? called;
    private int stepsLeft;

    /// <summary>Whom the watched ship fights.</summary>
    private Vector3? foe;

    public Vector3 Place { get; private set; }

    /// <summary>World units to the sides and ahead that can be seen around a place from as far away as the view goes.</summary>
    public Vector2 Most { get; set; } = new(1000);

    /// <summary>How the view is turned.</summary>
    public Quaternion Turn { get; set; } = Quaternion.Identity;

    /// <summary>How far what is to be seen lies from the middle, to the sides and ahead.</summary>
    public Vector2 Reach { get; private set; }

    /// <summary>The player has called up a ship, and a while hasn't passed.</summary>
    public bool IsCalled => stepsLeft > 0;

    /// <summary>Watches this ship for a while.</summary>
    public void Call(object ship) => (called, stepsLeft) = (ship, StepsOfCall);

    public void EndCall() => stepsLeft = 0;

    /// <summary>Takes over where all that fights is now. A friend counts as an own ship when a mission is about her.</summary>
    public void See(DataSources sources)
    {
        Forget();
        foreach (var ship in sources.GetShips(false))
            if (!ship.IsFriend || ship.ShipData.FightTargetType != FightTargetType.Unknown)
                own.Add(
                    new(ship, ship.Position, ship is AircraftCarrier)
                    {
                        IsVital = ship.IsFriend,
                        IsLed = ship.SelectControl is { IsLed: true },
                        IsAwaitingOrder = ship.SelectControl is { IsChosen: true },
                        Goal = ship.SelectControl?.Goal,
                    }
                );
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
        // The view glides after ships that sail on.
        var room = new Vector3(seen.X, 0, seen.Y) * Lead;
        // Who gives orders aims at what he sees: then the view moves only as far as it must.
        var place = led.Count > 0 && !IsCalled && !atOnce ? ToView(Place) : (low + high) / 2;
        place = Show(place, low, high, led.Count > 0 ? Calm : 1);
        // What doesn't fit into the picture stays out of it, but not the foe, and least of all the ship that it is about.
        if (foe is { } shown)
            place = Show(place, ToView(shown), ToView(shown));
        place = Show(place, ToView(ship.Place), ToView(ship.Place));
        var share = atOnce ? 1 : Ease;
        Place = Vector3.Lerp(Place, Vector3.Transform(place, Turn), share);
        Reach = Vector2.Lerp(Reach, new Vector2(high.X - low.X, high.Z - low.Z) / 2, share);
        return true;

        // The nearest place from which all of a box is seen, or else its middle.
        Vector3 Show(Vector3 place, Vector3 low, Vector3 high, float share = 1)
        {
            var middle = (low + high) / 2;
            var play = share * Vector3.Max(Vector3.Zero, room - (high - low) / 2);
            return Vector3.Clamp(place, middle - play, middle + play);
        }
    }

    /// <summary>A place as the view has it: to the right and ahead.</summary>
    private Vector3 ToView(Vector3 place) => Vector3.Transform(place, Quaternion.Conjugate(Turn));

    private (Vector3 Low, Vector3 High) Find()
    {
        var box = (Low: new Vector3(float.MaxValue), High: new Vector3(float.MinValue));
        actions.Clear();
        foe = null;
        FindLed();
        foreach (var ship in own)
        {
            var (goal, near) = (GoalOf(ship), FindFoe(ship.Place));
            // Whoever calls her up wants to see her fight.
            if ((IsCalled ? near ?? goal : goal ?? near) is { } found)
                actions.Add((ship, found, (ship.Place + found) / 2));
        }
        if (led.Count > 0 && !actions.Exists(IsLed))
            actions.Clear();
        else if (actions.Exists(action => !action.Ship.IsCarrier))
            actions.RemoveAll(action => action.Ship.IsCarrier && !IsLed(action));
        if (actions.Count == 0)
        {
            if (own.Count == 0)
            {
                watched = null;
                return box;
            }
            var at = own.FindIndex(ship => ship.Who == watched?.Who);
            var leader =
                led.Count > 0
                    ? led[0]
                    : own[at >= 0 ? at : Math.Max(0, own.FindIndex(ship => !ship.IsCarrier))];
            watched = leader;
            foreach (var ship in own)
                if (IsNear(ship.Place, leader.Place))
                    Include(ship.Place);
            if (foes is [var enemy, ..])
                Include(leader.Place + Lookout * Vector3.Normalize(enemy - leader.Place));
            return box;
        }
        var middle = Choose();
        Include(watched!.Value.Place);
        Include(foe!.Value);
        if (IsCalled)
            return box;
        actions.Sort((one, other) => Rank(one).CompareTo(Rank(other)));
        foreach (var action in actions)
            IncludeIfItFits(action.Ship.Place, action.Foe);
        foreach (var action in actions)
            IncludeIfItFits(action.Ship.Place);
        // Nobody wants to be shot at from beyond the edge of the picture.
        foreach (var other in foes)
            if (IsNear(other, middle))
                IncludeIfItFits(other);
        return box;

        float Rank((Watched Ship, Vector3 Foe, Vector3 Middle) action) =>
            action.Ship.IsVital || IsLed(action)
                ? 0
                : Vector3.DistanceSquared(action.Middle, middle);

        void IncludeIfItFits(params ReadOnlySpan<Vector3> places)
        {
            var before = box;
            foreach (var place in places)
                Include(place);
            var size = box.High - box.Low;
            if (size.X > 2 * Most.X || size.Z > 2 * Most.Y)
                box = before;
        }

        void Include(Vector3 place)
        {
            var seen = ToView(place);
            box = (Vector3.Min(box.Low, seen), Vector3.Max(box.High, seen));
        }
    }

    /// <summary>The ship that was called up, or those that are chosen and busy, unless all are.</summary>
    private void FindLed()
    {
        led.Clear();
        if (stepsLeft-- > 0 && own.FindIndex(ship => ship.Who == called) is >= 0 and var call)
        {
            led.Add(own[call]);
            return;
        }
        stepsLeft = 0;
        if (!own.TrueForAll(ship => ship.IsLed))
            led.AddRange(
                own.Where(ship =>
                    ship.IsAwaitingOrder
                    || ship.IsLed
                        && (ship.Goal != null || !ship.IsCarrier && FindFoe(ship.Place) != null)
                )
            );
    }

    private bool IsLed((Watched Ship, Vector3 Foe, Vector3 Middle) action) =>
        led.Contains(action.Ship);

    /// <summary>The action with the most company. The view stays with a ship until there is clearly more to see elsewhere.</summary>
    private Vector3 Choose()
    {
        var (best, most) = (actions[0], 0);
        foreach (var action in actions)
        {
            if (led.Count > 0 && !IsLed(action))
                continue;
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

    /// <summary>Where she is going, or the way there as far as it can be shown.</summary>
    private static Vector3? GoalOf(Watched ship) =>
        ship.Goal is not { } goal ? null
        : Vector3.Distance(goal, ship.Place) is > MostOfWay and var way
            ? Vector3.Lerp(ship.Place, goal, MostOfWay / way)
        : goal;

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

    private readonly record struct Watched(object Who, Vector3 Place, bool IsCarrier)
    {
        /// <summary>A mission is about her.</summary>
        public bool IsVital { get; init; }

        /// <summary>The player's last choice fell on her.</summary>
        public bool IsLed { get; init; }

        /// <summary>She is to get his next order.</summary>
        public bool IsAwaitingOrder { get; init; }

        /// <summary>Where his last order leads her.</summary>
        public Vector3? Goal { get; init; }
    }
}
