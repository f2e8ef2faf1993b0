using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.DevTools;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>The client against the practice server: the login, the connection, and what is kept of a player.</summary>
public sealed class GameServerTests : PlayedServer
{
    [Fact]
    public void A_guest_is_called_by_the_name_that_the_login_asked_for()
    {
        Client.Connect(Server.Port, key: Server.Keys.Issue(7, 70, "Ann"));
        Client.StepUntil(() => Client.ServerTime != 0);
        var role = Client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal("Ann", role["nick"]!.ToString());
    }

    [Fact]
    public void A_new_player_gets_a_character_with_a_port_and_ships_and_meets_them_again()
    {
        Client.LogIn(Server);
        Assert.Equal(70, Client.Game.heroInfo.role_id);
        var role = Client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal("Admiral 70", role["nick"]!.ToString());
        var ship = Client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]!["ship_list"]![0]!;
        var gun = ship["main_gun_list"]![1]!;
        Assert.Equal("""[900,2,401]""", $"[{ship["hp"]},{gun["position"]},{gun["type"]}]");
        var bag = Client.Ask(ProtocolRoute.USER_BAG_INFO).JsonObject!["bag"]!["gun_list"]!;
        Assert.Equal(3, bag.Count);
        Assert.Contains(bag.Items, item => $"{item["gun_id"]}" == $"{gun["gun_id"]}");
        var fleets = Client.Ask(ProtocolRoute.USER_FLEET_INFO).JsonObject!["fleet"]!["fleet_list"]!;
        Assert.Equal((3, 1), (fleets.Count, fleets[0]!["ship_list"]!.Count));

        Restart();
        Client.ServerTime = 0;
        Client.LogIn(Server);
        var again = Client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]!["ship_list"]!;
        Assert.Equal($"[{ship}]", again.ToString());
    }

    [Fact]
    public void All_data_of_the_entry_are_there()
    {
        Client.LogIn(Server);
        (string Route, string Member)[] asked =
        [
            (ProtocolRoute.USER_ROLE_INFO, "role"),
            (ProtocolRoute.USER_CARBON_INFO, "carbon"),
            (ProtocolRoute.USER_BUILD_INFO, "building"),
            (ProtocolRoute.MAIL_GETINFO, "mail"),
            (ProtocolRoute.SHOP_GET_INFO, "role_shop"),
            (ProtocolRoute.USER_SHIP_INFO, "ship"),
            (ProtocolRoute.USER_FLEET_INFO, "fleet"),
            (ProtocolRoute.USER_BAG_INFO, "bag"),
            (ProtocolRoute.USER_CAPTAIN_INFO, "captain"),
            (ProtocolRoute.USER_SAILOR_INFO, "sailor"),
            (ProtocolRoute.SKILL_GET_INFO, "skill_list"),
            (ProtocolRoute.USER_DAILY_TASK, "daily_task"),
            (ProtocolRoute.TECHNOLOGY_GET_INFO, "technology_info"),
            (ProtocolRoute.BATTLE_PASS_GETINFO, "battle_pass_info"),
            (ProtocolRoute.RES_ISLAND_GET_INFO, "res_island"),
            (ProtocolRoute.PVP_ISLAND, "pvp_island"),
            (ProtocolRoute.USER_EXPEDITION_GETINFO, "expedition_base_list"),
        ];
        foreach (var (route, member) in asked)
        {
            var reply = Client.Ask(route);
            Assert.Equal(200, reply.Code);
            Assert.True(reply.JsonObject![member] is { IsObject: true }, route);
        }
    }

    [Fact]
    public void The_entry_needs_the_key_of_this_login()
    {
        Client.LogIn(Server);
        var key = Client.Game.heroInfo.signed_key;
        Assert.Equal(200, Enter(key));
        Assert.Equal((int)Refusal.Failed, Enter("another"));
        Server.Keys.Issue(7, 70);
        Assert.Equal(200, Enter(key));

        int Enter(string given) =>
            Client
                .Ask(ProtocolRouteBase.CONNECTOR_ENTRY, new JsonData { ["signed_key"] = given })
                .Code;
    }

    [Fact]
    public void A_refused_key_ends_the_login_for_good()
    {
        Client.Game.EnableAutoReconnect(true, "test");
        Client.Connect(Server.Port, key: "guessed");
        Client.StepUntil(() => Client.Refusals.Count > 0);
        for (var i = 0; i < 50; i++)
            Client.Step();
        Assert.Equal(["register 1"], Client.Refusals);
        Assert.False(Client.Game.session!.Connected);
        Assert.False(Client.Game.IsEnableAutoReconnect());
    }

    [Fact]
    public void Long_lists_go_ahead_of_their_reply_and_arrive_whole()
    {
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        for (var i = 0; i < 250; i++)
        {
            Inventory.Add(player, Inventory.Gun, 401);
            Inventory.Add(player, Inventory.Plane, 501);
            Inventory.Add(player, Inventory.Equip, 801);
            player["ship"]["ship_list"]!.Add(new JsonData { ["ship_id"] = player.NextId() });
            player["building"]["build_list"]!.Add(new JsonData { ["build_id"] = player.NextId() });
        }
        var pool = DataPool.Instance;
        pool.bagDataMgr.Init(Client.Ask(ProtocolRoute.USER_BAG_INFO).JsonObject!["bag"]);
        pool.shipDataMgr.Init(Client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]);
        pool.buildDataMgr.Init(Client.Ask(ProtocolRoute.USER_BUILD_INFO).JsonObject!["building"]);
        var builds = player["building"]["build_list"]!;
        Client.StepUntil(() => pool.buildDataMgr.ListBuildItem.Count == builds.Count);
        var ships = player["ship"]["ship_list"]!.Count;
        var bag = player["bag"];
        Client.StepUntil(() => pool.bagDataMgr.ListPlaneItem.Count == bag["plane_list"]!.Count);
        Assert.Equal(bag["gun_list"]!.Count, pool.bagDataMgr.ListGunsItem.Count);
        Assert.Equal(bag["equip_list"]!.Count, pool.bagDataMgr.ListEquipsItem.Count);
        Client.StepUntil(() => pool.shipDataMgr.ListShipItem.Count == ships);
    }

    [Fact]
    public void A_second_login_ends_the_first_one()
    {
        Client.LogIn(Server);
        using var other = new RawClient(Server.Port);
        other.Register(7, 70, Server.Keys.Issue(7, 70));
        other.Send(RawServer.Json(9, """{"cid":70}"""));
        Client.StepUntil(() => Client.App.Calls.Contains("OnPlayerKickMultiLogin"));
        Assert.DoesNotContain("aborted", Client.Told);
    }

    [Fact]
    public void A_lost_player_comes_back_without_a_new_entry()
    {
        Client.Game.EnableAutoReconnect(true, "test");
        Client.LogIn(Server);
        Client.ServerTime = 0;
        Server.Find(70)!.Close();
        Client.StepUntil(() => Client.ServerTime != 0);
        Assert.Equal(200, Client.Ask(ProtocolRoute.USER_ROLE_INFO).Code);
        Assert.DoesNotContain("aborted", Client.Told);
    }

    [Fact]
    public void The_console_reconnects_and_asks_the_server_for_its_time()
    {
        Custom_GMCmd.Register_AllCustomGMCmd();
        Client.LogIn(Server);
        Client.ServerTime = 0;
        ControlGmCmd.SendRequestGmCmd("/reconnect");
        Client.StepUntil(() => Client.ServerTime != 0);
        ControlGmCmd.SendRequestGmCmd("/getservertime");
        Client.StepUntil(() =>
            Client.App.Core.Lines.Any(line => line.Contains("B2C_GET_SERVER_TIME rsp_code_id:0"))
        );
    }

    [Fact]
    public void A_client_that_sends_nonsense_harms_only_itself()
    {
        Client.LogIn(Server);
        using var stranger = new RawClient(Server.Port);
        stranger.Send(RawServer.Json(7171, """{"route":"user.roleHandler.getInfo","id_seq":1}"""));
        Assert.Contains("not logged in", stranger.ReadText());
        using var liar = new RawClient(Server.Port);
        liar.Send([1, 0, 0, 0, .. new byte[40]]);
        Assert.True(liar.IsClosed());
        using var torn = new RawClient(Server.Port);
        torn.Register(7, 71, Server.Keys.Issue(7, 71), pieces: 5);
        Assert.Equal(200, Client.Ask(ProtocolRoute.USER_ROLE_INFO).Code);
    }

    [Fact]
    public void Every_one_of_many_requests_gets_its_own_reply()
    {
        Client.LogIn(Server);
        var replies = new List<int>();
        for (var i = 0; i < 500; i++)
        {
            var number = i;
            Client.Requests.Request(
                ProtocolRoute.USER_ROLE_INFO,
                null,
                _ => replies.Add(number),
                () => Assert.Fail("no reply")
            );
        }
        Client.StepUntil(() => replies.Count == 500);
        Assert.Equal(Enumerable.Range(0, 500), replies);
    }
}
