using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// What an everyday player does in his port beside building, each time that he looks in: he repairs, researches, studies
/// skills, fills his yards and helps his guild. Ships and arms are never enough: to improve one fully takes thirty of its
/// class, and the next class comes sooner.
/// </summary>
internal sealed class PortLife(PortBook book, Func<int, int> levelOf)
{
    /// <summary>The day's tasks ask for so many ships, and for as many arms.</summary>
    private const int DailyOrders = 3;
    private const int MostSteps = 5;
    private const int Carrier = 1;

    private const int SkillsInFight = 2;
    private const int Gold = 0;
    private const int Steel = 1;
    private const int Oil = 2;
    private const int Aluminum = 3;

    private static readonly string[] resources = ["gold", "steel", "oil", "aluminum"];

    /// <summary>When each place of the yard and the factory is free again.</summary>
    private readonly double[] slips = new double[3];
    private readonly double[] benches = new double[3];

    private readonly Dictionary<int, int> researched = [];
    private readonly Dictionary<int, int> studied = [];
    private double institute;
    private double school;

    /// <summary>How often he has helped today with each resource, and what he has ordered.</summary>
    private readonly int[] helped = new int[4];
    private int ships;
    private int arms;

    private readonly Dictionary<string, Queue<int>> stepsPaid = [];

    /// <summary>He would rather pay a step for a ship than three for arms.</summary>
    private const int WorthOfAShip = 3;

    /// <summary>Among so many parts he divides what he can spare: one for each arm that he can order now, three for a ship.</summary>
    private int parts;

    /// <summary>How many extra steps he pays for a ship or an arm, of late.</summary>
    public double AverageSteps(string use) =>
        stepsPaid.GetValueOrDefault(use)?.DefaultIfEmpty().Average() ?? 0;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>What research leaves of the time that buildings take.</summary>
    public double BuildingTime =>
        1 + Sum(row => row.DefineType == TechnologyDefineType.BuildAccelerate);

    /// <summary>What research makes of the yield of a mine.</summary>
    public double YieldOf(int mine) =>
        1 + Sum(row => row.DefineType == TechnologyDefineType.BuildYield && row.BuildID == mine);

    /// <summary>What it costs to repair a fleet of which so much is lost.</summary>
    public int[] GetRepair(double part) =>
        Add(
            ShipsAtWork
                .MixedFleet(levelOf(BUILD_TYPE.DOCK))
                .Select(ship => Costs(ship.RepairCostRes, part))
        );

    /// <summary>What the best kind that the dock makes costs with all extra steps.</summary>
    public int[] GetDearestShip() =>
        Tables
            .ShipProductPoint()
            .GetListItem(levelOf(BUILD_TYPE.DOCK))!
            .Values.Select(row => Add([Costs(row.ResNeed), Costs(row.ResAdd, MostSteps / 2d)]))
            .MaxBy(cost => cost.Max())!;

    /// <summary>Opens the boxes of the day's tasks.</summary>
    public void BeginDay()
    {
        (ships, arms) = (0, 0);
        Array.Clear(helped);
        var group = Tables.ActiveTaskGroup().GetItem(levelOf(BUILD_TYPE.COMMAND_POST))!;
        JsonData?[] boxes =
        [
            group.DayReward1,
            group.DayReward2,
            group.DayReward3,
            group.DayReward4,
            group.DayReward5,
        ];
        foreach (var chest in boxes.SelectMany(box => box!["reward"].Elements()))
        {
            var finds = Tables
                .ChestData()
                .GetItems()
                .Where(find => find.ItemGroup == chest["reward_id"]!.ToInt32())
                .ToList();
            foreach (var find in finds.Where(find => find.Type <= RewardType.ALUMINUM))
                book.Gain(
                    find.Type - 1,
                    (double)find.Amount * find.Probability / finds.Sum(each => each.Probability)
                );
        }
    }

    /// <summary>Pays for a fight: its oil, the damage, and the skills that were used.</summary>
    /// <param name="damage">The part of its hit points that the fleet has lost; from campaigns ships come home as they left.</param>
    public void Fight(double damage = 0)
    {
        var loads = ShipsAtWork.MixedFleet(levelOf(BUILD_TYPE.DOCK)).ConvertAll(ShipsAtWork.Load);
        book.Pay("fights", 0, 0, FleetOil.Of(loads));
        book.Pay("repairs", GetRepair(damage));
        foreach (var (id, level) in studied.Take(SkillsInFight))
            book.Pay("skills", Tables.SkillLevel().GetListItem(id)![level - 1].BuyGold);
    }

    /// <param name="saved">What he keeps for the next building.</param>
    public void LookIn(double hours, double[] saved)
    {
        if (
            hours >= institute
            && NextResearch() is { } next
            && PayOrSave("research", [next.Gold, next.Steel, next.Oil, next.Aluminum], saved)
        )
        {
            researched[next.Id] = next.Lv;
            institute = hours + next.UpTime / 3600d;
        }
        if (
            hours >= school
            && NextSkill() is { } skill
            && PayOrSave("skills", Costs(skill.UpgradeRes!.Items[0]), saved)
        )
        {
            studied[skill.Id] = skill.Level;
            school = hours + skill.UpgradeTime / 3600d;
        }
        parts =
            WorthOfAShip * slips.Count(end => hours >= end) + benches.Count(end => hours >= end);
        foreach (var slip in Enumerable.Range(0, slips.Length).Where(slip => hours >= slips[slip]))
            slips[slip] = hours + OrderShip(saved);
        foreach (var bench in Enumerable.Range(0, benches.Length).Where(at => hours >= benches[at]))
            benches[bench] = hours + OrderArm(saved);
        Help(saved);
    }

    /// <summary>What he can't pay yet, he saves for.</summary>
    private bool PayOrSave(string use, int[] cost, double[] saved)
    {
        if (CanPay(cost, saved))
        {
            book.Pay(use, cost);
            return true;
        }
        for (var kind = 0; kind < cost.Length; kind++)
            saved[kind] += cost[kind];
        return false;
    }

    private bool CanPay(int[] cost, double[] saved, int times = 1) =>
        cost.Index()
            .All(each =>
                each.Item == 0 || each.Item * times <= book.Stock[each.Index] - saved[each.Index]
            );

    /// <summary>What is done soonest of all that may be researched.</summary>
    private TechnologyRow? NextResearch() =>
        Enumerable
            .Range(TechnologyType.Tactics, TechnologyType.Chaser)
            .Where(tree =>
                Tables.TechnologyList().GetItem(tree)!.Opening_condition
                <= levelOf(BUILD_TYPE.TECHNOLOGY_CENTER)
            )
            .SelectMany(tree => TechnologyTrees.GetAll(Tables, tree))
            .Where(levels => Tables.Skill().GetItem(levels.Key) == null)
            .SelectMany(levels => levels.Where(row => row.Lv == LevelOf(row.Id) + 1))
            .Where(row =>
                row.BuildLv <= levelOf(BUILD_TYPE.TECHNOLOGY_CENTER)
                && row.UpConditions.Elements()
                    .All(before => LevelOf(before["id"]!.ToInt32()) >= before["level"]!.ToInt32())
            )
            .MinBy(row => row.UpTime);

    private ConfigItemSkillLevel? NextSkill() =>
        Tables
            .SkillLevel()
            .GetConfig()
            .Values.SelectMany(levels => levels.Values)
            .Where(row =>
                row.Level == studied.GetValueOrDefault(row.Id) + 1
                && row.NeedBuildLv <= levelOf(BUILD_TYPE.TECHNOLOGY_CENTER)
            )
            .MinBy(row => row.UpgradeTime);

    /// <summary>The kinds in turn, and carriers when there is more aluminium than steel.</summary>
    private double OrderShip(double[] saved)
    {
        var kinds = Tables
            .ShipProductPoint()
            .GetListItem(levelOf(BUILD_TYPE.DOCK))!
            .Values.Select(row => row.ShipType)
            .Where(kind => kind != Carrier || book.Filled(Aluminum) > book.Filled(Steel))
            .ToList();
        var hours = Order("ships", Workshop.Ships, kinds[ships % kinds.Count], ships, saved);
        ships += hours > 0 ? 1 : 0;
        return hours;
    }

    /// <summary>Guns, equipment or planes, by what there is most of.</summary>
    private double OrderArm(double[] saved)
    {
        var shop = new[]
        {
            (Shop: Workshop.Guns, Takes: Steel),
            (Shop: Workshop.Equipment, Takes: Oil),
            (Shop: Workshop.Planes, Takes: Aluminum),
        }
            .MaxBy(line => book.Filled(line.Takes))
            .Shop;
        var hours = Order("arms", shop, shop.Type, arms, saved);
        arms += hours > 0 ? 1 : 0;
        return hours;
    }

    /// <summary>Pays for one, with the extra steps that leave their parts for the others; answers the hours that it takes.</summary>
    private double Order(string use, Workshop shop, int kind, int today, double[] saved)
    {
        var recipe = shop.Recipe(Tables, levelOf(shop.Building), kind)!;
        var need = Costs(recipe.Need);
        if (!CanPay(need, today < DailyOrders ? new double[4] : saved))
            return 0;
        book.Pay(use, need);
        var sharers = shop == Workshop.Ships ? parts / WorthOfAShip : parts;
        var steps = 0;
        for (; steps < MostSteps; steps++)
        {
            var step = Costs(recipe.Add)
                .Select(
                    (amount, at) => resources.Select((_, each) => each == at ? amount : 0).ToArray()
                )
                .Where(step => step.Max() > 0 && CanPay(step, saved, sharers))
                .MaxBy(step =>
                    step.Index().Max(each => each.Item > 0 ? book.Filled(each.Index) : 0)
                );
            if (step == null)
                break;
            book.Pay(use, step);
        }
        Remember(use, steps);
        var items = shop.Group(Tables, recipe.Groups!.Items[steps].ToInt32())!.ToList();
        return items.Sum(each => (double)each.Share * shop.Item(Tables, each.Item)!.Value.Seconds)
            / items.Sum(each => each.Share)
            / 3600;
    }

    private void Remember(string use, int steps)
    {
        if (!stepsPaid.TryGetValue(use, out var list))
            list = stepsPaid[use] = [];
        list.Enqueue(steps);
        if (list.Count > 30)
            list.Dequeue();
    }

    /// <summary>Hastens the guild's works with what costs little.</summary>
    private void Help(double[] saved)
    {
        for (var kind = Gold; kind <= Aluminum; kind++)
        {
            var rows = Tables.UnionContribute().GetListItem(kind + 1)!;
            for (; helped[kind] < rows.Count; helped[kind]++)
            {
                var cost = new int[4];
                cost[kind] = rows[helped[kind]].Cost;
                if (cost[kind] > (book.Stock[kind] - saved[kind]) / 20)
                    break;
                book.Pay("guild", cost);
            }
        }
    }

    private int LevelOf(int technology) => researched.GetValueOrDefault(technology);

    private double Sum(Func<TechnologyRow, bool> fits) =>
        TechnologyTrees
            .GetAll(Tables, TechnologyType.Government)
            .SelectMany(levels => levels.Where(row => row.Lv > 0 && row.Lv == LevelOf(row.Id)))
            .Where(fits)
            .Sum(row => row.Value!["value1"]!.ToInt32() / 100d);

    private static int[] Costs(JsonData? amounts, double times = 1) =>
        [.. resources.Select(name => (int)(JsonUtil.GetInt32(amounts, name, 0) * times))];

    private static int[] Add(IEnumerable<int[]> costs) =>
        costs.Aggregate(new int[4], (sum, cost) => [.. sum.Zip(cost, (one, two) => one + two)]);
}
