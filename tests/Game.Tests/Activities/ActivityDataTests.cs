using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Activities;
using Saltmere.Game.Net;

namespace Saltmere.Game.Tests.Activities;

/// <summary>What the server tells of the tasks for points and of the battle pass's tasks.</summary>
public sealed class ActivityDataTests : IDisposable
{
    private readonly TestApp app = new();

    public ActivityDataTests()
    {
        InitGame_Proto.InitGameProto();
        DataPool.Instance.OnPlayerLogout();
        var tables = ConfigManager.GetInstance();
        tables
            .ActiveTask()
            .Fill(
                "Id;HeadquarterLv;Sub_type;Param1;Num",
                "31;3;5;1;40",
                "41;4;5;1;9",
                "30;3;6;0;2"
            );
        tables.activeDayTasks().Fill("Id;Sub_type;Num", "101;5;10", "102;5;15");
        tables.activeWeekTasks().Fill("Id;Sub_type;Num", "201;5;20");
    }

    private static ActivityDataManager Data => DataPool.Instance.activityDataMgr;

    /// <summary>Counts of the pass: daily ones first.</summary>
    private static IEnumerable<(int, int, int)> Pass =>
        Data.GettaskInfoList().Select(info => (info.taskType, info.subtype, info.num));

    /// <summary>The tasks for points: what they have come to, and how they stand.</summary>
    private static IEnumerable<(int, int, int)> Tasks
    {
        get
        {
            List<AchievementItemData> tasks = [];
            Data.GetActivityList(tasks);
            return tasks.Select(task => (task.ID, task.Number, task.Status));
        }
    }

    [Theory]
    [InlineData(30005, 0)]
    [InlineData(5, 2)]
    public void Only_goals_of_activities_open_again_when_their_count_begins_anew(
        int kind,
        int status
    )
    {
        ConfigManager.GetInstance().Achievement().Fill("Id;Sub_type;Num", $"7;{kind};3");
        var goal = new AchievementItemData();
        goal.Init(7, 3);
        goal.SetStatus(2);
        goal.Init(7, 0);
        Assert.Equal(status, goal.Status);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_login_brings_tasks_and_counts_in_either_order(bool countsFirst)
    {
        const string counts = """
            {"finish_list":{"101":20,"102":10,"30":20},"finish_list_weekly":{"201":20},
             "detail_list":{"5":{"1":{"0":30}},"6":{"0":{"0":2}}},"detail_list_weekly":{"5":{"1":{"0":50}}}}
            """;
        if (countsFirst)
            Receive(7250, counts);
        Receive(7255, """{"current_first_login_commandpost_lv":3}""");
        if (!countsFirst)
            Receive(7250, counts);
        // The pass has used 10 of the day and 20 of the week. The task for points counts all, and one has paid.
        Assert.Equal([(1, 5, 20), (1, 6, 2), (2, 5, 30)], Pass);
        Assert.Equal([(31, 30, 0), (30, 2, 2)], Tasks);
        Assert.Equal([101, 30, 201], Data.GetFinishedTaskidList());
    }

    [Fact]
    public void A_task_finishes_at_its_number_and_waits_until_it_has_paid()
    {
        Receive(7255, """{"current_first_login_commandpost_lv":3}""");
        Receive(7250, """{"finish_list":{"101":20},"detail_list":{"5":{"1":{"0":30}}}}""");
        Receive(7241, """{"eventType":5,"p1":1,"p2":0,"new_value":40,"new_value_weekly":45}""");
        Assert.Equal([(31, 40, 1), (30, 0, 0)], Tasks);
        Assert.Equal(1, Data.GetFinishNum());
        Assert.Equal([(1, 5, 30), (2, 5, 45)], Pass);
        Receive(7252, """{"activetask_id":102}""");
        Receive(7252, """{"activetask_id":102}""");
        Assert.Equal([(1, 5, 15), (2, 5, 45)], Pass);
        Receive(7252, """{"activetask_id":31}""");
        Assert.Equal([(31, 40, 2), (30, 0, 0)], Tasks);
        Assert.Equal(0, Data.GetFinishNum());
    }

    [Fact]
    public void A_new_day_begins_with_the_next_data()
    {
        Receive(7255, """{"current_first_login_commandpost_lv":3}""");
        Receive(7250, """{"finish_list":{"30":20},"detail_list":{"5":{"1":{"0":30}}}}""");
        Receive(7255, """{"current_first_login_commandpost_lv":3}""");
        Receive(7260);
        Assert.Equal([(31, 30, 0), (30, 0, 2)], Tasks);
        Receive(7255, """{"current_first_login_commandpost_lv":3}""");
        Assert.Equal([(31, 0, 0), (30, 0, 0)], Tasks);
    }

    [Fact]
    public void A_count_that_nobody_had_yet_begins_where_it_is_not_0()
    {
        Receive(7241, """{"eventType":5,"p1":0,"p2":0,"new_value":0,"new_value_weekly":7}""");
        Assert.Equal([(2, 5, 7)], Pass);
        // The next day, which begins at 0 while the week goes on.
        Receive(7241, """{"eventType":5,"p1":0,"p2":0,"new_value":1,"new_value_weekly":8}""");
        Assert.Equal([(2, 5, 8), (1, 5, 1)], Pass);
    }

    public void Dispose()
    {
        ConfigManager.Destroy();
        app.Dispose();
    }

    private static void Receive(int opcode, string json = "")
    {
        var jo = json == "" ? null : JsonData.Parse(json);
        var message = ProtoMapping.Instance.unpackFrom(opcode, jo, [], out _);
        MessageHdlrMgr.Instance.GetHdlrById(opcode)!.processMessage(null!, message);
    }
}
