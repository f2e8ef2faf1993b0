using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Island;
using Saltmere.Game.Net.Messages;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class CampaignTests : PlayedServer
{
    private readonly List<string> told = [];

    public CampaignTests()
    {
        Tables.Gun().Fill("Id;Power;Weight", "401;30;1200");
        Tables
            .Carbon()
            .Fill(
                "Id;NeedRoleLv;NeedPass;OpenFogList",
                "10101;1;[];[2]",
                "10102;1;[10101];[]",
                "10103;9;[];[]",
                $"{CampaignFight.Prologue};1;[];[]"
            );
        Tables.Fog().Fill("Id", "2");
        Tables
            .CarbonIsland()
            .Fill("Id;MyPoint", "10101;4", "10102;4", $"{CampaignFight.Prologue};4");
        Tables
            .CarbonStage()
            .Fill(
                "Id;Seq;StageId;FinishMission;VictoryCondition;StageOpen",
                """10101;1;1;0;[{"condition":0,"target":1}];[2]""",
                """10101;2;2;1;[{"condition":2,"target":2}];[]""",
                """10102;1;1;1;[{"condition":0,"target":1}];[]""",
                $$"""{{CampaignFight.Prologue}};1;1;1;[{"condition":0,"target":1}];[]"""
            );
        Tables
            .CarbonShip()
            .Fill(
                "Id;Seq;CarbonStage;ShipType;Position;Target;Group;ShipCamp",
                "10101;1;1;301;90;1;1;1",
                "10101;2;2;301;91;1;1;1",
                "10102;1;1;301;90;1;1;1",
                $"{CampaignFight.Prologue};1;1;301;90;1;1;1"
            );
        Tables.ClientInitShip().Fill("Id;Seq;ShipType;Position", "1;1;301;50");
        Tables.CarbonFixedReward().Fill("Id;Seq;RewardType;RewardNum", "10101;1;1;50");
        Tables.CarbonReward().Fill("Id;Seq;RewardType;RewardNum", "10101;1;1;1000");
        Client.LogIn(Server);
        var ear = new SceneObject("Ear").Add<Ear>();
        ear.Told = told;
        var events = EventEmitter.Instance;
        events.AddEventListener(UIEventType.FIGHT_STAGE_CHANGE, ear, nameof(Ear.OnStage));
        events.AddEventListener(UIEventType.FIGHT_ADD_BATTLE_DATA, ear, nameof(Ear.OnJoin));
        events.AddEventListener(UIEventType.FIGHT_EVENT_CHANGE, ear, nameof(Ear.OnEvent));
        events.AddEventListener(UIEventType.FIGHT_FINISH, ear, nameof(Ear.OnFinish));
        events.AddEventListener(UIEventType.FIGHT_CALL_REINFORCEMENT, ear, nameof(Ear.OnHelp));
    }

    private Player Player => Server.Players.Get(70);

    private static FightSceneParams Fight => FightSceneParams.Instance;

    [Fact]
    public void A_stage_is_fought_in_two_parts_paid_once_in_full_and_opens_the_next()
    {
        Assert.Equal((int)Refusal.NotOpenYet, Attack(10102).Code);
        Assert.Equal((int)Refusal.Level, Attack(10103).Code);
        var (gold, oil) = (Number("gold"), Number("oil"));

        Win();
        Assert.Equal(gold + 1050, Number("gold"));
        // Two guns of 1,200 each.
        Assert.Equal(oil - 300, Number("oil"));
        Assert.Equal(200, Attack(10102).Code);

        Win();
        Assert.Equal(gold + 1100, Number("gold"));
        Assert.Single(Player["carbon"]["carbon_list"]!.Items);
        // It opened a sea from where others come.
        Assert.Single(Mailbox.Of(Player, Mailbox.Notices).Skip(1));
    }

    [Fact]
    public void The_prologue_is_no_new_stage_for_a_task()
    {
        Tables.DailyTask().Fill("Id;Type;Value", $"61;{ACHIEVEMENT_SUBTYPE.STAGE_OPENED};2");
        Player["daily_task"] = JsonData.Parse(
            """{"complete_task_list":[],"current_task_list":[{"task_id":61,"progress":0,"total_progress":2}]}"""
        );
        Assert.Equal(200, Attack(CampaignFight.Prologue).Code);
        new FightRequest().TargetDeath(0, Ships(Fight.JsonDefener)[0], 1);
        Client.StepUntil(() => told.Contains("won by 70"));
        Assert.Equal(0, Progress());
        told.Clear();

        Win();
        Assert.Equal(1, Progress());

        int Progress() => Player["daily_task"]["current_task_list"]![0]!["progress"]!.ToInt32();
    }

    [Theory]
    [InlineData(1, 2, "enemy enemy")]
    [InlineData(2, 6, "enemy runner")]
    [InlineData(3, 0, "own")]
    [InlineData(4, 1, "enemy battery")]
    [InlineData(8, 1, "enemy friend")]
    public void Losses_bring_events_about(int condition, int value, string losses)
    {
        Tables.BuildLevel().Fill("Id;Seq;Level;Hp", "10016;1;1;300");
        Tables
            .CarbonStage()
            .Fill(
                "Id;Seq;StageId;VictoryCondition;AddEvent;CarbonIslandId",
                """10101;1;1;[{"condition":5}];[7];5"""
            );
        Tables
            .CarbonShip()
            .Fill(
                "Id;Seq;CarbonStage;ShipType;Target;Group;ShipCamp",
                "10101;1;1;301;1;1;1",
                "10101;2;1;301;1;1;1",
                "10101;3;1;301;6;1;1",
                "10101;4;1;301;0;1;2"
            );
        Tables.CarbonBuild().Fill("Id;Seq;BuildType;BuildLv;BuildCamp", "5;1;10016;1;1");
        Tables
            .CarbonEvent()
            .Fill(
                "Id;Seq;EventId;Condition",
                $$"""10101;1;7;[{"condition":{{condition}},"value":{{value}}}]"""
            );
        Assert.Equal(200, Attack(10101).Code);
        var (own, enemies) = (Ships(Fight.JsonAttacker), Ships(Fight.JsonDefener));
        var left = new Queue<string>(losses.Split(' '));
        while (left.TryDequeue(out var lost))
        {
            Assert.Empty(told);
            new FightRequest().TargetDeath(
                0,
                lost switch
                {
                    "own" => own[0],
                    "friend" => own[^1],
                    "runner" => enemies[2],
                    "battery" => JsonUtil.GetInt32(Fight.defendBuild_list[0], "build_uid", 0),
                    _ => enemies[left.Count % 2],
                },
                lost == "battery" ? 2 : 1
            );
            Client.Ask(ProtocolRoute.USER_ROLE_INFO);
        }
        Client.StepUntil(() => told.Contains("event 7"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_escort_is_safe_with_the_last_raider(bool isSafe)
    {
        Tables
            .CarbonStage()
            .Fill(
                "Id;Seq;StageId;FinishMission;VictoryCondition;StageOpen",
                """10101;1;1;1;[{"condition":3,"target":3}];[]"""
            );
        Tables
            .CarbonShip()
            .Fill(
                "Id;Seq;CarbonStage;ShipType;Target;Group;ShipCamp",
                "10101;1;1;301;1;1;1",
                "10101;2;1;301;1;1;1",
                "10101;3;1;301;3;1;2"
            );
        Assert.Equal(200, Attack(10101).Code);
        var enemies = Ships(Fight.JsonDefener);
        new FightRequest().TargetDeath(0, enemies[0], 1);
        Client.Ask(ProtocolRoute.USER_ROLE_INFO);
        Assert.Empty(told);
        var last = isSafe ? enemies[1] : Ships(Fight.JsonAttacker)[^1];
        new FightRequest().TargetDeath(0, last, 1);
        Client.StepUntil(() => told.Count == 1);
        Assert.Equal(isSafe, told[0] == "won by 70");
    }

    [Fact]
    public void Whoever_leaves_loses_and_so_does_who_has_no_fight()
    {
        Assert.Equal(200, Attack(10101).Code);
        Client.Ask(ProtocolRoute.CARBON_EXIT);
        Client.StepUntil(() => told.Count == 1);
        Client.Ask(ProtocolRoute.CARBON_FINISH);
        Client.StepUntil(() => told.Count == 2);
        Assert.DoesNotContain("won by 70", told);
        Assert.Empty(Player["carbon"]["carbon_list"]!.Items);
    }

    [Fact]
    public void Deployed_skills_come_along_with_what_research_adds_and_call_a_ship()
    {
        Tables
            .Technology()
            .Fill(
                "Id;Seq;Lv;Cd;SubSkill;Value;Summon",
                "11600;1;0;120;[];{};[]",
                """11600;2;1;120;[];{};[{"id":301}]""",
                "11400;1;0;50;[];{};[]",
                "11400;2;1;40;[12800,12900];{};[]",
                "12800;1;0;0;[];{};[]",
                """12800;2;1;0;[];{"value1":180};[]"""
            );
        Player["technology_info"][TechnologyType.GetKey(TechnologyType.Tactics)] = new JsonData
        {
            ["12800"] = new JsonData { ["lv"] = 1 },
        };
        Deploy(11400);
        Attack(10101);
        var repair = Assert.Single(JsonUtil.GetValues(Fight.JsonAttacker!["skill_list"], "skills"));
        Assert.Equal(40, JsonUtil.GetInt32(repair, "cd", 0));
        var better = Assert.Single(JsonUtil.GetValues(repair, "sub_skill"));
        Assert.Equal(180, JsonUtil.GetInt32(better["value"], "value1", 0));
        Assert.NotEqual(200, Call().Code);

        Deploy(11400, 11600);
        Attack(10101);
        Assert.Equal(200, Call().Code);
        Client.StepUntil(() => told.Contains("help comes"));

        void Deploy(params int[] skills) =>
            Player["skill_list"] = new JsonData
            {
                ["skill_list"] = JsonData.NewArray(
                    skills.Select(id => new JsonData
                    {
                        ["skill_id"] = id,
                        ["lv"] = 1,
                        ["use_count"] = 1,
                    })
                ),
                ["select_skill"] = JsonData.NewArray(skills.Select(id => (JsonData)id)),
            };

        TesselNet.RequestData Call() =>
            Client.Ask(
                ProtocolRoute.BATTLE_SKILL_CALL_REINFORCEMENT,
                new JsonData
                {
                    ["scene_id"] = 1,
                    ["skill_pos"] = new JsonData { ["x"] = 5 },
                }
            );
    }

    [Fact]
    public void A_victory_outlasts_a_full_disk_and_a_lost_line()
    {
        Attack(10101);
        new FightRequest().TargetDeath(0, Ships(Fight.JsonDefener)[0], 1);
        Client.StepUntil(() => told.Count == 2);
        var gold = Number("gold");
        var block = Directory.CreateDirectory(Path.Combine(Folder, "70.json.new"));
        Client.Ask(ProtocolRoute.CARBON_FINISH);
        Assert.Equal((2, gold), (told.Count, Number("gold")));
        block.Delete();
        Client.Ask(ProtocolRoute.CARBON_EXIT);
        Client.StepUntil(() => told.Count == 3);
        Client.Ask(ProtocolRoute.CARBON_FINISH);
        Client.StepUntil(() => told.Count == 4);
        Assert.Equal(["won by 70", "won by 70"], told[2..]);
        Assert.Equal(gold + 1050, Number("gold"));
    }

    /// <summary>Guards of a port may sail, but nobody is at sea twice.</summary>
    [Theory]
    [InlineData("""{"expedition_base":7}""", Refusal.AtSea)]
    [InlineData("""{"use_status":[true,true,false,true,true]}""", null)]
    public void A_fleet_stays_while_one_of_its_ships_is_elsewhere(string service, Refusal? refusal)
    {
        var berth = Player["fleet"]["fleet_list"]![0]!["ship_list"]![0]!;
        var ship = Inventory.Find(Player, Inventory.Ship, berth["ship_id"]!)!;
        foreach (var (name, value) in JsonData.Parse(service)!.Members)
            ship[name] = value;
        Assert.Equal((int?)refusal ?? 200, Attack(10101).Code);
    }

    [Fact]
    public void A_fleet_that_carries_too_much_stays_and_the_player_hears_by_how_much()
    {
        const int dock = 10001;
        Tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", $"{dock};1;1;2000");
        Player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = 900,
                ["type"] = dock,
                ["lv"] = 1,
            }
        );
        // Two guns of 1,200 each.
        var alarm = PlayerMainSceneParams.Instance;
        alarm.ClearFleetTogInfo();
        Server.Routes.AddChange(
            "test.refit",
            request =>
            {
                ShipOutfit.Refresh(request, Player["ship"]["ship_list"]![0]!);
                return Reply.Ok();
            }
        );
        Client.Ask("test.refit");
        Client.StepUntil(() => alarm.fleetType != 0);
        Assert.Equal((5, 1, 400), (alarm.fleetType, alarm.objectId, alarm.togParamList[1]));

        var reply = Attack(10101);
        Assert.Equal((int)Refusal.FleetTooHeavy, reply.Code);
        Assert.Equal(400, reply.JsonObject!["values"]![0]!.ToInt32());
    }

    private static List<int> Ships(JsonData? side) =>
        [
            .. JsonUtil
                .GetValues(side, "ship_list")
                .SelectMany(group => group["ships"]!.Items)
                .Select(ship => JsonUtil.GetInt32(ship, "ship_uid", 0)),
        ];

    private long Number(string name) => JsonUtil.GetInt64(Player["role"], name, 0);

    private TesselNet.RequestData Attack(int stage) =>
        Client.Ask(
            ProtocolRoute.CARBON_ATTACK,
            new JsonData { ["carbon_id"] = stage, ["attack_index"] = 1 }
        );

    /// <summary>Sinks the enemy of the first part, and survives the second one.</summary>
    private void Win()
    {
        var reply = Attack(10101);
        Assert.Equal(200, reply.Code);
        Assert.NotEqual(0, JsonUtil.GetInt32(reply.JsonObject, "scene_id", 0));
        Assert.Equal(70, JsonUtil.GetInt64(Fight.JsonAttacker, "id", 0));
        var enemy = JsonUtil.GetValues(Fight.JsonDefener, "ship_list")[0]["ships"]![0]!;
        Assert.Equal(900, JsonUtil.GetInt32(enemy, "hp", 0));
        told.Clear();
        new FightRequest().TargetDeath(0, JsonUtil.GetInt32(enemy, "ship_uid", 0), 1);
        Client.StepUntil(() => told.Count == 2);
        Assert.Equal(["stage 2 after 1", "1 joins"], told);
        Client.Ask(ProtocolRoute.CARBON_FINISH);
        Client.StepUntil(() => told.Count == 3);
        Assert.Equal("won by 70", told[2]);
    }

    /// <summary>Hears what a fight would.</summary>
    private sealed class Ear : Component
    {
        public List<string> Told = null!;

        public void OnStage(protoM2C_FIGHT_CARBON_STAGE_CHANGE message) =>
            Told.Add($"stage {message.stage_id} after {message.finish_stage_id}");

        public void OnJoin(JsonData message) =>
            Told.Add($"{message["def"]!["ship_list"]![0]!["ships"]!.Count} joins");

        public void OnEvent(JsonData message) => Told.Add($"event {message["event_id"]}");

        public void OnHelp(object? _) => Told.Add("help comes");

        public void OnFinish(JsonData message) =>
            Told.Add($"won by {message["result"]!["winner_cid"]}");
    }
}
