using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Guild;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Fleet;

public sealed class ShipTileTests : IDisposable
{
    private readonly WindowGame game = new();

    public ShipTileTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    /// <summary>The bag is read over some frames, and a ship's own news are quicker.</summary>
    [Fact]
    public void A_tile_counts_the_plane_that_comes_after_its_ship()
    {
        GuildMapGallery.GiveFleets();
        UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIGuildMyFleet, true);
        game.Run(0.5);
        const int id = 77;
        var plane = ConfigManager.GetInstance().Plane().GetItems().MaxBy(row => row.FightCapacity)!;
        var ship = game.World.FindAll<GuildFleetStripCell>().First(cell => cell.ShipId != 0).ShipId;
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["plane_list"] = JsonData.NewArray(
                    new JsonData { ["plane_id"] = id, ["type"] = plane.Id }
                ),
            }
        );
        DataPool.Instance.shipDataMgr.Init(
            new JsonData
            {
                ["ship_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["ship_id"] = ship,
                        ["plane_id_list"] = JsonData.NewArray((JsonData)id),
                    }
                ),
            }
        );
        game.Run(0.5);
        var tile = game.World.FindAll<GuildFleetStripCell>().Single(cell => cell.ShipId == ship);
        Assert.Equal(
            ShipDataInfoManager.Instance.GetShipPower(ship).ToString(CultureInfo.InvariantCulture),
            tile.showPanel!.Find("PowerIcon/PowerValue")!.Get<Label>()!.Text
        );
    }

    /// <summary>The strongest stand first, also when only the bag's news tell that a ship is strong.</summary>
    [Fact]
    public void A_ship_moves_up_when_her_planes_come_after_her()
    {
        GuildMapGallery.GiveFleets();
        UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIGuildMyFleet, true);
        game.Run(0.5);
        var list = game.World.FindFirst<GuildFleetStripList>()!;
        var ships = DataPool.Instance.shipDataMgr;
        var weakest = list.ListShipType.Last(id => !ships.GetShipItemData(id)!.IsUse());
        int[] planes = [.. Enumerable.Range(1000, 50)];
        ships.Init(
            new JsonData
            {
                ["ship_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["ship_id"] = weakest,
                        ["plane_id_list"] = JsonData.NewArray(planes.Select(id => (JsonData)id)),
                    }
                ),
            }
        );
        game.Run(0.5);
        Assert.NotEqual(weakest, list.ListShipType[0]);
        var best = ConfigManager.GetInstance().Plane().GetItems().MaxBy(row => row.FightCapacity)!;
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["plane_list"] = JsonData.NewArray(
                    planes.Select(id => new JsonData { ["plane_id"] = id, ["type"] = best.Id })
                ),
            }
        );
        game.Run(0.5);
        Assert.Equal(weakest, list.ListShipType[0]);
    }
}
