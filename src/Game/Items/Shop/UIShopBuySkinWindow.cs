/*
 * Lists the paints for ships and sells them by way of a preview. InitData makes a cell for each
 * paint, and a tap on it opens UISkinInfoWindow, whose confirmation comes back to OnBuyClick in
 * the same cell. OnBag runs Init on the cells that exist, so a paint's owner mark changes without
 * the list being built anew.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>All paints for ships, the strongest first.</summary>
public sealed class UIShopBuySkinWindow : UIShopBuyWindowBase
{
    public override void InitData()
    {
        // Pairs compare by their first part, and quality only settles ties: (50, 2) comes before
        // (50, 1), and both before (40, 5).
        var paints = ConfigManager
            .GetInstance()
            .ShipSkin()
            .GetItems()
            .OrderByDescending(row => (row.FightCapacity, row.Quality));
        foreach (var row in paints)
        {
            var cell = GetBuyCell<UIShopBuySkinCell>();
            // Init finds its row by SkinId, so the id has to be there first.
            cell.SkinId = row.Id;
            cell.Init();
        }
    }

    /// <summary>A paint that was bought shows as the player's own.</summary>
    public void OnBag()
    {
        // The order depends on strength and quality, not on ownership, so the cells can stay where
        // they are.
        foreach (var cell in scroll!.Object.GetAllInChildren<UIShopBuySkinCell>())
            cell.Init();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
    }
}

/// <summary>A paint in the shop. A tap shows it in full, and there it can be bought.</summary>
public sealed class UIShopBuySkinCell : Component
{
    public Button? btnBuy;
    public Button? btnSkilInfo;
    public Label? skinName;
    public Label? ships;
    public Label? powerValue;
    public Label? costValue;
    public Image? skinIcon;

    /// <summary>Shown in place of the price once the player has it.</summary>
    public SceneObject? owned;

    private UISkinInfoWindow? info;

    [Derived]
    public int SkinId { get; set; }

    /// <summary>
    /// Looked up on each read and null for an unknown id, so methods take it once into a local and
    /// leave if it is missing.
    /// </summary>
    private ConfigItemShipSkin? Row => ConfigShipSkinService.Instance.GetShipSkin(SkinId);

    public void Init()
    {
        if (Row is not { } row)
            return;
        var isOwned = DataPool.Instance.bagDataMgr.IsHaveSkin(SkinId);
        skinName!.Text = row.Name;
        ships!.Text = ConfigShipSkinService.TellShips(row);
        skinIcon.SetSprite(AssetFamilyName.ATLAS_SHIPSKIN, row.Icon);
        powerValue!.SetValue(row.FightCapacity);
        costValue!.Text = row.DiamondCost.ToCurrencyFormat();
        Object
            .Get<Image>()
            .SetSprite(UIQualityIconManage.Instance.GetUnionStoreQuality(row.Quality));
        // An owned paint loses its buy button, but btnSkilInfo still opens the preview.
        btnBuy!.Object.SetActive(!isOwned);
        owned!.SetActive(isOwned);
    }

    public void OnToSkinInfoClick()
    {
        // Kept in a field so that OnBuyClick can close this window after the purchase. If it could
        // not be opened, info is null and the assignments below are skipped.
        info = UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, "UISkinInfo", false)
            ?.Get<UISkinInfoWindow>();
        info?.iOpenType = UISkinInfoWindow.OpenType.Shop;
        info?.SkinId = SkinId;
        info?.OnConfirmEvent = _ => OnBuyClick();
        SoundManager.PlaySoundEffect(Object, default, "Buyitem", 1, 1, false);
    }

    public void OnBuyClick()
    {
        // A full warehouse ends it here, before the purchase is begun.
        if (Row is not { } row || UICommonManager.Instance.IsWarehouseCapacityOut())
            return;
        UIShipDispositionSkinWindow.Buy(
            row,
            0,
            () =>
            {
                UITipUtil.Show(
                    Localization.Instance.GetStringFormat(Language.STORE_MESSAGE_BUY_OK, row.Name)
                );
                // Runs only once the purchase is done, when the player may have moved on, so the
                // preview is closed only if it is still on top.
                UIManager.Instance.PopWindowIfTop(info?.Object);
            }
        );
    }

    protected override void OnStarted()
    {
        // Both buttons lead to the preview, so a purchase is confirmed there and not by the first
        // tap.
        btnBuy.onClickAddListener(OnToSkinInfoClick);
        btnSkilInfo.onClickAddListener(OnToSkinInfoClick);
    }
}
