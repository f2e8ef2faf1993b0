/*
 * Adapts Shell to main guns, adding what a captain's buffs do on failure or piercing and a sound
 * for the splash. The aim is flattened to height 0 before Shell builds its arc, so the shot is
 * laid on the sea's surface whatever the target's height.
 */
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>The shell of a main gun.</summary>
public sealed class Missile(
    CommandBase launcher,
    Vector3 start,
    Vector3 aim,
    bool targetIsEnemy,
    ArtilleryData artilleryData,
    CommandContext context,
    int index,
    int serverSeq
)
    : Shell(
        launcher,
        start,
        aim with
        {
            Y = 0,
        },
        targetIsEnemy,
        artilleryData,
        context,
        index,
        serverSeq
    )
{
    protected override string Name => ShipTeamCommandFxEnum.FX_kaipao_zidan_big;

    protected override int BulletType => ReplayBulletType.Missile;

    protected override int WeaponType => Core.Fights.WeaponType.MainGun;

    protected override int HitTrigger => TriggerType.MainGunHit;

    // Pictures count separately for each side fired at.
    protected override bool BudgetSide => TargetIsEnemy;

    // With -1, Shell still shows the damage of a piercing hit but stops before triggers, OnPierced
    // and lasting harm.
    protected override bool SetsOff => ServerSeq != -1;

    // Runs for a miss and for a hit that doesn't pierce, even when ServerSeq is -1. A building as
    // launcher arrives as null and has no buff to end.
    protected override void OnFailed(ShipBase? attacker, CommandContext context) =>
        attacker?.EndCaptainBuffByType(CaptainBuffType.NextAttackAddDamage, context);

    protected override void OnPierced(ShipBase attacker, ShipBase struck, CommandContext context)
    {
        if (attacker.GetBuffByType(CaptainBuffType.MustCatchFire) != null)
            LastingHarm.Force(struck, DeBuffType.CatchFire, context);
    }

    protected override void OnSplash(SceneObject splash) =>
        OrbekCore.Instance.GetAudioManager()?.PlayAudioClipByEventChorda(splash, "Water_hit");
}
