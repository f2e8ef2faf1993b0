using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Benchmarks;

/// <summary>The fights of the guilds' war, for whose ends all players of the server wait.</summary>
[MemoryDiagnoser]
public class WarBenchmarks
{
    private JsonData forces = null!;
    private int seed;

    [GlobalSetup]
    public void Muster()
    {
        using var world = FightBenchmarks.OpenGame();
        var tables = ConfigManager.GetInstance();
        var folder = Directory.CreateTempSubdirectory("war").FullName;
        using var server = new GameServer(new PlayerStore(folder), 0, tables);
        var made = new BattleForces();
        foreach (var isEnemy in (bool[])[false, true])
            for (var fleet = 1; fleet <= 5; fleet++)
            {
                var port = new GuardedPort(server, server.Rivals.Find(15 + fleet)!);
                made.AddFleet(
                    isEnemy,
                    fleet + (isEnemy ? 100 : 0),
                    port.Name,
                    1,
                    port.Line(new FightShips(tables)).Take(5).Select(BattleForces.Sum),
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

    [Benchmark]
    public FleetBattle Fight() => new(forces, ++seed);

    [Benchmark]
    public FleetBattle Record() => new(forces, ++seed, isRecorded: true);
}
