/*
 * Shows rewards, the shops and the previews of single goods. The reward samples open one window of
 * their own and press a button in it by name. The shop samples first fill the player's data
 * through StockShop or StockGuildShop and then open the window, which expects to find it there.
 * The previews pick a row from the configuration tables and pass its kind and id on.
 */
using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal static partial class WindowSamples
{
    /// <param name="choice">The name of a button that is pressed at once.</param>
    private static void Goods(string choice) =>
        UIManager.Instance.PushWindow("uigallery", "Goods")?.Get<GoodsWindow>()?.Try(choice);

    private static void UIShortRewardWindows() => Goods("list");

    private static void UIRewardWindows() => Goods("one");

    private static void UIAllGoodsDisplay() => Goods("pages");

    /// <summary>The rewards of a page on their way to the home screen's counters.</summary>
    private static void UIGoodsFlyToSourceWindow()
    {
        // The home screen is opened first, so that its counters are there for the rewards to fly
        // to.
        UIMain();
        Goods("pages");
        App.Instance!.AppStartRoutine(Confirm());

        static IEnumerator Confirm()
        {
            // Three seconds are left for the page to appear. This wait does not check the sample
            // as Later does; it looks for the display by type and does nothing if that has gone.
            yield return Wait.Seconds(3);
            World.Current.FindFirst<UIAllGoodsDisplay>()?.CompleteDisplay();
        }
    }

    /// <summary>Takes the goods; without a choice they are resources.</summary>
    [Choices(
        "peace",
        "fleets",
        "dock",
        "room",
        "paints",
        "guild",
        "hours",
        "buildings",
        "halls",
        "month",
        "member"
    )]
    private static void UIShopBuy(string choice)
    {
        StockShop();
        // Some choices share their goods and differ further down: "halls" sets another build type
        // than "buildings", and "member" adds a month card that is still running. The guild's shop
        // is given 0 in place of a kind of goods.
        var (shop, goods) = choice switch
        {
            "peace" => (BuyShopType.Carda, CardType.Protect),
            "fleets" => (BuyShopType.Carda, CardType.DockCost),
            "dock" => (BuyShopType.Normal, BuyType.BuyShipStorage),
            "room" => (BuyShopType.Normal, BuyType.WarehouseBuy),
            "paints" => (BuyShopType.Normal, BuyType.BuyShipSkin),
            "guild" => (BuyShopType.UnionShop, 0),
            "hours" => (BuyShopType.Normal, BuyType.BuyProtect),
            "buildings" or "halls" => (BuyShopType.Normal, BuyType.BuyBuilding),
            "month" or "member" => (BuyShopType.Normal, BuyType.BuyMonthCard),
            _ => (BuyShopType.Carda, CardType.Gold),
        };
        if (choice == "guild")
            StockGuildShop();
        // The card runs for another 1,900,000 seconds, about 22 days. It is given before the
        // window opens, which then meets a player who already has one.
        if (choice == "member")
            DataPool.Instance.roleDataMgr.Init(
                new JsonData
                {
                    ["month_card_list"] = JsonData.NewArray(
                        new JsonData
                        {
                            ["card_id"] = 1,
                            ["end_time"] = TimeSync.Instance.GetServerTime() + 1_900_000,
                        }
                    ),
                }
            );
        // Nothing is assigned when no window was opened. The type is set for the other goods too,
        // where it is 0.
        UIShopBuyWindow.Open(shop, goods)?.NowBuildType = choice == "halls" ? 1 : 0;
    }

    [Choices("peace", "fleets")]
    private static void UIShop(string choice)
    {
        StockShop();
        UINewShopWindow.ShowShopTab(
            choice switch
            {
                "peace" => ShopType.Protect,
                "fleets" => ShopType.Weight,
                _ => ShopType.Res,
            }
        );
    }

    private static void UINewShopGiftWindow()
    {
        UIMain();
        // The gift is queued before the window opens and lasts 130,000 seconds, a little over 36
        // hours.
        DataPool.Instance.shopDataMgr.EnqueueGiftData(
            4,
            1,
            TimeSync.Instance.GetServerTime() + 130_000
        );
        Items.UINewShopGiftWindow.Open();
    }

    private static void UIShopTip()
    {
        UIShop("peace");
        // Card 14001 is made to run for 20 more seconds, after UIShop has stocked the shop. The
        // purchase of 14002 follows after 0.8 seconds, well within that time, so it meets a
        // protection that is still running.
        DataPool.Instance.roleShopDataMgr.Init(
            new JsonData
            {
                ["roleshop_card_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["card_id"] = 14001,
                        ["end_time"] = TimeSync.Instance.GetServerTime() + 20_000,
                    }
                ),
            }
        );
        Later(() => World.Current.FindFirst<UINewShopResource>()!.OnBuyConfirmClick(14002));
    }

    private static void UISkinInfo()
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, nameof(UISkinInfo), false)!
            .Get<UISkinInfoWindow>()!;
        window.iOpenType = UISkinInfoWindow.OpenType.Shop;
        window.SkinId = ConfigManager.GetInstance().ShipSkin().GetItemByIndex(3)!.Id;
    }

    private static void UISkinUseInfo()
    {
        UISkinInfo();
        // The window is looked up right after UISkinInfo has pushed it, without a wait, and has to
        // be there.
        World.Current.FindFirst<UISkinInfoWindow>()!.OnSkinUseInfo();
    }

    /// <summary>Takes what is looked at; without a choice it is a currency.</summary>
    [Choices("paint", "ship", "ornament")]
    private static void UIItemPreviewWindow(string choice)
    {
        var tables = ConfigManager.GetInstance();
        // A currency is known by its kind alone, so its id is 0; the others take the id of a row
        // in their table.
        var (kind, id) = choice switch
        {
            "paint" => (RewardType.SHIPSKIN, tables.ShipSkin().GetItemByIndex(3)!.Id),
            "ship" => (RewardType.SHIP, tables.Ship().GetItemByIndex(20)!.Id),
            "ornament" => (RewardType.BuffBuild, tables.OrnamentBuild().GetItemByIndex(1)!.Id),
            _ => (RewardType.STEEL, 0),
        };
        Preview(kind, id);
    }

    /// <param name="choice">"gift" shows a package in place of a chest.</param>
    [Choices("gift")]
    private static void UIPreviewRewardListWindow(string choice) =>
        Preview(choice == "gift" ? RewardType.GiftPackage : RewardType.CHEST, 14);

    private static void Preview(int kind, int id)
    {
        var goods = GoodsDataManager.Instance;
        goods.DisplayGoodDetail(goods.Make(kind, id, 1, 1), null, true);
    }

    private static void UIShopBuyUnionShop()
    {
        StockGuildShop();
        UIManager.Instance.PushWindow(AssetFamilyName.UISHOP, nameof(UIShopBuyUnionShop));
    }

    private static void StockGuildShop()
    {
        // Each tab offers up to six rows, at 3, 20, 37, 54, 71 and 88 of its own order, so that
        // the goods vary. A tab with three rows or fewer offers nothing.
        var offers = ConfigManager
            .GetInstance()
            .UnionShop()
            .GetItems()
            .GroupBy(row => row.Tab)
            .SelectMany(tab => tab.Take(400).Where((_, i) => i % 17 == 3).Take(6));
        // The third offer has none remaining, to show how something sold out looks. The next
        // refresh is 40,000 seconds away, a little over 11 hours.
        DataPool.Instance.unionShopDataMgr.Init(
            new JsonData
            {
                ["unionshop_refresh_time"] = TimeSync.Instance.GetServerTime() + 40_000,
                ["unionshop_commodity_list"] = JsonData.NewArray(
                    offers.Select(
                        (row, i) =>
                            new JsonData { ["id"] = row.Id, ["remain_num"] = i == 2 ? 0 : 1 }
                    )
                ),
            }
        );
    }

    /// <summary>Takes the kind of the thing that can be had: "ship", "captain" or a gun.</summary>
    [Choices("ship", "captain", "plane")]
    private static void UIArms2DInfoCommonWindow(string choice)
    {
        var tables = ConfigManager.GetInstance();
        // An empty choice falls through to a gun. The indexes have to lie within their tables, as
        // the row is used without a test.
        var (kind, id) = choice switch
        {
            "ship" => (RewardType.SHIP, tables.Ship().GetItemByIndex(9)!.Id),
            "captain" => (RewardType.CAPTAIN, tables.Captain().GetItemByIndex(3)!.Id),
            "plane" => (RewardType.PLANE, tables.Plane().GetItemByIndex(8)!.Id),
            _ => (RewardType.GUNS, tables.Gun().GetItemByIndex(22)!.Id),
        };
        Items.UIArms2DInfoCommonWindow.Open(kind, id, 1);
    }

    /// <summary>A player with diamonds, a few cards and one paint.</summary>
    private static void StockShop()
    {
        var data = DataPool.Instance;
        var now = TimeSync.Instance.GetServerTime();
        // The fixed part is parsed, and the times are added afterwards because they depend on the
        // present: the tonnage card starts now and ends 80,000 seconds later, about 22 hours.
        var cards = JsonData.Parse(
            """{"roleshop_card_list":[{"card_id":10002,"num":1},{"card_id":14002,"num":2}]}"""
        );
        (cards["tonnage_card_start_time"], cards["tonnage_card_end_time"]) = (now, now + 80_000);
        data.roleShopDataMgr.Init(cards);
        var paint = ConfigManager.GetInstance().ShipSkin().GetItemByIndex(1)!.Id;
        // The paint's id serves both as the id of the thing owned and as its type.
        data.bagDataMgr.Init(
            new JsonData
            {
                ["ship_skin_list"] = JsonData.NewArray(
                    new JsonData { ["skin_id"] = paint, ["type"] = paint }
                ),
            }
        );
    }
}
