using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Lua;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Items;

/// <summary>
/// The guns, equipment and planes that the player owns, and those on a ship of another player that he looks at. Each
/// message names only what has changed.
/// </summary>
public sealed class BagDataManager
{
    private readonly ListAhead equip_list_arr = new("equip_list");
    private readonly ListAhead gun_list_arr = new("gun_list");
    private readonly ListAhead plane_list_arr = new("plane_list");
    private readonly List<BagEquipsItemData> listEnemyEquipsItem = [];
    private readonly List<BagGunItemData> listEnemyGunsItem = [];
    private readonly List<BagPlaneItemData> listEnemyPlaneItem = [];

    /// <summary>An entry for each thing that takes up room.</summary>
    public List<BagAllItemData> ListAllItem { get; } = [];

    /// <summary>How many entries there is room for.</summary>
    public int BagSumCapacity { get; set; }

    public List<BagEquipsItemData> ListEquipsItem { get; } = [];

    /// <summary>With the torpedoes.</summary>
    public List<BagGunItemData> ListGunsItem { get; } = [];

    public List<BagPlaneItemData> ListPlaneItem { get; } = [];

    private static bool IsView => DockSceneParams.Instance.isEnemy;

    /// <summary>Takes the server's data over, a list a frame.</summary>
    public void Init(JsonData? jsonObject) =>
        DataPool.Instance.ReadLater("BagDataManager", Co_Init(jsonObject));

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

    /// <summary>While the dock shows another player's ship, these answer for what is on it, which is known by its type.</summary>
    public BagEquipsItemData? GetEquipItemData(int equipId) =>
        IsView
            ? listEnemyEquipsItem.Find(item => item.EquipType == equipId)
            : ListEquipsItem.Find(item => item.EquipId == equipId);

    public BagGunItemData? GetGunItemData(int gunId) =>
        (IsView ? listEnemyGunsItem : ListGunsItem).Find(item => item.GunId == gunId);

    public BagPlaneItemData? GetPlaneItemData(int planeId) =>
        IsView
            ? listEnemyPlaneItem.Find(item => item.PlaneType == planeId)
            : ListPlaneItem.Find(item => item.PlaneId == planeId);

    public int GetEquipType(int equipId) => GetEquipItemData(equipId)?.EquipType ?? 0;

    public int GetGunType(int gunId) => GetGunItemData(gunId)?.GunType ?? 0;

    public int GetPlaneType(int planeId) => GetPlaneItemData(planeId)?.PlaneType ?? 0;

    public void InitEnemyEquipList(IEnumerable<JsonData> elements) =>
        AddViewed(listEnemyEquipsItem, elements);

    public void InitEnemyGunList(IEnumerable<JsonData> elements) =>
        AddViewed(listEnemyGunsItem, elements);

    public void InitEnemyPlaneList(IEnumerable<JsonData> elements) =>
        AddViewed(listEnemyPlaneItem, elements);

    /// <summary>Frees the room of a thing; ships have entries too.</summary>
    public void RemoveAll(int id, int bag_type) =>
        ListAllItem.RemoveAll(item => item.Id == id && item.bag_type == bag_type);

    private IEnumerator Co_Init(JsonData? json)
    {
        BagSumCapacity = JsonUtil.GetInt32(json, "capacity", BagSumCapacity);
        Take(ListEquipsItem, equip_list_arr.Take(json), "equip_id");
        yield return null;
        Take(ListGunsItem, gun_list_arr.Take(json), "gun_id");
        yield return null;
        Take(ListPlaneItem, plane_list_arr.Take(json), "plane_id");
        yield return null;
        CallCB_BagAnalysisJsonData();
    }

    /// <summary>What is new or has changed comes last.</summary>
    private void Take<T>(List<T> own, IReadOnlyList<JsonData> sent, string idName)
        where T : BagItemData, new()
    {
        foreach (var json in sent)
        {
            var id = JsonUtil.GetInt32(json, idName, 0);
            var item = own.Find(item => item.Id == id);
            if (item != null)
            {
                own.Remove(item);
                if (item.RoomKind is { } kind)
                    RemoveAll(id, kind);
            }
            if (JsonUtil.GetBool(json, "del", false))
                continue;
            item ??= new T();
            item.Init(json);
            own.Add(item);
            if (item.RoomKind is { } newKind)
                ListAllItem.Add(new BagAllItemData { Id = item.Id, bag_type = newKind });
        }
    }

    private static void AddViewed<T>(List<T> viewed, IEnumerable<JsonData> elements)
        where T : BagItemData, new()
    {
        foreach (var element in elements)
        {
            var item = new T();
            item.Init(element.IsObject ? element : new JsonData { ["type"] = element });
            viewed.Add(item);
        }
    }
}
