using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Ships;

/// <summary>Fits things to ships and takes them off. Objects that are handed in are filled up and sent.</summary>
public sealed class ShipSetRequest : BaseRequest
{
    /// <param name="captainId">0 puts him ashore.</param>
    public void SetCaptain(int shipId, int captainId) =>
        Change(
            ProtocolRoute.SHIP_SET_CAPTAIN,
            new JsonData { ["ship_id"] = shipId, ["captain_id"] = captainId },
            captainId != 0
        );

    public void SetEquip(int shipId, JsonData jsonObjEquipData)
    {
        jsonObjEquipData["ship_id"] = shipId;
        UseOnce(ProtocolRoute.SHIP_SET_EQUIP, jsonObjEquipData);
    }

    public void SetEquip(int shipId, JsonData jsonArrayEquip, string arrayName) =>
        UseOnce(
            ProtocolRoute.SHIP_SET_EQUIP,
            new JsonData { ["ship_id"] = shipId, [arrayName] = jsonArrayEquip }
        );

    /// <param name="jsonArraySailor">One for each place; 0 leaves it as it is.</param>
    public void SetSailor(int shipId, JsonData jsonArraySailor) =>
        UseOnce(
            ProtocolRoute.SHIP_SETSAILOR,
            new JsonData { ["ship_id"] = shipId, ["sailor_list"] = jsonArraySailor }
        );

    public void UninstallAllSailor(int shipId) => Empty(ProtocolRoute.SHIP_REMOVE_SAILOR, shipId);

    /// <param name="index">The sailor's group, from 1.</param>
    public void RemoveSailor(int shipId, int sailorId, int index) =>
        DoOnce(
            ProtocolRoute.SHIP_REMOVE_SAILOR,
            new JsonData
            {
                ["ship_id"] = shipId,
                ["sailor_id"] = sailorId,
                ["sailor_type"] = index,
            }
        );

    public void SetEquipMainGun(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_MAIN_GUN, shipId, data, 1);

    public void SetEquipMainGunUnload(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_MAIN_GUN, shipId, data, 0);

    public void UninstallMainGun(int shipId) =>
        Empty(ProtocolRoute.SHIP_SET_EQUIP_MAIN_GUN, shipId);

    public void SetEquipSecondaryGun(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_SECONDARY_GUN, shipId, data, 1);

    public void SetEquipSecondaryGunUnload(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_SECONDARY_GUN, shipId, data, 0);

    public void UninstallAllSecondaryGun(int shipId) =>
        Empty(ProtocolRoute.SHIP_SET_EQUIP_SECONDARY_GUN, shipId, 0);

    public void SetEquipTorpedo(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_TORPEDO, shipId, data, 1);

    public void SetEquipTorpedoUnload(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_TORPEDO, shipId, data, 0);

    public void UninstallAllTorpedo(int shipId) =>
        Empty(ProtocolRoute.SHIP_SET_EQUIP_TORPEDO, shipId);

    public void SetEquipOtherEquip(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_EQUIP, shipId, data, 1);

    public void SetEquipOtherEquipUnload(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_EQUIP, shipId, data, 0);

    public void UninstallAllEquip(int shipId) => Empty(ProtocolRoute.SHIP_SET_EQUIP_EQUIP, shipId);

    public void SetEquipPlane(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_PLANE, shipId, data, 1);

    public void SetPlaneUnload(int shipId, JsonData data) =>
        Set(ProtocolRoute.SHIP_SET_EQUIP_PLANE, shipId, data, 0);

    public void UninstallPlane(int shipId) => Empty(ProtocolRoute.SHIP_SET_EQUIP_PLANE, shipId);

    /// <param name="data">The ship, and a list for each kind of places.</param>
    public void OneKeySetEquip(JsonData data) => UseOnce(ProtocolRoute.SHIP_SET_EQUIP_ONEKEY, data);

    public void OneKeyUninstall(int shipId) =>
        DoOnce(ProtocolRoute.SHIP_RESET_EQUIP_ONEKEY, new JsonData { ["ship_id"] = shipId });

    public void SetLock(int id, int status) =>
        Claim(
            ProtocolRoute.SHIP_SET_LOCK_STATE,
            new JsonData { ["ship_id"] = id, ["lock_status"] = status }
        );

    private void Set(string route, int shipId, JsonData data, int isInstall)
    {
        data["is_install"] = isInstall;
        data["ship_id"] = shipId;
        Change(route, data, isInstall != 0);
    }

    private void Change(string route, JsonData data, bool isInstall)
    {
        if (isInstall)
            UseOnce(route, data);
        else
            DoOnce(route, data);
    }

    private void Empty(string route, int shipId, int isOneKey = 1) =>
        DoOnce(
            route,
            new JsonData
            {
                ["is_install"] = 0,
                ["ship_id"] = shipId,
                ["is_one_key"] = isOneKey,
            }
        );
}
