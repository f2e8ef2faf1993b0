/*
 * Checks the player's bag: how news from the server changes it, what it lists as free, how it
 * sorts, and what it shows while another player's ship is viewed. The constructor starts from a
 * fresh DataPool and fills small tables; Receive then hands JSON to the bag and steps the app
 * before anything is read. Whether a thing is taken comes from two places, the server's in_use
 * flag and BagBeenUsedManager, and the lists don't all ask the same one. The singletons are
 * shared, so Dispose destroys them after each test.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Items;

public sealed class BagDataManagerTests : IDisposable
{
    private readonly TestApp app = new();

    public BagDataManagerTests()
    {
        DataPool.Destroy();
        var tables = ConfigManager.GetInstance();
        tables
            .Gun()
            .Fill("Id;GunPosition;Quality;Speed", "7;1;2;5", "8;4;3;0", "9;3;1;0", "10;2;4;0");
        // Equipment type 5 belongs to EquipType 1, and type 15 to EquipType 5; ids, types and
        // kinds are easily mixed up in the cases below.
        tables.Equip().Fill("Id;EquipType;Speed;Hits", "5;1;3;2", "15;5;0;0");
        tables.Plane().Fill("Id;PlaneType;Speed;Hits", "52;1;3;2");
        tables.Ship().Fill("Id;ShipSkin", "301;[1000109,1000110]");
    }

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    public void Dispose()
    {
        BagBeenUsedManager.Destroy();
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
        // Lists may also come as objects, whose keys are ignored. Gun 2 gets only a lock, so it
        // keeps its type and stays the same instance, and "del" removes gun 3.
        Receive(
            """{"gun_list":{"x":{"gun_id":2,"lock_status":true},"y":{"gun_id":3,"del":true}}}"""
        );
        // The changed gun moves behind the untouched one, hence 4 before 2.
        Assert.Equal([4, 2], Bag.ListGunsItem.Select(item => item.GunId));
        Assert.Same(gun, Bag.GetGunItemData(2));
        Assert.Equal((7, true), (gun!.GunType, gun.IsLock));
        Assert.Equal("1:1 2:2", Room);
        Assert.Equal((9, 5), (Bag.BagSumCapacity, Bag.GetEquipType(1)));
    }

    [Fact]
    public void The_dock_of_another_player_shows_that_ship_s_arms()
    {
        // Gun id 2 exists on both sides, as type 7 in the player's bag and type 8 on the viewed
        // ship, so the answer shows which side was asked.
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

    [Fact]
    public void The_next_viewed_ship_shows_only_her_own_arms()
    {
        DockSceneParams.Instance.isEnemy = true;
        View("""{"ship_id":1,"main_gun_list":[{"gun_id":2,"type":7}],"equip_list":[5]}""");
        View("""{"ship_id":2,"main_gun_list":[{"gun_id":2,"type":8}]}""");
        // The second ship replaces the first completely: gun 2 has her type, and equipment 5,
        // which she lacks, gives 0.
        Assert.Equal((8, 0), (Bag.GetGunType(2), Bag.GetEquipType(5)));

        static void View(string ship) =>
            DataPool.Instance.shipDataMgr.SetListEnemyShipItem(JsonData.Parse(ship));
    }

    [Fact]
    public void What_is_free_is_asked_for_in_two_ways()
    {
        Receive(
            """
            {"gun_list":[{"gun_id":1,"type":7},{"gun_id":2,"type":8},{"gun_id":3,"type":9},{"gun_id":4,"type":10},
             {"gun_id":5,"type":7,"in_use":true}],"plane_list":[{"plane_id":6,"type":52}],
             "equip_list":[{"equip_id":7,"type":5},{"equip_id":8,"type":15},{"equip_id":9,"type":5,"in_use":true}]}
            """
        );
        // The server doesn't know of this one yet.
        BagBeenUsedManager.Instance.SetEquipBeenUsedShip(7, 30);
        // Asking for ids of main guns also brings gun 3, whose row has position 3, while the list
        // of entries below keeps to position 1. Gun 5 is in use and appears in neither.
        Assert.Equal([1, 3], Bag.GetGunIdList(BagType.GunPosition.MainGun));
        List<BagAllItemData> guns = [];
        Bag.GetGunList(guns, BagType.GunPosition.MainGun);
        Assert.Equal([1], guns.Select(gun => gun.Id));
        // The fort list takes guns 1, 3 and 4, but not gun 2, whose row has position 4.
        Bag.GetFortGunList(guns, 0);
        Assert.Equal([1, 3, 4], guns.Select(gun => gun.Id));
        // The id list goes by BagBeenUsedManager: piece 7 is left out as just assigned, and piece
        // 9 is offered despite its in_use flag. The list of entries below does the reverse.
        Assert.Equal([9], Bag.GetEquipIdList(BagType.EquipType.Radar));
        List<BagEquipData> equipment = [];
        Bag.GetEquipList(equipment, 0);
        Assert.Equal([7, 8], equipment.Select(piece => piece.Id));
        Assert.Equal([6], Bag.GetPlaneIdList());
    }

    [Fact]
    public void A_paint_takes_room_once_and_only_while_it_is_owned()
    {
        const string Paint = """{"ship_skin_list":[{"skin_id":1000109,"type":1000109}]}""";
        Receive(Paint);
        // Receiving the same paint again must not add a second entry.
        Receive(Paint);
        Assert.Equal("1000109:5", Room);
        List<BagAllItemData> fitting = [];
        // Row 301 names this paint among its ShipSkin values, which is what makes it fit.
        Bag.GetSkinList(fitting, 301);
        Assert.Equal(1000109, Assert.Single(fitting).Id);
        Receive("""{"ship_skin_list":[{"skin_id":1000109,"del":true}]}""");
        Assert.Equal(("", false), (Room, Bag.IsHaveSkin(1000109)));
    }

    [Fact]
    public void The_best_come_first()
    {
        Receive(
            """
            {"gun_list":[{"gun_id":1,"type":9},{"gun_id":2,"type":10},{"gun_id":3,"type":9,"transform":{"lv":2}}]}
            """
        );
        Bag.SortListGunsItem();
        Bag.SortListAllItem();
        // Quality decides first, so gun 2 with 4 leads. Guns 3 and 1 are of one type, and the
        // transform level 2 puts gun 3 ahead.
        Assert.Equal([2, 3, 1], Bag.ListGunsItem.Select(gun => gun.GunId));
        Assert.Equal([2, 3, 1], Bag.ListAllItem.Select(entry => entry.Id));
    }

    [Theory]
    [InlineData(7, BagType.Type.Gun, "22:5")]
    [InlineData(5, BagType.Type.Equip, "33:3 24:2")]
    [InlineData(52, BagType.Type.Plane, "")]
    public void An_entry_tells_what_its_row_adds_to_a_ship(int type, int kind, string attributes)
    {
        var entry = new BagAllItemData();
        // The gun's speed of 5 becomes attribute 22, the equipment's speed and hits become 33 and
        // 24. The plane's row has the same 3 and 2 but adds nothing.
        entry.Init(1, type, kind);
        Assert.Equal(kind, entry.TabType);
        Assert.Equal(
            attributes,
            string.Join(
                ' ',
                entry.all_atrr_list.Select(each => $"{each.Key}:{each.Value.AddAtrributeValue}")
            )
        );
    }

    [Fact]
    public void The_factory_s_newest_work_is_known()
    {
        Receive(
            """
            {"gun_schedule_list":[{"gun_id":5,"product_index":1,"type":7,"product_end_time":9}],
             "unfinish_schedule_list":[{"schedule_id":3,"productType":2,"product_index":2}]}
            """
        );
        Assert.Equal((0, true), (Bag.NewGunID, Bag.isHaveUnfinishEvent));
        // Unlike things in the bag, work in the factory is replaced as a whole: gun 5 comes
        // without a type this time and its type falls to 0.
        Receive("""{"gun_schedule_list":[{"gun_id":6,"type":8},{"gun_id":5,"product_index":4}]}""");
        Assert.Equal((6, 8), (Bag.NewGunID, Bag.GetProductType(6)));
        Assert.Equal((4, 0), (Bag.GetProductItemDataById(5)!.ProductIndex, Bag.GetProductType(5)));
        Assert.Equal(
            6,
            Bag.GetProductItemDataWithScheduleProductId(BagType.Type.Gun, 0)!.ProductId
        );
        // Unfinished work is found by kind and id together, so the same id under another kind
        // gives null.
        Assert.NotNull(Bag.GetUnfinishItemData(BagType.Type.Gun, 3));
        Assert.Null(Bag.GetUnfinishItemData(BagType.Type.Torpedo, 3));
        Receive(
            """{"gun_schedule_list":[{"gun_id":5,"del":true}],"unfinish_schedule_list":[{"schedule_id":3,"del":true}]}"""
        );
        Assert.Equal((-1, 0), (Bag.GetArmsProduceType(5), Bag.UnfinishListProduct.Count));
    }

    [Fact]
    public void A_thing_stays_with_its_first_user()
    {
        var users = BagBeenUsedManager.Instance;
        // The entry "x" is no number and is skipped. Thing 4 then stays with ship 7 until it is
        // cleared, and planes are counted apart from equipment, so plane 3 has no user, which
        // reads as 0.
        users.SetEquipBeenUsedShip(JsonData.Parse("""[3,"x",4]"""), 7);
        users.SetEquipBeenUsedShip(4, 8);
        Assert.Equal((7, 7, 0), (User(3), User(4), users.IsPlaneBeenUsed(3)));
        users.ClearEquipBeenUsedData(4);
        users.SetEquipBeenUsedShip(4, 8);
        Assert.Equal(8, User(4));

        int User(int id) => users.IsEquipBeenUsed(id);
    }

    [Fact]
    public void Planes_that_leave_an_airport_are_free_again()
    {
        Receive("""{"plane_list":[{"plane_id":6,"type":52},{"plane_id":7,"type":52}]}""");
        var airport = new BuildItemData();
        airport.Init(JsonData.Parse("""{"build_id":9,"plane_id_list":[6,7]}"""));
        Assert.Empty(Bag.GetPlaneIdList());
        // The new list replaces the old one: plane 6 is missing from it and becomes free, while 7
        // stays taken.
        airport.Init(JsonData.Parse("""{"build_id":9,"plane_id_list":[7]}"""));
        Assert.Equal([6], Bag.GetPlaneIdList());
    }

    /// <summary>
    /// Writes the entries as id:bag_type in list order, so one comparison covers content, kind and
    /// order.
    /// </summary>
    private static string Room =>
        string.Join(' ', Bag.ListAllItem.Select(item => $"{item.Id}:{item.bag_type}"));

    private void Receive(string json)
    {
        Bag.Init(JsonData.Parse(json));
        // The bag may spread its work over several steps; ten of them let it finish before a test
        // reads the lists.
        for (var i = 0; i < 10; i++)
            app.Step();
    }
}
