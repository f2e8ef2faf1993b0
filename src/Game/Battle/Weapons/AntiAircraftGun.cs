/*
 * Leaves the running of the weapon to GunBase and fills in its two steps against aircraft, the
 * smoke and the missile.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>Flak.</summary>
public sealed class AntiAircraftGun(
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
    protected override void ShowAirSmoke(CommandContext context) => AirSmokeEffect(context);

    /// <summary>
    /// AttackTransform must be set by now, since its position is read without a test.
    /// </summary>
    protected override void AttackAir(CommandContext context) =>
        CreateAirMissile(0, AttackTransform!.Position, ShotIndex, context);
}
