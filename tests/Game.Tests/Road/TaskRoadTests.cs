using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>Tasks of the day and tasks for points, as the player meets them in his port.</summary>
public sealed class TaskRoadTests : IDisposable
{
    private const int Day = 86400;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public TaskRoadTests()
    {
        // Tasks that change in the middle of a test would be others than it began with.
        ServerTime.Ahead = ServerDay.Midnight + 3600 - ServerTime.Now;
        hand = new Hand(game);
        game.AwaitPort();
        game.Run(2);
    }

    private static DailyTaskDataManager Tasks => DataPool.Instance.dailyTaskDataMgr;

    private UIMainWindow Port => game.Core.World.FindFirst<UIMainWindow>()!;

    private UIDailyMissionWindow? Window => game.Core.World.FindFirst<UIDailyMissionWindow>();

    public void Dispose()
    {
        game.Dispose();
        ServerTime.Ahead = 0;
    }

    [Fact]
    public void Collected_tasks_go_one_by_one_and_midnight_brings_others()
    {
        var offered = Tasks.CurentTaskList.Count;
        Assert.InRange(offered, 5, Const.DAILY_TASK_REWARD_NUM);
        Assert.False(Port.dailyTaskTip!.IsActive);
        Finish(Tasks.CurentTaskList);
        game.Await(() => Port.dailyTaskTip.IsActive, "the number of finished tasks");
        hand.Tap(Port.btnDailyTasks);
        game.AwaitSeen<UIDailyMissionWindow>();
        var experience = DataPool.Instance.roleDataMgr.Exp;
        for (var left = offered; left > 0; left--)
        {
            var second = left > 1 ? Row(1).missionName!.Text : "";
            hand.Tap(Row(0).btnReceive);
            game.Await(() => Tasks.CurentTaskList.Count < left, "the task's end");
            game.Await(() => Window!.IsAnimationEnd, "the row's end");
            game.Run(0.5);
            if (left > 1)
                Assert.Equal(second, Row(0).missionName!.Text);
        }
        Assert.Equal(0, Window!.GetNumberOfRowsForTableView(Window.tableView!));
        Assert.NotEqual(experience, DataPool.Instance.roleDataMgr.Exp);
        Assert.Contains($"{offered} ", Window.dailyTaskValue!.Text);

        // A larger port gets more tasks than pay.
        game.ChangePlayer(Raise);
        ServerTime.Ahead += Day;
        game.Await(() => Tasks.CurentTaskList.Count > Const.DAILY_TASK_REWARD_NUM, "the next day");
        game.Await(() => Row(0).btnGo!.Object.IsActiveInTree, "its tasks");
        Finish(Tasks.CurentTaskList);
        game.Await(() => Tasks.FinishedCount > Const.DAILY_TASK_REWARD_NUM, "their end");
        for (var paid = 0; paid < Const.DAILY_TASK_REWARD_NUM; paid++)
        {
            // News of his level lie over the window.
            Window.OnReceiveAwardClick(0);
            game.Run(1.5);
        }
        Assert.Empty(Tasks.CurentTaskList);
        Assert.Equal(0, Window.GetNumberOfRowsForTableView(Window.tableView!));
    }

    [Fact]
    public void Tasks_for_points_fill_the_bar_and_open_a_box()
    {
        var activities = DataPool.Instance.activityDataMgr;
        game.Await(() => activities.ActivityKeys.Count > 0, "the tasks");
        var three = activities
            .ActivityKeys.Select(id => ConfigManager.GetInstance().ActiveTask().GetItem(id)!)
            .Where(row => row is { Param1: 0, Param2: 0 })
            .DistinctBy(row => row.Sub_type)
            .Take(3)
            .ToList();
        // One click will take the points of both.
        var two = three.Take(2).ToList();
        foreach (var task in two)
            game.Happen(task.Sub_type, task.Num + 4);
        game.Await(() => activities.GetFinishNum() == 2, "the finished tasks");
        var sum = two.Sum(row => row.Rewards![0]!["reward_num"]!.ToInt32());
        hand.Tap(Port.m_Achievement!.GetInChildren<Button>());
        var window = game.AwaitSeen<UIAchievementWindow>();
        Assert.True(window.AchievementTip!.IsActive);
        hand.Tap(window.m_TabForActivity);
        var points = game.AwaitSeen<UIActivityWindow>();
        Assert.False(points.GetMaskByIndex(0).PrizeBtn!.IsInteractable);
        Assert.Equal($"{two[0].Num + 4}/{two[0].Num}", Cell(0).m_DetailText!.Text);
        hand.Tap(Cell(0).m_ReceiveBtn);
        game.Await(() => points.TodayActivityValue!.Text == $"{sum}", "the points");
        game.Run(0.3);
        // What has paid goes to the end.
        Assert.False(Cell(0).GotReward!.Enabled);
        hand.Tap(points.GetMaskByIndex(0).PrizeBtn);
        game.Await(() => activities.IsGetDayRewardByIndex(0), "the open box");

        // A week's work, and a tap in the middle of the week's first box.
        game.ChangePlayer(player => player["activity"]["weekly_activity"] = 300);
        new ActivityRequest().GetInfo();
        game.Await(() => activities.activity_data!.WeekActivity == 300, "the week's points");
        game.Await(() => !IsOnTop<UIAchievementWindow>(), "what was in the first one");
        game.Happen(three[2].Sub_type, three[2].Num);
        game.Await(() => activities.GetFinishNum() == 1, "a task that is done elsewhere");
        UIManager.Instance.PopWindow();
        game.Run(0.5);
        Assert.True(Cell(0).m_ReceiveBtn is { IsInteractable: true, Object.IsActiveInTree: true });
        hand.Tap(points.WeekBtns[0].box);
        game.Await(() => activities.IsGetWeekRewardByIndex(0), "the week's open box");
    }

    private static bool IsOnTop<T>()
        where T : Component => UIManager.Instance.GetTopWindowSceneObject()?.Get<T>() != null;

    private static void Raise(Player player)
    {
        player["role"]["level"] = 20;
        foreach (var type in (int[])[BUILD_TYPE.ARSENAL, BUILD_TYPE.TECHNOLOGY_CENTER])
            player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = player.NextId(),
                    ["type"] = type,
                    ["lv"] = 1,
                }
            );
    }

    private UIAchievementCell Cell(int row) =>
        game
            .Core.World.FindAll<UIAchievementCell>()
            .Find(cell => cell.RowIndex == row && cell.Object.IsActiveInTree)!;

    private UIDailyMissionListCell Row(int row)
    {
        UIDailyMissionListCell? found = null;
        game.Await(
            () =>
                (
                    found = game
                        .Core.World.FindAll<UIDailyMissionListCell>()
                        .Find(cell => cell.Index == row && cell.Object.IsActiveInTree)
                )
                    is not null,
            $"row {row}"
        );
        return found!;
    }

    /// <summary>Does what tasks ask for.</summary>
    private void Finish(IEnumerable<DailyTaskItemData> tasks)
    {
        foreach (var task in tasks.ToList())
            game.Happen(
                ConfigManager.GetInstance().DailyTask().GetItem(task.TaskId)!.Type,
                task.TotalProgress
            );
    }
}
