/*
 * Flies a formation of five planes behind a leader that circles the origin. Begin sets up the
 * context, the leader and the flock; until it has run, the physics steps do nothing. Each step
 * then advances the context's time, moves the leader, runs the commands and refreshes the planes,
 * in that order, so that the planes follow the leader's newest place.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Flies a formation around a point, without a fight, so that its rules can be tuned on its planes.</summary>
public sealed class PlaneTestManager : Component
{
    private const int Planes = 5;
    private const float Speed = 170;
    private const float Radius = 260;
    private const float Height = 110;

    private readonly CommandBase root = new();
    private readonly CommandTransform leader = new();
    private float angle;
    private FlockController? flocks;
    private CommandContext? context;

    public void Begin(CommandContext around)
    {
        // A context of its own, so that frames and time counted here leave the given one alone;
        // only the plane pool is shared.
        context = new CommandContext { PlanePool = around.PlanePool };
        leader.SceneObject = new SceneObject("Leader");
        // Places the leader first, because Init is given its position.
        Lead(0);
        flocks = new FlockController();
        flocks.Init(Planes, Planes, leader, leader.Position, Speed, false);
        root.AddCommand(flocks);
    }

    protected override void OnPhysicsStep()
    {
        if (context == null || flocks == null)
            return;
        context.currentFrame++;
        context.currentTime += context.millisecondPerFrame;
        // Arc divided by radius gives the angle: 170 / 260 is about 0.65 radians a second, a round
        // in some 9.6 seconds.
        Lead(angle + Speed * Clock.FixedDelta / Radius);
        root.Run(context);
        var before = flocks.FlockList.Count;
        foreach (var flock in flocks.FlockList)
            flock.RefreshWithContext();
        // Waits until all five planes are in the list, and runs once, since the first FlockModify
        // added makes the second test fail.
        if (before == Planes && Object.Get<FlockModify>() == null)
        {
            flocks.RefreshOffset();
            foreach (var flock in flocks.FlockList)
            {
                var modify = Object.Add<FlockModify>();
                modify.flock = flock;
                modify.InitData();
            }
        }
    }

    private void Lead(float to)
    {
        angle = to;
        var (sine, cosine) = MathF.SinCos(angle);
        leader.Position = new Vector3(cosine * Radius, Height, sine * Radius);
        // The direction is the tangent of the circle: at angle 0 the leader stands at x 260 and
        // heads along +Z.
        leader.Rotation = Course.Facing(new Vector3(-sine, 0, cosine), leader.Rotation);
    }
}
