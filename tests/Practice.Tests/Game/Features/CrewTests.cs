using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>The first ship's captain is of type 601; the golden office knows him, one more and a single sailor.</summary>
public sealed class CrewTests : PlayedServer
{
    public CrewTests()
    {
        Tables
            .RecruitBox()
            .Fill(
                "Id;IdGroup;CardNum;DiamondCost;HonorCost;CardGroup",
                "1;1;1;50;1;1",
                "2;1;10;400;0;1",
                "3;2;1;100;1;2"
            );
        Tables
            .MayRecruit()
            .Fill("Id;Seq;SailorType;JobType;Probability", "1;0;701;1;1", "2;0;601;2;1");
        Tables.MustRecruit().Fill("Id;Seq;SailorType;JobType;Probability", "1;0;702;1;1");
        Tables.Sailor().Fill("Id;SailorType;CanGetBuff", "701;1;[11,12,21]", "702;1;[]");
        Tables.SailorLevel().Fill("Id;BuffNum;SellMedal", "701;2;5", "702;1;20");
        Tables.SailorBuff().Fill("Id;Type;GetProbability", "11;1;1", "12;1;1", "21;2;1");
        Tables.Captain().Fill("Id;Chip1", "601;15");
        Tables
            .CaptainLevel()
            .Fill("Id;Seq;Level;CaptainExp;Hp", "601;0;1;6;100", "601;1;2;9;150", "601;2;3;9;200");
        Client.LogIn(Server);
    }

    private Player Player => Server.Players.Get(70);

    private JsonData Role => Player["role"];

    private JsonData Captain => Player["captain"]["captain_list"]![0]!;

    private int Hp => Int(Player["ship"]["ship_list"]![0], "total_hp");

    private static int Sailors => DataPool.Instance.sailorDataMgr.ListSailorItem.Count;

    [Fact]
    public void One_is_free_each_day_and_else_costs_a_ticket_or_diamonds()
    {
        (Role["diamond"], Role["recruit_silver"]) = (50, 1);
        var before = Sailors;
        Assert.Equal(200, Recruit(1));
        Assert.Equal((50, 1), (Int(Role, "diamond"), Int(Role, "recruit_silver")));
        Assert.Equal(200, Recruit(1));
        Assert.Equal((50, 0), (Int(Role, "diamond"), Int(Role, "recruit_silver")));
        Assert.Equal(200, Recruit(1));
        Assert.Equal(0, Int(Role, "diamond"));
        Assert.Equal((int)Refusal.Diamonds, Recruit(1));
        Client.StepUntil(() => Sailors == before + 3);
        // Each of his buffs is of another kind.
        var buffs = DataPool.Instance.sailorDataMgr.ListSailorItem[^1].ListSailorBuff;
        Assert.Equal([1, 2], buffs.Select(id => id / 10).Order());

        var times = Client.Ask(ProtocolRoute.SAILOR_CONSCRIPTION_REFRESHTIME, new JsonData());
        Assert.InRange(
            Int(times.JsonObject, "silver_refresh_time") - ServerTime.Now,
            Const.RECRUITBOX_NORMAL_FREE_TIME - 5,
            Const.RECRUITBOX_NORMAL_FREE_TIME
        );
        Assert.Equal(0, Int(times.JsonObject, "golden_refresh_time"));
    }

    [Fact]
    public void The_first_to_come_from_the_captains_is_one_whom_the_player_lacks()
    {
        Tables
            .MayRecruit()
            .Fill(
                "Id;Seq;SailorType;JobType;Probability",
                "1;0;701;1;1",
                "2;0;601;2;1",
                "2;1;602;2;1"
            );
        var sailors = Sailors;
        Assert.Equal(200, Recruit(1));
        Client.StepUntil(() => Sailors == sailors + 1);
        Assert.Equal(200, Recruit(3));
        Assert.Equal(
            [601, 602],
            Player["captain"]["captain_list"]!.Items.Select(captain => Int(captain, "type"))
        );
    }

    [Fact]
    public void Whoever_recruits_for_a_ship_without_a_captain_gets_one()
    {
        Tables
            .MayRecruit()
            .Fill(
                "Id;Seq;SailorType;JobType;Probability",
                "2;0;701;1;1000000",
                "2;1;601;2;1",
                "2;2;602;2;1"
            );
        Role["diamond"] = 300;
        Player["recruiting"]["golden_refresh_time"] = ServerTime.Now + 1000;
        Assert.Equal(200, Recruit(3));
        Assert.Equal(1, Player["captain"]["captain_list"]!.Count);
        // Her captain commands another one now.
        Player["ship"]["ship_list"]![0]!["captain"] = 0;
        Assert.Equal(200, Recruit(3));
        Assert.Equal(602, Int(Player["captain"]["captain_list"]![1], "type"));
        // He is ashore now: the next may be anybody.
        Assert.Equal(200, Recruit(3));
        Assert.Equal(2, Player["captain"]["captain_list"]!.Count);
    }

    [Fact]
    public void Ten_at_once_bring_one_of_the_better_ones_and_cost_diamonds()
    {
        (Role["diamond"], Role["recruit_silver"]) = (400, 12);
        var reply = Client.Ask(ProtocolRoute.SAILOR_RECRUIT, new JsonData { ["box_id"] = 2 });
        var types = JsonUtil
            .GetValues(reply.JsonObject, "recruit_list")
            .Select(each => Int(each, "sailor_type"));
        Assert.Equal([.. Enumerable.Repeat(701, 9), 702], types.Order());
        Assert.Equal((0, 12), (Int(Role, "diamond"), Int(Role, "recruit_silver")));
    }

    [Fact]
    public void A_captains_namesake_brings_chips_and_those_a_star()
    {
        var id = Int(Captain, "captain_id");
        (Role["diamond"], Role["medal"]) = (1000, 15);
        var hp = Hp;
        Assert.Equal(200, Recruit(3));
        Assert.Equal(10, Int(Captain, "chip"));
        Assert.NotEqual(200, Ask(ProtocolRoute.CAPTAIN_UPSTAR, id));
        Assert.Equal(200, Recruit(3));
        Assert.Equal(200, Ask(ProtocolRoute.CAPTAIN_UPSTAR, id));
        Assert.Equal((2, 5), (Int(Captain, "star"), Int(Captain, "chip")));
        Assert.Equal(1, Player["captain"]["captain_list"]!.Count);

        // Six medals and nine; for a fourth level there are none left.
        Assert.Equal(200, Ask(ProtocolRoute.CAPTAIN_UPGRADE, id));
        Assert.Equal(200, Ask(ProtocolRoute.CAPTAIN_UPGRADE, id));
        Assert.NotEqual(200, Ask(ProtocolRoute.CAPTAIN_UPGRADE, id));
        Assert.Equal((3, 0), (Int(Captain, "lv"), Int(Role, "medal")));
        Assert.Equal(hp + 100, Hp);

        // Two stars allow forty levels.
        (Captain["lv"], Role["medal"]) = (39, 1000);
        Assert.Equal(200, Ask(ProtocolRoute.CAPTAIN_UPGRADE, id));
        Assert.NotEqual(200, Ask(ProtocolRoute.CAPTAIN_UPGRADE, id));
    }

    /// <summary>
    /// Of his three skills the first and the third act in fights. Five kinds more do, of which one suits his ships at the
    /// level that he needs and one more does at the next.
    /// </summary>
    [Fact]
    public void A_captain_keeps_what_is_locked_and_fights_with_what_he_has_learned()
    {
        Tables
            .Captain()
            .Fill("Id;Chip1;Adaptability;StarSkill1;StarSkill2", "601;0;[4];[11,21,31];[12,22,32]");
        Tables
            .CaptainBuff()
            .Fill(
                "Id;Lv;Name;BuffType;Type;TriggerParament",
                "11;1;a;1;0;[4]",
                "12;2;a;1;0;[4]",
                "21;1;b;0;14;[4]",
                "22;2;b;0;14;[4]",
                "31;1;c;2;0;[4]",
                "32;2;c;2;0;[4]",
                "41;1;other ships;3;0;[1,2]",
                "51;1;no fight;0;3;[4]",
                "62;2;too high;4;0;[4]",
                "71;1;new;5;0;[3,4]",
                "72;2;new;5;0;[3,4]"
            );
        Player.Change(() =>
        {
            new CaptainSkills(Tables).Teach(Captain);
            return Reply.Ok();
        });
        var id = Int(Captain, "captain_id");
        Assert.NotEqual(200, Lock(21));
        Assert.NotEqual(200, Lock(71));
        Assert.Equal(200, Lock(11));

        // One lock doubles the price.
        Role["diamond"] = 2 * Const.CAPTAIN_SKILL_RESET_COST - 1;
        Assert.Equal((int)Refusal.Diamonds, Ask(ProtocolRoute.CAPTAIN_BUFF_RESET, id));
        Assert.Equal([11, 21, 31], Skills("buff_list"));
        Role["diamond"] = 3 * Const.CAPTAIN_SKILL_RESET_COST;
        Assert.Equal(200, Ask(ProtocolRoute.CAPTAIN_BUFF_RESET, id));
        Assert.Equal([11, 21, 71], Skills("buff_list"));

        Assert.Equal(200, Ask(ProtocolRoute.CAPTAIN_UPSTAR, id));
        Assert.Equal([12, 22, 72], Skills("buff_list"));
        Assert.Equal([12], Skills("liked_buff_list"));
        Client.StepUntil(() =>
            DataPool.Instance.captainDataMgr.GetCaptainItemData(id)!.ListCaptainBuff.Contains(72)
        );
        Tables.Ship().Fill("Id;Kind", $"{Int(Player["ship"]["ship_list"]![0], "type")};4");
        var fighting = new FightShips(Tables).OfPlayer(
            Player.State,
            Player["ship"]["ship_list"]![0]!,
            null
        );
        Assert.Equal(
            [12, 22, 72],
            fighting!["captain"]!["buff_list"]!.Items.Select(skill => Int(skill, "buff_id"))
        );

        // What is left to learn suits other ships or doesn't exist at his level; that costs nothing.
        Assert.Equal(200, Lock(72));
        Assert.NotEqual(200, Ask(ProtocolRoute.CAPTAIN_BUFF_RESET, id));
        Assert.Equal(Const.CAPTAIN_SKILL_RESET_COST, Int(Role, "diamond"));

        int Lock(int skill) =>
            Client
                .Ask(
                    ProtocolRoute.CAPTAIN_LIKED_BUFF_SET,
                    new JsonData { ["captain_id"] = id, ["buff_type"] = skill }
                )
                .Code;

        IEnumerable<int> Skills(string list) => FightItems.Ids(Captain[list]);
    }

    [Fact]
    public void Sailors_leave_medals_unless_one_of_them_serves_on_a_ship()
    {
        Assert.Equal(200, Recruit(1));
        var ids = Player["sailor"]["sailor_list"]!
            .Items.OrderByDescending(each => Int(each, "ship"))
            .Select(each => Int(each, "sailor_id"))
            .ToArray();
        Assert.NotEqual(200, Dismiss([.. ids.Reverse()]));
        Assert.Equal(0, Int(Role, "medal"));
        // For diamonds he learns something new; his two skills are of two kinds.
        var sailor = Inventory.Find(Player, Inventory.Sailor, ids[1])!;
        for (var i = 0; i < 5; i++)
        {
            Role["diamond"] = Const.SAILOR_SKILL_RESET_COST;
            var known = Skills();
            Client.Ask(ProtocolRoute.SAILOR_BUFF_RESET, new JsonData { ["sailor_id"] = ids[1] });
            Assert.NotEqual(known, Skills());
            Assert.Equal([1, 2], Skills().Select(id => id / 10));
            Assert.Equal(0, Int(Role, "diamond"));
        }
        Assert.Equal(200, Dismiss(ids[1]));
        Assert.Equal(5, Int(Role, "medal"));
        Assert.Equal(1, Player["sailor"]["sailor_list"]!.Count);

        IEnumerable<int> Skills() => [.. FightItems.Ids(sailor["buff_list"]).Order()];
    }

    private static int Int(JsonData? data, string name) => JsonUtil.GetInt32(data, name, 0);

    private int Recruit(int box) =>
        Client.Ask(ProtocolRoute.SAILOR_RECRUIT, new JsonData { ["box_id"] = box }).Code;

    private int Ask(string route, int captain) =>
        Client.Ask(route, new JsonData { ["captain_id"] = captain }).Code;

    private int Dismiss(params int[] ids) =>
        Client
            .Ask(
                ProtocolRoute.SAILOR_SELL,
                new JsonData
                {
                    ["sailor_id_list"] = JsonData.NewArray(ids.Select(id => (JsonData)id)),
                }
            )
            .Code;
}
