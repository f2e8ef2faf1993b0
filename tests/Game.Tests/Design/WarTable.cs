using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing, only on demand: has the fleets of rivals fight their like, as in the guilds' war, and prints how that ends. The
/// variable says which rivals.
/// <code>FLEETS=3,10,25 dotnet test tests/Game.Tests --filter WarTable --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class WarTable(ITestOutputHelper output) : IDisposable
{
    private const int Seeds = 40;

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
