/*
 * Hands the launcher one Bomb for each attack call, with this plane's damage, side and buff list;
 * the harm is done later, when that Bomb comes down.
 */
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>The bomb of a squadron, which falls straight down from it.</summary>
public sealed class BomberCommand(PlaneData planeData, bool isEnemy, SquadronBase owner)
    : PlaneBase(planeData, isEnemy, owner)
{
    public override void InitFixBuffList() => FixBuffList = [1, 3, 4, 5, 6, 7];

    public override void AttackTarget(
        SquadronBase squadron,
        CommandTransform ownerShip,
        CommandTransform target,
        bool isLeft,
        CommandContext context,
        int bulletIndex
    )
    {
        if (Targets.IsGone(squadron))
            return;
        var place = Position;
        // Start and end share X and Z: released at (40, 350, 90) it aims at (40, 0, 90), so the
        // place of release decides what is hit.
        Launcher.Launch(
            ownerShip,
            new Bomb(ownerShip, place with { Y = 0 }, place, GetHurt(), IsEnemy, context)
            {
                FixBuffList = FixBuffList,
            }
        );
        PlaySound(context);
    }
}
