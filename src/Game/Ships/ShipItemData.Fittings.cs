/*
 * Reads what a message says is fitted to a ship and keeps the shared FittingRecord in step.
 * ReadFittings runs a reader for each kind; all but those of torpedoes and use flags end in
 * Refill, which frees the old things, stores the new ids and claims them, taking them from a
 * former user through Lose. ShipId and IsView must be set before, as Init and InitEnemy do, since
 * they decide who claims and which JSON keys are read. Without IsOwn only the ship's own lists
 * change.
 */
using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>
/// What is fitted to a ship. The player's own ships hold the ids of things in the bag, ships of others those of rows.
/// The records of who uses what follow the server: a thing that it has moved to this ship is no longer on another.
/// </summary>
public sealed partial class ShipItemData
{
    /// <summary>Places for sailors.</summary>
    public const int SailorKindNum = 4;

    private readonly List<int> equipList = [];
    private readonly List<int> sailorList = [];
    private readonly List<int> planeList = [];
    private readonly List<int> turbineList = [];
    private readonly List<int> secondaryGunList = [];
    private readonly List<int> mainGunIdList = [];
    private readonly List<int> torpeodList = [];

    /// <summary>
    /// Guns as objects, beside the lists of bare numbers; a message fills these first and the
    /// numbers are drawn from them.
    /// </summary>
    public List<ShipGunItemData> MainGunList = [];
    public List<ShipGunItemData> TorpeodListData = [];

    public List<ShipGunItemData> SecondaryGunListData { get; set; } = [];

    /// <summary>
    /// The properties hand out the lists themselves, which are refilled in place: a holder sees
    /// later messages, and writing through one bypasses FittingRecord.
    /// </summary>
    public List<int> EquipList => equipList;

    /// <summary>By place; 0 for an empty one.</summary>
    public List<int> SailorList => sailorList;

    public List<int> PlaneList => planeList;

    public List<int> TurbineList => turbineList;

    public List<int> SecondaryGunList => secondaryGunList;

    public List<int> MainGunIdList => mainGunIdList;

    public List<int> TorpeodList => torpeodList;

    /// <summary>It was read in the form of another player's ship.</summary>
    public bool IsView { get; private set; }

    /// <summary>Gives everything back when the ship leaves the player.</summary>
    public void ShipDelEquipClear()
    {
        // RemoveShipData calls this before it drops the ship, because these lists name the entries
        // to free.
        DelClear(planeList, AssembleDataType.Plane);
        DelClear(sailorList, AssembleDataType.Sailor);
        DelClear(equipList, AssembleDataType.Equip);
        DelClear(turbineList, AssembleDataType.Turbine);
        DelClear(secondaryGunList, AssembleDataType.SecondGun);
        DelClear(torpeodList, AssembleDataType.Torpeo);
        DelClear(mainGunIdList, AssembleDataType.MainGun);
        MainGunList.Clear();
    }

    private void ReadFittings(JsonData json)
    {
        InitPlaneList(json);
        InitEquipList(json);
        InitSailorList(json);
        InitTurbineList(json);
        InitMainGunList(json);
        InitSecondaryGunList(json);
        InitTorpeoList(json);
        InitUseStatusList(JsonUtil.GetJsonArray(json, "use_status"));
    }

    private void InitPlaneList(JsonData jsonShip)
    {
        // The two forms differ in key. Where a viewed ship's planes come as objects, planeList
        // holds their types, not ids.
        var sent = JsonUtil.GetValues(jsonShip, IsView ? "plane_list" : "plane_id_list");
        Refill(planeList, sent.Select(IdOrType), AssembleDataType.Plane);
    }

    private void InitEquipList(JsonData jsonShip)
    {
        var sent = JsonUtil.GetValues(jsonShip, IsView ? "equip_list" : "equip_id_list");
        Refill(equipList, sent.Select(IdOrType), AssembleDataType.Equip);
    }

    private void InitSailorList(JsonData jsonShip)
    {
        // Bare numbers are taken in the order sent. Objects name their place, so the list is first
        // padded to four: position 3 with sailor_id 42 alone gives 0, 0, 42, 0.
        var sailors = new List<int>();
        foreach (
            var sent in JsonUtil.GetValues(jsonShip, IsView ? "sailor_list" : "sailor_id_list")
        )
        {
            if (!sent.IsObject)
            {
                sailors.Add(sent.ToInt32());
                continue;
            }
            while (sailors.Count < SailorKindNum)
                sailors.Add(0);
            // Positions count from 1. A missing one reads as 0 and becomes -1, which the check
            // below skips, as it does 5 in a list of four.
            var place = JsonUtil.GetInt32(sent, "position", 0) - 1;
            if (place >= 0 && place < sailors.Count)
                sailors[place] = JsonUtil.GetInt32(sent, "sailor_id", 0);
        }
        Refill(sailorList, sailors, AssembleDataType.Sailor);
    }

    private void InitTurbineList(JsonData jsonShip)
    {
        var sent = JsonUtil.GetValues(jsonShip, "turbine_list");
        Refill(turbineList, sent.Select(each => each.ToInt32()), AssembleDataType.Turbine);
    }

    private void InitMainGunList(JsonData jsonShip)
    {
        // The list is public and may have been set to null, hence the new one. It must be read
        // before the next line takes the ids from it.
        ReadGuns(MainGunList ??= [], jsonShip, "main_gun_list");
        Refill(mainGunIdList, MainGunList.Select(gun => gun.GunId), AssembleDataType.MainGun);
    }

    private void InitSecondaryGunList(JsonData jsonShip)
    {
        var guns = SecondaryGunListData ??= [];
        ReadGuns(guns, jsonShip, "secondary_gun_list");
        Refill(secondaryGunList, guns.Select(gun => gun.GunId), AssembleDataType.SecondGun);
    }

    /// <summary>Torpedoes have no entry in the record.</summary>
    private void InitTorpeoList(JsonData jsonShip)
    {
        // This bypasses Refill, so reading torpedoes claims nothing. A viewed ship keeps types
        // here, which GetGun then looks up without the bag.
        ReadGuns(TorpeodListData ??= [], jsonShip, "torpedo_list");
        torpeodList.Clear();
        torpeodList.AddRange(
            TorpeodListData.Select(torpedo => IsView ? torpedo.Type : torpedo.GunId)
        );
    }

    private void InitUseStatusList(JsonData? jsonArray)
    {
        // A message without the array leaves the earlier flags as they were.
        if (jsonArray == null)
            return;
        ListUseStatus.Clear();
        ListUseStatus.AddRange(jsonArray.Items.Select(use => use.ToBoolean()));
    }

    /// <summary>An id as it came, or the type of an object.</summary>
    private static int IdOrType(JsonData element) =>
        element.IsObject ? JsonUtil.GetInt32(element, "type", 0) : element.ToInt32();

    private static void ReadGuns(List<ShipGunItemData> guns, JsonData json, string key)
    {
        guns.Clear();
        foreach (var sent in JsonUtil.GetValues(json, key))
        {
            var gun = new ShipGunItemData();
            if (sent.IsObject)
                gun.Init(sent);
            else
                gun.Init(sent.ToInt32());
            guns.Add(gun);
        }
    }

    private void Refill(List<int> fitted, IEnumerable<int> sent, AssembleDataType kind)
    {
        // The old things are freed before the new ones are claimed, so one that is no longer sent
        // ends up without a user. The sequence is read only after this has emptied the list, so it
        // must not be drawn from that same list.
        DelClear(fitted, kind);
        fitted.AddRange(sent);
        var record = FittingRecord.Of(kind);
        // Things of other players have ids of their own, which may be the same.
        foreach (var id in IsOwn ? fitted : [])
        {
            // An empty sailor place has nobody to claim.
            if (id == 0)
                continue;
            // UserOf gives 0 for a free thing. If gun 70 is with ship 5 and now comes with ship 8,
            // it is released, ship 5 loses it from its lists, and 8 becomes the user.
            if (record.UserOf(id) is not 0 and var former)
            {
                record.Release(id);
                // The test also keeps Lose from changing the list that this loop is walking
                // through.
                if (former != ShipId)
                    DataPool.Instance.shipDataMgr.GetShipItemData(former)?.Lose(id, record);
            }
            record.Use(id, ShipId);
        }
    }

    /// <summary>Another ship has it now.</summary>
    private void Lose(int id, FittingRecord record)
    {
        // Equipment and turbines share one record, as do main and secondary guns, so both lists
        // are tried. A sailor's place is set to 0 instead of removed, which keeps the others in
        // theirs.
        if (record == FittingRecord.Planes)
            planeList.Remove(id);
        else if (record == FittingRecord.Equips)
            _ = equipList.Remove(id) || turbineList.Remove(id);
        else if (record == FittingRecord.Guns)
        {
            _ = mainGunIdList.Remove(id) || secondaryGunList.Remove(id);
            // The gun objects go too, or they would still show a gun whose id has left.
            MainGunList.RemoveAll(gun => gun.GunId == id);
            SecondaryGunListData.RemoveAll(gun => gun.GunId == id);
        }
        else if (sailorList.IndexOf(id) is >= 0 and var place)
            sailorList[place] = 0;
    }

    /// <summary>What another ship has by now stays there.</summary>
    private void DelClear(List<int> listData, AssembleDataType iAssembleDataType)
    {
        // If ship 8 has taken gun 70 from ship 5, clearing 5 finds 8 as the user and leaves that
        // entry alone.
        var record = FittingRecord.Of(iAssembleDataType);
        foreach (var id in IsOwn ? listData : [])
            if (record.UserOf(id) == ShipId)
                record.Release(id);
        listData.Clear();
    }
}
