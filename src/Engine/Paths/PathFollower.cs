using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Follows ways over a grid to a target. By itself it searches, turns and moves with the frames; those that move
/// in steps of their own override the frame step and use what is here.
/// </summary>
public class PathFollower : Component
{
    private PathGrid? grid;

    /// <summary>Where it finds its way; the scene's main grid unless it is given another.</summary>
    [Derived]
    public PathGrid? Grid
    {
        get => grid ?? PathGrid.Main;
        set => grid = value;
    }

    public SceneObject? Target { get; set; }

    /// <summary>Whether it looks for ways at all.</summary>
    public bool MaySearch { get; set; } = true;

    /// <summary>Seconds between two searches.</summary>
    public float SearchInterval { get; set; } = 0.5f;

    /// <summary>Units per second.</summary>
    public float Speed { get; set; } = 3;

    /// <summary>The share of the angle that it turns in a second.</summary>
    public float TurningSpeed { get; set; } = 5;

    /// <summary>Nearer to its goal than this it becomes slower.</summary>
    public float SlowdownDistance { get; set; } = 0.6f;

    /// <summary>A waypoint nearer than this is left behind for the next one.</summary>
    public float PickNextDistance { get; set; } = 2;

    /// <summary>How far along the way lies the point that it heads for.</summary>
    public float LookAhead { get; set; } = 1;

    public float EndReachedDistance { get; set; } = 0.2f;

    /// <summary>The share of its speed that remains when it looks away from its way.</summary>
    public float LeastMoveScale { get; set; } = 0.05f;

    /// <summary>Leaves out the part of a new way that it has already passed.</summary>
    public bool SkipsPassed { get; set; } = true;

    /// <summary>Raised once for each way, at its end.</summary>
    public Signal Reached { get; } = new();

    /// <summary>The present way; empty before the first answer.</summary>
    public List<Vector3> Waypoints { get; private set; } = [];

    [Derived]
    public int Waypoint { get; set; }

    [Derived]
    public bool HasReached { get; set; }

    /// <summary>False while it waits for an answer.</summary>
    [Derived]
    public bool CanSearchAgain { get; set; } = true;

    /// <summary>When it last searched, on the clock that drives it.</summary>
    [Derived]
    public float LastSearch { get; set; } = -9999;

    /// <summary>The point on the way that it heads for.</summary>
    [Derived]
    public Vector3 TargetPoint { get; protected set; }

    [Derived]
    public Vector3 TargetDirection { get; protected set; }

    /// <summary>Where it was when it left the last waypoint behind.</summary>
    [Derived]
    public Vector3 LastWaypointPlace { get; protected set; }

    /// <summary>The point that stands on the grid.</summary>
    public virtual Vector3 Feet => Object.Position;

    /// <summary>Asks for a way to the target.</summary>
    public virtual void SearchPath()
    {
        if (Target.IsGone())
            throw new InvalidOperationException("Target is null");
        LastSearch = (float)Clock.Now;
        Search(Target.Position);
    }

    /// <summary>The velocity with which to go on from a position: ahead, slower in turns and near the end.</summary>
    public virtual Vector3 CalculateVelocity(Vector3 position)
    {
        if (!TakeSegment(position, out var from, out var to))
            return Vector3.Zero;
        TargetPoint = PointAhead(position, from, to);
        TargetDirection = (TargetPoint - position) with { Y = 0 };
        var distance = TargetDirection.Length();
        if (Waypoint == Waypoints.Count - 1 && distance <= EndReachedDistance)
        {
            NoteReached();
            return Vector3.Zero;
        }
        var forward = Object.Forward;
        var ahead = distance == 0 ? 0 : Vector3.Dot(TargetDirection / distance, forward);
        var slow = SlowdownDistance > 0 ? Math.Min(1, distance / SlowdownDistance) : 1;
        return forward * (Speed * Math.Max(ahead, LeastMoveScale) * slow);
    }

    protected void Search(Vector3 goal, PathBarrier[]? barriers = null)
    {
        CanSearchAgain = false;
        if (Grid is { } on)
            on.Find(Feet, goal, OnPathFound, barriers: barriers);
        else
            Log.Warning($"{this} has no grid to find a way on");
    }

    protected virtual void OnPathFound(PathRequest path)
    {
        CanSearchAgain = true;
        if (path.HasFailed || IsDestroyed)
            return;
        Waypoints = path.Waypoints;
        Waypoint = 0;
        HasReached = false;
        if (SkipsPassed)
            SkipPassed(Feet);
    }

    protected virtual void OnReached() { }

    /// <summary>The part of the way that belongs to a position; false without a way.</summary>
    protected bool TakeSegment(Vector3 position, out Vector3 from, out Vector3 to)
    {
        from = to = position;
        if (Waypoints.Count == 0)
            return false;
        if (Waypoints.Count == 1)
            Waypoints.Insert(0, position);
        Waypoint = Math.Clamp(Waypoint, 1, Waypoints.Count - 1);
        while (
            Waypoint < Waypoints.Count - 1
            && PathGrid.Flat(Waypoints[Waypoint] - position).LengthSquared()
                < PickNextDistance * PickNextDistance
        )
        {
            LastWaypointPlace = position;
            Waypoint++;
        }
        from = Waypoints[Waypoint - 1];
        to = Waypoints[Waypoint];
        return true;
    }

    /// <summary>The place on a part of the way that is nearest, and on from there by what the look ahead leaves.</summary>
    protected Vector3 PointAhead(Vector3 position, Vector3 from, Vector3 to)
    {
        from.Y = to.Y = position.Y;
        var length = Vector3.Distance(from, to);
        if (length == 0)
            return from;
        var along = (to - from) / length;
        var nearest = Math.Clamp(Vector3.Dot(position - from, along), 0, length);
        var off = Vector3.Distance(position, from + along * nearest);
        return from + along * Math.Min(length, nearest + Math.Max(0, LookAhead - off));
    }

    protected void NoteReached()
    {
        if (HasReached)
            return;
        HasReached = true;
        OnReached();
        Reached.Raise();
    }

    protected override void OnFrame()
    {
        if (
            MaySearch
            && CanSearchAgain
            && !Target.IsGone()
            && Clock.Now - LastSearch >= SearchInterval
        )
            SearchPath();
        var velocity = CalculateVelocity(Feet);
        if (TargetDirection != Vector3.Zero)
            Object.Rotation = Quaternion.Slerp(
                Object.Rotation,
                Angles.Facing(TargetDirection, Vector3.UnitY),
                Math.Min(1, TurningSpeed * Clock.Delta)
            );
        Object.Position += velocity * Clock.Delta;
    }

    private void SkipPassed(Vector3 position)
    {
        for (Waypoint = 1; Waypoint < Waypoints.Count - 1; Waypoint++)
        {
            var step = Waypoints[Waypoint] - Waypoints[Waypoint - 1];
            if (Vector3.Dot(position - Waypoints[Waypoint], step) < 0)
                return;
        }
    }
}
