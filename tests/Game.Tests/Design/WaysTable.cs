using System.Globalization;
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;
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
    private const int LongStand = 5;

    private readonly WindowGame game = new();
    private readonly List<int> stands = [];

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
        foreach (var (name, enter) in Stages().Concat(Raids(server)).Concat(Islands()))
            for (var seed = seeds.Length > 1 ? seeds[0] : 1; seed <= seeds[^1]; seed++)
                if (names.Any(name.StartsWith))
                {
                    Play($"{name}, seed {seed}", enter(seed), seed);
                    fights++;
                }
        output.WriteLine(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{(double)stands.Count / fights:F2} stand-stills a fight, the longest {stands.DefaultIfEmpty().Max()} s, {fights} fights"
            )
        );
    }

    private static IEnumerable<(string Name, Func<int, LocalJudge> Enter)> Stages()
    {
        var player = new Playthrough();
        player.PlayUntil(30);
        foreach (var (at, stage) in player.Tried.Keys.Where(id => id > 10000).Order().Index())
            yield return (
                $"stage {stage}",
                seed =>
                {
                    var (dock, role) = player.Tried[stage];
                    var power = ConfigManager
                        .GetInstance()
                        .CarbonIsland()
                        .GetItem(stage)!
                        .RecommendPower;
                    var fleet = Fleet(dock, at, seed);
                    var share = Math.Min(1.3, 1.15 * power / fleet.Sum(ShipsAtWork.Power));
                    var fight = new LocalFight(
                        stage,
                        yard =>
                            StageTable.Man(
                                yard,
                                ShipsAtWork.InLine(fleet),
                                role,
                                (int)(100 * share * share)
                            ),
                        [SkillType.SingleShipRepair]
                    );
                    fight.Enter(seed);
                    return fight;
                }
            );
    }

    private static IEnumerable<(string Name, Func<int, LocalJudge> Enter)> Raids(
        GameServer server
    ) =>
        Enumerable
            .Range(1, 30)
            .Select(rival =>
                (
                    $"raid {rival}",
                    (Func<int, LocalJudge>)(
                        seed =>
                        {
                            var port = new GuardedPort(server, server.Rivals.Find(rival)!);
                            var raid = new RaidTable.LocalRaid(
                                port,
                                Fleet((port.Level + 1) / 2, rival, seed)
                            );
                            raid.Enter(seed);
                            return raid;
                        }
                    )
                )
            );

    private static IEnumerable<(string Name, Func<int, LocalJudge> Enter)> Islands() =>
        from island in (int[])[11, 12, 13, 14, 22, 31, 43, 44]
        from level in (int[])[2, 6, 10]
        select (
            $"island {island}/{level}",
            (Func<int, LocalJudge>)(
                seed =>
                {
                    var fight = new LocalIsland(island, level) { Left = () => { } };
                    fight.Enter(seed);
                    return fight;
                }
            )
        );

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

    private void Play(string name, LocalJudge judge, int seed)
    {
        var fight = StageFight.Await(game);
        var hand = new Hand(fight, new Random(seed * 7919 + name.Length));
        var watch = new Watch(
            fight,
            stand =>
            {
                stands.Add(stand.Seconds);
                output.WriteLine($"{name}: {stand.Text}");
            }
        );
        fight.Stepped.Add(context =>
        {
            if (judge.HasWon != null || context.currentFrame % 50 != 0)
                return;
            hand.Lead();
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
    }

    private static List<ShipBase> Own(Fight fight) =>
        fight
            .DataSources.GetShips(false)
            .FindAll(ship => ship is { IsSink: false, Hp: > 0, SelectControl: not null });

    /// <summary>Sends one, some or all ships to a place, an enemy or a building, and gives them time to get there.</summary>
    private sealed class Hand(Fight fight, Random random)
    {
        private const int Patience = 25;

        private readonly Dictionary<ShipBase, int> sent = [];
        private int next = 3;

        public void Lead()
        {
            var now = fight.Context.currentTime / 1000;
            var free = Own(fight)
                .FindAll(ship =>
                    now - sent.GetValueOrDefault(ship, -Patience)
                    >= (ship.SelectControl!.Goal == null ? Patience / 4 : Patience)
                );
            if (now < next || free.Count == 0)
                return;
            next = now + random.Next(5, 14);
            var share = random.Next(3);
            var chosen =
                share == 0 ? [free[random.Next(free.Count)]]
                : share == 1 ? free.FindAll(_ => random.Next(2) == 0)
                : free;
            var (target, place) = (Target(free[0]), Place(free[0].Position));
            foreach (var ship in chosen)
            {
                sent[ship] = now;
                if (target != null)
                    Tactics.Order(ship, target);
                else
                {
                    ship.SelectControl!.ShowSelect();
                    ship.SelectControl.SetMoveObject(place);
                }
            }
        }

        private CommandTransform? Target(ShipBase from)
        {
            List<CommandTransform> ships =
            [
                .. fight
                    .DataSources.GetShips(true)
                    .Where(ship => ship is { IsSink: false, Hp: > 0 }),
            ];
            List<CommandTransform> works =
            [
                .. fight
                    .DataSources.GetBuildings(true)
                    .Where(each => !each.IsBreakDown && each is not NavalMineBuilding),
            ];
            var all = random.Next(10) switch
            {
                < 5 => ships,
                < 6 => works,
                _ => [],
            };
            return all.Count == 0 ? null
                : random.Next(2) == 0 ? all.MinBy(each => each.GetDistance(from))
                : all[random.Next(all.Count)];
        }

        /// <summary>Where a tap would send her, also at the edge of the land or the map.</summary>
        private Vector3 Place(Vector3 from)
        {
            var size = FightMap.Instance.MapWidth * FightMap.Instance.CellWidth;
            var (x, z) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var place = Vector3.Clamp(
                from + new Vector3(x, 0, z) * random.Next(700, 2600),
                Vector3.Zero,
                new Vector3(size, 0, size)
            );
            PathGrid.Main!.TryFindNearest(place, out place);
            return place;
        }
    }

    /// <summary>Looks once a second whether ships that are on their way make any.</summary>
    private sealed class Watch(Fight fight, Action<(int Seconds, string Text)> tell)
    {
        private const float Still = 10;
        private const float AtPlace = 400;
        private const float AtFoe = 450;

        private readonly Dictionary<ShipBase, (Vector3 Place, int Seconds, string Text)> seen = [];

        public void Look()
        {
            var own = Own(fight);
            foreach (var gone in seen.Keys.Except(own).ToList())
                Close(gone);
            foreach (var ship in own)
            {
                var (place, seconds, text) = seen.GetValueOrDefault(ship);
                if (IsUnderWay(ship) && Vector3.Distance(ship.Position, place) < Still)
                    seen[ship] = (ship.Position, seconds + 1, seconds == 0 ? Describe(ship) : text);
                else
                {
                    Close(ship);
                    seen[ship] = (ship.Position, 0, "");
                }
            }
        }

        public void End()
        {
            foreach (var ship in seen.Keys.ToList())
                Close(ship);
        }

        private void Close(ShipBase ship)
        {
            if (seen.Remove(ship, out var last) && last.Seconds >= LongStand)
                tell((last.Seconds, $"{last.Text} for {last.Seconds} s"));
        }

        private static bool IsUnderWay(ShipBase ship)
        {
            if (ship.SelectControl!.Goal is not { } goal || ship.MoveCommand!.IsTurbineDamage)
                return false;
            return ship.SelectControl.AttackTarget switch
            {
                null => ship.GetDistance(goal) > AtPlace,
                // Carriers fight from afar.
                _ when ship is AircraftCarrier carrier && !carrier.IsAllPlaneCrash() => false,
                ShipBase => ship.GetDistance(goal) > AtFoe,
                _ => true,
            };
        }

        private string Describe(ShipBase ship)
        {
            var goal = ship.SelectControl!.Goal!.Value;
            var nearest = fight
                .DataSources.GetShips(false)
                .Concat(fight.DataSources.GetShips(true))
                .Where(other => other != ship)
                .MinBy(other => other.GetDistance(ship));
            var what = ship.SelectControl.AttackTarget?.GetType().Name ?? "her place";
            return $"ship {ship.ShipUid} ({ship.GetType().Name}) stands from second {fight.Context.currentTime / 1000} on, "
                + $"{ship.GetDistance(goal):F0} from {what}"
                + (
                    nearest == null
                        ? ""
                        : $" and {ship.GetDistance(nearest):F0} from {(nearest.IsEnemy ? "enemy" : "own")} ship {nearest.ShipUid}"
                );
        }
    }
}
