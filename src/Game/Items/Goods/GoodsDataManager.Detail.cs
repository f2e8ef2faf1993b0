using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <content>Tells more of goods that the player taps.</content>
public sealed partial class GoodsDataManager
{
    /// <summary>Opens a window for ships, arms, paints and people; all else explains itself in a bubble beside what was tapped.</summary>
    /// <param name="parentTransform">What was tapped; null for none.</param>
    /// <param name="isShowPreview">Whether chests and packages may show what can be in them.</param>
    /// <returns>The window, if one has opened.</returns>
    public SceneObject? DisplayGoodDetail(
        GoodsItemBase goodsItemBase,
        SceneObject? parentTransform,
        bool isShowPreview
    )
    {
        if (GetDetails(goodsItemBase) is { } show)
        {
            var window = UICommonDataWindow.Open();
            if (window != null)
                show(window);
            return window?.Object;
        }
        if (ShowPerson(goodsItemBase))
            return null;
        var (name, text) = (goodsItemBase.GoodsName, goodsItemBase.GoodsEffectDes);
        if (parentTransform != null)
            UIResInfoCell.Explain(parentTransform, name, text);
        else
            UITipUtil.Show(text == "" ? name : $"{name}: {text}");
        return null;
    }

    /// <summary>As he comes: at the first level, with one star.</summary>
    private static bool ShowPerson(GoodsItemBase goods)
    {
        var record = new JsonData
        {
            ["type"] = goods.GoodsItemsTypeId,
            ["lv"] = 1,
            ["star"] = 1,
        };
        switch (goods)
        {
            case CaptainGoodItem:
                var captain = new CaptainItemData();
                captain.Init(record);
                UICommandPostDataCtrl
                    .OpenCaptain()
                    ?.SetCaptainDataNew(captain, true, false, null, null);
                return true;
            case SaliorGoodItem:
                var sailor = new SailorItemData();
                sailor.Init(record);
                UICommandPostDataCtrl.OpenSailor()?.SetSailorDataNew(sailor, null, null);
                return true;
            default:
                return false;
        }
    }

    private static Action<UICommonDataWindow>? GetDetails(GoodsItemBase goods)
    {
        var id = goods.GoodsItemsTypeId;
        return goods switch
        {
            ShipGoodItem when ConfigShipService.Instance.GetShipInfo(id) is { } row => window =>
                window.ShowShip(row),
            PlaneGoodItem when ConfigPlaneService.Instance.GetPlaneInfo(id) is { } row => window =>
                window.ShowPlane(row),
            GunGoodItem when ConfigGunService.Instance.GetGunInfo(id) is { } row => window =>
                window.ShowGun(row),
            EquipGoodItem when ConfigEquipService.Instance.GetEquipInfo(id) is { } row => window =>
                window.ShowEquip(row),
            ShipSkinGoodItem when ConfigShipSkinService.Instance.GetShipSkin(id) is { } row =>
                window => window.ShowSkin(row),
            _ => null,
        };
    }
}
