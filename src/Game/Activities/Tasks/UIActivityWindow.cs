/*
 * Fills a table with the activity tasks and brings the boxes of the day and the week into line
 * with the player's points. RefreshData reads everything again from the activity data; it also
 * runs on ACTIVITY_GOT_REWARD while the window is enabled, which is how a claimed reward comes to
 * show. The table asks back for its rows, and a row is a place in the sorted DataList, also when a
 * click returns it. Clicks only send requests or emit the guide's event, and change neither points
 * nor claimed flags here.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>
/// The tasks for points, with the points of the day and the week and the boxes that they open. It is a page of the
/// achievements' window.
/// </summary>
public sealed class UIActivityWindow : Component, ITableViewDataSource
{
    /// <summary>
    /// The array pictures needs an entry for each index below this, and DayReward5 must be the last
    /// box, since it sets the length of the bar.
    /// </summary>
    private const int DayBoxes = 5;
    private const float Height = 108;

    /// <summary>What each box of the day looks like.</summary>
    private static readonly int[] pictures = [0, 0, 1, 1, 2];

    public TableView? TableView;
    public Label? TodayActivityTitle;
    public Label? TodayActivityValue;
    public Label? WeekActivityTitle;
    public Label? WeekActivityValue;

    /// <summary>The points of the day; the boxes stand along it.</summary>
    public Slider? ActivityBar;

    public UIAchievementCell? ActivityCell;
    public UIActivityMask? ActivityMask;
    public UIActivityWeekCell[] WeekBtns = [];

    private readonly Dictionary<int, UIActivityMask> ActivityMaskDic = [];
    private readonly List<AchievementItemData> DataList = [];

    /// <summary>The points of the last box of the day.</summary>
    public int MaxDayActivity { get; private set; }

    private static ActivityDataManager Data => DataPool.Instance.activityDataMgr;

    /// <summary>How many points each box asks for; null before the server has told the player's group.</summary>
    private static ConfigItemActiveTaskGroup? Group =>
        ConfigActivityService.Instance.GetGorup(Data.activity_data?.GroupID ?? 0);

    public void RefreshData()
    {
        Data.GetActivityList(DataList);
        // Sorted before the reload, because cells are filled by row and clicks come back by row.
        DataList.Sort(Sort);
        TableView!.dataSource ??= this;
        TableView.ReloadData();
        RefreshDayActivity();
        RefreshWeekActivity();
    }

    public void OnActivityGotReward(object? data) => RefreshData();

    public int GetNumberOfRowsForTableView(TableView tableView) => DataList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => Height;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        // Handlers, row and content are set on every request, so a cell that the table hands out a
        // second time keeps nothing of its former row.
        var cell = tableView.CellLike(ActivityCell!);
        cell.OnReceiveClick = OnRewardItemClicked;
        cell.OnGoClick = OnGoItemClicked;
        cell.RowIndex = row;
        cell.SetIsTitleCell(false);
        cell.ShowActivity(DataList[row]);
        return cell;
    }

    public void RefreshDayActivity()
    {
        // Without a group the boxes stay as they are. The use of activity_data below relies on
        // this too: while it is null the lookup asks for group 0, which must find nothing.
        if (Group is not { } group)
            return;
        var points = Data.activity_data!.DayActivity;
        for (var i = 0; i < DayBoxes; i++)
        {
            var score = GetRewardScore(group.OfDay(i));
            var box = GetMaskByIndex(i);
            box.SetRewardPicNumber(pictures[i]);
            // Reaching the score exactly is enough: 40 points open a box that asks for 40.
            box.RefreshBtn(score, points >= score, Data.IsGetDayRewardByIndex(i));
        }
        // At least 1, because the bar's value and the places of the boxes are divided by it.
        MaxDayActivity = Math.Max(1, GetRewardScore(group.DayReward5));
        // The cast keeps the fraction: 45 points of 120 give 0.375, where whole numbers would give
        // 0.
        ActivityBar!.Value = (float)points / MaxDayActivity;
        TodayActivityValue!.SetValue(points);
        RefreshMaskPosition();
    }

    /// <summary>
    /// Puts a box at its share of the bar's width: on a bar 600 wide whose last box asks for 120, a
    /// box for 30 stands at 150. It needs the scores and MaxDayActivity of the present refresh, so
    /// it runs last there. Before the first refresh MaxDayActivity is 0, but there are no boxes to
    /// place either.
    /// </summary>
    public void RefreshMaskPosition()
    {
        foreach (var box in ActivityMaskDic.Values)
            box.Object.LocalPosition = new(
                ActivityBar!.Rect.Width * box.ActivityValue / MaxDayActivity,
                0,
                0
            );
    }

    /// <summary>
    /// Clones the template under the bar the first time that an index is asked for and returns the
    /// same box afterwards. Index and action are set before the clone is switched on, since its
    /// start already reads the Index.
    /// </summary>
    public UIActivityMask GetMaskByIndex(int index)
    {
        if (ActivityMaskDic.TryGetValue(index, out var box))
            return box;
        box = ActivityMask!.Object.Clone(ActivityBar!.Object).Get<UIActivityMask>()!;
        box.Index = index;
        box.SetClickAction(SendGetDayRewardRequest);
        box.Object.SetActive(true);
        return ActivityMaskDic[index] = box;
    }

    public void RefreshWeekActivity()
    {
        if (Group is not { } group)
            return;
        var points = Data.activity_data!.WeekActivity;
        foreach (var (i, box) in WeekBtns.Index())
        {
            var score = GetRewardScore(group.OfWeek(i));
            var isGet = Data.IsGetWeekRewardByIndex(i);
            box.SetValue(score);
            box.SetTilte(GetWeekTitle(isGet, points >= score), points >= score && !isGet, isGet);
        }
        WeekActivityValue!.SetValue(points);
    }

    public static int GetRewardScore(JsonData? box) => JsonUtil.GetInt32(box, "score", 0);

    /// <summary>
    /// Taken goes before reached, because a taken box has usually reached its points as well.
    /// </summary>
    public static string GetWeekTitle(bool isGet, bool isComplete) =>
        Localization.Instance.GetString(
            isGet ? Language.ACTIVITY_GET_REWARD
            : isComplete ? Language.ACTIVITY_COMPLETE
            : Language.ACTIVITY_NOT_COMPLETE
        );

    public void SendGetDayRewardRequest(int index)
    {
        // Set before the request goes out, so that it already holds when the answer comes.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        // The server counts the boxes from 1, so index 0 asks for reward 1.
        new ActivityRequest().GetDailyReward(index + 1);
    }

    public void SendGetWeekRewardRequest(int index) =>
        new ActivityRequest().GetWeeklyReward(index + 1);

    public void OnGoItemClicked(int row) =>
        EventEmitter.Instance.Emit(
            GuideEventType.kLaunchToTagetUI,
            ConfigActivityService.Instance.GetActivityTaskByID(DataList[row].ID)
        );

    /// <summary>All pay into the same sum, so one click takes what waits.</summary>
    public void OnRewardItemClicked(int row)
    {
        // FindAll makes a list of its own, so a refresh that refills DataList can't disturb the
        // loop. The clicked task is asked for whatever its status, and only once even if it meets
        // both conditions.
        foreach (var task in DataList.FindAll(each => each.Status == 1 || each == DataList[row]))
            new ActivityRequest().GetReward(task.ID, 0, 0);
    }

    /// <summary>
    /// Compares the place of the status first and the ID second. List.Sort doesn't keep equal items
    /// in order, so without the ID tasks of the same status could change places from one refresh to
    /// the next.
    /// </summary>
    public static int Sort(AchievementItemData a, AchievementItemData b) =>
        (AchievementItemData.PlaceOf(a.Status), a.ID).CompareTo(
            (AchievementItemData.PlaceOf(b.Status), b.ID)
        );

    protected override void OnCreated()
    {
        WeekActivityTitle!.Text = Localization.Instance.GetString(Language.WEEK_ACTIVITY_TITLE);
        TodayActivityTitle!.Text = Localization.Instance.GetString(Language.DAY_ACTIVITY_TITLE);
        foreach (var (i, box) in WeekBtns.Index())
        {
            box.Index = i;
            box.SetClickAction(SendGetWeekRewardRequest);
        }
    }

    protected override void OnEnabled() =>
        EventEmitter.Instance.AddEventListener(
            UIEventType.ACTIVITY_GOT_REWARD,
            this,
            nameof(OnActivityGotReward)
        );

    /// <summary>
    /// Takes away whatever this component listens to, so a listener added elsewhere in the class
    /// would also end here and has to be added again in OnEnabled.
    /// </summary>
    protected override void OnDisabled() =>
        EventEmitter.Instance.RemoveAllListenerByComponent(this);
}
