/*
 * Commands a fleet by one simple rule at a time, so that the rules can be compared with each
 * other. A public tactic is called with the fight during its course; Attack and Command let it act
 * only on every hundredth frame and pass each living own ship to the rule, which ends in Order for
 * a target or Send for a place. Nothing is remembered between calls: who is alive, marked or
 * nearest is looked up anew. StageTable finds tactics by their names, so renaming one changes what
 * ORDERS accepts.
 */
using System.Numerics;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// What the words about a stage advise, and the plain opposite: each gives one kind of order to all ships, and no other.
/// </summary>
internal static class Tactics
{
    /// <summary>
    /// In frames. Orders are given on multiples of it, frame 0 included.
    /// </summary>
    private const int Steps = 100;

    /// <summary>Who is told to stay by a friend turns to enemies that come so near to her.</summary>
    private const float Watch = 1500;

    /// <summary>Who heads a ship off attacks her from here on.</summary>
    private const float Ambush = 900;

    /// <summary>
    /// 7200 along each side; with the shore taken off, Send allows 400 to 6800.
    /// </summary>
    private const float MapSize = 160 * 45;
    private const float Shore = 400;

    /// <summary>All fire at one ship until she has sunk.</summary>
    public static void OneByOne(Fight fight) =>
        Attack(
            fight,
            (ships, _, enemies) =>
                enemies.Find(enemy => enemy == ships[0].SelectControl!.AttackTarget)
                ?? Nearest(enemies, ships[0].Position)
        );

    /// <summary>Each has an enemy of her own.</summary>
    public static void Apart(Fight fight) =>
        Attack(fight, (ships, ship, enemies) => enemies[ships.IndexOf(ship) % enemies.Count]);

    /// <summary>
    /// The first marked enemy in the list, not the nearest, so that all ships share her. With none
    /// left, all go for the one nearest to the first ship.
    /// </summary>
    public static void MarkedFirst(Fight fight) =>
        Attack(
            fight,
            (ships, _, enemies) => enemies.Find(IsMarked) ?? Nearest(enemies, ships[0].Position)
        );

    /// <summary>
    /// Nearest gives null once only marked enemies are left, and then the first of them is taken.
    /// Attack makes sure that there is one.
    /// </summary>
    public static void MarkedLast(Fight fight) =>
        Attack(
            fight,
            (ships, _, enemies) =>
                Nearest(enemies.FindAll(enemy => !IsMarked(enemy)), ships[0].Position) ?? enemies[0]
        );

    /// <summary>
    /// Each ship judges from her own position, so targets may differ and change as she moves.
    /// </summary>
    public static void CloseIn(Fight fight) =>
        Attack(fight, (_, ship, enemies) => Nearest(enemies, ship.Position));

    public static void KeepOff(Fight fight) =>
        Command(fight, ship => StandOff(ship, Nearest(Dangers(fight), ship.Position)));

    /// <summary>
    /// The cast gives both sides of ?? a common type. Batteries come up only when no enemy ship is
    /// afloat, and with neither, Order gets null and does nothing.
    /// </summary>
    public static void ShipsFirst(Fight fight) =>
        Command(
            fight,
            ship =>
                Order(
                    ship,
                    Nearest(Enemies(fight), ship.Position) as CommandTransform
                        ?? Nearest(Batteries(fight), ship.Position)
                )
        );

    public static void GunsFirst(Fight fight) =>
        Command(
            fight,
            ship =>
                Order(
                    ship,
                    Nearest(Batteries(fight), ship.Position) as CommandTransform
                        ?? Nearest(Enemies(fight), ship.Position)
                )
        );

    public static void OneGunAfterTheOther(Fight fight)
    {
        var ships = Own(fight);
        if (ships.Count == 0)
            return;
        // The lowest index among those still standing. When it breaks down, Batteries leaves it
        // out and the next index follows.
        var first = Batteries(fight).MinBy(battery => battery.BuildingData.Index);
        Command(fight, ship => Order(ship, first));
    }

    /// <summary>Each waits where another runner wants to leave the sea.</summary>
    public static void HeadOff(Fight fight)
    {
        var runners = Enemies(fight).FindAll(IsRunner);
        var ships = Own(fight);
        Command(
            fight,
            ship =>
            {
                if (runners.Count == 0)
                    return;
                // Shares the runners out in turn: with five ships and two runners, the first,
                // third and fifth ship take the first runner.
                var runner = runners[ships.IndexOf(ship) % runners.Count];
                // Until the runner is within 900, the ship makes for the end of the runner's path
                // instead of chasing her.
                if (ship.GetDistance(runner) < Ambush)
                    Order(ship, runner);
                else
                    Send(ship, Refuge(runner));
            }
        );
    }

    public static void Follow(Fight fight) =>
        Attack(
            fight,
            (_, ship, enemies) =>
                Nearest(enemies.FindAll(IsRunner), ship.Position) ?? Nearest(enemies, ship.Position)
        );

    /// <summary>
    /// Deals runners out in turn as HeadOff does, but attacks them at any distance.
    /// </summary>
    public static void Split(Fight fight) =>
        Attack(
            fight,
            (ships, ship, enemies) =>
                enemies.FindAll(IsRunner) is { Count: > 0 } runners
                    ? runners[ships.IndexOf(ship) % runners.Count]
                    : Nearest(enemies, ship.Position)
        );

    /// <summary>
    /// The first runner in the list, whoever is nearest, so the fleet stays together on her.
    /// </summary>
    public static void AllAfterOne(Fight fight) =>
        Attack(
            fight,
            (ships, ship, enemies) => enemies.Find(IsRunner) ?? Nearest(enemies, ships[0].Position)
        );

    /// <summary>Between the friend and who comes for her.</summary>
    public static void StayBy(Fight fight)
    {
        // Friend looks for a leaving ship first and for a protected building after that. In a
        // stage with neither, no orders are given.
        if (Friend(fight) is not { } friend)
            return;
        var hunter = Nearest(Enemies(fight), friend);
        Command(
            fight,
            ship =>
            {
                if (hunter == null)
                    return;
                // Within 1500 of the friend the hunter is attacked. Further off, ships wait 500
                // from the friend on the line towards the hunter.
                if (hunter.GetDistance(friend) < Watch)
                    Order(ship, hunter);
                else
                    Send(ship, friend + Vector3.Normalize(hunter.Position - friend) * (Watch / 3));
            }
        );
    }

    /// <summary>After those who are furthest from the friend.</summary>
    public static void LeaveHer(Fight fight)
    {
        if (Friend(fight) is { } friend)
            Attack(fight, (_, _, enemies) => enemies.MaxBy(enemy => enemy.GetDistance(friend)));
    }

    /// <summary>Whom the mission has the player protect.</summary>
    public static Vector3? Friend(Fight fight) =>
        fight
            .DataSources.GetShips(false)
            .Find(ship => ship.Target == FightTargetType.LeavingShip)
            ?.Position
        ?? fight
            .DataSources.GetBuildings(false)
            .Find(building => building.Target == FightTargetType.ProtectBuild)
            ?.Position;

    private static bool IsMarked(ShipBase ship) => ship.Target == FightTargetType.DestoryShip;

    private static bool IsRunner(ShipBase ship) => ship.Target == FightTargetType.EscapeShip;

    /// <summary>
    /// The last cell of the path, as a position on the map. A ship without such a path counts as
    /// being at her refuge already.
    /// </summary>
    private static Vector3 Refuge(ShipBase runner) =>
        runner.MoveCommand is NeutralShipMoveCommand { PathList: [.., var last] }
            ? FightMap.Instance.GetPositionByCell(last)
            : runner.Position;

    /// <summary>
    /// The rule gets all own ships, the one to command, and the enemies. It is called only while
    /// there is at least one enemy, so rules may use enemies[0] or divide by their count.
    /// </summary>
    private static void Attack(
        Fight fight,
        Func<List<ShipBase>, ShipBase, List<ShipBase>, CommandTransform?> whom
    )
    {
        var (ships, enemies) = (Own(fight), Enemies(fight));
        Command(fight, ship => Order(ship, enemies.Count == 0 ? null : whom(ships, ship, enemies)));
    }

    /// <summary>
    /// The frame must equal a multiple of 100 exactly, so a caller who skips frames may miss the
    /// turn.
    /// </summary>
    private static void Command(Fight fight, Action<ShipBase> order)
    {
        if (fight.Context.currentFrame % Steps == 0)
            Own(fight).ForEach(order);
    }

    /// <summary>Chooses her and has her attack, unless she does so already.</summary>
    public static void Order(ShipBase ship, CommandTransform? target)
    {
        // Without a target her last order stands. Repeating the same attack is left out too, so a
        // running one isn't started afresh.
        if (target == null || ship.SelectControl!.AttackTarget == target)
            return;
        ship.SelectControl.ShowSelect();
        ship.SelectControl.SetAttackTarget(target);
    }

    /// <summary>To where only her longest guns reach.</summary>
    private static void StandOff(ShipBase ship, CommandTransform? danger)
    {
        if (danger == null)
            return;
        // Height is dropped so that it doesn't shorten the way along the water.
        var away = (ship.Position - danger.Position) with { Y = 0 };
        // The longest range among her main guns, or 1500 if she has none. The 40 taken off below
        // keep her just inside it: with a range of 1000 she goes to 960 from the danger.
        var reach = ship
            .GunList.Where(gun => gun.IsMainGun)
            .Select(gun => gun.ArtilleryData.AttackRange)
            .DefaultIfEmpty(Watch)
            .Max();
        Send(ship, danger.Position + Vector3.Normalize(away) * (reach - 40));
    }

    /// <summary>Chooses her and sends her to a place, or to the nearest one within the map.</summary>
    public static void Send(ShipBase ship, Vector3 place)
    {
        var least = new Vector3(Shore, 0, Shore);
        ship.SelectControl!.ShowSelect();
        ship.SelectControl.SetMoveObject(
            Vector3.Clamp(place with { Y = 0 }, least, new Vector3(MapSize) - least)
        );
    }

    /// <summary>
    /// Ships without a SelectControl can't be commanded and are left out, which is why the tactics
    /// use it without a check.
    /// </summary>
    public static List<ShipBase> Own(Fight fight) =>
        fight
            .DataSources.GetShips(false)
            .FindAll(ship => ship is { IsSink: false, Hp: > 0, SelectControl: not null });

    public static List<ShipBase> Enemies(Fight fight) =>
        fight.DataSources.GetShips(true).FindAll(ship => ship is { IsSink: false, Hp: > 0 });

    public static List<BuildingBase> Batteries(Fight fight) =>
        fight.DataSources.GetBuildings(true).FindAll(battery => !battery.IsBreakDown);

    /// <summary>
    /// Standing batteries hide the enemy ships entirely; those count as dangers only after the last
    /// battery is gone.
    /// </summary>
    private static List<CommandTransform> Dangers(Fight fight) =>
        Batteries(fight) is { Count: > 0 } batteries ? [.. batteries] : [.. Enemies(fight)];

    /// <summary>
    /// Null for an empty list, since T is a class. Callers use that to fall back with ??.
    /// </summary>
    private static T? Nearest<T>(List<T> all, Vector3 place)
        where T : CommandTransform => all.MinBy(each => each.GetDistance(place));
}
