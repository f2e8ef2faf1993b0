/*
 * Keeps one target for a bombing squadron and lets its planes release on it, while
 * BombingMoveCommand decides when, and moves the sortie on through the two stage flags kept here.
 * The target stands until it is gone; only then is another looked for.
 */
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Attacks the nearest ship or building, with one bomb in each sortie.</summary>
public sealed class BombingSquadron : SquadronBase
{
    public BombingSquadron(in Launch launch)
        : base(launch, "Bombing") => CalculationTarget(launch.Context);

    /// <summary>A ship or a building.</summary>
    public CommandTransform? Target { get; private set; }

    /// <summary>On its way to the target.</summary>
    public bool IsMoveToTarget { get; set; }

    public bool IsBackToShip { get; set; }

    public override bool IsBackShip() => PlaneData.Bullets < 1;

    public void Bombardment(CommandContext context)
    {
        for (var i = 0; i < PlaneList.Count; i++)
            PlaneList[i].AttackTarget(this, Owner, Target!, false, context, i);
        // One unit of ammunition pays for the whole volley, however many planes released.
        PlaneData.Bullets--;
    }

    protected override PlaneBase MakePlane(CommandContext context) =>
        new BomberCommand(PlaneData, IsEnemy, this);

    protected override AirMoveCommand MakeMove() =>
        new BombingMoveCommand(Owner, this, PlaneData.Speed);

    protected override void CalculationTarget(CommandContext context)
    {
        if (!Targets.IsGone(Target))
            return;
        var here = Position;
        var ship = Targets.Nearest(context.dataSources.GetShips(!IsEnemy), here);
        var building = Targets.Nearest(context.dataSources.GetBuildings(!IsEnemy), here);
        // Flat distance decides, and a tie goes to the ship: with the ship at 400, a building at
        // 400 loses and one at 399 wins. When both are null, Target is null too.
        Target =
            ship == null ? building
            : building == null ? ship
            : Course.Flat(building.Position, here) < Course.Flat(ship.Position, here) ? building
            : ship;
    }
}
