using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// A gun's shot at a ship: it flies in an arc over the sea and strikes the first hull in its way or falls into the
/// water. Hit and piercing are decided when it strikes.
/// </summary>
public abstract class Shell : Projectile
{
    /// <summary>Shells are this much faster than their data say.</summary>
    internal const float Haste = 1.5f;

    private const string Splash = "Fx_paojishuihua_small";

    private readonly float muzzle;
    private readonly uint hulls;
    private readonly Arc arc;
    private bool hasBegun;

    /// <param name="launcher">The ship or building that fired.</param>
    /// <param name="isEnemy">The side that it flies at.</param>
    protected Shell(
        CommandBase launcher,
        Vector3 start,
        Vector3 aim,
        bool isEnemy,
        ArtilleryData artilleryData,
        CommandContext context,
        int index,
        int serverSeq
    )
        : base(start with { Y = 0 })
    {
        Launcher = launcher;
        TargetPos = aim;
        TargetIsEnemy = isEnemy;
        ArtilleryData = artilleryData;
        Index = index;
        ServerSeq = serverSeq;
        arc = new Arc(Position, aim);
        hulls = isEnemy
            ? LayerMaskEnum.LAYERMASK_ENEMY_MISSILE_CHECK
            : LayerMaskEnum.LAYERMASK_MISSILE_CHECK;
        Heading = Course.Facing(arc.Direction, Heading);
        Lift = muzzle = start.Y;
        Show(
            FightFxNumbernManager.Instance.PlayFxObject(launcher, context, Name, BudgetSide, out _)
        );
        context.fightReplayDetail?.AddBulletObject(
            BulletType,
            artilleryData.ShootNum,
            Position,
            aim,
            artilleryData.Speed,
            -1,
            false
        );
    }

    public CommandBase Launcher { get; }

    public Vector3 TargetPos { get; }

    public bool TargetIsEnemy { get; }

    /// <summary>The gun's own data, which may change while the shell flies.</summary>
    public ArtilleryData ArtilleryData { get; }

    /// <summary>Its place in the salvo.</summary>
    public int Index { get; }

    /// <summary>-1 for the shots of a captain's covering fire, which set off nothing.</summary>
    public int ServerSeq { get; }

    /// <summary>The lasting harm that it may do to a ship.</summary>
    public List<int> FixBuffList { get; set; } = [];

    /// <summary>The effect that shows it.</summary>
    protected abstract string Name { get; }

    protected abstract int BulletType { get; }

    protected abstract int WeaponType { get; }

    /// <summary>The occasion that a piercing hit is to the buffs of the ship that fired.</summary>
    protected abstract int HitTrigger { get; }

    /// <summary>The side under which its picture counts.</summary>
    protected abstract bool BudgetSide { get; }

    public override void RefreshWithContext()
    {
        if (IsRemove || FrameContext is not { } context)
            return;
        var travel = ArtilleryData.Speed * context.millisecondPerFrame / 1000 * Haste;
        var from = Position;
        var next = arc.Next(from, travel);
        // It begins at the height of the sea, but is seen to leave its muzzle.
        Lift = muzzle * Math.Min(1, Course.Flat(next, TargetPos) / Math.Max(1, arc.Distance));
        var way = next - from;
        var length = way.Length();
        if (length > 0 && Physics.Cast(new Ray(from, way / length), out var hit, length, hulls))
        {
            MoveTo(hit.Point);
            Explode(context, hit.Object);
            return;
        }
        MoveTo(next);
        if (next.Y <= 0 && hasBegun)
            DropSea(context);
        hasBegun = true;
    }

    /// <summary>The shot missed, or didn't pierce.</summary>
    protected virtual void OnFailed(ShipBase? attacker, CommandContext context) { }

    /// <summary>It pierced; what only some shells do to the struck ship.</summary>
    protected virtual void OnPierced(ShipBase attacker, ShipBase struck, CommandContext context) { }

    protected virtual bool SetsOff => true;

    protected virtual void OnSplash(SceneObject splash) { }

    private void Explode(CommandContext context, SceneObject hit)
    {
        if (CommandUpdate.Find<CommandTransform>(hit) is ShipBase { IsSink: false } struck)
            Strike(struck, context);
        Destroy(context);
    }

    private void Strike(ShipBase struck, CommandContext context)
    {
        var attacker = Launcher as ShipBase;
        struck.BeAttack(Position, context);
        if (!DamageCalculation.IsHit(ArtilleryData.Hits, struck.ShipData.Agility, context.random))
        {
            struck.ShowMissType(MissType.Miss, 0, 0, Launcher, WeaponType, context);
            struck.TriggerBuff(TriggerType.HitMiss, context);
            OnFailed(attacker, context);
            return;
        }
        var armor = (int)struck.ShipData.Armor;
        if (
            !DamageCalculation.IsArmorPenetration(
                ArtilleryData.CriticalStrike,
                armor,
                context.random
            )
        )
        {
            struck.ShowMissType(MissType.NotBreakDown, 0, 0, Launcher, WeaponType, context);
            OnFailed(attacker, context);
            return;
        }
        struck.ShowMissType(MissType.Hit, ArtilleryData.Atk, 0, Launcher, WeaponType, context);
        if (attacker == null || !SetsOff)
            return;
        attacker.TriggerBuff(TriggerType.HitTarget, context);
        attacker.TriggerBuff(HitTrigger, context);
        OnPierced(attacker, struck, context);
        LastingHarm.Roll(struck, FixBuffList, context, spendsGuard: true);
    }

    private void DropSea(CommandContext context)
    {
        if (
            FightEffects.Play(
                context,
                Splash,
                Position with
                {
                    Y = 12.2f,
                },
                Heading,
                3,
                FightEffectType.WaterFlowerSmall
            ) is
            { } splash
        )
            OnSplash(splash);
        Destroy(context);
    }

    private void Destroy(CommandContext context)
    {
        if (Picture == null)
        {
            Leave(context, 0);
            return;
        }
        Leave(
            context,
            0.2f,
            () => FightFxNumbernManager.Instance.Destroy(Launcher, Name, BudgetSide)
        );
    }
}
