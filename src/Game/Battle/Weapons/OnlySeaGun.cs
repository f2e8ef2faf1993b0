/*
 * Answers GunBase's hooks for ships and buildings only, leaving those for air targets as the base
 * has them. The firing effect depends on whether it is a main gun.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>A gun against ships and shores.</summary>
public sealed class OnlySeaGun(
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
    protected override void ShowEffect(CommandContext context)
    {
        if (IsMainGun)
            MainGunEffect(context);
        else
            MachineGunEffect(context);
    }

    protected override void AttackSea(CommandContext context) => FireAtShip(context);

    /// <summary>
    /// Needs AttackTransform to be set; the shot goes to where the target stands now.
    /// </summary>
    protected override void AttackBuilding(CommandContext context) =>
        CreateBuildMissile(0, AttackTransform!.Position, Muzzle(), context, ShotIndex);
}
