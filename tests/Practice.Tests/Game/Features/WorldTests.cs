using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Island;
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
        Tables
            .BuildLevel()
            .Fill("Id;Seq;Level;Hp;GoldProduction", "10012;1;1;500;0", "10006;1;1;400;100");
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
    public void A_raid_needs_a_claim_and_brings_what_its_stars_are_worth()
    {
        OpenSea();
        Rivals();
        Assert.NotEqual(200, Land().Code);
        var all = Ask(ProtocolRoute.PVP_PLUNDER_RES, ("pvp_island_id", 1)).JsonObject;
        // Ten hours of 100 gold a minute, of which a tenth can be taken, and of what else he began with.
        Assert.Equal([6000, 250, 450, 150, 30], Counts(all));
        var (gold, prize) = (Number("gold"), Number("prize"));
        Assert.Equal(200, Land().Code);
        new FightRequest().FightAddStar();
        Ask(ProtocolRoute.PVP_FINISH);
        Client.StepUntil(() => Number("gold") != gold);
        Assert.Equal((gold + 2400, prize + 12), (Number("gold"), Number("prize")));
        Assert.Single(Mailbox.Of(Player, Mailbox.Reports));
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

    private void OpenSea() =>
        Player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = 10106 });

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
