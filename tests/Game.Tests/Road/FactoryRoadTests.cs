using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Factory;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>What a player makes in his port.</summary>
public sealed class FactoryRoadTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public FactoryRoadTests() => hand = new Hand(game);

    private static DataPool Data => DataPool.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_builds_his_next_ship()
    {
        game.AwaitPort();
        game.Run(2);
        var ships = Data.shipDataMgr;
        var (owned, gold) = (ships.ListShipItem.Count, Data.roleDataMgr.Gold);
        var main = Find<UIMainWindow>();
        main.SetSelectBuild(main.BuildLoader!.GetBuildByType(BUILD_TYPE.DOCK).First(), true);
        game.Run(1);
        hand.Tap(Find<SelectBuildPanel>().btnBuildResearch);
        var slot = Find<UIFactoryShipCell>();
        var odds = slot.idleBuild!.Odds!.Text;
        hand.Tap(slot.idleBuild.BtnMoreGold);
        Assert.NotEqual(odds, slot.idleBuild.Odds.Text);
        hand.Tap(slot.idleBuild.btnConfirmBuilding);

        var gate = Find<UIFactoryLotteryResult>();
        game.Await(() => gate.clickBtn!.IsInteractable, "the closed gate");
        Assert.True(Data.roleDataMgr.Gold < gold);
        hand.Tap(gate.clickBtn);
        game.Await(() => gate.BtnCreate!.Object.IsActiveInTree, "the open gate");
        // As long as the server hasn't heard the answer, other news don't bring the draw again.
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(gate.BtnCreate);
            game.Core.World.FindFirst<UIFactoryShipControl>()!.RefreshData();
            game.Core.Step(0.05);
            Assert.Null(game.Core.World.FindFirst<UIFactoryLottery>());
        }
        game.Await(() => slot.inBuild!.Object.IsActive, "the ship at work");
        Assert.Equal(1, ships.GetMainQueueNum());

        // Another work takes the stored time while he is asked for it: then he is asked for diamonds.
        Data.roleDataMgr.Init(new JsonData { ["military_accelerate_time"] = 5 });
        hand.Tap(slot.inBuild!.btnFast);
        var question = Find<UIOneKeyHarvestWindow>();
        Data.roleDataMgr.Init(new JsonData { ["military_accelerate_time"] = 0 });
        hand.Tap(question.btnOk);
        hand.Tap(Find<UIFactoryAccelerateWindow>().btnConfirm);
        game.Await(() => slot.finishBuild!.Object.IsActive, "the finished ship");
        gold = Data.roleDataMgr.Gold;
        hand.TapTwice(((UIFactoryShipFinishBuildingControl)slot.finishBuild!).btnTake!);
        game.Await(() => slot.idleBuild.Object.IsActive, "the free slot");
        Assert.Equal(owned + 1, ships.ListShipItem.Count);
        Assert.Equal(ShipType.Chaser, ships.ListShipItem[^1].ShipConfig!.Kind);

        // The second half of a double click lands where the next order is given, and orders nothing.
        game.Run(1);
        Assert.Equal(gold, Data.roleDataMgr.Gold);
        hand.Tap(slot.idleBuild.btnConfirmBuilding);
        game.Await(() => Data.roleDataMgr.Gold < gold, "the next order");
    }

    [Fact]
    public void A_gun_a_plane_and_equipment_come_from_the_arms_factory()
    {
        game.AwaitPort();
        game.ChangePlayer(player => GiveArsenal(player));
        Data.buildDataMgr.Init(
            JsonData.Parse("""{"build_list":[{"build_id":9000,"type":10003,"lv":1}]}""")
        );
        var bag = Data.bagDataMgr;
        int[] owned = [bag.ListEquipsItem.Count, bag.ListGunsItem.Count, bag.ListPlaneItem.Count];
        UIMainWindow.OpenFactory(FactoryType.ArmsFactory);
        game.Run(1);
        var slots = game.Core.World.FindAll<UIFactoryArmsCell>();
        foreach (var kind in new[] { BagType.Type.Equip, BagType.Type.Gun, BagType.Type.Plane })
        {
            var slot = slots.Find(each => each.TagUser == kind)!;
            hand.Tap(slot.idleBuild!.typeControl!.listData.Find(box => box.TagIndex == kind));
            hand.Tap(slot.idleBuild.btnConfirmBuilding);
            var gate = Find<UIFactoryLotteryResult>();
            game.Await(() => gate.clickBtn!.IsInteractable, "the closed gate");
            hand.Tap(gate.clickBtn);
            hand.Tap(gate.BtnCreate);
            game.Await(() => slot.inBuild!.Object.IsActive, "the work");
            Assert.InRange(bag.GetMainQueueNum(), 1, 3);
        }
        var room = bag.BagSumCapacity;
        foreach (var slot in slots)
        {
            // The finer a thing is, the longer it takes.
            game.Await(() => slot.finishBuild!.Object.IsActive, "the end of the work", 200);
            var take = ((UIFactoryArmsCellFinishControl)slot.finishBuild!).BtnTake;
            // A full warehouse offers more room first.
            bag.BagSumCapacity = bag.ListAllItem.Count;
            hand.Tap(take);
            Assert.Contains($"{Const.EQUIP_DOCK_ADD_NUM}", game.Answer(box => box.btnCancel));
            bag.BagSumCapacity = room;
            game.Run(1);
            hand.Tap(take);
            game.Await(() => slot.idleBuild!.Object.IsActive, "the free slot");
        }
        Assert.Equal(
            owned.Select(count => count + 1),
            [bag.ListEquipsItem.Count, bag.ListGunsItem.Count, bag.ListPlaneItem.Count]
        );
    }

    [Fact]
    public void Free_slots_ask_the_price_of_the_docks_new_level_and_a_finished_ship_leads_back()
    {
        game.AwaitPort();
        game.Run(1);
        UIMainWindow.OpenFactory(FactoryType.ShipFactory);
        var slots = Slots();
        hand.Tap(slots[0].idleBuild!.btnConfirmBuilding);
        Decide();
        game.Await(() => slots[0].inBuild!.Object.IsActive, "the ship at work");
        var before = slots[1].idleBuild!.LeftResValue;
        hand.Tap(slots[1].idleBuild!.BtnMoreGold);
        // Other news of buildings leaves the player's steps alone.
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBuild);
        Assert.Equal(1, slots[1].idleBuild!.GoldNum);

        game.ChangePlayer(player =>
            player["building"]["build_list"]!.Items.First(each =>
                each["type"]!.ToInt32() == BUILD_TYPE.DOCK
            )["lv"] = 4
        );
        var dock = Data.buildDataMgr.GetBuildItemData(BUILD_TYPE.DOCK)!;
        Data.buildDataMgr.Init(
            JsonData.Parse(
                $$"""{"build_list":[{"build_id":{{dock.BuildId}},"type":10001,"lv":4}]}"""
            )
        );
        game.Await(() => slots[1].idleBuild!.GoldNum == 0, "the new price");
        Assert.True(slots[1].idleBuild!.LeftResValue > before);

        // He watches her, and asks what it costs to end the work now, until that has ended by itself.
        var work = (UIFactoryShipInBuildingControl)slots[0].inBuild!;
        hand.Tap(work.btnView);
        hand.Tap(Find<UIFactoryInfoPanelWindow>().btnTake);
        Find<UIFactoryAccelerateWindow>();
        game.Await(() => slots[0].finishBuild!.Object.IsActive, "the finished ship", 400);
        game.Await(
            () => UIManager.Instance.GetTopWindowSceneObject()?.Get<UIFactoryWindow>() != null,
            "the yard"
        );
        hand.Tap(((UIFactoryShipFinishBuildingControl)slots[0].finishBuild!).btnTake);
        game.Await(() => slots[0].idleBuild!.Object.IsActive, "the free slot");
        var price = slots[0].idleBuild!.LeftResValue;
        Assert.Equal(
            ConfigShipService.Instance.GetShipPrductData(4, ShipType.Chaser)!.ResNeed![
                "gold"
            ]!.ToInt32(),
            price
        );
        var gold = Data.roleDataMgr.Gold;
        game.Run(1);
        hand.Tap(slots[0].idleBuild!.btnConfirmBuilding);
        game.Await(() => Data.roleDataMgr.Gold < gold, "the order");
        Assert.Equal(gold - price, Data.roleDataMgr.Gold);
    }

    [Fact]
    public void All_that_was_drawn_is_offered_one_after_another_also_after_a_restart()
    {
        game.AwaitPort();
        game.ChangePlayer(player =>
        {
            GiveArsenal(player);
            foreach (var resource in new[] { "gold", "steel", "oil" })
                player["role"][resource] = 20000;
        });
        for (var slot = 1; slot <= 2; slot++)
        {
            new ShipProductRequest().Product(
                new JsonData { ["product_type"] = ShipType.Chaser, ["product_index"] = slot }
            );
            new BagRequest().GunProduct(
                slot,
                new JsonData { ["product_type"] = BagType.Type.Gun, ["product_index"] = slot }
            );
        }
        game.Await(
            () =>
                Data.shipDataMgr.ListUnfinishShipProduct.Count == 2
                && Data.bagDataMgr.UnfinishListProduct.Count == 2,
            "the draws"
        );
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        game.Run(1);
        var works = game.Core.World.FindFirst<UIMainBuildListCountDownControl>(inactive: true)!;
        works.RefreshQueue();
        foreach (var cell in works.Ship_List.Take(2).Concat(works.Arm_List.Take(2)))
        {
            Assert.Equal(0, cell.FilledValue);
            Assert.Equal(
                Localization.Instance.GetString(Language.FACTORY_AT_GATE),
                cell.inCountDown!.Find("TimeValue")!.Get<Label>()!.Text
            );
        }

        UIMainWindow.OpenFactory(FactoryType.ShipFactory);
        Decide();
        Decide();
        var ships = Slots();
        game.Await(() => ships.Count(each => each.inBuild!.Object.IsActive) == 2, "two ships");
        UIManager.Instance.PopWindow();

        UIMainWindow.OpenFactory(FactoryType.ArmsFactory);
        Decide();
        Decide();
        game.Await(() => Data.bagDataMgr.UnfinishListProduct.Count == 0, "two guns");
    }

    [Fact]
    public void The_port_s_list_ends_the_work_that_is_tapped_and_no_other()
    {
        game.AwaitPort();
        game.ChangePlayer(player =>
        {
            GiveArsenal(player);
            foreach (var resource in new[] { "gold", "steel", "oil", "aluminum", "diamond" })
                player["role"][resource] = 20000;
        });
        Data.roleDataMgr.Init(new JsonData { ["diamond"] = 20000 });
        // None of them ends by itself.
        var tables = game.Servers.Game.Tables;
        foreach (var row in tables.Ship().GetItems())
            row.ProductTime = 3600;
        foreach (var row in tables.Equip().GetItems())
            row.ProductTime = 3600;
        foreach (var row in tables.Gun().GetItems())
            row.ProductTime = 3600;
        foreach (var row in tables.Plane().GetItems())
            row.ProductTime = 3600;
        JsonData Order(int type, int slot) =>
            new() { ["product_type"] = type, ["product_index"] = slot };
        new ShipProductRequest().Product(Order(ShipType.Chaser, 1));
        new BagRequest().EquipProduct(Order(BagType.Type.Equip, 1));
        new BagRequest().GunProduct(Order(BagType.Type.Gun, 2));
        new BagRequest().PlaneProduct(Order(BagType.Type.Plane, 3));
        game.Await(() => Data.bagDataMgr.UnfinishListProduct.Count == 3, "the draws");
        UIMainWindow.OpenFactory(FactoryType.ShipFactory);
        Decide();
        UIManager.Instance.PopWindow();
        UIMainWindow.OpenFactory(FactoryType.ArmsFactory);
        for (var i = 0; i < 3; i++)
            Decide();
        UIManager.Instance.PopWindow();

        var port = Find<UIMainWindow>();
        hand.Tap(port.btnQueueListHid);
        var list = port.buildListCounDown!;
        UIMainBuildCountDownCell[] Busy() =>
            [
                .. list
                    .Ship_List.Concat(list.Arm_List)
                    .Where(cell => cell.inCountDown!.IsActive && cell.LeftTime > 0),
            ];
        Assert.Equal(4, Busy().Length);
        for (var left = Busy(); left.Length > 0; left = left[1..])
        {
            hand.Tap(left[0].inCountDown!.Find("BtnRapid")!.Get<Button>());
            hand.Tap(Find<UIMainQueueRepidWindow>().btnConfirm);
            game.Await(() => !Busy().Contains(left[0]), "the end of the work");
            Assert.Equal(left[1..], Busy());
        }
    }

    [Fact]
    public void The_arrow_for_a_task_goes_to_a_slot_where_its_kind_is_chosen()
    {
        game.AwaitPort();
        game.ChangePlayer(player => GiveArsenal(player));
        Data.buildDataMgr.Init(
            JsonData.Parse("""{"build_list":[{"build_id":9000,"type":10003,"lv":1}]}""")
        );
        game.Await(() => Data.buildDataMgr.IsBuildExist(BUILD_TYPE.ARSENAL), "the factory");
        EventEmitter.Instance.Emit(
            GuideEventType.kGotoTagetUI,
            new ConfigItemAchievement
            {
                Guideid = 11,
                Sub_type = 100,
                Param1 = BagType.Type.Gun,
            }
        );
        game.Await(() => Arrow != null, "the arrow");
        game.Run(1);
        var slots = game.Core.World.FindAll<UIFactoryArmsCell>();
        foreach (var slot in slots)
        {
            Assert.Equal(slot.idleBuild!.btnConfirmBuilding!.Object, Arrow!.Parent);
            hand.Tap(Box(slot, BagType.Type.Equip));
        }
        Assert.Equal(Box(slots[0], BagType.Type.Gun).Object, Arrow!.Parent);

        static UICheckBox Box(UIFactoryArmsCell slot, int kind) =>
            slot.idleBuild!.typeControl!.listData.Find(box => box.TagIndex == kind)!;
    }

    private SceneObject? Arrow => game.Core.World.Find("Pointer");

    private static void GiveArsenal(Player player) =>
        player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = 9000,
                ["type"] = BUILD_TYPE.ARSENAL,
                ["lv"] = 1,
                ["position"] = 0,
            }
        );

    /// <summary>Has what is behind the gate made.</summary>
    private void Decide()
    {
        var gate = Find<UIFactoryLotteryResult>();
        game.Await(() => gate.clickBtn!.IsInteractable, "the closed gate");
        hand.Tap(gate.clickBtn);
        game.Await(() => gate.BtnCreate!.Object.IsActiveInTree, "the open gate");
        hand.Tap(gate.BtnCreate);
        game.Await(() => gate.IsGone(), "the way back");
    }

    private List<UIFactoryShipCell> Slots()
    {
        Find<UIFactoryShipCell>();
        return [.. game.Core.World.FindAll<UIFactoryShipCell>().OrderBy(slot => slot.TagUser)];
    }

    private T Find<T>()
        where T : Component => game.AwaitSeen<T>();
}
