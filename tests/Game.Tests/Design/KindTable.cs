using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guild;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing, only on demand: lets fleets of different kinds of ships fight that have the same power, on an open sea
/// and without orders, armour in front. A cell prints how many percent more of itself the row's fleet has left than the
/// column's, how long they fought, and which percents of the row's damage its guns and torpedoes did. The variable names
/// the ships' levels.
/// <code>KINDS=4,7 SEEDS=10 dotnet test tests/Game.Tests --filter KindTable --logger "console;verbosity=detailed"</code>
/// BY=load compares fleets of the same load. ROWS=1,7 prints these rows only.
/// </summary>
public sealed class KindTable : IDisposable
{
    private const int SecondsAtMost = 400;
    private const int NameWidth = 24;
    private const int CellWidth = 24;
    private const int ClassesOfAKind = 3;
    private const int Own = 1;

    /// <summary>A fleet has the power of so many battleships; in a smaller one not all kinds have room.</summary>
    private const int Battleships = 4;

    private static readonly string[] Names =
    [
        "",
        "carriers",
        "battleships",
        "cruisers",
        "destroyers",
    ];

    private static readonly int[][] Mixes =
    [
        [1],
        [2],
        [3],
        [4],
        [1, 3],
        [2, 4],
        [1, 2, 3, 4],
    ];

    private static readonly bool IsByLoad = Environment.GetEnvironmentVariable("BY") == "load";

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public KindTable(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
    }

    public void Dispose() => game.Dispose();

    [OnDemandFact("KINDS")]
    public void Print()
    {
        var seeds = int.Parse(
            Environment.GetEnvironmentVariable("SEEDS") ?? "6",
            CultureInfo.InvariantCulture
        );
        foreach (var level in Environment.GetEnvironmentVariable("KINDS")!.Split(','))
        {
            var classes = Classes(int.Parse(level, CultureInfo.InvariantCulture));
            output.WriteLine(
                $"level {level}".PadRight(NameWidth)
                    + string.Concat(Mixes.Select(kinds => Name(kinds).PadLeft(CellWidth)))
            );
            foreach (var kinds in Rows())
                output.WriteLine(
                    Name(kinds).PadRight(NameWidth)
                        + string.Concat(Mixes.Select(other => Cell(classes, kinds, other, seeds)))
                );
        }
    }

    private static IEnumerable<int[]> Rows() =>
        Environment.GetEnvironmentVariable("ROWS") is { } rows
            ? rows.Split(',').Select(row => Mixes[int.Parse(row, CultureInfo.InvariantCulture) - 1])
            : Mixes;

    private static string Name(int[] kinds) =>
        kinds.Length == Names.Length - 1
            ? "all kinds"
            : string.Join('+', kinds.Select(kind => Names[kind]));

    private string Cell(ILookup<int, ConfigItemShip> classes, int[] own, int[] other, int seeds)
    {
        if (own == other)
            return "-".PadLeft(CellWidth);
        var fights = Enumerable
            .Range(1, seeds)
            .Select(seed => Fight(Fill(classes, own, seed), Fill(classes, other, seed), seed))
            .ToList();
        var (ahead, seconds) = (
            fights.Average(fight => fight.Ahead),
            fights.Average(fight => fight.Seconds)
        );
        var (guns, torpedoes) = (
            fights.Average(fight => fight.Guns),
            fights.Average(fight => fight.Torpedoes)
        );
        return $"{100 * ahead:F0} {seconds, 4:F0}s {100 * guns, 3:F0}/{100 * torpedoes, -2:F0}".PadLeft(
            CellWidth
        );
    }

    /// <summary>The newest plain classes of each kind that a level knows.</summary>
    private static ILookup<int, ConfigItemShip> Classes(int level) =>
        ConfigManager
            .GetInstance()
            .Ship()
            .GetConfig()
            .Keys.Select(id => ConfigShipService.Instance.GetShipInfo(id)!)
            .Where(ship => ship.Quality == 1 && ship.Level <= level)
            .GroupBy(ship => ship.Kind)
            .SelectMany(kind => kind.OrderByDescending(ship => ship.Level).Take(ClassesOfAKind))
            .ToLookup(ship => ship.Kind);

    /// <summary>A fleet of these kinds in equal parts; each seed begins with another class.</summary>
    private static List<ConfigItemShip> Fill(
        ILookup<int, ConfigItemShip> classes,
        int[] kinds,
        int seed
    )
    {
        var room = Battleships * classes[ShipType.BattleShip].Average(Size);
        var fleet = new List<ConfigItemShip>();
        while (true)
        {
            // The kind that has least so far comes next.
            var next = kinds
                .Select(kind =>
                    classes[kind].ElementAt((fleet.Count + seed) % classes[kind].Count())
                )
                .MinBy(ship =>
                    fleet.Where(each => each.Kind == ship.Kind).Sum(Size) + Size(ship) / 2
                )!;
            if (fleet.Count == Const.FLEET_SHIP_NUM || fleet.Sum(Size) + Size(next) / 2 > room)
                return fleet;
            fleet.Add(next);
        }
    }

    private static double Size(ConfigItemShip ship) =>
        IsByLoad ? ShipsAtWork.Load(ship) : ShipsAtWork.Power(ship);

    /// <summary>
    /// Whether the first fleet wins, or has more left when time is up, and which parts of its damage its guns and its
    /// torpedoes did; the rest are bombs, fires and leaks.
    /// </summary>
    private (double Ahead, double Seconds, double Guns, double Torpedoes) Fight(
        List<ConfigItemShip> own,
        List<ConfigItemShip> other,
        int seed
    )
    {
        game.Enter("MainScene");
        var battle = new FleetFight(seed);
        battle.CutSea();
        var (south, north) = (new Vector3(3600, 0, 1700), new Vector3(3600, 0, 5500));
        var sources = battle.Fight.DataSources;
        var power = (own.Sum(Size) + other.Sum(Size)) / 2;
        Add(own, false, south, north);
        Add(other, true, north, south);
        var tally = battle.Fight.Context.guildFightResultData = new GuildFightResultData();
        tally.AddPlayerData(Own, "", 0, false);
        foreach (var ship in sources.GetShips(false))
            ship.Uid = Own;
        while (
            sources.GetShips(false).Count > 0
            && sources.GetShips(true).Count > 0
            && battle.Fight.Context.currentTime < SecondsAtMost * 1000
        )
            battle.Fight.Step();
        var (left, against) = (Left(false), Left(true));
        var seconds = battle.Fight.Context.currentTime / 1000d;
        battle.Fight.End();
        var done = tally.ResultDataTable[Own][0];
        var all = Math.Max(1, done.TotalHurt);
        return (left - against, seconds, done.GunHurt / all, done.TorpedoHurt / all);

        void Add(List<ConfigItemShip> ships, bool isEnemy, Vector3 start, Vector3 facing)
        {
            var places = new int[Const.FLEET_SHIP_NUM];
            foreach (var (place, ship) in ShipsAtWork.InLine(ships))
                places[place - 1] = ship.Id;
            battle.AddFleet(isEnemy, start, facing, places);
            // Whole ships never come to the same power.
            var missing = power / ships.Sum(Size);
            foreach (var ship in sources.GetShips(isEnemy))
                ship.ShipData.Hp = ship.ShipData.TotalHp = (int)(ship.ShipData.Hp * missing);
        }

        double Left(bool isEnemy) =>
            sources.GetShips(isEnemy).Sum(ship => (double)ship.ShipData.Hp / ship.ShipData.TotalHp)
            / (isEnemy ? other : own).Count;
    }
}
