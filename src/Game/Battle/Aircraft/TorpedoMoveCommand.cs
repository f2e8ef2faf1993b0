/*
 * Flies a torpedo squadron through its sortie. Each step, Move picks one phase by the inherited
 * flags and by isDown and isUp, which are never set together. Approach keeps off until there is
 * room, MoveDown sinks and drops, and MoveUp climbs to endPoint and then raises the squadron's
 * IsBackToShip, which sends later steps to MoveToShip. OnLanding lowers that flag again.
 */
using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Makes room for its run, descends to the sea, drops the torpedoes and climbs away.</summary>
public sealed class TorpedoMoveCommand(
    CommandTransform owner,
    TorpedoSquadron squadron,
    float speed
) : AttackMoveCommand(owner, squadron, speed)
{
    private const float Beyond = 200;
    private const float Height = 500;

    private bool isDown;
    private bool isUp;

    /// <summary>It has once been far enough away for a run.</summary>
    private bool isOutRange;
    private Vector3 endPoint;

    protected override CommandTransform? Prey => squadron.TargetShip;

    protected override float EscapeReach => 10 * StepLength(FrameContext!);

    /// <summary>
    /// The order decides: a missing prey outranks the rest, so the branches with Prey! rely on that
    /// first test, and the way home goes before a new run.
    /// </summary>
    protected override void Move(CommandContext context)
    {
        if (IsMissing(Prey))
            MoveToPoint(context);
        else if (!IsGoToHead)
            GotoHead(context);
        else if (!IsTakeOff)
            TakeOff(context);
        else if (IsMoveStern)
            MoveStern(context);
        else if (IsMoveMidPoint)
            MoveMiddle(context);
        else if (squadron.IsBackToShip)
            MoveToShip(context);
        else if (isDown)
            MoveDown(Prey!, context);
        else if (isUp)
            MoveUp(context);
        else
            Approach(Prey!, context);
    }

    protected override void OnTakenOff(CommandContext context)
    {
        // TrySearchPath does nothing while the path's Goal is null, so the aim comes first.
        AimBeyond(Prey!, Beyond);
        AiPath.TrySearchPath(context);
    }

    protected override void OnLanding() => squadron.IsBackToShip = false;

    private void Approach(CommandTransform prey, CommandContext context)
    {
        var left = Course.Flat(Here, prey.Position);
        // At 900 from the prey with a DownDis of 1500, it flies straight on towards a goal 200
        // ahead until 1500 lie between them; then isOutRange closes this branch and it turns in.
        if (!isOutRange && left < AiPath.DownDis)
        {
            var ahead = Vector3.Transform(Vector3.UnitZ, squadron.Rotation);
            AiPath.Goal = Here + ahead * Beyond;
            FlyPath(context);
            return;
        }
        isOutRange = true;
        AimBeyond(prey, Beyond);
        FlyPath(context);
        if (left > squadron.PlaneData.AttackRange)
            return;
        isDown = true;
        AiPath.TurningSpeed = 2;
    }

    private void MoveDown(CommandTransform prey, CommandContext context)
    {
        if (squadron.IsBombardment)
        {
            Dive(prey, WeaponType.Torpedo, context);
            return;
        }
        var left = Course.Flat(Here, prey.Position);
        AimBeyond(prey, 500);
        FlyPath(context);
        // With a DownDis of 1500 it is 400 high at a distance of 1200, and 250 high at 750, where
        // it drops.
        var height = Height * Math.Min(left / AiPath.DownDis, 1);
        squadron.Position = Here with { Y = height };
        if (left > AiPath.DownDis * 0.5f)
            return;
        squadron.DropTropedo(context);
        // isDown stays set here, so the next step can come back to MoveDown, where IsBombardment
        // chooses the dive.
        if (BeginsDive(context))
            return;
        var away = Vector3.Transform(Vector3.UnitZ, squadron.Rotation);
        endPoint = (Here + away * 500) with { Y = Height };
        (isDown, isUp) = (false, true);
    }

    private void MoveUp(CommandContext context)
    {
        FlyTo(endPoint, context);
        if (Vector3.Distance(Here, endPoint) > 10 * StepLength(context))
            return;
        isUp = false;
        AiPath.TurningSpeed = 3;
        squadron.IsBackToShip = true;
    }
}
