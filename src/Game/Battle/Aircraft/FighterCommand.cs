using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>The guns of a fighter squadron. They hit at once; the tracers are only seen.</summary>
public sealed class FighterCommand(PlaneData planeData, bool isEnemy, SquadronBase owner)
    : PlaneBase(planeData, isEnemy, owner)
{
    private const float TracerSpeed = 3000;

    public override void AttackTarget(
        SquadronBase squadron,
        CommandTransform ownerShip,
        CommandTransform target,
        bool isLeft,
        CommandContext context,
        int bulletIndex
    ) => FighterAttack(squadron, null, context);

    /// <param name="shootPoint">The muzzle that is seen, if any is.</param>
    public void FighterAttack(SquadronBase target, SceneObject? shootPoint, CommandContext context)
    {
        if (Targets.IsGone(target) || GetOwnerIsDestory())
            return;
        if (GunFireBullet.IsSeen(context))
        {
            var from = shootPoint?.Position ?? Position;
            Launcher.Launch(
                Owner.Owner,
                new GunFireBullet(Owner, target.Position, from, TracerSpeed, context, false)
            );
        }
        target.ShowDamage(PlaneData.Atk, 0);
        PlaySound(context);
    }
}
