using System.Net.Sockets;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Activities;
using Saltmere.Game.DevTools;
using Saltmere.Game.HomePort;
using Saltmere.Game.Ships;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>The client against the practice server: the login, the player's data and what is kept of them.</summary>
public sealed class GameServerTests : IDisposable
{
    private readonly Client client = new();
    private readonly ConfigManager tables = new();
    private GameServer server;

    public GameServerTests()
    {
        tables.Ship().Fill("Id;Hp;MainGunNum", "301;900;2");
        tables.InitIsland().Fill("Id;IslandType;Position", "1;1001;500");
        tables.InitBuild().Fill("Id;BuildType;BuildLv;GunId", "1;10012;1;[]", "2;10016;1;[401]");
        tables
            .InitShip()
            .Fill(
                "Id;Seq;ShipType;Position;InitMainGun;InitCaptain;InitSailor",
                """1;1;301;2;[{"gun_type":401},{"gun_type":401}];{"type":601,"lv":1};[701]"""
            );
        tables.PlayerHeadIcon().Fill("Id", "1", "2");
        tables.ProtectTimeBuy().Fill("Id;BuyTime;DiamondCost", "1;3600;400");
        server = Start();
    }

    private string Folder => Path.Combine(client.App.Core.Folder, "players");

    private GameServer Start() => new(new PlayerStore(Folder), 0, tables);

    [Fact]
    public void A_guest_is_called_by_the_name_that_the_login_asked_for()
    {
        client.Connect(server.Port, key: server.Keys.Issue(7, 70, "Ann"));
        client.StepUntil(() => client.ServerTime != 0);
        var role = client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal("Ann", role["nick"]!.ToString());
    }

    [Fact]
    public void A_new_player_gets_a_character_with_a_port_and_ships_and_meets_them_again()
    {
        client.LogIn(server);
        Assert.Equal(70, Client.Game.heroInfo.role_id);
        var role = client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal("Admiral 70", role["nick"]!.ToString());
        var ship = client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]!["ship_list"]![0]!;
        var gun = ship["main_gun_list"]![1]!;
        Assert.Equal("""[900,2,401]""", $"[{ship["hp"]},{gun["position"]},{gun["type"]}]");
        var bag = client.Ask(ProtocolRoute.USER_BAG_INFO).JsonObject!["bag"]!["gun_list"]!;
        Assert.Equal(3, bag.Count);
        Assert.Contains(bag.Items, item => $"{item["gun_id"]}" == $"{gun["gun_id"]}");
        var fleets = client.Ask(ProtocolRoute.USER_FLEET_INFO).JsonObject!["fleet"]!["fleet_list"]!;
        Assert.Equal((3, 1), (fleets.Count, fleets[0]!["ship_list"]!.Count));

        server.Dispose();
        server = Start();
        client.ServerTime = 0;
        client.LogIn(server);
        var again = client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]!["ship_list"]!;
        Assert.Equal($"[{ship}]", again.ToString());
    }

    [Fact]
    public void All_data_of_the_entry_are_there()
    {
        client.LogIn(server);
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
            var reply = client.Ask(route);
            Assert.Equal(200, reply.Code);
            Assert.True(reply.JsonObject![member] is { IsObject: true }, route);
        }
    }

    [Fact]
    public void The_entry_needs_the_key_of_this_login()
    {
        client.LogIn(server);
        var key = Client.Game.heroInfo.signed_key;
        Assert.Equal(200, Enter(key));
        Assert.Equal((int)Refusal.Failed, Enter("another"));
        server.Keys.Issue(7, 70);
        Assert.Equal(200, Enter(key));

        int Enter(string given) =>
            client
                .Ask(ProtocolRouteBase.CONNECTOR_ENTRY, new JsonData { ["signed_key"] = given })
                .Code;
    }

    [Fact]
    public void A_refused_key_ends_the_login_for_good()
    {
        Client.Game.EnableAutoReconnect(true, "test");
        client.Connect(server.Port, key: "guessed");
        client.StepUntil(() => client.Refusals.Count > 0);
        for (var i = 0; i < 50; i++)
            client.Step();
        Assert.Equal(["register 1"], client.Refusals);
        Assert.False(Client.Game.session!.Connected);
        Assert.False(Client.Game.IsEnableAutoReconnect());
    }

    [Fact]
    public void A_change_is_on_disk_before_its_reply_and_comes_back_as_a_push()
    {
        client.LogIn(server);
        var request = new UserRoleRequest { IsShowTip = false };
        string? onDisk = null;
        request.OnSuccess = _ => onDisk = File.ReadAllText(Path.Combine(Folder, "70.json"));
        request.ChangeName("Ann");
        client.StepUntil(() => onDisk != null);
        Assert.Contains("\"nick\":\"Ann\"", onDisk);
        var role = DataPool.Instance.roleDataMgr;
        client.StepUntil(() => $"{role.Data["nick"]}" == "Ann");
        Assert.Equal("0", $"{role.Data["change_name_num"]}");
        Assert.Equal((int)Refusal.UnfitName, Change(""));
        Assert.Equal((int)Refusal.UnfitName, Change("<b>Bea"));
        Assert.Equal(200, Change("Bea"));
        client.StepUntil(() => $"{role.Data["diamond"]}" == "400");

        int Change(string name) =>
            client.Ask(ProtocolRoute.USER_NAME_CHANGE, new JsonData { ["name"] = name }).Code;
    }

    [Fact]
    public void What_the_player_can_t_pay_changes_nothing()
    {
        client.LogIn(server);
        var buy = new JsonData { ["buy_type"] = 1 };
        Assert.Equal(200, client.Ask(ProtocolRoute.USER_BUY_PROTECT_TIME, buy).Code);
        Assert.Equal(
            (int)Refusal.Diamonds,
            client.Ask(ProtocolRoute.USER_BUY_PROTECT_TIME, buy).Code
        );
        var role = client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal("100", $"{role["diamond"]}");
    }

    [Fact]
    public void A_month_card_gives_its_rewards_once_a_day()
    {
        tables
            .MonthlyCard()
            .Fill(
                "Id;Time;Cost;Reward;DailyReward",
                """3;86400;100;50;[{"reward_type":1,"reward_num":7},{"reward_type":10,"reward_id":401,"reward_num":2}]"""
            );
        client.LogIn(server);
        Assert.Equal((int)Refusal.NothingThere, Receive());
        var buy = new JsonData { ["card_type"] = 3 };
        Assert.Equal(200, client.Ask(ProtocolRoute.USER_SHOP_BUY_MONTH_CARD, buy).Code);
        Assert.Equal(200, Receive());
        Assert.Equal((int)Refusal.Taken, Receive());
        var role = client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal(("450", "20007"), ($"{role["diamond"]}", $"{role["gold"]}"));
        Assert.Equal(3, Assert.Single(DataPool.Instance.roleDataMgr.ListMonthCard).CardId);
        Assert.Equal(5, server.Players.Get(70)["bag"]["gun_list"]!.Count);

        int Receive() => client.Ask(ProtocolRoute.MONTH_CARD_RECEIVE_DAILY_REWARD).Code;
    }

    [Fact]
    public void Long_lists_go_ahead_of_their_reply_and_arrive_whole()
    {
        client.LogIn(server);
        var player = server.Players.Get(70);
        for (var i = 0; i < 250; i++)
        {
            Inventory.Add(player, Inventory.Gun, 401);
            Inventory.Add(player, Inventory.Plane, 501);
            Inventory.Add(player, Inventory.Equip, 801);
            player["ship"]["ship_list"]!.Add(new JsonData { ["ship_id"] = player.NextId() });
            player["building"]["build_list"]!.Add(new JsonData { ["build_id"] = player.NextId() });
        }
        var pool = DataPool.Instance;
        pool.bagDataMgr.Init(client.Ask(ProtocolRoute.USER_BAG_INFO).JsonObject!["bag"]);
        pool.shipDataMgr.Init(client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]);
        pool.buildDataMgr.Init(client.Ask(ProtocolRoute.USER_BUILD_INFO).JsonObject!["building"]);
        var builds = player["building"]["build_list"];
        Assert.Equal($"{builds}", $"{pool.buildDataMgr.Data["build_list"]}");
        var ships = player["ship"]["ship_list"]!.Count;
        var bag = player["bag"];
        client.StepUntil(() => pool.bagDataMgr.ListPlaneItem.Count == bag["plane_list"]!.Count);
        Assert.Equal(bag["gun_list"]!.Count, pool.bagDataMgr.ListGunsItem.Count);
        Assert.Equal(bag["equip_list"]!.Count, pool.bagDataMgr.ListEquipsItem.Count);
        client.StepUntil(() => pool.shipDataMgr.ListShipItem.Count == ships);
    }

    [Fact]
    public void A_fleet_takes_the_form_that_its_player_gives_it()
    {
        client.LogIn(server);
        var (ships, fleets) = (DataPool.Instance.shipDataMgr, DataPool.Instance.fleetDataMgr);
        ships.Init(client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]);
        fleets.Init(client.Ask(ProtocolRoute.USER_FLEET_INFO).JsonObject!["fleet"]);
        client.StepUntil(() => ships.ListShipItem.Count == 1 && fleets.ListFleetItem.Count == 3);
        var ship = ships.ListShipItem[0];

        fleets.GetFleetByIndex(1)!.AddShipToFleet(ship.ShipId, 5);
        new FleetSetRequest().SetFleet(fleets.GetFleetJsonData(1));
        client.StepUntil(() =>
            fleets.GetFleetShipItemDataByPosition(1, 5) is { FleetShipType: 301 }
        );
        Assert.Equal((int)Refusal.Failed, client.Ask(ProtocolRoute.FLEET_SET, Fleet(2, 5, 5)).Code);
        Assert.Equal((int)Refusal.Failed, client.Ask(ProtocolRoute.FLEET_SET, Fleet(4, 1)).Code);
        Assert.Equal(200, client.Ask(ProtocolRoute.FLEET_SET, Fleet(2)).Code);
        Assert.True(ships.IsShipUse(ship.ShipId));
        Assert.Equal(200, client.Ask(ProtocolRoute.FLEET_SET, Fleet(1)).Code);
        client.StepUntil(() => !ships.IsShipUse(ship.ShipId));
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
        client.LogIn(server);
        var player = server.Players.Get(70);
        var sent = player["ship"]["ship_list"]![0]!;
        var ships = DataPool.Instance.shipDataMgr;
        sent["hp"] = 10;
        sent["repair_end_time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 3000;
        player["role"]["military_accelerate_time"] = 2000;
        ships.Init(player["ship"]);
        client.StepUntil(() => ships.ListShipItem.Count == 1);
        var ship = ships.ListShipItem[0];
        new ShipDirectRepairRequest().DirectRepair(ship.ShipId);
        client.StepUntil(() => ship.Hp == 900);
        Assert.Equal((0, true), (ship.RepairEndTime, ship.IsNeedAction));
        // A thousand seconds were left to pay for, at a diamond for every thirty.
        Assert.InRange(JsonUtil.GetInt32(player["role"], "diamond", 0), 466, 467);

        sent["hp"] = 20;
        sent["repair_end_time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds() - 1;
        ships.Init(player["ship"]);
        client.StepUntil(() => ship.Hp == 900);
    }

    [Fact]
    public void The_questions_about_achievements_and_activities_are_answered()
    {
        client.LogIn(server);
        var player = server.Players.Get(70);
        player["achievement"]["states"]!["1203"] = 10;
        player["activity"]["daily_activity"] = 30;
        player["activity"]["finish_list"]!["17"] = 20;
        new AchievementRequest().QueryNotFinishList();
        new AchievementRequest().QueryFinishedList();
        new ActivityRequest().GetInfo();
        new ActivityRequest().QueryNotFinishList();
        new ActivityRequest().QueryFinishedList();
        var pool = DataPool.Instance;
        client.StepUntil(() => pool.activityDataMgr.GetFinishedTaskidList() != null);
        Assert.Equal([17], pool.activityDataMgr.GetFinishedTaskidList()!);
        Assert.Equal(30, pool.activityDataMgr.activity_data!.DayActivity);
        Assert.Equal(1, pool.achievementDataMgr.m_Achievements[1203].Status);
    }

    [Fact]
    public void A_second_login_ends_the_first_one()
    {
        client.LogIn(server);
        using var other = new RawClient(server.Port);
        other.Register(7, 70, server.Keys.Issue(7, 70));
        other.Send(RawServer.Json(9, """{"cid":70}"""));
        client.StepUntil(() => client.App.Calls.Contains("OnPlayerKickMultiLogin"));
        Assert.DoesNotContain("aborted", client.Told);
    }

    [Fact]
    public void A_lost_player_comes_back_without_a_new_entry()
    {
        Client.Game.EnableAutoReconnect(true, "test");
        client.LogIn(server);
        client.ServerTime = 0;
        server.Find(70)!.Close();
        client.StepUntil(() => client.ServerTime != 0);
        Assert.Equal(200, client.Ask(ProtocolRoute.USER_ROLE_INFO).Code);
        Assert.DoesNotContain("aborted", client.Told);
    }

    [Fact]
    public void The_console_reconnects_and_asks_the_server_for_its_time()
    {
        Custom_GMCmd.Register_AllCustomGMCmd();
        client.LogIn(server);
        client.ServerTime = 0;
        ControlGmCmd.SendRequestGmCmd("/reconnect");
        client.StepUntil(() => client.ServerTime != 0);
        ControlGmCmd.SendRequestGmCmd("/getservertime");
        client.StepUntil(() =>
            client.App.Core.Lines.Any(line => line.Contains("B2C_GET_SERVER_TIME rsp_code_id:0"))
        );
    }

    [Fact]
    public void A_client_that_sends_nonsense_harms_only_itself()
    {
        client.LogIn(server);
        using var stranger = new RawClient(server.Port);
        stranger.Send(RawServer.Json(7171, """{"route":"user.roleHandler.getInfo","id_seq":1}"""));
        Assert.Contains("not logged in", stranger.ReadText());
        using var liar = new RawClient(server.Port);
        liar.Send([1, 0, 0, 0, .. new byte[40]]);
        Assert.True(liar.IsClosed());
        using var torn = new RawClient(server.Port);
        torn.Register(7, 71, server.Keys.Issue(7, 71), pieces: 5);
        Assert.Equal(200, client.Ask(ProtocolRoute.USER_ROLE_INFO).Code);
    }

    [Fact]
    public void Every_one_of_many_requests_gets_its_own_reply()
    {
        client.LogIn(server);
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
        client.StepUntil(() => replies.Count == 500);
        Assert.Equal(Enumerable.Range(0, 500), replies);
    }

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }
}
