using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;

namespace Saltmere.Practice.Game;

/// <summary>What a production costs at a level of its building, and the groups from which it is drawn, by extra steps.</summary>
internal sealed record Recipe(JsonData? Need, JsonData? Add, JsonData? Groups);

/// <summary>One kind of production: where it stands in the player's state, and what the tables say of it.</summary>
/// <param name="Name">Begins the names of what clients send: "ship_type".</param>
/// <param name="Type">The arms' kind; 0 for ships, whose kind the player chooses.</param>
/// <param name="Extra">Ends the names of the extra steps: "gold_num".</param>
/// <param name="Running">The productions.</param>
/// <param name="Drawn">Those that wait for the player's decision.</param>
/// <param name="Recipe">By the building's level and the kind of ship.</param>
/// <param name="Group">What a group holds, with the share of each.</param>
internal sealed record Workshop(
    string Name,
    int Type,
    string Extra,
    int Building,
    int Queue,
    int Reward,
    Kind Running,
    Kind Drawn,
    Func<ConfigManager, int, int, Recipe?> Recipe,
    Func<ConfigManager, int, IEnumerable<(int Item, int Share)>?> Group,
    Func<ConfigManager, int, (int Seconds, JsonData? Worth)?> Item
)
{
    public static readonly Workshop Ships = new(
        "ship",
        0,
        "_extra_num",
        BUILD_TYPE.DOCK,
        2,
        RewardType.SHIP,
        new("ship", "ship_schedule_list", "ship_id", ProtocolEvent.ON_SHIP_CHANGE),
        new("ship", "prepare_to_create_ship_shedule", "schedule_id", ProtocolEvent.ON_SHIP_CHANGE),
        (tables, level, kind) =>
            tables
                .ShipProductPoint()
                .GetListItem(level)
                ?.Values.FirstOrDefault(row => row.ShipType == kind)
                is { } row
                ? new Recipe(row.ResNeed, row.ResAdd, row.Group)
                : null,
        (tables, group) =>
            tables
                .ShipLotteryGroup()
                .GetListItem(group)
                ?.Values.Select(row => (row.ShipId, row.Ratio)),
        (tables, id) =>
            tables.Ship().GetItem(id) is { } row ? (row.ProductTime, row.SellGetRes) : null
    );

    public static readonly Workshop Equipment = Arms(
        "equip",
        BagType.Type.Equip,
        RewardType.EQUIP,
        (tables, level, _) =>
            tables.EquipProductPoint().GetItem(level) is { } row
                ? new Recipe(row.ResNeed, row.ResAdd, row.Group)
                : null,
        (tables, group) =>
            tables
                .EquipLotteryGroup()
                .GetListItem(group)
                ?.Values.Select(row => (row.EquipType, row.Ratio)),
        (tables, id) =>
            tables.Equip().GetItem(id) is { } row ? (row.ProductTime, row.SellGetRes) : null
    );

    public static readonly Workshop Guns = Arms(
        "gun",
        BagType.Type.Gun,
        RewardType.GUNS,
        (tables, level, _) =>
            tables.GunProductPoint().GetItem(level) is { } row
                ? new Recipe(row.ResNeed, row.ResAdd, row.Group)
                : null,
        (tables, group) =>
            tables
                .GunLotteryGroup()
                .GetListItem(group)
                ?.Values.Select(row => (row.GunType, row.Ratio)),
        (tables, id) =>
            tables.Gun().GetItem(id) is { } row ? (row.ProductTime, row.SellGetRes) : null
    );

    public static readonly Workshop Planes = Arms(
        "plane",
        BagType.Type.Plane,
        RewardType.PLANE,
        (tables, level, _) =>
            tables.PlaneProductPoint().GetItem(level) is { } row
                ? new Recipe(row.ResNeed, row.ResAdd, row.Group)
                : null,
        (tables, group) =>
            tables
                .PlaneLotteryGroup()
                .GetListItem(group)
                ?.Values.Select(row => (row.PlaneType, row.Ratio)),
        (tables, id) =>
            tables.Plane().GetItem(id) is { } row ? (row.ProductTime, row.SellGetRes) : null
    );

    private static readonly Workshop[] all = [Ships, Equipment, Guns, Planes];

    /// <summary>Whether something is made in a slot; all that a building makes shares its slots.</summary>
    public bool IsTaken(Player player, int slot) =>
        all.Where(other => other.Building == Building)
            .Any(other =>
                player[other.Running.Feature]
                    [other.Running.List]
                    .Elements()
                    .Any(each => each.Int("product_index") == slot)
            );

    /// <summary>Why a new one would find no room; null when there is some.</summary>
    public Refusal? FindFull(Request request)
    {
        var (tables, player) = (request.Server.Tables, request.Player);
        if (this == Ships)
            return player["ship"]["ship_list"]!.Count < BagRoom.CountBerths(tables, player)
                ? null
                : Refusal.HarbourFull;
        return BagRoom.CountThings(player) < BagRoom.Count(tables, player)
            ? null
            : Refusal.WarehouseFull;
    }

    /// <summary>Gives the player what was made.</summary>
    public void Deliver(Request request, int item)
    {
        Rewards.Give(request, Reward, item, 1);
        if (this != Ships)
        {
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE_EQUIP_QUALITY, Type);
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE_CREAT_EQUIP, Type);
            return;
        }
        var row = request.Server.Tables.Ship().GetItem(item)!;
        Achievements.Count(request, ACHIEVEMENT_SUBTYPE_SHIP_KIND_QUALITY, row.Kind, row.Quality);
        Achievements.Count(request, ACHIEVEMENT_SUBTYPE_CREAT_SHIP, row.Kind, row.Quality);
    }

    private static Workshop Arms(
        string name,
        int type,
        int reward,
        Func<ConfigManager, int, int, Recipe?> recipe,
        Func<ConfigManager, int, IEnumerable<(int Item, int Share)>?> group,
        Func<ConfigManager, int, (int Seconds, JsonData? Worth)?> item
    ) =>
        new(
            name,
            type,
            "_num",
            BUILD_TYPE.ARSENAL,
            3,
            reward,
            new("bag", $"{name}_schedule_list", $"{name}_id", ProtocolEvent.ON_BAG_CHANGE),
            new("bag", "unfinish_schedule_list", "schedule_id", ProtocolEvent.ON_BAG_CHANGE),
            recipe,
            group,
            item
        );
}
