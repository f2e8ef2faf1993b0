using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Items;

public sealed class BagDataManagerTests : IDisposable
{
    private readonly TestApp app = new();

    public BagDataManagerTests()
    {
        DataPool.Destroy();
        ConfigManager.GetInstance().Gun().Fill("Id;GunPosition", "7;1", "8;4");
    }

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    public void Dispose()
    {
        DockSceneParams.Destroy();
        DataPool.Destroy();
        app.Dispose();
    }

    [Fact]
    public void News_changes_only_what_it_names()
    {
        Receive(
            """
            {"capacity":9,"equip_list":[{"equip_id":1,"type":5}],
             "gun_list":[{"gun_id":2,"type":7},{"gun_id":3,"type":8},{"gun_id":4,"type":6}]}
            """
        );
        Assert.Equal(9, Bag.BagSumCapacity);
        // No row describes the last gun, so it takes no room.
        Assert.Equal("1:1 2:2 3:4", Room);

        var gun = Bag.GetGunItemData(2);
        Receive(
            """{"gun_list":{"x":{"gun_id":2,"lock_status":true},"y":{"gun_id":3,"del":true}}}"""
        );
        Assert.Equal([4, 2], Bag.ListGunsItem.Select(item => item.GunId));
        Assert.Same(gun, Bag.GetGunItemData(2));
        Assert.Equal((7, true), (gun!.GunType, gun.IsLock));
        Assert.Equal("1:1 2:2", Room);
        Assert.Equal((9, 5), (Bag.BagSumCapacity, Bag.GetEquipType(1)));
    }

    [Fact]
    public void The_dock_of_another_player_shows_that_ship_s_arms()
    {
        Receive("""{"equip_list":[{"equip_id":31,"type":5}],"gun_list":[{"gun_id":2,"type":7}]}""");
        DockSceneParams.Instance.isEnemy = true;
        DataPool.Instance.shipDataMgr.SetListEnemyShipItem(
            JsonData.Parse(
                """
                {"ship_id":1,"main_gun_list":[{"gun_id":2,"type":8}],"equip_list":[31],
                 "plane_list":[{"plane_id":4,"type":52}],"captain":{"captain_id":6}}
                """
            )
        );
        Assert.Equal(8, Bag.GetGunType(2));
        Assert.Equal((31, 52), (Bag.GetEquipType(31), Bag.GetPlaneType(52)));
        DockSceneParams.Instance.isEnemy = false;
        Assert.Equal((7, 5), (Bag.GetGunType(2), Bag.GetEquipType(31)));
    }

    private static string Room =>
        string.Join(' ', Bag.ListAllItem.Select(item => $"{item.Id}:{item.bag_type}"));

    private void Receive(string json)
    {
        Bag.Init(JsonData.Parse(json));
        for (var i = 0; i < 10; i++)
            app.Step();
    }
}
