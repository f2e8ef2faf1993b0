/*
 * Hosts one shop page under a title bar, both chosen by a pair of numbers: the shop and the kind
 * of goods. Open pushes the window and stores the pair; OnStarted then sets the title and lets
 * MakePage load the page that fits. MakePage is static and takes any parent, so a page can also be
 * put elsewhere. Only the building page gets more from the window, namely the three values that
 * the opener has set on it.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Sells one kind of goods for diamonds, on a page of its own.</summary>
public sealed class UIShopBuyWindow : UIWindow
{
    public UIShopBuyTopControl? topPanel;

    /// <summary>Where the page goes.</summary>
    public SceneObject? buyDataPanel;

    /// <summary>The goods, see <see cref="BuyShopType"/>; set before the first frame, as the shop is.</summary>
    [Derived]
    public int NowTypeId { get; set; }

    [Derived]
    public int NowBuyShopType { get; set; }

    /// <summary>For <see cref="UIShopBuyBuildingWindow"/>, which tells what they mean.</summary>
    [Derived]
    public int NowBuildType { get; set; }

    /// <summary>
    /// Copied to the building page once, in OnStarted; a value set later does not reach the page.
    /// </summary>
    [Derived]
    public Action<int>? OnConfirmBuildBuyEvent { get; set; }

    [Derived]
    public List<int>? ListAllowBuildIdUnionWorldStrong { get; set; }

    /// <summary>
    /// Stores the pair after the push and counts on OnStarted running later. Null means that no
    /// such window came up, so callers use the result with a null check.
    /// </summary>
    public static UIShopBuyWindow? Open(int shop, int goods)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UISHOP, "UIShopBuy")
            ?.Get<UIShopBuyWindow>();
        window?.NowBuyShopType = shop;
        window?.NowTypeId = goods;
        return window;
    }

    /// <summary>Makes the page of a kind of goods; null where there is none.</summary>
    public static SceneObject? MakePage(int shop, int goods, SceneObject parent)
    {
        // The guild shop has a single page, whatever the goods. The range covers every card type
        // numbered from Gold to Aluminum, both included, so it depends on the order of those
        // constants.
        var name = (shop, goods) switch
        {
            (BuyShopType.UnionShop, _) => "UIShopBuyUnionShop",
            (BuyShopType.Carda, >= CardType.Gold and <= CardType.Aluminum) => "UIShopBuyRes",
            (BuyShopType.Carda, CardType.Protect or CardType.DockCost) => "UIShopBuyRoleBuff",
            (BuyShopType.Normal, BuyType.BuyShipStorage) => "UIShopBuyDockSpace",
            (BuyShopType.Normal, BuyType.WarehouseBuy) => "UIShopBuySpace",
            (BuyShopType.Normal, BuyType.BuyProtect) => "UIShopBuyProtect",
            (BuyShopType.Normal, BuyType.BuyBuilding) => "UIShopBuyBuilding",
            (BuyShopType.Normal, BuyType.BuyShipSkin) => "UIShopBuySkin",
            (BuyShopType.Normal, BuyType.BuyMonthCard) => "UIShopBuyMonthCard",
            _ => null,
        };
        var page =
            name == null
                ? null
                : AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UISHOP, name);
        // The page needs the shop to find its prices: GetBuyDiamondCost reads the card table for
        // Carda and the space table for all else.
        page?.Get<UIShopBuyWindowBase>()?.NowBuyShopType = shop;
        page?.Get<UIShopBuyCardWindow>()?.NowType = goods;
        page?.SetParent(parent, keepWorld: false);
        return page;
    }

    public override bool IsHideMainCamera() => true;

    protected override void OnStarted()
    {
        base.OnStarted();
        topPanel!.ShowTitle(NowBuyShopType, NowTypeId);
        // MakePage has already loaded and attached the page when this test runs, so the early
        // return only skips the values that other pages have no use for.
        if (
            MakePage(NowBuyShopType, NowTypeId, buyDataPanel!)?.Get<UIShopBuyBuildingWindow>()
            is not { } buildings
        )
            return;
        buildings.NowBuildType = NowBuildType;
        buildings.OnConfirmBuildEvent = OnConfirmBuildBuyEvent;
        buildings.ListAllowBuildIdUnionWorldStrong = ListAllowBuildIdUnionWorldStrong;
    }
}

/// <summary>
/// Title bar of the shop window, which shows the player's money that the present shop takes.
/// </summary>
public sealed class UIShopBuyTopControl : UITopPanelTempBase
{
    /// <summary>
    /// Stays 0 until ShowTitle runs, and Counters would then answer with the five ordinary
    /// resources even for the guild shop.
    /// </summary>
    private int shop;

    protected override int[] Counters =>
        shop == BuyShopType.UnionShop
            ? [RES_TYPE.UNION_MONEY]
            : [RES_TYPE.DIAMOND, RES_TYPE.GOLD, RES_TYPE.OIL, RES_TYPE.STEEL, RES_TYPE.ALUMINUM];

    /// <summary>To be called before its first frame, since each shop has its money.</summary>
    public void ShowTitle(int shop, int goods)
    {
        this.shop = shop;
        // The Carda arms come before those that ignore the shop, so a card type is never compared
        // with a BuyType that happens to have the same number. Goods that no arm names get the
        // title of the month card.
        TitleName = Localization.Instance.GetString(
            (shop, goods) switch
            {
                (BuyShopType.UnionShop, _) => Language.UNION_INFOR_BTN_STORE,
                (BuyShopType.Carda, CardType.Protect) => Language.STORE_TYPE_DEFEND_TITLE,
                (BuyShopType.Carda, CardType.DockCost) => Language.STORE_TYPE_BUFF_TITLE,
                (BuyShopType.Carda, _) => Language.STORE_TYPE_RES_TITLE,
                (_, BuyType.BuyProtect) => Language.STORE_TYPE_DEFEND_TITLE,
                (_, BuyType.BuyBuilding) => Language.STORE_TYPE_BUILD_TITLE,
                (_, BuyType.BuyShipStorage) => Language.DOCK,
                (_, BuyType.WarehouseBuy) => Language.BUY_SPACE,
                (_, BuyType.BuyShipSkin) => Language.SHIP_SKIN_STORE_TITLE,
                _ => Language.SHOP_MONTHCARD,
            }
        );
    }
}
