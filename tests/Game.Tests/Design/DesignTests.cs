using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>Holds the design against itself, with the shipped tables as the client loads them.</summary>
public sealed class DesignTests : IDisposable
{
    private const int Dock = 10001;
    private const int NavalBase = 10018;
    private const int SeaMine = 10017;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public DesignTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
        Assert.Empty(game.Core.Errors);
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>The levels of everything that can be researched.</summary>
    private static IEnumerable<JsonData> Technologies =>
        new ICsvTable[]
        {
            Tables.Technology(),
            Tables.TechnologyGovernment(),
            Tables.TechnologyCV(),
            Tables.TechnologyBB(),
            Tables.TechnologyCA(),
            Tables.TechnologyDD(),
        }.SelectMany(table => table.GetState().Items);

    public void Dispose() => game.Dispose();

    /// <summary>The output shows the pace: <c>dotnet test --logger "console;verbosity=detailed"</c>.</summary>
    /// <param name="hours">Between two visits; the second one comes four times a day.</param>
    /// <param name="full">So many of his stores may be full most of the time.</param>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(4, 2)]
    public void EverythingIsReachedAndNothingIsTooDear(int hours, int full)
    {
        var player = new Playthrough(hours);
        List<PortDays> grown = [];
        output.WriteLine(PortDays.Head);
        for (var level = 2; level <= 30; level++)
        {
            Assert.True(player.PlayUntil(level), $"the command post stays at level {level - 1}");
            var days = player.TellDays();
            output.WriteLine($"{days}");
            // After the first evening nobody has plenty of everything, and what he saves for he gets tomorrow.
            Assert.InRange(days.FullStores, 0, level > 5 ? full : 4);
            Assert.InRange(days.Wait, 0, 24);
            // Whoever loses a fleet feels it, and another victory pays for the wounds of many.
            Assert.InRange(days.LostFleet, 0.3, 0.8);
            Assert.InRange(days.Victory, 0.5, 3);
            Assert.InRange(days.DearestShip, 0, 12.5);
            JudgePrices(player, level);
            if (level > 8)
                grown.Add(days);
        }
        // What comes in finds a use, and neither the plainest order nor the dearest is always the right one.
        Assert.InRange(grown.Average(days => days.Used), 0.9, 1.05);
        Assert.InRange(grown.Average(days => days.ShipSteps), 1, 4.5);
        Assert.InRange(grown.Average(days => days.ArmSteps), 1, 4.5);
        Assert.Empty(player.TooDear);
        Assert.Empty(
            Tables.Carbon().GetConfig().Keys.Where(id => id < 900000).Except(player.Cleared)
        );
    }

    /// <summary>The ships that he begins with, prizes, and what the dock may build by then; the enemy's count only as met.</summary>
    [Fact]
    public void TheFirstHourBringsShipsOfSixClasses()
    {
        var player = new Playthrough();
        var (stages, dock) = (new List<int>(), 1);
        for (var level = 2; player.Hours < 1 && player.PlayUntil(level); level++)
            if (player.Hours < 1)
                (stages, dock) = (
                    [.. player.Cleared],
                    player.Tried.Values.Max(tried => tried.Dock)
                );
        var prizes = stages
            .SelectMany(id => Tables.CarbonReward().GetListItem(id)!.Values)
            .Where(reward => reward.RewardType == RewardType.SHIP)
            .Select(reward => reward.RewardId);
        var own = Tables.InitShip().GetListItem(1)!.Values.Select(start => start.ShipType);
        var built = ShipsAtWork.Built(dock).Select(ship => ship.Id);
        var met = stages
            .SelectMany(id => Tables.CarbonShip().GetListItem(id)!.Values)
            .Select(ship => ship.ShipType);
        var classes = Classes(own.Concat(prizes).Concat(built));
        output.WriteLine(
            $"{stages.Count} stages, dock {dock}; gets {string.Join(", ", classes)}; meets {string.Join(", ", Classes(met))}"
        );
        Assert.True(classes.Count >= 6);
        Assert.True(Classes(met).Count >= 4);
        // Whoever orders a ship doesn't know her class.
        Assert.DoesNotContain(
            ShipsAtWork.Built(1).GroupBy(ship => ship.Kind),
            kind => kind.Count() < 2
        );

        static HashSet<string> Classes(IEnumerable<int> ships) =>
            [.. ships.Select(id => Tables.Ship().GetItem(id)!.S)];
    }

    [Fact]
    public void EveryShipAndArmCanBeMade()
    {
        var yards = Tables.ShipProductPoint().GetConfig().Values.SelectMany(kinds => kinds.Values);
        var made = Ids(yards.Select(row => row.Item));
        Assert.Empty(Tables.Ship().GetConfig().Keys.Except(made));
        made = Ids(Tables.GunProductPoint().GetConfig().Values.Select(row => row.Item));
        // Those below are the batteries of guilds.
        Assert.Empty(Tables.Gun().GetConfig().Keys.Where(id => id > 10000).Except(made));
        made = Ids(Tables.PlaneProductPoint().GetConfig().Values.Select(row => row.Item));
        Assert.Empty(Tables.Plane().GetConfig().Keys.Except(made));
        made = Ids(Tables.EquipProductPoint().GetConfig().Values.Select(row => row.Item));
        Assert.Empty(Tables.Equip().GetConfig().Keys.Except(made));
    }

    [Fact]
    public void WhoeverPaysForAllStepsMostlyGetsTheNewestShips()
    {
        foreach (
            var yard in Tables
                .ShipProductPoint()
                .GetConfig()
                .Values.SelectMany(kinds => kinds.Values)
        )
        {
            var newest = ShipsAtWork.Ids(yard.Item).Max(id => Tables.Ship().GetItem(id)!.Level);
            var parts = ShipsAtWork.Ids(yard.Group).Select(group => PartOf(newest, group)).ToList();
            Assert.Equal(parts.Order(), parts);
            Assert.True(parts[^1] > 0.5, $"dock {yard.Id}, kind {yard.ShipType}: {parts[^1]:P0}");
        }

        static double PartOf(int level, int group)
        {
            var rows = Tables.ShipLotteryGroup().GetListItem(group)!.Values;
            return (double)
                    rows.Where(row => Tables.Ship().GetItem(row.ShipId)!.Level == level)
                        .Sum(row => row.Ratio) / rows.Sum(row => row.Ratio);
        }
    }

    [Fact]
    public void ShipsCarryTheirArmsAndThePortItsFirstFleet()
    {
        Assert.Empty(
            Tables
                .Ship()
                .GetConfig()
                .Keys.Select(id => ConfigShipService.Instance.GetShipInfo(id)!)
                .Where(ship => ShipsAtWork.Load(ship) > ship.Cost)
                .Select(ship => $"{ship.S} {ShipsAtWork.Load(ship)}/{ship.Cost}")
        );
        var first = Tables
            .InitShip()
            .GetListItem(1)!
            .Values.Sum(start => ShipsAtWork.Load(Tables.Ship().GetItem(start.ShipType)!));
        Assert.InRange(
            first,
            1,
            ConfigBuildLevelService.Instance.GetBuildLvInfo(Dock, 1)!.FleetCost
        );
    }

    [Fact]
    public void EverythingThatMayBeBuiltHasRoom()
    {
        foreach (var level in Tables.RoleLevel().GetConfig().Values)
        {
            var room = Tables
                .Island()
                .GetConfig()
                .Values.Where(island => island.UnlockLevel <= level.Id)
                .GroupBy(island => island.UnlockType)
                .Sum(place => place.Min(island => island.CanBuildPos!.Count));
            var needed = level
                .BuildNum!.Items.Select(entry =>
                    (
                        Row: Tables.Build().GetItem((int)entry["build_type"]!.ToInt64())!,
                        Count: (int)entry["num"]!.ToInt64()
                    )
                )
                .Where(building => building.Row.Id is not (Dock or NavalBase or SeaMine))
                .Sum(building => building.Row.CellX * building.Row.CellY * building.Count);
            // Some cells stay free, since buildings never fit without gaps.
            Assert.True(needed <= room * 0.9, $"level {level.Id} needs {needed} of {room} cells");
        }
    }

    [Fact]
    public void TheFirstPortStandsOnItsIsland()
    {
        var start = Tables.InitIsland().GetConfig().Values.Single();
        var island = Tables.Island().GetItem(start.IslandType)!;
        var ground = ShipsAtWork.Ids(island.CanBuildPos).ToHashSet();
        var shore = ShipsAtWork.Ids(island.DockPos).ToHashSet();
        foreach (var building in Tables.InitBuild().GetConfig().Values)
        {
            var row = Tables.Build().GetItem(building.BuildType)!;
            var free = building.BuildType == Dock ? shore : ground;
            var (x, y) = Cell(building.Position - start.Position, Const.MAP_WIDTH);
            for (var dx = 0; dx < row.CellX; dx++)
            for (var dy = 0; dy < row.CellY; dy++)
                Assert.True(
                    free.Remove(x + dx + (y + dy) * island.Size + 1),
                    $"{row.Id} has no ground at {x + dx}, {y + dy}"
                );
        }

        static (int X, int Y) Cell(int offset, int width) => (offset % width, offset / width);
    }

    /// <summary>A slip in the tables sets a ship far apart from others of her kind and level.</summary>
    [Fact]
    public void NoShipStandsFarApartFromHerKind()
    {
        Func<ConfigItemShip, double>[] values =
        [
            row => row.Hp,
            row => row.Armor,
            row => row.Speed,
            row => row.Agility,
            row => row.Radar,
        ];
        foreach (var sisters in Tables.Ship().GetItems().GroupBy(row => (row.Kind, row.Quality)))
        foreach (var ship in sisters)
        foreach (var value in values)
        {
            var near = sisters
                .Where(row => Math.Abs(row.Level - ship.Level) <= 1)
                .Select(value)
                .Order()
                .ToList();
            var usual = near[near.Count / 2];
            Assert.InRange(value(ship), usual / 2, usual * 2);
        }
    }

    /// <summary>A mission counts those of its targets; one that hunts a ship has a single one.</summary>
    [Fact]
    public void MissionsHaveTheirTargets()
    {
        foreach (
            var stage in Tables.CarbonStage().GetConfig().Values.SelectMany(rows => rows.Values)
        )
        {
            var mission = Tables
                .CarbonDescCondition()
                .GetItem(ShipsAtWork.Ids(stage.DescCondition).First())!;
            var ships = Tables
                .CarbonShip()
                .GetListItem(stage.Id)!
                .Values.Select(ship => ship.Target);
            var guns =
                Tables.CarbonBuild().GetListItem(stage.Id)?.Values.Select(gun => gun.Target) ?? [];
            var count = ships.Concat(guns).Count(target => target == mission.VictoryTarget);
            Assert.InRange(count, 1, mission.Id == 1 ? 1 : int.MaxValue);
        }
    }

    [Fact]
    public void NothingPaysForItself()
    {
        foreach (var card in Tables.MonthlyCard().GetConfig().Values)
        {
            var daily = card.DailyReward!.Items.Where(gain =>
                    (int)gain["reward_type"]!.ToInt64() == RewardType.DIAMOND
                )
                .Sum(gain => gain["reward_num"]!.ToInt64());
            Assert.True(card.Reward + daily * card.Time / 1440 < card.Cost);
        }
        // Cards of resources are for those who plan, so they cost less than what covers a shortfall.
        foreach (var card in Tables.RoleShop().GetConfig().Values.Where(card => card.CardType < 5))
        {
            var (resource, amount) = card.ResAdd!.Members.Single();
            var rate = Tables
                .ResourceConversion()
                .GetConfig()
                .Values.Single(row => row.Type == resource);
            var units = amount.ToInt64() / (double)rate.Base;
            Assert.InRange(card.DiamondCost, 1, Math.Pow(units, rate.Exponent));
        }
    }

    /// <summary>Whatever comes of an order, its sale brings less than the order costs, on average.</summary>
    [Fact]
    public void NobodyLivesOnSellingWhatHeOrders()
    {
        foreach (
            var shop in new[] { Workshop.Ships, Workshop.Guns, Workshop.Equipment, Workshop.Planes }
        )
            for (var level = 1; level <= 30; level++)
            for (var kind = 1; kind <= (shop == Workshop.Ships ? 4 : 1); kind++)
            {
                if (shop.Recipe(Tables, level, kind) is not { } recipe)
                    continue;
                for (var steps = 0; steps <= 5; steps++)
                {
                    var items = shop.Group(Tables, recipe.Groups!.Items[steps].ToInt32())!.ToList();
                    var sale =
                        items.Sum(each =>
                            each.Share * Weigh(shop.Item(Tables, each.Item)!.Value.Worth!)
                        ) / items.Sum(each => each.Share);
                    // Steps are cheapest in the resource that bears the smaller part.
                    var step = recipe.Add!.Members.Min(cost =>
                        cost.Value.ToInt64() == 0
                            ? double.MaxValue
                            : Weigh(new JsonData { [cost.Key] = cost.Value })
                    );
                    Assert.InRange(sale, 0, Weigh(recipe.Need!) + steps * step);
                }
            }

        static double Weigh(JsonData amounts) =>
            PortBook.Weigh(
                Costs(amounts, "gold", "steel", "oil", "aluminum").Select(cost => (double)cost)
            );
    }

    /// <summary>A text with a place for more values than its windows have would fail there.</summary>
    [Fact]
    public void TextsTakeTheValuesThatTheyGet()
    {
        const string Value = "7";
        // These three are shown with two values.
        foreach (
            var row in Tables
                .AbilityInFor()
                .GetConfig()
                .Values.Where(row => row.Id is not (12 or 13 or 37))
        )
            Assert.Contains(Value, Format(row.Unit, 1));
        foreach (var row in Tables.Achievement().GetConfig().Values)
            Format(row.Title, 1);
        foreach (var row in Tables.ActiveTask().GetConfig().Values)
            Format(row.Title + row.Desc, 1);
        foreach (var row in Tables.activeDayTasks().GetConfig().Values)
            Format(row.Desc, 3);
        foreach (var row in Tables.CaptainBuff().GetConfig().Values)
            Format(row.Des, 5);
        foreach (var row in Tables.SailorBuff().GetConfig().Values)
            Format(row.Des, 2);

        static string Format(string text, int count) =>
            string.Format(
                CultureInfo.InvariantCulture,
                text,
                [.. Enumerable.Repeat<object>(Value, count)]
            );
    }

    private static void JudgePrices(Playthrough player, int level)
    {
        foreach (var row in Tables.ShipProductPoint().GetListItem(level)!.Values)
            player.Judge(
                $"ship of kind {row.ShipType} at level {level}",
                Costs(row.ResNeed!, "gold", "steel", "oil", "aluminum")
            );
        foreach (
            var row in Technologies.Where(row => JsonUtil.GetInt32(row, "BuildLv", 0) == level)
        )
            player.Judge(
                $"technology {row["Id"]} at level {level}",
                Costs(row, "Gold", "Steel", "Oil", "Aluminum")
            );
    }

    private static int[] Costs(JsonData amounts, params string[] names) =>
        [.. names.Select(name => JsonUtil.GetInt32(amounts, name, 0))];

    private static HashSet<int> Ids(IEnumerable<JsonData?> lists) =>
        [.. lists.SelectMany(ShipsAtWork.Ids)];
}
