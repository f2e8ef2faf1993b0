/*
 * Flies one bomber in a straight line along the X axis over the chosen place and out the other
 * side. Each frame it moves first, then either leaves at the end point, notes that it has reached
 * the place, or drops a bomb if the interval has passed and AttackID is still below Num.
 */
using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Skills;

/// <summary>A bomber that crosses the place and drops a bomb ten times a second once it is there.</summary>
public sealed class SummonBombingCommand : BombingRun
{
    /// <summary>
    /// Shortest gap between two bombs, in milliseconds.
    /// </summary>
    private const int AttackInterval = 100;

    private static readonly Vector3 Approach = new(-3500, 200, 0);
    private static readonly Vector3 Away = new(2500, 200, 0);

    private readonly Vector3 endPoint;
    /// <summary>
    /// So far in the past that the first bomb never waits for the interval.
    /// </summary>
    private int lastAttackTime = -999999;
    private bool isStartAttack;
    private bool isAddReplay;

    public SummonBombingCommand(Vector3 place, SkillBase skill, CommandContext context)
        : base(place, skill, place + Approach)
    {
        endPoint = place + Away;
        Heading = Course.Facing(endPoint - Position, Heading);
        Show(context.BulletPool?.GetTransform("Bomber"));
    }

    protected override int BombEffect => FightEffectType.SummonBombing;

    public override void RefreshWithContext()
    {
        var context = FrameContext!;
        // The run is recorded on the first refresh only, before the bomber moves, so Position is
        // still its starting point.
        if (!isAddReplay)
            context.fightReplayDetail?.AddCommandSkill(
                ConfigID,
                Position,
                endPoint,
                Heading,
                Speed,
                0
            );
        isAddReplay = true;
        var step = Speed * context.millisecondPerFrame / 1000;
        MoveTo(Position + Course.Unit(endPoint - Position) * step);
        // One step is the tolerance, since the bomber rarely lands exactly on a point: at speed
        // 600 and 50 milliseconds it is 30. The frame that reaches the place only sets the flag;
        // bombs begin on the next.
        if (Vector3.Distance(Position, endPoint) <= step)
            Leave(context, 0);
        else if (!isStartAttack)
            isStartAttack = Course.Flat(Position, ClickPoint) <= step;
        else if (AttackID < Num && context.currentTime - lastAttackTime >= AttackInterval)
        {
            lastAttackTime = context.currentTime;
            Attack(context);
        }
    }
}
