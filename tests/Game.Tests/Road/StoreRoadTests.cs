/*
 * Drives a complete game, client and server, through the warehouse, the shop and the timed offer
 * by tapping its real buttons, and checks the results in the data managers. Steps run in sequence:
 * a tap or request starts something, then Await runs the game until the data or window shows that
 * it is done. Find, Open and Panel look only inside the top window, so a step depends on the
 * window the one before it left on top. Logging out and in again puts a changed player in play,
 * and later shows which purchases lasted.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>The player goes through his warehouse, looks into a chest, and spends his diamonds.</summary>
public sealed class StoreRoadTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so no test sees the player or
    /// windows of another.
    /// </summary>
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public StoreRoadTests() => hand = new Hand(game);

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    /// <summary>
    /// Each read is a full Find, which waits for the panel and runs the game on by 0.5, even inside
    /// the condition of an Await.
    /// </summary>
    private UICommandPostEquipShipInfoNew Panel => Find<UICommandPostEquipShipInfoNew>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Arms_are_locked_and_sold_room_and_cards_are_bought_and_all_of_it_stays()
    {
        game.AwaitPort();
        // Two equal guns are needed because one gets locked and the other sold.
        game.ChangePlayer(player =>
        {
            (player["role"]["diamond"], player["role"]["level"]) = (3000, 12);
            var best = ConfigManager.GetInstance().Gun().GetItems().MaxBy(row => row.Level)!.Id;
            Inventory.Add(player, Inventory.Gun, best);
            Inventory.Add(player, Inventory.Gun, best);
        });
        LogInAgain();

        UIMainWindow.Enter(BUILD_TYPE.ARSENAL, 0);
        var kinds = Find<UINewWarehouseTypeCtrl>();
        hand.Tap(kinds.listData.Find(box => box.TagIndex == BagType.Type.Gun));
        var cells = Top.GetAllInChildren<UINewWarehouseListCell>().Where(cell => cell.data != null);
        // Ids are kept rather than cells, because Open looks the cell up again by id each time.
        // Cells without data are empty places and were left out above.
        var (used, free) = (
            cells.First(cell => cell.data!.IsUse).data!.Id,
            cells.Where(cell => !cell.data!.IsUse).Select(cell => cell.data!.Id).ToArray()
        );
        // From here free[0] is the gun to lock and free[1] the one to sell; a player who started
        // with a spare gun would upset this.
        Assert.Equal(2, free.Length);
        Open(used);
        Assert.True(Panel.ShipInfoObj.IsActive);
        // The first child is the sell button: for the free gun further down the same tap opens the
        // sale window. For a gun in use it must open nothing.
        hand.Tap(Panel.Image_ButtonPar.Child(0).Get<Button>());
        Assert.Null(Top.Get<UIArmsSellCommonWindow>());
        hand.Tap(Panel.Button_exit);

        Open(free[0]);
        hand.Tap(Panel.Button_Lock);
        // Without this wait the next tap could come while the gun still counts as unlocked, and
        // the sale window would rightly open.
        game.Await(() => Panel.IsLock, "the lock");
        hand.Tap(Panel.Image_ButtonPar.Child(0).Get<Button>());
        Assert.Null(Top.Get<UIArmsSellCommonWindow>());
        hand.Tap(Panel.Button_exit);

        Open(free[1]);
        hand.Tap(Panel.Image_ButtonPar.Child(0).Get<Button>());
        hand.Tap(Find<UIArmsSellCommonWindow>().btnYes);
        game.Await(() => Bag.GetGunItemData(free[1]) == null, "the sale");
        Assert.NotNull(Top.Get<UIWarehouseWindow>());

        // Taken before the purchase, as both this step and the check after the login expect
        // exactly one EQUIP_DOCK_ADD_NUM on top of it.
        var room = Bag.BagSumCapacity;
        hand.Tap(Find<UINewWarehouseTableControl>().addSpaceBtn);
        game.Answer(box => box.btnOk);
        game.Await(() => Bag.BagSumCapacity == room + Const.EQUIP_DOCK_ADD_NUM, "more room");
        UIManager.Instance.PopWindow();

        LookIntoChest();
        BuyCards();
        // The offer has to be bought last: the diamonds it returns are compared with the balance
        // after the login, so any later spending would break that check.
        var (id, left) = BuyOffer();

        LogInAgain();
        game.Await(() => Bag.IsInit, "the bag");
        Assert.Equal(
            (true, false, room + Const.EQUIP_DOCK_ADD_NUM),
            (
                Bag.GetGunItemData(free[0])!.IsLock,
                Bag.ListGunId.Contains(free[1]),
                Bag.BagSumCapacity
            )
        );
        Assert.Contains(DataPool.Instance.shipDataMgr.ListShipItem, ship => ship.Type == id);
        Assert.True(DataPool.Instance.roleShopDataMgr.IsInUseCrad(CardType.Protect));
        Assert.Equal(left, DataPool.Instance.roleDataMgr.Diamond);
    }

    /// <summary>In the windows that scripts open.</summary>
    [Fact]
    public void A_sold_gun_leaves_the_strip_out_of_view_too_and_only_what_was_asked_about_is_broken_down()
    {
        game.AwaitPort();
        game.ChangePlayer(player =>
        {
            player["role"]["level"] = 12;
            var guns = ConfigManager.GetInstance().Gun().GetItems();
            var best = guns.Where(row => row.GunPosition != 4).MaxBy(row => row.Level)!.Id;
            // Five are enough for all steps: one is sold, and of the four left one is locked, one
            // broken down and one chosen and dropped again.
            for (var i = 0; i < 5; i++)
                Inventory.Add(player, Inventory.Gun, best);
        });
        LogInAgain();
        var sold = Bag.ListGunsItem.First(gun => !gun.IsUsed).GunId;

        UIManager.Instance.PushWindow("uiwarehouse", "UIWarehouseWindow");
        var strip = Find<UIWarehouseTableControl>();
        var place = strip.DataList.FindIndex(item => item.Id == sold);
        // The strip holds two items to a cell, so an index splits into cell and slot: 5 becomes
        // cell 2, slot 1.
        strip.OnItemClick(place / 2, place % 2);
        hand.Tap(Find<UIArmsInfoCommonWindow>().btnClick);
        // Scrolled to the far end while the question is still open, so the list has to drop the
        // gun even when its cell is not the one in view.
        strip.TableView!.ScrollX = strip.TableView.scrollableWidth;
        hand.Tap(Find<UIArmsSellCommonWindow>().btnYes);
        game.Await(() => Bag.GetGunItemData(sold) == null, "the sale");
        // The bag loses the gun first and the strip follows, hence a wait of its own.
        game.Await(() => strip.DataList.All(item => item.Id != sold), "the strip");
        Assert.All(
            strip.TableView.GetVisiableCells().Values.Cast<UIWarehouseTableCell>(),
            cell => Assert.True(cell.Items[0].cellButton!.IsInteractable)
        );
        UIManager.Instance.PopWindow();

        UIManager.Instance.PushWindow("uiwarehouse", "UIShipModifyWarehouse");
        var picker = Find<UIShipModifyWeaponWareHou>();
        var shown = Top.GetAllInChildren<UINewWarehouseListCell>()
            .Where(cell => cell.data != null)
            .Select(cell => cell.data!.Id)
            .ToArray();
        // The lock is sent as a bare request, not tapped, so the open window has to learn of it
        // from the changed data. The short run gives it time to do so.
        new BagRequest().GunLock(shown[0], 1);
        game.Await(() => Bag.GetGunItemData(shown[0])!.IsLock, "the lock");
        game.Run(0.2);
        Choose(shown[0]);
        Assert.Empty(picker.current_list);
        Choose(shown[1]);
        Choose(shown[2]);
        // A second tap takes the choice back, which leaves shown[1] as the only gun picked.
        Choose(shown[2]);
        picker.OnRole();
        game.Run(0.2);
        Assert.Equal([shown[1]], picker.current_list);
        picker.OnWarehouseClick();
        var question = Find<UIArmsSellCommonWindow>();
        // Cleared between question and answer: the breakdown must go by the guns the question was
        // asked about, not by what the picker holds when yes is tapped.
        picker.ClearData();
        hand.Tap(question.btnYes);
        game.Await(() => Bag.GetGunItemData(shown[1]) == null, "the end of the gun");
        // This compares the whole stock, not the gain, so it holds only while the player had none
        // of these materials before.
        Assert.Equal(
            question.GetSellResultNumber,
            DataPool.Instance.roleDataMgr.ModifyMaterialsNum
        );
        Assert.NotNull(Bag.GetGunItemData(shown[2]));

        void Choose(int id) =>
            hand.Tap(
                Top.GetAllInChildren<UINewWarehouseListCell>()
                    .First(cell => cell.data?.Id == id)
                    .cellButton
            );
    }

    /// <summary>A chest among rewards, then a gun in it, and back.</summary>
    private void LookIntoChest()
    {
        var goods = GoodsDataManager.Instance;
        goods.DisplayGoodDetail(goods.Make(RewardType.CHEST, 14, 1, 1), null, true);
        var list = Find<UIPreviewRewardListWindow>();
        var gun = list.RewardList.FindIndex(each => each.GoodsType == RewardType.GUNS);
        // The children of RewardParent stand in the order of RewardList, so an index into the list
        // also picks the button.
        hand.Tap(list.RewardParent!.Child(gun).Get<Button>());
        Assert.Equal(list.RewardList[gun].GoodsName, Panel.Text_CaptainName.Text);
        hand.Tap(Panel.Button_exit);
        hand.Tap(Find<UIPreviewRewardListWindow>().ConfirmBtn);
        // The steps that follow start from the main window, so the chest must leave nothing open
        // above it.
        Assert.Equal("uimain", UIManager.Instance.GetTopWndName());
    }

    private void BuyCards()
    {
        UINewShopWindow.ShowShopTab(ShopType.Res);
        hand.Tap(
            Find<UINewShopWindow>()
                .typeControl!.listData.Find(box => box.TagIndex == ShopType.Protect)
        );
        Assert.Equal(0, Find<UINewShopResource>().scroll!.HorizontalPosition, 0.01f);
        hand.Tap(Card().Button);
        // The same cell changes its buttons: buying brings up btnCardUse, and using the card
        // brings back Button for the next purchase. With protection already running, that next tap
        // asks first.
        game.Await(() => Card().btnCardUse!.Object.IsActive, "the card");
        hand.Tap(Card().btnCardUse);
        game.Await(() => FunctionBuff.Of(FunctionBuff.BuffType.Protect) != null, "peace");
        game.Await(() => Card().Button!.Object.IsActive, "the next one");
        hand.Tap(Card().Button);
        Assert.Matches(@"\d", Find<UIShopBuyExistTipWindow>().des!.Text);
        // The question for another one goes once this one is bought.
        using (game.Servers.Game.Turn.EnterScope())
        {
            // While the server's turn is held the first purchase can't be completed, so the second
            // question is sure to be open, as Find confirms, before the answer comes.
            hand.Tap(Find<UIShopBuyExistTipWindow>().btnYes);
            hand.Tap(Card().Button);
            Find<UIShopBuyExistTipWindow>();
        }
        game.Await(
            () => game.Core.World.FindFirst<UIShopBuyExistTipWindow>() == null,
            "the shop again"
        );

        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyMonthCard);
        hand.Tap(Find<UIShopBuyMonthCardCell>().BtnBuy);
        var gift = Find<UINewShopMonthCard>();
        hand.Tap(gift.getDaily);
        game.Await(() => gift.got!.IsActiveInTree, "the gift of the day");
        game.Run(1);
        UIManager.Instance.PopToTopWindow();
        game.Run(0.5);

        UIShopBuyListCell Card() => Find<UIShopBuyListCell>();
    }

    /// <summary>The bubbles over them are sorted anew with each.</summary>
    [Fact]
    public void The_back_key_closes_an_offer_though_the_port_has_news()
    {
        game.AwaitPort();
        game.ChangePlayer(player => player["role"]["level"] = 12);
        LogInAgain();
        hand.Tap(Find<UIMainWindow>().btnTimeShop);
        game.AwaitSeen<UINewShopGiftWindow>();
        // Calls the building news by hand while the offer is open, so that the back key is tested
        // after the port has reacted to it.
        DataPool.Instance.buildDataMgr.CallCB_BuildDataAnalysisData();
        game.PressBack();
        game.Run(1);
        Assert.Null(game.Core.World.FindFirst<UINewShopGiftWindow>());
    }

    /// <summary>Answers the type of the ship in it, and what the player has left.</summary>
    private (int Ship, long Diamonds) BuyOffer()
    {
        hand.Tap(Find<UIMainWindow>().btnTimeShop);
        var offer = game.AwaitSeen<UINewShopGiftWindow>();
        hand.Tap(offer.Rewards!.Child(0).Get<Button>());
        var view = game.AwaitSeen<UIShipPreviewWindow>();
        Assert.NotEqual("", view.ShipName!.Text);
        hand.Tap(view.BackBtn);
        game.AwaitPort();
        game.Run(1);
        // Both are read after the preview and before the purchase, so the later checks measure the
        // purchase alone.
        var (before, ships) = (DataPool.Instance.roleDataMgr.Diamond, Ships());
        // Kept in a variable because the button goes inactive when the offer ends, and the wait
        // below watches this very one.
        var button = Find<UIMainWindow>().btnTimeShop!;
        hand.Tap(button);
        hand.Tap(game.AwaitSeen<UINewShopGiftWindow>().BtnBuy);
        game.Await(() => Ships().Count == ships.Count + 1, "the ship");
        game.Await(() => !button.Object.IsActive, "the end of the offer");
        Assert.True(DataPool.Instance.roleDataMgr.Diamond < before);
        // The new ship is taken to be the last in the list, which holds as long as ships are
        // appended.
        return (Ships()[^1], DataPool.Instance.roleDataMgr.Diamond);

        // Builds a new list on each call; the count taken before the purchase would otherwise grow
        // along with the manager's own list.
        static List<int> Ships() =>
            [.. DataPool.Instance.shipDataMgr.ListShipItem.Select(ship => ship.Type)];
    }

    private static SceneObject Top => UIManager.Instance.GetTopWindowSceneObject()!;

    private void Open(int id)
    {
        // The warehouse must be on top and show the gun, or First throws.
        hand.Tap(
            Top.GetAllInChildren<UINewWarehouseListCell>()
                .First(cell => cell.data?.Id == id)
                .cellButton
        );
        game.Await(() => Top.GetInChildren<UICommandPostEquipShipInfoNew>() != null, "the panel");
    }

    /// <summary>The first of a kind in the open window.</summary>
    private T Find<T>()
        where T : Component
    {
        // The condition stores what it finds, so the component that ended the wait is the one
        // returned. The extra 0.5 lets a window that has just opened settle before it is tapped.
        T? found = null;
        game.Await(() => (found = Top.GetInChildren<T>()) != null, typeof(T).Name);
        game.Run(0.5);
        return found!;
    }

    private void LogInAgain()
    {
        LoginGame.Instance.LogoutGame(true);
        // Waiting for the login scene first keeps AwaitPort from being satisfied by the port that
        // is just being left.
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
    }
}
