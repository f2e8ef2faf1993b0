using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Tests.Battle;
using Saltmere.Game.Tests.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing, only on demand: fights stages with the fleet that a player has when he gets there, and prints a line
/// for each. The variable says which by their ids, a comma between them; "1" is the first island, "21" its hard form.
/// <code>STAGES=1,2,10305 SEEDS=4 dotnet test tests/Game.Tests --filter StageTable --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class StageTable : IDisposable
{
    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public StageTable(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
    }

    public void Dispose() => game.Dispose();

    [OnDemandFact("STAGES")]
    public void Print()
    {
        var player = new Playthrough();
        player.PlayUntil(30);
        var seeds = int.Parse(
            Environment.GetEnvironmentVariable("SEEDS") ?? "3",
            CultureInfo.InvariantCulture
        );
        foreach (var stage in Stages())
        {
            var (dock, role) = player.Tried[stage];
            var ships = Fleet() ?? ShipsAtWork.MixedFleet(dock);
            var fights = Enumerable
                .Range(1, seeds)
                .Select(seed =>
                    StageFight.Play(game, stage, seed, () => 0.3, yard => Man(yard, ships, role))
                )
                .ToList();
            output.WriteLine(
                $"{stage} role {role, 2} dock {dock, 2}: {fights.Count(fight => fight.HasWon)}/{seeds} won, "
                    + $"{fights.Average(fight => fight.Seconds), 4:F0} s, lost {Lost(isEnemy: false):F1} of {ships.Count}, "
                    + $"sank {Lost(isEnemy: true):F1}; load {ships.Sum(ShipsAtWork.Load)}, power {ships.Sum(ShipsAtWork.Power)} for "
                    + $"{ConfigManager.GetInstance().CarbonIsland().GetItem(stage)!.RecommendPower}: "
                    + string.Join(
                        ' ',
                        ships
                            .GroupBy(ship => ship.Id)
                            .Select(same =>
                                $"{same.Count()} {same.First().S} ({fights.Average(fight => fight.Damage[same.Key].Sum()):F0})"
                            )
                    )
                    + $" against {Enemies(stage)}"
            );

            double Lost(bool isEnemy) =>
                fights.Average(fight => fight.Sunk.Count(sunk => sunk.IsEnemy == isEnemy));
        }
    }

    private static string Enemies(int stage)
    {
        var tables = ConfigManager.GetInstance();
        return string.Join(
            ' ',
            tables
                .CarbonShip()
                .GetListItem(stage)!
                .Values.Where(ship => ship.ShipCamp == 1)
                .GroupBy(ship => (ship.ShipType, ship.HpPercent))
                .Select(same =>
                {
                    var ship = tables.Ship().GetItem(same.Key.ShipType)!;
                    return $"{same.Count()} {ship.S} {ship.Quality}";
                })
        );
    }

    /// <summary>Tries other ships, such as FLEET=Kongo,Aoba,Aoba.</summary>
    private static List<ConfigItemShip>? Fleet() =>
        Environment
            .GetEnvironmentVariable("FLEET")
            ?.Split(',')
            .Select(name =>
                ConfigManager
                    .GetInstance()
                    .Ship()
                    .GetConfig()
                    .Values.Where(ship => ship.S == name)
                    .MinBy(ship => ship.Quality)!
            )
            .ToList();

    private static IEnumerable<int> Stages() =>
        Environment
            .GetEnvironmentVariable("STAGES")!
            .Split(',')
            .Select(text => int.Parse(text, CultureInfo.InvariantCulture))
            .SelectMany(id =>
                id > 10000
                    ? [id]
                    : Enumerable
                        .Range(1, 6)
                        .Select(stage =>
                            id > 20 ? 20000 + (id - 20) * 100 + stage : 10000 + id * 100 + stage
                        )
            );

    private static List<JsonData> Man(FightShips yard, List<ConfigItemShip> ships, int role)
    {
        var fleet = new List<JsonData>();
        foreach (var ship in ships)
        {
            var captain = (1001 + fleet.Count % 2, role, 1);
            var made = yard.Make(ship.Id, FightOutfit.OfType(ship) with { Captain = captain })!;
            made["position"] = fleet.Count + 1;
            fleet.Add(made);
        }
        return fleet;
    }
}
