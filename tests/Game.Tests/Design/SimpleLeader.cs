using System.Numerics;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// Leads a fleet as a player does who has read what the mission asks for, and has understood four things: all fire at one
/// ship, who is badly hurt leaves the line, carriers stay away, and a skill that is ready wants to be used.
/// </summary>
internal static class SimpleLeader
{
    /// <summary>He looks again so many steps later.</summary>
    private const int Steps = 100;

    /// <summary>Nobody chases a target beyond this, while others are nearer.</summary>
    private const float Reach = 1500;

    /// <summary>An enemy that comes nearer to a carrier, or to a ship that is badly hurt, drives her away.</summary>
    private const float Danger = 2300;

    /// <summary>The share of her hit points below which a ship leaves the line.</summary>
    private const float BadlyHurt = 0.5f;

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
        var line = own.FindAll(ship =>
            ship.ShipData.shipType != ShipType.AircraftCarrier && ship.ShipData.HpShare > BadlyHurt
        );
        foreach (var ship in own.Except(line))
            if (line.Count > 0 || ship.ShipData.shipType == ShipType.AircraftCarrier)
                KeepAway(ship, enemies);
            else
                line.Add(ship);
        var target = Target(fight, line, enemies);
        foreach (var ship in line)
            Attack(ship, Runner(ship, enemies) ?? target);
        UseSkills(fight, own, target ?? Nearest(enemies, own[0].Position));
    }

    /// <summary>Who is still far off stays with the others; only runners are worth a chase.</summary>
    private static void Attack(ShipBase ship, ShipBase? target)
    {
        if (
            target != null
            && ship.SelectControl!.AttackTarget != target
            && (target.Target == FightTargetType.EscapeShip || ship.GetDistance(target) < Reach)
        )
            ship.SelectControl.SetAttackTarget(target);
    }

    /// <summary>Whom all fire at: the marked ship, whoever threatens a friend, else the weakest.</summary>
    private static ShipBase? Target(Fight fight, List<ShipBase> own, List<ShipBase> enemies)
    {
        var marked = enemies.FindAll(IsMarked);
        if (marked.Count > 0 && marked.Count < enemies.Count)
            return marked[0];
        var friend =
            fight
                .DataSources.GetShips(false)
                .Find(ship => ship.Target == FightTargetType.LeavingShip)
                ?.Position
            ?? fight
                .DataSources.GetBuildings(false)
                .Find(building => building.Target == FightTargetType.ProtectBuild)
                ?.Position;
        if (friend is { } place && Nearest(enemies, place) is var hunter)
            if (hunter.GetDistance(place) < Reach)
                return hunter;
        return Weakest(own, enemies);
    }

    private static bool IsMarked(ShipBase ship) => ship.Target == FightTargetType.DestoryShip;

    /// <summary>Of those who flee, the weakest one in reach, else the nearest.</summary>
    private static ShipBase? Runner(ShipBase ship, List<ShipBase> enemies)
    {
        var runners = enemies.FindAll(enemy => enemy.Target == FightTargetType.EscapeShip);
        return runners.Where(runner => ship.GetDistance(runner) < Reach).MinBy(runner => runner.Hp)
            ?? runners.MinBy(runner => runner.GetDistance(ship));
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
