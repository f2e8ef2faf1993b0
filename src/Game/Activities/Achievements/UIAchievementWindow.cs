/*
 * Runs a window with three tabs: achievements, tasks for points and a calendar. ToggleTab shows
 * one page and brings its data up to date; for achievements, UpdateAchievementData rebuilds
 * m_AchievementDataList and RefreshAchievementTableView then has the table read it through the
 * data source methods. Row numbers that come back from the cells are indexes into that same list.
 * Events registered in OnEnabled repeat these steps when data change, and the signs with the
 * number of waiting rewards are refreshed along with them.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>
/// Lists the achievements: what comes next, the rewards that wait, and the next of each other kind. Further tabs have the
/// tasks for points and the calendar.
/// </summary>
public sealed class UIAchievementWindow : UIWindow, ITableViewDataSource
{
    private const float TitleHeight = 45;
    private const float Height = 108;

    public TableView? m_TableView;
    /// <summary>
    /// The blueprint that GetCellForRowInTableView hands to CellLike for titles and achievements
    /// alike.
    /// </summary>
    public UIAchievementCell? m_CellObject;

    /// <summary>The tabs, with the children "Bg_Hightlight", "Text" and "Text_Hightlight".</summary>
    public Button? m_TabForAchievement;

    public Button? m_TabForActivity;
    public Button? m_TabForDaryCheckIn;

    /// <summary>What each tab shows.</summary>
    public SceneObject? m_PageForAchievement;

    public SceneObject? m_PageForActivity;
    public SceneObject? m_PageForDaryCheckIn;
    public UIActivityWindow? UIActivityWindow;

    /// <summary>The tabs; they don't show beside the calendar.</summary>
    public SceneObject? m_ButtonPanel;

    /// <summary>Tells how many rewards wait.</summary>
    public SceneObject? AchievementTip;
    public Label? AchievementTipText;

    /// <summary>The highest number that fits on the sign.</summary>
    private const int MostWaiting = 99;

    /// <summary>
    /// The table's count, heights and cells and both click handlers index this list, so a rebuild
    /// must be followed by RefreshAchievementTableView, or the rows on screen and the list
    /// disagree.
    /// </summary>
    private readonly List<AchievementItemData> m_AchievementDataList = [];

    /// <summary>The kinds of lists.</summary>
    public static class TabType
    {
        public const int UNKNOWN = 0;
        public const int ACHIEVEMENT = 1;
        public const int ACTIVITY = 2;
        public const int DARYCHECKIN = 3;
    }

    /// <summary>The parts of the list.</summary>
    public static class TitleType
    {
        /// <summary>
        /// Equals the titleType that an achievement row is left with, so no title may use 0:
        /// heights and cells tell the two kinds of row apart by it.
        /// </summary>
        public const int UNKNOWN = 0;
        public const int MAIN = 1;
        public const int COMPLETED = 2;
        public const int OTHER = 3;
    }

    /// <summary>
    /// Holds whatever ToggleTab was last given, even a number outside the known tabs.
    /// </summary>
    public int m_CurTab { get; private set; }

    /// <summary>A row of the list: an achievement, or the title of those below it.</summary>
    public sealed class AchievementItemData
    {
        public AchievementItemData(int titleType) => this.titleType = titleType;

        /// <summary>
        /// Leaves titleType at 0, which is what marks the row as an achievement.
        /// </summary>
        public AchievementItemData(ConfigItemAchievement row, bool isFinished) =>
            (ConfigItemData, Finished) = (row, isFinished);

        public bool Finished { get; }

        /// <summary>0 for an achievement.</summary>
        public int titleType { get; }

        /// <summary>Null in a title.</summary>
        public ConfigItemAchievement? ConfigItemData { get; }
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => m_AchievementDataList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        m_AchievementDataList[row].titleType == 0 ? Height : TitleHeight;

    /// <summary>
    /// Sets both the title and the task side for each row, so nothing depends on what the cell
    /// showed before. An achievement gets an empty title, and a title passes a null achievement,
    /// which SetConfigItemData ignores.
    /// </summary>
    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(m_CellObject!);
        cell.OnGoClick = OnAchievementGoItemClicked;
        cell.OnReceiveClick = OnAchievementRewardItemClicked;
        var data = m_AchievementDataList[row];
        cell.SetIsTitleCell(data.titleType != 0);
        cell.SetGroupTitle(GetTitleByType(data.titleType));
        cell.SetGroupTitleColor(GetColorByType(data.titleType));
        cell.SetConfigItemData(data.ConfigItemData);
        cell.RowIndex = row;
        return cell;
    }

    /// <summary>
    /// Gives an empty text for 0, as GetCellForRowInTableView asks for achievement rows too.
    /// </summary>
    public string GetTitleByType(int titleType) =>
        titleType switch
        {
            TitleType.MAIN => Localization.Instance.GetString(
                Language.UIAchievementTitleByTypeMAIN
            ),
            TitleType.COMPLETED => Localization.Instance.GetString(
                Language.UIAchievementTitleByTypeCOMPLETED
            ),
            TitleType.OTHER => Localization.Instance.GetString(
                Language.UIAchievementTitleByTypeOTHER
            ),
            _ => "",
        };

    /// <summary>
    /// Channels run from 0 to 1, hence the division by 255: 235 becomes about 0.92. Other titles
    /// and achievement rows get white.
    /// </summary>
    public Color GetColorByType(int titleType) =>
        titleType switch
        {
            TitleType.MAIN => new Color(1, 235 / 255f, 4 / 255f, 1),
            TitleType.COMPLETED => new Color(0, 1, 1, 1),
            _ => new Color(1, 1, 1, 1),
        };

    /// <summary>
    /// An achievement that waits for its reward stands among the reached ones, and the one after it is the next already.
    /// </summary>
    public void UpdateAchievementData()
    {
        var (goals, progress) = (
            ConfigAchievementService.Instance,
            DataPool.Instance.achievementDataMgr
        );
        m_AchievementDataList.Clear();
        // This part has one row at most; when no main achievement comes next, the list is empty
        // and Add leaves out the title as well.
        Add(
            TitleType.MAIN,
            goals.GetMainAchievementID(progress.GetMainCompletedList()) is { } next ? [next] : []
        );
        Add(TitleType.COMPLETED, goals.GetAchievementList(progress.GetCompletedList()));
        Add(TitleType.OTHER, goals.GetOtherAchievementIdList(progress.GetOtherHasGotRewardList()));

        void Add(int title, List<ConfigItemAchievement> rows)
        {
            // An empty part gets no title. With one main, two completed and no other achievements
            // the list has five rows: title, main, title, completed, completed.
            if (rows.Count > 0)
                m_AchievementDataList.Add(new(title));
            m_AchievementDataList.AddRange(rows.Select(row => new AchievementItemData(row, false)));
        }
    }

    /// <summary>
    /// Expects UpdateAchievementData to have run. The first call makes this window the data source,
    /// later ones reload the table; the signs are brought up to date either way.
    /// </summary>
    public void RefreshAchievementTableView()
    {
        if (m_TableView!.dataSource == null)
            m_TableView.dataSource = this;
        else
            m_TableView.ReloadData();
        OnUpdateMainAchievement();
    }

    public void ToggleTab(int iTabType)
    {
        m_CurTab = iTabType;
        // An unknown tab is remembered in m_CurTab, but the pages and buttons stay as they are.
        if (iTabType is < TabType.ACHIEVEMENT or > TabType.DARYCHECKIN)
            return;
        Select(TabType.ACHIEVEMENT, m_TabForAchievement, m_PageForAchievement);
        Select(TabType.ACTIVITY, m_TabForActivity, m_PageForActivity);
        Select(TabType.DARYCHECKIN, m_TabForDaryCheckIn, m_PageForDaryCheckIn);
        // Runs after the pages have been switched, so the data are refreshed on a page already set
        // active. The calendar gets no refresh here.
        if (iTabType == TabType.ACHIEVEMENT)
            OnUpdateAchievement(null);
        else if (iTabType == TabType.ACTIVITY)
            UIActivityWindow!.RefreshData();
        m_ButtonPanel!.SetActive(iTabType != TabType.DARYCHECKIN);

        // Called for each of the three tabs, so choosing one also clears the other two.
        void Select(int type, Button? tab, SceneObject? page)
        {
            SetTabSelected(tab!, type == iTabType);
            page!.SetActive(type == iTabType);
        }
    }

    public void OnTabAchievementButtonClicked() => ToggleTab(TabType.ACHIEVEMENT);

    public void OnTabActivityButtonClicked() => ToggleTab(TabType.ACTIVITY);

    public void OnTabDaryCheckIn() => ToggleTab(TabType.DARYCHECKIN);

    public void OnCloseButtonClicked() => UIManager.Instance.PopWindow();

    public void SetTabSelected(Button tab, bool isSelected) => MarkTab(tab, isSelected);

    /// <summary>
    /// Static, so that it can mark tabs without an instance of this window. The selected tab stops
    /// taking presses, which keeps a second press from refreshing its page again. The three
    /// children must exist under these names, since each result of Find is used without a null
    /// check.
    /// </summary>
    internal static void MarkTab(Button tab, bool isSelected)
    {
        tab.IsInteractable = !isSelected;
        tab.Object.Find("Bg_Hightlight")!.SetActive(isSelected);
        tab.Object.Find("Text_Hightlight")!.SetActive(isSelected);
        tab.Object.Find("Text")!.SetActive(!isSelected);
    }

    /// <summary>How many rewards wait, on each list and on both.</summary>
    public void OnUpdateMainAchievement()
    {
        var reached = DataPool.Instance.achievementDataMgr.GetAllCompletedAchievement();
        var done = DataPool.Instance.activityDataMgr.GetFinishNum();
        ShowDot(m_TabForAchievement!, reached);
        ShowDot(m_TabForActivity!, done);
        // Adds the full counts, not the capped ones: 60 achievements and 50 tasks show 60 and 50
        // on the tabs, and their sum of 110 shows as 99 on the sign.
        ShowAchievementTip(reached + done);

        static void ShowDot(Button tab, int count)
        {
            var dot = tab.Object.Find("Dot")!;
            dot.SetActive(count > 0);
            // The label is written even when the dot is hidden, so it then holds 0.
            dot.Find("Value")!.Get<Label>()!.SetValue(Math.Min(count, MostWaiting));
        }
    }

    public void ShowAchievementTip(int num)
    {
        AchievementTip!.SetActive(num > 0);
        AchievementTipText!.SetValue(Math.Min(num, MostWaiting));
    }

    public void OnActivityChanged(object? data)
    {
        // A missing or hidden page is skipped, and ToggleTab refreshes it when its tab is chosen.
        // The signs don't depend on the page and are updated in any case.
        if (UIActivityWindow?.Object.IsActiveInTree == true)
            UIActivityWindow.RefreshData();
        OnUpdateMainAchievement();
    }

    /// <summary>
    /// The event's data go unused, so ToggleTab can call this with null; the list is always built
    /// anew from DataPool.
    /// </summary>
    public void OnUpdateAchievement(object? data)
    {
        UpdateAchievementData();
        RefreshAchievementTableView();
    }

    public void OnAchievementGotReward(object? data) => OnUpdateAchievement(data);

    /// <summary>The reward rises as single gains; the list changes once the server tells that it has paid.</summary>
    public void OnAchievementRewardItemClicked(int row)
    {
        // This setting is shared through GoodsDataManager and stays in force after the request,
        // until OnDisabled puts List back.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.OneByOne;
        // The row must be an achievement: a title has a null ConfigItemData and would throw here.
        new AchievementRequest().GetReward(m_AchievementDataList[row].ConfigItemData!.Id);
    }

    /// <summary>Runs when the window opens; for scripts, which can replace it.</summary>
    public void SendActivityRequest() { }

    /// <summary>
    /// Only announces the wish to go there, with the achievement's config as the event's data; this
    /// window neither opens the target nor closes itself.
    /// </summary>
    public void OnAchievementGoItemClicked(int row) =>
        EventEmitter.Instance.Emit(
            GuideEventType.kGotoTagetUI,
            m_AchievementDataList[row].ConfigItemData
        );

    protected override void OnStarted()
    {
        base.OnStarted();
        m_TabForAchievement.onClickAddListener(OnTabAchievementButtonClicked);
        m_TabForActivity.onClickAddListener(OnTabActivityButtonClicked);
        m_TabForDaryCheckIn.onClickAddListener(OnTabDaryCheckIn);
        // Opens on the achievements, which also builds the list and connects the table for the
        // first time.
        ToggleTab(TabType.ACHIEVEMENT);
        SendActivityRequest();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Changed progress, a finished achievement and a paid reward all lead to the same full
        // rebuild of the list.
        Listen(UIEventType.ACHIEVEMENT_DATA_CHANGED, nameof(OnUpdateAchievement));
        Listen(UIEventType.ACHIEVEMENT_DATA_FINISH, nameof(OnUpdateAchievement));
        Listen(UIEventType.ACHIEVEMENT_GOT_REWARD, nameof(OnAchievementGotReward));
        Listen(UIEventType.ACTIVITY_CHANGED, nameof(OnActivityChanged));
        Listen(UIEventType.ACTIVITY_GOT_REWARD, nameof(OnActivityChanged));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Rewards from elsewhere show as they did before.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
    }

    /// <summary>
    /// Handlers are registered by method name, so pass it with nameof to let a rename carry
    /// through.
    /// </summary>
    private void Listen(int uiEvent, string method) =>
        EventEmitter.Instance.AddEventListener(uiEvent, this, method);
}

/// <summary>The achievements' top bar.</summary>
public sealed class UIAchievementTopCtrl : UITopPanelTempBase;
