using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;

namespace Saltmere.Game.Ships;

/// <summary>
/// What is fitted to a ship. Its own ships hold the ids of things in the bag, ships of others those of rows. The
/// records of who uses what follow the server: a thing that it has moved to this ship is no longer on another.
/// </summary>
public sealed partial class ShipItemData
{
    private const int SailorPlaces = 4;

    private List<int> equipList = [];
    private List<int> sailorList = [];
    private List<int> planeList = [];
    private List<int> turbineList = [];
    private List<int> secondaryGunList = [];
    private List<int> mainGunIdList = [];
    private List<int> torpeodList = [];

    public List<ShipGunItemData> MainGunList = [];
    public List<ShipGunItemData> TorpeodListData = [];

    public List<ShipGunItemData> SecondaryGunListData { get; set; } = [];

    public List<int> EquipList => equipList;

    /// <summary>By place; 0 for an empty one.</summary>
    public List<int> SailorList => sailorList;

    public List<int> PlaneList => planeList;

    public List<int> TurbineList => turbineList;

    public List<int> SecondaryGunList => secondaryGunList;

    public List<int> MainGunIdList => mainGunIdList;

    public List<int> TorpeodList => torpeodList;

    private static bool IsView => DockSceneParams.Instance.isEnemy;

    private static BagBeenUsedManager Bag => BagBeenUsedManager.Instance;

    private static SailorBeenUsedManager Crew => SailorBeenUsedManager.Instance;

    /// <summary>Gives everything back when the ship leaves the player.</summary>
    public void ShipDelEquipClear()
    {
        GiveBack(planeList, Planes);
        GiveBack(sailorList, Sailors);
        GiveBack(equipList, Equips);
        GiveBack(turbineList, Equips);
        GiveBack(secondaryGunList, Guns);
        GiveBack(torpeodList, Guns);
        GiveBack(mainGunIdList, Guns);
        MainGunList.Clear();
    }

    private void ReadFittings(JsonData json)
    {
        var planes = JsonUtil.GetValues(json, IsView ? "plane_list" : "plane_id_list");
        Replace(ref planeList, planes.Select(IdOrType), Planes);
        var equips = JsonUtil.GetValues(json, IsView ? "equip_list" : "equip_id_list");
        Replace(ref equipList, equips.Select(IdOrType), Equips);
        Replace(ref sailorList, ReadSailors(json), Sailors);
        var turbines = JsonUtil.GetValues(json, "turbine_list");
        Replace(ref turbineList, turbines.Select(each => each.ToInt32()), Equips);
        MainGunList = ReadGuns(json, "main_gun_list");
        Replace(ref mainGunIdList, MainGunList.Select(gun => gun.GunId), Guns);
        SecondaryGunListData = ReadGuns(json, "secondary_gun_list");
        Replace(ref secondaryGunList, SecondaryGunListData.Select(gun => gun.GunId), Guns);
        ReadTorpedoes(json);
        if (json["use_status"] is { IsArray: true } uses)
            ListUseStatus = [.. uses.Items.Select(use => use.ToBoolean())];
    }

    /// <summary>An id as it came, or the type of an object.</summary>
    private static int IdOrType(JsonData element) =>
        element.IsObject ? JsonUtil.GetInt32(element, "type", 0) : element.ToInt32();

    private static List<int> ReadSailors(JsonData json)
    {
        var sailors = new List<int>();
        foreach (var sent in JsonUtil.GetValues(json, IsView ? "sailor_list" : "sailor_id_list"))
        {
            if (!sent.IsObject)
            {
                sailors.Add(sent.ToInt32());
                continue;
            }
            while (sailors.Count < SailorPlaces)
                sailors.Add(0);
            var place = JsonUtil.GetInt32(sent, "position", 0) - 1;
            if (place >= 0 && place < sailors.Count)
                sailors[place] = JsonUtil.GetInt32(sent, "sailor_id", 0);
        }
        return sailors;
    }

    private static List<ShipGunItemData> ReadGuns(JsonData json, string key)
    {
        var guns = new List<ShipGunItemData>();
        foreach (var sent in JsonUtil.GetValues(json, key))
        {
            var gun = new ShipGunItemData();
            if (sent.IsObject)
                gun.Init(sent);
            else
                gun.Init(sent.ToInt32());
            guns.Add(gun);
        }
        return guns;
    }

    private void ReadTorpedoes(JsonData json)
    {
        TorpeodListData = ReadGuns(json, "torpedo_list");
        if (!IsView)
        {
            torpeodList = [.. TorpeodListData.Select(torpedo => torpedo.GunId)];
            return;
        }
        torpeodList = [.. TorpeodListData.Select(torpedo => torpedo.Type)];
        foreach (var torpedo in TorpeodListData)
        {
            Log.Info($"itemNode.Type{torpedo.Type}");
            Bag.SetGunBeenUsedShip(torpedo.GunId, ShipId);
        }
    }

    private void Replace(ref List<int> fitted, IEnumerable<int> sent, Record record)
    {
        GiveBack(fitted, record);
        fitted = [.. sent];
        foreach (var id in fitted)
        {
            if (id == 0)
                continue;
            if (record.UserOf(id) != 0)
                record.Release(id);
            record.Use(id, ShipId);
        }
    }

    /// <summary>What another ship has by now stays there.</summary>
    private void GiveBack(List<int> fitted, Record record)
    {
        foreach (var id in fitted)
            if (record.UserOf(id) == ShipId)
                record.Release(id);
        fitted.Clear();
    }

    private static readonly Record Guns = new(
        id => Bag.IsGunBeenUsed(id),
        (id, ship) => Bag.SetGunBeenUsedShip(id, ship),
        id => Bag.ClearGunBeenUsedData(id)
    );

    private static readonly Record Equips = new(
        id => Bag.IsEquipBeenUsed(id),
        (id, ship) => Bag.SetEquipBeenUsedShip(id, ship),
        id => Bag.ClearEquipBeenUsedData(id)
    );

    private static readonly Record Planes = new(
        id => Bag.IsPlaneBeenUsed(id),
        (id, ship) => Bag.SetPlaneBeenUsedShip(id, ship),
        id => Bag.ClearPlaneBeenUsedData(id)
    );

    private static readonly Record Sailors = new(
        id => Crew.IsSailorBeenUsed(id),
        (id, ship) => Crew.AddSailorBeenUsedShip(id, ship),
        id => Crew.ClearSailorBeenUsedData(id)
    );

    /// <summary>Who uses the things of one kind.</summary>
    private sealed record Record(Func<int, int> UserOf, Action<int, int> Use, Action<int> Release);
}
