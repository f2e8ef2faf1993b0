using System.Diagnostics;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.Tests.Battle;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Arenas;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing, only on demand: prints which place of the arena the fleet of the <see cref="Playthrough"/> holds, day by
/// day. With the other variable, a fleet of so many percent of the defender's power challenges places all over the ladder.
/// <code>DAYS=120 dotnet test tests/Game.Tests --filter ArenaTable --logger "console;verbosity=detailed"</code>
/// <code>CHALLENGE=70,100,140 SEEDS=5 dotnet test tests/Game.Tests --filter ArenaTable --logger "console;verbosity=detailed"</code>
/// LINE=yes has the challenger put armour in front, which is worth about a sixth of the power.
/// </summary>
public sealed class ArenaTable : IDisposable
{
    private const int Limit = 180;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;
    private readonly GameServer server;

    public ArenaTable(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
        server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [OnDemandFact("DAYS")]
    public void PrintPlaces()
    {
        Ask();
        var player = new Playthrough();
        var (level, last) = (1, 0);
        for (var day = 1; day <= int.Parse(Read("DAYS"), CultureInfo.InvariantCulture); day++)
        {
            while (level < 30 && player.Hours < day * 24 && player.PlayUntil(level + 1))
                level++;
            var power = ShipsAtWork.BestFleet(level);
            var place =
                1
                + Enumerable
                    .Range(0, server.Arena.Captains.Count)
                    .Count(number => server.Arena.Fleets.PowerOf(number) > power);
            if (place != last)
                output.WriteLine(
                    $"day {day, 3}, port {level, 2}: fleet power {power, 6}, place {last = place, 3}, section {server.Arena.SectionOf(place).Section}"
                );
        }
    }

    /// <summary>How long the server thinks about all that the window shows, once the player is logged in.</summary>
    private void Ask()
    {
        var player = server.Players.Get(70);
        new NewPlayer(server.Tables).Create(player, "Albatross", 1);
        player["role"]["level"] = 8;
        var request = new Request(player, "", new JsonData(), null!, server);
        Routes.Change(request, _ => Reply.Ok());
        for (var i = 0; i < 4; i++)
        {
            var begin = Stopwatch.GetTimestamp();
            Assert.True(Routes.Change(request, Arena.Open).IsOk);
            output.WriteLine(
                $"the arena opens after {Stopwatch.GetElapsedTime(begin).TotalMilliseconds:F1} ms"
            );
        }
    }

    [OnDemandFact("CHALLENGE")]
    public void PrintFights()
    {
        var seeds = int.Parse(
            Read("SEEDS") is "" ? "3" : Read("SEEDS"),
            CultureInfo.InvariantCulture
        );
        foreach (var text in Read("CHALLENGE").Split(','))
        {
            var share = int.Parse(text, CultureInfo.InvariantCulture) / 100.0;
            var (won, late, all) = (0, 0, 0);
            for (var dock = 6; dock <= 30; dock += 3)
            {
                var fleet = ShipsAtWork.MixedFleet(dock);
                var wanted = fleet.Sum(ShipsAtWork.Power) / share;
                var number = Enumerable
                    .Range(0, server.Arena.Captains.Count)
                    .MinBy(each => Math.Abs(server.Arena.Fleets.PowerOf(each) - wanted));
                var here = new List<(bool IsWon, int Seconds)>();
                for (var seed = 1; seed <= seeds; seed++)
                    here.Add(Fight(fleet, dock, number, seed));
                won += here.Count(each => each.IsWon);
                late += here.Count(each => each.Seconds >= Limit);
                all += seeds;
                output.WriteLine(
                    $"  port {dock, 2} with {share:P0} of place {number + 1, 3}: {here.Count(each => each.IsWon)} of {seeds}, after {here.Average(each => each.Seconds):F0} s"
                );
            }
            output.WriteLine(
                $"{share:P0} of the power wins {won} of {all}, {late} end by the clock"
            );
        }
    }

    private static string Read(string name) => Environment.GetEnvironmentVariable(name) ?? "";

    private (bool IsWon, int Seconds) Fight(
        List<ConfigItemShip> fleet,
        int level,
        int number,
        int seed
    )
    {
        var duel = new Duel(server.Arena, fleet, level, number);
        duel.Enter(seed);
        var fight = StageFight.Await(game);
        while (duel.HasWon == null && fight.Context.currentTime < Limit * 1000)
            game.Core.Step(0.3);
        var seconds = fight.Context.currentTime / 1000;
        FightRoad.LeadHome();
        game.Enter("MainScene");
        return (duel.HasWon == true, seconds);
    }

    /// <summary>A port's fleet, with captains of its level, against that of a place.</summary>
    private sealed class Duel : LocalJudge
    {
        public Duel(ArenaLadder arena, List<ConfigItemShip> fleet, int level, int number)
        {
            var tables = ConfigManager.GetInstance();
            var (map, ships) = (tables.ArenaMap().GetItem(1)!, new FightShips(tables));
            Skills = new DeployedSkills(tables, LocalFight.Deploy([]), ships);
            var own = new FightSide(isEnemy: false) { Id = 1, Name = "Albatross" };
            own.AddGroup(
                map.MyPoint,
                0,
                (
                    Read("LINE") is ""
                        ? fleet.Select((ship, at) => (at + 1, ship))
                        : ShipsAtWork.InLine(fleet)
                ).Select(
                    (placed, at) =>
                    {
                        var (place, ship) = placed;
                        var made = ships.Make(
                            ship.Id,
                            FightOutfit.OfType(ship) with
                            {
                                Captain = (1001 + at % 2, level, 1),
                            }
                        )!;
                        made["position"] = place;
                        return made;
                    }
                )
            );
            var foe = arena.Fleets.Lead(ships, arena.Captains[number], number, map.EnemyAllPoint);
            Referee = new DuelReferee(1, own.Units.Concat(foe.Units), Tell, Finish);
            foreach (var message in own.Messages().Concat(foe.Messages()))
                Receive(message);
        }

        protected override IReferee Referee { get; }

        protected override DeployedSkills Skills { get; }

        public void Enter(int seed) => Enter(seed, FightType.Arena, new JsonData());

        private JsonData Finish(DuelEnd end)
        {
            HasWon = end.IsVictory;
            return new JsonData { ["reward_list"] = JsonData.NewArray() };
        }
    }
}
