/*
 * Measures what the guild war costs: single battles between two sides of five fleets, and a whole
 * war of three days run in one go. Muster opens the game's tables and builds one server and one
 * set of forces before anything is measured, and the benchmarks share them. The battles take a new
 * seed for each call, while the long benchmark starts a fresh WarState on the shared server.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Benchmarks;

/// <summary>The fights of the guilds' war, for whose ends all players of the server wait.</summary>
[MemoryDiagnoser]
public class WarBenchmarks
{
    private const int Day = 86400;

    private GameServer server = null!;
    private JsonData forces = null!;
    /// <summary>
    /// Goes up by one before each fight, so that successive calls don't replay the same seed.
    /// </summary>
    private int seed;

    [GlobalSetup]
    public void Muster()
    {
        using var world = FightBenchmarks.OpenGame();
        var tables = ConfigManager.GetInstance();
        var folder = Directory.CreateTempSubdirectory("war").FullName;
        server = new GameServer(new PlayerStore(folder), 0, tables);
        var made = new BattleForces();
        foreach (var isEnemy in (bool[])[false, true])
            for (var fleet = 1; fleet <= 5; fleet++)
            {
                // Rivals 16 to 20 lend their ports to both sides, so a fleet and its opposite
                // differ only in the side and the number: 1 to 5 here, 101 to 105 there.
                var port = new GuardedPort(server, server.Rivals.Find(15 + fleet)!);
                made.AddFleet(
                    isEnemy,
                    fleet + (isEnemy ? 100 : 0),
                    port.Name,
                    1,
                    Fleet(port, tables),
                    new BattleGains()
                );
            }
        forces = made.Data;
        var fight = new FleetBattle(forces, 1, isRecorded: true);
        Console.WriteLine(
            $"{fight.Ships.Count} ships, {fight.Seconds} s, {fight.Record.Sum(line => line.Length)} characters of record, "
                + $"{forces.ToString()!.Length} of forces"
        );
    }

    [GlobalCleanup]
    public void End() => server.Dispose();

    private static IEnumerable<JsonData> Fleet(GuardedPort port, ConfigManager tables)
    {
        var line = port.Line(new FightShips(tables)).Select(BattleForces.Sum).ToList();
        // Goes round the port's line until five places are filled: three ships give 0, 1, 2, 0, 1.
        // An empty line would end in a division by zero.
        return Enumerable.Range(0, 5).Select(place => line[place % line.Count]);
    }

    /// <summary>All three days at once, as for a guild whose only player was away.</summary>
    [Benchmark]
    public object SleepThroughAWar()
    {
        var guilds = server.Guilds.All.OrderByDescending(guild => guild.Power).ToList();
        var begin = ServerDay.BeginOf(ServerDay.Monday.AddDays(1));
        var war = new WarState(guilds[0]);
        WarWeek.Begin(server, war, guilds[1], begin, begin + 3 * Day);
        var request = new Request(server.Players.Get(70), "", new JsonData(), null!, server);
        new WarCourse(request, war).Run(begin + 3 * Day);
        // Handing the winner back keeps the work from being dropped as unused.
        return war.Winner;
    }

    [Benchmark]
    public FleetBattle Fight() => new(forces, ++seed);

    [Benchmark]
    public FleetBattle Record() => new(forces, ++seed, isRecorded: true);
}
