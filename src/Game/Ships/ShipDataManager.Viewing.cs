/*
 * Takes in ships that the player only looks at. SetListEnemyShipItem reads one in the viewed form
 * and spreads what is on it over the enemy lists of the bag, captain and sailor stores, while
 * InfoAppointUserShipData reads a chosen player's ship through the same Init as an own one.
 * Neither sets IsOwn, so the record of who uses what isn't touched.
 */
using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>Ships of other players.</summary>
public sealed partial class ShipDataManager
{
    /// <summary>Shows another player's ship, with all that is on it.</summary>
    public void SetListEnemyShipItem(JsonData shipData)
    {
        var ship = new ShipItemData();
        ship.InitEnemy(shipData);
        var pool = DataPool.Instance;
        var bag = pool.bagDataMgr;
        // Clearing comes once, ahead of the three gun calls; between them it would drop guns just
        // taken in.
        bag.ClearEnemyLists();
        bag.InitEnemyGunList(JsonUtil.GetValues(shipData, "secondary_gun_list"));
        bag.InitEnemyGunList(JsonUtil.GetValues(shipData, "main_gun_list"));
        bag.InitEnemyGunList(JsonUtil.GetJsonList(shipData, "torpedo_list") ?? []);
        bag.InitEnemyEquipList(JsonUtil.GetValues(shipData, "equip_list"));
        bag.InitEnemyPlaneList(JsonUtil.GetValues(shipData, "plane_list"));
        if (InitCaptainData(shipData, out _) is { } captain)
            pool.captainDataMgr.SetEnemyListCaptain(captain);
        pool.sailorDataMgr.InitEnemy(shipData);
        ListEnemyShipIten.Clear();
        ListEnemyShipIten.Add(ship);
    }

    /// <summary>The captain's part of a ship, as the captains' store reads it.</summary>
    public JsonData? InitCaptainData(JsonData Shipdata, out bool isContainCaptain)
    {
        // The flag is true exactly when the result isn't null; a number missing from the captain
        // becomes 0.
        var captain = JsonUtil.GetJsonObject(Shipdata, "captain");
        isContainCaptain = captain != null;
        return captain == null
            ? null
            : new JsonData
            {
                ["lv"] = JsonUtil.GetInt32(captain, "lv", 0),
                ["star"] = JsonUtil.GetInt32(captain, "star", 0),
                ["buff_list"] = JsonUtil.GetJsonArray(captain, "buff_list"),
                ["type"] = JsonUtil.GetInt32(captain, "type", 0),
                ["captain_id"] = JsonUtil.GetInt32(captain, "captain_id", 0),
            };
    }

    public void InfoAppointUserShipData(JsonData jsonObj)
    {
        // Without a ship_info object the ship read before stays.
        if (JsonUtil.GetJsonObject(jsonObj, "ship_info") is not { } ship)
            return;
        // A later message reuses the object, so a name or hp that it leaves out keeps its value
        // until ClearAppointUserShipData drops the ship.
        AppointUserShipItemData ??= new ShipItemData();
        AppointUserShipItemData.Init(ship);
    }

    public void ClearAppointUserShipData() => AppointUserShipItemData = null;
}
