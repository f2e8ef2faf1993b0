/*
 * Checks how ShipDataManager turns the server's ship lists into ships, and how BagBeenUsedManager
 * keeps track of which ship carries an item. Most tests send JSON through Receive, which hands it
 * to Init and lets the game run until it is read. Long lists are collected in parts first, and
 * Init then starts to read them over some time. The flag isEnemy in DockSceneParams marks that
 * another player's ship is shown, whose items must not touch the own ones.
 */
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

    /// <summary>
    /// The bag and the dock's parameters are shared and would carry ships and the isEnemy flag into
    /// the next test.
    /// </summary>
    public void Dispose()
    {
        Bag.OnPlayerLogout();
        DockSceneParams.Destroy();
        game.Dispose();
    }

    [Fact]
    public void What_the_server_moves_to_another_ship_stays_there()
    {
        Receive(Ship(1, equip: 71, gun: 81), Ship(2, equip: 72, gun: 82));
        // The bag answers with the id of the ship that carries the item, and 0 means that the item
        // is free.
        Assert.Equal((1, 2), (Bag.IsEquipBeenUsed(71), Bag.IsEquipBeenUsed(72)));
        Assert.Equal([1, 2], Ships.ListShipItem.Select(ship => ship.ShipId));

        // The message speaks of ship 2 alone, yet it has to take 71 from ship 1 and set 72 free,
        // as it is no longer in the list of ship 2.
        Receive(Ship(2, equip: 71, gun: 82));
        Assert.Equal((2, 0), (Bag.IsEquipBeenUsed(71), Bag.IsEquipBeenUsed(72)));
        Assert.Empty(Ships.GetEquipList(1)!);

        // Ship 1 once had 71 but lost it to ship 2. Deleting her may free gun 81, which is still
        // hers, but not 71.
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
        // As parts are waiting, Init reads those and not the list it is given; ship 3 therefore
        // doesn't appear.
        Receive(Ship(3, 73, 83));
        Assert.Equal([1, 2], Ships.ListShipItem.Select(ship => ship.ShipId));
    }

    [Fact]
    public void News_that_comes_while_the_parts_are_read_is_the_last_word()
    {
        Ships.AddShipListToArr(List(Ship(1, 71, 81)));
        Ships.AddShipListToArr(List(Ship(2, 72, 82)));
        // An empty message is enough to start reading the parts. The next Init comes before the
        // game has run, and its ship 2 with 73 has to win over the waiting one with 72.
        Ships.Init(new JsonData());
        Ships.Init(List(Ship(2, 73, 82), Ship(3, 74, 83)));
        game.Run(0.5);
        Assert.Equal([1, 2, 3], Ships.ListShipItem.Select(ship => ship.ShipId));
        Assert.Equal([73], Ships.GetEquipList(2)!);
    }

    [Fact]
    public void A_list_that_is_still_read_at_a_logout_ends_there()
    {
        Ships.AddShipListToArr(List(Ship(1, 71, 81)));
        Ships.AddShipListToArr(List(Ship(2, 72, 82)));
        Ships.Init(new JsonData());
        // Clearing the bag alone would not do: if the reading went on during the run below, it
        // would enter 71 and 72 again.
        DataPool.Instance.OnPlayerLogout();
        Bag.OnPlayerLogout();
        game.Run(0.5);
        Assert.Equal((0, 0), (Bag.IsEquipBeenUsed(71), Bag.IsEquipBeenUsed(72)));
    }

    [Fact]
    public void A_ship_of_another_player_takes_nothing_from_the_own_ones()
    {
        Receive(Ship(1, equip: 71, gun: 81));
        Ships.InfoAppointUserShipData(new JsonData { ["ship_info"] = Ship(5, 71, 81) });
        DockSceneParams.Instance.isEnemy = true;
        // The foreign ships carry the same ids 71 and 81 as the own ship 1, so a wrong entry in
        // the bag would show as 5 or 6 instead of 1.
        var viewed = Ship(6, 71, 81);
        viewed["captain"] = 9;
        viewed["equip_num"] = 3;
        viewed["torpedo_list"] = JsonData.NewArray([40341]);
        viewed["sailor_list"] = JsonData.Parse("""[{"position":2,"sailor_id":77}]""");
        Ships.SetListEnemyShipItem(viewed);
        var ship = Ships.GetDockShipItemData(6)!;
        DockSceneParams.Instance.isEnemy = false;

        Assert.Equal((1, 1), (Bag.IsEquipBeenUsed(71), Bag.IsGunBeenUsed(81)));
        Assert.Equal(0, ship.Captain);
        // Positions count from 1, so the sailor at position 2 stands at index 1 of the four
        // places. The bare number sent as captain leaves Captain at 0.
        Assert.Equal([0, 77, 0, 0], ship.SailorList);
        Assert.Equal([40341], ship.TorpeodList);
        Assert.Equal(3, ship.Equip_Num);
    }

    [Fact]
    public void The_own_ships_keep_what_they_carry_while_another_players_is_shown()
    {
        Receive(Ship(1, equip: 71, gun: 81));
        DockSceneParams.Instance.isEnemy = true;
        // The own ship's list is read again while the flag is set; it must not come out empty
        // because foreign ships keep out of the bag.
        Receive(Ship(1, equip: 71, gun: 81));
        Assert.Equal([71], Ships.GetEquipList(1)!);
    }

    [Fact]
    public void Guns_of_another_players_ship_count_with_her_own_crew()
    {
        var tables = ConfigManager.GetInstance();
        tables.Gun().Fill("Id;AttackType;GunPosition;Power", "40;1;1;300");
        tables.CaptainLevel().Fill("Id;Seq;Level;Power", "60;0;1;500");
        var viewed = new JsonData
        {
            ["ship_id"] = 6,
            ["type"] = Cruiser,
            ["main_gun_list"] = JsonData.Parse("""[{"gun_id":81,"type":40}]"""),
            ["captain"] = JsonData.Parse("""{"captain_id":9,"type":60,"lv":1,"buff_list":[]}"""),
        };
        DockSceneParams.Instance.isEnemy = true;
        Ships.SetListEnemyShipItem(viewed);
        // The captain's Power of 500 counts as ten-thousandths: 300 + 300 * 500 / 10000 = 315.
        Assert.Equal(
            315,
            ShipWorth.Instance.Get(Ships.GetDockShipItemData(6))!.Equipment.SeaAttack
        );

        // The next one has no captain.
        viewed.Remove("captain");
        // The ship's id stays 6, so a worth kept from the last look would still be 315 here.
        Ships.SetListEnemyShipItem(viewed);
        Assert.Equal(
            300,
            ShipWorth.Instance.Get(Ships.GetDockShipItemData(6))!.Equipment.SeaAttack
        );
    }

    [Fact]
    public void A_short_message_keeps_who_the_ship_is_and_wipes_what_is_on_her()
    {
        var sent = Ship(1, equip: 71, gun: 81);
        sent["name"] = "Halcyon";
        sent["captain"] = 4;
        sent["repair_end_time"] = 100;
        sent["use_status"] = JsonData.NewArray([false, true]);
        sent["transform"] = new JsonData { ["lv"] = 2 };
        Receive(sent);
        var ship = Ships.GetShipItemData(1)!;
        // The list itself is held, not a copy. It is empty after the next message, so the manager
        // clears lists in place, and whoever holds one sees the change.
        var equipment = ship.EquipList;
        Assert.Equal((4, 2, false), (ship.Captain, ship.Modify_Lv, ship.IsNeedAction));
        Assert.Equal([71], equipment);
        Assert.Contains(3, ship.Attributes.Keys);

        Receive(new JsonData { ["ship_id"] = 1, ["hp"] = 7 });
        Assert.Equal(("Halcyon", Cruiser, 7), (ship.Name, ship.Type, ship.Hp));
        // What the message leaves out falls back to zero. She has hit points and no end of repair
        // now, which makes IsNeedAction true; the message after this one has no hit points either
        // and makes it false.
        Assert.Equal((0, 0, true), (ship.Captain, ship.Modify_Lv, ship.IsNeedAction));
        Assert.Empty(equipment);
        Assert.Empty(ship.MainGunList);
        // The use status is among the things that outlast a message without them, like name and
        // type.
        Assert.True(ship.IsUse(ShipUseType.RES_ISLAND_USE));
        Receive(new JsonData { ["ship_id"] = 1 });
        Assert.False(ship.IsNeedAction);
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

    /// <summary>
    /// Init just begins the reading, so the game has to run before anything can be checked.
    /// </summary>
    private void Receive(params JsonData[] ships)
    {
        Ships.Init(List(ships));
        game.Run(0.5);
    }
}
