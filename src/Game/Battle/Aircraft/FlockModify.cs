/*
 * Mirrors a flock's speed, offset and weights in public fields so they can be changed in flight.
 * InitData copies them from the flock; from then on each OnLateFrame writes them back, so the
 * fields win over whatever else changed the flock in between.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Lets one tune how a plane of a formation flies, while it flies.</summary>
public sealed class FlockModify : Component
{
    public float maxVeclocity = 8;
    public float centerWeight = 1;
    public float velocityWeight = 1;
    public float separationWeight = 1;
    public float followWeight = 1;
    public float randomizeWeight = 1;
    public Vector3 velocity;
    public Vector3 Offset;

    [Derived]
    public Flock? flock { get; set; }

    /// <summary>
    /// Must run once flock is set and before the next late frame, or the defaults above, such as a
    /// speed of 8, replace the flock's own values.
    /// </summary>
    public void InitData()
    {
        if (flock == null)
            return;
        (maxVeclocity, Offset) = (flock.Speed, flock.Offset);
        (centerWeight, velocityWeight, separationWeight) = (
            flock.centerWeight,
            flock.velocityWeight,
            flock.separationWeight
        );
        (followWeight, randomizeWeight) = (flock.followWeight, flock.randomizeWeight);
    }

    protected override void OnLateFrame()
    {
        if (flock == null)
            return;
        (flock.Speed, flock.Offset) = (maxVeclocity, Offset);
        (flock.centerWeight, flock.velocityWeight, flock.separationWeight) = (
            centerWeight,
            velocityWeight,
            separationWeight
        );
        (flock.followWeight, flock.randomizeWeight) = (followWeight, randomizeWeight);
        // Flows the other way, so a value entered here is overwritten.
        velocity = flock.velocity;
    }
}
