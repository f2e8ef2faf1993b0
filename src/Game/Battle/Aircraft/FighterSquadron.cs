/*
 * Chooses a fighter squadron's target, judges when it may fire and deals out its volleys.
 * WantsAttack tests interval, angle and range, and AttackTarget spends one unit of ammunition on a
 * shot for each plane left. Running out of ammunition or losing the target makes IsBackShip true,
 * which FighterMoveCommand reads to turn home.
 */
using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Hunts the nearest enemy squadron, until that is gone or its own ammunition is.</summary>
public sealed class FighterSquadron : SquadronBase
{
    /// <summary>Degrees off the nose at which it still fires.</summary>
    private const int Ahead = 91;

    /// <summary>
    /// Side of the muzzle for the next volley; it flips after each one.
    /// </summary>
    private bool isLeft;

    public FighterSquadron(in Launch launch)
        : base(launch, "Fighter")
    {
        StateMachineSystem!.RegState(new SquadronStateAttack(this));
        StateMachineSystem.RegState(new SquadronStateSmoke(this));
        CalculationTarget(launch.Context);
    }

    public SquadronBase? TargetSquadron { get; private set; }

    public override bool IsBackShip() => PlaneData.Bullets <= 0 || Targets.IsGone(TargetSquadron);

    /// <summary>A volley: one shot for each plane that is left.</summary>
    public override void AttackTarget(CommandContext context)
    {
        if (PlaneData.Bullets < 1 || TargetSquadron is not { } target)
            return;
        // The first plane fires for the whole squadron: with 4 planes left and an Atk of 10, a
        // volley is up to 4 hits of 10. A shot without a visible shooter starts from this plane's
        // own position.
        var plane = (FighterCommand)PlaneList[0];
        for (int i = 0, count = PlaneData.GetLetfPlaneNum(); i < count; i++)
        {
            var shooter = i < FlockManager?.FlockList.Count ? FlockManager.FlockList[i] : null;
            plane.FighterAttack(target, shooter?.GetFighterShootTransform(isLeft), context);
        }
        PlaneData.Bullets--;
        isLeft = !isLeft;
        LastAttackTime = context.currentTime;
        if (context.PlanePool != null)
            FightEffects.Sound(SceneObject, "FightPlaneGun");
    }

    protected override PlaneBase MakePlane(CommandContext context) =>
        new FighterCommand(PlaneData, IsEnemy, this);

    protected override AirMoveCommand MakeMove() =>
        new FighterMoveCommand(Owner, this, PlaneData.Speed);

    protected override void CalculationTarget(CommandContext context)
    {
        if (Targets.IsGone(TargetSquadron))
            TargetSquadron = Targets.Nearest(context.dataSources.GetSquadrons(!IsEnemy), Position);
    }

    /// <summary>
    /// AttackInterval is scaled by 1000 to match currentTime, so an interval of 2 needs 2000
    /// between volleys.
    /// </summary>
    protected override bool WantsAttack(CommandContext context) =>
        context.currentTime - LastAttackTime >= PlaneData.AttackInterval * 1000
        && TargetSquadron is { } target
        && IsAhead(target)
        && GetDistance(target) <= PlaneData.AttackRange;

    /// <summary>
    /// The angle is taken in space, so height counts: an enemy straight abeam, at 90 degrees, is
    /// still fired at, one at 91 is not.
    /// </summary>
    private bool IsAhead(SquadronBase target) =>
        Course.WholeAngle(Vector3.Transform(Vector3.UnitZ, Rotation), target.Position - Position)
        < Ahead;
}
