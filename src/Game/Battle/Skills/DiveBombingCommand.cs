/*
 * Sends four planes over the target and, once the leader has pulled out, drops one bomb per step
 * until Num have fallen. The constructor adds the planes as child commands and ties the run to
 * them by two callbacks: plane 0 sets isStartAttack, plane 3 removes the run from its owner.
 * Nothing else here ends the run, so that last callback must fire.
 */
using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Skills;

/// <summary>Four planes that dive at the place. From when the leader pulls out, a bomb falls in every step.</summary>
public sealed class DiveBombingCommand : BombingRun
{
    private const int Planes = 4;

    /// <summary>
    /// Entry and exit lie 3000 apart at the same height; DivePlaneCommand finds the middle of its
    /// pass by that distance.
    /// </summary>
    private static readonly Vector3 Approach = new(-1500, 1800, 0);
    private static readonly Vector3 Away = new(1500, 1800, 0);

    private bool isStartAttack;

    public DiveBombingCommand(Vector3 place, SkillBase skill, CommandContext context)
        : base(place, skill, place + Approach)
    {
        for (var i = 0; i < Planes; i++)
        {
            var slot = Slot(i);
            AddCommand(
                new DivePlaneCommand(place + Approach + slot, place + Away + slot, i, context)
                {
                    StartAction = i == 0 ? () => isStartAttack = true : null,
                    EndAction = i == Planes - 1 ? RemoveFromOwner : null,
                }
            );
        }
    }

    protected override int BombEffect => FightEffectType.SummonBombingSmall;

    public override void Run(CommandContext context)
    {
        // The planes move first, so the step in which the leader pulls out can already drop a
        // bomb.
        base.Run(context);
        if (isStartAttack && AttackID < Num)
            Attack(context);
    }

    /// <summary>The places of a diamond, its leader ahead.</summary>
    private static Vector3 Slot(int index) =>
        index switch
        {
            0 => Vector3.Zero,
            1 => new Vector3(-100, 0, -100),
            2 => new Vector3(100, 0, -100),
            _ => new Vector3(0, 0, -200),
        };
}
