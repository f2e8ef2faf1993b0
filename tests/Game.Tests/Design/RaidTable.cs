/*
 * Measures how a fleet without orders fares against the guarded port of a rival. Print starts a
 * server and pairs each rival's port with a mixed fleet; Compare fights each pairing once per seed
 * and prints the averages. For every fight a LocalRaid builds both sides and their referee, and
 * Fight steps the game until the raid is decided or its time is up. Fight then reads the result
 * and returns to the main scene, because all raids share one game and run one after another.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.Battle;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing, only on demand: has rivals' ports raided by the fleet that a player of their level sends out, without
/// an order from him, and prints a line for each. The variable says which rivals.
/// <code>RIVALS=1,3,8 dotnet test tests/Game.Tests --filter RaidTable --logger "console;verbosity=detailed"</code>
/// POWER=1.2 brings the fleets to so many times the power of the port.
/// </summary>
public sealed class RaidTable(ITestOutputHelper output) : IDisposable
{
    /// <summary>
    /// In seconds of fight time. Fight multiplies it by 1000 to compare it with the fight's clock.
    /// </summary>
    private const int Limit = 180;
    private const int Seeds = 4;

    /// <summary>
    /// Null when the variable is missing or no number, and the fleets then keep their own strength.
    /// Otherwise LocalRaid passes Weaken a percentage: for 1.2, a port of 1000 and a fleet of 1500,
    /// the share is 1.2 * 1000 / 1500 = 0.8, and 100 * 0.8 * 0.8 gives 64.
    /// </summary>
    private static readonly double? Power = double.TryParse(
        Environment.GetEnvironmentVariable("POWER"),
        CultureInfo.InvariantCulture,
        out var times
    )
        ? times
        : null;

    private readonly WindowGame game = new();

    public void Dispose()
    {
        // The hook is static and Print clears it, so it has to be set again for whatever runs
        // later in the same process.
        FightReplayManager.ChooseLanding = UIPlayerMainWindow.Open;
        game.Dispose();
    }

    [OnDemandFact("RIVALS")]
    public void Print()
    {
        WindowGame.LoadTables();
        FightReplayManager.ChooseLanding = null;
        var tables = ConfigManager.GetInstance();
        using var server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            tables
        );
        foreach (var text in Environment.GetEnvironmentVariable("RIVALS")!.Split(','))
        {
            var rival = int.Parse(text, CultureInfo.InvariantCulture);
            var port = new GuardedPort(server, server.Rivals.Find(rival)!);
            // Two port levels share a dock level: 9 and 10 both give 5.
            var ships = ShipsAtWork.MixedFleet((port.Level + 1) / 2);
            // Without POWER, the whole fleet fights first and then the fleet less its last ship,
            // such as 6 ships and then 5. With POWER the strength is set anyway, so only the whole
            // fleet fights.
            foreach (
                var count in Enumerable.Range(1, ships.Count).Reverse().Take(Power == null ? 2 : 1)
            )
                Compare(port, ships[..count]);
        }
    }

    private void Compare(GuardedPort port, List<ConfigItemShip> ships)
    {
        // The list makes the raids happen once; a lazy query would fight them all again for each
        // average below.
        var raids = Enumerable.Range(1, Seeds).Select(seed => Fight(port, ships, seed)).ToList();
        var power = ships.Sum(ShipsAtWork.Power);
        // The fleet's power is printed as the tables give it, before any scaling. With POWER set,
        // the factor shown is therefore the one asked for, not the quotient of the two numbers.
        output.WriteLine(
            $"{port.Name} {port.Level, 2}: power {power} against {port.Power}, {Power ?? (double)power / port.Power:F1} times; "
                + $"{raids.Average(raid => raid.Left):P0} of the buildings stand after {raids.Average(raid => raid.Seconds):F0} s, "
                + $"{raids.Count(raid => raid.Stars > 0)}/{Seeds} won with {raids.Average(raid => raid.Stars):F1} stars, lost {raids.Average(raid => raid.Lost):F1} of {ships.Count}, "
                + $"sank {raids.Average(raid => raid.Sunk):F1} of {port.Ships.Count}: "
                + string.Join(' ', ships.Select(ship => ship.S))
        );
    }

    private Outcome Fight(GuardedPort port, List<ConfigItemShip> ships, int seed)
    {
        var raid = new LocalRaid(port, ships);
        raid.Enter(seed);
        var fight = StageFight.Await(game);
        var data = fight.DataSources;
        // HasWon stays null until the referee calls Finish, so a raid that runs out of time ends
        // undecided.
        while (raid.HasWon == null && fight.Context.currentTime < Limit * 1000)
            game.Core.Step(0.3);
        // Taken before the way home, while the fight is still there to be read. The cast keeps the
        // share of hit points from being cut to a whole number, while the seconds lose their
        // fraction: 95,700 becomes 95. Only a victory adds the extra star.
        var outcome = new Outcome(
            (float)data.BuildingHp / data.TotalBuildHp,
            fight.Context.currentTime / 1000,
            data.GetStar() + (raid.HasWon == true ? 1 : 0),
            data.GetSinkShips(false).Count(),
            data.GetSinkShips(true).Count()
        );
        FightRoad.LeadHome();
        game.Enter("MainScene");
        return outcome;
    }

    private sealed record Outcome(float Left, int Seconds, int Stars, int Lost, int Sunk);

    /// <summary>The fleet before the port, as after a landing to its south.</summary>
    internal sealed class LocalRaid : LocalJudge
    {
        private const int PlayerId = 1;
        private const int South = 14;

        public LocalRaid(GuardedPort port, List<ConfigItemShip> fleet)
        {
            var tables = ConfigManager.GetInstance();
            var ships = new FightShips(tables);
            Skills = new DeployedSkills(tables, LocalFight.Deploy([]), ships);
            var own = new FightSide(isEnemy: false)
            {
                Id = PlayerId,
                Name = "Albatross",
                Level = port.Level,
                Extra = new JsonData { ["skill_list"] = Skills.List },
            };
            var line = new List<JsonData>();
            foreach (var ship in fleet)
            {
                // The captains alternate between 1001 and 1002, as line.Count is still the number
                // of ships made before this one.
                var captain = (1001 + line.Count % 2, port.Level, 1);
                var made = ships.Make(
                    ship.Id,
                    FightOutfit.OfType(ship) with
                    {
                        Captain = captain,
                    }
                )!;
                // Two fleets are as strong as the squares of their power.
                if (Power * port.Power / fleet.Sum(ShipsAtWork.Power) is { } share)
                    FightShips.Weaken(made, (int)(100 * share * share));
                made["position"] = line.Count + 1;
                line.Add(made);
            }
            var island = port.Owner["building"]["island_list"]![0]!["position"]!.ToInt32();
            // Taking away South times the map's width moves 14 rows, and adding 10 moves along the
            // row. If a row had 100 cells, 5050 would become 3660.
            own.AddGroup(island - South * Const.MAP_WIDTH + 10, 0, line);
            var foe = port.Defend(ships);
            // The referee is given the units of both sides, so both must be complete before it is
            // made.
            Referee = new DuelReferee(PlayerId, own.Units.Concat(foe.Units), Tell, Finish);
            foreach (var message in own.Messages().Concat(foe.Messages()))
                Receive(message);
            ReceiveIslands(port.Owner["building"]["island_list"]);
        }

        protected override IReferee Referee { get; }

        protected override DeployedSkills Skills { get; }

        public void Enter(int seed) => Enter(seed, FightType.Pvp, new JsonData());

        /// <summary>
        /// Setting HasWon is what ends the loop in Fight.
        /// </summary>
        private JsonData Finish(DuelEnd end)
        {
            HasWon = end.IsVictory;
            return new JsonData { ["reward_list"] = JsonData.NewArray() };
        }
    }
}
