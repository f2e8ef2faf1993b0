using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Ships;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ShipsTests : PlayedServer
{
    [Fact]
    public void A_repair_ends_in_its_time_or_for_diamonds()
    {
        Tables.ResourceConversion().Fill("Id;Base;UnreducedDiamond;Exponent", "5;30;1;1");
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        var sent = player["ship"]["ship_list"]![0]!;
        var ships = DataPool.Instance.shipDataMgr;
        sent["hp"] = 10;
        sent["repair_end_time"] = ServerTime.Now + 3000;
        player["role"]["military_accelerate_time"] = 2000;
        ships.Init(player["ship"]);
        Client.StepUntil(() => ships.ListShipItem.Count == 1);
        var ship = ships.ListShipItem[0];
        new ShipDirectRepairRequest().DirectRepair(ship.ShipId);
        Client.StepUntil(() => ship.Hp == 900);
        Assert.Equal((0, true), (ship.RepairEndTime, ship.IsNeedAction));
        // A thousand seconds were left to pay for, at a diamond for every thirty.
        Assert.InRange(FirstDiamonds - JsonUtil.GetInt32(player["role"], "diamond", 0), 33, 34);

        sent["hp"] = 20;
        sent["repair_end_time"] = ServerTime.Now - 1;
        ships.Init(player["ship"]);
        Client.StepUntil(() => ship.Hp == 900);
    }

    [Fact]
    public void A_repair_ends_though_the_question_for_it_was_lost()
    {
        Client.LogIn(Server);
        var ship = Server.Players.Get(70)["ship"]["ship_list"]![0]!;
        (ship["hp"], ship["repair_end_time"]) = (10, ServerTime.Now - 1);
        Client.Ask(ProtocolRoute.SHIP_REPAIR_ALL);
        Assert.Equal((900, 0), (ship.Int("hp"), ship.Int("repair_end_time")));
    }

    [Fact]
    public void All_hurt_ships_are_repaired_for_what_they_cost()
    {
        Tables
            .Ship()
            .Fill("Id;Hp;RepairTime;RepairCostRes", """301;900;600;{"gold":1000,"steel":200}""");
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        Tables.ResourceConversion().Fill("Id;Base;UnreducedDiamond;Exponent", "2;1;1;1");
        Prepare(299);
        Assert.Equal((int)Refusal.Diamonds, Client.Ask(ProtocolRoute.SHIP_REPAIR_ALL).Code);
        var ships = Prepare(300);
        var begun = ServerTime.Now;
        Assert.Equal(200, Client.Ask(ProtocolRoute.SHIP_REPAIR_ALL).Code);
        Assert.Equal((0, 0), (Role("gold"), Role("steel")));
        Assert.Equal(
            [300, 600, 0],
            ships.Items.Select(ship =>
                JsonUtil.GetInt64(ship, "repair_end_time", 0) is not 0 and var end
                    ? (end - begun) / 10 * 10
                    : 0
            )
        );
        // Stored time ends them all at once.
        player["role"]["military_accelerate_time"] = 1000;
        Assert.Equal(200, Client.Ask(ProtocolRoute.SHIP_DIRECT_REPAIR_ALL).Code);
        Assert.All(ships.Items, ship => Assert.Equal(900, ship["hp"]!.ToInt32()));
        Assert.InRange(Role("military_accelerate_time"), 100, 105);

        // A refusal brings back what is on the disk.
        JsonData Prepare(int steel)
        {
            var all = player["ship"]["ship_list"]!;
            while (all.Count < 3)
                new Shipyard(Tables).Build(player, 301);
            all[0]!["hp"] = 450;
            all[1]!["hp"] = 0;
            player["role"]["gold"] = 1500;
            player["role"]["steel"] = steel;
            player["role"]["diamond"] = 0;
            return all;
        }

        int Role(string member) => JsonUtil.GetInt32(player["role"], member, 0);
    }

    [Fact]
    public void A_sold_ship_leaves_her_arms_and_crew()
    {
        Tables.Ship().Fill("Id;Hp;MainGunNum;SellGetRes", """301;900;2;{"steel":250}""");
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        var ship = player["ship"]["ship_list"]![0]!;
        var (id, steel) = (ship["ship_id"]!, JsonUtil.GetInt32(player["role"], "steel", 0));
        var sale = new JsonData { ["ship_id"] = id };
        ship["lock_status"] = true;
        Assert.Equal((int)Refusal.Taken, Client.Ask(ProtocolRoute.SHIP_SELL, sale).Code);
        // A refusal brings back the state before it.
        ship = player["ship"]["ship_list"]![0]!;
        ship["lock_status"] = false;
        ship["use_status"] = Fleets.Unused;
        Assert.Equal(200, Client.Ask(ProtocolRoute.SHIP_SELL, sale).Code);
        Assert.Equal(0, player["ship"]["ship_list"]!.Count);
        Assert.Equal(steel + 250, JsonUtil.GetInt32(player["role"], "steel", 0));
        foreach (
            var (feature, list) in new[] { ("captain", "captain_list"), ("sailor", "sailor_list") }
        )
            Assert.Equal(0, player[feature][list]![0]!["ship"]!.ToInt32());
        Assert.DoesNotContain(
            player["bag"]["gun_list"]!.Items,
            gun => JsonUtil.GetInt32(gun, "ship_id", 0) == id.ToInt32()
        );
    }
}
