using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>
/// What a player begins with: the numbers and lists of "newplayer.json", and the islands, buildings and ships of the
/// game's own tables.
/// </summary>
internal sealed class NewPlayer(ConfigManager tables)
{
    private static readonly string StartFile = Path.Combine(
        AppContext.BaseDirectory,
        "practice",
        "newplayer.json"
    );

    /// <summary>Gives a player all that the start has and the player lacks; features added later come in this way.</summary>
    public static void Complete(Player player)
    {
        foreach (var (feature, start) in JsonData.Parse(File.ReadAllText(StartFile)).Members)
        foreach (var (name, value) in start.Members.DefaultIfEmpty())
            if (name == null)
                _ = player[feature];
            else if (!player[feature].Has(name))
                player[feature][name] = value;
    }

    public void Create(Player player, string nick, int head)
    {
        Complete(player);
        var role = player["role"];
        role["uid"] = player.Id;
        role["nick"] = nick;
        if (head != 0)
            role["head"] = head;
        role["account_creat_timestamp"] = ServerTime.Now;
        Settle(player);
        foreach (var row in tables.InitShip().GetConfig().Values.SelectMany(rows => rows.Values))
            Launch(player, row);
    }

    private void Settle(Player player)
    {
        var home = player["building"];
        foreach (var row in tables.InitIsland().GetConfig().Values)
            home["island_list"]!.Add(
                new JsonData
                {
                    ["island_id"] = player.NextId(),
                    ["type"] = row.IslandType,
                    ["position"] = row.Position,
                    ["rotation"] = row.Rotation,
                }
            );
        foreach (var row in tables.InitBuild().GetConfig().Values)
        {
            var building = player.NextId();
            home["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = building,
                    ["type"] = row.BuildType,
                    ["lv"] = row.BuildLv,
                    ["position"] = row.Position,
                    ["rotation"] = row.Rotation,
                    ["up_end_time"] = 0,
                    ["gain_time"] = ServerTime.Now,
                    ["gun_id_list"] = Inventory.AddAll(
                        player,
                        Inventory.Gun,
                        row.GunId,
                        "build_id",
                        building
                    ),
                }
            );
        }
    }

    private void Launch(Player player, ConfigItemInitShip row)
    {
        if (tables.Ship().GetItem(row.ShipType) is not { } type)
            return;
        var ship = player.NextId();
        JsonData Fit(Kind kind, JsonData? types) =>
            Inventory.AddAll(player, kind, types, "ship_id", ship);
        var captain = JsonUtil.GetInt32(row.InitCaptain, "type", 0);
        player["ship"]["ship_list"]!.Add(
            new JsonData
            {
                ["ship_id"] = ship,
                ["name"] = "",
                ["type"] = row.ShipType,
                ["lv"] = 1,
                ["hp"] = type.Hp * (row.HpPercent == 0 ? 100 : row.HpPercent) / 100,
                ["total_hp"] = type.Hp,
                ["fight_power"] = type.FightCapacity,
                ["lock_status"] = false,
                ["transform"] = Inventory.Unmodified,
                ["expedition_base"] = 0,
                ["repair_end_time"] = 0,
                ["main_gun_num"] = type.MainGunNum,
                ["secondary_gun_num"] = type.SecondaryGunNum,
                ["torpedo_num"] = type.TorpedoNum,
                ["plane_num"] = type.PlaneNum,
                ["equip_num"] = type.EquipNum,
                ["main_gun_list"] = Mount(player, Fit(Inventory.Gun, row.InitMainGun)),
                ["secondary_gun_list"] = Mount(player, Fit(Inventory.Gun, row.InitSecondaryGun)),
                ["torpedo_list"] = Mount(player, Fit(Inventory.Gun, row.InitTorpedo)),
                ["plane_id_list"] = Fit(Inventory.Plane, row.InitPlane),
                ["equip_id_list"] = Fit(Inventory.Equip, row.InitEquip),
                ["turbine_list"] = Fit(Inventory.Equip, row.InitTurbine),
                ["sailor_id_list"] = Fit(Inventory.Sailor, row.InitSailor),
                ["captain"] =
                    captain == 0
                        ? 0
                        : Inventory.Add(player, Inventory.Captain, captain, "ship", ship),
                ["use_status"] = JsonData.NewArray(true, false, false, false, false),
                ["skin_list"] = JsonData.NewArray(),
            }
        );
        player["fleet"]["fleet_list"]![0]!["ship_list"]!.Add(
            new JsonData
            {
                ["ship_id"] = ship,
                ["position"] = row.Position,
                ["type"] = row.ShipType,
            }
        );
    }

    /// <summary>Guns stand at the ship's places in their order.</summary>
    private static JsonData Mount(Player player, JsonData guns) =>
        JsonData.NewArray(
            guns.Items.Select(
                (id, place) =>
                    new JsonData
                    {
                        ["gun_id"] = id,
                        ["position"] = place + 1,
                        ["type"] = Inventory.Find(player, Inventory.Gun, id)!["type"],
                    }
            )
        );
}
