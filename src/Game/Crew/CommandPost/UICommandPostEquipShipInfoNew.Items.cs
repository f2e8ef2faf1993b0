using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <content>Each kind of thing, the ship that carries it, and its lock.</content>
public sealed partial class UICommandPostEquipShipInfoNew
{
    /// <param name="data">The player's own ship, whose load is shown; null for the type alone.</param>
    public void ShowShip(ConfigItemShip configData, ShipItemData? data)
    {
        Show(ItemDetails.Of(configData));
        if (data != null)
            SetWeightText(ShipDataInfoManager.Instance.GetNowShipLoad(data));
    }

    /// <summary>A ship as she comes: what sets her class apart, without the player's research.</summary>
    public void ShowNewShip(ConfigItemShip row)
    {
        Show(ItemDetails.Of(row) with { Rows = [] });
        var ship = new ShipItemData();
        ship.SetAtrre(row.Id);
        foreach (var (ability, each) in ship.Attributes)
            AddAttr(
                ConfigAbilityInForService.Instance.GetNameById(ability),
                Spelling.Fill("{0}", each.AddAtrributeValue),
                ability
            );
    }

    public void ShowGun(ConfigItemGun configData, bool isShowSynthesis = false)
    {
        Show(ItemDetails.Of(configData));
        ShowGunTip();
    }

    public void ShowPlane(ConfigItemPlane configData, bool isShowSynthesis = false) =>
        Show(ItemDetails.Of(configData));

    public void ShowEquip(ConfigItemEquip configData, bool isShowSynthesis = false) =>
        Show(ItemDetails.Of(configData));

    public void ShowSkin(ConfigItemShipSkin configData) => Show(ItemDetails.Of(configData));

    /// <summary>Shows how far the thing is modified, and who carries it; a building that does has no name here.</summary>
    public void ShowInShipOrBuild(int shipId, int BuildId, int mkLevel, bool isShow)
    {
        Image_Mk.SetActive(mkLevel != 0);
        Text_Mk.Text = mkLevel.ToString(CultureInfo.InvariantCulture);
        if (isShow && BuildId == 0)
            ShowCarrier(shipId);
        else
            ShipInfoObj.SetActive(false);
    }

    /// <summary>These name the thing in the player's bag; what has no id there can't be locked.</summary>
    public void SetEquipId(int id) => SetId(ref equipId, id);

    public void SetGunId(int id) => SetId(ref gunId, id);

    public void SetPlaneId(int id) => SetId(ref planeId, id);

    public void SetIsLock(bool isLock)
    {
        IsLock = isLock;
        Image_Lock.SetActive(isLock);
        Image_UnLock.SetActive(!isLock);
    }

    /// <summary>Asks the server to turn the lock; the marks follow with the bag.</summary>
    public void OnButtonLock()
    {
        var status = IsLock ? 0 : 1;
        if (equipId != 0)
            new BagRequest().EquipLock(equipId, status);
        if (gunId != 0)
            new BagRequest().GunLock(gunId, status);
        if (planeId != 0)
            new BagRequest().PlaneLock(planeId, status);
    }

    /// <summary>Draws the thing anew as it is in the bag by now.</summary>
    public void OnBag()
    {
        var bag = DataPool.Instance.bagDataMgr;
        if (bag.GetEquipItemData(equipId) is { } piece)
            Refresh(
                piece,
                ConfigEquipService.Instance.GetAdditionEquipInfo(piece.EquipType, equipId),
                ItemDetails.Of
            );
        if (bag.GetGunItemData(gunId) is { } gun)
        {
            Refresh(
                gun,
                ConfigGunService.Instance.GetAdditionGunInfo(gun.GunType, gunId),
                ItemDetails.Of
            );
            ShowGunTip();
        }
        if (bag.GetPlaneItemData(planeId) is { } plane)
            Refresh(
                plane,
                ConfigPlaneService.Instance.GetAdditionPlaneInfo(plane.PlaneType, planeId),
                ItemDetails.Of
            );
    }

    private void ShowGunTip() => ShowTip(Localization.Instance.GetString(Language.MAIN_GUN_TIP));

    private void SetId(ref int place, int id)
    {
        place = id;
        if (id == 0 || DockSceneParams.Instance.isEnemy)
            Button_Lock.Object.Parent!.SetActive(false);
    }

    private void Refresh<T>(BagItemData item, T? row, Func<T, ItemDetails> describe)
        where T : class
    {
        if (row == null)
            return;
        DestroyAttrInfoTransformChild();
        SetIsLock(item.IsLock);
        Show(describe(row));
        ShowInShipOrBuild(item.InShipId, item.InBuildId, item.Modify_Lv, true);
    }

    private void Show(ItemDetails details)
    {
        SetQuality(details.Quality);
        SetItemName(details.Name, details.Type, details.Level);
        SetIcon(details.Icon);
        SetTangList(details.Tags);
        if (details.Weight is { } weight)
            SetWeightText(weight);
        foreach (var (text, value, ability) in details.Rows)
            AddAttr(Localization.Instance.GetString(text), Spelling.Fill("{0}", value), ability);
        SetFightText($"{details.FightCapacity}");
    }
}
