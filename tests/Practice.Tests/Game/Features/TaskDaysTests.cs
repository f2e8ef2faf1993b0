using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Activities;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>Tasks of the day and tasks for points, from their beginning to their rewards and the next day.</summary>
public sealed class TaskDaysTests : PlayedDays
{
    private const int Spent = 530;

    private static DailyTaskDataManager Tasks => DataPool.Instance.dailyTaskDataMgr;

    private static ActivityDataManager Points => DataPool.Instance.activityDataMgr;

    private JsonData State => Server.Players.Get(70)["activity"];

    [Fact]
    public void Each_day_offers_tasks_that_the_port_can_do_and_ten_of_them_pay()
    {
        // 1 to 17 can be done. 18 asks for a factory, 19 for a higher player, 20 for a way to other ports.
        Tables
            .DailyTask()
            .Fill(
                "Id;NeedRoleLevel;Type;Value",
                [
                    .. Enumerable.Range(1, 17).Select(id => $"{id};1;{Spent};2"),
                    "18;1;511;1",
                    $"19;2;{Spent};1",
                    "20;1;521;1",
                ]
            );
        Tables
            .DailyTaskReward()
            .Fill(
                "Id;Seq;RewardType;RewardNum",
                [.. Enumerable.Range(1, 17).Select(id => $"{id};0;7;3")]
            );
        Enter();
        Client.StepUntil(() => Tasks.CurentTaskList.Count > 0);
        var offered = Tasks.ListCurentTask;
        Assert.Equal(15, offered.Count);
        Assert.All(offered, id => Assert.InRange(id, 1, 17));

        Assert.NotEqual(200, Collect(offered[0]));
        Happen(Spent, 1);
        Assert.NotEqual(200, Collect(offered[0]));
        Happen(Spent, 5);
        Client.StepUntil(() => Tasks.FinishedCount == 15);
        foreach (var id in offered.Take(9))
            Assert.Equal(200, Collect(id));
        Assert.NotEqual(200, Collect(offered[0]));
        Client.StepUntil(() => Tasks.CurentTaskList.Count == 6);
        Assert.Equal(200, Collect(offered[9]));
        Client.StepUntil(() => Tasks.CurentTaskList.Count == 0);
        Assert.True(Tasks.IsCompleteTask(offered[9]));
        Assert.Equal(30, Server.Players.Get(70)["role"]["medal"]!.ToInt32());

        Wait(Day);
        Client.StepUntil(() => Tasks.CurentTaskList.Count == 15);
        Assert.Equal(0, Tasks.FinishedCount);
        Assert.False(Tasks.IsCompleteTask(offered[9]));
        // What he hasn't done yet comes before what he did yesterday.
        var others = Enumerable.Range(1, 17).Except(offered.Take(10)).ToHashSet();
        Assert.Equal(others, Tasks.ListCurentTask.Take(others.Count).ToHashSet());
    }

    [Fact]
    public void Tasks_bring_points_and_points_open_boxes_once()
    {
        FillTasks(
            "Id;HeadquarterLv;Sub_type;Num;Rewards",
            $$"""31;1;{{Spent}};20;[{"reward_type":27,"reward_num":45}]""",
            $$"""32;2;{{Spent}};1;[{"reward_type":27,"reward_num":45}]"""
        );
        const string box = """{"score":40,"reward":[{"reward_type":7,"reward_num":6}]}""";
        const string dear = """{"score":60,"reward":[{"reward_type":7,"reward_num":600}]}""";
        const string empty = """{"score":40,"reward":[]}""";
        Tables
            .ActiveTaskGroup()
            .Fill(
                "Id;DayReward1;DayReward2;WeekReward1",
                $"1;{box};{dear};{box}",
                $"2;{empty};{dear};{empty}"
            );
        Enter();
        var request = new ActivityRequest();
        Happen(Spent, 19);
        request.GetReward(31, 0, 0);
        request.GetDailyReward(1);
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        Happen(Spent, 1);
        Client.StepUntil(() => Points.GetFinishNum() == 1);
        Assert.Equal(0, Points.activity_data!.DayActivity);

        foreach (var id in (int[])[32, 31, 31])
            request.GetReward(id, 0, 0);
        foreach (var number in (int[])[0, 1, 1, 2, 6])
            request.GetDailyReward(number);
        request.GetWeeklyReward(1);
        Client.StepUntil(() => Points.IsGetWeekRewardByIndex(0));
        Assert.Equal(45, Points.activity_data!.DayActivity);
        Assert.Equal([1, 0, 0, 0, 0], Points.activity_data.DailyActivityFlag);
        Assert.Equal(0, Points.GetFinishNum());
        Assert.Equal(12, Server.Players.Get(70)["role"]["medal"]!.ToInt32());
    }

    [Fact]
    public void A_day_forgets_its_points_and_a_week_keeps_them_until_Monday()
    {
        FillTasks("Id;HeadquarterLv;Sub_type;Num", $"31;1;{Spent};20", $"32;2;{Spent};20");
        Tables.activeWeekTasks().Fill("Id;Sub_type;Num", $"201;{Spent};100");
        ServerTime.Ahead = (int)(
            ServerDay.BeginOf(ServerDay.Monday.AddDays(8)) + 60 - ServerTime.Now
        );
        Enter();
        Happen(Spent, 20);
        Server.Players.Get(70)["building"]["build_list"]![0]!["lv"] = 2;
        State["weekly_activity"] = 50;
        Client.StepUntil(() => Points.GetFinishNum() == 1);

        Wait(Day);
        Client.StepUntil(() => Points.activity_data!.GroupID == 2);
        Assert.Equal(
            (0, 0, 50),
            (
                Points.GetActivityDataByID(32)!.Number,
                Points.GetFinishNum(),
                Points.activity_data!.WeekActivity
            )
        );
        Assert.Equal([(2, 20)], Points.GettaskInfoList().Select(info => (info.taskType, info.num)));

        Wait(6 * Day);
        Client.StepUntil(() => Points.activity_data!.WeekActivity == 0);
        Assert.Empty(Points.GettaskInfoList());
    }

    [Fact]
    public void Boxes_that_nobody_opened_pay_once_when_their_day_or_week_is_over()
    {
        static string Box(int score, int medals) =>
            $$"""{"score":{{score}},"reward":[{"reward_type":7,"reward_num":{{medals}}}]}""";
        Tables
            .ActiveTaskGroup()
            .Fill(
                "Id;DayReward1;DayReward2;DayReward3;WeekReward1;WeekReward2",
                $"1;{Box(40, 1)};{Box(60, 10)};{Box(80, 100)};{Box(50, 1000)};{Box(90, 10000)}",
                $"2;{Box(40, 7)};{Box(60, 7)};{Box(80, 7)};{Box(50, 2000)};{Box(90, 7)}"
            );
        // On a Tuesday.
        ServerTime.Ahead = ServerDay.BeginOf(ServerDay.Monday.AddDays(8)) + 60 - ServerTime.Now;
        Enter();
        Change(request => PointTasks.Gain(request, 65));
        new ActivityRequest().GetDailyReward(1);
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
        Assert.Equal(1, Medals());
        // A work that ends while he is away doesn't change what he had earned before.
        Player["building"]["build_list"]![0]!["up_end_time"] = ServerTime.Now + 600;
        Client.Leave();
        Client.StepUntil(() => Server.Find(70) == null);

        ServerTime.Ahead += 2 * Day;
        Enter();
        Assert.Equal((11, 2), (Medals(), Player["building"]["build_list"]![0].Int("lv")));
        Wait(Day);
        Assert.Equal(11, Medals());
        Wait(9 * Day);
        Assert.Equal(2011, Medals());
        Wait(8 * Day);
        Assert.Equal(2011, Medals());

        int Medals()
        {
            Client.Ask(ProtocolRoute.MAIL_MAILONEKEY_RECIVE);
            return Player["role"].Int("medal");
        }
    }

    /// <summary>Logs in, and asks for the tasks as the game does.</summary>
    private void Enter()
    {
        Client.LogIn(Server);
        // Now comes what the login itself has brought.
        Ping();
        new ActivityRequest().GetInfo();
        new ActivityRequest().QueryNotFinishList();
        Tasks.Init(Client.Ask(ProtocolRoute.USER_DAILY_TASK).JsonObject!["daily_task"]);
        Client.StepUntil(() => Points.activity_data != null);
    }

    /// <summary>The client reads tables of its own.</summary>
    private void FillTasks(string columns, params string[] rows)
    {
        foreach (var tables in (ConfigManager[])[Tables, ConfigManager.GetInstance()])
            tables.ActiveTask().Fill(columns, rows);
    }

    private int Collect(int task) =>
        Client
            .Ask(ProtocolRoute.DAILY_TASK_REWARD_GET, new JsonData { ["daily_task_id"] = task })
            .Code;
}
