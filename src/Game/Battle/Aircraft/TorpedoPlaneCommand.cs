/*
 * Fires for the whole squadron: its one entry in PlaneList launches as many torpedoes as
 * GetLetfPlaneNum still counts, each placed in the row by its index. TorpedoSquadron.DropTropedo
 * calls AttackTarget and keeps the count of salvos.
 */
using Saltmere.Core.Data;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>The torpedoes of a squadron: one of each plane that is left, side by side.</summary>
public sealed class TorpedoPlaneCommand(PlaneData planeData, bool isEnemy, SquadronBase owner)
    : PlaneBase(planeData, isEnemy, owner)
{
    public override void InitFixBuffList() => FixBuffList = [2, 3];

    public override void AttackTarget(
        SquadronBase squadron,
        CommandTransform ownerShip,
        CommandTransform target,
        bool isLeft,
        CommandContext context,
        int bulletIndex
    )
    {
        PlaySound(context);
        if (Targets.IsGone(squadron))
            return;
        // The number is read once, before the first launch: three planes left give the indices 0,
        // 1 and 2, and none left gives no torpedo.
        for (int i = 0, count = PlaneData.GetLetfPlaneNum(); i < count; i++)
        {
            var torpedo = new Torpedo(
                squadron,
                TorpedoSpread.Row(Position, target.Position, i),
                PlaneData.Atk,
                Const.TORPEDO_SPEED,
                PlaneData.AttackRange * TorpedoCommand.Reach,
                !IsEnemy,
                context,
                isSkill: false
            )
            {
                ConfigID = PlaneData.Type,
                AttackIndex = i,
                FixBuffList = FixBuffList,
            };
            Launcher.Launch(ownerShip, torpedo);
            // Set after Launch, so this value stands whatever Launch wrote there.
            torpedo.LauncherType = squadron.ConfigID;
        }
    }
}
