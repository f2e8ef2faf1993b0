/*
 * Flies a scout out over the head and take-off points and then around its owner without end.
 * ScoutSquadron supplies the plane and the mover; ScoutMoveCommand picks the stage on each move
 * and, once circling, steers for a point that RoundMove shifts along the circle.
 */
using System.Numerics;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Circles around its ship as long as it lives, and widens what she sees.</summary>
public sealed class ScoutSquadron : SquadronBase
{
    /// <summary>
    /// Relies on the base constructor having created the state machine, to which it adds the smoke
    /// state.
    /// </summary>
    public ScoutSquadron(in Launch launch)
        : base(launch, "Scout") => StateMachineSystem!.RegState(new SquadronStateSmoke(this));

    protected override PlaneBase MakePlane(CommandContext context) =>
        new ScoutCommand(PlaneData, IsEnemy, this);

    protected override AirMoveCommand MakeMove() =>
        new ScoutMoveCommand(Owner, this, PlaneData.Speed);
}

/// <summary>A scout has nothing to attack with.</summary>
public sealed class ScoutCommand(PlaneData planeData, bool isEnemy, SquadronBase owner)
    : PlaneBase(planeData, isEnemy, owner);

/// <summary>Chases a point that moves on around the ship each time it is reached.</summary>
public sealed class ScoutMoveCommand(CommandTransform owner, SquadronBase squadron, float speed)
    : AirMoveCommand(owner, squadron, speed)
{
    private const float Beyond = 1000;
    private const float Height = 500;
    private const float Near = 50;
    private const float AddAngle = 0.05f;

    /// <summary>On the circle, in radians.</summary>
    private float angle = 30;
    private Vector3 lastDir;

    protected override void Move(CommandContext context)
    {
        if (!IsGoToHead)
            GotoHead(context);
        else if (!IsTakeOff)
            TakeOff(context);
        else
            RoundMove(context);
    }

    protected override void RotateTowards(Vector3 direction, CommandContext context)
    {
        if (direction.LengthSquared() < 1e-10f)
            return;
        var heading = Course.Heading(SelfSquadron.Rotation);
        // Capped at 1 so that a long frame can't turn past the wanted heading.
        var share = Math.Min(1, AiPath.TurningSpeed * context.millisecondPerFrame / 1000);
        var turn = Course.Between(heading, Course.Heading(direction)) * share;
        SelfSquadron.Rotation = Course.Turn(heading + turn);
    }

    private void RoundMove(CommandContext context)
    {
        // With a radar range of 1000 the radius is 2000, and each AddAngle moves the point about
        // 100 units, which is beyond Near.
        var radius = SelfSquadron.PlaneData.RadarRange + Beyond;
        var (sine, cosine) = MathF.SinCos(angle);
        // Height replaces the owner's own Y, so the circle stays level at 500.
        var point = (Owner.Position + new Vector3(cosine, 0, sine) * radius) with { Y = Height };
        // The shifted angle counts from the next call; this one still steers for the old point.
        if (Vector3.Distance(Here, point) <= Near)
            angle += AddAngle;
        var wanted = Course.Unit(point - Here);
        // Zero means no direction yet, so the first one is taken unblended.
        if (lastDir == Vector3.Zero)
            lastDir = wanted;
        // Keeps a twentieth of the old direction: from (1, 0, 0) towards (0, 0, 1) gives (0.05, 0,
        // 0.95). The blend is per call, whatever the frame time.
        lastDir = wanted + (lastDir - wanted) * 0.05f;
        RotateTowards(lastDir, context);
        SelfSquadron.Position += lastDir * StepLength(context);
    }
}
