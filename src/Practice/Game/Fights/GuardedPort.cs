using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game.Features.Port;

namespace Saltmere.Practice.Game.Fights;

/// <summary>
/// A port as raiders meet it: its buildings with their guns, and the ships that guard it. Those of a rival all do, those
/// of somebody who plays here only when they lie in a military port.
/// </summary>
internal sealed class GuardedPort(GameServer server, Player owner)
{
    /// <summary>Cells between a port and the ships before it.</summary>
    private const int Distance = 6;

    /// <summary>A gun does so much more ashore, on a platform that doesn't roll or sink, than aboard.</summary>
    private const double WorthAshore = 2.85;

    /// <summary>What a mine takes of a ship counts by this part: few raiders meet one.</summary>
    private const int WorthOfMine = 10;

    private readonly ShipBonuses bonuses = new(server.Tables);

    public Player Owner => owner;

    /// <summary>Somebody plays here.</summary>
    public bool HasAccount { get; } = server.Rivals.Find(owner.Id) != owner;

    public string Name => JsonUtil.GetString(owner["role"], "nick", "")!;

    public int Level => JsonUtil.GetInt32(owner["role"], "level", 1);

    /// <summary>In server seconds; rivals are never safe.</summary>
    public long ProtectedUntil =>
        HasAccount ? JsonUtil.GetInt64(owner["role"], "protect_end_time", 0) : 0;

    /// <summary>What its buildings are worth with research and ornaments.</summary>
    public PortValues Values => PortSums.Of(server.Tables, owner);

    public IReadOnlyList<JsonData> Ships
    {
        get
        {
            var ships = owner["ship"]["ship_list"]!.Items;
            if (!HasAccount)
                return
                [
                    .. ships.Where(ship =>
                        ship["ship_id"]!.ToString() != owner["ship"][Rivals.Flagship]?.ToString()
                    ),
                ];
            return [.. Construction.All(owner).SelectMany(Moored)];
        }
    }

    /// <summary>What its ships are worth.</summary>
    public long FleetPower => Ships.Sum(ship => JsonUtil.GetInt64(ship, "fight_power", 0));

    /// <summary>What raiders meet: its ships, guns, planes and mines together.</summary>
    public long Power
    {
        get
        {
            var (tables, values) = (server.Tables, Values);
            return FleetPower + Construction.All(owner).Sum(PowerOf);

            long PowerOf(JsonData building)
            {
                var arms =
                    Types(building, Inventory.Gun, "gun_id_list")
                        .Select(tables.Gun().GetItem)
                        .OfType<ConfigItemGun>()
                        .Sum(gun =>
                            (long)(
                                gun.FightCapacity
                                * WorthAshore
                                * values.GetReach(gun.Range)
                                / Math.Max(1, gun.Range)
                            )
                        )
                    + Types(building, Inventory.Plane, "plane_id_list")
                        .Sum(plane => (long)(tables.Plane().GetItem(plane)?.FightCapacity ?? 0));
                var (type, level) = (building.Int("type"), building.Int("lv"));
                if (values.Of(type, level) is not { } row)
                    return arms;
                // They fight on for as long as its walls stand.
                var bare = Math.Max(1, values.WithBonuses(type, level)!.Hp);
                return arms * row.Hp / bare + row.Power / WorthOfMine;
            }
        }
    }

    /// <summary>Its side of a fight.</summary>
    public FightSide Defend(FightShips ships)
    {
        var values = Values;
        var side = new FightSide(isEnemy: true)
        {
            Id = owner.Id,
            Name = Name,
            Level = Level,
            Extra = new JsonData
            {
                ["technology"] = owner["technology_info"],
                ["radar"] = values.RadarReach,
            },
        };
        // Whoever plays here finds his ships where he has moored them.
        side.AddGroup(Roads(), 0, HasAccount ? [] : Line(ships));
        foreach (var building in Construction.All(owner))
            if (values.Of(building.Int("type"), building.Int("lv")) is { } row)
            {
                var made = ships.Building(
                    row,
                    building.Int("position"),
                    building.Int("rotation"),
                    Guns(building),
                    Planes(building)
                );
                made["ship_list"] = JsonData.NewArray(Line(ships, Moored(building)));
                side.Buildings.Add(made);
            }
        return side;
    }

    /// <summary>The ships in the order in which they lie, ready for a fight.</summary>
    public List<JsonData> Line(FightShips ships) => Line(ships, Ships);

    private List<JsonData> Line(FightShips ships, IEnumerable<JsonData> which)
    {
        var sums = new ShipSums(server.Tables, owner);
        var line = new List<JsonData>();
        foreach (var ship in which)
            if (ships.OfPlayer(owner.State, ship, sums.Count(ship)) is { } ready)
            {
                ready["position"] = line.Count + 1;
                line.Add(ready);
            }
        return line;
    }

    /// <summary>What a scout sees: types, where the owner's own lists name his things.</summary>
    public JsonData Describe()
    {
        var seen = Construction
            .All(owner)
            .Select(building => new JsonData
            {
                ["build_id"] = building["build_id"],
                ["type"] = building["type"],
                ["lv"] = building["lv"],
                ["position"] = building["position"],
                ["rotation"] = building["rotation"],
                ["gun_id_list"] = List(Types(building, Inventory.Gun, "gun_id_list")),
                ["ship_id_list"] = List(Types(building, Inventory.Ship, "ship_id_list")),
            });
        return new JsonData
        {
            ["build_list"] = JsonData.NewArray(seen),
            ["island_list"] = owner["building"]["island_list"],
        };

        static JsonData List(IEnumerable<int> types) =>
            JsonData.NewArray(types.Select(type => (JsonData)type));
    }

    /// <summary>The ships that lie at a building, as far as they float.</summary>
    private IEnumerable<JsonData> Moored(JsonData building) =>
        building.Int("type") != BUILD_TYPE.MILITARY_AIRPORT
            ? []
            : building["ship_id_list"]
                .Elements()
                .Select(id => Inventory.Find(owner, Inventory.Ship, id))
                .OfType<JsonData>()
                .Where(ship => ship.Int("hp") > 0);

    private IEnumerable<int> Types(JsonData building, Kind kind, string list) =>
        Arms(building, kind, list).Select(thing => thing.Int("type"));

    /// <summary>As their owner has improved them.</summary>
    private IEnumerable<ConfigItemGun?> Guns(JsonData building) =>
        Arms(building, Inventory.Gun, "gun_id_list")
            .Select(gun =>
                server.Tables.Gun().GetItem(gun.Int("type")) is { } row
                    ? bonuses.GetGunBuffData(new(row, ShipSums.GetLevel(gun!)), [], 0)
                    : null
            );

    private IEnumerable<ConfigItemPlane?> Planes(JsonData building) =>
        Arms(building, Inventory.Plane, "plane_id_list")
            .Select(plane =>
                server.Tables.Plane().GetItem(plane.Int("type")) is { } row
                    ? bonuses.GetPlaneBuffData(new(row, ShipSums.GetLevel(plane!)), [], 0)
                    : null
            );

    private IEnumerable<JsonData?> Arms(JsonData building, Kind kind, string list) =>
        building[list].Elements().Select(id => Inventory.Find(owner, kind, id));

    /// <summary>Off the middle of the first island, clear of all land.</summary>
    private int Roads()
    {
        var islands = owner["building"]
            ["island_list"]
            .Elements()
            .Select(island =>
            {
                var cell = island.Int("position") - 1;
                var row = server.Tables.Island().GetItem(island.Int("type"));
                return (X: cell % Const.MAP_WIDTH, Y: cell / Const.MAP_WIDTH, Size: row?.Size ?? 0);
            })
            .ToList();
        if (islands.Count == 0)
            return 1;
        var top = islands.Max(island => island.Y + island.Size) + Distance;
        return islands[0].X
            + islands[0].Size / 2
            + Math.Min(top, Const.MAP_WIDTH - 1) * Const.MAP_WIDTH
            + 1;
    }
}
