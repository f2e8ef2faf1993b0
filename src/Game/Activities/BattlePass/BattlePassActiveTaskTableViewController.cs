/*
 * Builds and shows the battle pass's list of tasks. RefreshData clears ListData and refills it
 * from the role's daily and weekly chains, each group led by a title row, and the data source
 * methods then turn the rows into cells. InitActiveTaskCellInfo picks the step to show for each
 * chain, packs two chains into a row, and requests the reward of a step whose count has reached
 * its goal. PassTask looks up the goal, stars and text of a step. When a reward is paid or a new
 * day or week begins, the whole list is rebuilt.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>
/// The tasks that bring stars: those of the day, then those of the week. Building the list claims whatever has reached its
/// target.
/// </summary>
public sealed class BattlePassActiveTaskTableViewController : Component, ITableViewDataSource
{
    private const float TaskHeight = 80;
    private const float TitleHeight = 49;

    public UIBattlePassActiveTaskTitleCell? TitleCellBlueprint;
    public UIBattlePassActiveTaskCell? TaskCellBlueprint;
    public TableView? TableView;

    /// <summary>
    /// Rows in the order shown. The title of each group is added even if the group has no chains.
    /// </summary>
    public List<ActiveTaskCellInfo> ListData { get; } = [];

    private static ActivityDataManager Counts => DataPool.Instance.activityDataMgr;

    /// <summary>Adds all rows.</summary>
    public void GetActiveTaskListData()
    {
        // Only appends, so ListData has to be cleared first, as RefreshData does; otherwise the
        // rows would appear twice.
        var role = DataPool.Instance.roleDataMgr;
        Add(UIBattlePassTaskCellType.DailyTask, role.BattlePassTaskDailyList);
        Add(UIBattlePassTaskCellType.WeekTask, role.BattlePassTaskWeekList);

        void Add(int type, List<int> chains)
        {
            ListData.Add(new ActiveTaskCellInfo(type));
            InitActiveTaskCellInfo(
                [
                    .. chains
                        .Select(id => ConfigManager.GetInstance().activeTaskList().GetItem(id))
                        .OfType<ConfigItemactiveTaskList>(),
                ],
                type
            );
        }
    }

    public void RefreshData()
    {
        ListData.Clear();
        GetActiveTaskListData();
        // Until CurrencDataChange has connected the table there is nothing to reload.
        if (TableView!.dataSource != null)
            TableView.ReloadData();
    }

    /// <summary>Two chains make a row.</summary>
    public void InitActiveTaskCellInfo(List<ConfigItemactiveTaskList> chains, int type)
    {
        ActiveTaskCellInfo? row = null;
        foreach (var chain in chains)
        {
            var ids = chain.Task.Elements().Select(id => id.ToInt32()).ToList();
            if (ids.Count == 0)
                continue;
            // The first step not yet finished is the current one. With steps 11, 12 and 13 and
            // only 11 finished, at is 1 and step 12 shows, with 1 of 3 done if a count exists for
            // it. With all finished, at is -1 and step 13 stays on show.
            var at = ids.FindIndex(id => !Counts.GetFinishedTaskidList().Contains(id));
            var isAllFinished = at < 0;
            var id = isAllFinished ? ids[^1] : ids[at];
            // A chain whose step isn't in the tables is left out before a row is made, so it takes
            // up no half.
            if (PassTask.Find(id, type) is not { } task)
                continue;
            var count = Counts
                .GettaskInfoList()
                .Find(info => info.subtype == task.Kind && info.taskType == type);
            // A finished chain shows its full goal whatever the count says; a step without a count
            // shows 0.
            var number = isAllFinished ? task.Goal : count?.num ?? 0;
            // The row is made only when a chain needs it, so a group without usable chains ends at
            // its title.
            if (row == null)
                ListData.Add(row = new ActiveTaskCellInfo(UIBattlePassTaskCellType.InfoTask));
            row.InitData(
                chain.Id,
                id,
                task.Goal,
                number,
                task.Stars,
                ids.Count,
                    // Steps that are done show beside the count of the present one.
                    isAllFinished ? ids.Count
                    : count == null ? 0
                    : at,
                isAllFinished
            );
            // The right half starts at -1, so an id there means that the row is full. Five chains
            // give three rows, the last with an empty right half.
            if (row.rightTaskId >= 0)
                row = null;
            // The request changes nothing here: the chain moves on when the list is rebuilt after
            // its step has joined the finished ids.
            if (!isAllFinished && number >= task.Goal)
                OnGetReward(id, chain.Id, chain.TaskType);
        }
    }

    public void OnGetReward(int id, int listId, int type) =>
        new ActivityRequest().GetReward(id, listId, type);

    /// <summary>A task has paid, and its chain goes on.</summary>
    public void OnActivityGotReward(object? data = null) => RefreshSoon(RefreshData);

    /// <summary>A new day or week, with other chains.</summary>
    public void OnBattlePass() => RefreshSoon(RefreshData);

    public void CurrencDataChange()
    {
        TableView!.dataSource = this;
        TableView.ReloadData();
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => ListData.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        ListData[row].cellType == UIBattlePassTaskCellType.InfoTask ? TaskHeight : TitleHeight;

    /// <summary>
    /// Titles and tasks come from different blueprints, chosen by cellType.
    /// </summary>
    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var data = ListData[row];
        if (data.cellType != UIBattlePassTaskCellType.InfoTask)
        {
            var title = tableView.CellLike(TitleCellBlueprint!);
            title.Refresh(data.cellType);
            return title;
        }
        var cell = tableView.CellLike(TaskCellBlueprint!);
        cell.Refresh(data);
        return cell;
    }

    protected override void OnCreated()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBattlePass, this);
    }

    protected override void OnStarted()
    {
        // The list is filled before the table is connected, so that the first load already finds
        // the rows.
        RefreshData();
        CurrencDataChange();
    }
}

/// <summary>A step of one of the pass's chains.</summary>
internal sealed record PassTask(int Kind, int Goal, int Stars, string Words)
{
    /// <summary>
    /// Without a type both tables are searched, the day's first, so an id found in both gives the
    /// day's task. With a type only that table is used, and null means that the id isn't in it.
    /// </summary>
    public static PassTask? Find(int id, int type = UIBattlePassTaskCellType.UnKnow)
    {
        var tables = ConfigManager.GetInstance();
        if (
            type != UIBattlePassTaskCellType.WeekTask
            && tables.activeDayTasks().GetItem(id) is { } day
        )
            return new(day.Sub_type, day.Num, day.Reward, day.Desc);
        return
            type != UIBattlePassTaskCellType.DailyTask
            && tables.activeWeekTasks().GetItem(id) is { } week
            ? new(week.Sub_type, week.Num, week.Reward, week.Desc)
            : null;
    }
}
