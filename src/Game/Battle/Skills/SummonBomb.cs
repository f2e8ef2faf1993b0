/*
 * Flies a bomb in a straight line from its start towards its target and deals its damage once it
 * is near and finds something to hit. The constructor fixes the course and looks for land along
 * it; RefreshWithContext then moves the bomb each frame and decides when it ends. IsExplode both
 * tests for victims and hurts them, while Explode handles only the effect, the replay record, the
 * sound and the removal. The land point changes what is shown and recorded, not who is hurt.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Skills;

/// <summary>A bomb of a called bomber. It hurts the defending side only.</summary>
public sealed class SummonBomb : Projectile
{
    /// <summary>
    /// Units at exactly this distance are still hit.
    /// </summary>
    private const float EffectiveRadius = 180;

    /// <summary>This near to its target it goes off.</summary>
    private const float Near = 10;

    private readonly Vector3 startPosition;
    private readonly Vector3 targetPos;
    /// <summary>
    /// Unit vector, set once; the bomb does not steer after a moving ship.
    /// </summary>
    private readonly Vector3 direction;
    private readonly int hurt;
    /// <summary>
    /// In percent, where 100 means the full damage.
    /// </summary>
    private readonly int buildPercent;
    private readonly float speed;
    private readonly int frame;

    /// <summary>Where it strikes land; null over water.</summary>
    private readonly Vector3? land;

    /// <param name="buildPercent">What buildings and mines take of its damage.</param>
    public SummonBomb(
        Vector3 target,
        Vector3 start,
        int hurt,
        float speed,
        int buildPercent,
        CommandContext context
    )
        : base(start)
    {
        (startPosition, targetPos) = (start, target);
        (this.hurt, this.speed, this.buildPercent) = (hurt, speed, buildPercent);
        // The frame of the drop, not of the blast; the replay record needs it to start the bomb at
        // the right moment.
        frame = context.currentFrame;
        direction = Course.Unit(target - start);
        Heading = Course.Facing(direction, Heading);
        // The ray ends at the target and sees the island layer only, so land beyond the target is
        // not found.
        land = Physics.Cast(
            new Ray(start, direction),
            out var hit,
            Vector3.Distance(start, target),
            LayerMaskEnum.LAYERMASK_ISLAND
        )
            ? hit.Point
            : null;
        Show(context.BulletPool?.GetTransform("Boom"));
    }

    /// <summary>The row of the effect that it has on land.</summary>
    public int BombEffect { get; init; }

    public bool IsPlaySound { get; init; }

    public override void RefreshWithContext()
    {
        var context = FrameContext!;
        // Speed is per second: at speed 400 and 50 milliseconds a frame the bomb moves 400 * 50 /
        // 1000 = 20.
        MoveTo(Position + direction * (speed * context.millisecondPerFrame / 1000));
        // The order matters, because IsExplode does damage and must run only when the bomb is
        // near. If it finds nobody, the bomb falls on and may try again next frame, until it
        // reaches height zero and ends with the big splash.
        if (Vector3.Distance(Position, targetPos) <= Near && IsExplode(context))
            Explode(context, "Fx_paojishuihua", FightEffectType.WaterFlower);
        else if (Position.Y <= 0)
            Explode(context, "Fx_paojishuihua_bbig", FightEffectType.WaterFlowerBig);
    }

    /// <summary>Does its damage to all that it finds; false when there is nothing.</summary>
    public bool IsExplode(CommandContext context)
    {
        var isHit = false;
        foreach (var ship in context.dataSources.GetShips(true))
        {
            // Units that are already gone are passed over, so a wreck alone does not set the bomb
            // off.
            if (Targets.IsGone(ship) || !IsInEffectiveRadius(ship.Position))
                continue;
            isHit = true;
            ship.ShowMissType(MissType.Hit, hurt, 0, null, WeaponType.Skill, context);
        }
        // Ships take the full hurt, buildings and mines this share, with the fraction cut off: 250
        // at 33 percent is 82.5 and becomes 82.
        var damage = (int)(hurt * buildPercent / 100f);
        foreach (
            var buildings in (List<Buildings.BuildingBase>[])
                [context.dataSources.GetNavalMines(true), context.dataSources.GetBuildings(true)]
        )
        foreach (var building in buildings)
        {
            if (Targets.IsGone(building) || !IsInEffectiveRadius(building.Position))
                continue;
            isHit = true;
            building.ShowDamage(damage, 0, WeaponType.Skill);
        }
        return isHit;
    }

    private bool IsInEffectiveRadius(Vector3 position) =>
        Course.Flat(Position, position) <= EffectiveRadius;

    private void Explode(CommandContext context, string splash, int record)
    {
        // Land has its own effect, taken from the BombEffect row, and the splash passed in is then
        // ignored. Without an effect pool nothing is shown, but the bomb is still recorded and
        // removed.
        if (context.effectPool != null && land is { } ground)
        {
            var name = ConfigManager.GetInstance().Effect().GetItem(BombEffect)?.Effect ?? "";
            var over = ground + new Vector3(0, 50, 0);
            FightEffects.Play(context, name, over, Quaternion.Identity, 3, BombEffect);
        }
        else if (context.effectPool != null)
        {
            var turn = Angles.ToRotation(new Vector3(0, 135, 0));
            FightEffects.Play(context, splash, Position, turn, 3, record);
        }
        // Start, end, speed and drop frame describe the whole straight flight. Over land the end
        // is the point on the ground, not where the bomb was when it went off.
        context.fightReplayDetail?.AddBulletObject(
            ReplayBulletType.SummonBomb,
            1,
            startPosition,
            land ?? Position,
            speed,
            frame,
            false
        );
        if (IsPlaySound)
            FightEffects.Sound(Camera.Main?.Object, "Skill/CallBombing03");
        Leave(context, 0.1f);
    }
}
