/*
 * Shows the tasks of the day as a table, collects their rewards and leads to where a task is done.
 * The table is fed from a sorted copy of the manager's list. A collect goes from the click through
 * the request to Remove, which starts the row's leaving animation, and the animation's end comes
 * back to OnAnimationCallBack. Until then IsAnimationEnd is false: clicks on rewards are ignored,
 * and changes from the server only set isStale, to be taken in afterwards.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Factory;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The tasks of the day, those first whose reward waits. A collected one goes, and the others close up.</summary>
public sealed class UIDailyMissionWindow
    : UIAnimationWindow,
        ITableViewDataSource,
        ITableViewCellSource
{
    private const float Height = 108;

    /// <summary>The others wait until the collected row has begun to go.</summary>
    private static readonly CellSlide closeUp = new(default, 0.3f, Wait: 0.2f);

    public Label? dailyTaskValue;
    public UIDailyMissionListCell? cellObject;
    public TableView? tableView;
    public Button? closeBtn;

    /// <summary>
    /// An index from the table or a row is a place in this list, not in the manager's, whose order
    /// differs.
    /// </summary>
    private readonly List<DailyTaskItemData> dataList = [];
    /// <summary>
    /// The row that is leaving, or null. It is given back to the table for reuse only when its
    /// animation has ended.
    /// </summary>
    private UIDailyMissionListCell? ReuseCell;

    /// <summary>Whether tasks have changed while a row was leaving.</summary>
    private bool isStale;

    /// <summary>What the shop for buildings calls with the one that is chosen.</summary>
    [Derived]
    public Action<int>? OnShopBuild { get; set; }

    /// <summary>Leads out to sea.</summary>
    [Derived]
    public Action? OnOpenResIslandScene { get; set; }

    /// <summary>Nothing can be collected while a row leaves.</summary>
    public bool IsAnimationEnd { get; private set; } = true;

    public string DailyTaskValue
    {
        set => dailyTaskValue!.Text = value;
    }

    private static DailyTaskDataManager Tasks => DataPool.Instance.dailyTaskDataMgr;

    private static BuildDataManager Buildings => DataPool.Instance.buildDataMgr;

    public static UIDailyMissionWindow? Open() =>
        UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UIDailyMission, false)
            ?.Get<UIDailyMissionWindow>();

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnDailyTask, this);
    }

    public override void OnEnterCallBack() => Init();

    public void Init()
    {
        InitData();
        // The table gets its rows, heights and cells from this window, so both sources must be set
        // before the reload.
        tableView!.cellSource = this;
        tableView.dataSource = this;
        tableView.ReloadData();
    }

    public void InitData()
    {
        dataList.Clear();
        // The sort is stable, so tasks of the same state keep the manager's order: A unfinished, B
        // finished, C finished become B, C, A. The list is a copy, but the task objects are the
        // manager's own.
        dataList.AddRange(Tasks.CurentTaskList.OrderBy(task => task.IsFinished ? 0 : 1));
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => dataList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => Height;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        // The row may have shown another task before, so callbacks, index and contents are all set
        // anew.
        var cell = tableView.CellLike(cellObject!);
        cell.OnOpenSceneEvent = OnOpenSceneClick;
        cell.OnReceiveAwardEvent = OnReceiveAwardClick;
        cell.OnAnimationCallBack = OnAnimationCallBack;
        cell.Index = row;
        cell.RefreshCell(dataList[row]);
        cell.Stay();
        return cell;
    }

    /// <summary>
    /// When a row above has gone, this one still shows the same task but at a new place, and its
    /// clicks report that place.
    /// </summary>
    public void RefreshTableView(TableViewCell cell, int row) =>
        ((UIDailyMissionListCell)cell).Index = row;

    /// <summary>The tasks have changed.</summary>
    public void OnDailyTask()
    {
        // The count is brought up to date even while a row leaves; only the table has to wait.
        DailyTaskValue = Tasks.GetProgress;
        isStale = !IsAnimationEnd;
        // Without a data source Init hasn't run yet, and it will read the tasks itself.
        if (isStale || tableView!.dataSource == null)
            return;
        InitData();
        tableView.ReloadData();
    }

    public void OnReceiveAwardClick(int index)
    {
        if (!IsAnimationEnd || index >= dataList.Count)
            return;
        // The request keeps the task and not the index: the list may be sorted anew before the
        // answer comes, and the index could then mean another task.
        var task = dataList[index];
        new DailyTaskRewardRequest { Owner = this, OnSuccess = _ => Remove(task) }.GetReward(
            task.TaskId
        );
    }

    public void OnAnimationCallBack()
    {
        if (ReuseCell == null)
            return;
        // Must be set before OnDailyTask is called below, which would otherwise only mark the list
        // as stale again.
        IsAnimationEnd = true;
        tableView!.SetCellReuse(ReuseCell);
        ReuseCell = null;
        if (isStale)
            OnDailyTask();
        else
            tableView.RefreshTable();
    }

    /// <summary>Goes to where a task is done.</summary>
    /// <param name="openType">As the tasks' rows name the place.</param>
    public void OnOpenSceneClick(int openType)
    {
        var windows = UIManager.Instance;
        // A number without a case does nothing. That includes 0, for which the row hides its
        // button.
        switch (openType)
        {
            case 1:
                windows.PopToTopWindow();
                break;
            case 2:
                windows.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
                break;
            case 3:
                windows.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPost");
                break;
            case 4:
                windows.PopToTopWindow();
                var shop = windows
                    .PushWindow(AssetFamilyName.UISHOP, "UICreateBuilding", false)
                    ?.Get<UICreateBuildingWindow>();
                shop?.OnBuildAction = OnShopBuild;
                break;
            case 5:
                OnOpenBuildUI(BUILD_TYPE.DOCK);
                break;
            case 6:
                UIMainWindow.Open(AssetFamilyName.UIWAREHOUSE, "UIWarehouse");
                break;
            case 7:
                OnOpenBuildUI(BUILD_TYPE.ARSENAL);
                break;
            case 8:
                UIMainWindow.OpenFactory(FactoryType.ShipFactory);
                break;
            case 9:
                OnOpenResIslandScene?.Invoke();
                break;
            case 10:
                UIShopBuyWindow.Open(BuyShopType.Carda, CardType.Gold);
                break;
            case 11:
                UIShopBuyWindow.Open(BuyShopType.Carda, CardType.Protect);
                break;
            case 12 or 13 or 14:
                // 12, 13 and 14 open the card types 2, 3 and 4, so the numbers of the places and
                // of the card types must keep this distance.
                UIShopBuyWindow.Open(BuyShopType.Carda, openType - 10);
                break;
            case 15:
                windows.PopToTopWindow();
                windows.PushWindow(AssetFamilyName.UITACTICALCENTER, "UITacticalCenterDeploy");
                break;
        }
    }

    /// <summary>Opens a building, if the player has it.</summary>
    public void OnOpenBuildUI(int buildType)
    {
        // Checked before any Pop, so this window stays open if the building is missing.
        if (!Buildings.IsBuildExist(buildType))
        {
            UITipUtil.ShowEx(Language.BUILDING_NO_EXIST);
            return;
        }
        switch (buildType)
        {
            case BUILD_TYPE.ARSENAL:
                // Pops before it opens: PopWindow isn't told which window to take, and afterwards
                // the new one would be on top.
                Pop();
                UIMainWindow.OpenFactory(FactoryType.ArmsFactory);
                break;
            case BUILD_TYPE.AIRPORT:
                Pop();
                var airport = UIManager
                    .Instance.PushWindow(AssetFamilyName.UIAIRPORT, "UIAirport")
                    ?.Get<UIAirportWindow>();
                airport?.BuildId = Buildings.GetBuildId(buildType);
                break;
            case BUILD_TYPE.DOCK:
                Pop();
                UINewDockWindow.Open();
                break;
        }
    }

    public void Pop() => UIManager.Instance.PopWindow();

    protected override void OnStarted()
    {
        base.OnStarted();
        // Filled once here, since OnDailyTask sets it only when a change arrives.
        DailyTaskValue = Tasks.GetProgress;
        closeBtn.onClickAddListener(Pop);
    }

    /// <summary>The task has paid.</summary>
    private void Remove(DailyTaskItemData task)
    {
        // Looked up again by the object, as a change from the server may have moved the task or
        // taken it out since the click; then there is no row to remove.
        var index = dataList.IndexOf(task);
        if (index < 0)
            return;
        // The table gets the removal as a callback, so the number of rows changes when the table
        // runs it and not before.
        ReuseCell =
            tableView!.Leave(index, () => dataList.RemoveAt(index), closeUp)
            as UIDailyMissionListCell;
        // With no row to animate, no end would be reported, so IsAnimationEnd must stay true or
        // collecting would remain blocked.
        if (ReuseCell == null)
            return;
        // Set before the animation starts, because its end sets this back to true.
        IsAnimationEnd = false;
        ReuseCell.Finish();
    }
}
