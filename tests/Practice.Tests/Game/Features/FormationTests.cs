using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Ships;
using Saltmere.Practice.Game;
using TesselNet;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class FormationTests : PlayedServer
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

    [Theory]
    // A ship from outside takes the place of another one; one from inside changes with her.
    [InlineData("1@1 2@2", 1, "3@2 2@2", "1@1 3@2")]
    [InlineData("1@1 2@2", 1, "1@2 2@2", "1@2 2@1")]
    [InlineData("1@1 2@2", 1, "1@7", "1@7 2@2")]
    [InlineData("1@1 2@2", 0, "2@2", "1@1")]
    // Two ships are the limit here.
    [InlineData("1@1 2@2", 1, "3@3", null)]
    [InlineData("1@1", 1, "2@10", null)]
    [InlineData("1@1", 1, "9@2", null)]
    public void Ships_come_and_go_one_by_one(
        string before,
        int isInstall,
        string named,
        string? after
    )
    {
        Tables.Ship().Fill("Id;Hp;Weight", "301;900;500");
        Tables.InitBuild().Fill("Id;BuildType;BuildLv", "1;10001;1");
        Tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", "10001;1;1;1200");
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        new Shipyard(Tables).Build(player, 301);
        new Shipyard(Tables).Build(player, 301);
        var ids = player["ship"]["ship_list"]!.Items.Select(ship => ship["ship_id"]!).ToList();
        Assert.Equal(200, Send(before).Code);
        Assert.Equal(after != null, Send(named, isInstall).Code == 200);
        var fleet = player["fleet"]["fleet_list"]![0]!["ship_list"]!.Items;
        var found = fleet
            .Select(berth =>
                $"{ids.FindIndex(id => id.ToInt32() == berth["ship_id"]!.ToInt32()) + 1}@{berth["position"]}"
            )
            .Order();
        Assert.Equal(after ?? before, string.Join(' ', found));

        RequestData Send(string ships, int? install = null)
        {
            var body = new JsonData
            {
                ["fleet_index"] = 1,
                ["fleet_ship_list"] = JsonData.NewArray(
                    ships
                        .Split(' ')
                        .Select(ship => ship.Split('@').Select(int.Parse).ToArray())
                        .Select(ship => new JsonData
                        {
                            ["ship_id"] = ids.ElementAtOrDefault(ship[0] - 1) ?? 0,
                            ["position"] = ship[1],
                        })
                ),
            };
            if (install is { } flag)
                body["is_install"] = flag;
            return Client.Ask(ProtocolRoute.FLEET_SET, body);
        }
    }
}
