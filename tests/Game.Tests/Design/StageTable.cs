/*
 * Measures how hard stages are by fighting each one several times and printing a single line of
 * averages. Print plays a campaign through for the dock and role that belong to each stage, builds
 * one fleet per seed, and has Play run the fights; VictoryLosses, Defeats and Enemies turn the
 * results into parts of the line. The environment variables choose stages, seeds, ships, strength
 * and leader. Toughen writes to the shared config tables, so Print calls it a second time with the
 * reciprocal before it goes on to the next stage.
 */
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.DevTools;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Battle;
using Saltmere.Game.Tests.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing, only on demand: fights stages with fleets that players have when they get there, and prints a line for
/// each. The variable says which by their ids, a comma between them; "1" is the first island, "21" its hard form.
/// <code>STAGES=1,2,10305 SEEDS=4 dotnet test tests/Game.Tests --filter StageTable --logger "console;verbosity=detailed"</code>
/// FLEET=Kongo,Aoba tries other ships. POWER=recommended weakens fleets to what the stage recommends, POWER=0.9 by a tenth.
/// STAGES=10305*1.2 gives the enemies there a fifth more hit points, to find what "evened" in campaigns.lua should say.
/// ORDERS=yes has a simple leader line them up and command them, with three skills; ORDERS=OneByOne or another one of
/// <see cref="Tactics"/> has them do only that.
/// </summary>
public sealed class StageTable : IDisposable
{
    /// <summary>
    /// Null leaves fleets at full strength; Play reads any other text as "recommended" or as a
    /// number with a decimal point.
    /// </summary>
    private static readonly string? Power = Environment.GetEnvironmentVariable("POWER");

    private static readonly string? Orders = Environment.GetEnvironmentVariable("ORDERS");

    /// <summary>
    /// Static fields are set in the order of their text, so this one has to stay below Orders. Any
    /// value but "yes" must be the exact name of a public method of Tactics that takes a Fight and
    /// returns nothing, or the delegate can't be made and the whole class fails to load.
    /// </summary>
    private static readonly Action<Fight>? Leader = Orders switch
    {
        null => null,
        "yes" => SimpleLeader.Lead,
        _ => typeof(Tactics).GetMethod(Orders)!.CreateDelegate<Action<Fight>>(),
    };

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public StageTable(ITestOutputHelper output)
    {
        this.output = output;
        // Field initialisers run before this body, so the window game exists by the time the
        // tables are loaded. Print reads those tables through ConfigManager.
        WindowGame.LoadTables();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The attribute names the same variable that Stages splits without a check for null, so the
    /// two have to agree.
    /// </summary>
    [OnDemandFact("STAGES")]
    public void Print()
    {
        var player = new Playthrough();
        // Comes before the loop, which takes from Tried the dock and role for each stage, and
        // before Toughen changes a table.
        player.PlayUntil(30);
        var seeds = int.Parse(
            Environment.GetEnvironmentVariable("SEEDS") ?? "3",
            CultureInfo.InvariantCulture
        );
        // Ids above 10000 are single stages, and smaller ones stand for six each: 1 gives 10101 to
        // 10106, and 21, being above 20, gives 18000 + 2100 + 1 = 20101 to 20106.
        foreach (var (stage, tough) in Stages())
        {
            // Has to come before the fights, which are meant to meet the changed enemies. With a
            // factor of 1 the whole percentages stay as they are.
            Toughen(stage, tough);
            var (dock, role) = player.Tried[stage];
            var power = ConfigManager.GetInstance().CarbonIsland().GetItem(stage)!.RecommendPower;
            // With FLEET set, each seed gets the same ships; otherwise the seed, counted from 0,
            // picks the mixture. Fleet compares names exactly and takes the row of lowest quality
            // where several share one.
            var fleets = Enumerable
                .Range(1, seeds)
                .Select(seed => Fleet() ?? ShipsAtWork.MixedFleet(dock, seed - 1))
                .ToList();
            // Here seed is the index from 0, so adding 1 gives seeds 1, 2, 3 and keeps fights[n]
            // beside fleets[n], on which the helpers rely. Without ToList each average below would
            // fight all battles again.
            var fights = fleets
                .Select((ships, seed) => Play(stage, seed + 1, ships, role, power))
                .ToList();
            // Ships are listed per fight, not in total: one who sails in two of four fleets shows
            // as 0.5, and the damage in brackets is averaged over all four fights, including those
            // without her.
            output.WriteLine(
                $"{stage}{(tough == 1 ? "" : $"*{tough}")} role {role, 2} dock {dock, 2}: {fights.Count(fight => fight.HasWon)}/{seeds} won, "
                    + $"{fights.Average(fight => fight.Seconds), 4:F0} s{Defeats(stage, fights, fleets)}, "
                    + $"left {100 * fights.Average(fight => fight.Left.Own):F0} against {100 * fights.Average(fight => fight.Left.Enemy):F0} %, "
                    + $"{VictoryLosses(fights, fleets)}"
                    + $"lost {fights.Average(fight => fight.Lost):F1} of {fleets.Average(ships => ships.Count):F1}, "
                    + $"sank {fights.Average(fight => fight.Sunk.Count(sunk => sunk.IsEnemy)):F1}; "
                    + $"power {fleets.Average(ships => ships.Sum(ShipsAtWork.Power)):F0} for {power}: "
                    + string.Join(
                        ' ',
                        fleets
                            .SelectMany(ships => ships)
                            .GroupBy(ship => ship.Id)
                            .Select(same =>
                                $"{(double)same.Count() / seeds:0.#} {same.First().S} ({fights.Average(fight => fight.Damage[same.Key].Sum()):F0})"
                            )
                    )
                    + $" against {Enemies(stage)}"
            );
            // Takes the factor back, because the rows are shared and the same stage may be listed
            // again with another one. For 1.2, a row of 100 went to 120 and returns to 100.
            Toughen(stage, 1 / tough);
        }
    }

    private StageFight Play(
        int stage,
        int seed,
        List<ConfigItemShip> ships,
        int role,
        int recommended
    )
    {
        // "recommended" only ever weakens: a fleet of 5000 for a stage of 4000 gets 0.8, and one
        // of 3000 stays at 1.
        var power = Power switch
        {
            null => 1,
            "recommended" => Math.Min(1, (double)recommended / ships.Sum(ShipsAtWork.Power)),
            _ => double.Parse(Power, CultureInfo.InvariantCulture),
        };
        // Only the simple leader gets skills; fights under a single tactic, or without a leader,
        // pass null.
        int[]? skills =
            Orders == "yes"
                ? [SkillType.StrategicBombing, SkillType.DiveBombing, SkillType.SingleShipRepair]
                : null;
        // A power of 0.8 becomes 64 per cent for Man, the fraction being cut off. Led fleets take
        // their places from InLine, the others 1, 2, 3 in list order. The last argument divides
        // whole numbers and is held within 1 to 10, so role 3 gives 1 and role 30 gives 7.
        var fight = new LocalFight(
            stage,
            // Two fleets are as strong as the squares of their power.
            yard =>
                Man(
                    yard,
                    Orders != null
                        ? ShipsAtWork.InLine(ships)
                        : ships.Select((ship, at) => (at + 1, ship)),
                    role,
                    (int)(100 * power * power)
                ),
            skills,
            Math.Clamp(role / 4, 1, 10)
        );
        return StageFight.Play(game, fight, seed, () => 0.3, Leader);
    }

    /// <summary>
    /// Averages the share lost in each victory, so small fleets weigh as much as large ones: 1 of 2
    /// and 1 of 10 give 30 %, not 2 of 12. Without a victory it is empty, as Average would throw on
    /// an empty list.
    /// </summary>
    private static string VictoryLosses(List<StageFight> fights, List<List<ConfigItemShip>> fleets)
    {
        var won = fights
            .Select((fight, at) => (fight, fleets[at].Count))
            .Where(each => each.fight.HasWon)
            .ToList();
        return won.Count == 0
            ? ""
            : $"{100 * won.Average(each => (double)each.fight.Lost / each.Count):F0} % in victories, ";
    }

    /// <summary>Why fights were lost, unless the whole fleet was.</summary>
    private static string Defeats(
        int stage,
        List<StageFight> fights,
        List<List<ConfigItemShip>> fleets
    )
    {
        var limit = ConfigManager.GetInstance().Carbon().GetItem(stage)!.LimitTime;
        // Lost fights with ships left. They ended by the clock if they lasted to the stage's
        // limit, and by the mission otherwise: of five defeats, two with all ships sunk and one at
        // the limit, the line says 1 by the clock and 2 by the mission.
        var afloat = fights
            .Where((fight, at) => !fight.HasWon && fight.Lost < fleets[at].Count)
            .ToList();
        var late = afloat.Count(fight => fight.Seconds >= limit);
        return (late > 0 ? $", {late} by the clock" : "")
            + (afloat.Count > late ? $", {afloat.Count - late} by the mission" : "");
    }

    /// <summary>
    /// Groups by hit points as well as by ship, so the same ship with two percentages makes two
    /// entries, though the percentage itself isn't printed.
    /// </summary>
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

    /// <summary>The stages with the part of their hit points that enemies have there.</summary>
    private static IEnumerable<(int Id, double Tough)> Stages() =>
        Environment
            .GetEnvironmentVariable("STAGES")!
            .Split(',')
            .Select(text => text.Split('*'))
            .Select(parts =>
                (
                    Id: int.Parse(parts[0], CultureInfo.InvariantCulture),
                    Tough: parts.Length > 1
                        ? double.Parse(parts[1], CultureInfo.InvariantCulture)
                        : 1
                )
            )
            .SelectMany(named =>
                named.Id > 10000
                    ? [named]
                    : Enumerable
                        .Range(1, 6)
                        .Select(stage =>
                            ((named.Id > 20 ? 18000 : 10000) + named.Id * 100 + stage, named.Tough)
                        )
            );

    /// <summary>
    /// Changes the rows of camp 1 in place, so each later reader of the tables sees it until it is
    /// taken back. The other camp keeps its hit points.
    /// </summary>
    private static void Toughen(int stage, double tough)
    {
        foreach (var ship in ConfigManager.GetInstance().CarbonShip().GetListItem(stage)!.Values)
            if (ship.ShipCamp == 1)
                ship.HpPercent = (int)Math.Round(ship.HpPercent * tough);
    }

    /// <summary>
    /// Makes the ships in the given order, and both the place and the weakening are written into
    /// the data of each. A percentage of 100 stands for full strength.
    /// </summary>
    internal static List<JsonData> Man(
        FightShips yard,
        IEnumerable<(int Place, ConfigItemShip Ship)> ships,
        int role,
        int percent
    )
    {
        var fleet = new List<JsonData>();
        foreach (var (place, ship) in ships)
        {
            // The count is taken before the ship is added, so captains alternate 1001, 1002, 1001
            // and so on, all with the same role.
            var captain = (1001 + fleet.Count % 2, role, 1);
            var made = yard.Make(ship.Id, FightOutfit.OfType(ship) with { Captain = captain })!;
            made["position"] = place;
            FightShips.Weaken(made, percent);
            fleet.Add(made);
        }
        return fleet;
    }
}
