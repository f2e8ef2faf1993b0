using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Moves its object with a wanted velocity, and past others of its kind. It takes part in <see
/// cref="Avoidance.Step"/>, not in frames.
/// </summary>
public sealed class AvoidanceAgent : Component
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>How many seconds ahead it keeps clear of others.</summary>
    public float TimeHorizon { get; set; } = 2;

    /// <summary>Others further away don't matter.</summary>
    public float NeighbourDistance { get; set; } = 15;

    /// <summary>Others that make less don't matter, as its own way leads around them.</summary>
    public float LeastPace { get; set; }

    public int MostNeighbours { get; set; } = 20;

    /// <summary>The velocity with which it would like to move.</summary>
    [Derived]
    public Vector3 Wanted { get; private set; }

    /// <summary>The velocity of its last step.</summary>
    [Derived]
    public Vector3 Velocity { get; internal set; }

    /// <summary>
    /// Has the last word: turns the velocity that was chosen among the others, for a step of so many seconds, into the
    /// one that it can sail.
    /// </summary>
    [Derived]
    public Func<Vector3, float, Vector3>? Steering { get; set; }

    internal Vector2 Place { get; set; }

    /// <summary>Has it move with a velocity until it is given another.</summary>
    public void Move(Vector3 velocity) => Wanted = velocity;

    protected override void OnEnabled() => Object.World.Agents.Add(this);

    protected override void OnDisabled()
    {
        Object.World.Agents.Remove(this);
        Velocity = Wanted = Vector3.Zero;
    }
}
