using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A package that the shop offers for some days. It lies over the home screen without hiding it.</summary>
public sealed class UINewShopGiftWindow : UIWindow, IOverlay
{
    public Label? Title;
    public Label? Tips;
    public Label? Left;
    public Label? Worth;
    public Label? Price;
    public Button? BtnBuy;
    public Button? BtnClose;
    public SceneObject? Rewards;

    private GiftData? gift;

    private static ShopDataManager Offers => DataPool.Instance.shopDataMgr;

    /// <summary>Shows the offer that was announced last or, when none waits, the one that stays longest.</summary>
    public static void Open() =>
        UIManager.Instance.ShowWindow(AssetFamilyName.UISHOP, nameof(UINewShopGiftWindow));

    public override void OnExit()
    {
        Offers.ClearQueue();
        base.OnExit();
    }

    /// <summary>Questions and previews open over it.</summary>
    void IOverlay.OnBack()
    {
        if (UIManager.Instance.GetTopWindowSceneObject()?.SiblingIndex > Object.SiblingIndex)
            UIManager.Instance.PopWindow();
        else
            Close();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnClose.onClickAddListener(Close);
        BtnBuy.onClickAddListener(Buy);
        gift = Offers.DequeueGiftData();
        if (gift == null && Offers.GetLastTImeInfo() is { } offer)
            gift = ShopDataManager.MakeGift(offer.Id, offer.Subid, offer.EndTime);
        if (gift == null)
        {
            Close();
            return;
        }
        Title!.Text = gift.giftType.Name;
        Tips!.Text = gift.giftType.Tips;
        Worth!.Text = Localization.Instance.GetStringFormat(
            Language.SHOP_OFFER_WORTH,
            gift.worth.ToCurrencyFormat()
        );
        Price!.Text = gift.cost.ToCurrencyFormat();
        UITimeCountDownCommon.Count(
            Left!,
            gift.endTime,
            Close,
            Localization.Instance.GetString(Language.SHOP_OFFER_ENDS)
        );
        foreach (var row in gift.giftItemData?.Values ?? Enumerable.Empty<ConfigItemGiftData>())
            Add(GoodsDataManager.Instance.Make(row.Type, row.ItemId, 1, row.Amount));
    }

    private static void Close() =>
        UIManager.Instance.HideWindow(nameof(UINewShopGiftWindow).ToLowerInvariant());

    private void Add(GoodsItemBase goods)
    {
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIITEMPREVIEW,
            nameof(UIPreviewRewardItem)
        );
        if (made?.Get<UIPreviewRewardItem>() is not { } entry)
            return;
        made.SetParent(Rewards, keepWorld: false);
        entry.SetInfo(goods);
        entry.OnClickAction = _ => Tell(goods, made);
    }

    /// <summary>Ships are shown in the dock, as they come.</summary>
    private void Tell(GoodsItemBase goods, SceneObject entry)
    {
        if (goods.GoodsType != RewardType.SHIP)
        {
            GoodsDataManager.Instance.DisplayGoodDetail(goods, entry, true);
            return;
        }
        DockSceneParams.Instance.InitShopSkinPreviewData(gift!);
        Close();
        WayBack.Go(AssetFamilyName.SCENE_DOCK, WayBack.Here());
    }

    private void Buy() =>
        new RoleShopRequest
        {
            OnSuccess = _ =>
            {
                Offers.GetShopListSaveShopTimeInfo();
                Close();
            },
        }.BuyCard(gift!.giftid);
}
