/*
 * Finds single things by id or by place, and sorts the lists those places refer to. While the dock
 * shows another player's ship, GetEquipItemData, GetGunItemData, GetPlaneItemData and what builds
 * on them search the viewed lists; FindOwn, the lookups by index and those for owned paints stay
 * with the player's things. A view is prepared by ClearEnemyLists and then the InitEnemy methods,
 * which append. A lookup without a match gives null, 0 or false.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Items;

/// <content>One thing by its id, also on a ship of another player, and the order of the lists.</content>
public sealed partial class BagDataManager
{
    /// <summary>
    /// These four hold what is on the viewed ship and stay filled after the view, until
    /// ClearEnemyLists runs.
    /// </summary>
    private readonly List<BagEquipsItemData> listEnemyEquipsItem = [];
    private readonly List<BagGunItemData> listEnemyGunsItem = [];
    private readonly List<BagPlaneItemData> listEnemyPlaneItem = [];
    private readonly List<BagShipSkinItemData> listEnemyShipSkinItem = [];

    /// <summary>
    /// Builds a new list at each read, so a loop should fetch it once.
    /// </summary>
    public List<int> ListEquipId => [.. ListEquipsItem.Select(item => item.EquipId)];

    public List<int> ListGunId => [.. ListGunsItem.Select(item => item.GunId)];

    private static bool IsView => DockSceneParams.Instance.isEnemy;

    /// <summary>While the dock shows another player's ship, these answer for what is on it, which is known by its type.</summary>
    public BagEquipsItemData? GetEquipItemData(int equipId) =>
        IsView
            ? listEnemyEquipsItem.Find(item => item.EquipType == equipId)
            : ListEquipsItem.Find(item => item.EquipId == equipId);

    /// <summary>There too, guns are known by their own id.</summary>
    public BagGunItemData? GetGunItemData(int gunId) =>
        (IsView ? listEnemyGunsItem : ListGunsItem).Find(item => item.GunId == gunId);

    /// <summary>
    /// In a view, planeId is compared with PlaneType: 301 finds a plane of type 301. Otherwise it
    /// finds the plane whose own id is 301.
    /// </summary>
    public BagPlaneItemData? GetPlaneItemData(int planeId) =>
        IsView
            ? listEnemyPlaneItem.Find(item => item.PlaneType == planeId)
            : ListPlaneItem.Find(item => item.PlaneId == planeId);

    /// <summary>
    /// Gives 0 when nothing is found. In a view the id already is the type, so equipment that is on
    /// the ship gives back the number passed in.
    /// </summary>
    public int GetEquipType(int equipId) => GetEquipItemData(equipId)?.EquipType ?? 0;

    public int GetGunType(int gunId) => GetGunItemData(gunId)?.GunType ?? 0;

    public int GetPlaneType(int planeId) => GetPlaneItemData(planeId)?.PlaneType ?? 0;

    /// <summary>
    /// Follows the view, as the three methods it calls do; kinds not named here give 0.
    /// </summary>
    public int GetTypeId(int id, int bag_type) =>
        bag_type switch
        {
            BagType.Type.Equip => GetEquipType(id),
            BagType.Type.Gun => GetGunType(id),
            BagType.Type.Plane => GetPlaneType(id),
            _ => 0,
        };

    public bool IsGunUsed(int id) => GetGunItemData(id)?.IsUsed ?? false;

    /// <summary>
    /// An index below 0 or past the end gives null, here and in the three that follow.
    /// </summary>
    public BagEquipsItemData? GetEquipByIndex(int index) =>
        ListEquipsItem.ElementAtOrDefault(index);

    public BagGunItemData? GetGunByIndex(int index) => ListGunsItem.ElementAtOrDefault(index);

    public BagPlaneItemData? GetPlaneByIndex(int index) => ListPlaneItem.ElementAtOrDefault(index);

    /// <summary>
    /// A place is good only until the list is sorted or filled again; to find an entry later, keep
    /// its Id and use GetAllById.
    /// </summary>
    public BagAllItemData? GetAllByIndex(int index) => ListAllItem.ElementAtOrDefault(index);

    /// <summary>Looks through all kinds; no two things share an id.</summary>
    public BagAllItemData? GetAllById(int id) => ListAllItem.Find(item => item.Id == id);

    /// <summary>
    /// Searches the player's paints even during a view; GetEnemyShipSkinItemData covers the other
    /// ship.
    /// </summary>
    public BagShipSkinItemData? GetShipSkinItemData(int skinId) =>
        Skins.Find(skin => skin.SkinId == skinId);

    public bool IsHaveSkin(int skinId) => GetShipSkinItemData(skinId) != null;

    public int GetSkinType(int skinId) => GetShipSkinItemData(skinId)?.TypeId ?? 0;

    public BagShipSkinItemData? GetShipSkinItemByIndex(int index) =>
        Skins.ElementAtOrDefault(index);

    public List<int> GetShipSkinIdList() => [.. Skins.Select(skin => skin.SkinId)];

    /// <summary>
    /// The list is new but its items are the bag's: removing one here leaves the bag as it is,
    /// changing one does not.
    /// </summary>
    public List<BagShipSkinItemData> GetShipSkinList() => [.. Skins];

    /// <summary>Forgets the last ship of another player; a new view begins with it.</summary>
    public void ClearEnemyLists()
    {
        listEnemyEquipsItem.Clear();
        listEnemyGunsItem.Clear();
        listEnemyPlaneItem.Clear();
        listEnemyShipSkinItem.Clear();
    }

    /// <summary>
    /// Appends, as its siblings do, so without ClearEnemyLists beforehand the last ship's things
    /// would stay among the new ones.
    /// </summary>
    public void InitEnemyEquipList(IEnumerable<JsonData> elements) =>
        AddViewed(listEnemyEquipsItem, elements);

    public void InitEnemyGunList(IEnumerable<JsonData> elements) =>
        AddViewed(listEnemyGunsItem, elements);

    /// <param name="elements">An array.</param>
    public void InitEnemyGunList(JsonData? elements) =>
        InitEnemyGunList(JsonUtil.GetValues(elements));

    public void InitEnemyPlaneList(IEnumerable<JsonData> elements) =>
        AddViewed(listEnemyPlaneItem, elements);

    public void InitEnemyShipSkinList(IEnumerable<JsonData> elements) =>
        AddViewed(listEnemyShipSkinItem, elements);

    /// <summary>
    /// Goes by type, while the three below go by the piece's own id. None of the four asks whether
    /// a view is on.
    /// </summary>
    public BagGunItemData? GetEnemyGunData(int gun_type) =>
        listEnemyGunsItem.Find(item => item.GunType == gun_type);

    public BagEquipsItemData? GetEnemyEquipData(int equip_id) =>
        listEnemyEquipsItem.Find(item => item.EquipId == equip_id);

    public BagPlaneItemData? GetEnemyPlaneData(int plane_id) =>
        listEnemyPlaneItem.Find(item => item.PlaneId == plane_id);

    public BagShipSkinItemData? GetEnemyShipSkinItemData(int shipSkin_id) =>
        listEnemyShipSkinItem.Find(item => item.SkinId == shipSkin_id);

    /// <summary>These put the best first.</summary>
    public void SortListAllItem() =>
        Sort(
            ListAllItem,
            item => (item.Level, item.Quality, item.Modify_Lv, item.FightCapacity, item.Id)
        );

    /// <summary>
    /// An item without a config row counts as 0 in level, quality and power, which puts it behind
    /// those with a positive level.
    /// </summary>
    public void SortListGunsItem() =>
        Sort(
            ListGunsItem,
            item =>
                (
                    item.gunData?.Level ?? 0,
                    item.gunData?.Quality ?? 0,
                    item.Modify_Lv,
                    item.gunData?.FightCapacity ?? 0,
                    item.GunId
                )
        );

    public void SortListPlaneItem() =>
        Sort(
            ListPlaneItem,
            item =>
                (
                    item.PlaneData?.Level ?? 0,
                    item.PlaneData?.Quality ?? 0,
                    item.Modify_Lv,
                    item.PlaneData?.FightCapacity ?? 0,
                    item.PlaneId
                )
        );

    public void SortListEquipsItem() =>
        Sort(
            ListEquipsItem,
            item =>
                (
                    item.EquipData?.Level ?? 0,
                    item.EquipData?.Quality ?? 0,
                    item.Modify_Lv,
                    item.EquipData?.FightCapacity ?? 0,
                    item.EquipId
                )
        );

    /// <summary>The player's own thing, also while another player's dock is shown.</summary>
    internal BagItemData? FindOwn(int id, int bag_type) =>
        bag_type switch
        {
            BagType.Type.Equip => ListEquipsItem.Find(item => item.EquipId == id),
            BagType.Type.Gun or BagType.Type.Torpedo => ListGunsItem.Find(item => item.GunId == id),
            BagType.Type.Plane => ListPlaneItem.Find(item => item.PlaneId == id),
            _ => null,
        };

    /// <summary>
    /// Compares the five numbers from left to right, highest first: (10, 2, 0, 50, 7) comes before
    /// (9, 5, 3, 900, 8), since 10 beats 9 and the rest no longer matters. The id comes last to
    /// settle ties, so pieces of equal worth don't change places between sorts.
    /// </summary>
    private static void Sort<T>(List<T> list, Func<T, (int, int, int, int, int)> worth)
    {
        // Must be a finished array before Clear, because OrderByDescending reads the list only
        // when enumerated. The list object stays the same, so whoever holds it sees the new order.
        T[] sorted = [.. list.OrderByDescending(worth)];
        list.Clear();
        list.AddRange(sorted);
    }

    private static void AddViewed<T>(List<T> viewed, IEnumerable<JsonData> elements)
        where T : IBagItem, new()
    {
        foreach (var element in elements)
        {
            var item = new T();
            // An element that is no object is taken for the bare type and wrapped: 301 becomes an
            // object whose "type" is 301, so Init is given an object either way.
            item.Init(element.IsObject ? element : new JsonData { ["type"] = element });
            viewed.Add(item);
        }
    }
}
