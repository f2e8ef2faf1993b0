/*
 * Answers GunBase's hooks for targets at sea, in the air and on shore, choosing the shot and the
 * effects for each. The air and building shots read AttackTransform without a check, so a target
 * must be set before they are called.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>A gun against everything.</summary>
public sealed class MultipleGun(
    CommandTransform owner,
    JsonData data,
    JsonData? attackTargets,
    bool isEnemy,
    bool isMainGun,
    int power,
    float gap,
    int hit,
    float attackRange
) : GunBase(owner, data, attackTargets, isEnemy, isMainGun, power, gap, hit, attackRange)
{
    /// <summary>
    /// Main guns of this kind get the machine gun effect too.
    /// </summary>
    protected override void ShowEffect(CommandContext context) => MachineGunEffect(context);

    protected override void ShowAirSmoke(CommandContext context) => AirSmokeEffect(context);

    protected override void AttackSea(CommandContext context) => FireAtShip(context);

    protected override void AttackAir(CommandContext context) =>
        CreateAirMissile(0, AttackTransform!.Position, ShotIndex, context);

    /// <summary>
    /// Starts from the gun's Position, where OnlySeaGun starts from Muzzle().
    /// </summary>
    protected override void AttackBuilding(CommandContext context) =>
        CreateBuildMissile(0, AttackTransform!.Position, Position, context, ShotIndex);
}
