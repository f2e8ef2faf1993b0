using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>What a ship carries, as types; guns and torpedoes in the order of their places, 0 for a free one.</summary>
public sealed record FightOutfit
{
    public IReadOnlyList<int> MainGuns { get; init; } = [];
    public IReadOnlyList<int> SecondaryGuns { get; init; } = [];
    public IReadOnlyList<int> Torpedoes { get; init; } = [];
    public IReadOnlyList<int> Planes { get; init; } = [];

    /// <summary>Turbines too.</summary>
    public IReadOnlyList<int> Equipment { get; init; } = [];
    public (int Type, int Level, int Star) Captain { get; init; }

    /// <summary>The ids of what the captain can; null for the skills of his stars.</summary>
    public IReadOnlyList<int>? CaptainSkills { get; init; }

    /// <summary>Each with the ids of the buffs that he brings.</summary>
    public IReadOnlyList<(int Type, IReadOnlyList<int> Buffs)> Sailors { get; init; } = [];

    /// <summary>What a new ship of a type carries.</summary>
    public static FightOutfit OfType(ConfigItemShip row) =>
        OfTable(
            row.InitMainGun,
            row.InitSecondaryGun,
            row.InitTorpedo,
            row.InitPlane,
            row.InitEquip,
            row.InitTurbine,
            row.InitCaptain,
            row.InitSailor
        );

    /// <summary>The outfit that tables write down, with guns as numbers or as objects with a "gun_type".</summary>
    public static FightOutfit OfTable(
        JsonData? mainGuns,
        JsonData? secondaryGuns,
        JsonData? torpedoes,
        JsonData? planes,
        JsonData? equipment,
        JsonData? turbines,
        JsonData? captain,
        JsonData? sailors
    ) =>
        new()
        {
            MainGuns = Types(mainGuns),
            SecondaryGuns = Types(secondaryGuns),
            Torpedoes = Types(torpedoes),
            Planes = Types(planes),
            Equipment = [.. Types(equipment), .. Types(turbines)],
            Captain = (
                JsonUtil.GetInt32(captain, "type", 0),
                JsonUtil.GetInt32(captain, "lv", 1),
                1
            ),
            Sailors = [.. Types(sailors).Select(type => (type, (IReadOnlyList<int>)[]))],
        };

    /// <summary>What a player's ship carries, looked up among all that he owns.</summary>
    public static FightOutfit OfPlayer(JsonData player, JsonData ship)
    {
        var bag = player["bag"];
        var captain = Find(player["captain"], "captain_list", "captain_id", ship["captain"]);
        return new()
        {
            MainGuns = Mounted(ship["main_gun_list"]),
            SecondaryGuns = Mounted(ship["secondary_gun_list"]),
            Torpedoes = Mounted(ship["torpedo_list"]),
            Planes = Owned(bag, "plane_list", "plane_id", ship["plane_id_list"]),
            Equipment =
            [
                .. Owned(bag, "equip_list", "equip_id", ship["equip_id_list"]),
                .. Owned(bag, "equip_list", "equip_id", ship["turbine_list"]),
            ],
            Captain = (
                JsonUtil.GetInt32(captain, "type", 0),
                JsonUtil.GetInt32(captain, "lv", 1),
                JsonUtil.GetInt32(captain, "star", 1)
            ),
            CaptainSkills = captain?["buff_list"] is { } skills ? Types(skills) : null,
            Sailors =
            [
                .. OwnedThings(player["sailor"], "sailor_list", "sailor_id", ship["sailor_id_list"])
                    .Select(sailor =>
                        (
                            JsonUtil.GetInt32(sailor, "type", 0),
                            (IReadOnlyList<int>)Types(sailor["buff_list"])
                        )
                    ),
            ],
        };
    }

    /// <summary>What it weighs, which is the load of the ship.</summary>
    public int Weight(ConfigManager tables) =>
        MainGuns
            .Concat(SecondaryGuns)
            .Concat(Torpedoes)
            .Sum(gun => tables.Gun().GetItem(gun)?.Weight ?? 0)
        + Equipment.Sum(item => tables.Equip().GetItem(item)?.Weight ?? 0);

    private static List<int> Types(JsonData? list) =>
        [
            .. (list is { IsArray: true } ? list.Items : []).Select(item =>
                item.IsObject ? JsonUtil.GetInt32(item, "gun_type", 0) : item.ToInt32()
            ),
        ];

    private static List<int> Mounted(JsonData? guns)
    {
        var types = new List<int>();
        foreach (var gun in guns is { IsArray: true } ? guns.Items : [])
        {
            var place = JsonUtil.GetInt32(gun, "position", 0);
            while (types.Count < place)
                types.Add(0);
            if (place > 0)
                types[place - 1] = JsonUtil.GetInt32(gun, "type", 0);
        }
        return types;
    }

    private static List<int> Owned(JsonData? feature, string list, string key, JsonData? ids) =>
        [
            .. OwnedThings(feature, list, key, ids)
                .Select(thing => JsonUtil.GetInt32(thing, "type", 0))
                .Where(type => type != 0),
        ];

    private static IEnumerable<JsonData> OwnedThings(
        JsonData? feature,
        string list,
        string key,
        JsonData? ids
    ) =>
        (ids is { IsArray: true } ? ids.Items : [])
            .Select(id => Find(feature, list, key, id))
            .OfType<JsonData>();

    private static JsonData? Find(JsonData? feature, string list, string key, JsonData? id) =>
        id == null
            ? null
            : JsonUtil
                .GetJsonList(feature, list)
                ?.FirstOrDefault(item => item[key]?.ToString() == id.ToString());
}
