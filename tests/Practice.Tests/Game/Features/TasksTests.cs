using Saltmere.Game;
using Saltmere.Game.Activities;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class TasksTests : PlayedServer
{
    [Fact]
    public void The_questions_about_achievements_and_activities_are_answered()
    {
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        player["achievement"]["states"]!["1203"] = 10;
        player["activity"]["daily_activity"] = 30;
        player["activity"]["finish_list"]!["17"] = 20;
        new AchievementRequest().QueryNotFinishList();
        new AchievementRequest().QueryFinishedList();
        new ActivityRequest().GetInfo();
        new ActivityRequest().QueryNotFinishList();
        new ActivityRequest().QueryFinishedList();
        var pool = DataPool.Instance;
        Client.StepUntil(() => pool.activityDataMgr.GetFinishedTaskidList() != null);
        Assert.Equal([17], pool.activityDataMgr.GetFinishedTaskidList()!);
        Assert.Equal(30, pool.activityDataMgr.activity_data!.DayActivity);
        Assert.Equal(1, pool.achievementDataMgr.m_Achievements[1203].Status);
    }

    [Fact]
    public void What_the_player_reaches_is_counted_and_pays_once()
    {
        Tables
            .Achievement()
            .Fill(
                "Id;Sub_type;Param1;Num;Rewards",
                """1;40;10012;1;[{"reward_type":5,"reward_num":20}]""",
                "2;40;10012;9;[]",
                "3;91;0;1;[]",
                "4;210;10016;2;[]"
            );
        Client.LogIn(Server);
        var progress = Server.Players.Get(70)["achievement"];
        Assert.Equal(["1", "3"], progress["states"]!.Members.Select(state => state.Key));
        Assert.Equal(1, progress["progress"]!["210"]!["10016"]!["0"]!.ToInt32());

        var role = Server.Players.Get(70)["role"];
        var diamonds = role["diamond"]!.ToInt32();
        foreach (var id in (int[])[2, 1, 1])
            new AchievementRequest().GetReward(id);
        var achievements = DataPool.Instance.achievementDataMgr;
        Client.StepUntil(() => achievements.GetItemData(1) is { Status: 2 });
        Restart();
        Assert.Equal(diamonds + 20, Server.Players.Get(70)["role"]["diamond"]!.ToInt32());
        Assert.Null(achievements.GetItemData(2));
    }
}
