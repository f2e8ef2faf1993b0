using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Fleet;

/// <summary>Ships that guard the port, stationed by a finger on the screen.</summary>
public sealed class MilitaryPortTests : IDisposable
{
    private const int First = 900;
    private const int Second = 901;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public MilitaryPortTests()
    {
        hand = new Hand(game);
        game.AwaitPort();
        var buildings = game.Servers.Game.Players.All.First()["building"]["build_list"]!;
        var post = buildings.Items.First();
        foreach (var id in new[] { First, Second })
            buildings.Add(
                new JsonData
                {
                    ["build_id"] = id,
                    ["type"] = BUILD_TYPE.MILITARY_AIRPORT,
                    ["lv"] = 9,
                    ["position"] = post["position"]!.ToInt32(),
                    ["ship_id_list"] = JsonData.NewArray(),
                }
            );
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        game.Await(() => Port(Second) != null, "the ports");
    }

    private World World => game.Core.World;

    private UIMilitaryPortWindow Window => World.FindFirst<UIMilitaryPortWindow>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_ship_comes_to_the_second_port_and_is_called_back_from_the_first_ones_view()
    {
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIMILITARYPORT, "UIMilitaryPort")!
            .Get<UIMilitaryPortWindow>()!
            .BuildId = Second;
        game.Run(1);
        Assert.Equal(2, Window.CurrentTag);
        var ship = Card(0).ShipId;
        Card(0).cellData!.Name = "Petrel";
        Card(0).Reload();
        Assert.Equal("Petrel", NameOn(Card(0)));
        var afloat = Afloat;
        hand.Tap(Card(0).button);
        hand.Tap(Order);
        game.Await(() => Port(Second)!.ListShip.SequenceEqual([ship]), "her in the port");
        game.Run(0.5);
        var berths = Window.groupControl!.listGroup;
        Assert.Equal((true, ship), (berths[0].CellEnable, berths[0].ShipId));
        Assert.Equal(berths[0].cellData!.ShipConfig!.ShipName, NameOn(berths[0]));
        Assert.Equal(afloat, Afloat);

        // A tap on the third port, which isn't built, changes nothing.
        hand.Tap(Window.MilitaryPortTypeControl!.listData[2]);
        Assert.Equal(Second, Window.BuildId);
        hand.Tap(Window.MilitaryPortTypeControl.listData[0]);
        Assert.Equal(First, Window.BuildId);
        Assert.False(berths[0].CellEnable);
        hand.Tap(Card(0).button);
        hand.Tap(Order);
        game.Await(() => Port(Second)!.ListShip.Count == 0, "her leave");
        game.Run(0.5);
        Assert.Equal(afloat, Afloat);
    }

    [Fact]
    public void Another_kind_comes_in_the_other_strip_and_fills_it_up()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIMILITARYPORT, "UIMilitaryPort");
        game.Run(1);
        var list = Window.tableView!;
        var strip = list.currentTableview!;
        var kind = Card(0).cellData!.ShipConfig!.Kind;
        list.RefreshData(kind);
        game.Run(1);
        Assert.NotSame(strip, list.currentTableview);
        Assert.False(strip.Object.IsActive);
        Assert.All(
            list.currentTableview!.GetVisiableCells().Values.Cast<UIMilitaryPortListCell>(),
            card =>
                Assert.True(
                    card.cellData == null
                        ? !card.button!.IsInteractable
                        : card.cellData.ShipConfig!.Kind == kind
                )
        );
        Assert.Equal(6, list.GetNumberOfRowsForTableView(list.currentTableview));
    }

    private static string NameOn(ShipTile tile) =>
        tile.showPanel!.Find("ShipName")!.Get<Label>()!.Text;

    /// <summary>The ships and buoys on the port's water.</summary>
    private int Afloat => World.FindAll<Afloat>(inactive: true).Count;

    private static BuildItemData? Port(int id) =>
        DataPool.Instance.buildDataMgr.GetBuildItemById(id);

    private Button Order =>
        World.FindFirst<UICommandPostEquipShipInfoNew>()!.Image_ButtonPar!.GetInChildren<Button>()!;

    private UIMilitaryPortListCell Card(int column) =>
        (UIMilitaryPortListCell)Window.tableView!.currentTableview!.GetCellColumn(column)!;
}
