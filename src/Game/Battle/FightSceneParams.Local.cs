/*
 * Builds both sides of a resource island fight as JSON out of configuration tables and the
 * player's role. InitResIslandData fills the defender, the islands and the building list, has
 * InitMyData fill the attacker, and calls LoadSource only when both sides stand. The static
 * helpers each turn one table row or list into its JSON form, partly through FightItems. They
 * differ in how they treat a missing row: a gun becomes an empty object, a piece of equipment is
 * logged and becomes null, and a building is left out.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Battle;

/// <summary>A fight made from the tables alone, for test scenes and scripts, in the form in which a server sends one.</summary>
public sealed partial class FightSceneParams
{
    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>
    /// Each read makes a new FightItems over the current tables, so nothing is kept in it between
    /// two lookups.
    /// </summary>
    private static FightItems Items => new(Tables);

    /// <summary>Has the great lent fleet attack a resource island.</summary>
    /// <param name="id">The island's row, which says how wide the sea is.</param>
    public void InitResIslandData(
        ConfigItemResGroup group,
        IReadOnlyDictionary<int, ConfigItemResBuild>? buildings,
        IReadOnlyDictionary<int, ConfigItemResIslandShip>? ships,
        int id
    )
    {
        // One id serves as both the record and the island type.
        RecordId = ResislandType = id;
        InitFightType(FightType.ResIsland);
        var islands = GetIslandData(group);
        JsonDefener = new JsonData
        {
            ["island_list"] = islands,
            ["build_list"] = GetBuildingData(buildings),
            ["ship_list"] = GetShipData(ships),
            ["name"] = group.Name,
        };
        // The fight itself looks for both here.
        InitIslandData(new JsonData { ["island_list"] = islands });
        // The list outlives a single call, so it is emptied first; otherwise a second fight would
        // also hold the first one's buildings.
        defendBuild_list.Clear();
        defendBuild_list.AddRange(JsonDefener["build_list"]!.Items);
        InitMyData(0, group.MyPoint);
        LoadSource();
    }

    /// <param name="fleetIndex">For scripts of older versions; there is one such fleet.</param>
    public void InitMyData(int fleetIndex, int startPoint)
    {
        // The fleet comes from group 1 of the table. Without that group the loop doesn't run and
        // the attacker gets an empty ship list.
        var fleet = JsonData.NewArray();
        foreach (
            var (place, row) in (
                Tables.ClientInitShip().GetListItem(1)?.Values.ToArray() ?? []
            ).Index()
        )
        {
            var ship = GetShipData(row.ShipType);
            // Positions count from 0 and uids from 1, so the third row gets position 2 and
            // ship_uid 3.
            ship["position"] = place;
            ship["ship_uid"] = place + 1;
            // Ships look for their guns under the second name.
            ship["main_gun_list"] = ship["main_gun_id_list"] = JsonData.NewArray(
                row.InitMainGun.Elements()
                    .Select(
                        (mount, at) =>
                        {
                            // A mount without gun_type asks for gun 0. Since an unknown gun comes
                            // back as an empty object and not as null, it can still take its
                            // position, and the guns after it keep theirs.
                            var gun = GetGunData(JsonUtil.GetInt32(mount, "gun_type", 0));
                            gun["position"] = at;
                            return gun;
                        }
                    )
            );
            ship["secondary_gun_list"] = ship["secondary_gun_id_list"] = JsonData.NewArray(
                FightItems.Ids(row.InitSecondaryGun).Select(GetGunData)
            );
            ship["torpedo_list"] = JsonData.NewArray(
                FightItems.Ids(row.InitTorpedo).Select(GetGunData)
            );
            ship["equip_list"] = FightItems.List(
                FightItems.Ids(row.InitEquip).Select(GetEquipData)
            );
            // The key is set only when the row names a captain.
            if (row.InitCaptain is { Count: > 0 } captain)
                ship["captain"] = LendCaptain(captain);
            // The row's sailors only decide whether the key exists; the list itself starts empty.
            if (row.InitSailor is { Count: > 0 })
                ship["sailor_list"] = JsonData.NewArray();
            ship["plane_list"] = GetPlanes(row.InitPlane);
            fleet.Add(ship);
        }
        var role = DataPool.Instance.roleDataMgr;
        // All ships go into one entry of the outer ship_list, which carries the start point and
        // the player's name and level; the ships themselves lie one level deeper, under "ships".
        JsonAttacker = new JsonData
        {
            ["ship_list"] = JsonData.NewArray(
                new JsonData
                {
                    ["ships"] = fleet,
                    ["start_point"] = startPoint,
                    ["name"] = role.Name,
                    ["lv"] = role.Lv,
                }
            ),
        };
    }

    /// <summary>
    /// An island's id is its place in the group's list, counted from 0. The size comes from the
    /// island table by type, and the key is absent when the table has no such row.
    /// </summary>
    public static JsonData GetIslandData(ConfigItemResGroup group) =>
        JsonData.NewArray(
            group
                .Islands.Elements()
                .Select(
                    (island, at) =>
                    {
                        var made = new JsonData
                        {
                            ["island_id"] = at,
                            ["type"] = island["type"],
                            ["position"] = island["position"],
                            ["rotation"] = island["rotation"],
                        };
                        if (
                            ConfigIslandService.Instance.GetIslandInfo(
                                JsonUtil.GetInt32(island, "type", 0)
                            ) is
                            { } row
                        )
                            made["size"] = row.Size;
                        return made;
                    }
                )
        );

    /// <summary>
    /// Null counts as no buildings and gives an empty list.
    /// </summary>
    public static JsonData GetBuildingData(IReadOnlyDictionary<int, ConfigItemResBuild>? buildings)
    {
        var made = JsonData.NewArray();
        foreach (var (id, building) in buildings ?? new Dictionary<int, ConfigItemResBuild>())
        {
            // Hit points, radar and power depend on type and level together, so a building without
            // a row for that pair is skipped. The others keep their ids: when 4 is skipped, 5
            // still gets build_uid 6.
            if (
                ConfigBuildLevelService.Instance.GetBuildLvInfo(
                    building.BuildType,
                    building.BuildLv
                )
                is not { } level
            )
                continue;
            made.Add(
                new JsonData
                {
                    ["build_id"] = id,
                    ["build_uid"] = id + 1,
                    ["type"] = building.BuildType,
                    ["hp"] = level.Hp,
                    ["remain_hp"] = level.Hp,
                    ["position"] = building.BuildPos,
                    ["rotation"] = building.BuildRotation,
                    ["lv"] = building.BuildLv,
                    ["radar"] = level.Radar,
                    ["power"] = level.Power,
                    ["ship_list"] = JsonData.NewArray(),
                    ["plane_list"] = GetPlanes(building.PlaneId),
                }
            );
        }
        return made;
    }

    /// <summary>Such an island has no ships here.</summary>
    public static JsonData GetShipData(IReadOnlyDictionary<int, ConfigItemResIslandShip>? ships) =>
        JsonData.NewArray();

    /// <summary>
    /// The id must have a row in the ship table, as the row is read without a check. Both hp and
    /// remain_hp take the row's value, so the ship starts undamaged.
    /// </summary>
    public static JsonData GetShipData(int shipID)
    {
        var row = Tables.Ship().GetItem(shipID)!;
        return new JsonData
        {
            ["kind"] = row.Kind,
            ["hp"] = row.Hp,
            ["name"] = row.ShipName,
            ["remain_hp"] = row.Hp,
            ["armor"] = row.Armor,
            ["speed"] = row.Speed,
            ["agility"] = row.Agility,
            ["radar"] = row.Radar,
            ["main_gun_damage"] = row.MainGunDamage,
            ["secondary_gun_damage"] = row.SecondaryGunDamage,
            ["torpedo_damage"] = row.TorpedoDamage,
            ["gun_speed"] = row.GunSpeed,
            ["gun_hit"] = row.GunHit,
            ["reload"] = row.Reload,
            ["type"] = shipID,
        };
    }

    /// <summary>Empty for a gun that no table has.</summary>
    public static JsonData GetGunData(int id) => Items.Gun(id) ?? new JsonData();

    public static JsonData? GetEquipData(int id) =>
        Items.Equip(id) ?? Miss("GetEquipData id:{0}", id);

    public static JsonData? GetPlane(int id) => Items.Plane(id, 0);

    /// <summary>
    /// Hands over no buff ids, while GetCaptainData passes on those that the server named.
    /// </summary>
    public static JsonData? GetCaptain(int id, int lv) => Items.Captain(id, lv, []);

    public static JsonData? GetCaptainBuff(int id) => Items.CaptainBuff(id);

    public static JsonData? GetSailorData(int id, int lv) =>
        Items.Sailor(id, []) ?? Miss("sailorid:{0}", id);

    public static JsonData? GetSailorBuff(int id) => Items.SailorBuff(id);

    /// <summary>A captain as the server names him, with all that he brings; empty without such a level.</summary>
    public static JsonData GetCaptainData(JsonData captain) =>
        Items.Captain(
            JsonUtil.GetInt32(captain, "type", 0),
            JsonUtil.GetInt32(captain, "lv", 0),
            FightItems.Ids(captain["buff_id"])
        ) ?? new JsonData();

    /// <summary>The same for sailors; the first unknown one ends the list.</summary>
    public static JsonData GetSailorData(JsonData sailors) =>
        JsonData.NewArray(
            sailors
                .Elements()
                .Select(sailor =>
                {
                    // Sailors are made one at a time as the list is read. With types 3, 99 and 5,
                    // where 99 is unknown, the result holds only 3; the miss is logged and 5 is
                    // not looked up.
                    var made = GetSailorData(
                        JsonUtil.GetInt32(sailor, "type", 0),
                        JsonUtil.GetInt32(sailor, "lv", 0)
                    );
                    // When the sailor is null, the right side isn't evaluated either, so no buffs
                    // are looked up for it.
                    made?["buff_list"] = FightItems.List(
                        FightItems.Ids(sailor["buff_id"]).Select(GetSailorBuff)
                    );
                    return made;
                })
                .TakeWhile(sailor => sailor != null)
        );

    /// <summary>
    /// Appends to what the array already holds.
    /// </summary>
    public static void InitJsonArray(JsonData array, IEnumerable<int> numbers)
    {
        foreach (var number in numbers)
            array.Add(number);
    }

    /// <summary>For scripts of older versions.</summary>
    public static void InitGunList(JsonData array, IEnumerable<string> guns) { }

    /// <summary>
    /// The captain's row is fetched first because its StarSkill1 supplies the buff ids, which the
    /// fleet table's entry isn't asked for. A type without a row is logged and gives null.
    /// </summary>
    private static JsonData? LendCaptain(JsonData captain)
    {
        var type = JsonUtil.GetInt32(captain, "type", 0);
        return Tables.Captain().GetItem(type) is { } row
            ? Items.Captain(
                type,
                JsonUtil.GetInt32(captain, "lv", 0),
                FightItems.Ids(row.StarSkill1)
            )
            : Miss("[ERROR] conf null temp_captain_type:{0}", type);
    }

    /// <summary>
    /// This Select also passes the place in the list as the second argument, so ids 7 and 9 are
    /// asked for as (7, 0) and (9, 1). GetPlane, which has no list, passes 0.
    /// </summary>
    private static JsonData GetPlanes(JsonData? types) =>
        FightItems.List(FightItems.Ids(types).Select(Items.Plane));

    /// <summary>
    /// Returns null so that a lookup can log its miss and yield its result in one expression, after
    /// ?? or in a conditional.
    /// </summary>
    private static JsonData? Miss(string complaint, int id)
    {
        DebugHelp.LogError(complaint, id);
        return null;
    }
}
