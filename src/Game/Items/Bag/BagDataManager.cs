using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Lua;

namespace Saltmere.Game.Items;

/// <summary>
/// The guns, equipment, planes and paints that the player owns, and those on a ship of another player that he looks
/// at. Each message names only what has changed.
/// </summary>
public sealed partial class BagDataManager
{
    private readonly ListAhead equip_list_arr = new("equip_list");
    private readonly ListAhead gun_list_arr = new("gun_list");
    private readonly ListAhead plane_list_arr = new("plane_list");

    /// <summary>An entry for each thing that takes up room.</summary>
    public List<BagAllItemData> ListAllItem { get; } = [];

    /// <summary>How many entries there is room for.</summary>
    public int BagSumCapacity { get; set; }

    /// <summary>The first load is through.</summary>
    public bool IsInit { get; private set; }

    /// <summary>How many loads have begun.</summary>
    public int isGetinfoInit { get; private set; }

    public List<BagEquipsItemData> ListEquipsItem { get; } = [];

    /// <summary>With the torpedoes.</summary>
    public List<BagGunItemData> ListGunsItem { get; } = [];

    public List<BagPlaneItemData> ListPlaneItem { get; } = [];

    /// <summary>The owned paints.</summary>
    internal List<BagShipSkinItemData> Skins { get; } = [];

    /// <summary>Takes the server's data over, a list a frame.</summary>
    public void Init(JsonData? jsonObject) =>
        OrbekCore.Instance.AppStartRoutineEx("BagDataManager", Co_Init(jsonObject));

    public void CallCB_BagAnalysisJsonData()
    {
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBag);
        HotLua_FunctionList.Instance.CB_OnBagChange.Tell();
    }

    /// <summary>These keep parts of long lists for the next <see cref="Init"/>, in which they take the list's place.</summary>
    public void AddEquipList(JsonData data) => equip_list_arr.Add(data);

    public void AddGunList(JsonData data) => gun_list_arr.Add(data);

    public void AddPlaneList(JsonData data) => plane_list_arr.Add(data);

    public void AddMultiGunList(IEnumerable<JsonData> listJO)
    {
        foreach (var data in listJO)
            gun_list_arr.Add(data);
    }

    /// <param name="listJO">An array.</param>
    public void AddMultiGunList(JsonData? listJO) => AddMultiGunList(JsonUtil.GetValues(listJO));

    /// <summary>Frees the room of a thing; ships have entries too.</summary>
    public void RemoveAll(int id, int bag_type) =>
        ListAllItem.RemoveAll(item => item.Id == id && item.bag_type == bag_type);

    public void AddBagAllItem(int id, int typeId, int bag_type)
    {
        var entry = new BagAllItemData();
        entry.Init(id, typeId, bag_type);
        ListAllItem.Add(entry);
    }

    public void RemoveEquip(int equipId) => Renew(ListEquipsItem, [equipId], []);

    public void RefreshEquip(int equipId, BagEquipsItemData data) =>
        Renew(ListEquipsItem, [equipId], [data]);

    public void RemoveGun(int gunId) => Renew(ListGunsItem, [gunId], []);

    public void RefreshGunData(int gunId, BagGunItemData data) =>
        Renew(ListGunsItem, [gunId], [data]);

    public void RemovePlane(int planeId) => Renew(ListPlaneItem, [planeId], []);

    public void RefreshPlane(int planeId, BagPlaneItemData data) =>
        Renew(ListPlaneItem, [planeId], [data]);

    public void RemoverShipSkin(int skinId) => Renew(Skins, [skinId], []);

    public void Logout() { }

    internal void TakeGuns(IReadOnlyList<JsonData> sent) => Take(ListGunsItem, sent, "gun_id");

    private IEnumerator Co_Init(JsonData? json)
    {
        isGetinfoInit++;
        BagSumCapacity = JsonUtil.GetInt32(json, "capacity", BagSumCapacity);
        Take(ListEquipsItem, equip_list_arr.Take(json), "equip_id");
        yield return null;
        TakeGuns(gun_list_arr.Take(json));
        yield return null;
        Take(ListPlaneItem, plane_list_arr.Take(json), "plane_id");
        yield return null;
        Take(Skins, JsonUtil.GetValues(json, "ship_skin_list"), "skin_id");
        TakeUnfinished(JsonUtil.GetValues(json, "unfinish_schedule_list"));
        TakeProductions(json, BagType.Type.Equip, "equip_schedule_list", "equip_id");
        TakeProductions(json, BagType.Type.Gun, "gun_schedule_list", "gun_id");
        TakeProductions(json, BagType.Type.Plane, "plane_schedule_list", "plane_id");
        yield return null;
        IsInit = true;
        CallCB_BagAnalysisJsonData();
    }

    /// <summary>What is new or has changed comes last. A thousand things may come at once.</summary>
    private void Take<T>(List<T> own, IReadOnlyList<JsonData> sent, string idName)
        where T : class, IBagItem, new()
    {
        if (sent.Count == 0)
            return;
        var known = new Dictionary<int, T>(own.Count);
        foreach (var item in own)
            known.TryAdd(item.Id, item);
        var changed = new HashSet<int>(sent.Count);
        var fresh = new List<T>(sent.Count);
        foreach (var json in sent)
        {
            var id = JsonUtil.GetInt32(json, idName, 0);
            var item = known.GetValueOrDefault(id);
            if (!changed.Add(id) && item != null)
                fresh.Remove(item);
            known.Remove(id);
            if (JsonUtil.GetBool(json, "del", false))
                continue;
            item ??= new T();
            item.Init(json);
            known[id] = item;
            fresh.Add(item);
        }
        Renew(own, changed, fresh);
    }

    /// <summary>Puts things in the place of others, at the end, and renews their entries.</summary>
    private void Renew<T>(List<T> own, HashSet<int> gone, List<T> fresh)
        where T : class, IBagItem
    {
        own.RemoveAll(item => gone.Contains(item.Id));
        ListAllItem.RemoveAll(entry => gone.Contains(entry.Id) && IsOf(own, entry.bag_type));
        own.AddRange(fresh);
        foreach (var item in fresh)
            if (item.RoomKind is { } kind)
                ListAllItem.Add(BagAllItemData.Of(item, kind));
    }

    private bool IsOf(object list, int bag_type) =>
        bag_type switch
        {
            BagType.Type.Equip => list == ListEquipsItem,
            BagType.Type.Gun or BagType.Type.Torpedo => list == ListGunsItem,
            BagType.Type.Plane => list == ListPlaneItem,
            BagType.Type.ShipSkin => list == Skins,
            _ => false,
        };
}
