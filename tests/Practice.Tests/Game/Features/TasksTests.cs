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
}
