using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Falls, and hurts all ships and buildings of the other side that lie around the place where it comes down.</summary>
public sealed class Bomb : Projectile
{
    private const float Speed = 1500;

    /// <summary>From here down it looks for something to hit.</summary>
    private const float Low = 5;

    private readonly CommandBase launcher;
    private readonly Vector3 direction;
    private readonly bool isEnemy;

    /// <param name="isEnemy">The side that dropped it.</param>
    public Bomb(
        CommandBase launcher,
        Vector3 target,
        Vector3 start,
        int hurt,
        bool isEnemy,
        CommandContext context
    )
        : base(start)
    {
        this.launcher = launcher;
        this.isEnemy = isEnemy;
        Hurt = hurt;
        direction = Course.Unit(target - start);
        Heading = Course.Facing(direction, Heading);
        Show(context.BulletPool?.GetTransform("Bomb"));
    }

    public int Hurt { get; }

    public List<int> FixBuffList { get; init; } = [];

    /// <summary>The list that holds it runs it; it has nothing to refresh.</summary>
    public override void Run(CommandContext context)
    {
        base.Run(context);
        if (IsRemove)
            return;
        MoveTo(Position + direction * (Speed * context.millisecondPerFrame / 1000));
        if (Position.Y > Low)
            return;
        var isHit = IsExplode(context);
        if (!isHit && Position.Y > 0)
            return;
        var blast = Blast(context);
        if (!isHit)
            FightEffects.Sound(blast, "AirBomHitBoom");
        Leave(context, 0.1f);
    }

    /// <summary>Does its damage to all that it finds; false when there is nothing.</summary>
    public bool IsExplode(CommandContext context)
    {
        var at = Position with { Y = 0 };
        var isHit = false;
        // Ships and buildings leave the lists in their own refresh, not while these are walked.
        foreach (var ship in context.dataSources.GetShips(!isEnemy))
        {
            if (Targets.IsGone(ship) || !ship.IsInEffectiveRadius(at))
                continue;
            isHit = true;
            ship.ShowMissType(MissType.Hit, Hurt, 0, launcher, WeaponType.Skill, context);
            LastingHarm.Roll(ship, FixBuffList, context, spendsGuard: true);
        }
        foreach (var building in context.dataSources.GetBuildings(!isEnemy))
        {
            if (Targets.IsGone(building) || !building.IsInEffectiveRadius(at))
                continue;
            isHit = true;
            building.ShowDamage(Hurt, 0, WeaponType.Skill, launcher);
        }
        return isHit;
    }

    private SceneObject? Blast(CommandContext context)
    {
        if (context.effectPool == null)
            return null;
        var isLand = Ground.IsIsland(Position);
        return FightEffects.Play(
            context,
            isLand ? "Fx_paojitudi" : "Fx_paojishuihua",
            Position with
            {
                Y = 12.2f,
            },
            Quaternion.Identity,
            3,
            isLand ? FightEffectType.HitGround : FightEffectType.WaterFlower
        );
    }
}
