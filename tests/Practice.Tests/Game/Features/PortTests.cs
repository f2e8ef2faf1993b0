using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game;
using Saltmere.Game.Island;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using static Saltmere.Core.Net.Protocol.ProtocolRoute;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class PortTests : PlayedServer
{
    private const int GoldMine = 10006;

    public PortTests()
    {
        Tables.InitBuild().Fill("Id;BuildType;BuildLv", "1;10012;1", $"2;{GoldMine};1");
        Tables
            .BuildLevel()
            .Fill(
                "Id;Seq;Level;UpTime;UpSteel;NeedCommandPostLv;GoldProduction;StorageGold;OrnamentBuildNum;RewardList",
                "10012;0;0;0;0;0;0;0;0;[]",
                "10012;1;1;0;0;0;0;0;1;[]",
                $"{GoldMine};0;0;0;0;0;0;0;0;[]",
                $"{GoldMine};1;1;600;100;1;10;100;0;[]",
                $$"""{{GoldMine}};2;2;600;100;1;20;100;0;[{"reward_type":6,"reward_num":5},{"reward_type":32,"reward_id":20001,"reward_num":1},{"reward_type":32,"reward_id":20002,"reward_num":1}]""",
                $"{GoldMine};3;3;600;100;2;30;100;0;[]"
            );
        Tables
            .RoleLevel()
            .Fill(
                "Id;Exp;BuildNum;IslandGroup",
                $$"""1;1000;[{"build_type":{{GoldMine}},"num":2}];[{"island_group":2,"num":1}]"""
            );
        Tables
            .ResourceConversion()
            .Fill("Id;Base;Exponent;UnreducedDiamond", "2;10;1;1", "5;60;1;1");
        Tables.Buff().Fill("Id;BuffType;ActionObjectType;ActionObjectSubType", "9;5002;2;[10006]");
        Tables
            .OrnamentBuild()
            .Fill("Id;Buff", """20001;[{"buff":{"id":9,"value":{"type":2,"value":50}}}]""");
        Tables.Island().Fill("Id;Size", "1001;10", "2001;10", "2002;10", "3001;10");
    }

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    private JsonData Role => Server.Players.Get(70)["role"];

    private BuildItemData Mine => Records.GetBuildItemData(GoldMine)!;

    [Fact]
    public void An_upgrade_takes_its_price_and_time_and_then_gives_the_level()
    {
        LogIn();
        var steel = Role["steel"]!.ToInt32();
        Assert.Equal(200, Ask(BUILDING_UPGRADE, ("build_id", Mine.BuildId)));
        Assert.Equal(steel - 100, Role["steel"]!.ToInt32());
        Client.StepUntil(() => Mine.UpEndTime != 0);
        Assert.Equal((int)Refusal.Busy, Ask(BUILDING_UPGRADE, ("build_id", Mine.BuildId)));
        Assert.Equal((int)Refusal.Busy, Ask(BUILDING_REFRESH, ("build_id", Mine.BuildId)));
        Stored(Mine)["up_end_time"] = ServerTime.Now + 1;
        Assert.Equal(200, Ask(BUILDING_REFRESH, ("build_id", Mine.BuildId)));
        Client.StepUntil(() => Mine is { Lv: 2, UpEndTime: 0 });
        Assert.Equal("5", $"{Role["exp"]}");
        Assert.Equal((int)Refusal.CommandPost, Ask(BUILDING_UPGRADE, ("build_id", Mine.BuildId)));
    }

    [Fact]
    public void Stored_time_only_shortens_the_work_and_diamonds_end_it()
    {
        LogIn();
        Role["government_accelerate_time"] = 500;
        Role["steel"] = 0;
        Ask(BUILDING_UPGRADE, ("build_id", Mine.BuildId));
        Assert.Equal(FirstDiamonds - 10, Role["diamond"]!.ToInt32());
        Ask(BUILDING_DIRECT_UPGRADE, ("build_id", Mine.BuildId));
        Assert.Equal("0", $"{Role["government_accelerate_time"]}");
        Assert.Equal(FirstDiamonds - 10, Role["diamond"]!.ToInt32());
        Assert.Equal(1, Mine.Lv);
        Ask(BUILDING_DIRECT_UPGRADE, ("build_id", Mine.BuildId));
        Assert.Equal(FirstDiamonds - 12, Role["diamond"]!.ToInt32());
        Client.StepUntil(() => Mine.Lv == 2);
    }

    [Fact]
    public void A_building_is_built_and_ends_while_the_player_is_away()
    {
        LogIn();
        var built = Client.Ask(
            BUILDING_BUILD_BUILD,
            new JsonData
            {
                ["build_type"] = GoldMine,
                ["position"] = 77,
                ["rotation"] = 1,
            }
        );
        var id = built.JsonObject!["build_info"]!["build_id"]!.ToInt32();
        Client.StepUntil(() =>
            Records.GetBuildItemById(id) is { Lv: 0, Position: 77, Rotation: 1 }
        );
        Assert.Equal((int)Refusal.TooMany, Ask(BUILDING_BUILD_BUILD, ("build_type", GoldMine)));
        Server
            .Players.Get(70)
            .Change(() =>
            {
                Stored(Records.GetBuildItemById(id)!)["up_end_time"] = 5;
                return Reply.Ok();
            });
        Restart();
        LogIn();
        Client.StepUntil(() => Records.GetBuildItemById(id) is { Lv: 1, UpEndTime: 0 });
    }

    [Fact]
    public void What_the_stores_can_t_take_stays_in_the_mine()
    {
        LogIn();
        var room = Core.Data.Const.INIT_GOLD_STORAGE + 100;
        Role["gold"] = room - 200;
        Assert.Equal(200, Gain());
        Assert.Equal(0, Gain());
        Role["gold"] = 0;
        // An hour brings 600.
        Assert.InRange(Gain(), 400, 401);
        Assert.Equal(0, Gain());
    }

    [Fact]
    public void A_mine_stands_still_until_a_day_s_yield_has_room()
    {
        LogIn();
        var room = Core.Data.Const.INIT_GOLD_STORAGE + 100;
        Role["gold"] = room - 100;
        Stored(Mine)["gain_time"] = ServerTime.Now - 30 * 86400;
        Assert.Equal(100, Gain());
        // Of the 600 an hour a day's are left, without what was taken.
        Role["gold"] = 0;
        Assert.InRange(Gain(), 24 * 600 - 101, 24 * 600 - 99);
        Assert.Equal(0, Gain());
    }

    [Fact]
    public void A_raided_port_fights_with_its_walls_mines_and_radar()
    {
        Tables
            .BuildLevel()
            .Fill(
                "Id;Seq;Level;Hp;Power;Radar;Range",
                "10012;1;1;1000;0;0;0",
                "10014;1;1;500;0;1600;72",
                "10017;1;1;10;700;200;0"
            );
        Tables
            .TechnologyGovernment()
            .Fill(
                "Id;Seq;DefineType;Value",
                """1;0;26;{"type1":2,"value1":30}""",
                """2;0;24;{"type1":2,"value1":40}"""
            );
        LogIn();
        var player = Server.Players.Get(70);
        player["building"]["build_list"] = JsonData.Parse(
            """[{"type":10012,"lv":1},{"type":10014,"lv":1},{"type":10017,"lv":1}]"""
        );
        player["technology_info"]["technology_government"] = JsonData.Parse(
            """{"1":{"lv":0},"2":{"lv":0}}"""
        );

        var port = new GuardedPort(Server, player).Defend(new FightShips(Tables));

        Assert.Equal(
            [(1300, 0, 0), (650, 0, 1600), (13, 980, 200)],
            port.Buildings.Select(building =>
                (
                    building["hp"]!.ToInt32(),
                    building["power"]!.ToInt32(),
                    building["radar"]!.ToInt32()
                )
            )
        );
        Assert.Equal("72", $"{port.Extra["radar"]}");
    }

    [Fact]
    public void Guns_and_planes_ashore_fight_as_they_are_improved()
    {
        Tables
            .Buff()
            .Fill(
                "Id;BuffType;ActionObjectType;ActionObjectSubType",
                "1;2002;3;[1]",
                "2;2002;4;[1]"
            );
        const string Levels =
            """[{"buff":{"id":ID,"value":{"type":2,"value":50}}},{"buff":{"id":ID,"value":{"type":2,"value":50}}}]""";
        Tables
            .Gun()
            .Fill("Id;GunPosition;Power;StrengthenBuffId", $"401;1;40;{Levels.Replace("ID", "1")}");
        Tables
            .Plane()
            .Fill("Id;PlaneType;Power;StrengthenBuffId", $"501;1;20;{Levels.Replace("ID", "2")}");
        Tables.BuildLevel().Fill("Id;Seq;Level;Hp", "10016;1;1;1000");
        LogIn();
        var player = Server.Players.Get(70);
        player["bag"]["gun_list"] = JsonData.Parse(
            """[{"gun_id":1,"type":401},{"gun_id":2,"type":401,"transform":{"lv":1}}]"""
        );
        player["bag"]["plane_list"] = JsonData.Parse(
            """[{"plane_id":3,"type":501,"transform":{"lv":2}}]"""
        );
        player["building"]["build_list"] = JsonData.Parse(
            """[{"type":10016,"lv":1,"gun_id_list":[1,0,2],"plane_id_list":[3]}]"""
        );

        var battery = Assert.Single(
            new GuardedPort(Server, player).Defend(new FightShips(Tables)).Buildings
        );

        Assert.Equal(
            [(1, 40), (3, 60)],
            battery["gun_list"]!.Items.Select(gun => (gun.Int("position"), gun.Int("power")))
        );
        Assert.Equal(45, battery["plane_list"]![0].Int("power"));
    }

    [Fact]
    public void Islands_and_buildings_stay_where_the_player_puts_them()
    {
        LogIn();
        var island = Records.ListIslandItem[0];
        Assert.Equal((int)Refusal.TooMany, Ask(BUILDING_ISLAND_BUILD, ("island_type", 3001)));
        Assert.Equal(200, Ask(BUILDING_ISLAND_BUILD, ("island_type", 2001), ("position", 9)));
        var body = JsonData.Parse(
            $$"""
            {"island_list":[{"island_id":{{island.IslandId}},"position":8,"rotation":1}],
            "build_list":[{"build_id":{{Mine.BuildId}},"position":9,"rotation":2}]}
            """
        );
        Assert.Equal(200, Client.Ask(BUILDING_MOVE, body).Code);
        Client.StepUntil(() => (Mine.Position, island.Position, island.Rotation) == (9, 8, 1));
        body["build_list"]![0]!["build_id"] = 12345;
        body["island_list"]![0]!["position"] = 5;
        Assert.NotEqual(200, Client.Ask(BUILDING_MOVE, body).Code);
        Restart();
        LogIn();
        Assert.Equal(8, Records.GetIslandItemById(island.IslandId)!.Position);

        var added = Records.ListIslandItem[1];
        Role["diamond"] = Core.Data.Const.ISLAND_CHANGE_DIAMOND;
        var change = new JsonData
        {
            ["island_id"] = added.IslandId,
            ["island_type"] = 2002,
            ["position"] = 4,
            ["build_list"] = JsonData.NewArray(),
        };
        Assert.Equal(200, Client.Ask(BUILDING_CHANGE_ISLAND_BUILD, change).Code);
        Assert.Equal((int)Refusal.Diamonds, Client.Ask(BUILDING_CHANGE_ISLAND_BUILD, change).Code);
        Client.StepUntil(() => (added.Type, added.Position) == (2002, 4));
    }

    [Fact]
    public void Ornaments_come_from_the_store_and_go_back()
    {
        LogIn();
        Stored(Mine)["up_end_time"] = 5;
        Assert.Equal(200, Ask(BUILDING_REFRESH, ("build_id", Mine.BuildId)));
        Client.StepUntil(() => Records.ListBuildItem.Count(build => build.IsBuffList) == 2);
        Assert.Equal(200, Ask(BUILDING_ORNAMENT_PLACE, ("build_type", 20001), ("position", 6)));
        Client.StepUntil(() => Records.GetBuffBuildList().Count == 1);
        // 1200 in an hour, and half as much again.
        Stored(Mine)["gain_time"] = ServerTime.Now - 3600;
        Assert.InRange(Gain(), 1800, 1802);
        // A client names an ornament among the buildings of an island that changes.
        var change = JsonData.Parse(
            $$"""
            {"island_id":{{Records.ListIslandItem[0].IslandId}},"island_type":1001,
            "build_list":[{"build_id":20001,"position":7}]}
            """
        );
        Role["diamond"] = Core.Data.Const.ISLAND_CHANGE_DIAMOND;
        Assert.Equal(200, Client.Ask(BUILDING_CHANGE_ISLAND_BUILD, change).Code);
        Client.StepUntil(() => Records.GetBuffBuildList()[0].Position == 7);
        Assert.Equal((int)Refusal.TooMany, Ask(BUILDING_ORNAMENT_PLACE, ("build_type", 20002)));
        Assert.Equal(200, Ask(BUILDING_ORNAMENT_UNPLACE, ("build_type", 20001)));
        Client.StepUntil(() => Records.GetBuffBuildList().Count == 0);
    }

    [Fact]
    public void Room_for_ships_can_be_bought_up_to_a_limit()
    {
        LogIn();
        Assert.Equal(200, Ask(BUILDING_ADDSTORAGE, ("buy_type", 1), ("buy_num", 2)));
        Client.StepUntil(() => Records.BuyDockStorage == 2 * Core.Data.Const.SHIP_DOCK_ADD_NUM);
        Assert.Equal(FirstDiamonds - 200, Role["diamond"]!.ToInt32());
        Assert.Equal(
            (int)Refusal.LargestHarbour,
            Ask(BUILDING_ADDSTORAGE, ("buy_type", 1), ("buy_num", 100))
        );
    }

    private void LogIn()
    {
        Client.ServerTime = 0;
        Client.LogIn(Server);
        DataPool.Instance.OnInit();
        Records.Init(Client.Ask(USER_BUILD_INFO).JsonObject!["building"]);
        Client.StepUntil(() => Records.ListBuildItem.Count >= 2);
    }

    private int Gain() =>
        Client
            .Ask(BUILDING_GOLDMINE_GAIN, new JsonData { ["build_id"] = Mine.BuildId })
            .JsonObject!["add_num"]!.ToInt32();

    private int Ask(string route, params (string Name, int Value)[] body)
    {
        var data = new JsonData();
        foreach (var (name, value) in body)
            data[name] = value;
        return Client.Ask(route, data).Code;
    }

    private JsonData Stored(BuildItemData record) =>
        Inventory.Find(Server.Players.Get(70), Inventory.Building, record.BuildId)!;
}
