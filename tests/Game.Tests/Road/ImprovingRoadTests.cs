using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>The player makes a ship and a gun better with spare ones.</summary>
public sealed class ImprovingRoadTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public ImprovingRoadTests() => hand = new Hand(game);

    private static DataPool Data => DataPool.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_ship_in_the_dock_and_a_gun_in_the_warehouse_gain_levels_that_stay()
    {
        game.AwaitPort();
        var ship = Data.shipDataMgr.ListShipItem[0];
        var best = ConfigManager
            .GetInstance()
            .Gun()
            .GetItems()
            .MaxBy(row => (row.Level, -row.Quality))!;
        game.ChangePlayer(player =>
        {
            for (var i = 0; i < 3; i++)
            {
                new Shipyard(ConfigManager.GetInstance()).Build(player, ship.Type);
                Inventory.Add(player, Inventory.Gun, best.Id);
            }
        });
        LogInAgain();

        ShipCare.FitOut(ship.ShipId, Data.shipDataMgr.ListShipId(), WayBack.Here());
        var dock = game.AwaitSeen<UIShipDisposition>();
        var hull = ship.TotalHp;
        hand.Tap(dock.ModifyBtn);
        GiveFirst();
        game.Await(() => Data.shipDataMgr.GetShipItemData(ship.ShipId)!.Modify_Lv > 0, "a level");
        game.Await(
            () => Data.shipDataMgr.GetShipItemData(ship.ShipId)!.TotalHp > hull,
            "a stronger hull"
        );
        var level = Data.shipDataMgr.GetShipItemData(ship.ShipId)!.Modify_Lv;
        UIManager.Instance.PopWindow();
        game.Run(0.5);
        hand.Tap(dock.BackBtn);
        game.AwaitPort();
        game.Run(1);

        UIMainWindow.Enter(BUILD_TYPE.ARSENAL, 0);
        var cell = game.AwaitSeen<UINewWarehouseListCell>();
        var gun = cell.data!.Id;
        hand.Tap(cell.cellButton);
        var panel = game.AwaitSeen<UICommandPostEquipShipInfoNew>();
        hand.Tap(panel.Image_ButtonPar.Child(1).Get<Button>());
        GiveFirst();
        game.Await(() => Data.bagDataMgr.GetGunItemData(gun)!.Modify_Lv > 0, "the gun's level");
        var reached = Data.bagDataMgr.GetGunItemData(gun)!.Modify_Lv;

        LogInAgain();
        game.Await(() => Data.bagDataMgr.IsInit, "the bag");
        Assert.Equal(
            (level, reached),
            (
                Data.shipDataMgr.GetShipItemData(ship.ShipId)!.Modify_Lv,
                Data.bagDataMgr.GetGunItemData(gun)!.Modify_Lv
            )
        );
    }

    [Fact]
    public void A_paint_from_the_warehouse_is_tried_on_in_the_dock()
    {
        game.AwaitPort();
        game.ChangePlayer(player =>
            Inventory.Add(
                player,
                Inventory.Skin,
                ConfigManager.GetInstance().ShipSkin().GetItemByIndex(1)!.Id
            )
        );
        LogInAgain();
        UIMainWindow.Enter(BUILD_TYPE.ARSENAL, 0);
        var list = game.AwaitSeen<UINewWarehouseTableControl>();
        list.tableView!.scrollY = list.tableView.scrollableHeight;
        game.Run(0.5);
        var paint = list
            .Object.GetAllInChildren<UINewWarehouseListCell>()
            .First(cell => cell.data?.bag_type == BagType.Type.ShipSkin);
        hand.Tap(paint.cellButton);
        hand.Tap(game.AwaitSeen<UISkinInfoWindow>().btnConfirm);
        var view = game.AwaitSeen<UIShipAssemblePreviewWindow>();
        game.Await(
            () => view.Object.World.FindFirst<UIDockShip>()?.Object.ChildCount > 0,
            "the ship"
        );
        Assert.False(view.btnUse!.Object.IsActive);
        hand.Tap(view.btnPop);
        game.AwaitSeen<UIWarehouseWindow>();
        Assert.Equal("MainScene", game.Scene);
    }

    /// <summary>Gives the first two things. What is chosen stays so when the player's data change meanwhile.</summary>
    private void GiveFirst()
    {
        var window = game.AwaitSeen<UIAllModifyWindow>();
        var cells = window.Object.GetAllInChildren<UIAllModifyListCell>().Take(2).ToArray();
        hand.Tap(cells[0].Button_SelectBtn);
        hand.Tap(cells[1].Button_SelectBtn);
        window.Bottom!.OnBag();
        Assert.StartsWith("2/", window.Bottom.Text_CurrentSelectNumber!.Text);
        hand.Tap(window.Bottom.Button_Modify);
        game.Await(
            () => window.Bottom.Text_CurrentSelectNumber.Text.StartsWith("0/"),
            "what is left"
        );
    }

    private void LogInAgain()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
    }
}
