using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Features.World;

namespace Saltmere.Practice.Game;

/// <summary>What a new ship carries, as lists of types.</summary>
internal sealed record ShipFit(
    JsonData? MainGuns,
    JsonData? SecondaryGuns,
    JsonData? Torpedoes,
    JsonData? Planes,
    JsonData? Equipment,
    JsonData? Turbines,
    JsonData? Captain,
    JsonData? Sailors
);

/// <summary>Builds ships with all that they carry.</summary>
internal sealed class Shipyard(ConfigManager tables)
{
    /// <summary>A ship as the yard delivers it; null when there is no such type.</summary>
    public JsonData? Build(Player player, int shipType) =>
        tables.Ship().GetItem(shipType) is { } row
            ? Build(
                player,
                row,
                new ShipFit(
                    row.InitMainGun,
                    row.InitSecondaryGun,
                    row.InitTorpedo,
                    row.InitPlane,
                    row.InitEquip,
                    row.InitTurbine,
                    row.InitCaptain,
                    row.InitSailor
                )
            )
            : null;

    public JsonData Build(Player player, ConfigItemShip row, ShipFit fit)
    {
        var id = player.NextId();
        JsonData Fit(Kind kind, JsonData? types) =>
            Inventory.AddAll(player, kind, types, kind.UsedBy, id);
        var ship = new JsonData
        {
            ["ship_id"] = id,
            ["name"] = "",
            ["type"] = row.Id,
            ["lv"] = 1,
            ["hp"] = row.Hp,
            ["total_hp"] = row.Hp,
            ["fight_power"] = row.FightCapacity,
            ["lock_status"] = false,
            ["transform"] = Inventory.Unmodified,
            ["expedition_base"] = 0,
            ["repair_end_time"] = 0,
            ["main_gun_num"] = row.MainGunNum,
            ["secondary_gun_num"] = row.SecondaryGunNum,
            ["torpedo_num"] = row.TorpedoNum,
            ["plane_num"] = row.PlaneNum,
            ["equip_num"] = row.EquipNum,
            ["main_gun_list"] = Mount(player, Fit(Inventory.Gun, fit.MainGuns)),
            ["secondary_gun_list"] = Mount(player, Fit(Inventory.Gun, fit.SecondaryGuns)),
            ["torpedo_list"] = Mount(player, Fit(Inventory.Gun, fit.Torpedoes)),
            ["plane_id_list"] = Fit(Inventory.Plane, fit.Planes),
            ["equip_id_list"] = Fit(Inventory.Equip, fit.Equipment),
            ["turbine_list"] = Fit(Inventory.Equip, fit.Turbines),
            ["sailor_id_list"] = Teach(player, Fit(Inventory.Sailor, fit.Sailors)),
            ["captain"] = Appoint(player, fit.Captain, id),
            ["use_status"] = Fleets.Unused,
            ["skin_list"] = JsonData.NewArray(),
        };
        player["ship"]["ship_list"]!.Add(ship);
        new ShipSums(tables, player).Refresh(ship);
        return ship;
    }

    /// <summary>Whether she serves in a fleet or port, or is at sea. The arena's fleet she may leave at any time.</summary>
    public static bool IsInUse(JsonData ship) =>
        ship["use_status"]
            .Elements()
            .Index()
            .Any(use => use.Item.ToBoolean() && use.Index != (int)ShipUse.Arena)
        || Expeditions.IsAway(ship);

    /// <summary>Takes a ship from the player. Her arms and her crew stay with him.</summary>
    public static void GiveUp(Request request, JsonData ship)
    {
        var id = ship.Int("ship_id");
        foreach (var kind in Inventory.Carried)
        foreach (var thing in request.Player[kind.Feature][kind.List].Elements())
            if (thing.Int(kind.UsedBy) == id)
            {
                thing[kind.UsedBy] = 0;
                if (kind.Feature == "bag")
                    thing["in_use"] = false;
                request.Tell(kind, thing);
            }
        Inventory.Remove(request, Inventory.Ship, ship);
    }

    /// <summary>Sums up what the player's ships are worth in a fight, all and the best of each kind.</summary>
    public void CountStrength(Player player)
    {
        player["role"]["fight_power"] = player["ship"]["ship_list"]!.Items.Sum(PowerOf);
        player["role"]["ship_fight_power"] = JsonData.NewArray(
            GetStrongest(player).Select(ship => (JsonData)(int)PowerOf(ship))
        );
    }

    /// <summary>The player's best ship of each kind; null where he has none.</summary>
    public JsonData?[] GetStrongest(Player player)
    {
        var best = new JsonData?[Const.SHIP_TYPE_NUM];
        foreach (var ship in player["ship"]["ship_list"]!.Items)
            if (
                tables.Ship().GetItem(ship.Int("type")) is { Kind: >= 1 } type
                && type.Kind <= best.Length
                && (best[type.Kind - 1] == null || PowerOf(ship) > PowerOf(best[type.Kind - 1]))
            )
                best[type.Kind - 1] = ship;
        return best;
    }

    private static long PowerOf(JsonData? ship) => ship.Int("fight_power");

    /// <summary>The captain's id, or 0 when the ship comes without one.</summary>
    private JsonData Appoint(Player player, JsonData? captain, int ship)
    {
        var type = captain.Int("type");
        if (type == 0)
            return 0;
        var appointed = Inventory.Add(player, Inventory.Captain, type, user: ship);
        appointed["lv"] = JsonUtil.GetInt32(captain, "lv", 1);
        new CaptainSkills(tables).Teach(appointed);
        return appointed["captain_id"]!;
    }

    private JsonData Teach(Player player, JsonData sailors)
    {
        foreach (var id in sailors.Items)
        {
            var sailor = Inventory.Find(player, Inventory.Sailor, id)!;
            sailor["buff_list"] = Recruits.DrawBuffs(tables, sailor["type"]!.ToInt32());
        }
        return sailors;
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
