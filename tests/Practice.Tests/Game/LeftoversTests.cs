using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Campaigns;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What a player has earned and not collected before its time was over.</summary>
public sealed class LeftoversTests : PlayedDays
{
    private const int Won = 606;

    /// <summary>The medals in the only letter that nobody has emptied.</summary>
    private int Letter
    {
        get
        {
            var letter = Assert.Single(Mailbox.Of(Player, Mailbox.Presents), Mailbox.IsFull);
            return Assert.Single(letter["reward_list"]!.Items)["reward_num"]!.ToInt32();
        }
    }

    /// <summary>Each digit of the medals stands for something else; the first gift comes each day.</summary>
    [Fact]
    public void All_of_it_comes_once_and_in_one_letter()
    {
        Tables.OnlineReward().Fill("Id;Day;Reward", $"1;600;{Medals(1)}", $"2;90000;{Medals(5)}");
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
                $"11;30606;1;2;{Medals(100_000)}"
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
        var monday = ServerDay.Monday;
        while (monday.DayNumber % 28 != 0)
            monday = monday.AddDays(7);
        ServerTime.Ahead = ServerDay.BeginOf(monday.AddDays(5)) + 60 - ServerTime.Now;
        Client.LogIn(Server);
        Empty();
        Happen(Won, 2, one: 1);
        new HellDogActivityRequest().QueryHellDogActivityOpenState();
        Wait(700);
        Player["helldog"]["hell_dog_cur_wave"] = 5;

        Wait(Day);
        Assert.Equal(111, Letter);
        Wait(Day);
        Assert.Equal(1_111_112, Letter);
        Empty();
        Assert.Equal(1_111_112, Player["role"]["medal"]!.ToInt32());
        Wait(Day);
        Assert.Equal(1, Letter);

        void Empty() => Assert.Equal(200, Client.Ask(ProtocolRoute.MAIL_MAILONEKEY_RECIVE).Code);
    }

    private static string Medals(int count) => $$"""[{"reward_type":7,"reward_num":{{count}}}]""";

    private static string Box(int medals, int score = 40) =>
        $$"""{"score":{{score}},"reward":{{Medals(medals)}}}""";
}
