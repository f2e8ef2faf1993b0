using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>A shell at a building: nothing stops it, and it hurts that building only.</summary>
public sealed class BuildingMissile : Projectile
{
    /// <summary>It flies twice as fast as its gun says.</summary>
    private const int Haste = 2;

    private const string Look = ShipTeamCommandFxEnum.FX_kaipao_zidan_big;

    private readonly CommandBase launcher;
    private Vector3 targetPos;
    private int hurt;
    private readonly float speed;
    private readonly BuildingBase? buildingBase;
    private Arc arc = null!;
    private bool targetIsEnemy;

    public BuildingMissile(
        CommandBase launcher,
        Vector3 aim,
        Vector3 start,
        int hurt,
        float speed,
        BuildingBase? buildingBase,
        CommandContext context,
        int index,
        int serverSeq,
        bool targetIsEnemy
    )
        : base(start)
    {
        this.launcher = launcher;
        this.speed = speed;
        this.buildingBase = buildingBase;
        SetTargetIsEnemy(targetIsEnemy);
        SetTargetPos(aim, hurt);
        Index = index;
        ServerSeq = serverSeq;
        Heading = Course.Facing(arc.Direction, Heading);
        Show(
            FightFxNumbernManager.Instance.PlayFxObject(
                launcher,
                context,
                Look,
                targetIsEnemy,
                out _
            )
        );
        context.fightReplayDetail?.AddBulletObject(
            ReplayBulletType.BuildingMissile,
            0,
            start,
            aim,
            speed,
            -1,
            false
        );
    }

    public int Index { get; }

    public int ServerSeq { get; }

    /// <summary>Whether it flies at the enemy's side; each side has its own number of shells that show.</summary>
    public void SetTargetIsEnemy(bool isEnemy) => targetIsEnemy = isEnemy;

    /// <summary>Aims it anew from where it is.</summary>
    public void SetTargetPos(Vector3 pos, int hurt)
    {
        this.hurt = hurt;
        targetPos = pos with { Y = Position.Y };
        arc = new Arc(Position, targetPos);
    }

    public override void RefreshWithContext()
    {
        var context = FrameContext!;
        var travel = speed * context.millisecondPerFrame / 1000;
        MoveTo(arc.Next(Position, travel * Haste));
        if (Course.Flat(targetPos, Position) > travel * 1.5f)
            return;
        if (IsExplode())
        {
            Explode(context);
            buildingBase!.ShowDamage(hurt, 0, WeaponType.MainGun, launcher);
        }
        Destroy(context);
    }

    /// <summary>What lies in ruins takes no more hits.</summary>
    private bool IsExplode() => buildingBase is { IsBreakDown: false };

    private void Explode(CommandContext context) =>
        FightEffects.Play(
            context,
            "Fx_paojitudi",
            Position with
            {
                Y = 12.2f,
            },
            Heading,
            3,
            FightEffectType.HitGround
        );

    private void Destroy(CommandContext context)
    {
        if (Picture == null)
            Leave(context, 0);
        else
            Leave(
                context,
                0.1f,
                () => FightFxNumbernManager.Instance.Destroy(launcher, Look, targetIsEnemy)
            );
    }
}
