using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// Plays the design through: clears the stages that are open, builds the cheapest thing that may be built, waits for
/// what it costs, and more when nothing else is left. After the first evening he looks in every two hours of his day, wins a
/// fight, and does what else there is to do in a port. Fights end well when the fleet is strong enough.
/// </summary>
internal sealed class Playthrough
{
    private const int CommandPost = 10012;
    private const int Dock = 10001;
    private const double HoursOfAFight = 0.05;

    private const double HoursBetweenRaids = 24;

    /// <summary>The part of its hit points that a fleet loses in a victory when somebody leads it.</summary>
    private const double LostInVictory = 0.2;
    private const double HoursOfAVisit = 0.5;
    private const double HoursUntilMinesAreFull = MinedResource.FullAfter / 3600d;
    private const double HoursAwake = 16;

    /// <summary>So long he stays when he is new.</summary>
    private const double FirstEvening = 3;

    /// <summary>Which part of what comes in meanwhile he counts on when he saves for the next building.</summary>
    private const double Reliance = 0.4;

    private static readonly int[] Mines = [10006, 10008, 10004, 10010];

    private readonly Dictionary<int, List<int>> buildings = ConfigManager
        .GetInstance()
        .InitBuild()
        .GetConfig()
        .Values.ToDictionary(start => start.BuildType, start => new List<int> { start.BuildLv });

    private readonly PortBook book;
    private readonly PortLife life;

    /// <summary>When the fleet of each base sailed last.</summary>
    private readonly Dictionary<int, double> sailed = [];

    private long experience;
    private double visited;
    private double raided;
    private double told;
    private double longestWait;

    /// <summary>The price that he saves for, and when the builders can begin with it.</summary>
    private int[] wish = new int[4];
    private double free;

    private readonly double hoursBetweenVisits;

    /// <param name="hoursBetweenVisits">So often he looks in and wins a fight.</param>
    public Playthrough(double hoursBetweenVisits = 2)
    {
        this.hoursBetweenVisits = hoursBetweenVisits;
        book = new PortBook(
            [
                Const.USER_INIT_GOLD,
                Const.USER_INIT_STEEL,
                Const.USER_INIT_OIL,
                Const.USER_INIT_ALUMINUM,
            ],
            kind => Room(kind)
        );
        life = new PortLife(book, Level);
    }

    public double Hours { get; private set; }

    /// <summary>All that he has got; he spends none.</summary>
    public int Diamonds { get; private set; } = Const.USER_INIT_DIAMOND;

    public int RoleLevel { get; private set; } = 1;

    public HashSet<int> Cleared { get; } = [];

    /// <summary>The levels that dock and player had when each stage was first tried.</summary>
    public Dictionary<int, (int Dock, int Role)> Tried { get; } = [];

    /// <summary>When he has reached each achievement, in hours.</summary>
    public Dictionary<int, double> Achieved { get; } = [];

    /// <summary>When he has built the first one of each kind.</summary>
    public Dictionary<int, double> Raised { get; } = [];

    /// <summary>The resource islands that are the player's. He guards them well and loses none.</summary>
    public Dictionary<int, ConfigItemResIsland> Islands { get; } = [];

    /// <summary>What cost more than the port could store at that time.</summary>
    public List<string> TooDear { get; } = [];

    private int Level(int building) => buildings.GetValueOrDefault(building)?.Max() ?? 0;

    /// <summary>Plays until the command post has a level; false when there is no way to get there.</summary>
    public bool PlayUntil(int commandPost)
    {
        var repeats = 0;
        while (Level(CommandPost) < commandPost)
        {
            while (OpenStages().FirstOrDefault() is { } stage)
                Clear(stage);
            if (Choose() is { } next)
            {
                repeats = 0;
                Take(next);
            }
            else if (repeats++ < 300 && Cleared.Count > 0)
            {
                Wait(HoursOfAFight);
                FightAgain();
            }
            else
                return false;
        }
        return true;
    }

    private static ConfigItemCarbon Carbon(int id) =>
        ConfigCarbonService.Instance.GetCarbonItemByID(id)!;

    private IEnumerable<ConfigItemCarbon> OpenStages() =>
        ConfigCarbonService
            .Instance.GetOpenCarbonList([.. Cleared])
            .Where(stage => stage.Id < 900000 && !Cleared.Contains(stage.Id))
            .Where(stage => stage.NeedRoleLv <= RoleLevel)
            .Where(stage =>
                ShipsAtWork.BestFleet(Level(Dock))
                >= ConfigManager.GetInstance().CarbonIsland().GetItem(stage.Id)!.RecommendPower
            );

    private void Clear(ConfigItemCarbon stage)
    {
        Wait(HoursOfAFight);
        Tried[stage.Id] = (Level(Dock), RoleLevel);
        Cleared.Add(stage.Id);
        TakeIslands();
        life.Fight();
        foreach (
            var reward in ConfigManager.GetInstance().CarbonReward().GetListItem(stage.Id)!.Values
        )
            Gain(reward.RewardType, reward.RewardNum);
        TakeSpoils(stage);
        Achieve();
    }

    /// <summary>
    /// Takes what achievements bring, as far as they are about stages, buildings and the player's level; those that open lessons are.
    /// </summary>
    private void Achieve()
    {
        foreach (var aim in ConfigManager.GetInstance().Achievement().GetConfig().Values)
            if (IsReached(aim) && Achieved.TryAdd(aim.Id, Hours))
                Gain(aim.Rewards);
    }

    private bool IsReached(ConfigItemAchievement aim) =>
        aim.Sub_type switch
        {
            ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_FINISH_TASK => Cleared.Contains(aim.Param1),
            ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_ROLE_LEVE
            or ACHIEVEMENT_SUBTYPE.GUIDE_ROLE_LEVEL => RoleLevel >= aim.Num,
            ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_BUILD_LEV
            or ACHIEVEMENT_SUBTYPE.GUIDE_BUILD_LEVEL => Level(aim.Param1) >= aim.Num,
            ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_GUIDE_BATTLE_FINISH => Cleared.Count >= aim.Num,
            ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_CREATE_BUILD => buildings
                .GetValueOrDefault(aim.Param1)
                ?.Count >= aim.Num,
            _ => false,
        };

    /// <summary>Takes all islands of the open seas whose guns and fleet his own can beat.</summary>
    private void TakeIslands()
    {
        var tables = ConfigManager.GetInstance();
        var seas = Cleared.SelectMany(id => ShipsAtWork.Ids(Carbon(id).OpenFogList));
        foreach (
            var id in seas.SelectMany(sea =>
                ShipsAtWork.Ids(tables.Fog().GetItem(sea)!.ResIslandList)
            )
        )
        {
            var island = tables.ResIsland().GetItem(id)!;
            var guard = GuardOf(island, RoleLevel);
            if (
                !Islands.ContainsKey(id)
                && ShipsAtWork.BestFleet(Level(Dock)) >= guard.RecommendPower + guard.BuildPower
            )
            {
                Wait(HoursOfAFight);
                Islands[id] = island;
            }
        }
    }

    public static ConfigItemResGroup GuardOf(ConfigItemResIsland island, int role) =>
        ConfigManager
            .GetInstance()
            .ResGroup()
            .GetListItem(island.ResGroup)!
            .Values.First(row => row.ResLevel == Math.Min(10, (role + 5) / 6));

    /// <summary>A day's raid brings what three stars are worth: a tenth of ten hours of a port like his own.</summary>
    private void Raid()
    {
        for (var kind = 0; kind < 4; kind++)
            book.Gain(kind, Mined(kind));
    }

    private void FightAgain()
    {
        life.Fight();
        TakeSpoils(Carbon(Cleared.Max(id => id % 10000) + 10000));
    }

    /// <summary>What each victory brings, also the first.</summary>
    private void TakeSpoils(ConfigItemCarbon stage)
    {
        foreach (
            var reward in ConfigManager
                .GetInstance()
                .CarbonFixedReward()
                .GetListItem(stage.Id)!
                .Values
        )
            Gain(reward.RewardType, reward.RewardNum);
    }

    /// <summary>A building that may be built or enlarged now.</summary>
    private sealed record Step(int Type, int Place, ConfigItemBuildLevel Row);

    private IEnumerable<Step> Steps()
    {
        foreach (var building in ConfigManager.GetInstance().Build().GetConfig().Values)
        {
            var (type, own) = (building.Id, buildings.GetValueOrDefault(building.Id) ?? []);
            var levels = own.Select((level, place) => (Place: place, Level: level + 1)).ToList();
            if (own.Count < ConfigRoleLevelService.Instance.GetMayCreateBuildNum(RoleLevel, type))
                levels.Add((own.Count, 1));
            foreach (var (place, level) in levels)
                if (
                    ConfigBuildLevelService.Instance.GetBuildLvInfo(type, level) is { } row
                    && row.NeedCommandPostLv <= Level(CommandPost)
                )
                    yield return new Step(type, place, row);
        }
    }

    /// <summary>What is done soonest of what he can pay now. Who leaves gives the builders the longest work that is done when he is back.</summary>
    private Step? Choose(Step? other = null)
    {
        var steps = Steps().Where(step => step != other && Fits(step.Row)).ToList();
        if (steps.Exists(CanPay))
            steps.RemoveAll(step => !CanPay(step));
        var next = steps.MinBy(step => step.Row.UpTime);
        if (next == null || Hours < FirstEvening || next.Row.UpTime < HoursOfAVisit * 3600)
            return next;
        var absent = (NextVisit - Hours) * 3600;
        return steps
                .Where(step => step.Type != CommandPost && step.Row.UpTime <= absent)
                .MaxBy(step => step.Row.UpTime)
            ?? next;
    }

    private bool CanPay(Step step) =>
        step.Row.UpGold <= book.Stock[0]
        && step.Row.UpSteel <= book.Stock[1]
        && step.Row.UpOil <= book.Stock[2]
        && step.Row.UpAluminum <= book.Stock[3];

    private bool Fits(ConfigItemBuildLevel row) =>
        row.UpGold <= Room(0)
        && row.UpSteel <= Room(1)
        && row.UpOil <= Room(2)
        && row.UpAluminum <= Room(3);

    private void Take(Step step)
    {
        var row = step.Row;
        Pay($"{step.Type} level {row.Level}", row.UpGold, row.UpSteel, row.UpOil, row.UpAluminum);
        var hours = row.UpTime / 3600d * life.BuildingTime;
        free = Hours + hours;
        wish = Choose(step) is { Row: var after }
            ? [after.UpGold, after.UpSteel, after.UpOil, after.UpAluminum]
            : new int[4];
        WaitOrLeave(hours);
        var own = buildings.TryGetValue(step.Type, out var known)
            ? known
            : buildings[step.Type] = [];
        if (step.Place == own.Count)
        {
            own.Add(1);
            Raised.TryAdd(step.Type, Hours);
        }
        else
            own[step.Place] = row.Level;
        Gain(row.RewardList);
        Achieve();
    }

    /// <summary>Notes a price that doesn't fit into the stores of now.</summary>
    public void Judge(string what, params int[] cost)
    {
        for (var kind = 0; kind < cost.Length; kind++)
            if (cost[kind] > Room(kind))
                TooDear.Add($"{what}: {cost[kind]} of resource {kind + 1}, room for {Room(kind)}");
    }

    private void Pay(string what, params int[] cost)
    {
        Judge(what, cost);
        (wish, free) = (cost, Hours);
        var since = Hours;
        while (cost.Index().Any(each => Missing(each.Index) > 0))
        {
            var hours = cost.Select((_, kind) => Missing(kind) / Math.Max(1, Yield(kind))).Max();
            WaitOrLeave(hours + 0.001);
        }
        longestWait = Math.Max(longestWait, Hours - since);
        book.Pay("buildings", cost);

        double Missing(int kind) => Math.Min(cost[kind], Room(kind)) - book.Stock[kind];
    }

    /// <summary>Stays as long as a visit lasts, and comes back for what takes longer.</summary>
    private void WaitOrLeave(double hours)
    {
        Wait(hours);
        if (Hours > FirstEvening && Hours - visited > HoursOfAVisit)
            Wait(NextVisit - Hours);
    }

    private double NextVisit
    {
        get
        {
            var next = visited + hoursBetweenVisits;
            return next % 24 < HoursAwake ? next : Math.Ceiling(next / 24) * 24;
        }
    }

    private void Wait(double hours)
    {
        for (var end = Hours + hours; Hours < end; )
        {
            var isVisit = NextVisit <= end;
            var pause = Math.Max(0, Math.Min(end, NextVisit) - Hours);
            Hours += pause;
            for (var kind = 0; kind < 4; kind++)
                book.Mine(kind, Yield(kind) * pause, Yield(kind) * HoursUntilMinesAreFull);
            if (isVisit)
                Visit();
        }
    }

    private void Visit()
    {
        visited = Hours;
        if (Cleared.Count == 0)
            return;
        if (Hours - raided >= HoursBetweenRaids)
        {
            raided = Hours;
            life.BeginDay();
            // One that fails, and one that he leads well.
            life.Fight(1);
            life.Fight(LostInVictory);
            if (Islands.Count > 0)
                Raid();
        }
        FightAgain();
        SendExpeditions();
        book.Look();
        var counted = Reliance * Math.Max(0, free - Hours);
        life.LookIn(
            Hours,
            [.. wish.Select((cost, kind) => Math.Max(0, cost - counted * Yield(kind)))]
        );
    }

    /// <summary>Tells how he has lived in his port since the last time.</summary>
    public PortDays TellDays()
    {
        var lost = life.GetRepair(1);
        var days = new PortDays(
            Level(CommandPost),
            Hours,
            book.TellIncome((Hours - told) / 24),
            book.PartOf("buildings"),
            book.PartOf("ships"),
            book.PartOf("arms"),
            book.PartOf("research", "skills"),
            book.PartOf("repairs", "fights"),
            book.PartOf(),
            book.Full.Count(part => part > 0.5),
            life.AverageSteps("ships"),
            life.AverageSteps("arms"),
            HoursFor(life.GetDearestShip()),
            HoursFor(lost),
            WorthOfVictory() / PortBook.Weigh(lost.Select(cost => (double)cost)),
            longestWait,
            Diamonds
        );
        book.Turn();
        (told, longestWait) = (Hours, 0);
        return days;
    }

    /// <summary>How long his mines and islands work for a price.</summary>
    private double HoursFor(int[] price) =>
        price.Select((cost, kind) => cost / Math.Max(1, Yield(kind))).Max();

    /// <summary>What the best of his stages brings each time.</summary>
    private double WorthOfVictory() =>
        Cleared
            .Select(id => ConfigManager.GetInstance().CarbonFixedReward().GetListItem(id)!.Values)
            .Max(rewards =>
                PortBook.Weigh(
                    Enumerable
                        .Range(RewardType.GOLD, 4)
                        .Select(type =>
                            (double)
                                rewards
                                    .Where(gain => gain.RewardType == type)
                                    .Sum(gain => gain.RewardNum)
                        )
                )
            );

    /// <summary>Takes home what the fleets bring that are back, and sends them again. Each meets one condition.</summary>
    private void SendExpeditions()
    {
        foreach (var row in ConfigManager.GetInstance().Expedition().GetConfig().Values)
        {
            if (!Cleared.Contains(row.CarbonId))
                continue;
            if (!sailed.TryGetValue(row.Id, out var since))
                since = sailed[row.Id] = visited;
            if (visited - since < (row.Time + row.CoolingTime) / 3600d)
                continue;
            sailed[row.Id] = visited;
            for (var kind = 0; kind < 4; kind++)
            {
                var rate = ExpeditionIncome.RateOf(row, ExpeditionIncome.Resources[kind]);
                var gain =
                    ExpeditionIncome.AddBonus(ExpeditionIncome.Gather(row, rate, row.Time), 1)
                    + FindsOf(row, kind + 1);
                book.Gain(kind, gain);
            }
        }
    }

    /// <summary>What a fleet finds of a resource on its whole way, on average.</summary>
    public static double FindsOf(ConfigItemExpedition row, int reward) =>
        ExpeditionFinds.CountLooks(row)
        * ExpeditionFinds
            .Weigh(ConfigManager.GetInstance(), row)
            .Where(each => each.Find.Type == reward)
            .Sum(each => each.Chance * each.Find.Amount);

    private double Yield(int kind) =>
        Mined(kind) * life.YieldOf(Mines[kind])
        + 60d
            * Islands
                .Values.Where(island => island.ResType == kind + 1)
                .Sum(island => island.Production);

    private double Mined(int kind) =>
        60d
        * Sum(
            kind,
            row =>
                kind switch
                {
                    0 => row.GoldProduction,
                    1 => row.SteelProduction,
                    2 => row.OilProduction,
                    _ => row.AluminumProduction,
                }
        );

    private long Room(int kind) =>
        kind switch
        {
            0 => Const.INIT_GOLD_STORAGE + Sum(kind, row => row.StorageGold),
            1 => Const.INIT_STEEL_STORAGE + Sum(kind, row => row.StorageSteel),
            2 => Const.INIT_OIL_STORAGE + Sum(kind, row => row.StorageOil),
            _ => Const.INIT_ALUMINUM_STORAGE + Sum(kind, row => row.StorageAluminum),
        };

    private long Sum(int kind, Func<ConfigItemBuildLevel, int> value) =>
        (buildings.GetValueOrDefault(Mines[kind]) ?? []).Sum(level =>
            (long)value(ConfigBuildLevelService.Instance.GetBuildLvInfo(Mines[kind], level)!)
        );

    private void Gain(JsonData? rewards)
    {
        foreach (var reward in rewards.Elements())
            Gain((int)reward["reward_type"]!.ToInt64(), (int)reward["reward_num"]!.ToInt64());
    }

    private void Gain(int type, int amount)
    {
        if (type is >= RewardType.GOLD and <= RewardType.ALUMINUM)
            book.Gain(type - 1, amount);
        if (type == RewardType.DIAMOND)
            Diamonds += amount;
        if (type != RewardType.EXP)
            return;
        experience += amount;
        while (experience >= ConfigRoleLevelService.Instance.GetRoleExp(RoleLevel))
        {
            experience -= ConfigRoleLevelService.Instance.GetRoleExp(RoleLevel);
            if (ConfigManager.GetInstance().RoleLevel().GetItem(RoleLevel + 1) == null)
                return;
            RoleLevel++;
            Gain(ConfigManager.GetInstance().RoleLevel().GetItem(RoleLevel)!.Rewards);
        }
    }
}
