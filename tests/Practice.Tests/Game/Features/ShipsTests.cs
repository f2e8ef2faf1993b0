using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Ships;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ShipsTests : PlayedServer
{
    [Fact]
    public void A_fleet_takes_the_form_that_its_player_gives_it()
    {
        Client.LogIn(Server);
        var (ships, fleets) = (DataPool.Instance.shipDataMgr, DataPool.Instance.fleetDataMgr);
        ships.Init(Client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]);
        fleets.Init(Client.Ask(ProtocolRoute.USER_FLEET_INFO).JsonObject!["fleet"]);
        Client.StepUntil(() => ships.ListShipItem.Count == 1 && fleets.ListFleetItem.Count == 3);
        var ship = ships.ListShipItem[0];

        fleets.GetFleetByIndex(1)!.AddShipToFleet(ship.ShipId, 5);
        new FleetSetRequest().SetFleet(fleets.GetFleetJsonData(1));
        Client.StepUntil(() =>
            fleets.GetFleetShipItemDataByPosition(1, 5) is { FleetShipType: 301 }
        );
        Assert.Equal((int)Refusal.Failed, Client.Ask(ProtocolRoute.FLEET_SET, Fleet(2, 5, 5)).Code);
        Assert.Equal((int)Refusal.Failed, Client.Ask(ProtocolRoute.FLEET_SET, Fleet(4, 1)).Code);
        Assert.Equal(200, Client.Ask(ProtocolRoute.FLEET_SET, Fleet(2)).Code);
        Assert.True(ships.IsShipUse(ship.ShipId));
        Assert.Equal(200, Client.Ask(ProtocolRoute.FLEET_SET, Fleet(1)).Code);
        Client.StepUntil(() => !ships.IsShipUse(ship.ShipId));
        Assert.Empty(fleets.GetFleetShipItemList(1)!);

        JsonData Fleet(int number, params int[] places) =>
            new()
            {
                ["fleet_index"] = number,
                ["fleet_ship_list"] = JsonData.NewArray(
                    places.Select(place => new JsonData
                    {
                        ["ship_id"] = ship.ShipId,
                        ["position"] = place,
                    })
                ),
            };
    }

    [Fact]
    public void A_repair_ends_in_its_time_or_for_diamonds()
    {
        Tables.ResourceConversion().Fill("Id;Base;UnreducedDiamond;Exponent", "5;30;1;1");
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        var sent = player["ship"]["ship_list"]![0]!;
        var ships = DataPool.Instance.shipDataMgr;
        sent["hp"] = 10;
        sent["repair_end_time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 3000;
        player["role"]["military_accelerate_time"] = 2000;
        ships.Init(player["ship"]);
        Client.StepUntil(() => ships.ListShipItem.Count == 1);
        var ship = ships.ListShipItem[0];
        new ShipDirectRepairRequest().DirectRepair(ship.ShipId);
        Client.StepUntil(() => ship.Hp == 900);
        Assert.Equal((0, true), (ship.RepairEndTime, ship.IsNeedAction));
        // A thousand seconds were left to pay for, at a diamond for every thirty.
        Assert.InRange(JsonUtil.GetInt32(player["role"], "diamond", 0), 466, 467);

        sent["hp"] = 20;
        sent["repair_end_time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds() - 1;
        ships.Init(player["ship"]);
        Client.StepUntil(() => ship.Hp == 900);
    }
}
