/*
 * Shows the guild's log as two scrolling tables, each backed by a Page that holds its lines and
 * the state of its requests. ToggleTab asks for the first lines when a page is opened for the
 * first time; after that, drawing the last row asks for older ones. Replies end in Read, as do
 * lines handed to Show, and Read appends them and reloads the table. The tables call back into
 * this window for row counts, heights and cells, so a Page must be up to date before its table
 * reloads.
 */
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The guild's log on two pages, works and wars, and members. Older lines come while the player scrolls.</summary>
public sealed class UIUnionLogWindow : ClosableWindow, ITableViewDataSource
{
    /// <summary>
    /// These number the tabs, not the kinds of log: the members' tab is 1 while LogType.MembersLog
    /// is 2, so the two can't be swapped.
    /// </summary>
    public static class TabType
    {
        public const int TerritoryLog = 0;
        public const int MemberLog = 1;
    }

    /// <summary>
    /// Serves both as the number of lines asked for at a time and as the number of rows that Fill
    /// pads a short log to.
    /// </summary>
    private const int pageNumber = 7;
    private const float RowHeight = 75;
    private const float Gap = 6;
    private const float ExpandedHeight = 238;

    public UIUnionLogCell? m_CellObject;
    public TableView? m_DomainTableView;
    public TableView? m_MemberTableView;
    public Button? m_TabForTerritoryLog;
    public Button? m_TabForMemberLog;
    public SceneObject? m_PageForTerritoryLog;
    public SceneObject? m_PageForMemberLog;
    public SceneObject? tip_TerritoryLog;
    public SceneObject? tip_MemberLog;

    /// <summary>Take fillers below a log that is still short.</summary>
    public SceneObject? groupTerritory;
    public SceneObject? groupMember;

    private readonly Page territory = new(UnionLogType.LogType.TerritoryLog);
    private readonly Page members = new(UnionLogType.LogType.MembersLog);

    private static GuildDataManager Guild => DataPool.Instance.guildDataMgr;

    public void ToggleTab(int iTabType)
    {
        var isMembers = iTabType == TabType.MemberLog;
        (isMembers ? tip_MemberLog : tip_TerritoryLog)!.SetActive(false);
        SetTabSelected(m_TabForTerritoryLog!, !isMembers);
        SetTabSelected(m_TabForMemberLog!, isMembers);
        m_PageForMemberLog!.SetActive(isMembers);
        m_PageForTerritoryLog!.SetActive(!isMembers);
        var page = isMembers ? members : territory;
        // IsAsked is set once and stays set, so going back and forth between tabs doesn't append
        // the first lines again.
        if (!page.IsAsked && isMembers)
            GetMemberData(1, pageNumber);
        else if (!page.IsAsked)
            GetDomainData(1, pageNumber);
        TableOf(page).ReloadData();
    }

    /// <summary>Marks the page that has something new.</summary>
    public void ShowTip()
    {
        var type = Guild.NewLogType;
        // None (-1) leaves the marks as they are. BattleLog (0) passes and clears both, since
        // neither comparison below matches it.
        if (type is < 0 or > UnionLogType.LogType.MembersLog)
            return;
        tip_TerritoryLog!.SetActive(type == UnionLogType.LogType.TerritoryLog);
        tip_MemberLog!.SetActive(type == UnionLogType.LogType.MembersLog);
        // The news is used up here, so another call without newer news finds 0 and takes the marks
        // away.
        Guild.NewLogType = 0;
    }

    public static void SetTabSelected(Button tab, bool isSelected)
    {
        tab.IsInteractable = !isSelected;
        tab.Object.Find("Bg_Hightlight")?.SetActive(isSelected);
        tab.Object.Find("Text_Hightlight")?.SetActive(isSelected);
        tab.Object.Find("Text")?.SetActive(!isSelected);
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => PageOf(tableView).Lines.Count;

    /// <summary>
    /// The height follows the line's own type, so a row grows from 75 to 238 only when the table
    /// reloads after OnCellExpand.
    /// </summary>
    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        PageOf(tableView).Lines[row].iTitleType == UnionLogTerritoryCellType.normal_Expand
            ? ExpandedHeight
            : RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var page = PageOf(tableView);
        var cell = tableView.CellLike(m_CellObject!);
        // Assigned rather than added, because a cell may have served another row or the other
        // table before; it must report to the present page only.
        cell.ClickDownEvent = index => OnCellExpand(page, index);
        cell.RowIndex = row;
        // Drawing the last line means the player has reached the end. IsAsking keeps redraws from
        // sending the same request twice, and IsLast stops the asking once the server has no more.
        if (row == page.Lines.Count - 1 && page is { IsLast: false, IsAsking: false })
            GetGuildLogData(page, page.LastId, pageNumber);
        var line = page.Lines[row];
        cell.iUnionLogTerritoryCellType = line.iTitleType;
        cell.itemData = line.configItemData;
        cell.updateCellInfo();
        if (line.iTitleType == UnionLogTerritoryCellType.normal_Expand)
            cell.ShowReport(line.configItemData.Report);
        return cell;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_DomainTableView!.dataSource = m_MemberTableView!.dataSource = this;
        m_TabForTerritoryLog.onClickAddListener(() => ToggleTab(TabType.TerritoryLog));
        m_TabForMemberLog.onClickAddListener(() => ToggleTab(TabType.MemberLog));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ToggleTab(TabType.TerritoryLog);
        ShowTip();
    }

    /// <summary>Takes lines of a kind as the server sends them.</summary>
    public void Show(int kind, JsonData reply) =>
        Read(kind == UnionLogType.LogType.MembersLog ? members : territory, reply);

    private TableView TableOf(Page page) =>
        page == members ? m_MemberTableView! : m_DomainTableView!;

    private Page PageOf(TableView table) => table == m_MemberTableView ? members : territory;

    private void GetDomainData(int pageIndex, int itemNumber) =>
        Ask(territory).GetGuildDomainLog(pageIndex, itemNumber);

    private void GetMemberData(int pageIndex, int itemNumber) =>
        Ask(members).GetGuildMemberLog(pageIndex, itemNumber);

    /// <summary>Lines older than one of them.</summary>
    private void GetGuildLogData(Page page, int id, int maxNumber) =>
        Ask(page).GetGuildLogInfo(id, maxNumber, page.Kind);

    /// <summary>
    /// Sets both flags before anything is sent. A failure clears only IsAsking, so drawing the last
    /// row can try again.
    /// </summary>
    private GuildReportRequest Ask(Page page)
    {
        page.IsAsked = page.IsAsking = true;
        return new GuildReportRequest
        {
            Owner = this,
            OnSuccess = reply => Read(page, reply.JsonObject),
            OnError = _ => page.IsAsking = false,
            OnFail = () => page.IsAsking = false,
        };
    }

    private void Read(Page page, JsonData? reply)
    {
        // Must be taken before the loop adds lines, as it decides whether fillers are laid out.
        var isFirst = page.Lines.Count == 0;
        // These three are set before ReloadData, which may draw the last row and at once need to
        // know whether, and from which id, to ask on.
        page.IsAsking = false;
        page.IsLast = JsonUtil.GetBool(reply, "is_last_page", false);
        page.LastId = JsonUtil.GetInt32(reply, "start_msgid", 0);
        foreach (var sent in JsonUtil.GetValues(reply, "log_list"))
        {
            var text = GuildLogItemData.Read(sent);
            page.Lines.Add(
                new UnionLogItemData(text)
                {
                    iTitleType =
                        text.Report != 0
                            ? UnionLogTerritoryCellType.normal_NoExpand
                            : UnionLogTerritoryCellType.normal,
                }
            );
        }
        (page == members ? m_PageForMemberLog : m_PageForTerritoryLog)!
            .Find("Quiet")!
            .SetActive(page.Lines.Count == 0);
        // Fillers are added, never removed, so they are made only for the lines that arrive on an
        // empty page.
        if (isFirst)
            Fill(page == members ? groupMember! : groupTerritory!, page.Lines.Count);
        TableOf(page).ReloadData();
    }

    /// <summary>Shows where lines will stand once more has happened.</summary>
    private static void Fill(SceneObject group, int count)
    {
        // Stretches the first child over the real lines, so that fillers start beneath them: 3
        // lines give 3 * 81 - 6 = 237.
        group.Child(0).Rect!.Height = count * (RowHeight + Gap) - Gap;
        // With 3 lines this adds 4 fillers, with 7 or more none. An empty log gets none either, as
        // Read shows "Quiet" instead.
        for (var i = count; i is > 0 and < pageNumber && group.IsActive; i++)
            AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UIUNION, "UIunionLogFillCell")
                ?.SetParent(group, keepWorld: false);
    }

    private void OnCellExpand(Page page, int row)
    {
        // Kept on the line and not on the cell, so the row is still open after scrolling away and
        // back.
        page.Lines[row].iTitleType = UnionLogTerritoryCellType.normal_Expand;
        TableOf(page).ReloadData();
    }

    /// <summary>
    /// Compared by reference to tell the two logs apart, so the window keeps the same two instances
    /// for its whole life.
    /// </summary>
    private sealed class Page(int kind)
    {
        public int Kind => kind;

        public List<UnionLogItemData> Lines { get; } = [];

        public bool IsAsked { get; set; }

        public bool IsAsking { get; set; }

        public bool IsLast { get; set; }

        /// <summary>The line from which older ones follow.</summary>
        public int LastId { get; set; }
    }

    private sealed class UnionLogItemData(GuildLogItemData text)
    {
        public GuildLogItemData configItemData => text;

        public int iTitleType { get; set; }
    }
}
