using System.Numerics;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// Leads a fleet as a player does who has read what the mission asks for, and has understood five things: armour goes first,
/// all fire at one ship, who is badly hurt leaves the line, carriers stay away, and a skill that is ready wants to be used.
/// </summary>
internal static class SimpleLeader
{
    /// <summary>He looks again so many steps later.</summary>
    private const int Steps = 100;

    /// <summary>Nobody chases a target beyond this, while others are nearer.</summary>
    private const float Reach = 1500;

    /// <summary>An enemy that comes nearer to a carrier, or to a ship that is badly hurt, drives her away.</summary>
    private const float Danger = 2300;

    /// <summary>The share of her hit points below which a ship leaves the line. Large ones need longer to get away.</summary>
    private const float BadlyHurt = 0.6f;

    /// <summary>Lighter ships follow the heavy ones so far behind until they can fire.</summary>
    private const float Behind = 300;

    private const float Flight = 900;

    public static void Lead(Fight fight)
    {
        if (fight.Context.currentFrame % Steps != 0)
            return;
        var enemies = Afloat(fight, isEnemy: true);
        var own = Afloat(fight, isEnemy: false).FindAll(ship => ship.SelectControl != null);
        List<CommandTransform> dangers =
        [
            .. enemies,
            .. fight.DataSources.GetBuildings(true).Where(battery => !battery.IsBreakDown),
        ];
        if (own.Count == 0 || dangers.Count == 0)
            return;
        var line = own.FindAll(ship =>
            ship.ShipData.shipType != ShipType.AircraftCarrier && ship.ShipData.HpShare > BadlyHurt
        );
        foreach (var ship in own.Except(line).ToList())
            if (line.Count > 0 || ship.ShipData.shipType == ShipType.AircraftCarrier)
                KeepAway(ship, dangers);
            else
                line.Add(ship);
        var hunter = Hunter(fight, enemies);
        var target = hunter ?? Target(line, enemies);
        foreach (var ship in line)
            if (hunter != null)
                Tactics.Order(ship, hunter);
            else if (Shield(ship, line) is { } heavy && !IsInReach(ship, dangers))
                FallInBehind(ship, heavy, dangers);
            else
                Attack(ship, Runner(ship, enemies) ?? target);
        UseSkills(fight, own, target ?? Nearest(dangers, own[0].Position));
    }

    /// <summary>Who is still far off stays with the others; only runners are worth a chase.</summary>
    private static void Attack(ShipBase ship, ShipBase? target)
    {
        if (
            target != null
            && (
                target.Target == FightTargetType.EscapeShip
                || ship.GetDistance(target) < Math.Min(Reach, ship.MinRange)
            )
        )
            Tactics.Order(ship, target);
    }

    /// <summary>The nearest ship of the line with more armour, behind whom a lighter one is safe from the first blows.</summary>
    private static ShipBase? Shield(ShipBase ship, List<ShipBase> line) =>
        line.Where(other => other.ShipData.shipType < ship.ShipData.shipType)
            .MinBy(other => other.GetDistance(ship));

    private static bool IsInReach(ShipBase ship, List<CommandTransform> enemies) =>
        enemies.Exists(enemy =>
            enemy is ShipBase { Target: FightTargetType.EscapeShip }
            || ship.GetDistance(enemy) < ship.MinRange
        );

    private static void FallInBehind(ShipBase ship, ShipBase heavy, List<CommandTransform> enemies)
    {
        var enemy = Nearest(enemies, heavy.Position);
        if (ship.GetDistance(enemy) > heavy.GetDistance(enemy) + Behind)
            return;
        var away = Vector3.Normalize(heavy.Position - enemy.Position);
        var aside = new Vector3(away.Z, 0, -away.X) * Behind;
        if (Vector3.Dot(ship.Position - heavy.Position, aside) < 0)
            aside = -aside;
        Tactics.Send(ship, heavy.Position + away * 2 * Behind + aside);
    }

    /// <summary>Whoever threatens a friend comes first, wherever the own ships are.</summary>
    private static ShipBase? Hunter(Fight fight, List<ShipBase> enemies) =>
        Tactics.Friend(fight) is { } place
        && enemies.Count > 0
        && Nearest(enemies, place) is var hunter
        && hunter.GetDistance(place) < Reach
            ? hunter
            : null;

    /// <summary>Whom all fire at: the marked ship, else the weakest.</summary>
    private static ShipBase? Target(List<ShipBase> own, List<ShipBase> enemies)
    {
        var marked = enemies.FindAll(IsMarked);
        return marked.Count > 0 && marked.Count < enemies.Count ? marked[0] : Weakest(own, enemies);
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

    private static T Nearest<T>(List<T> all, Vector3 place)
        where T : CommandTransform => all.MinBy(each => each.GetDistance(place))!;

    private static ShipBase? Weakest(List<ShipBase> own, List<ShipBase> enemies) =>
        enemies
            .Where(enemy => own.Exists(ship => ship.GetDistance(enemy) < Reach))
            .MinBy(enemy => enemy.Hp);

    private static void KeepAway(ShipBase ship, List<CommandTransform> dangers)
    {
        var nearest = Nearest(dangers, ship.Position);
        if (ship.GetDistance(nearest) < Danger)
            Tactics.Send(
                ship,
                ship.Position + Vector3.Normalize(ship.Position - nearest.Position) * Flight
            );
        else if (ship.ShipData.shipType != ShipType.AircraftCarrier)
            Tactics.Send(ship, ship.Position);
    }

    private static void UseSkills(Fight fight, List<ShipBase> own, CommandTransform target)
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
