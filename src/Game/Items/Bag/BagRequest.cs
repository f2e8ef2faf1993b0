using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Items;

/// <summary>
/// What the player does with his arms and with the factory that makes them. The bag itself changes with the server's
/// next push.
/// </summary>
public sealed class BagRequest : BaseRequest
{
    /// <param name="buyTypeId">The Id of the offer's row.</param>
    public void AddCapacity(int buyTypeId) =>
        Ask(ProtocolRoute.BAG_ADD_CAPACITY, "buy_type", buyTypeId);

    /// <summary>Begins a production; the object holds the choice and the slot. So do the next ones.</summary>
    public void EquipProduct(JsonData productObj) =>
        Pay(ProtocolRoute.BAG_EQUIP_PRODUCT, productObj);

    public void EquipProduct(int index, JsonData data) => EquipProduct(data);

    public void BeginEquipProduct(int index, JsonData data) =>
        Request(ProtocolRoute.BAG_EQUIP_BEGIN_PRODUCT, data);

    public void RemoveEquipProduct(int index, JsonData data) =>
        Request(ProtocolRoute.BAG_EQUIP_REMOVE_PORDUCT, data);

    public void EquipDirectProduct(int equipId) =>
        Pay(ProtocolRoute.BAG_EQUIP_DIRECT_PRODUCT, new JsonData { ["equip_id"] = equipId });

    public void EquipReceive(int equipId) =>
        Ask(ProtocolRoute.BAG_EQUIP_RECEIVE, "equip_id", equipId);

    public void EquipSell(int equipId) =>
        SellOnce(ProtocolRoute.BAG_EQUIP_SELL, "equip_id", equipId);

    /// <summary>Sells what the factory has made, without taking it first.</summary>
    public void EquipNotReceiveSell(int equipId) =>
        SellOnce(ProtocolRoute.BAG_EQUIP_NOT_RECEIVE_SELL, "equip_id", equipId);

    /// <param name="status">1 locks, 0 unlocks.</param>
    public void EquipLock(int equipId, int status) =>
        Ask(ProtocolRoute.BAG_EQUIP_LOCK, "equip_id", equipId, status);

    public void GunProduct(JsonData productObj) => Pay(ProtocolRoute.BAG_GUN_PRODUCT, productObj);

    public void GunProduct(int index, JsonData data) => GunProduct(data);

    public void GunBeginProduct(int index, JsonData data) =>
        Request(ProtocolRoute.BAG_GUN_BEGINPRODUCT, data);

    public void GunRemoveProduct(int index, JsonData data) =>
        Request(ProtocolRoute.BAG_GUN_REMOVEPRODUCT, data);

    public void GunDirectReceive(int gunId) =>
        Pay(ProtocolRoute.BAG_GUN_DIRECT_PRODUCT, new JsonData { ["gun_id"] = gunId });

    public void GunReceive(int gunId) => Ask(ProtocolRoute.BAG_GUN_RECEIVE, "gun_id", gunId);

    public void GunSell(int gunId) => SellOnce(ProtocolRoute.BAG_GUN_SELL, "gun_id", gunId);

    public void GunNotReceiveSell(int gunId) =>
        SellOnce(ProtocolRoute.BAG_GUN_NOT_RECEIVE_SELL, "gun_id", gunId);

    public void GunLock(int gunId, int status) =>
        Ask(ProtocolRoute.BAG_GUN_LOCK, "gun_id", gunId, status);

    public void PlaneProduct(JsonData productObj) =>
        Pay(ProtocolRoute.BAG_PLANE_PRODUCT, productObj);

    public void PlaneProduct(int index, JsonData data) => PlaneProduct(data);

    public void PlaneBeginProduct(int index, JsonData data) =>
        Request(ProtocolRoute.BAG_PLANE_BEGINPRODUCT, data);

    public void PlaneRemoveProduct(int index, JsonData data) =>
        Request(ProtocolRoute.BAG_PLANE_REMOVEPRODUCT, data);

    public void PlaneDirectProduct(int planeId) =>
        Pay(ProtocolRoute.BAG_PLANE_DIRECT_PRODUCT, new JsonData { ["plane_id"] = planeId });

    public void PlaneReceive(int planeId) =>
        Ask(ProtocolRoute.BAG_PLANE_RECEIVE, "plane_id", planeId);

    public void PlaneSell(int planeId) =>
        SellOnce(ProtocolRoute.BAG_PLANE_SELL, "plane_id", planeId);

    public void PlaneNotReceiveSell(int planeId) =>
        SellOnce(ProtocolRoute.BAG_PLANE_NOT_RECEIVE_SELL, "plane_id", planeId);

    public void PlaneLock(int planeId, int status) =>
        Ask(ProtocolRoute.BAG_PLANE_LOCK, "plane_id", planeId, status);

    public void PlaneRepair(int planeId) =>
        Ask(ProtocolRoute.BAG_PLANE_REPAIR, "plane_id", planeId);

    public void PlaneRefresRepair(int planeId) =>
        Ask(ProtocolRoute.BAG_PLANE_REFRESH_REPAIR, "plane_id", planeId);

    /// <param name="kind">See <see cref="BagType.Type"/>; others can't be sold.</param>
    public void Sell(int id, int kind)
    {
        if (kind is BagType.Type.Gun or BagType.Type.Torpedo)
            GunSell(id);
        else if (kind == BagType.Type.Equip)
            EquipSell(id);
        else if (kind == BagType.Type.Plane)
            PlaneSell(id);
    }

    /// <summary>Breaks things down into material.</summary>
    /// <param name="jsonObject">An array of ids, such as "gun_id_list".</param>
    public void Decompose(JsonData jsonObject) =>
        Request(ProtocolRoute.BAG_MATERILASHANDLER_BREAKDOWN, jsonObject);

    private void SellOnce(string route, string idName, int id) =>
        Claim(route, new JsonData { [idName] = id });

    private void Ask(string route, string idName, int id, int? status = null)
    {
        var body = new JsonData { [idName] = id };
        if (status is { } lockStatus)
            body["lock_status"] = lockStatus;
        Request(route, body);
    }
}
