using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Core.Fights;

/// <summary>
/// What ships and buildings look like in a fight's data, for all kinds of fights. Numbers in the fight are given here
/// and never come twice, on either side.
/// </summary>
public sealed class FightShips(ConfigManager tables)
{
    private readonly FightItems items = new(tables);
    private int lastUid;

    /// <summary>A ship of a type with the outfit that a table gives her; null when there is no such type.</summary>
    public JsonData? Make(int type, FightOutfit outfit)
    {
        if (tables.Ship().GetItem(type) is not { } row)
            return null;
        var uid = ++lastUid;
        return new JsonData
        {
            ["ship_id"] = uid,
            ["ship_uid"] = uid,
            ["type"] = row.Id,
            ["kind"] = row.Kind,
            ["name"] = row.ShipName,
            ["lv"] = row.Level,
            ["fight_power"] = row.FightCapacity,
            ["hp"] = row.Hp,
            ["remain_hp"] = row.Hp,
            ["armor"] = row.Armor,
            ["speed"] = row.Speed,
            ["agility"] = row.Agility,
            ["radar"] = row.Radar,
            ["reload"] = row.Reload,
            ["gun_speed"] = row.GunSpeed,
            ["gun_hit"] = row.GunHit,
            ["main_gun_damage"] = row.MainGunDamage,
            ["secondary_gun_damage"] = row.SecondaryGunDamage,
            ["torpedo_damage"] = row.TorpedoDamage,
            ["main_gun_id_list"] = Guns(outfit.MainGuns),
            ["secondary_gun_id_list"] = Guns(outfit.SecondaryGuns),
            ["torpedo_list"] = Guns(outfit.Torpedoes),
            ["plane_list"] = FightItems.List(outfit.Planes.Select(items.Plane)),
            ["equip_list"] = FightItems.List(outfit.Equipment.Select(items.Equip)),
            ["captain"] = Captain(outfit.Captain, outfit.CaptainSkills),
            ["sailor_list"] = FightItems.List(
                outfit.Sailors.Select(sailor => items.Sailor(sailor.Type, sailor.Buffs))
            ),
            ["skin_list"] = JsonData.NewArray(),
        };
    }

    /// <summary>A ship with what her type usually carries.</summary>
    public JsonData? Make(int type) =>
        tables.Ship().GetItem(type) is { } row ? Make(type, FightOutfit.OfType(row)) : null;

    /// <summary>Leaves a ship so many percent of her hit points; 0 leaves all of them.</summary>
    public static void Weaken(JsonData ship, int percent)
    {
        if (percent > 0)
            foreach (var key in (string[])["hp", "remain_hp"])
                ship[key] = JsonUtil.GetInt32(ship, key, 0) * percent / 100;
    }

    /// <summary>A player's own ship, as the server keeps her.</summary>
    /// <param name="player">All that the player owns, by feature.</param>
    /// <param name="values">What she is worth; the fight itself adds her crew and her equipment.</param>
    public JsonData? OfPlayer(JsonData player, JsonData ship, ShipValues? values)
    {
        var made = Make(JsonUtil.GetInt32(ship, "type", 0), FightOutfit.OfPlayer(player, ship));
        if (made == null)
            return null;
        made["ship_id"] = ship["ship_id"];
        made["name"] = ship["name"];
        made["fight_power"] = ship["fight_power"];
        made["hp"] = ship["total_hp"];
        made["remain_hp"] = ship["hp"];
        made["skin_list"] = ship["skin_list"] ?? JsonData.NewArray();
        if (values == null)
            return made;
        var own = values.Hull + values.Bonuses + values.StarBuffs + values.Technology;
        Arm(made, ship, values);
        made["armor"] = own.Armor;
        made["speed"] = own.Speed;
        made["agility"] = own.Agility;
        made["radar"] = own.Radar;
        // Only equipment can protect from torpedoes.
        made["equip_list"]!.Add(new JsonData { ["torpedo_armor"] = own.TorpedoArmor });
        return made;
    }

    /// <summary>Puts in her guns, planes and equipment as she has made them.</summary>
    private static void Arm(JsonData made, JsonData ship, ShipValues values)
    {
        var make = values.Make;
        made["main_gun_id_list"] = Guns(
            "main_gun_list",
            make.MainGuns,
            BagType.GunPosition.MainGun
        );
        made["secondary_gun_id_list"] = Guns(
            "secondary_gun_list",
            make.SecondaryGuns,
            BagType.GunPosition.SecondGun
        );
        made["torpedo_list"] = Guns("torpedo_list", make.Torpedoes, BagType.GunPosition.Torpedo);
        made["plane_list"] = FightItems.List(
            make.Planes.Select((plane, place) => FightItems.Plane(values.GetArmed(plane), place))
        );
        made["equip_list"] = FightItems.List(
            make.Equipment.Select(piece => FightItems.Equip(values.GetArmed(piece)))
        );
        // Her captain's and her equipment's aim is added in the fight.
        made["gun_hit"] = make.Hull.GunHit + (int)make.Sailors.Sum(sailor => sailor.Hits);

        JsonData Guns(string list, List<Fitted<ConfigItemGun>> guns, int position)
        {
            var mounts = ship[list].Elements().ToList();
            return JsonData.NewArray(
                guns.Select(
                    (gun, at) =>
                    {
                        var armed = FightItems.Gun(values.GetArmed(gun, position))!;
                        armed["position"] = JsonUtil.GetInt32(
                            mounts.ElementAtOrDefault(at),
                            "position",
                            at + 1
                        );
                        return armed;
                    }
                )
            );
        }
    }

    /// <summary>The great fleet that a new player leads once, with the ships' places.</summary>
    public List<JsonData> Lent()
    {
        var fleet = new List<JsonData>();
        foreach (var row in tables.ClientInitShip().GetListItem(1)?.Values.ToArray() ?? [])
        {
            var outfit = FightOutfit.OfTable(
                row.InitMainGun,
                row.InitSecondaryGun,
                row.InitTorpedo,
                row.InitPlane,
                row.InitEquip,
                row.InitTurbine,
                row.InitCaptain,
                row.InitSailor
            );
            if (Make(row.ShipType, outfit) is not { } ship)
                continue;
            ship["position"] = row.Position;
            fleet.Add(ship);
        }
        return fleet;
    }

    /// <summary>A building as the tables have it; null when there is no such level.</summary>
    public JsonData? Building(
        int type,
        int level,
        int cell,
        int rotation,
        IEnumerable<int> guns,
        IEnumerable<int> planes
    ) =>
        tables.BuildLevel().GetListItem(type)?.Values.FirstOrDefault(row => row.Level == level)
            is { } row
            ? Building(
                row,
                cell,
                rotation,
                guns.Select(tables.Gun().GetItem),
                planes.Select(tables.Plane().GetItem)
            )
            : null;

    /// <summary>A building with the values of these rows; the cell says where it stands.</summary>
    public JsonData Building(
        ConfigItemBuildLevel row,
        int cell,
        int rotation,
        IEnumerable<ConfigItemGun?> guns,
        IEnumerable<ConfigItemPlane?> planes
    )
    {
        var uid = ++lastUid;
        return new JsonData
        {
            ["build_id"] = uid,
            ["build_uid"] = uid,
            ["type"] = row.Id,
            ["lv"] = row.Level,
            ["position"] = cell,
            ["rotation"] = rotation,
            ["hp"] = row.Hp,
            ["remain_hp"] = row.Hp,
            ["radar"] = row.Radar,
            ["power"] = row.Power,
            ["ship_list"] = JsonData.NewArray(),
            ["gun_list"] = Guns(guns),
            ["plane_list"] = FightItems.List(planes.Select(FightItems.Plane)),
        };
    }

    private JsonData Guns(IEnumerable<int> types) => Guns(types.Select(tables.Gun().GetItem));

    /// <summary>Places count from 1; a place without a gun stays free.</summary>
    private static JsonData Guns(IEnumerable<ConfigItemGun?> rows)
    {
        var guns = JsonData.NewArray();
        foreach (var (place, row) in rows.Index())
            if (FightItems.Gun(row) is { } gun)
            {
                gun["position"] = place + 1;
                guns.Add(gun);
            }
        return guns;
    }

    private JsonData? Captain((int Type, int Level, int Star) captain, IReadOnlyList<int>? skills)
    {
        if (tables.Captain().GetItem(captain.Type) is not { } row)
            return null;
        return items.Captain(
            captain.Type,
            captain.Level,
            skills ?? FightItems.Ids(CaptainStars.GetIds(row, captain.Star))
        );
    }
}
