using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>
/// Finds a ship's way over the fight's sea, past all ships that lie still: to a place of her own beside a foe, around an
/// island, or to a point. It goes by the fight's steps; the ship's move command asks for the way and sails it.
/// </summary>
public sealed class ShipAIPath : PathFollower
{
    /// <summary>World units a second below which a ship is something to sail around, not somebody to give way to.</summary>
    public const float LeastPace = 10;

    /// <summary>World units that ways keep from the keels of ships that lie still.</summary>
    private const float Berth = 100;

    /// <summary>Steps between two searches.</summary>
    private const int SearchSteps = 20;

    /// <summary>World units from a foe to the places around her, clear of both ships' own room.</summary>
    private const float FoeDistance = 340;

    /// <summary>Two ships that take places nearer to each other than this would push one another.</summary>
    private const float OwnRoom = 170;

    private const int FoePlaces = 12;

    /// <summary>A way whose end lies this near to a foe's place leads there, wherever she has moved on to.</summary>
    private const float StillNear = 80;

    /// <summary>A place at a foe is held by sailing along with her from here on.</summary>
    private const float KeepsStation = 400;

    /// <summary>The share of the way left that a ship sails in a second at the end of it.</summary>
    private const float Braking = 0.3f;

    /// <summary>How far ahead of the nearest point a ship begins to round an island.</summary>
    private const int RingLead = 5;

    /// <summary>The point of the island's ring that she heads for; -1 chooses one.</summary>
    [Derived]
    public int isLandPosIndex { get; set; } = -1;

    /// <summary>The ship's own size.</summary>
    [Derived]
    public SphereCollider? sphereCollider { get; set; }

    [Derived]
    public SceneObject? lastIslandObject { get; set; }

    [Derived]
    public ShipBase? Ship { get; set; }

    private Vector3 goal;
    private Vector3 beside;

    /// <summary>Where she wants to be: beside a foe it moves along with her.</summary>
    [Derived]
    public Vector3 Goal => Foe is { } foe ? foe.Object.Position + beside : goal;

    /// <summary>She has come as near to a point as another ship lets her that lies there.</summary>
    [Derived]
    public bool IsBesidePoint =>
        HasReached
        && CanSearchAgain
        && !Target.IsGone()
        && goal == Target.Position
        && Vector3.Distance(goal, Object.Position) < FoeDistance;

    /// <summary>The ship that she heads for. A wreck is only a picture, which frames move.</summary>
    private ShipAIPath? Foe =>
        !Target.IsGone() && Target.Get<ShipAIPath>() is { Ship.IsSink: false } foe ? foe : null;

    /// <summary>The tags of water on which a ship may look for a place, in a fight of so many ships.</summary>
    public static uint TagMask(int shipCount)
    {
        var barred = 0u;
        for (var i = 0; i < shipCount; i++)
            barred |= (uint)i << ((i + 1) % 32);
        // Open water has the tag 0.
        return ~barred | 1;
    }

    public void TrySearchPath(CommandContext context)
    {
        if (
            context.currentFrame - LastSearch >= SearchSteps
            && CanSearchAgain
            && MaySearch
            && !Target.IsGone()
        )
            SearchPath(context);
    }

    public void SearchPath(CommandContext context)
    {
        if (Target.IsGone())
            throw new InvalidOperationException("Target is null");
        LastSearch = context.currentFrame;
        goal = Target.Position;
        if (Foe is { } foe)
            ChoosePlace(foe, context.dataSources);
        else if (Target.Name == "IslandObject" && Target.Find("Island/RoundLine") is { } ring)
            FollowRing(ring);
        Search(
            Goal,
            [
                .. BarriersOf(context.dataSources.GetShips(false)),
                .. BarriersOf(context.dataSources.GetShips(true)),
            ]
        );
    }

    /// <summary>How to sail on: the way to go, as long as the share of her speed that she may make.</summary>
    /// <param name="speed">World units a second that she could make.</param>
    public Vector3 CalculateVelocity(Vector3 position, float speed)
    {
        TargetDirection = Vector3.Zero;
        if (!TakeSegment(position, out _, out var to))
            return Vector3.Zero;
        var isLast = Waypoint == Waypoints.Count - 1;
        TargetPoint = isLast && Vector3.Distance(to, Goal) < StillNear ? Goal : to;
        var way = (TargetPoint - position) with { Y = 0 };
        var distance = way.Length();
        var along =
            isLast && Foe is { } foe && distance < KeepsStation ? foe.Velocity / 2 : Vector3.Zero;
        if (isLast && distance <= EndReachedDistance && along.Length() < 1)
        {
            NoteReached();
            return Vector3.Zero;
        }
        if (isLast && speed > 0)
            way *= Math.Min(speed, distance * Braking) / speed / Math.Max(distance, 0.001f);
        else
            way /= Math.Max(distance, 0.001f);
        if (speed > 0)
            way += along / speed;
        TargetDirection = way;
        var length = way.Length();
        if (length == 0)
            return way;
        var ahead = Vector3.Dot(way / length, Object.Forward);
        return way * (Math.Clamp(ahead, LeastMoveScale, 1) / Math.Max(1, length));
    }

    protected override void OnCreated()
    {
        sphereCollider = Object.Get<SphereCollider>();
        (SearchInterval, Speed, TurningSpeed, SlowdownDistance) = (0.2f, 0, 0.4f, 0);
        (PickNextDistance, LookAhead, EndReachedDistance) = (30, 10, 20);
        LeastMoveScale = 0.3f;
    }

    protected override void OnEnabled()
    {
        CanSearchAgain = true;
        LastWaypointPlace = Feet;
    }

    /// <summary>Ships move in the fight's steps only.</summary>
    protected override void OnFrame() { }

    private Vector3 Velocity => Ship?.RVO?.Velocity ?? Vector3.Zero;

    private IEnumerable<PathBarrier> BarriersOf(List<ShipBase> ships)
    {
        foreach (var ship in ships)
        {
            if (ship == Ship || ship.RVO is not { } helm || helm.Velocity.Length() >= LeastPace)
                continue;
            var bow = ship.SceneObject!.Forward * ship.EffectRadius;
            yield return new PathBarrier(ship.Position - bow, ship.Position + bow, Berth);
        }
    }

    /// <summary>Of the places around a foe, the nearest one that is open water and nobody else's.</summary>
    private void ChoosePlace(ShipAIPath foe, DataSources sources)
    {
        var middle = foe.Object.Position;
        var mask = TagMask(sources.ShipCount);
        var own = Object.Position;
        var nearest = float.PositiveInfinity;
        beside = Vector3.Zero;
        for (var i = 0; i < FoePlaces; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / FoePlaces);
            var place = new Vector3(cosine, 0, sine) * FoeDistance;
            var distance = Vector3.DistanceSquared(middle + place, own);
            if (
                distance >= nearest
                || !IsOpen(middle + place, mask)
                || IsTaken(middle + place, sources.GetShips(false))
                || IsTaken(middle + place, sources.GetShips(true))
            )
                continue;
            nearest = distance;
            beside = place;
        }
    }

    private bool IsOpen(Vector3 place, uint mask)
    {
        if (Grid is not { } sea)
            return true;
        var cell = sea.CellAt(place);
        return cell >= 0 && sea.IsOpen(cell) && (mask >> sea.Tag(cell) & 1) != 0;
    }

    private bool IsTaken(Vector3 place, List<ShipBase> ships)
    {
        foreach (var ship in ships)
            if (
                ship != Ship
                && ship.AIPath is { } other
                && other.Target != null
                && Vector3.DistanceSquared(other.Goal, place) < OwnRoom * OwnRoom
            )
                return true;
        return false;
    }

    /// <summary>Rounds an island point by point.</summary>
    private void FollowRing(SceneObject ring)
    {
        if (ring.ChildCount == 0)
            return;
        if (lastIslandObject != Target)
            (lastIslandObject, isLandPosIndex) = (Target, -1);
        var own = Object.Position;
        if (isLandPosIndex < 0)
        {
            var nearest = 0;
            for (var i = 1; i < ring.ChildCount; i++)
                if (
                    Vector3.Distance(ring.Child(i).Position, own)
                    < Vector3.Distance(ring.Child(nearest).Position, own)
                )
                    nearest = i;
            isLandPosIndex = (nearest + RingLead) % ring.ChildCount;
        }
        var next = (isLandPosIndex + 1) % ring.ChildCount;
        var point = ring.Child(isLandPosIndex).Position;
        // On a ring whose points lie closer together she would skip from one to the next and spin.
        var reach = Math.Min(
            4 * (sphereCollider?.Radius ?? 0),
            Vector3.Distance(point, ring.Child(next).Position)
        );
        if (Vector3.Distance(point, own) <= reach)
            isLandPosIndex = next;
        goal = ring.Child(isLandPosIndex).Position;
    }
}
