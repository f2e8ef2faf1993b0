/*
 * Answers which owned pieces can still be fitted, as ids, as items or as entries for display. For
 * equipment and guns, the private Unfitted, Unused and Guns do the common filtering and drop items
 * without a config row. Unfitted asks the record of users, the other two ask the flag on the item,
 * so right after a fitting two lists can disagree about the same piece. Methods that are given a
 * list replace its content through Fill; the others return a new one.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Items;

/// <content>
/// What is free to be fitted, always of the player's own things. Some lists go by the server's flag, others by the
/// record of users, which also knows what was fitted a moment ago.
/// </content>
public sealed partial class BagDataManager
{
    private static BagBeenUsedManager Users => BagBeenUsedManager.Instance;

    public List<int> GetEquipIdList(int equip_type) =>
        [.. GetEquipItemList(equip_type).Select(item => item.EquipId)];

    public List<BagEquipsItemData> GetEquipItemList(int equip_type) =>
        [.. Unfitted(row => row.EquipType == equip_type)];

    public List<int> GetRidOfTurbineOfEquipList() =>
        [.. GetFilterTurbineOfAllEquip().Select(item => item.EquipId)];

    public List<BagEquipsItemData> GetFilterTurbineOfAllEquip() =>
        [.. Unfitted(row => row.EquipType != BagType.EquipType.Turbine)];

    /// <param name="equip_type">0 for all.</param>
    public void GetEquipList(List<BagEquipData> list, int equip_type) =>
        Fill(
            list,
            Unused(row => equip_type == 0 || row.EquipType == equip_type)
                .Select(item => BagEquipData.Of(item, item.EquipData!.Load))
        );

    /// <summary>
    /// Leaves out torpedoes and sets Load to 0 in each copy; the overload with equip_type is the
    /// one that carries the row's load.
    /// </summary>
    public void GetEquipList(List<BagEquipData> list) =>
        Fill(
            list,
            Unused(row => row.EquipType != BagType.EquipType.Torpedo)
                .Select(item => BagEquipData.Of(item, 0))
        );

    /// <summary>
    /// Both conditions must hold, so asking for Torpedo gives an empty list.
    /// </summary>
    public void GetEquipListByType(List<BagEquipData> list, int equip_type) =>
        Fill(
            list,
            Unused(row => row.EquipType != BagType.EquipType.Torpedo && row.EquipType == equip_type)
                .Select(item => BagEquipData.Of(item, 0))
        );

    /// <summary>
    /// AttackType 0 suits any wish: a wanted 2 gives the guns with 0 and those with 2, a wanted 0
    /// just those with 0.
    /// </summary>
    public List<int> GetListGunById(int iGunTypeWanted) =>
        [
            .. Guns(row => row.AttackType == 0 || row.AttackType == iGunTypeWanted)
                .Select(item => item.GunId),
        ];

    /// <summary>With those that fit main and secondary places, as in the three that follow.</summary>
    public List<int> GetGunIdList(int gun_pos) =>
        [.. GetGunItemListEx(gun_pos).Select(item => item.GunId)];

    public List<int> GetGunIdListEx(int gun_pos) => GetGunIdList(gun_pos);

    /// <summary>
    /// CommonGun comes along whatever is asked for: MainGun gives the guns of MainGun and
    /// CommonGun, but not those of SecondGun.
    /// </summary>
    public List<BagGunItemData> GetGunItemListEx(int gun_pos) =>
        [
            .. Guns(row =>
                row.GunPosition == gun_pos || row.GunPosition == BagType.GunPosition.CommonGun
            ),
        ];

    /// <summary>
    /// The caller's list receives the bag's own items, so a change to one of them is a change in
    /// the bag.
    /// </summary>
    public void GetGunItemList(List<BagGunItemData> list, int gun_pos) =>
        Fill(list, GetGunItemListEx(gun_pos));

    /// <summary>Without those that fit main and secondary places.</summary>
    public void GetGunList(List<BagAllItemData> list, int gun_pos) =>
        Fill(list, Guns(row => row.GunPosition == gun_pos).Select(AsGun));

    public void GetMainGunList(List<BagAllItemData> list) =>
        Fill(list, GetGunItemListEx(BagType.GunPosition.MainGun).Select(AsGun));

    public void GetSecondaryGun(List<BagAllItemData> list) =>
        Fill(list, GetGunItemListEx(BagType.GunPosition.SecondGun).Select(AsGun));

    /// <param name="gun_pos">0 for all that a fort can have.</param>
    public void GetFortGunList(List<BagAllItemData> list, int gun_pos) =>
        Fill(
            list,
            Guns(row =>
                    row.GunPosition != BagType.GunPosition.Torpedo
                    && (gun_pos == 0 || row.GunPosition == gun_pos)
                )
                .Select(AsGun)
        );

    /// <summary>
    /// Passes each item through BagGunItemData.Copy, where GetGunItemList hands out the bag's items
    /// themselves.
    /// </summary>
    public void GetTorpedoList(List<BagGunItemData> list) =>
        Fill(
            list,
            Guns(row => row.GunPosition == BagType.GunPosition.Torpedo).Select(BagGunItemData.Copy)
        );

    /// <summary>
    /// Goes by the record of users and keeps planes without a config row, while GetPlaneList goes
    /// by the flag on the item and drops them.
    /// </summary>
    public List<BagPlaneItemData> GetPlaneItemList() =>
        [.. ListPlaneItem.Where(item => Users.IsPlaneBeenUsed(item.PlaneId) == 0)];

    public List<int> GetPlaneIdList() => [.. GetPlaneItemList().Select(item => item.PlaneId)];

    /// <param name="iPlaneType">0 for all.</param>
    public void GetPlaneList(List<BagAllItemData> list, int iPlaneType) =>
        Fill(
            list,
            ListPlaneItem
                .Where(item =>
                    !item.IsUse
                    && item.PlaneData is { } row
                    && (iPlaneType == 0 || row.PlaneType == iPlaneType)
                )
                .Select(item => BagAllItemData.Of(item, BagType.Type.Plane))
        );

    /// <summary>The owned paints that a type of ship can wear, also those that another ship wears.</summary>
    public void GetSkinList(List<BagAllItemData> list, int shipType)
    {
        // A ship type without a row fits no paint, so the list ends up empty. The row names types
        // of paints, hence the comparison with TypeId and not with SkinId.
        var fitting = ConfigShipService.Instance.GetShipInfo(shipType)?.ShipSkin.Elements() ?? [];
        Fill(
            list,
            Skins
                .Where(skin => fitting.Any(type => type.ToInt32() == skin.TypeId))
                .Select(skin => BagAllItemData.Of(skin, BagType.Type.ShipSkin))
        );
    }

    /// <summary>
    /// Runs lazily, when the caller collects the result, and so sees the record of users as it
    /// stands then.
    /// </summary>
    private IEnumerable<BagEquipsItemData> Unfitted(Func<ConfigItemEquip, bool> isWanted) =>
        ListEquipsItem.Where(item =>
            Users.IsEquipBeenUsed(item.EquipId) == 0 && item.EquipData is { } row && isWanted(row)
        );

    /// <summary>
    /// Reads the flag on the item; a fitting that is entered only in the record of users goes
    /// unnoticed here.
    /// </summary>
    private IEnumerable<BagEquipsItemData> Unused(Func<ConfigItemEquip, bool> isWanted) =>
        ListEquipsItem.Where(item => !item.IsUsed && item.EquipData is { } row && isWanted(row));

    /// <summary>
    /// ListGunsItem holds the torpedoes too, so a filter that doesn't look at GunPosition lets them
    /// through.
    /// </summary>
    private IEnumerable<BagGunItemData> Guns(Func<ConfigItemGun, bool> isWanted) =>
        ListGunsItem.Where(item => !item.IsUsed && item.gunData is { } row && isWanted(row));

    /// <summary>
    /// Gun and Torpedo lead to the same table, so the fixed kind finds the row of either.
    /// </summary>
    private static BagAllItemData AsGun(BagGunItemData item) =>
        BagAllItemData.Of(item, BagType.Type.Gun);

    /// <summary>
    /// The list is emptied before items is read, so items must not draw lazily on that same list:
    /// it would find nothing left.
    /// </summary>
    private static void Fill<T>(List<T> list, IEnumerable<T> items)
    {
        list.Clear();
        list.AddRange(items);
    }
}
