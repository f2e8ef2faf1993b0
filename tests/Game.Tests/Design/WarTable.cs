using System.Diagnostics;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using Saltmere.Practice.Game.GuildWar;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing the guilds' war, only on demand. With WARS it fights so many wars between guilds as they meet in the game, which
/// nobody commands, and prints how they stand day by day; with FLEETS the fleets of some rivals fight their like.
/// <code>WARS=50 FLEETS=3,10,25 dotnet test tests/Game.Tests --filter WarTable --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class WarTable(ITestOutputHelper output) : IDisposable
{
    private const int Seeds = 40;
    private const int Day = 86400;

    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [OnDemandFact("FLEETS")]
    public void PrintFights()
    {
        WindowGame.LoadTables();
        var tables = ConfigManager.GetInstance();
        using var server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            tables
        );
        foreach (var text in Environment.GetEnvironmentVariable("FLEETS")!.Split(','))
        foreach (var fleets in (int[])[1, 5])
        {
            var port = new GuardedPort(
                server,
                server.Rivals.Find(int.Parse(text, CultureInfo.InvariantCulture))!
            );
            JsonData[] line =
            [
                .. port.Line(new FightShips(tables)).Take(5).Select(BattleForces.Sum),
            ];
            var forces = new BattleForces();
            foreach (var isEnemy in (bool[])[false, true])
                for (var fleet = 1; fleet <= fleets; fleet++)
                    forces.AddFleet(isEnemy, isEnemy ? 2 : 1, port.Name, fleet, line, new());
            Print(
                $"{port.Name} {port.Level}, {fleets} x {line.Length} ships",
                [.. Enumerable.Range(1, Seeds).Select(seed => new FleetBattle(forces.Data, seed))]
            );
        }
    }

    /// <summary>Writes the fight that the game ships to a file.</summary>
    [OnDemandFact("RECORD")]
    public void WriteRecord()
    {
        WindowGame.LoadTables();
        var ships = new FightShips(ConfigManager.GetInstance());
        var forces = new BattleForces();
        foreach (var (isEnemy, types) in new[] { (false, (int[])[4011, 3011]), (true, [4011]) })
            forces.AddFleet(
                isEnemy,
                isEnemy ? 2 : 1,
                "",
                1,
                types.Select(type => BattleForces.Sum(ships.Make(type)!)),
                new()
            );
        File.WriteAllLines(
            Environment.GetEnvironmentVariable("RECORD")!,
            new FleetBattle(forces.Data, 1, isRecorded: true).Record
        );
    }

    [OnDemandFact("WARS")]
    public void PrintWars()
    {
        WindowGame.LoadTables();
        var count = int.Parse(
            Environment.GetEnvironmentVariable("WARS")!,
            CultureInfo.InvariantCulture
        );
        using var server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
        var guilds = server.Guilds.All.OrderBy(guild => guild.Power).ToList();
        var monday = ServerDay.BeginOf(ServerDay.Monday);
        var (won, fallen, slowest) = (0, 0, 0.0);
        var days = Enumerable
            .Range(0, 3)
            .Select(_ => new List<(int Own, int Enemy, int Fights, int Lost)>())
            .ToList();
        for (var i = 0; i < count; i++)
        {
            var own = guilds[i % guilds.Count];
            var enemy = WarWeek.FindEnemy(server, new WarState(own))!;
            var request = new Request(server.Players.Get(70), "", new JsonData(), null!, server);
            var war = new WarState(own);
            var begin = Stopwatch.GetTimestamp();
            WarWeek.Begin(server, war, enemy, monday + Day, monday + 4 * Day);
            var before = 0;
            for (var day = 0; day < 3; day++)
            {
                // Reports are written once a change is saved.
                request.Change(() =>
                {
                    new WarCourse(request, war).Run(monday + (day + 2) * Day - 1);
                    return Reply.Ok();
                });
                var fights = JsonUtil.GetInt32(own.Part("war"), "last_report", 0);
                days[day]
                    .Add(
                        (
                            war.Holds.Count(hold => hold.Owner == WarSide.Own),
                            war.Holds.Count(hold => hold.Owner == WarSide.Enemy),
                            fights - before,
                            Enumerable
                                .Range(before + 1, fights - before)
                                .Sum(id => Sunk(WarReports.Find(server, own.Id, id)))
                        )
                    );
                before = fights;
            }
            fallen += war.IsOn ? 0 : 1;
            new WarCourse(request, war).Run(monday + 4 * Day);
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
            won += war.Winner == WarSide.Own ? 1 : 0;
            own.State.Remove("war");
        }
        foreach (var (day, ends) in days.Index())
            output.WriteLine(
                $"day {day + 1}: {ends.Average(end => end.Own):F1} strongholds to {ends.Average(end => end.Enemy):F1}, {ends.Average(end => end.Fights):F1} fights, "
                    + $"{ends.Average(end => end.Lost):F1} ships sunk"
            );
        output.WriteLine(
            $"{count} wars: the first side won {won * 100 / count} %, a capital fell in {fallen * 100 / count} %, the slowest took {slowest:F0} ms"
        );
    }

    private static int Sunk(JsonData? report) =>
        new[] { "atk_ship_list", "def_ship_list" }
            .SelectMany(side => JsonUtil.GetValues(report, side))
            .Sum(kind => JsonUtil.GetInt32(kind, "sink", 0));

    private void Print(string what, List<FleetBattle> fights)
    {
        var hits = fights.SelectMany(fight =>
            fight.Tally.ResultDataTable.Values.SelectMany(fleets => fleets.Values)
        );
        var all = hits.Sum(fleet => fleet.TotalHurt) / 100;
        output.WriteLine(
            $"{what}: attackers win {fights.Count(fight => fight.IsVictory) * 100 / fights.Count} %, "
                + $"after {fights.Average(fight => fight.Seconds):F0} s, sunk "
                + string.Join(
                    " and ",
                    fights
                        .SelectMany(fight => fight.Ships)
                        .GroupBy(ship => ship.IsEnemy)
                        .Select(side => $"{side.Count(ship => ship.IsSunk) * 100 / side.Count()} %")
                )
                + $"; damage by guns {hits.Sum(fleet => fleet.GunHurt) / all:F0} %, torpedoes "
                + $"{hits.Sum(fleet => fleet.TorpedoHurt) / all:F0} %, planes {hits.Sum(fleet => fleet.PlaneHurt) / all:F0} %"
        );
    }
}
