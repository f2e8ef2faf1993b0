using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// Leads a fleet as a player does who has understood three things: all fire at the weakest, carriers stay away, and a
/// skill that is ready wants to be used.
/// </summary>
internal static class SimpleLeader
{
    /// <summary>He looks again so many steps later.</summary>
    private const int Steps = 50;

    /// <summary>Nobody chases a target beyond this, while others are nearer.</summary>
    private const float Reach = 1500;

    /// <summary>An enemy that comes nearer to a carrier drives her away.</summary>
    private const float Danger = 1600;

    private const float Flight = 900;
    private const float MapSize = 160 * 45;
    private const float Shore = 400;

    public static void Lead(Fight fight)
    {
        if (fight.Context.currentFrame % Steps != 0)
            return;
        var enemies = Afloat(fight, isEnemy: true);
        var own = Afloat(fight, isEnemy: false).FindAll(ship => ship.SelectControl != null);
        if (own.Count == 0 || enemies.Count == 0)
            return;
        foreach (var ship in own)
            if (ship.ShipData.shipType == ShipType.AircraftCarrier)
                KeepAway(ship, enemies);
        var others = own.FindAll(ship => ship.ShipData.shipType != ShipType.AircraftCarrier);
        var target = Weakest(others, enemies);
        foreach (var ship in others)
            if (target != null && ship.SelectControl!.AttackTarget != target)
                ship.SelectControl.SetAttackTarget(target);
        UseSkills(fight, own, target ?? Nearest(enemies, own[0].Position));
    }

    private static List<ShipBase> Afloat(Fight fight, bool isEnemy) =>
        fight.DataSources.GetShips(isEnemy).FindAll(ship => !ship.IsSink && ship.Hp > 0);

    private static ShipBase Nearest(List<ShipBase> ships, Vector3 place) =>
        ships.MinBy(ship => ship.GetDistance(place))!;

    private static ShipBase? Weakest(List<ShipBase> own, List<ShipBase> enemies) =>
        enemies
            .Where(enemy => own.Exists(ship => ship.GetDistance(enemy) < Reach))
            .MinBy(enemy => enemy.Hp);

    private static void KeepAway(ShipBase carrier, List<ShipBase> enemies)
    {
        var nearest = Nearest(enemies, carrier.Position);
        if (carrier.GetDistance(nearest) > Danger)
            return;
        var away = Vector3.Normalize(carrier.Position - nearest.Position) * Flight;
        var least = new Vector3(Shore, 0, Shore);
        carrier.SelectControl!.SetMoveObject(
            Vector3.Clamp(carrier.Position + away, least, new Vector3(MapSize) - least)
        );
    }

    private static void UseSkills(Fight fight, List<ShipBase> own, ShipBase target)
    {
        var worst = own.MinBy(ship => ship.ShipData.HpShare)!;
        foreach (var skill in fight.Context.Skills?.SkillList ?? [])
            switch (skill.SkillBase.iSkillType)
            {
                case SkillType.SingleShipRepair or SkillType.EmergencyRepair:
                    if (worst.ShipData.HpShare < 0.7f)
                        skill.Release(new SkillTarget(worst.Position, worst));
                    break;
                case SkillType.CallReinforcement:
                    skill.Release(new SkillTarget(own[0].Position));
                    break;
                default:
                    if (own.Exists(ship => ship.GetDistance(target) < Reach))
                        skill.Release(new SkillTarget(target.Position));
                    break;
            }
    }
}
