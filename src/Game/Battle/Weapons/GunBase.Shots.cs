/*
 * Turns a shot into a projectile and its show of flash, sound and recoil. The Create methods build
 * what flies at a ship, plane or building, do nothing once the owner is gone, and pass it through
 * Launch. FireAtShip works out muzzle and aim before it calls CreateShipMissile. The effect
 * methods go through Flash, and without a flash there is neither sound nor recoil. Muzzle and
 * ShotIndex both read LeftShootNum, so these methods must run before AttackTarget counts the shot
 * off.
 */
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>What leaves a gun: flashes, shells and tracers.</summary>
public abstract partial class GunBase
{
    /// <summary>World units by which a heavy turret is thrown back.</summary>
    private const float RecoilWay = 2.2f;

    public virtual void CreateShipMissile(
        int serverSeq,
        Vector3 target,
        Vector3 start,
        CommandContext context,
        int index
    )
    {
        if (GetOwnerIsDestory())
            return;
        // Missile takes start before target and GunFire takes target before start. Both are
        // vectors, so the compiler wouldn't notice a swap. The side passed on is the target's,
        // hence !IsEnemy.
        Shell shell = IsMainGun
            ? new Missile(Owner!, start, target, !IsEnemy, ArtilleryData, context, index, serverSeq)
            : new GunFire(
                Owner!,
                target,
                start,
                ArtilleryData,
                !IsEnemy,
                context,
                index,
                serverSeq
            );
        shell.FixBuffList = FixBuffList;
        Launch(shell);
    }

    /// <summary>Planes are hit at once; what flies at them is only seen.</summary>
    public virtual void CreateAirMissile(
        int serverSeq,
        Vector3 target,
        int index,
        CommandContext context
    )
    {
        if (GetOwnerIsDestory())
            return;
        (AttackTransform as SquadronBase)?.ShowDamage(ArtilleryData.Atk, 0);
        // Damage above and the buff below don't depend on this test, so the outcome is the same
        // when nobody watches.
        if (GunFireBullet.IsSeen(context))
            Launch(new GunFireBullet(Owner!, target, Position, 4000, context, false));
        (Owner as ShipBase)?.TriggerBuff(TriggerType.HitPlane, context);
    }

    /// <summary>
    /// The target building is null when AttackTransform is of another kind; the missile still flies
    /// to the given point.
    /// </summary>
    public virtual void CreateBuildMissile(
        int serverSeq,
        Vector3 target,
        Vector3 start,
        CommandContext context,
        int index
    )
    {
        if (!GetOwnerIsDestory())
            Launch(
                new BuildingMissile(
                    Owner!,
                    target,
                    start,
                    ArtilleryData.Atk,
                    ArtilleryData.Speed,
                    AttackTransform as BuildingBase,
                    context,
                    index,
                    serverSeq,
                    !IsEnemy
                )
            );
    }

    /// <summary>
    /// The target must be a ship, as AttackTarget makes sure before it calls AttackSea. In a salvo
    /// of 3, the first shot has LeftShootNum 3, so it leaves muzzle 3 with index 0; the last leaves
    /// muzzle 1 with index 2.
    /// </summary>
    protected void FireAtShip(CommandContext context)
    {
        var muzzle = Muzzle();
        var aim = ((ShipBase)AttackTransform!).GetStandardPoint(
            context,
            ArtilleryData.Speed,
            muzzle
        );
        CreateShipMissile(0, aim, muzzle, context, ShotIndex);
    }

    /// <summary>
    /// Muzzle is read before Recoil moves the model, so a gun not yet mounted measures its place
    /// from the turret at rest.
    /// </summary>
    protected void MainGunEffect(CommandContext context)
    {
        if (Flash(context, "FX_kaipao_big", Muzzle(), 3, FightEffectType.Fire) == null)
            return;
        FightEffects.Sound(Obj, "Main_cannon_attack");
        Recoil();
    }

    /// <summary>
    /// The sound hangs on the flash, not on the gun's model, so it needs no model.
    /// </summary>
    protected void MachineGunEffect(CommandContext context)
    {
        if (Flash(context, "FX_kaipao", Muzzle(), 3, FightEffectType.Fire) is { } flash)
            OrbekCore
                .Instance.GetAudioManager()
                ?.PlayAudioClipByEventChorda(flash, "Main_cannon_attack");
    }

    /// <summary>
    /// The record of 0 keeps this smoke out of the replay's effects.
    /// </summary>
    protected void AirSmokeEffect(CommandContext context)
    {
        if (Flash(context, "FX_fangkongpaoji", Position, 0.5f, 0) != null)
            FightEffects.Sound(Obj, "Deputy_cannon_attack");
    }

    /// <summary>The turret is thrown back and runs out again. Where the gun stands doesn't change by it.</summary>
    private void Recoil()
    {
        if (Obj.IsGone())
            return;
        // The local rotation gives the direction in the parent's frame, as MoveLocal needs. An
        // unturned turret starts at (0, 0, -2.2) and runs back to zero, so its model must rest at
        // its parent's origin.
        var back = Vector3.Transform(-Vector3.UnitZ, Obj.LocalRotation) * RecoilWay;
        Tween.MoveLocal(Obj, Vector3.Zero, 0.8f).From(back).With(Ease.OutQuad);
    }

    /// <summary>
    /// Without a pool nothing is recorded either, since Play would record before it looks for the
    /// pool. Secondary guns on ships never update their facing, so they take the model's rotation
    /// while there is one.
    /// </summary>
    private SceneObject? Flash(
        CommandContext context,
        string name,
        Vector3 at,
        float seconds,
        int record
    ) =>
        context.effectPool == null
            ? null
            : FightEffects.Play(
                context,
                name,
                at,
                IsMainGun || IsShore || Obj.IsGone() ? Aim : Obj.Rotation,
                seconds,
                record
            );

    private void Launch(Projectile projectile)
    {
        // Set before the hand-over, so the launcher gets a projectile that already carries the
        // gun's ConfigID.
        projectile.ConfigID = ConfigID;
        Launcher.Launch(Owner, projectile);
    }
}
