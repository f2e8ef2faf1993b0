using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Factory;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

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
    }

    private T Find<T>()
        where T : Component
    {
        T? found = null;
        game.Await(
            () => (found = game.Core.World.FindFirst<T>()) is { Object.IsActiveInTree: true },
            typeof(T).Name
        );
        game.Run(0.6);
        return found!;
    }
}
