using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Island;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>A new player's battery has one gun of two, and his ship carries two.</summary>
public sealed class StationTests : PlayedServer
{
    public StationTests()
    {
        Tables.Build().Fill("Id;GunNum", "10016;2", "10002;0");
        Tables.BuildLevel().Fill("Id;Level;PlaneNum", "10002;0;0", "10002;1;1");
        Tables.Gun().Fill("Id;GunPosition", "401;1", "409;4");
        Client.LogIn(Server);
    }

    private JsonData Battery =>
        Server.Players.Get(70)["building"]["build_list"]!.Items.First(building =>
            building["type"]!.ToInt32() == 10016
        );

    [Fact]
    public void Guns_take_the_first_free_place_and_only_when_they_are_free()
    {
        var (first, spare, another) = (Guns()[0], Give(401), Give(401));
        Assert.Equal(200, Ask(ProtocolRoute.BUILDING_SET_GUN, spare));
        Assert.Equal((int)Refusal.Taken, Ask(ProtocolRoute.BUILDING_SET_GUN, spare));
        Assert.Equal((int)Refusal.PlacesFilled, Ask(ProtocolRoute.BUILDING_SET_GUN, another));
        Assert.Equal(200, Ask(ProtocolRoute.BUILDING_REMOVE_GUN, first));
        Assert.Equal((int)Refusal.Failed, Ask(ProtocolRoute.BUILDING_SET_GUN, Give(409)));
        Assert.Equal(200, Ask(ProtocolRoute.BUILDING_SET_GUN, another));
        Assert.Equal([another, spare], Guns());
        Client.StepUntil(() => DataPool.Instance.bagDataMgr.GetGunItemData(first)?.IsUsed == false);
    }

    private int[] Guns() => [.. Battery["gun_id_list"]!.Items.Select(gun => gun.ToInt32())];

    private int Give(int type) =>
        Inventory.Add(Server.Players.Get(70), Inventory.Gun, type)["gun_id"]!.ToInt32();

    private int Ask(string route, int gun) =>
        Client
            .Ask(route, new JsonData { ["build_id"] = Battery["build_id"], ["gun_id"] = gun })
            .Code;

    [Fact]
    public void A_port_takes_ships_within_its_load_and_gives_them_back()
    {
        Tables.Ship().Fill("Id;Hp;Weight", "302;900;500");
        Tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", "10018;0;1;1200");
        var player = Server.Players.Get(70);
        var port = new JsonData
        {
            ["build_id"] = 900,
            ["type"] = 10018,
            ["lv"] = 1,
        };
        player["building"]["build_list"]!.Add(port);
        var yard = new Practice.Game.Shipyard(Tables);
        var ids = Enumerable
            .Range(0, 3)
            .Select(_ => yard.Build(player, 302)!["ship_id"]!.ToInt32());
        var ships = ids.ToArray();
        Assert.Equal(
            [200, 200, (int)Refusal.BaseTooHeavy, 1, 200, 200],
            [
                Set(1, ships[0]),
                Set(1, ships[1]),
                Set(1, ships[2]),
                Set(0, ships[2]),
                Set(0, ships[0]),
                Set(1, ships[2]),
            ]
        );
        Assert.Equal(
            [ships[1], ships[2]],
            player["building"]["build_list"]!.Items.Single(each =>
                each["build_id"]!.ToInt32() == 900
            )["ship_id_list"]!.Items.Select(id => id.ToInt32())
        );

        int Set(int isInstalled, int ship) =>
            Client
                .Ask(
                    ProtocolRoute.BUILDING_SET_SHIP,
                    new JsonData
                    {
                        ["is_install"] = isInstalled,
                        ["build_id"] = 900,
                        ["ship_id"] = ship,
                    }
                )
                .Code;
    }

    [Theory]
    [InlineData((int)ShipUse.Fleet, 200, 200)]
    [InlineData((int)ShipUse.Arena, 200, 200)]
    [InlineData((int)ShipUse.Port, (int)Refusal.HasPost, (int)Refusal.HasPost)]
    [InlineData((int)ShipUse.ResourceIsland, (int)Refusal.HasPost, 200)]
    public void Some_duties_keep_a_ship_from_guarding_port_or_islands(int use, int port, int island)
    {
        Tables.Ship().Fill("Id;Hp;Weight", "302;900;0");
        Tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", "10018;0;1;1200");
        var player = Server.Players.Get(70);
        player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = 900,
                ["type"] = 10018,
                ["lv"] = 1,
            }
        );
        Assert.Equal(port, Post(ProtocolRoute.BUILDING_SET_SHIP));
        Assert.Equal(island, Post(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET));

        int Post(string route)
        {
            var ship = new Practice.Game.Shipyard(Tables).Build(player, 302)!;
            Fleets.SetUse(ship, (ShipUse)use, true);
            var berth = new JsonData { ["ship_id"] = ship["ship_id"], ["position"] = 1 };
            return Client
                .Ask(
                    route,
                    new JsonData
                    {
                        ["is_install"] = 1,
                        ["build_id"] = 900,
                        ["ship_id"] = ship["ship_id"],
                        ["fleet_ship_list"] = JsonData.NewArray(berth),
                    }
                )
                .Code;
        }
    }

    [Fact]
    public void A_refitted_ship_that_overloads_her_port_raises_an_alarm_until_it_is_read()
    {
        Tables.Ship().Fill("Id;Hp;Weight;Cost;MainGunNum", "302;900;500;2000;2");
        Tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", "10018;0;1;600");
        Tables.Gun().Fill("Id;GunPosition;Weight", "401;1;70");
        var player = Server.Players.Get(70);
        var ship = new Practice.Game.Shipyard(Tables).Build(player, 302)!;
        ship["use_status"] = JsonData.NewArray(false, false, false, true, false);
        player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = 900,
                ["type"] = 10018,
                ["lv"] = 1,
                ["ship_id_list"] = JsonData.NewArray(ship["ship_id"]),
            }
        );
        var alarms = PlayerMainSceneParams.Instance;
        alarms.ClearFleetTogInfo();
        Fit();
        Assert.Equal(0, alarms.fleetType);
        Fit();
        Client.StepUntil(() => alarms.objectId == 900);
        Assert.Equal((2, 1), (alarms.msgType, alarms.fleetType));
        Assert.Equal(40, alarms.togParamList[1]);
        Assert.Single(player["role"]["tonnage_overload_alarm"]!.Items);

        Client.Ask(
            ProtocolRoute.FLEET_READ_ALARM_MSG,
            new JsonData
            {
                ["msg_type"] = 2,
                ["fleet_type"] = 1,
                ["event_id"] = 900,
            }
        );
        Assert.Empty(player["role"]["tonnage_overload_alarm"]!.Items);

        void Fit()
        {
            var reply = Client.Ask(
                ProtocolRoute.SHIP_SET_EQUIP_MAIN_GUN,
                new JsonData
                {
                    ["ship_id"] = ship["ship_id"],
                    ["is_install"] = 1,
                    ["gun_list"] = JsonData.NewArray(Give(401)),
                }
            );
            Assert.Equal(200, reply.Code);
        }
    }
}
