/*
 * Decides how tapped goods explain themselves, trying four ways in a fixed order and stopping at
 * the first that applies. DisplayGoodDetail first asks IsShowPreview, if previews are allowed,
 * then GetDetails for a panel filler, then ShowPerson for captains and sailors, and falls back to
 * a bubble or tip with name and description. IsShowPreview and ShowPerson open their windows
 * themselves and report true when done, while GetDetails opens nothing and only returns the action
 * to run on the panel.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <content>Tells more of goods that the player taps.</content>
public sealed partial class GoodsDataManager
{
    /// <summary>The level shown by the last detail view.</summary>
    public int goodlevel { get; private set; } = 1;

    /// <summary>
    /// Opens a preview for what has one, a window for ships, arms and people; all else explains itself in a bubble beside
    /// what was tapped.
    /// </summary>
    /// <param name="parentTransform">What was tapped; null for none.</param>
    /// <param name="isShowPreview">Whether previews may open.</param>
    /// <returns>The panel, if one has opened.</returns>
    public SceneObject? DisplayGoodDetail(
        GoodsItemBase goodsItemBase,
        SceneObject? parentTransform,
        bool isShowPreview
    )
    {
        // Null here means that a preview took over, not that nothing was shown. Callers can't tell
        // the two apart by the result.
        if (isShowPreview && IsShowPreview(goodsItemBase))
            return null;
        if (GetDetails(goodsItemBase) is { } show)
        {
            // Kinds without a level hold 0, which becomes 1; level 7 stays 7. The value is stored
            // before the panel opens and remains even if opening fails. Previews, people and
            // bubbles leave it as it was.
            goodlevel = Math.Max(goodsItemBase.GoodsLevel, 1);
            if (UICommandPostDataCtrl.Open() is not { } panel)
                return null;
            // The panel is filled first; the gun id and the buttons are cleared afterwards, so
            // nothing that filling sets for them remains.
            show(panel);
            // It isn't in the player's bag, so there is nothing to lock.
            panel.SetGunId(0);
            panel.SetButton(null, []);
            return panel.Object;
        }
        if (ShowPerson(goodsItemBase))
            return null;
        // Also reached by ships, arms and skins whose row is missing, since GetDetails gives null
        // for them.
        var (name, text) = (goodsItemBase.GoodsName, goodsItemBase.GoodsEffectDes);
        if (parentTransform != null)
            UIResInfoCell.Explain(parentTransform, name, text);
        else
            UITipUtil.Show(text == "" ? name : $"{name}: {text}");
        return null;
    }

    /// <summary>
    /// Despite its name this opens the preview as well as answering; true tells the caller to stop,
    /// so call it once for each tap.
    /// </summary>
    private static bool IsShowPreview(GoodsItemBase goods)
    {
        var (previews, id) = (PreviewManager.Instance, goods.GoodsItemsTypeId);
        // Asked by reward kind before the switch, so a true here skips the cases below.
        if (previews.IsShowItemPreview(goods.iRewardType))
            return true;
        switch (goods.iRewardType)
        {
            case RewardType.BuffBuild:
                var ornament = ConfigManager.GetInstance().OrnamentBuild().GetItem(id);
                Show(
                    AssetFamilyName.ATLAS_SHOPBUILD,
                    UICreateBuildingWindow.GetBuffDesc(ornament?.Buff)
                );
                return true;
            // With previews allowed, skins end here, so their panel in GetDetails serves only
            // calls with isShowPreview false. A missing row still previews, with an empty effect
            // text.
            case RewardType.SHIPSKIN:
                var paint = ConfigShipSkinService.Instance.GetShipSkin(id);
                Show(
                    AssetFamilyName.ATLAS_SHIP,
                    paint == null ? "" : UIShipDispositionSkinWindow.Describe(paint)
                );
                return true;
            // Chests and gift packages may decline; on false the goods go on to the other ways and
            // usually end as a bubble.
            case RewardType.CHEST:
                return previews.IsShowChestRewardPreview(id);
            case RewardType.GiftPackage:
                return previews.IsShowGiftRewardPreview(id);
            default:
                return false;
        }

        // Shared by ornaments and skins, which differ only in atlas and effect text. The name
        // stands on the first line, the effect on the second.
        void Show(string family, string effect) =>
            previews.ShowPreviewInfo(
                Localization.Instance.GetString(Language.SHIP_SKIN_POP_BTN_REVIEW),
                family,
                goods.GoodsIconName,
                goods.GoodsQuality,
                $"{goods.GoodsName}\n{effect}"
            );
    }

    /// <summary>As he comes: at the first level, with one star.</summary>
    private static bool ShowPerson(GoodsItemBase goods)
    {
        // Init reads a server-style record, so one is built with the type alone taken from the
        // goods. A captain with GoodsLevel 5 is still shown at level 1.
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
                // True even if the window didn't open, so no bubble follows for a captain; the
                // same holds for sailors.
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

    /// <summary>
    /// The row is looked up while matching and kept by the returned action, so a panel is opened
    /// only when there is something to fill it with. Null stands for both a missing row and a kind
    /// without a panel.
    /// </summary>
    private static Action<UICommandPostEquipShipInfoNew>? GetDetails(GoodsItemBase goods)
    {
        var id = goods.GoodsItemsTypeId;
        return goods switch
        {
            ShipGoodItem when ConfigShipService.Instance.GetShipInfo(id) is { } row => panel =>
                panel.ShowNewShip(row),
            PlaneGoodItem when ConfigPlaneService.Instance.GetPlaneInfo(id) is { } row => panel =>
                panel.ShowPlane(row),
            GunGoodItem when ConfigGunService.Instance.GetGunInfo(id) is { } row => panel =>
                panel.ShowGun(row),
            EquipGoodItem when ConfigEquipService.Instance.GetEquipInfo(id) is { } row => panel =>
                panel.ShowEquip(row),
            ShipSkinGoodItem when ConfigShipSkinService.Instance.GetShipSkin(id) is { } row =>
                panel => panel.ShowSkin(row),
            _ => null,
        };
    }
}
