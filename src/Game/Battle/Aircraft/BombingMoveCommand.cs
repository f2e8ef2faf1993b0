/*
 * Steers a bombing squadron through one sortie, one stage in each step, chosen in Move from flags
 * here, in the base class and on the squadron. After take-off the approach hands over to isDown,
 * the release to isUp, and the end of the climb to IsBackToShip; the landing flags of the base
 * then lead home. The flags are tested in a fixed order, so a stage clears its own flag when it
 * sets the next.
 */
using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Flies out, dives over the target, drops the bomb and climbs away.</summary>
public sealed class BombingMoveCommand(
    CommandTransform owner,
    BombingSquadron squadron,
    float speed
) : AttackMoveCommand(owner, squadron, speed)
{
    private const float Beyond = 200;
    private const float DropHeight = 350;
    private const float DiveDistance = 300;

    private bool isDown;
    private bool isUp;
    private Vector3 endPoint;

    protected override CommandTransform? Prey => squadron.Target;

    protected override bool FollowsDeck => false;

    protected override (float Steps, float Turning) Landing => (100, 20);

    protected override void Move(CommandContext context)
    {
        // A lost target overrides every other stage, even a landing, and this test is what makes
        // Prey! valid in the branches below.
        if (IsMissing(Prey))
            MoveToPoint(context);
        else if (!IsGoToHead)
            GotoHead(context);
        else if (IsMoveStern)
            MoveStern(context);
        else if (!IsTakeOff)
            TakeOff(context);
        else if (isDown)
            MoveDown(Prey!, context);
        else if (isUp)
            MoveUp(context);
        else if (squadron.IsMoveToTarget)
            Approach(Prey!, context);
        else if (IsMoveMidPoint)
            MoveMiddle(context);
        else if (squadron.IsBackToShip)
            MoveToShip(context);
    }

    protected override void OnTakenOff(CommandContext context)
    {
        squadron.IsMoveToTarget = true;
        AimBeyond(Prey!, Beyond);
        AiPath.TrySearchPath(context);
    }

    protected override void OnLanding() => squadron.IsBackToShip = false;

    private void Approach(CommandTransform prey, CommandContext context)
    {
        var left = Course.Flat(Here, prey.Position);
        var reach = DiveDistance;
        // A ship is engaged at 300 units, but for a building the reach is 300 steps of flight:
        // with steps of 2 units, 600.
        if (prey is BuildingBase)
        {
            AiPath.TurningSpeed = 7;
            Fly((prey.Position - Here) with { Y = 0 }, context);
            reach *= StepLength(context);
        }
        else
        {
            AimBeyond(prey, Beyond);
            FlyPath(context);
        }
        if (left > reach)
            return;
        squadron.IsMoveToTarget = false;
        isDown = true;
    }

    private void MoveDown(CommandTransform prey, CommandContext context)
    {
        if (squadron.IsBombardment)
        {
            Dive(prey, WeaponType.Plane, context);
            return;
        }
        FlyTo(prey.Position with { Y = DropHeight }, context);
        if (Course.Flat(Here, prey.Position) > StepLength(context))
            return;
        // The bomb goes first, so a squadron that begins its dive here has already spent it. In
        // that case isDown stays set, and later steps go to Dive through IsBombardment.
        squadron.Bombardment(context);
        if (BeginsDive(context))
            return;
        var ahead = Vector3.Transform(Vector3.UnitZ, squadron.Rotation);
        // The height is fixed, not added to its own: from (0, 350, 0) with the nose along Z it
        // climbs to (0, 500, 400).
        endPoint = (Here + ahead * 400) with { Y = 500 };
        (isDown, isUp) = (false, true);
    }

    private void MoveUp(CommandContext context)
    {
        FlyTo(endPoint, context);
        if (Vector3.Distance(Here, endPoint) > 10 * StepLength(context))
            return;
        AiPath.TurningSpeed = 0.8f;
        isUp = false;
        squadron.IsBackToShip = true;
    }
}
