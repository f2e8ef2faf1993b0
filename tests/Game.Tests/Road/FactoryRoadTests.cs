using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Factory;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;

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
        hand.Tap(slot.idleBuild!.BtnMoreGold);
        hand.Tap(slot.idleBuild.btnConfirmBuilding);

        var gate = Find<UIFactoryLotteryResult>();
        game.Await(() => gate.clickBtn!.IsInteractable, "the closed gate");
        Assert.True(Data.roleDataMgr.Gold < gold);
        hand.Tap(gate.clickBtn);
        game.Await(() => gate.BtnCreate!.Object.IsActiveInTree, "the open gate");
        hand.Tap(gate.BtnCreate);
        game.Await(() => slot.inBuild!.Object.IsActive, "the ship at work");
        Assert.Equal(1, ships.GetMainQueueNum());

        hand.Tap(slot.inBuild!.btnFast);
        hand.Tap(Find<UIFactoryAccelerateWindow>().btnConfirm);
        game.Await(() => slot.finishBuild!.Object.IsActive, "the finished ship");
        hand.Tap(((UIFactoryShipFinishBuildingControl)slot.finishBuild!).btnTake);
        game.Await(() => slot.idleBuild.Object.IsActive, "the free slot");
        Assert.Equal(owned + 1, ships.ListShipItem.Count);
        Assert.Equal(ShipType.Chaser, ships.ListShipItem[^1].ShipConfig!.Kind);

        // The second half of a double click lands where the next order is given, and orders nothing.
        gold = Data.roleDataMgr.Gold;
        slot.idleBuild.btnConfirmBuilding!.Click();
        game.Run(1);
        Assert.Equal(gold, Data.roleDataMgr.Gold);
        slot.idleBuild.btnConfirmBuilding.Click();
        game.Await(() => Data.roleDataMgr.Gold < gold, "the next order");
    }

    [Fact]
    public void A_gun_a_plane_and_equipment_come_from_the_arms_factory()
    {
        game.AwaitPort();
        game.ChangePlayer(player =>
            player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = 9000,
                    ["type"] = BUILD_TYPE.ARSENAL,
                    ["lv"] = 1,
                    ["position"] = 0,
                }
            )
        );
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
            Assert.InRange(bag.GetMainQueueNum, 1, 3);
        }
        foreach (var slot in slots)
        {
            // The finer a thing is, the longer it takes.
            game.Await(() => slot.finishBuild!.Object.IsActive, "the end of the work", 200);
            hand.Tap(((UIFactoryArmsCellFinishControl)slot.finishBuild!).BtnTake);
            game.Await(() => slot.idleBuild!.Object.IsActive, "the free slot");
        }
        Assert.Equal(
            owned.Select(count => count + 1),
            [bag.ListEquipsItem.Count, bag.ListGunsItem.Count, bag.ListPlaneItem.Count]
        );
    }

    private T Find<T>()
        where T : Component => game.AwaitSeen<T>();
}
