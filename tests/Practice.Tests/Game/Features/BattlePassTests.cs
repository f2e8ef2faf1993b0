using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Activities;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>A season of the battle pass, from its beginning to the next one.</summary>
public sealed class BattlePassTests : PlayedDays
{
    private const int Won = 606;

    public BattlePassTests()
    {
        Tables.battlePassTimeSet().Fill("Id;Time", "1;2592000", "2;2592000");
        Tables
            .battlePassType()
            .Fill(
                "Id;SeasonId;BpLevel;LevelLimitMix;LevelLimitMax;Cost;BuffReward",
                "11;1;1;1;20;50;[7]",
                "12;1;2;21;60;50;[7]",
                "21;2;1;1;20;50;[7]",
                "22;2;2;21;60;50;[7]"
            );
        Tables.battlePassBuff().Fill("Id;Buff", "7;[]");
        const string medals = """[{"reward_type":7,"reward_num":3}]""";
        const string more =
            """[{"reward_type":7,"reward_num":10},{"reward_type":7,"reward_num":20}]""";
        Tables
            .battlePassRewardList()
            .Fill(
                "Id;SeasonId;BpLevel;Level;Star;NormalReward;HighReward",
                $"11001;1;1;1;4;{medals};{more}",
                $"11002;1;1;2;5;{medals};{more}",
                $"11003;1;1;3;6;{medals};{more}",
                $"22001;2;2;1;4;{medals};{more}"
            );
        Tables
            .activeTaskList()
            .Fill(
                "Id;TaskType;HeadquarterLvMix;HeadquarterLvMax;Task",
                "101;1;1;30;[1,2]",
                "102;1;2;30;[3]",
                "201;2;1;30;[9]"
            );
        Tables
            .activeDayTasks()
            .Fill("Id;Sub_type;Num;Reward", $"1;{Won};2;3", $"2;{Won};3;4", $"3;{Won};1;9");
        Tables.activeWeekTasks().Fill("Id;Sub_type;Num;Reward", $"9;{Won};6;9");
    }

    private JsonData Pass => Player["battle_pass_info"];

    private (int Level, int Stars) Reached => (Int("battle_pass_level"), Int("battle_pass_star"));

    private int Medals => Player["role"]["medal"]!.ToInt32();

    [Fact]
    public void Tasks_bring_stars_stars_bring_levels_and_each_level_pays_once()
    {
        Enter();
        Assert.Equal(
            "[101][201]",
            $"{Pass["battle_pass_tasklist"]}{Pass["battle_pass_tasklist_weekly"]}"
        );
        Happen(Won, 4);
        Claim(2, 101, 1);
        Claim(3, 102, 1);
        Assert.Equal((1, 0), Reached);
        Claim(1, 101, 1);
        Claim(1, 101, 1);
        // The first step has used up two of four.
        Claim(2, 101, 1);
        Assert.Equal((1, 3), Reached);
        Happen(Won, 1);
        Claim(2, 101, 1);
        Assert.Equal((2, 3), Reached);
        Happen(Won, 1);
        Claim(9, 201, 2);
        // The last level stays full.
        Assert.Equal((3, 6), Reached);
        Client.StepUntil(() => DataPool.Instance.roleDataMgr.BattlePassLevel == 3);

        Assert.Equal((int)Refusal.NotOpenYet, Take(11002, 2));
        Assert.Equal(200, Take(11002, 1));
        Assert.Equal((int)Refusal.Taken, Take(11002, 1));
        Assert.Equal((int)Refusal.NotOpenYet, Take(22001, 1));
        Assert.Equal(3, Medals);

        Assert.Equal((int)Refusal.Resources, Client.Ask(ProtocolRoute.BATTLE_PASS_BUY_VIP).Code);
        Player["role"]["ticket"] = 60;
        Assert.Equal(200, Client.Ask(ProtocolRoute.BATTLE_PASS_BUY_VIP).Code);
        Assert.Equal((int)Refusal.Taken, Client.Ask(ProtocolRoute.BATTLE_PASS_BUY_VIP).Code);
        Assert.Equal(200, Take(11002, 2));
        Assert.Equal((int)Refusal.Taken, Take(11002, 2));
        Assert.Equal(33, Medals);
        Restart();
        Assert.Equal(10, Player["role"]["ticket"]!.ToInt32());
        Assert.Equal("""[{"buff_conf_id":7}]""", $"{Pass["battle_pass_buff"]}");
        Assert.Equal("""{"11002":[1,1]}""", $"{Pass["batte_pass_reward_get_state"]}");
    }

    [Fact]
    public void Steps_that_nobody_claimed_pay_when_their_day_or_week_is_over()
    {
        Enter();
        Happen(Won, 2);
        Wait(Day);
        Assert.Equal((1, 3), Reached);
        Happen(Won, 6);
        Wait(8 * Day);
        // 7 stars of the day and 9 of the week; the last level stays full.
        Assert.Equal((3, 6), Reached);
    }

    [Fact]
    public void A_season_begins_with_the_pass_and_the_next_one_once_the_player_is_there()
    {
        Client.LogIn(Server);
        Ping();
        Assert.Equal(0, Int("batte_pass_season_id"));
        Player["role"]["level"] = 10;
        Ping();
        var role = DataPool.Instance.roleDataMgr;
        Client.StepUntil(() => role.PassSeasonId == 1);
        Assert.Equal(
            (1, 30, 1),
            (role.PassSeasonBpLV, role.BattlePassLeftDays, role.BattlePassLevel)
        );
        Happen(Won, 2);
        Claim(1, 101, 1);
        Player["role"]["ticket"] = 50;
        Client.Ask(ProtocolRoute.BATTLE_PASS_BUY_VIP);

        Wait(Day);
        Client.StepUntil(() => role.BattlePassLeftDays == 29);
        Happen(Won, 2);
        Claim(1, 101, 1);
        Assert.Equal((2, 2), Reached);
        Assert.Equal(200, Take(11001, 1));
        Wait(28 * Day);
        Assert.Equal((1, 1), (Int("batte_pass_season_id"), Int("battle_pass_vip")));

        Player["role"]["level"] = 30;
        Wait(9 * Day);
        Client.StepUntil(() => role.PassSeasonId == 2);
        Assert.Equal((2, 30), (role.PassSeasonBpLV, role.BattlePassLeftDays));
        Assert.Equal((1, 0), Reached);
        // What he hadn't taken comes by mail.
        Assert.Equal(
            """[{"reward_type":7,"reward_id":0,"reward_num":63}]""",
            $"{Mailbox.Of(Player, Mailbox.Presents)[^1]["reward_list"]}"
        );
        Assert.Equal(
            "0[]{}",
            $"{Pass["battle_pass_vip"]}{Pass["battle_pass_buff"]}{Pass["batte_pass_reward_get_state"]}"
        );
        Wait(30 * Day);
        Client.StepUntil(() => role.PassSeasonId == 1);
    }

    [Fact]
    public void A_season_that_a_wrong_clock_ends_goes_on_when_the_clock_is_right_again()
    {
        Enter();
        Player["role"]["ticket"] = 50;
        Client.Ask(ProtocolRoute.BATTLE_PASS_BUY_VIP);
        Happen(Won, 5);
        Claim(1, 101, 1);
        Claim(2, 101, 1);
        Assert.Equal(200, Take(11001, 1));
        Wait(2 * Day);
        Assert.Equal((1, 1, (2, 3)), State());

        // Years behind, it is the same pass, with as many days as one has.
        Start(-3000 * Day);
        Assert.Equal(((1, 1, (2, 3)), 30), (State(), LeftDays()));
        Start(3000 * Day);
        Assert.Equal(((1, 1, (2, 3)), 28), (State(), LeftDays()));

        for (var i = 0; i < 2; i++)
        {
            Start(365 * Day);
            Assert.Equal((2, 0, (1, i * 3)), State());
            if (i == 0)
            {
                Happen(Won, 2);
                Claim(1, 101, 1);
            }
            Start(-365 * Day);
            Assert.Equal(((1, 1, (2, 3)), 28), (State(), LeftDays()));
        }
        // What it had left came by mail when it seemed to be over, and once only.
        Assert.Equal(
            """[{"reward_type":7,"reward_id":0,"reward_num":63}]""",
            Assert.Single(
                Mailbox.Of(Player, Mailbox.Presents).Select(mail => $"{mail["reward_list"]}"),
                rewards => rewards.Contains("\"reward_type\":7,")
            )
        );
        Assert.Equal((int)Refusal.Taken, Take(11001, 2));
        Assert.Equal((int)Refusal.Taken, Take(11002, 1));

        // Its time comes, and the next one has what was reached in it, and lasts no longer than others.
        Wait(28 * Day);
        Assert.Equal(((2, 0, (1, 3)), 30), (State(), LeftDays()));
        Wait(30 * Day);
        Assert.Equal((1, 0, (1, 0)), State());

        (int, int, (int, int)) State() =>
            (Int("batte_pass_season_id"), Int("battle_pass_vip"), Reached);
        int LeftDays() =>
            Client
                .Ask(ProtocolRoute.BATTLE_PASS_GETINFO)
                .JsonObject!["battle_pass_info"]
                .Int("battle_pass_left_days");
    }

    [Theory]
    [InlineData(40, -40, 70, -70)]
    [InlineData(40, 60, -100)]
    [InlineData(40, 40, 40, -120)]
    [InlineData(100, -60, -40)]
    [InlineData(40, 40, -30, -50)]
    [InlineData(-365, 300, 65)]
    [InlineData(20, 20, -40)]
    [InlineData(10, 30, -40)]
    [InlineData(25, 10, -35)]
    public void A_paid_season_outlasts_a_clock_that_is_wrong_again_and_again(params int[] days)
    {
        Enter();
        Player["role"]["ticket"] = 50;
        Client.Ask(ProtocolRoute.BATTLE_PASS_BUY_VIP);
        foreach (var later in days)
        {
            Start(later * (long)Day);
            Client.Ask(ProtocolRoute.BATTLE_PASS_GETINFO);
            Client.Ask(ProtocolRoute.BATTLE_PASS_GETINFO);
        }
        Assert.Equal((1, 1), (Int("batte_pass_season_id"), Int("battle_pass_vip")));
    }

    [Fact]
    public void The_season_after_a_wrong_clock_is_as_long_as_any_other()
    {
        Enter();
        foreach (var days in (int[])[77, -40, -34, 27])
            Start(days * (long)Day);
        var pass = Client.Ask(ProtocolRoute.BATTLE_PASS_GETINFO).JsonObject!["battle_pass_info"];
        Assert.Equal(
            (2, 30),
            (pass.Int("batte_pass_season_id"), pass.Int("battle_pass_left_days"))
        );
    }

    /// <summary>The game ends, and begins again at another time.</summary>
    private void Start(long later)
    {
        Client.Leave();
        Client.StepUntil(() => Server.Find(70) == null);
        Restart();
        ServerTime.Ahead += later;
        Client.LogIn(Server);
    }

    private void Enter()
    {
        Client.LogIn(Server);
        Player["role"]["level"] = 10;
        Ping();
    }

    private void Claim(int task, int chain, int type)
    {
        new ActivityRequest().GetReward(task, chain, type);
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
    }

    private int Take(int level, int kind) =>
        Client
            .Ask(
                ProtocolRoute.BATTLE_PASS_GET_REWARD,
                new JsonData { ["reward_id"] = level, ["reward_type"] = kind }
            )
            .Code;

    private int Int(string name) => JsonUtil.GetInt32(Pass, name, 0);
}
