using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>What a port's values come from.</summary>
public sealed class PortMake
{
    /// <summary>Type and level of each building.</summary>
    public IReadOnlyList<(int Type, int Level)> Buildings = [];

    /// <summary>What ornaments and the battle pass give, whoever it is for.</summary>
    public IReadOnlyList<JsonData> Bonuses = [];

    /// <summary>The technologies of the port.</summary>
    public GovernmentCalculationData Research = new();

    /// <summary>The month cards in force.</summary>
    public IReadOnlyList<int> MonthCards = [];

    /// <summary>The shop's cards in force.</summary>
    public IReadOnlyList<int> ShopCards = [];
}

/// <summary>
/// What a port gives: its buildings at their levels, with ornaments, the battle pass, research and cards. Client, server
/// and fights ask here; nobody else adds these up.
/// </summary>
/// <param name="tables">The client's, or those of another thread.</param>
public sealed class PortValues(ConfigManager tables, ShipBonuses bonuses, PortMake make)
{
    private const int Hour = 60; // minutes

    /// <summary>The month cards' bonus on what a fleet carries.</summary>
    private const int MoreLoad = 5;

    /// <summary>The shop's cards that let fleets carry more.</summary>
    private const int LoadCard = 6;

    /// <summary>
    /// The row of a building's level with all that the port adds to it, and the time that reaching it takes here; null when
    /// there is no such level. What it yields <see cref="GetYield(int, int)"/> tells.
    /// </summary>
    public ConfigItemBuildLevel? Of(int type, int level)
    {
        if (WithBonuses(type, level) is not { } row)
            return null;
        row.Hp = Raise(TechnologyDefineType.BuildHp, row.Hp);
        row.Power = Raise(TechnologyDefineType.NavalMineDamage, row.Power);
        row.ProtectRatio = Raise(TechnologyDefineType.BunkerExpansion, row.ProtectRatio);
        row.UpTime = Raise(TechnologyDefineType.BuildAccelerate, row.UpTime);
        if (type == BUILD_TYPE.MILITARY_AIRPORT)
            row.FleetCost = Raise(TechnologyDefineType.MilitaryExpansion, row.FleetCost);
        return row;
    }

    /// <summary>The same with what ornaments and the battle pass add, and nothing else.</summary>
    public ConfigItemBuildLevel? WithBonuses(int type, int level) =>
        tables.BuildLevel().GetListItem(type)?.Values.FirstOrDefault(row => row.Level == level)
            is { } found
            ? bonuses.GetBuildBuffData(
                found,
                make.Bonuses.Where(bonus =>
                    bonuses.Reaches(bonus, BuffActionObjectType.Build, type)
                )
            )
            : null;

    /// <summary>What one mine of a level yields in an hour; 0 for other buildings.</summary>
    public int GetYield(int type, int level)
    {
        if (MinedResource.OfBuilding(type) is not { } resource)
            return 0;
        var hourly = WithBonuses(type, level) is { } row ? resource.Hourly(row) : 0;
        return Raise(
            TechnologyDefineType.BuildYield,
            hourly + GetOfMonthCards(hourly, resource.CardBuff),
            type
        );
    }

    /// <summary>What all mines of a resource yield in an hour.</summary>
    public int GetYield(MinedResource resource) =>
        Levels(resource.Building).Sum(level => GetYield(resource.Building, level));

    /// <summary>What the port can store of a resource.</summary>
    public int GetStorage(MinedResource resource) =>
        resource.InitialStorage
        + Levels(resource.Building)
            .Sum(level =>
                WithBonuses(resource.Building, level) is { } row ? resource.Storage(row) : 0
            );

    /// <summary>What a resource island yields in an hour while it is the player's.</summary>
    public int GetYield(ConfigItemResIsland island) => GetOfIslands(island.Production * Hour);

    /// <summary>What research makes of the yield of islands.</summary>
    public int GetOfIslands(int hourly) => Raise(TechnologyDefineType.ResIslandYield, hourly);

    /// <summary>The part of the stores, in percent, that no raider finds.</summary>
    public int Sheltered =>
        Math.Min(
            100,
            Levels(BUILD_TYPE.BUNKER).Sum(level => Of(BUILD_TYPE.BUNKER, level)?.ProtectRatio ?? 0)
        );

    /// <summary>By how much radar stations lengthen the reach of shore guns: the best one counts.</summary>
    public int RadarReach =>
        Levels(BUILD_TYPE.RADAR)
            .Select(level => Of(BUILD_TYPE.RADAR, level)?.Range ?? 0)
            .DefaultIfEmpty()
            .Max();

    /// <summary>How far a gun fires from a battery here.</summary>
    public int GetReach(int range) => Raise(TechnologyDefineType.FortRange, range + RadarReach);

    /// <summary>What the ships of a fleet may weigh together by the dock alone.</summary>
    public int DockLoad =>
        Const.FLEET_BASIC_COST
        + (
            Levels(BUILD_TYPE.DOCK)
                .Select(level => Of(BUILD_TYPE.DOCK, level))
                .FirstOrDefault()
                ?.FleetCost
            ?? 0
        );

    /// <summary>The same with research and cards.</summary>
    public int FleetLoad
    {
        get
        {
            var load = DockLoad;
            return Raise(TechnologyDefineType.DockExpansion, load) + GetOfLoadCards(load);
        }
    }

    /// <summary>How many buildings of a type a player of a level may have.</summary>
    public int GetAllowed(int type, int roleLevel) =>
        (
            tables.RoleLevel().GetItem(roleLevel)?.BuildNum.NumberWhere("build_type", type, "num")
            ?? 0
        ) + make.Research.GetGovernmentAddition(TechnologyDefineType.BuildNum, type, 0);

    /// <summary>What the month cards add to a value; each card's share is rounded by itself.</summary>
    /// <param name="buffType">A kind of their bonuses; each card has one of it at most.</param>
    public int GetOfMonthCards(int value, int buffType) =>
        make.MonthCards.Sum(card =>
            Share(
                value,
                (tables.MonthlyCard().GetItem(card)?.ServiceBuff)
                    .Elements()
                    .Select(buff => tables.MonthlyCardBuff().GetItem(buff.ToInt32()))
                    .FirstOrDefault(buff => buff?.BuffType == buffType)
                    ?.AttrValue
                    ?? 0
            )
        );

    /// <summary>What cards add to the load of a fleet; of several from the shop its first counts.</summary>
    public int GetOfLoadCards(int load) =>
        GetOfMonthCards(load, MoreLoad)
        + Share(
            load,
            tables
                .RoleShop()
                .GetItems()
                .FirstOrDefault(card =>
                    card.CardType == LoadCard && make.ShopCards.Contains(card.Id)
                )
                ?.AttrValue
                ?? 0
        );

    private int Raise(int defineType, int value, int building = 0) =>
        value + make.Research.GetGovernmentAddition(defineType, building, value);

    private IEnumerable<int> Levels(int type) =>
        make.Buildings.Where(building => building.Type == type).Select(building => building.Level);

    private static int Share(int of, int percent) => (int)MathF.Round(of * (percent / 100f));
}
