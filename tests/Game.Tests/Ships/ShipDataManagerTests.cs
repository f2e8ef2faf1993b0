using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Ships;

public sealed class ShipDataManagerTests : IDisposable
{
    private const int Cruiser = 3011;

    private readonly WindowGame game = new();

    public ShipDataManagerTests() => ConfigManagerBase.Instance.LoadAllConfigJson();

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    private static BagBeenUsedManager Bag => BagBeenUsedManager.Instance;

    public void Dispose()
    {
        Bag.OnPlayerLogout();
        game.Dispose();
    }

    [Fact]
    public void What_the_server_moves_to_another_ship_stays_there()
    {
        Receive(Ship(1, equip: 71, gun: 81), Ship(2, equip: 72, gun: 82));
        Assert.Equal((1, 2), (Bag.IsEquipBeenUsed(71), Bag.IsEquipBeenUsed(72)));
        Assert.Equal([1, 2], Ships.ListShipItem.Select(ship => ship.ShipId));

        Receive(Ship(2, equip: 71, gun: 82));
        Assert.Equal((2, 0), (Bag.IsEquipBeenUsed(71), Bag.IsEquipBeenUsed(72)));

        Receive(new JsonData { ["ship_id"] = 1, ["del"] = true });
        Assert.Equal(2, Bag.IsEquipBeenUsed(71));
        Assert.Equal((0, 2), (Bag.IsGunBeenUsed(81), Bag.IsGunBeenUsed(82)));
        Assert.Equal(2, Assert.Single(Ships.ListShipItem).ShipId);
    }

    [Fact]
    public void A_long_list_comes_in_parts()
    {
        Ships.AddShipListToArr(List(Ship(1, 71, 81)));
        Ships.AddShipListToArr(List(Ship(2, 72, 82)));
        Receive(Ship(3, 73, 83));
        Assert.Equal([1, 2], Ships.ListShipItem.Select(ship => ship.ShipId));
    }

    private static JsonData Ship(int id, int equip, int gun) =>
        new()
        {
            ["ship_id"] = id,
            ["type"] = Cruiser,
            ["equip_id_list"] = JsonData.NewArray([equip]),
            ["main_gun_list"] = JsonData.NewArray([new JsonData { ["gun_id"] = gun }]),
        };

    private static JsonData List(params JsonData[] ships) =>
        new() { ["ship_list"] = JsonData.NewArray(ships) };

    private void Receive(params JsonData[] ships)
    {
        Ships.Init(List(ships));
        game.Run(0.5);
    }
}
