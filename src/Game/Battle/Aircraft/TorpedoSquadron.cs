/*
 * Chooses the ship to attack and counts the salvos, while TorpedoMoveCommand flies the run and
 * calls DropTropedo when it is near enough. The attack state only marks IsAttackShip and launches
 * nothing. The base's StateChange sees to the target before it asks WantsAttack.
 */
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Attacks the nearest ship, with a torpedo of each plane in each sortie.</summary>
public sealed class TorpedoSquadron : SquadronBase
{
    /// <summary>From here the run begins, whatever the planes' data say.</summary>
    private const float RunDistance = 1200;

    public TorpedoSquadron(in Launch launch)
        : base(launch, "Torpedo")
    {
        // The base constructor has already made the plane and its move command, but both work with
        // this same PlaneData and so see the new range.
        PlaneData.AttackRange = RunDistance;
        StateMachineSystem!.RegState(new SquadronStateAttack(this));
        StateMachineSystem.RegState(new SquadronStateSmoke(this));
        CalculationTarget(launch.Context);
    }

    public ShipBase? TargetShip { get; private set; }

    public bool IsAttackShip { get; private set; }

    public bool IsBackToShip { get; set; }

    public override bool IsBackShip() => PlaneData.Bullets < 1;

    public override void AttackTarget(CommandContext context) => IsAttackShip = true;

    public void DropTropedo(CommandContext context)
    {
        if (PlaneData.Bullets <= 0 || TargetShip == null)
            return;
        foreach (var plane in PlaneList)
            plane.AttackTarget(this, Owner, TargetShip, false, context, 0);
        // One for the whole salvo: four planes launch four torpedoes and use up one.
        PlaneData.Bullets--;
    }

    protected override PlaneBase MakePlane(CommandContext context) =>
        new TorpedoPlaneCommand(PlaneData, IsEnemy, this);

    protected override AirMoveCommand MakeMove() =>
        new TorpedoMoveCommand(Owner, this, PlaneData.Speed);

    protected override void CalculationTarget(CommandContext context)
    {
        // It keeps its ship until she is gone, even when another comes nearer.
        if (Targets.IsGone(TargetShip))
            TargetShip = Targets.Nearest(context.dataSources.GetShips(!IsEnemy), Position);
    }

    protected override bool WantsAttack(CommandContext context) =>
        TargetShip != null && Course.Flat(TargetShip.Position, Position) <= PlaneData.AttackRange;
}
