using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Ships;

public sealed class ShipUpgradeRequest : BaseRequest
{
    public void Upgrade(int shipId) =>
        Request(ProtocolRoute.SHIP_UPGRADE, new JsonData { ["ship_id"] = shipId });
}

public sealed class ShipDirectProductRequest : BaseRequest
{
    public void DirectProduct(int shipId) =>
        Pay(ProtocolRoute.SHIP_DIRECT_PRODUCT, new JsonData { ["ship_id"] = shipId });
}

public sealed class ShipDirectRepairRequest : BaseRequest
{
    public void DirectRepair(int shipId) =>
        Pay(ProtocolRoute.SHIP_DIRECT_REPAIR, new JsonData { ["ship_id"] = shipId });
}

public sealed class FleetSetRequest : BaseRequest
{
    /// <param name="fleetJsonObject">See <see cref="FleetDataManager.GetFleetJsonData"/>.</param>
    public void SetFleet(JsonData fleetJsonObject) =>
        Request(ProtocolRoute.FLEET_SET, fleetJsonObject);

    /// <param name="index">Goes out as it is, while the player's own fleets count from 1 there.</param>
    public void SetUnionFleet(int index, JsonData fleetArray) =>
        Request(
            ProtocolRoute.UNION_FLEET_SET,
            new JsonData { ["fleet_index"] = index, ["fleet_ship_list"] = fleetArray }
        );
}

/// <summary>Names, paints and levels of ships, and looks at those of others.</summary>
public sealed class ShipRequest : BaseRequest
{
    public void SetShipName(int shipId, string shipName) =>
        Request(
            ProtocolRoute.SHIP_SET_NAME,
            new JsonData { ["ship_id"] = shipId, ["name"] = shipName }
        );

    /// <param name="skinId">0 takes the paint off.</param>
    public void SetSkin(int skinId, int shipId) =>
        Request(
            ProtocolRoute.SHIP_SKIN_SET,
            new JsonData { ["skin_id"] = skinId, ["ship_id"] = shipId }
        );

    /// <summary>Asks for the end of a paint whose time has run out.</summary>
    public void SetSkinRefresh(int shipId) =>
        Request(ProtocolRoute.SHIP_SKIN_REFRESH, new JsonData { ["ship_id"] = shipId });

    public void GetShipViewInfo(long uId, int shipId) =>
        Request(
            ProtocolRoute.SHIP_VIEW_GETINFO,
            new JsonData { ["uid"] = uId, ["ship_id"] = shipId }
        );

    /// <summary>These put things into another one of their kind: "main_…_id" and "mix_…_id_list".</summary>
    public void SendShipLevelUp(JsonData msg) => UseOnce(ProtocolRoute.SHIP_MIXHANDLER_SET, msg);

    public void SendEquipLevelUp(JsonData msg) => UseOnce(ProtocolRoute.EQUIP_MIXHANDLER_SET, msg);

    public void SendPlaneLevelUp(JsonData msg) => UseOnce(ProtocolRoute.PLANE_MIXHANDLERR_SET, msg);

    public void SendGunLevelUp(JsonData msg) => UseOnce(ProtocolRoute.GUN_MIXHANDLER_SET, msg);
}

public sealed class ShipRepairRequest : BaseRequest
{
    public void Repair(int shipId) =>
        Pay(ProtocolRoute.SHIP_REPAIR, new JsonData { ["ship_id"] = shipId });
}

/// <summary>Repairs of all ships or a whole fleet.</summary>
public sealed class ShipRepairAllRequest : BaseRequest
{
    public void RepaitAll() => Pay(ProtocolRoute.SHIP_REPAIR_ALL, new JsonData());

    public void DriectRepairFinish() => Pay(ProtocolRoute.SHIP_DIRECT_REPAIR_ALL, new JsonData());

    public void DriectRepairFleet(int fleetIndex) =>
        Pay(ProtocolRoute.SHIP_DIRECT_REPAIR_FLEET_ALL, Describe(fleetIndex));

    public void RepairFleetAll(int fleetIndex) =>
        Pay(ProtocolRoute.SHIP_REPAIR_FLEET_ALL, Describe(fleetIndex));

    public void DriectRepairFleetNew(int fleetIndex) =>
        Pay(ProtocolRoute.SHIP_DIRECT_REPAIR_FLEET_ALL_NEW, Describe(fleetIndex));

    private static JsonData Describe(int fleetIndex) => new() { ["fleet_index"] = fleetIndex };
}

/// <summary>Ships under construction.</summary>
public sealed class ShipProductRequest : BaseRequest
{
    public void Product(int gold, int steel, int productSize, int dockId) =>
        Pay(
            ProtocolRoute.SHIP_PRODUCT,
            new JsonData
            {
                ["gold"] = gold,
                ["steel"] = steel,
                ["product_type"] = productSize,
                ["dock_id"] = dockId,
            }
        );

    public void Product(JsonData productData) => Pay(ProtocolRoute.SHIP_PRODUCT, productData);

    public void BeginProduct(JsonData productData) =>
        Request(ProtocolRoute.SHIP_BEGINPRODUCT, productData);

    public void RemoveProduct(JsonData productData) =>
        Request(ProtocolRoute.SHIP_REMOVEPRODUCT, productData);
}

public sealed class ShipProductReceiveRequest : BaseRequest
{
    public void ProductReceive(int shipId) =>
        Request(ProtocolRoute.SHIP_PRODUCT_RECEIVE, new JsonData { ["ship_id"] = shipId });
}

public sealed class ShipSellRequest : BaseRequest
{
    public void Sell(int shipId) =>
        Claim(ProtocolRoute.SHIP_SELL, new JsonData { ["ship_id"] = shipId });
}

/// <summary>Sells a ship that hasn't left the yard yet.</summary>
public sealed class ShipSellNoReceiveRequest : BaseRequest
{
    public void OnSell(int shipId) =>
        Request(ProtocolRoute.SHIP_SELL_NO_RECEIVE, new JsonData { ["ship_id"] = shipId });
}

public sealed class ShipModifyRequest : BaseRequest
{
    public void SendSave(int shipId, JsonData mod_list, JsonData unload_id_list) =>
        Request(
            ProtocolRoute.SHIP_MODIFY_SAVE,
            new JsonData
            {
                ["ship_id"] = shipId,
                ["mod_num_list"] = mod_list,
                ["unload_list"] = unload_id_list,
            }
        );
}
