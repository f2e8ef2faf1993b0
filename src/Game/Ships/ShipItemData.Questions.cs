/*
 * Answers what windows ask about a ship, such as whether she can fight or how good her fittings
 * are, and applies changes ahead of the server. The questions turn ids into types through the bag,
 * and types into rows or qualities through the config services. The Add methods put a free thing
 * into a list, the Clear methods make it free again, and ShipWorth is told to forget whenever a
 * list has been edited. The next message that reaches ReadFittings replaces these edits with what
 * the server sends.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Ships;
using Saltmere.Game.Items;

namespace Saltmere.Game.Ships;

/// <content>What windows ask about one ship, and what they change before the server's answer is in.</content>
public sealed partial class ShipItemData
{
    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    private static BagBeenUsedManager Users => BagBeenUsedManager.Instance;

    /// <summary>
    /// Hp above TotalHp is logged as a mismatch with the server but still counts as full.
    /// </summary>
    public bool GetFullHp()
    {
        if (Hp > TotalHp)
            DebugHelp.LogError(
                "Server Client Hp is Error ShipID:{0} Hp:{1} TotalHp:{2}",
                ShipId,
                Hp,
                TotalHp
            );
        return Hp >= TotalHp;
    }

    /// <summary>Whether she is sunk.</summary>
    public bool IsDamage() => Hp < 1;

    /// <summary>Whether nothing on her can attack; scout planes can't.</summary>
    public bool IsNotWeapon() =>
        mainGunIdList.Count == 0
        && secondaryGunList.Count == 0
        && torpeodList.Count == 0
        && planeList.TrueForAll(id =>
            ConfigPlaneService.Instance.GetPlaneInfo(Bag.GetPlaneType(id))
                is null
                    or { PlaneType: PlaneType.Scout }
        );

    public bool IsNotSailor() => GetSailorCount() == 0;

    /// <summary>
    /// Empty places hold 0 and are left out: 0, 0, 42, 0 counts as one.
    /// </summary>
    public int GetSailorCount() => sailorList.Count(id => id != 0);

    /// <summary>
    /// An entry without a row in the gun config isn't counted.
    /// </summary>
    public int GetTorpedoNum() =>
        torpeodList.Count(id => GetGun(id) is { GunPosition: BagType.GunPosition.Torpedo });

    /// <summary>These fill a list with what the ship has of a kind: types for a ship of another player, ids for others.</summary>
    public void GetTorpedo(ref List<int> list)
    {
        // The caller's list is emptied before the ship's is read, so it must not be null, nor be
        // TorpeodList itself.
        list.Clear();
        list.AddRange(
            torpeodList.Where(id => GetGun(id) is { GunPosition: BagType.GunPosition.Torpedo })
        );
    }

    public void GetSkin(ref List<int> list)
    {
        list.Clear();
        list.Add(SkinData.SkinTypeId);
    }

    public void GetEquip(ref List<int> list)
    {
        // Equipment of the torpedo type is left out, and so is any without a config row. As above,
        // the list passed in must not be the ship's own.
        list.Clear();
        list.AddRange(
            equipList.Where(id =>
                ConfigEquipService.Instance.GetEquipInfo(Bag.GetEquipType(id))
                    is { EquipType: not BagType.EquipType.Torpedo }
            )
        );
    }

    public bool IsUseSkin(int skinType) => skinType == SkinData.SkinTypeId;

    public List<int> GetMainGunQualityList() => GetGunQuailtyList(MainGunList);

    public List<int> GetSecondaryGunQualityList() => GetGunQuailtyList(SecondaryGunListData);

    public List<int> GetTorpedoQualityList() => GetGunQuailtyList(TorpeodListData);

    /// <summary>
    /// One quality for each gun, in the same order. The gun object carries its type, so the bag
    /// isn't asked.
    /// </summary>
    public List<int> GetGunQuailtyList(List<ShipGunItemData> gunList) =>
        gunList.ConvertAll(gun => ConfigGunService.Instance.GetQuality(gun.Type));

    public List<int> GetPlaneQuaityList() =>
        planeList.ConvertAll(id => ConfigPlaneService.Instance.GetQuality(Bag.GetPlaneType(id)));

    public List<int> GetEquipQuaityList() =>
        equipList.ConvertAll(id => ConfigEquipService.Instance.GetQuality(Bag.GetEquipType(id)));

    /// <summary>
    /// OfType drops the places for which the store finds no sailor, so the result can be shorter
    /// than sailorList and an index in it isn't a place.
    /// </summary>
    public List<int> GetSailorQuaityList() =>
        [
            .. sailorList
                .Select(DataPool.Instance.sailorDataMgr.GetSailorItemData)
                .OfType<Crew.SailorItemData>()
                .Select(sailor => sailor.SailorQuality),
        ];

    /// <summary>These add a free thing to the record alone; who uses it is noted when the server sends the ship.</summary>
    public void AddMainGun(int id, int post)
    {
        // A gun that any ship uses, this one included, is refused without a word.
        if (Users.IsGunBeenUsed(id) != 0)
            return;
        // Only the object list gets the gun; mainGunIdList follows when InitMainGunList reads the
        // next message.
        MainGunList.Add(new ShipGunItemData { GunId = id, Position = post });
        ShipWorth.Instance.Forget();
    }

    public void AddSecondaryGun(int id) => Add(secondaryGunList, AssembleDataType.SecondGun, id);

    public void AddTurbine(int id) => Add(turbineList, AssembleDataType.Turbine, id);

    public void AddEquip(int id) => Add(equipList, AssembleDataType.Equip, id);

    public void AddPlane(int id) => Add(planeList, AssembleDataType.Plane, id);

    public void AddSailor(int id) => Add(sailorList, AssembleDataType.Sailor, id);

    /// <summary>These take a thing out of the record and free it, also when it wasn't there. Main guns only become free.</summary>
    public void ClearMainGun(int id)
    {
        // Both lists are asked, since a gun from AddMainGun is in the first alone. The gun stays
        // in them until a message replaces them.
        if (MainGunList.Exists(gun => gun.GunId == id) || mainGunIdList.Contains(id))
            Users.ClearGunBeenUsedData(id);
    }

    public void ClearSecondaryGun(int id) =>
        Clear(secondaryGunList, AssembleDataType.SecondGun, id);

    public void ClearTurbine(int id) => Clear(turbineList, AssembleDataType.Turbine, id);

    public void ClearEquip(int id) => Clear(equipList, AssembleDataType.Equip, id);

    public void ClearTorpeoList(int id) => Clear(torpeodList, AssembleDataType.Torpeo, id);

    public void ClearPlane(int id) => Clear(planeList, AssembleDataType.Plane, id);

    /// <summary>His place stays, so that the others keep theirs.</summary>
    public void ClearSailor(int id)
    {
        // With 42, 0, 57, 0 aboard, clearing 42 leaves 0, 0, 57, 0, where removing it would move
        // 57 up a place.
        if (id != 0 && sailorList.IndexOf(id) is >= 0 and var place)
            sailorList[place] = 0;
        FittingRecord.Sailors.Release(id);
        ShipWorth.Instance.Forget();
    }

    /// <summary>
    /// A viewed ship's torpedo entries are types already; those of others are ids that the bag must
    /// translate first. Null when there is no such row.
    /// </summary>
    private ConfigItemGun? GetGun(int id) =>
        ConfigGunService.Instance.GetGunInfo(IsView ? id : Bag.GetGunType(id));

    private static void Add(List<int> fitted, AssembleDataType kind, int id)
    {
        // Nothing is added, and ShipWorth keeps what it has, when the record names a user.
        if (FittingRecord.Of(kind).UserOf(id) != 0)
            return;
        fitted.Add(id);
        ShipWorth.Instance.Forget();
    }

    private static void Clear(List<int> fitted, AssembleDataType kind, int id)
    {
        // Takes out the first match and closes the gap, so this suits only lists in which the
        // place has no meaning; sailors go through ClearSailor.
        fitted.Remove(id);
        // The release doesn't ask who the user is, whereas DelClear frees only what is still this
        // ship's.
        FittingRecord.Of(kind).Release(id);
        ShipWorth.Instance.Forget();
    }
}
