using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What a player has earned and not collected before its time was over.</summary>
public sealed class LeftoversTests : PlayedDays
{
    private const int Won = 606;

    /// <summary>What <see cref="Earn"/> brings, but for the goal without an end: it can still be collected.</summary>
    private const int All = 11_011_111;

    private const int Endless = 100_000;

    /// <summary>Each digit of the medals stands for something else.</summary>
    public LeftoversTests()
    {
        Tables.OnlineReward().Fill("Id;Day;Reward", $"1;600;{Medals(1)}", $"2;1500;{Medals(5)}");
        Tables.DailyTask().Fill("Id;NeedRoleLevel;Type;Value", $"1;1;{Won};2", $"2;1;{Won};9");
        Tables.DailyTaskReward().Fill("Id;Seq;RewardType;RewardNum", "1;0;7;10", "2;0;7;50");
        Tables
            .ActiveTask()
            .Fill(
                "Id;HeadquarterLv;Sub_type;Num;Rewards",
                $$"""31;1;{{Won}};2;[{"reward_type":27,"reward_num":45}]"""
            );
        Tables
            .ActiveTaskGroup()
            .Fill(
                "Id;DayReward1;DayReward2;WeekReward1",
                $"1;{Box(100)};{Box(500, 60)};{Box(1000)}"
            );
        Tables
            .Achievement()
            .Fill(
                "Id;Sub_type;Param1;Num;Rewards",
                $"51;30606;0;2;{Medals(10_000)}",
                $"52;30606;0;9;{Medals(50_000)}",
                $"11;30606;1;2;{Medals(Endless)}"
            );
        Tables
            .ActivityMenu()
            .Fill(
                "Id;StartTime;Time;GetRewardTime;AchievementList",
                "5;0;518400;86400;[51,52]",
                "1;0;0;0;[11]"
            );
        Tables
            .WaveStageReward()
            .Fill("Id;WaveAward1;WaveAward2", $"1;{Box(1_000_000, 3)};{Box(5_000_000, 6)}");
        Tables.battlePassTimeSet().Fill("Id;Time", "1;2592000");
        Tables.battlePassType().Fill("Id;SeasonId;BpLevel;LevelLimitMix", "11;1;1;1");
        Tables
            .battlePassRewardList()
            .Fill(
                "Id;SeasonId;BpLevel;Level;Star;NormalReward;HighReward",
                $"11002;1;1;2;9;{Medals(10_000_000)};{Medals(50_000_000)}"
            );
        var monday = ServerDay.Monday;
        while (monday.DayNumber % 28 != 0)
            monday = monday.AddDays(7);
        // A Saturday on which the activity runs.
        ServerTime.Ahead = ServerDay.BeginOf(monday.AddDays(5)) + 60 - ServerTime.Now;
        Client.LogIn(Server);
        Player["role"]["level"] = 10;
        Ping();
        Empty();
    }

    private IEnumerable<JsonData> Letters =>
        Mailbox.Of(Player, Mailbox.Presents).Where(Mailbox.IsFull);

    /// <summary>The medals in the only letter that nobody has emptied.</summary>
    private int Letter =>
        Assert.Single(Assert.Single(Letters)["reward_list"]!.Items)["reward_num"]!.ToInt32();

    private int Owned => Player["role"]["medal"]!.ToInt32();

    /// <summary>Whatever the days bring, and wherever the clock was meanwhile: the last one is weeks later.</summary>
    [Theory]
    [InlineData]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(8)]
    [InlineData(400)]
    [InlineData(1, 1, 1, 1, 1, 1, 1)]
    [InlineData(-1, 1)]
    [InlineData(-2, 1, 1)]
    [InlineData(-7)]
    [InlineData(-30, 1, 29)]
    [InlineData(28, -28, 28)]
    [InlineData(7, -7, 1, -1)]
    public void All_of_it_comes_once_and_in_one_letter(params int[] days)
    {
        Earn();
        foreach (var passed in days.Append(40))
        {
            Wait(passed * (long)Day);
            new HellDogActivityRequest().QueryHellDogActivityOpenState();
            Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        }
        Assert.Equal(All, Letter);
        Assert.Equal(6, Assert.Single(Letters)["param_list"]!.Count);
        Empty();
        Collect();
        Wait(40 * Day);
        Assert.Equal(All + Endless, Owned);
        Assert.Empty(Letters);
    }

    [Fact]
    public void Who_comes_every_day_finds_each_thing_when_its_time_is_over()
    {
        Earn();
        Wait(Day);
        Assert.Equal(111, Letter);
        Wait(Day);
        Assert.Equal(1_011_111, Letter);
        Wait(30 * Day);
        Assert.Equal(All, Letter);
    }

    [Fact]
    public void Who_collects_everything_in_time_gets_no_letter()
    {
        Earn();
        Collect();
        Assert.Equal(All + Endless, Owned);
        // His machine sleeps until the next morning, with the game open.
        Wait(Day);
        for (var i = 0; i < 7; i++)
            Wait(Day);
        Wait(40 * Day);
        Assert.Empty(Letters);
    }

    /// <summary>His client's first ping goes out while he is still on the way in, and so he is paid before he asks for his goals.</summary>
    [Fact]
    public void Who_was_away_at_the_end_still_sees_how_far_he_came()
    {
        ConfigManager.GetInstance().Achievement().Fill("Id;Sub_type;Num", "51;30606;2");
        Earn();
        Client.Leave();
        Client.StepUntil(() => Server.Find(70) == null);
        DataPool.Instance.OnPlayerLogout();
        ServerTime.Ahead += 2 * Day;
        var key = Server.Keys.Issue(7, 70);
        Client.Connect(Server.Port, key: key);
        Client.StepUntil(() => Client.ServerTime != 0);
        Ping();
        Client.Ask(ProtocolRouteBase.CONNECTOR_ENTRY, new JsonData { ["signed_key"] = key });
        new AchievementRequest().QueryNotFinishList();
        new AchievementRequest().QueryFinishedList();
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        var goal = DataPool.Instance.achievementDataMgr.GetActivityItemData(51)!;
        Assert.Equal((51, 2, 2), (goal.ID, goal.Number, goal.Status));
    }

    /// <summary>Reaches the first reward of everything.</summary>
    private void Earn()
    {
        Happen(Won, 2, one: 1);
        Play(700);
        Change(_ =>
        {
            Player["helldog"]["hell_dog_cur_wave"] = 5;
            Player["battle_pass_info"]["battle_pass_level"] = 2;
        });
    }

    /// <summary>Takes all that can be taken where it was earned.</summary>
    private void Collect()
    {
        new ActivityRequest().GetReward(31, 0, 0);
        new ActivityRequest().GetDailyReward(1);
        new ActivityRequest().GetWeeklyReward(1);
        new DailyActivityRequest().GetOnlineRewardSuc(1);
        foreach (var goal in (int[])[51, 11])
            new AchievementRequest().GetReward(goal);
        Client.Ask(ProtocolRoute.DAILY_TASK_REWARD_GET, new JsonData { ["daily_task_id"] = 1 });
        Client.Ask(ProtocolRoute.HELLDOGGETREWARD, new JsonData { ["reward_index"] = 1 });
        Client.Ask(
            ProtocolRoute.BATTLE_PASS_GET_REWARD,
            new JsonData { ["reward_id"] = 11002, ["reward_type"] = 1 }
        );
    }

    private void Empty() => Client.Ask(ProtocolRoute.MAIL_MAILONEKEY_RECIVE);

    private static string Medals(int count) => $$"""[{"reward_type":7,"reward_num":{{count}}}]""";

    private static string Box(int medals, int score = 40) =>
        $$"""{"score":{{score}},"reward":{{Medals(medals)}}}""";
}
