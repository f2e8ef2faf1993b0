using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Battle;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Island;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Arenas;
using TesselNet;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ArenaTests : PlayedServer, IDisposable
{
    private const int Captains = 54;
    private const int Day = 24 * 3600;

    public ArenaTests()
    {
        Tables.Ship().Fill("Id;Hp;Weight;MainGunNum;FightCapacity", "301;900;100;2;50");
        Tables.Gun().Fill("Id;GunPosition;Weight", "401;1;70");
        Tables
            .ArenaRobot()
            .Fill("Id;Name;ShipList", "1;x;[301]", "101;Albatross;[301]", "102;Brandt;[301]");
        foreach (var tables in new[] { Tables, ConfigManager.GetInstance() })
        {
            tables
                .RankData()
                .Fill(
                    "Id;Num;ScoreList",
                    """1;10;[{"rankNum":3,"score":10},{"rankNum":10,"score":5}]""",
                    """2;20;[{"rankNum":20,"score":2}]""",
                    """3;24;[{"rankNum":99,"score":1}]"""
                );
            tables
                .RankReward()
                .Fill(
                    "Id;RankLevel;RankNum;Rewards",
                    """1;1;10;[{"reward_type":5,"reward_num":100}]""",
                    """2;2;20;[{"reward_type":5,"reward_num":30}]""",
                    """3;3;24;[{"reward_type":5,"reward_num":7}]"""
                );
        }
        Tables
            .SeasonReward()
            .Fill(
                "Id;Seq;RankLevel;RankNum;Rewards",
                [
                    .. Enumerable
                        .Range(1, 6)
                        .Select(set =>
                            $$"""{{set}};0;3;99;[{"reward_type":1,"reward_num":{{set}}}]"""
                        ),
                ]
            );
        Tables.InitBuild().Fill("Id;BuildType;BuildLv;GunId", "1;10012;1;[]", "2;10001;1;[]");
        Tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", "10001;0;1;1000");
        Client.LogIn(Server);
        Player["role"]["level"] = 8;
    }

    void IDisposable.Dispose()
    {
        ServerTime.Ahead = 0;
        ConfigManager.Destroy();
        Dispose();
    }

    private Player Player => Server.Players.Get(70);

    private JsonData Own => Player["arena"];

    private (int Section, int Number) Place =>
        (Number(Player["role"], "arena_section"), Number(Player["role"], "arena_rankings"));

    [Fact]
    public void Who_beats_a_captain_gets_his_place_and_what_it_pays_once()
    {
        Player["role"]["level"] = 7;
        Assert.NotEqual(200, Ask(ProtocolRoute.ARENA_GET_DETAILED_INFO).Code);
        Player["role"]["level"] = 8;
        var others = Enter();
        // Whoever only looked after his fleet finds them again.
        Assert.Equal(others.Select(other => other.id), Enter().Select(other => other.id));
        Assert.Equal((3, 25), Place);
        Tables.DailyTask().Fill("Id;Type;Value", $"61;{ACHIEVEMENT_SUBTYPE.ARENA_FOUGHT};2");
        Player["daily_task"] = JsonData.Parse(
            """{"complete_task_list":[],"current_task_list":[{"task_id":61,"progress":0,"total_progress":2}]}"""
        );
        var diamonds = Number(Player["role"], "diamond");
        Assert.Equal(0, Number(Challenge(others, 3).JsonObject, "result_code"));
        Sink(isEnemy: true);
        Assert.Equal((others[3].arena_section, others[3].arena_rankings), Place);
        // The step of the last section.
        Assert.Equal(diamonds + 7, Number(Player["role"], "diamond"));
        Client.StepUntil(() => UICompetitionWindow.recordInfo != null);
        Assert.Equal(7, UICompetitionWindow.recordInfo!.reward_num);

        // A captain below him brings no place, and a defeat takes none.
        var place = Place;
        others = ArenaDefender.Read(Ask(ProtocolRoute.ARENA_GET_DEFENDER_LIST).JsonObject);
        Challenge(others, 0);
        Sink(isEnemy: false);
        Assert.Equal(place, Place);
        Assert.Equal((1, 1), (Number(Own, "victory_times"), Number(Own, "failure_times")));
        Assert.Equal(2, Number(Player["daily_task"]["current_task_list"]![0], "progress"));
        Assert.Equal(8, Number(Own, "challenge_times_left"));
        Assert.Equal(2, Ask(ProtocolRoute.ARENA_BATTLE_LOG).JsonObject!["battle_log"]!.Count);
        Assert.Equal(200, Ask(ProtocolRoute.ARENA_BATTLE_FINISH).Code);
    }

    /// <summary>Somebody else comes onto the ladder between the player and the captain whom he sees there.</summary>
    [Fact]
    public void Whoever_is_challenged_must_stand_where_the_player_saw_him()
    {
        var others = Enter();
        var other = Server.Players.Get(71);
        other.Change(() =>
        {
            new NewPlayer(Tables).Create(other, "Cormorant", 1);
            // At the top he moves all others down, the player too.
            ArenaLadder.Put(other, 0, ServerTime.Now);
            return Reply.Ok();
        });
        var reply = Challenge(others, 0).JsonObject;
        Assert.Equal((1, 26), (Number(reply, "result_code"), Number(reply, "section_rankings")));
        others = ArenaDefender.Read(reply);
        // Right above the player he leaves the captains where the player saw them now, but for the one that he passed.
        Assert.Equal(0, Number(Challenge(others, 0).JsonObject, "result_code"));
        Sink(isEnemy: false);
        others = ArenaDefender.Read(Ask(ProtocolRoute.ARENA_GET_DEFENDER_LIST).JsonObject);
        ArenaLadder.Put(other, Captains - 1, ServerTime.Now);
        reply = Challenge(others, 3).JsonObject;
        Assert.Equal((2, 3), (Number(reply, "result_code"), Number(reply, "position")));
        var now = new ArenaDefender(reply!["defender"]);
        Assert.Equal(
            (others[3].arena_section, others[3].arena_rankings),
            (now.arena_section, now.arena_rankings)
        );
        Assert.NotEqual(others[3].id, now.id);
        others[3] = now;
        Assert.Equal(0, Number(Challenge(others, 3).JsonObject, "result_code"));
    }

    [Fact]
    public void Ten_challenges_are_free_each_day_and_others_get_dearer()
    {
        Enter();
        Own["challenge_times_left"] = 0;
        Player["role"]["diamond"] = 10_000;
        var prices = new List<int>();
        for (var i = 0; i < 12; i++)
        {
            prices.Add(Number(Ask(ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES).JsonObject, "cost"));
            Ask(ProtocolRoute.ARENA_BUY_CHALLENGE_TIMES);
            Own["challenge_times_left"] = 0;
        }
        Assert.Equal([50, 100, 150, 200, 250, 300, 350, 400, 450, 500, 500, 500], prices);
        Assert.Equal(10_000 - prices.Sum(), Number(Player["role"], "diamond"));
        ServerTime.Ahead += Day;
        Assert.Equal(0, Number(Ask(ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES).JsonObject, "cost"));
        Assert.Equal(10, Number(Own, "challenge_times_left"));
    }

    /// <summary>The captains come three times a day; their fleets have 4,000 power here and more above.</summary>
    [Theory]
    [InlineData(1, 0, 3)]
    [InlineData(30, 0, 21)]
    [InlineData(2, 1_000_000, 0)]
    public void A_fleet_holds_its_place_as_far_as_it_is_strong_enough(
        int days,
        int power,
        int placesLost
    )
    {
        Enter();
        ArenaLadder.Put(Player, 30, ServerTime.Now);
        foreach (var ship in Player["ship"]["ship_list"]!.Items)
            ship["fight_power"] = power;
        ServerTime.Ahead += days * Day;
        Ask(ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES);
        Assert.Equal(30 + placesLost, ArenaLadder.NumberOf(Player));
        Assert.Equal((3, 1 + placesLost), Place);
    }

    [Fact]
    public void The_end_of_a_season_brings_its_prize_and_begins_the_points_anew()
    {
        Enter();
        Own["season_num"] = ArenaSeason.Now - 1;
        Own["score"] = 5000;
        Ask(ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES);
        Ask(ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES);
        var mail = Assert.Single(
            Mailbox.Of(Player, Mailbox.Presents),
            each => Number(each, "mail_str_id") == 15601
        );
        Assert.Equal((ArenaSeason.Now - 2) % 6 + 1, Number(mail["reward_list"]![0], "reward_num"));
        Assert.Equal(0, Number(Own, "score"));
    }

    [Fact]
    public void The_two_fleets_are_apart_and_a_sold_ship_leaves_them()
    {
        Enter();
        var yard = new Practice.Game.Shipyard(Tables);
        var (first, second) = (
            yard.Build(Player, 301)!["ship_id"]!.ToInt32(),
            yard.Build(Player, 301)!["ship_id"]!.ToInt32()
        );
        Save(1, (1, first), (9, second));
        Save(2, (4, second));
        Assert.Equal([(1, first), (9, second)], Fleet(0));
        Assert.Equal([(4, second)], Fleet(1));
        Assert.Equal(200, Ask(ProtocolRoute.SHIP_SELL, new JsonData { ["ship_id"] = second }).Code);
        Assert.Equal([(1, first)], Fleet(0));
        Assert.Empty(Fleet(1));
    }

    [Fact]
    public void A_refitted_ship_that_overloads_the_fleet_raises_an_alarm()
    {
        Enter();
        // Two of them weigh as much as the dock sends out.
        Tables.Ship().Fill("Id;Hp;Weight;Cost;MainGunNum", "302;900;500;2000;2");
        var yard = new Practice.Game.Shipyard(Tables);
        var ship = yard.Build(Player, 302)!["ship_id"]!;
        Save(1, (1, ship.ToInt32()), (2, yard.Build(Player, 302)!["ship_id"]!.ToInt32()));
        PlayerMainSceneParams.Instance.ClearFleetTogInfo();
        var gun = Inventory.Add(Player, Inventory.Gun, 401)["gun_id"];
        var reply = Ask(
            ProtocolRoute.SHIP_SET_EQUIP_MAIN_GUN,
            new JsonData
            {
                ["ship_id"] = ship,
                ["is_install"] = 1,
                ["gun_list"] = JsonData.NewArray(gun),
            }
        );
        Assert.Equal(200, reply.Code);
        Client.StepUntil(() => PlayerMainSceneParams.Instance.fleetType == 3);
        Assert.Equal(70, PlayerMainSceneParams.Instance.togParamList[1]);
    }

    private static int Number(JsonData? data, string name) => JsonUtil.GetInt32(data, name, 0);

    private RequestData Ask(string route, JsonData? data = null) => Client.Ask(route, data);

    private List<ArenaDefender> Enter()
    {
        var reply = Ask(ProtocolRoute.ARENA_GET_DETAILED_INFO);
        Assert.Equal(200, reply.Code);
        var others = new ArenaInitData(reply.JsonObject!["arena_deailed_info"]).defender_list;
        Assert.Equal(4, others.Count);
        return others;
    }

    private RequestData Challenge(List<ArenaDefender> others, int at) =>
        Ask(
            ProtocolRoute.ARENA_START_CHALLENGE,
            new JsonData
            {
                ["position"] = at,
                ["cid"] = others[at].id,
                ["section"] = others[at].arena_section,
                ["rankings"] = others[at].arena_rankings,
            }
        );

    private void Sink(bool isEnemy)
    {
        var fights = Number(Own, "challenge_times");
        var side = isEnemy
            ? FightSceneParams.Instance.JsonDefener
            : FightSceneParams.Instance.JsonAttacker;
        foreach (var ship in side!["ship_list"]![0]!["ships"]!.Items)
            new FightRequest().TargetDeath(0, Number(ship, "ship_uid"), 1);
        Client.StepUntil(() => Number(Own, "challenge_times") > fights);
        // The server may still be at it.
        lock (Server.Turn) { }
    }

    private void Save(int group, params (int Place, int Ship)[] ships)
    {
        Assert.Equal(
            200,
            Ask(
                ProtocolRoute.ARENA_FLEET_SET,
                new JsonData
                {
                    ["fleet_type"] = group,
                    ["ship_list"] = JsonData.NewArray(
                        ships.Select(each => new JsonData
                        {
                            ["position"] = each.Place,
                            ["ship_id"] = each.Ship,
                        })
                    ),
                }
            ).Code
        );
    }

    private (int, int)[] Fleet(int group) =>
        [
            .. new ArenaBaseInfo(Ask(ProtocolRoute.ARENA_GET_INFO).JsonObject!["arena_info"])
                .fleet_list[group]
                .ship_list.Select(ship => (ship.position, ship.ship_id)),
        ];
}
