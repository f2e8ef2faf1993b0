/*
 * Picks one stage of a fighter sortie in each step: start, landing, return or chase. The landing
 * flags are tested before the squadron's wish to return, so a landing once begun goes on even if a
 * new target turns up.
 */
using System.Numerics;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>Chases enemy planes.</summary>
public sealed class FighterMoveCommand(
    CommandTransform owner,
    FighterSquadron squadron,
    float speed
) : AttackMoveCommand(owner, squadron, speed)
{
    private const float Height = 500;

    protected override CommandTransform? Prey => squadron.TargetSquadron;

    protected override bool FollowsDeck => false;

    protected override void Move(CommandContext context)
    {
        if (!IsGoToHead)
            GotoHead(context);
        else if (!IsTakeOff)
            TakeOff(context);
        else if (IsMoveStern)
            MoveStern(context);
        else if (IsMoveMidPoint)
            MoveMiddle(context);
        else if (squadron.IsBackShip())
            MoveToShip(context);
        else
            Chase(context);
    }

    private void Chase(CommandContext context)
    {
        // Prey can't be null here, since Move comes this far only while IsBackShip finds the
        // target not gone.
        AiPath.Goal = Prey!.Position;
        FlyPath(context);
        // It gains one unit a step, whatever the length of the step.
        if (Here.Y < Height)
            SelfSquadron.Position += Vector3.UnitY;
    }
}
