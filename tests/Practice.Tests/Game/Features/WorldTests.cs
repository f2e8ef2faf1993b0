using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class WorldTests : PlayedServer
{
    public WorldTests()
    {
        Tables.Gun().Fill("Id;Power;Weight", "401;30;1200");
        Tables.Carbon().Fill("Id;OpenFogList", "10106;[2]");
        Tables.Fog().Fill("Id;ResIslandList;PvpIslandList", "2;[11];[1]", "3;[12];[2]");
        Tables
            .ResIsland()
            .Fill("Id;Model;ResType;Production;ResGroup", "11;a;1;50;1", "12;b;1;9;1");
        Tables
            .ResGroup()
            .Fill("Id;Seq;ResLevel;ResIslandId;MyPoint;Islands;Name", "1;1;1;101;4;[];Guard");
        Tables.ResIslandShip().Fill("Id;Seq;ShipType;Position", "101;1;301;90");
        Tables.ArenaRobot().Fill("Id;Name;ShipList", "101;Albatross;[301]", "102;Brandt;[301,301]");
        // Any of the two rivals may be offered; their mines are of the first and the second level.
        Tables
            .BuildLevel()
            .Fill("Id;Seq;Level;Hp;GoldProduction", "10006;1;1;400;100", "10006;2;2;400;100");
        Tables.InitBuild().Fill("Id;BuildType;BuildLv;GunId", "1;10012;1;[]", "2;10006;1;[]");
        Tables.PvpPlunderRatio().Fill("Id;PlunderRatio", "1;10");
        Tables.PvpStar().Fill("Id;PlunderRatio", "1;40", "2;70", "3;100");
        Client.LogIn(Server);
    }

    private Player Player => Server.Players.Get(70);

    [Fact]
    public void Rivals_and_islands_lie_in_open_seas_only()
    {
        Assert.Empty(Rivals());
        Assert.Empty(Islands());
        OpenSea();
        Assert.Equal(1, JsonUtil.GetInt32(Assert.Single(Rivals()), "pvp_island_id", 0));
        Assert.Equal(11, JsonUtil.GetInt32(Assert.Single(Islands()), "island_type", 0));
        Assert.NotEqual(200, Ask(ProtocolRoute.PVP_PLUNDER_RES, ("pvp_island_id", 2)).Code);
        Assert.NotEqual(200, Attack(12).Code);
    }

    [Fact]
    public void A_raid_needs_a_claim_and_brings_what_its_stars_are_worth_and_the_stores_can_take()
    {
        OpenSea();
        Rivals();
        Assert.NotEqual(200, Land().Code);
        var all = Ask(ProtocolRoute.PVP_PLUNDER_RES, ("pvp_island_id", 1)).JsonObject;
        // Ten hours of 100 gold a minute, of which a tenth can be taken, and of what else he began with.
        Assert.Equal([6000, 250, 450, 150, 30], Counts(all));
        var (gold, prize) = (Number("gold"), Number("prize"));
        var yard = new Shipyard(Tables);
        yard.Build(Player, 301);
        foreach (var ship in Player["ship"]["ship_list"]!.Items)
            ship["fight_power"] = 100;
        yard.CountStrength(Player);
        Assert.Equal(200, Land().Code);
        Player["role"]["oil"] = Const.INIT_OIL_STORAGE - 10;
        new FightRequest().FightAddStar();
        Ask(ProtocolRoute.PVP_FINISH);
        Client.StepUntil(() => Number("gold") != gold);
        Assert.Equal((gold + 2400, prize + 12), (Number("gold"), Number("prize")));
        Assert.Equal(Const.INIT_OIL_STORAGE - 6, Number("oil"));
        var report = Assert.Single(Mailbox.Of(Player, Mailbox.Reports));
        Assert.Equal(
            [RewardType.GOLD, RewardType.STEEL, RewardType.OIL, RewardType.ALUMINUM],
            report["reward_list"]!.Items.Select(taken => taken.Int("reward_type"))
        );
        var battle = report["battle"]!;
        // The other ship stayed in port.
        Assert.Equal(
            (200, 100),
            (Number("fight_power"), battle["attakerinfo"]!["power"]!.ToInt32())
        );
        var fleet = battle["attackershipinfo_list"]![0]!;
        Assert.Equal((1, 0), (fleet["fightnumber"]!.ToInt32(), fleet["lossnumber"]!.ToInt32()));
        // His stores are empty now.
        Assert.Equal(
            [30],
            Counts(Ask(ProtocolRoute.PVP_PLUNDER_RES, ("pvp_island_id", 1)).JsonObject)
        );
    }

    [Fact]
    public void A_taken_island_fills_up_and_is_emptied_as_far_as_the_port_has_room()
    {
        OpenSea();
        Assert.Equal(200, Attack(11).Code);
        var guard = JsonUtil.GetValues(FightSceneParams.Instance.JsonDefener, "ship_list")[0];
        var ship = JsonUtil.GetInt32(guard["ships"]![0], "ship_uid", 0);
        new FightRequest().TargetDeath(0, ship, 1);
        Client.StepUntil(() => Player["res_island"]["held"]?.Has("11") == true);
        Assert.Equal(
            HeroInfo.MergeGcid(GuestLogin.Area, 70),
            JsonUtil.GetInt64(Islands()[0], "def_uid", 0)
        );
        Assert.NotEqual(200, Attack(11).Code);
        var battle = Assert.Single(Mailbox.Of(Player, Mailbox.Reports))["battle"]!;
        Assert.Equal(1, battle["defendershipinfo_list"]![0]!["lossnumber"]!.ToInt32());

        Player["res_island"]["held"]!["11"] = ServerTime.Now - 600;
        var gold = Number("gold");
        var reply = Ask(ProtocolRoute.RES_ISLAND_RES_RECEIVE, ("res_type", RewardType.GOLD));
        Assert.InRange(JsonUtil.GetInt32(reply.JsonObject, "res_num", 0), 500, 510);
        Assert.InRange(Number("gold"), gold + 500, gold + 510);
        Player["role"]["gold"] = Const.INIT_GOLD_STORAGE;
        Player["res_island"]["held"]!["11"] = ServerTime.Now - 600;
        Assert.Equal(
            (int)Refusal.StoresFull,
            Ask(ProtocolRoute.RES_ISLAND_RES_RECEIVE, ("res_type", RewardType.GOLD)).Code
        );
    }

    [Fact]
    public void Ships_join_and_leave_the_guard_one_by_one()
    {
        Tables.Gun().Fill("Id;Power;Weight", "401;30;0");
        var first = JsonUtil.GetInt32(Player["ship"]["ship_list"]![0], "ship_id", 0);
        var second = JsonUtil.GetInt32(new Shipyard(Tables).Build(Player, 301), "ship_id", 0);
        Assert.Equal([first], Set(first, 1, 1));
        Assert.Equal([first, second], Set(second, 2, 1));
        Assert.Equal([second], Set(first, 1, 0));

        IEnumerable<int> Set(int ship, int place, int isInstall)
        {
            var berth = new JsonData { ["ship_id"] = ship, ["position"] = place };
            var body = new JsonData
            {
                ["fleet_ship_list"] = JsonData.NewArray(berth),
                ["is_install"] = isInstall,
            };
            Assert.Equal(200, Client.Ask(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET, body).Code);
            return Player["res_island"]["guard"]!.Items.Select(each =>
                JsonUtil.GetInt32(each, "ship_id", 0)
            );
        }
    }

    [Fact]
    public void A_raid_by_night_is_told_and_avenged_once()
    {
        OpenSea();
        foreach (var rival in Server.Rivals.Ids)
            Server.Rivals.Find(rival)!["ship"]["ship_list"]![0]!["fight_power"] = 100;
        var gold = Number("gold");
        Away(7);
        Assert.Empty(Mailbox.Of(Player, Mailbox.Reports));
        Away(9);
        var report = Assert.Single(Mailbox.Of(Player, Mailbox.Reports));
        Assert.True(Number("gold") < gold);
        Away(9);
        Assert.Single(Mailbox.Of(Player, Mailbox.Reports));

        var attacker = report["param_list"]!["atk_uid"]!.ToInt64();
        Assert.NotEqual(200, Revenge(attacker + 1).Code);
        Assert.Equal(200, Revenge(attacker).Code);
        // This claim is for revenge only.
        Assert.NotEqual(200, Land().Code);
        Assert.Equal(200, LandForRevenge().Code);
        Assert.True(Mailbox.Of(Player, Mailbox.Reports)[0]["revenge"]!.ToBoolean());
        Assert.NotEqual(200, Revenge(attacker).Code);

        TesselNet.RequestData Revenge(long attacker) =>
            Client.Ask(ProtocolRoute.PVP_REVENGE_GETRES, new JsonData { ["def_id"] = attacker });

        TesselNet.RequestData LandForRevenge() =>
            Ask(
                ProtocolRoute.PVP_REVENGR_ATTACK,
                ("attack_index", 1),
                ("attack_position", 500),
                ("mail_id", report["mail_id"]!.ToInt32())
            );
    }

    [Fact]
    public void The_report_of_an_island_lost_by_night_tells_what_lay_there()
    {
        OpenSea();
        foreach (var rival in Server.Rivals.Ids)
            Server.Rivals.Find(rival)!["ship"]["ship_list"]![0]!["fight_power"] = 100;
        Player["res_island"]["held"] = new JsonData { ["11"] = ServerTime.Now - 3 * 3600 };
        Away(9);
        var report = Mailbox.Of(Player, Mailbox.Reports)[0];
        Assert.Equal(11, report["island_type"]!.ToInt32());
        // The raider came an hour ago.
        var lost = Assert.Single(report["reward_list"]!.Items);
        Assert.Equal((RewardType.GOLD, 6000), (lost.Int("reward_type"), lost.Int("reward_num")));
    }

    [Theory]
    [InlineData(0, 4800)]
    [InlineData(50, 4900)]
    public void Another_player_s_port_is_raided_while_he_is_away(int sheltered, int left)
    {
        OpenSea();
        Tables.BuildLevel().Fill("Id;Seq;Level;Hp;ProtectRatio", $"10013;1;1;400;{sheltered}");
        Tables.InitBuild().Fill("Id;BuildType;BuildLv;GunId", "1;10012;1;[]", "2;10013;1;[]");
        var other = Server.Players.Get(71);
        new NewPlayer(Tables).Create(other, "Bo", 0);
        other["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = 10106 });
        (other["role"]["gold"], other["role"]["prize"]) = (5000, 5);
        Player["pvp_island"]["pvp_refresh_time"] = ServerTime.Now - ServerTime.Now % 86400;
        Player["pvp_island"]["pvp_island_list"] = JsonData.NewArray(
            new JsonData { ["pvp_island_id"] = 1, ["enemy_id"] = 71 }
        );
        Assert.Equal(200, Ask(ProtocolRoute.PVP_PLUNDER_RES, ("pvp_island_id", 1)).Code);
        // His protection counts from its first second on, whoever has his port before him already.
        var oil = Number("oil");
        other["role"]["protect_end_time"] = ServerTime.Now + 3600;
        Assert.Equal((int)Refusal.Protected, Land().Code);
        Assert.Equal(oil, Number("oil"));
        other["role"]["protect_end_time"] = 0;
        Assert.Equal(200, Land().Code);
        new FightRequest().FightAddStar();
        Ask(ProtocolRoute.PVP_FINISH);
        Client.StepUntil(() => Mailbox.Of(other, Mailbox.Reports).Count == 1);
        Assert.Equal(left, other["role"]["gold"]!.ToInt32());
        Assert.Equal(0, other["role"]["prize"]!.ToInt32());
        Assert.Equal(
            (int)Refusal.Protected,
            Ask(ProtocolRoute.PVP_PLUNDER_RES, ("pvp_island_id", 1)).Code
        );
    }

    [Fact]
    public void A_rival_lies_before_the_rich_islands()
    {
        Tables.ResIsland().Fill("Id;Model;ResType;Production;ResGroup;HeatValue", "11;a;1;50;1;2");
        OpenSea();
        var island = Islands()[0];
        Assert.NotEqual(0, JsonUtil.GetInt64(island, "def_uid", 0));
        Assert.Equal(
            HeroInfo.MergeGcid(GuestLogin.Area, 70),
            JsonUtil.GetInt64(island, "atk_uid", 0)
        );
        Assert.Equal(200, Change().Code);
        Assert.NotEqual(
            JsonUtil.GetInt64(island, "def_uid", 0),
            JsonUtil.GetInt64(Islands()[0], "def_uid", 0)
        );
        Assert.Equal((int)Refusal.Busy, Change().Code);

        TesselNet.RequestData Change() =>
            Ask(ProtocolRoute.RES_ISLAND_CHANGE_ENEMY, ("island_id", 11));
    }

    [Fact]
    public void The_first_other_rival_of_a_day_is_free()
    {
        OpenSea();
        var first = JsonUtil.GetInt32(Rivals()[0], "enemy_id", 0);
        var diamonds = Number("diamond");
        Assert.Equal(200, Other().Code);
        Assert.Equal(diamonds, Number("diamond"));
        Assert.NotEqual(first, JsonUtil.GetInt32(Rivals()[0], "enemy_id", 0));
        Assert.Equal(200, Other().Code);
        Assert.Equal(diamonds - Const.PVP_REFRESH_BASE_COST, Number("diamond"));

        TesselNet.RequestData Other() =>
            Ask(ProtocolRoute.PVP_REFRESH, ("island_id", 1), ("is_refresh_all", 0));
    }

    /// <summary>He pays for another one, not for whom he has just sent away.</summary>
    [Fact]
    public void Rivals_who_were_sent_away_come_back_only_when_there_is_nobody_else()
    {
        var rows = Enumerable.Range(101, 6).Select(id => $"{id};Cole;[301]");
        Tables.ArenaRobot().Fill("Id;Name;ShipList", [.. rows]);
        OpenSea();
        Player["role"]["diamond"] = 10_000;
        var met = new List<int> { Offered() };
        while (met.Count < 6)
            met.Add(Change());
        Assert.Distinct(met);
        Assert.NotEqual(met[^1], Change());

        int Change()
        {
            Ask(ProtocolRoute.PVP_REFRESH, ("island_id", 1), ("is_refresh_all", 0));
            return Offered();
        }

        int Offered() => JsonUtil.GetInt32(Rivals()[0], "enemy_id", 0);
    }

    private void OpenSea() =>
        Player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = 10106 });

    private void Away(int hours)
    {
        Client.Leave();
        Client.StepUntil(() => Server.Find(70) == null);
        Player["pvp_island"]["seen"] = ServerTime.Now - hours * 3600;
        Client.LogIn(Server);
    }

    private IReadOnlyList<JsonData> Rivals() =>
        JsonUtil.GetValues(
            Ask(ProtocolRoute.PVP_ISLAND).JsonObject!["pvp_island"],
            "pvp_island_list"
        );

    private IReadOnlyList<JsonData> Islands() =>
        JsonUtil.GetValues(
            Ask(ProtocolRoute.RES_ISLAND_GET_INFO).JsonObject!["res_island"],
            "res_island_list"
        );

    private static IEnumerable<int> Counts(JsonData? reply) =>
        JsonUtil
            .GetValues(reply, "reward_list")
            .Select(reward => JsonUtil.GetInt32(reward, "reward_num", 0));

    private long Number(string name) => JsonUtil.GetInt64(Player["role"], name, 0);

    private TesselNet.RequestData Land() =>
        Ask(
            ProtocolRoute.PVP_ATTACK,
            ("pvp_island_id", 1),
            ("attack_index", 1),
            ("attack_position", 500)
        );

    private TesselNet.RequestData Attack(int island) =>
        Ask(ProtocolRoute.RES_ISLAND_ATTACK, ("island_id", island), ("attack_index", 1));

    private TesselNet.RequestData Ask(string route, params (string Name, int Value)[] body)
    {
        var data = new JsonData();
        foreach (var (name, value) in body)
            data[name] = value;
        return Client.Ask(route, data);
    }
}
