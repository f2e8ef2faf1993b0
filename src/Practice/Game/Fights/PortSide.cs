using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Fights;

/// <summary>
/// A player's own port as it goes into a fight: all buildings with their guns and planes, and the ships in its military
/// ports.
/// </summary>
internal sealed class PortSide
{
    private const string Guns = "gun_id_list";
    private const string Planes = "plane_id_list";
    private const string Berths = "ship_id_list";

    private readonly List<FightUnit> armed = [];

    /// <param name="ships">Makes all ships and buildings of the fight.</param>
    public PortSide(ConfigManager tables, Player player, FightShips ships)
    {
        var sums = new ShipSums(tables, player);
        Skills = new DeployedSkills(tables, player.State, ships);
        var reach = 0;
        var buildings = new List<JsonData>();
        foreach (var building in player["building"]["build_list"].Elements())
        {
            var made = ships.Building(
                JsonUtil.GetInt32(building, "type", 0),
                JsonUtil.GetInt32(building, "lv", 0),
                JsonUtil.GetInt32(building, "position", 0),
                JsonUtil.GetInt32(building, "rotation", 0),
                Types(player, Inventory.Gun, building[Guns]),
                Types(player, Inventory.Plane, building[Planes])
            );
            if (made == null)
                continue;
            foreach (var id in FightItems.Ids(building[Berths]))
                if (
                    Inventory.Find(player, Inventory.Ship, id) is { } ship
                    && JsonUtil.GetInt32(ship, "hp", 0) > 0
                    && ships.OfPlayer(player.State, ship, sums.Count(ship)) is { } ready
                )
                {
                    made["ship_list"]!.Add(ready);
                    Arm(JsonUtil.GetInt32(ready, "ship_uid", 0), FightUnit.Ship);
                }
            if (made["gun_list"]!.Count + made["plane_list"]!.Count > 0)
                Arm(JsonUtil.GetInt32(made, "build_uid", 0), FightUnit.Building);
            if (JsonUtil.GetInt32(building, "type", 0) == BUILD_TYPE.RADAR)
                reach = Math.Max(reach, sums.GetLevelOf(building)?.Range ?? 0);
            buildings.Add(made);
        }
        Side = new FightSide(isEnemy: true)
        {
            Id = player.Id,
            Name = JsonUtil.GetString(player["role"], "nick", "")!,
            Level = JsonUtil.GetInt32(player["role"], "level", 1),
            Extra = new JsonData
            {
                ["skill_list"] = Skills.List,
                ["technology"] = player["technology_info"],
                // Adds to what the batteries reach.
                ["radar"] = reach,
            },
        };
        Side.Buildings.AddRange(buildings);
    }

    public FightSide Side { get; }

    public DeployedSkills Skills { get; }

    /// <summary>What can shoot back.</summary>
    public IReadOnlyList<FightUnit> Armed => armed;

    /// <summary>The islands below it, for the client.</summary>
    public static FightMessage Islands(Player player) =>
        new(
            Core.Net.Protocol.enumLuaOpCodeGame.M2C_BATTLE_ISLAND_DATA,
            new JsonData
            {
                ["island_data"] = new JsonData
                {
                    ["island_list"] = player["building"]["island_list"],
                },
            }
        );

    private void Arm(int uid, int kind) => armed.Add(new FightUnit(uid, kind, 0, 0));

    private static IEnumerable<int> Types(Player player, Kind kind, JsonData? ids) =>
        FightItems
            .Ids(ids)
            .Select(id => JsonUtil.GetInt32(Inventory.Find(player, kind, id), "type", 0));
}
