using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Core.Fights;

/// <summary>Percent by which a side's technologies raise its ships and what they carry.</summary>
public sealed record BattleGains(int Hp = 0, int Gun = 0, int Torpedo = 0, int Plane = 0);

/// <summary>
/// Two lines of ships that lie opposite each other, and what fires from the island behind them: all that
/// <see cref="FleetBattle"/> needs. Ships keep only what the fight and its playback read.
/// </summary>
public sealed class BattleForces
{
    /// <summary>Cells along the square map.</summary>
    public const int MapSize = 200;

    /// <summary>World units along a cell's side.</summary>
    private const int CellWidth = 45;

    private const int ShipsInColumn = 9;
    private const int Spacing = 6;
    private const int ColumnWidth = 5;

    /// <summary>Cells from the middle of the map to the first column.</summary>
    private const int ToLine = 8;
    private const int ToIsland = 17;

    private static readonly string[] gunLists =
    [
        "main_gun_id_list",
        "secondary_gun_id_list",
        "torpedo_list",
    ];

    private readonly JsonData[] groups = [NewGroup(), NewGroup()];
    private readonly int[] counts = [0, 0];
    private int lastId;

    public BattleForces() =>
        Data = new JsonData
        {
            ["start"] = new JsonData { ["1"] = groups[0], ["2"] = groups[1] },
        };

    /// <summary>The attackers' group, then that of the defenders.</summary>
    public JsonData Data { get; }

    /// <summary>What of a ship counts here, with her crew and equipment added up. It can be enlisted again and again.</summary>
    /// <param name="ship">As <see cref="FightShips"/> makes her.</param>
    public static JsonData Sum(JsonData ship)
    {
        var equipment = JsonUtil.GetValues(ship, "equip_list");
        JsonData[] crew = [.. JsonUtil.GetValues(ship, "sailor_list")];
        if (JsonUtil.GetJsonObject(ship, "captain") is { } captain)
            crew = [.. crew, captain];
        var made = Copy(ship, "ship_id", "type", "kind", "name", "remain_hp");
        made["total_hp"] = ship["hp"];
        made["armor"] = (int)Total("armor");
        made["agility"] = (int)Total("agility");
        made["torpedo_armor"] = (int)equipment.Sum(item => Float(item, "torpedo_armor"));
        var gap = Float(ship, "gun_speed");
        var hits =
            Float(ship, "gun_hit")
            + Float(ship["captain"], "hits")
            + equipment.Sum(item => Float(item, "hits"));
        var pierce = equipment.Sum(item => item.Int("critical_strike"));
        foreach (
            var (list, damage) in gunLists.Zip([
                "main_gun_damage",
                "secondary_gun_damage",
                "torpedo_damage",
            ])
        )
            made[list] = JsonData.NewArray(
                JsonUtil
                    .GetValues(ship, list)
                    .Select(gun => Gun(gun, ship.Int(damage), gap, hits, pierce))
            );
        made["plane_list"] = JsonData.NewArray(
            JsonUtil.GetValues(ship, "plane_list").Select(Plane)
        );
        return made;

        float Total(string name) =>
            Float(ship, name)
            + equipment.Sum(item => Float(item, name))
            + crew.Sum(person => Float(person, name));
    }

    /// <summary>A gun as batteries have it.</summary>
    public static JsonData Gun(JsonData gun) => Gun(gun, 0, 0, 0, 0);

    public static JsonData Plane(JsonData plane) =>
        Copy(
            plane,
            "type",
            "plane_type",
            "hp",
            "speed",
            "agility",
            "power",
            "gap",
            "supply",
            "hits"
        );

    /// <summary>Puts a fleet into its side's line.</summary>
    /// <param name="ships">From <see cref="Sum"/>; those that don't float stay at home.</param>
    public void AddFleet(
        bool isEnemy,
        long uid,
        string name,
        int fleetIndex,
        IEnumerable<JsonData> ships,
        BattleGains gains
    )
    {
        var line = JsonData.NewArray();
        foreach (var ship in ships)
            if (ship.Int("remain_hp") > 0)
                line.Add(Enlist(ship, isEnemy, gains));
        if (line.Count > 0)
            groups[isEnemy ? 1 : 0]["ship_list"]!.Add(
                new JsonData
                {
                    ["uid"] = uid,
                    ["name"] = name,
                    ["fleet_index"] = fleetIndex,
                    ["ships"] = line,
                }
            );
    }

    /// <summary>The island behind the defenders, with the guns and planes that fight from it.</summary>
    /// <param name="walls">Hit points that attackers have to shoot down once no ship defends it any more.</param>
    public void AddIsland(
        int type,
        string name,
        IEnumerable<JsonData> guns,
        IEnumerable<JsonData> planes,
        BattleGains gains,
        int walls = 0
    )
    {
        var island = ++lastId;
        groups[1]["island_list"]!.Add(
            new JsonData
            {
                ["island_id"] = island,
                ["type"] = type,
                ["position"] = Cell(MapSize / 2 + ToIsland, MapSize / 2),
                ["rotation"] = 0,
            }
        );
        groups[1]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = ++lastId,
                ["island_id"] = island,
                ["name"] = name,
                ["hp"] = walls,
                ["gun_list"] = JsonData.NewArray(
                    guns.Select(gun => Number(gun, "gun_uid", gains.Gun))
                ),
                ["plane_list"] = JsonData.NewArray(
                    planes.Select(plane => Number(plane, "plane_id", gains.Plane))
                ),
            }
        );
    }

    /// <summary>Where a cell lies, in world units.</summary>
    internal static (float X, float Z) PlaceOf(int cell) =>
        ((cell - 1) % MapSize * CellWidth, (cell - 1) / MapSize * CellWidth);

    private static JsonData NewGroup() =>
        new()
        {
            ["lv"] = 1,
            ["ship_list"] = JsonData.NewArray(),
            ["island_list"] = JsonData.NewArray(),
            ["build_list"] = JsonData.NewArray(),
        };

    private static JsonData Gun(JsonData gun, int power, float gap, float hits, int pierce)
    {
        var made = Copy(
            gun,
            "type",
            "model",
            "position",
            "attack_type",
            "shooting_number",
            "speed"
        );
        made["power"] = gun.Int("power") + power;
        made["gap"] = Float(gun, "gap") + gap;
        made["hits"] = gun.Int("hits") + (int)hits;
        made["critical_strike"] = gun.Int("critical_strike") + pierce;
        return made;
    }

    private static int Cell(int x, int z) => x + z * MapSize + 1;

    private static float Float(JsonData? data, string name) => JsonUtil.GetFloat(data, name, 0);

    private static int Raise(int value, int percent) => value + value * percent / 100;

    private JsonData Enlist(JsonData ship, bool isEnemy, BattleGains gains)
    {
        var made = Copy(ship);
        made["ship_uid"] = ++lastId;
        made["position"] = NextPlace(isEnemy ? 1 : 0);
        foreach (var name in (string[])["total_hp", "remain_hp"])
            made[name] = Raise(ship.Int(name), gains.Hp);
        foreach (var list in gunLists)
        {
            var gain = list == "torpedo_list" ? gains.Torpedo : gains.Gun;
            made[list] = JsonData.NewArray(
                ship[list]!.Items.Select(gun => Number(gun, "gun_uid", gain))
            );
        }
        made["plane_list"] = JsonData.NewArray(
            ship["plane_list"]!.Items.Select(plane => Number(plane, "plane_id", gains.Plane))
        );
        return made;
    }

    /// <summary>From the middle of the line outward, and then in a column behind it.</summary>
    private int NextPlace(int side)
    {
        var (column, place) = Math.DivRem(counts[side]++, ShipsInColumn);
        var across = ToLine + column * ColumnWidth;
        var along = (place + 1) / 2 * (place % 2 == 0 ? Spacing : -Spacing);
        return Cell(
            MapSize / 2 + (side == 0 ? -across : across),
            MapSize / 2 + along + column % 2 * (Spacing / 2)
        );
    }

    private JsonData Number(JsonData thing, string name, int gain)
    {
        var made = Copy(thing);
        made[name] = ++lastId;
        made["power"] = Raise(thing.Int("power"), gain);
        return made;
    }

    private static JsonData Copy(JsonData thing) => Copy(thing, [.. thing.Keys]);

    private static JsonData Copy(JsonData thing, params string[] names)
    {
        var copy = new JsonData();
        foreach (var name in names)
            if (thing[name] is { } value)
                copy[name] = value;
        return copy;
    }
}
