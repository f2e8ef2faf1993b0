using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// The way of a squadron. Planes cross islands, so it is the straight line, known at once. The fight's steps drive it,
/// and the squadron only takes its course from here.
/// </summary>
public sealed class SquadronAIPath : PathFollower
{
    /// <summary>Steps between two looks at where the target is now.</summary>
    private const int SearchSteps = 20;

    private int searchedAt = -9999;

    /// <summary>The room that torpedo planes need for their run.</summary>
    public float DownDis = 1500;

    /// <summary>Where it flies to.</summary>
    public Vector3? Goal;

    public override Vector3 Feet => Object.Position with { Y = 0 };

    /// <summary>Forgets the flight before; squadrons borrow each other's objects.</summary>
    public void Begin()
    {
        searchedAt = -9999;
        DownDis = 1500;
        TurningSpeed = 5;
        Goal = null;
        TargetDirection = Vector3.Zero;
        Waypoints.Clear();
    }

    public void TrySearchPath(CommandContext context)
    {
        if (context.currentFrame - searchedAt >= SearchSteps && MaySearch && Goal != null)
            SearchPath(context);
    }

    public void SearchPath(CommandContext context)
    {
        if (Goal is not { } goal)
            throw new InvalidOperationException("Target is null");
        searchedAt = context.currentFrame;
        Waypoints.Clear();
        Waypoints.Add(Feet);
        Waypoints.Add(goal with { Y = 0 });
    }

    /// <summary>Ahead, and where to turn.</summary>
    public Vector3 CalculateVelocity(Vector3 position, CommandContext context)
    {
        if (Waypoints.Count > 1)
            TargetDirection = Waypoints[1] - Waypoints[0];
        return Object.Forward;
    }

    protected override void OnFrame() { }
}
