using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Game;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>An institute of level 2, a tree of two technologies for the port, and two skills of fights.</summary>
public sealed class ResearchTests : PlayedServer
{
    private const int Institute = 10015;
    private const int First = 21700;
    private const int Second = 23200;
    private const int Repair = 11400;
    private const int Bombing = 11100;

    public ResearchTests()
    {
        Tables
            .ResourceConversion()
            .Fill("Id;Base;UnreducedDiamond;Exponent", "1;100;9;1", "2;100;9;1", "5;60;100;1");
        Tables.TechnologyList().Fill("Id;Opening_condition", "1;1", "2;1", "4;7");
        Tables
            .TechnologyGovernment()
            .Fill(
                "Id;Seq;Lv;BuildLv;UpConditions;UpTime;Gold;DefineType;BuildID;Value",
                $"{First};0;0;1;[];0;0;19;0;{{}}",
                $$"""{{First}};1;1;1;[];600;1000;19;0;{"type1":2,"value1":-50}""",
                $"{First};2;2;3;[];600;1000;19;0;{{}}",
                $"{Second};0;0;1;[];0;0;20;0;{{}}",
                $$"""{{Second}};1;1;1;[{"id":{{First}},"level":1}];60;10;20;0;{}"""
            );
        Tables.TechnologyBB().Fill("Id;Seq;Lv;BuildLv;UpTime", "42900;0;0;1;0", "42900;1;1;1;60");
        Tables.Skill().Fill("Id", $"{Repair}", $"{Bombing}");
        Tables.Technology().Fill("Id;Seq;Lv", $"{Repair};0;0", $"{Repair};1;1", $"{Repair};2;2");
        Tables
            .SkillLevel()
            .Fill(
                "Id;Seq;Level;NeedBuildLv;UpgradeTime;NeedResearch;UpgradeRes;BuyGold",
                $$"""{{Repair}};0;1;1;60;[];[{}];100""",
                $$"""{{Repair}};1;2;1;600;[];[{"gold":300,"oil":20}];100""",
                $$"""{{Repair}};2;3;9;600;[];[{}];100""",
                $$"""{{Bombing}};0;1;1;60;[];[{"gold":9000000}];100"""
            );
        Tables.BuildLevel().Fill("Id;Seq;Level;UpTime", $"{Institute};1;3;100");
        Client.LogIn(Server);
        Change(() =>
            Player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = 901,
                    ["type"] = Institute,
                    ["lv"] = 2,
                }
            )
        );
    }

    private Player Player => Server.Players.Get(70);

    private JsonData Role => Player["role"];

    [Fact]
    public void A_technology_is_paid_researched_alone_and_counts_from_its_end()
    {
        var known = DataPool.Instance.technologyDataMgr;
        var gold = Role["gold"]!.ToInt32();
        Assert.Equal((int)Refusal.Failed, Research(TechnologyType.Government, Second));
        Assert.Equal((int)Refusal.Institute, Research(TechnologyType.War, 42900));
        Assert.Equal(200, Research(TechnologyType.Government, First));
        Assert.Equal(gold - 1000, Role["gold"]!.ToInt32());
        Client.StepUntil(() => known.GetUpgradeingID() == First);
        Assert.InRange(known.GetUpgradeEndTime() - ServerTime.Now, 595, 600);
        Assert.Equal(0, known.GovernmentData.GetTechnologyLv(First));
        Assert.Equal((int)Refusal.Busy, Research(TechnologyType.Government, First));
        Assert.Equal((int)Refusal.Busy, Refresh(First));

        End();
        Assert.Equal(200, Refresh(First));
        Client.StepUntil(() => known.GovernmentData.GetTechnologyLv(First) == 1);
        Assert.Equal(0, known.GetUpgradeingID());
        // Its second level needs a higher institute; what it opens doesn't.
        Assert.Equal((int)Refusal.Institute, Research(TechnologyType.Government, First));
        Assert.Equal(200, Research(TechnologyType.Government, Second));
        // The institute may rise meanwhile.
        Assert.Equal(200, Ask(ProtocolRoute.BUILDING_UPGRADE, ("build_id", 901)));
        Assert.Equal(50, Player["building"]["build_list"]!.Items[^1]["need_time"]!.ToInt32());
    }

    [Fact]
    public void Stored_time_shortens_a_research_and_diamonds_end_it()
    {
        Research(TechnologyType.Government, First);
        Change(() => Role["government_accelerate_time"] = 100);
        Assert.Equal(200, Hurry(First));
        Assert.Equal(0, Role["government_accelerate_time"]!.ToInt32());
        Assert.Equal((int)Refusal.NothingThere, Hurry(Second));
        Change(() => Role["diamond"] = 1);
        Assert.Equal((int)Refusal.Diamonds, Hurry(First));
        Change(() => Role["diamond"] = 500);
        Assert.Equal(200, Hurry(First));
        Assert.InRange(500 - Role["diamond"]!.ToInt32(), 8, 9);
        Client.StepUntil(() =>
            DataPool.Instance.technologyDataMgr.GovernmentData.GetTechnologyLv(First) == 1
        );
    }

    [Fact]
    public void Research_and_study_end_while_the_player_is_away()
    {
        Research(TechnologyType.Government, First);
        Assert.Equal(200, Study(ProtocolRoute.SKILL_UPGRADE, Repair));
        Client.Leave();
        Client.StepUntil(() => Server.Find(70) == null);
        End();
        Change(() => Player["skill_list"]["skill_list"]![0]!["up_end_time"] = ServerTime.Now - 5);
        Client.LogIn(Server);
        var known = Player["technology_info"];
        Assert.Equal(1, known["technology_government"]![$"{First}"]!["lv"]!.ToInt32());
        Assert.Equal(2, known["technology_tactics"]![$"{Repair}"]!["lv"]!.ToInt32());
        Assert.Equal(2, Player["skill_list"]["skill_list"]![0]!["lv"]!.ToInt32());
        Assert.Empty(known["technology_current_upgrade"]!.Members);
    }

    [Fact]
    public void A_skill_is_studied_for_resources_and_goes_into_battle()
    {
        var (gold, oil) = (Role["gold"]!.ToInt32(), Role["oil"]!.ToInt32());
        Assert.Equal((int)Refusal.Resources, Study(ProtocolRoute.SKILL_RESEARCH, Bombing));
        Assert.Equal(200, Study(ProtocolRoute.SKILL_UPGRADE, Repair));
        Assert.Equal((gold - 300, oil - 20), (Role["gold"]!.ToInt32(), Role["oil"]!.ToInt32()));
        Assert.Equal((int)Refusal.Busy, Study(ProtocolRoute.SKILL_DIRECT_UP, Repair));
        Assert.Equal((int)Refusal.Busy, Ask(ProtocolRoute.BUILDING_UPGRADE, ("build_id", 901)));
        Assert.Equal(200, Study(ProtocolRoute.SKILL_ACCELERATE, Repair));
        Client.StepUntil(() =>
            DataPool.Instance.technologyDataMgr.TacticsData.GetTechnologyLv(Repair) == 2
        );
        Assert.Equal((int)Refusal.Institute, Study(ProtocolRoute.SKILL_UPGRADE, Repair));

        Assert.Equal((int)Refusal.Failed, Deploy(Bombing));
        Assert.Equal((int)Refusal.SkillsChosen, Deploy(Repair, Repair));
        Assert.Equal(200, Deploy());
        Assert.Empty(Player["skill_list"]["select_skill"]!.Items);
        Assert.Equal(200, Deploy(Repair));
    }

    [Fact]
    public void A_study_at_once_takes_diamonds_alone()
    {
        Change(() => Role["diamond"] = 500);
        var gold = Role["gold"]!.ToInt32();
        Assert.Equal(200, Study(ProtocolRoute.SKILL_DIRECT_UP, Bombing));
        Assert.Equal(gold, Role["gold"]!.ToInt32());
        Assert.InRange(Role["diamond"]!.ToInt32(), 0, 499);
        Client.StepUntil(() => DataPool.Instance.skillDataMgr.GetSkillLv(Bombing) == 1);
    }

    [Fact]
    public void A_new_skill_goes_into_battle_as_long_as_there_is_a_place()
    {
        Change(() => Role["gold"] = 20_000_000);
        Learn();
        Assert.Equal($"[{Repair},{Bombing}]", $"{Player["skill_list"]["select_skill"]}");

        Change(() =>
        {
            Player["skill_list"]["skill_list"]![1]!["lv"] = 0;
            Player["skill_list"]["select_skill"] = JsonData.NewArray(1, 2, 3, 4);
        });
        Learn();
        Assert.Equal("[1,2,3,4]", $"{Player["skill_list"]["select_skill"]}");

        void Learn()
        {
            Assert.Equal(200, Study(ProtocolRoute.SKILL_RESEARCH, Bombing));
            Assert.Equal(200, Study(ProtocolRoute.SKILL_ACCELERATE, Bombing));
        }
    }

    [Fact]
    public void Uses_of_a_skill_come_with_its_levels_and_for_gold_and_go_in_fights()
    {
        int Uses() => DataPool.Instance.skillDataMgr.GetSkillItemData(Repair)?.UseCount ?? -1;
        int Buy(int id, int count) =>
            Ask(ProtocolRoute.SKILL_BUY, ("skill_id", id), ("buy_num", count));
        Change(() => Role["gold"] = 500);
        Assert.Equal(200, Buy(Repair, 2));
        Client.StepUntil(() => Uses() == 22);
        Assert.Equal(300, Role["gold"]!.ToInt32());
        Assert.Equal((int)Refusal.Resources, Buy(Repair, 4));
        Assert.Equal((int)Refusal.Failed, Buy(Repair, 0));
        Assert.Equal((int)Refusal.Failed, Buy(Repair, -3));
        Assert.Equal((int)Refusal.Failed, Buy(Bombing, 1));
        Assert.Equal((int)Refusal.LongEnough, Buy(Repair, int.MaxValue));

        Study(ProtocolRoute.SKILL_UPGRADE, Repair);
        Study(ProtocolRoute.SKILL_ACCELERATE, Repair);
        Client.StepUntil(() => Uses() == 42);

        Change(() => Player["skill_list"]["skill_list"]![0]!["use_count"] = 1);
        Assert.Equal(1, Brought());
        for (var i = 0; i < 2; i++)
            Assert.Equal(200, Study(ProtocolRoute.BATTLE_SKILL_ATTACK_START, Repair));
        Client.StepUntil(() => Uses() == 0);
        Assert.Equal(0, Brought());

        int Brought() =>
            new DeployedSkills(Tables, Player.State, new FightShips(Tables)).List["skills"]!.Count;
    }

    [Fact]
    public void Older_players_get_uses_once_and_keep_no_level_that_is_gone()
    {
        Change(() =>
        {
            Player["skill_list"].Remove("has_uses");
            Player["skill_list"].Remove("takes_places");
            Player["skill_list"]["select_skill"] = JsonData.NewArray();
            Player["skill_list"]["skill_list"]![0]!["use_count"] = 0;
            Player["technology_info"]["technology_government"] = new JsonData
            {
                [$"{First}"] = new JsonData { ["lv"] = 9 },
            };
        });
        for (var login = 0; login < 2; login++)
        {
            Client.Leave();
            Client.StepUntil(() => Server.Find(70) == null);
            Client.LogIn(Server);
            Assert.Equal(20, Player["skill_list"]["skill_list"]![0]!["use_count"]!.ToInt32());
            Assert.Equal($"[{Repair}]", $"{Player["skill_list"]["select_skill"]}");
        }
        Assert.Equal(
            2,
            Player["technology_info"]["technology_government"]![$"{First}"]!["lv"]!.ToInt32()
        );
    }

    private int Research(int tree, int id) =>
        Ask(ProtocolRoute.TECHNOLOGY_RESEARCH, ("technology_type", tree), ("technology_id", id));

    private int Refresh(int id) =>
        Ask(ProtocolRoute.TECHNOLOGY_REFRESH, ("technology_type", 2), ("technology_id", id));

    private int Hurry(int id) =>
        Ask(ProtocolRoute.TECHNOLOGY_DIRECT_UP, ("technology_type", 2), ("technology_id", id));

    private int Study(string route, int id) => Ask(route, ("skill_id", id));

    private int Deploy(params int[] ids) =>
        Client
            .Ask(
                ProtocolRoute.SKILL_SET,
                new JsonData { ["skill_list"] = JsonData.NewArray(ids.Select(id => (JsonData)id)) }
            )
            .Code;

    private int Ask(string route, params (string Name, int Value)[] members)
    {
        var body = new JsonData();
        foreach (var (name, value) in members)
            body[name] = value;
        return Client.Ask(route, body).Code;
    }

    private void End() =>
        Change(() =>
            Player["technology_info"]["technology_current_upgrade"]!["up_end_time"] =
                ServerTime.Now - 5
        );

    /// <summary>Changes the player's state on the disk, too, where a refused request goes back to.</summary>
    private void Change(Action change) =>
        Player.Change(() =>
        {
            change();
            return Reply.Ok();
        });
}
