using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <content>Tells more of goods that the player taps.</content>
public sealed partial class GoodsDataManager
{
    /// <summary>Opens a window for ships, arms and paints; all else explains itself in a bubble beside what was tapped.</summary>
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
        var (name, text) = (goodsItemBase.GoodsName, goodsItemBase.GoodsEffectDes);
        if (parentTransform != null)
            UIResInfoCell.Explain(parentTransform, name, text);
        else
            UITipUtil.Show(text == "" ? name : $"{name}: {text}");
        return null;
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
