using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Skills;

/// <summary>Bombers that a skill called: they drop their bombs at random around a place.</summary>
public abstract class BombingRun : Projectile
{
    protected const float Speed = 1000;

    /// <summary>Half the side of the square that is hit, as a share of the radius.</summary>
    private const float Spread = 0.52532196f;

    private const int DropHeight = 200;

    private readonly int skillId;
    private readonly int spread;
    private readonly int hurt;
    private readonly int buildPercent;

    protected BombingRun(Vector3 place, SkillBase skill, Vector3 start)
        : base(start)
    {
        ClickPoint = place;
        ConfigID = skillId = skill.iSkillType;
        Num = (int)skill.Value1;
        hurt = (int)skill.Value2;
        buildPercent = (int)skill.Value3;
        spread = (int)(skill.Radius * Spread);
        FightEffects.Sound(Camera.Main?.Object, "Skill/CallBombing01");
    }

    protected Vector3 ClickPoint { get; }

    protected int Num { get; }

    /// <summary>Bombs that it has dropped.</summary>
    protected int AttackID { get; private set; }

    /// <summary>The row of the effect that its bombs have on land.</summary>
    protected abstract int BombEffect { get; }

    /// <summary>Drops a bomb. It falls straight down on its target, wherever the planes are.</summary>
    protected void Attack(CommandContext context)
    {
        var x = context.random.Range(-spread, spread);
        var aim = ClickPoint + new Vector3(x, 0, context.random.Range(-spread, spread));
        context.Skills?.AddShell(
            new SummonBomb(aim, aim with { Y = DropHeight }, hurt, Speed, buildPercent, context)
            {
                ConfigID = skillId,
                BombEffect = BombEffect,
                IsPlaySound = AttackID == 0,
            }
        );
        AttackID++;
    }
}
