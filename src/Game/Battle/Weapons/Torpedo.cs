/*
 * Carries a torpedo from launch to its end in a straight line fixed by the run it is given. Each
 * refresh moves it, looks ahead for a hull, then checks range and islands. A hull leads through
 * Strike and Explode to End, the other cases straight to End, which writes the recording and gives
 * the picture back. Aircraft and skill torpedoes share this path but take their pictures directly
 * from the pool.
 */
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
/// Runs straight along the sea until it meets a ship, an island or the end of its range. It always hits; only the
/// ship's protection lowers what it does.
/// </summary>
public sealed class Torpedo : Projectile
{
    private const string Look = ShipTeamCommandFxEnum.FX_yulei_zidan;

    private readonly CommandBase launcher;
    private readonly Vector3 direction;
    private readonly Vector3 startPosition;
    private readonly int hurt;
    private readonly float speed;
    /// <summary>
    /// Compared with the straight distance from the start. TorpedoCommand passes its attack range
    /// times 1.25, so 1000 becomes 1250.
    /// </summary>
    private readonly float range;
    private readonly uint hulls;
    /// <summary>
    /// The step of launch, kept because the recording is written only at the end.
    /// </summary>
    private readonly int frame;

    /// <param name="launcher">The ship or the squadron.</param>
    /// <param name="isEnemy">The side that it runs at.</param>
    public Torpedo(
        CommandBase launcher,
        TorpedoSpread.Run run,
        int hurt,
        float speed,
        float range,
        bool isEnemy,
        CommandContext context,
        bool isSkill
    )
        : base(run.Start)
    {
        // Launcher and IsSkill must be set before IsLimited is read further down, since it is
        // worked out from both.
        this.launcher = launcher;
        this.hurt = hurt;
        this.speed = speed;
        this.range = range;
        IsEnemy = isEnemy;
        IsSkill = isSkill;
        startPosition = run.Start;
        direction = Course.Unit(run.Aim - run.Start);
        frame = context.currentFrame;
        hulls = isEnemy
            ? LayerMaskEnum.LAYERMASK_ENEMY_MISSILE_CHECK
            : LayerMaskEnum.LAYERMASK_MISSILE_CHECK;
        // Set before Show, which gives the picture its first rotation from Heading.
        Heading = Course.Facing(direction, Heading);
        // A limited picture is counted by the manager under launcher, look and side; End must give
        // it back with the same three.
        var picture = IsLimited
            ? FightFxNumbernManager.Instance.PlayFxObject(launcher, context, Look, isEnemy, out _)
            : context.BulletPool?.GetTransform(Look);
        picture?.Find("Skill")?.SetActive(isSkill);
        picture?.Find("Normal")?.SetActive(!isSkill);
        Show(picture);
    }

    public bool IsEnemy { get; }

    /// <summary>Launched by a captain's ability.</summary>
    public bool IsSkill { get; }

    public int AttackIndex { get; init; }

    public List<int> FixBuffList { get; init; } = [];

    /// <summary>The pictures of ships' own torpedoes are limited.</summary>
    private bool IsLimited => launcher is ShipBase && !IsSkill;

    public override void RefreshWithContext()
    {
        var context = FrameContext!;
        var step = speed * context.millisecondPerFrame / 1000;
        MoveTo(Position + direction * step);
        // Hulls come before range, so a ship met on the last step is still struck. The return
        // keeps End from running twice and recording the run twice.
        if (IsExplode(context, step))
        {
            Explode(context);
            return;
        }
        // Checked after the move, so a run may pass its range by less than a step: with a range of
        // 1250 and steps of 100 it ends at 1300.
        if (
            Vector3.Distance(Position, startPosition) >= range
            || Physics.Cast(new Ray(Position, direction), step, LayerMaskEnum.LAYERMASK_ISLAND)
        )
            End(context);
    }

    private bool IsExplode(CommandContext context, float step)
    {
        // Looks two steps ahead of the new place: at speed 100 and 50 ms a frame a step is 5 and
        // the ray 10. Successive rays overlap, which leaves no gap between steps.
        if (!Physics.Cast(new Ray(Position, direction), out var hit, step * 2, hulls))
            return false;
        if (CommandUpdate.Find<CommandTransform>(hit.Object) is ShipBase { IsSink: false } struck)
            Strike(struck, context);
        // Whatever the ray meets on the hull layers sets off the blast, even a ship already
        // sinking; only one still afloat takes damage.
        return true;
    }

    /// <summary>
    /// Works out the damage after the ship's torpedo armor, then the effects. A skill torpedo
    /// doesn't trigger TorpedoHit, yet MustLeakingWater holds for it as well. The roll for lasting
    /// harm comes last and also applies when the launcher isn't a ship.
    /// </summary>
    private void Strike(ShipBase struck, CommandContext context)
    {
        var damage = DamageCalculation.TorpedoDamageReduction(hurt, struck.ShipData.TorpedoArmor);
        struck.ShowMissType(MissType.Hit, damage, 0, launcher, WeaponType.Torpedo, context);
        if (launcher is ShipBase ship)
        {
            if (!IsSkill)
                ship.TriggerBuff(TriggerType.TorpedoHit, context);
            if (ship.GetBuffByType(CaptainBuffType.MustLeakingWater) != null)
                LastingHarm.Force(struck, DeBuffType.LeakingWater, context);
        }
        LastingHarm.Roll(struck, FixBuffList, context, spendsGuard: false);
    }

    private void Explode(CommandContext context)
    {
        // The blast is put at a fixed depth, whatever the torpedo's own height.
        var blast = FightEffects.Play(
            context,
            "Fx_yulei",
            Position with
            {
                Y = -70,
            },
            Heading,
            3,
            FightEffectType.Torpedo
        );
        FightEffects.Sound(blast, "TorpedaoBoom");
        End(context);
    }

    /// <summary>A run is recorded when it has ended, for the step in which it began.</summary>
    private void End(CommandContext context)
    {
        context.fightReplayDetail?.AddBulletObject(
            ReplayBulletType.Torpedo,
            0,
            startPosition,
            Position,
            speed,
            frame,
            IsEnemy
        );
        // Only a picture that was counted may lower the manager's count, so uncounted or missing
        // ones leave without the callback.
        if (Picture == null || !IsLimited)
            Leave(context, 0.01f);
        else
            Leave(
                context,
                0.01f,
                () => FightFxNumbernManager.Instance.Destroy(launcher, Look, IsEnemy)
            );
    }
}
