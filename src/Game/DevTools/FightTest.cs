using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;

namespace Saltmere.Game.DevTools;

/// <summary>Steps ships that sail without a fight, to try ways and steering.</summary>
public sealed class FightTest : Component
{
    private readonly CommandContext context = new();

    [Derived]
    public List<ShipTest> Ships { get; } = [];

    protected override void OnPhysicsStep()
    {
        context.currentFrame++;
        context.currentTime += context.millisecondPerFrame;
        Object.World.AnswerPaths();
        foreach (var ship in Ships)
            ship.Run(context);
        Avoidance.Step(context.millisecondPerFrame / 1000f);
    }
}

/// <summary>Sails an object along the way that it finds, past others.</summary>
/// <param name="speed">World units a second.</param>
public sealed class ShipTest(ShipAIPath way, AvoidanceAgent helm, float speed)
{
    public void Run(CommandContext context)
    {
        way.TrySearchPath(context);
        RotateTowards(way.TargetDirection, context);
        var wish = way.CalculateVelocity(way.Object.Position, speed);
        helm.Move(wish / Math.Max(1, wish.Length()) * speed);
    }

    /// <summary>Turns the bow by what a step allows.</summary>
    private void RotateTowards(Vector3 direction, CommandContext context)
    {
        if (direction == Vector3.Zero)
            return;
        var hull = way.Object;
        var before = hull.Rotation;
        hull.LookAt(hull.Position + direction);
        var share = way.TurningSpeed * context.millisecondPerFrame / 1000;
        hull.Rotation = Quaternion.Slerp(before, hull.Rotation, share);
        hull.Euler = new Vector3(0, hull.Euler.Y, 0);
    }
}
