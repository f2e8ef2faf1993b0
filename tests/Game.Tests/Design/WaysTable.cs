using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.Battle;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// Whether ships get where they are sent, only on demand: leads fights by chance, and prints a line for each ship that
/// stands still for 5 seconds or longer though she is sound and hasn't arrived. The variable says which fights.
/// <code>WAYS=stage,raid,island SEEDS=3 dotnet test tests/Game.Tests --filter WaysTable --logger "console;verbosity=detailed"</code>
/// WAYS="stage 102" plays the stages of an island, WAYS="stage 10203" a single one; SEEDS=2-2 plays only the second time.
/// </summary>
public sealed class WaysTable(ITestOutputHelper output) : IDisposable
{
    private const int Limit = 180;

    private readonly WindowGame game = new();

    public void Dispose()
    {
        FightReplayManager.ChooseLanding = UIPlayerMainWindow.Open;
        game.Dispose();
    }

    [OnDemandFact("WAYS")]
    public void Print()
    {
        WindowGame.LoadTables();
        FightReplayManager.ChooseLanding = null;
        var names = Environment.GetEnvironmentVariable("WAYS")!.Split(',');
        var seeds = (Environment.GetEnvironmentVariable("SEEDS") ?? "3")
            .Split('-')
            .Select(text => int.Parse(text, CultureInfo.InvariantCulture))
            .ToArray();
        using var server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
        var fights = 0;
        var stands = new List<int>();
        foreach (var (name, enter) in Fights(server))
            for (var seed = seeds.Length > 1 ? seeds[0] : 1; seed <= seeds[^1]; seed++)
                if (names.Any(name.StartsWith))
                {
                    var title = $"{name}, seed {seed}";
                    var watch = Play(enter(seed), new Random(seed * 7919 + title.Length));
                    foreach (var (seconds, text) in watch.Found)
                        output.WriteLine($"{title}: {text} for {seconds} s");
                    stands.AddRange(watch.Found.Select(stand => stand.Seconds));
                    fights++;
                }
        output.WriteLine(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{(double)stands.Count / fights:F2} stand-stills a fight, the longest {stands.DefaultIfEmpty().Max()} s, {fights} fights"
            )
        );
    }

    private static IEnumerable<(string Name, Func<int, LocalJudge> Enter)> Fights(GameServer server)
    {
        var player = new Playthrough();
        player.PlayUntil(30);
        foreach (var (at, stage) in player.Tried.Keys.Where(id => id > 10000).Order().Index())
            yield return ($"stage {stage}", seed => Stage(stage, player.Tried[stage], at, seed));
        for (var rival = 1; rival <= 30; rival++)
        {
            var number = rival;
            yield return ($"raid {rival}", seed => Raid(server, number, seed));
        }
        foreach (var island in (int[])[11, 12, 13, 14, 22, 31, 43, 44])
        foreach (var level in (int[])[2, 6, 10])
            yield return ($"island {island}/{level}", seed => Island(island, level, seed));
    }

    private static LocalFight Stage(int stage, (int Dock, int Role) player, int at, int seed)
    {
        var power = ConfigManager.GetInstance().CarbonIsland().GetItem(stage)!.RecommendPower;
        var fleet = Fleet(player.Dock, at, seed);
        var share = Math.Min(1.3, 1.15 * power / fleet.Sum(ShipsAtWork.Power));
        var fight = new LocalFight(
            stage,
            yard =>
                StageTable.Man(
                    yard,
                    ShipsAtWork.InLine(fleet),
                    player.Role,
                    (int)(100 * share * share)
                ),
            [SkillType.SingleShipRepair]
        );
        fight.Enter(seed);
        return fight;
    }

    private static RaidTable.LocalRaid Raid(GameServer server, int rival, int seed)
    {
        var port = new GuardedPort(server, server.Rivals.Find(rival)!);
        var raid = new RaidTable.LocalRaid(port, Fleet((port.Level + 1) / 2, rival, seed));
        raid.Enter(seed);
        return raid;
    }

    private static LocalIsland Island(int island, int level, int seed)
    {
        var fight = new LocalIsland(island, level) { Left = () => { } };
        fight.Enter(seed);
        return fight;
    }

    /// <summary>Two to nine ships of all kinds.</summary>
    private static List<ConfigItemShip> Fleet(int dock, int fight, int seed)
    {
        var newest = ShipsAtWork
            .Built(Math.Max(1, dock))
            .GroupBy(ship => ship.Kind)
            .Select(kind => kind.MaxBy(ship => (ship.Level, ShipsAtWork.Power(ship)))!)
            .ToList();
        return
        [
            .. Enumerable
                .Range(seed, 2 + (fight + seed * 3) % 8)
                .Select(at => newest[at % newest.Count]),
        ];
    }

    private StandStills Play(LocalJudge judge, Random random)
    {
        var fight = StageFight.Await(game);
        var leader = new StrayLeader(fight, random);
        var watch = new StandStills(fight);
        fight.Stepped.Add(context =>
        {
            if (judge.HasWon != null || context.currentFrame % 50 != 0)
                return;
            leader.Lead();
            watch.Look();
        });
        for (
            var frames = 1;
            judge.HasWon == null && fight.Context.currentTime < Limit * 1000;
            frames++
        )
        {
            if (fight.IsPaused && frames % 50 == 0)
                World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
            game.Core.Step(0.3);
        }
        watch.End();
        FightRoad.LeadHome();
        game.Enter("MainScene");
        return watch;
    }
}
