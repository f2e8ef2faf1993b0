using Saltmere.Core.Json;
using Saltmere.Game;
using Saltmere.Game.Activities;
using Saltmere.Practice.Game;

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
        Client.StepUntil(() => pool.activityDataMgr.GetFinishedTaskidList().Count > 0);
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

    /// <summary>A violet cruiser leaves the dock, and an oil well is emptied.</summary>
    [Fact]
    public void What_happens_counts_for_all_who_ask_for_it()
    {
        Tables
            .Achievement()
            .Fill(
                "Id;Sub_type;Param1;Param2;Num",
                "1;90;3;2;1",
                "2;90;3;5;1",
                "3;90;4;0;1",
                "4;30510;3;0;1",
                "5;30510;0;0;1"
            );
        Tables.ActivityMenu().Fill("Id;AchievementList", "7;[4]", "8;[5]");
        Tables
            .ActiveTask()
            .Fill("Id;HeadquarterLv;Sub_type;Param1;Num", "31;1;510;0;2", "32;1;500;1;2");
        Tables.activeWeekTasks().Fill("Id;Sub_type;Num", "201;511;2");
        Tables.DailyTask().Fill("Id;Type;Value", "61;510;1", "62;511;3");
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        player["activity"]["activity_menu_state"] = new JsonData { ["7"] = 1, ["8"] = 2 };
        player["daily_task"] = JsonData.Parse(
            """
            {"complete_task_list":[],"current_task_list":[
              {"task_id":61,"progress":0,"total_progress":1},{"task_id":62,"progress":0,"total_progress":3}]}
            """
        );
        var request = new Request(player, "", new JsonData(), Server.Find(70)!, Server);
        player.Change(() =>
        {
            foreach (var kind in (int[])[90, 510, 510])
                Achievements.Count(request, kind, 3, 4);
            Achievements.Count(request, 500, 3);
            Achievements.Count(request, 511, 2, times: 5);
            Achievements.Update(request);
            return Reply.Ok();
        });
        Assert.Equal(
            ["1", "4"],
            player["achievement"]["states"]!.Members.Select(state => state.Key)
        );
        Assert.Equal(
            """{"510":{"0":{"0":2}},"511":{"0":{"0":5}}}""",
            player["activity"]["detail_list_weekly"]!.ToString()
        );
        Assert.Equal(
            [1, 3],
            player["daily_task"]["current_task_list"]!.Items.Select(task =>
                task["progress"]!.ToInt32()
            )
        );
    }
}
