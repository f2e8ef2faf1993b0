/*
 * Supplies the constants with which Shell flies, records and strikes as a secondary gun's shot.
 * The constructor takes aim before start, the reverse of Shell's order; both are Vector3, so the
 * compiler won't catch a swap.
 */
using System.Numerics;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>The shell of a secondary gun.</summary>
public sealed class GunFire(
    CommandBase launcher,
    Vector3 aim,
    Vector3 start,
    ArtilleryData artilleryData,
    bool isEnemy,
    CommandContext context,
    int index,
    int serverSeq
) : Shell(launcher, start, aim, isEnemy, artilleryData, context, index, serverSeq)
{
    protected override string Name => ShipTeamCommandFxEnum.FX_kaipao_zidan1;

    protected override int BulletType => ReplayBulletType.BuildingGunFire;

    protected override int WeaponType => Core.Fights.WeaponType.SecondaryGun;

    protected override int HitTrigger => TriggerType.SecondaryGunHit;

    /// <summary>
    /// Shells flying at either side count together under false.
    /// </summary>
    protected override bool BudgetSide => false;
}
