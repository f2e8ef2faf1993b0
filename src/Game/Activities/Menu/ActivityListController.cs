/*
 * Keeps three lists in step with the player's progress: the open activities, the goals of one
 * activity and the steps of a joined one. Events and OnEnabled lead to RefreshData, which has the
 * subclass rebuild its records in ReadList and then reload its table in RefreshTable. The table in
 * turn asks the controller, as its data source, for the row count, sizes and filled cells. The
 * goal and step lists read ActivityId, so it must be set before they are refreshed; setting it
 * redraws nothing by itself.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>Base of the lists of the news window. They follow the player's progress.</summary>
public abstract class ActivityListController : Component
{
    /// <summary>Whether joining an activity changes the list.</summary>
    protected virtual bool IsJoiningShown => true;

    /// <summary>Lists everything anew.</summary>
    public void RefreshData(object? data = null)
    {
        // Events may arrive while the list is hidden or destroyed, and are then dropped. Nothing
        // is lost for a hidden list, as OnEnabled reads everything again.
        if (!IsDestroyed && Object.IsActiveInTree)
        {
            // Records come first, because the table takes its row count and cells from them.
            ReadList();
            RefreshTable();
        }
    }

    /// <summary>Shows the list as it is.</summary>
    public abstract void RefreshTable();

    protected abstract void ReadList();

    protected override void OnCreated()
    {
        Listen(UIEventType.ACHIEVEMENT_DATA_CHANGED);
        Listen(UIEventType.ACHIEVEMENT_DATA_FINISH);
        Listen(UIEventType.ACHIEVEMENT_GOT_REWARD);
        if (IsJoiningShown)
            Listen(UIEventType.UIACTIVITY_GTOUP_BUY);
    }

    protected override void OnEnabled() => RefreshData();

    /// <summary>
    /// RefreshData is registered by name; nameof keeps that name right when the method is renamed.
    /// </summary>
    protected void Listen(int uiEvent) =>
        EventEmitter.Instance.AddEventListener(uiEvent, this, nameof(RefreshData));
}

/// <summary>The list of the activities that are open.</summary>
public sealed class ActivityBtnController : ActivityListController, ITableViewDataSource
{
    public UIActivityBtnCell? CellBlueprint;
    public TableView? TableView;

    /// <summary>
    /// Turns true with the first RefreshTable and stays so.
    /// </summary>
    public bool FirstState { get; private set; }

    /// <summary>The chosen row.</summary>
    public int ChickIndx { get; private set; }

    public List<ActivityBtnData> ActivityBtnList { get; } = [];

    public int GetNumberOfRowsForTableView(TableView tableView) => ActivityBtnList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => 60;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        // ChickIndx goes along with each row, so a cell that scrolls into view gets the right mark
        // without SetIndex.
        var cell = tableView.CellLike(CellBlueprint!);
        cell.Refresh(ActivityBtnList[row], row, ChickIndx);
        return cell;
    }

    public void GetActivityBtnListData()
    {
        // The choice is remembered by activity, not by row, and must be read before Clear. If row
        // 2 is chosen and the activity in row 0 closes, the same activity is found in row 1 and
        // ChickIndx becomes 1. If the chosen one has closed itself, or the list was empty, nothing
        // matches and ChickIndx keeps its number.
        var chosen = ActivityBtnList.ElementAtOrDefault(ChickIndx)?.activityId;
        ActivityBtnList.Clear();
        foreach (var row in ActivityGoals.Open)
        {
            var entry = new ActivityBtnData();
            entry.Init(row.Name, row.Id, ActivityGoals.CountWaiting(row));
            ActivityBtnList.Add(entry);
        }
        // Rows may have come or gone above the chosen one.
        if (ActivityBtnList.FindIndex(entry => entry.activityId == chosen) is >= 0 and var at)
            ChickIndx = at;
    }

    /// <summary>
    /// Goes through RefreshData, so a hidden or destroyed list is left alone here too.
    /// </summary>
    public void OnSignChange() => RefreshData();

    /// <summary>Marks the entry of an activity.</summary>
    public void SetIndex(int index, int activityId)
    {
        // Moves the mark without reloading the table. The old mark goes first, while ChickIndx
        // still names its row; choosing the same row again thus ends with the mark on. Rows
        // without a cell are skipped and get their mark in Refresh. An unknown activityId changes
        // nothing.
        for (var row = 0; row < ActivityBtnList.Count; row++)
        {
            if (ActivityBtnList[row].activityId != activityId)
                continue;
            (TableView!.GetCellAtRow(ChickIndx) as UIActivityBtnCell)?.ReloadChick(false);
            (TableView.GetCellAtRow(row) as UIActivityBtnCell)?.ReloadChick(true);
            // The mark went to the row that holds activityId, so index must be that same row.
            ChickIndx = index;
        }
    }

    public override void RefreshTable()
    {
        TableView!.dataSource = this;
        TableView.ReloadData();
        FirstState = true;
    }

    protected override void ReadList() => GetActivityBtnListData();

    /// <summary>Signing in and opening gifts, elsewhere or over this window, take their marks away.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(UIEventType.UIACTIVITY_ONLINE_REWARD);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSignChange, this);
    }
}

/// <summary>The goals of an activity that adds up what the player does.</summary>
public sealed class ActivityCumController : ActivityListController, ITableViewDataSource
{
    public UIActivityCumulativecCell? CellBlueprint;
    public TableView? TableView;

    /// <summary>
    /// The entries and their order come from ProgressOf, which doesn't ask whether the player has
    /// joined.
    /// </summary>
    protected override bool IsJoiningShown => false;

    /// <summary>Whose goals the list shows.</summary>
    [Derived]
    public int ActivityId
    {
        get;
        set
        {
            // The kept places belong to one activity's goals. Setting the same id again leaves
            // them.
            if (field != value)
                places.Forget();
            field = value;
        }
    }

    public List<ActivityCumData> ActivityCumList { get; } = [];

    private readonly RowPlaces places = new();

    public int GetNumberOfRowsForTableView(TableView tableView) => ActivityCumList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => 106;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(CellBlueprint!);
        // Must come before the check below, since Refresh may switch btnGoto on again.
        cell.Refresh(ActivityCumList[row], row);
        // On the last day nothing counts any more.
        if (ActivityGoals.IsOnlyPaying(ActivityId))
            cell.btnGoto!.Object.SetActive(false);
        return cell;
    }

    /// <summary>When the page opens, what waits comes first, and last what was taken.</summary>
    public void GetActivityCumListData()
    {
        ActivityCumList.Clear();
        var activity = Core.Data.ConfigManager.GetInstance().ActivityMenu().GetItem(ActivityId);
        foreach (var goal in ActivityGoals.Of(activity))
        {
            // Once the status isn't 0, ProgressOf gives the goal's full number, so a goal of 10
            // reads 10 even if the stored count is lower.
            var (status, number) = ActivityGoals.ProgressOf(goal);
            var entry = new ActivityCumData();
            entry.Init(goal.Id, goal.Num, number, status, UIAchievementCell.TitleOf(goal));
            ActivityCumList.Add(entry);
        }
        // ToArray runs the sort before the list is cleared; a lazy query would find it empty.
        // OrderBy is stable, so goals of equal place stay in the table's order.
        var ordered = ActivityCumList
            .OrderBy(entry => AchievementItemData.PlaceOf(entry.btnState))
            .ToArray();
        ActivityCumList.Clear();
        ActivityCumList.AddRange(ordered);
        // Comes after the sort, as it works on the sorted list, and knows goals by cId because the
        // entries are made anew with each read.
        places.Keep(ActivityCumList, entry => entry.cId);
    }

    public override void RefreshTable()
    {
        TableView!.dataSource = this;
        TableView.ReloadData();
    }

    protected override void ReadList() => GetActivityCumListData();
}

/// <summary>The steps of an activity that the player joins.</summary>
public sealed class ActivityGroupController : ActivityListController, IHorizontalTabelViewDataSource
{
    public UIActivityGroupCell? CellBlueprint;
    public HorizontalTabelView? TableView;

    /// <summary>Whose steps the list shows.</summary>
    [Derived]
    public int ActivityId { get; set; }

    public List<ActivityGroupData> ActivityGroupList { get; } = [];

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        ActivityGroupList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => 211;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(CellBlueprint!);
        cell.Refresh(ActivityGroupList[column], column);
        return cell;
    }

    public void GetActivityGroupListData()
    {
        ActivityGroupList.Clear();
        var activity = Core.Data.ConfigManager.GetInstance().ActivityMenu().GetItem(ActivityId);
        foreach (var goal in ActivityGoals.Of(activity))
        {
            var reward = new SignRewardItemData();
            reward.Init(goal.Rewards, SignRewardItemData.NoEffect);
            var entry = new ActivityGroupData();
            // Until a paid activity is joined, each step counts as not reached. With a Cost of 5,
            // state 1 and a goal of status 1, btnState is 0 and the reward can't be collected; at
            // state 3 it becomes 1. UIACTIVITY_GTOUP_BUY brings the list here again after joining.
            entry.Init(
                goal.Id,
                reward.Reward_Num,
                activity!.Name,
                UIAchievementCell.TitleOf(goal),
                ActivityGoals.IsToJoin(activity) ? 0 : ActivityGoals.ProgressOf(goal).Status
            );
            ActivityGroupList.Add(entry);
        }
    }

    public override void RefreshTable()
    {
        // The source must be set before ReloadData, which asks it for the columns.
        TableView!.DataSource = this;
        TableView.ReloadData(ScrollXStill: true);
    }

    protected override void ReadList() => GetActivityGroupListData();
}
