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
    private Watched? watched;
    private object? called;
    private int stepsLeft;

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
        var led = FindLed();
        if (own.Count == 0)
        {
            watched = null;
            return false;
        }
        var actions = FindActions(led);
        var main = actions.Count > 0 ? Choose(actions, led) : (Action?)null;
        var ship = main?.Ship ?? FindLeader(led);
        watched = ship;
        var picture = main is { } action ? PictureOf(action, actions, led) : PictureOf(ship);

        // The view glides after ships that sail on.
        var room = new Vector3(seen.X, 0, seen.Y) * Lead;
        // Who gives orders aims at what he sees: then the view moves only as far as it must.
        var place = led.Count > 0 && !IsCalled && !atOnce ? picture.ToView(Place) : picture.Middle;
        place = Show(place, picture.Low, picture.High, led.Count > 0 ? Calm : 1);
        // What doesn't fit into the picture stays out of it, but not the foe, and least of all the ship that it is about.
        if (main?.Foe is { } foe)
            place = Show(place, picture.ToView(foe), picture.ToView(foe));
        place = Show(place, picture.ToView(ship.Place), picture.ToView(ship.Place));
        var share = atOnce ? 1 : Ease;
        Place = Vector3.Lerp(Place, Vector3.Transform(place, Turn), share);
        Reach = Vector2.Lerp(Reach, picture.Size / 2, share);
        return true;

        // The nearest place from which all of a box is seen, or else its middle.
        Vector3 Show(Vector3 place, Vector3 low, Vector3 high, float share = 1)
        {
            var middle = (low + high) / 2;
            var play = share * Vector3.Max(Vector3.Zero, room - (high - low) / 2);
            return Vector3.Clamp(place, middle - play, middle + play);
        }
    }

    /// <summary>The ship that was called up, or those that are chosen and busy, unless all are.</summary>
    private List<Watched> FindLed()
    {
        if (stepsLeft-- > 0 && own.FindIndex(ship => ship.Who == called) is >= 0 and var call)
            return [own[call]];
        stepsLeft = 0;
        return own.TrueForAll(ship => ship.IsLed)
            ? []
            : own.FindAll(ship =>
                ship.IsAwaitingOrder
                || ship.IsLed
                    && (ship.Goal != null || !ship.IsCarrier && FindFoe(ship.Place) != null)
            );
    }

    /// <summary>All that goes on, or nothing while the ships that are led do nothing.</summary>
    private List<Action> FindActions(List<Watched> led)
    {
        var actions = new List<Action>();
        foreach (var ship in own)
        {
            var (goal, near) = (GoalOf(ship), FindFoe(ship.Place));
            // Whoever calls her up wants to see her fight.
            if ((IsCalled ? near ?? goal : goal ?? near) is { } found)
                actions.Add(new(ship, found));
        }
        if (led.Count > 0 && !actions.Exists(action => led.Contains(action.Ship)))
            return [];
        if (actions.Exists(action => !action.Ship.IsCarrier))
            actions.RemoveAll(action => action.Ship.IsCarrier && !led.Contains(action.Ship));
        return actions;
    }

    /// <summary>The action with the most company. The view stays with a ship until there is clearly more to see elsewhere.</summary>
    private Action Choose(List<Action> actions, List<Watched> led) =>
        actions
            .Where(action => led.Count == 0 || led.Contains(action.Ship))
            .MaxBy(action =>
                actions.Count(other => IsNear(other.Middle, action.Middle))
                + (action.Ship.Who == watched?.Who ? 1 : 0)
            );

    /// <summary>Whom to watch while nothing goes on: a ship that is led, the one of before, or one ahead of the carriers.</summary>
    private Watched FindLeader(List<Watched> led) =>
        led.Concat(own.Where(ship => ship.Who == watched?.Who))
            .Concat(own.Where(ship => !ship.IsCarrier))
            .Concat(own)
            .First();

    /// <summary>A fleet under way, with the sea ahead of it.</summary>
    private SeaPicture PictureOf(Watched leader)
    {
        var picture = new SeaPicture(Turn, Most);
        foreach (var ship in own)
            if (IsNear(ship.Place, leader.Place))
                picture.Add(ship.Place);
        if (foes is [var enemy, ..])
            picture.Add(leader.Place + Lookout * Vector3.Normalize(enemy - leader.Place));
        return picture;
    }

    /// <summary>An action, with as much of the others as fits beside it.</summary>
    private SeaPicture PictureOf(Action main, List<Action> actions, List<Watched> led)
    {
        var picture = new SeaPicture(Turn, Most);
        picture.Add(main.Ship.Place);
        picture.Add(main.Foe);
        if (IsCalled)
            return picture;
        var ranked = actions
            .OrderBy(action =>
                action.Ship.IsVital || led.Contains(action.Ship)
                    ? 0
                    : Vector3.DistanceSquared(action.Middle, main.Middle)
            )
            .ToList();
        foreach (var action in ranked)
            picture.AddIfItFits(action.Ship.Place, action.Foe);
        foreach (var action in ranked)
            picture.AddIfItFits(action.Ship.Place);
        // Nobody wants to be shot at from beyond the edge of the picture.
        foreach (var other in foes)
            if (IsNear(other, main.Middle))
                picture.AddIfItFits(other);
        return picture;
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

    /// <summary>A ship with the foe whom she fights, or with the place to which she was sent.</summary>
    private readonly record struct Action(Watched Ship, Vector3 Foe)
    {
        public Vector3 Middle => (Ship.Place + Foe) / 2;
    }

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
