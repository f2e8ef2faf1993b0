/*
 * Lists the levels of one building and reports which one is tapped. SetBuildInfo has to come
 * before OnStarted, where RefreshData turns the building's rows into titles and the table is first
 * loaded. OnSelect tells the listener, moves the selection and reloads, so that the cells are
 * coloured afresh.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>The levels of a factory's building to choose from.</summary>
public sealed class UIFactoryProbabilityTypeControl : Component, ITableViewDataSource
{
    private const float RowHeight = 84;

    public TableView? TableView;

    private readonly List<(string Title, int Lv)> DataList = [];
    private UIProbabilityTypeCell? model;
    private int BuildID;
    private int Lv;
    /// <summary>
    /// Starts at 1 like the window's own Lv, so the marked row and the products shown agree before
    /// the first tap.
    /// </summary>
    private int SelectLv = 1;

    [Derived]
    public Action<int>? SelectLvAction { get; set; }

    public void SetBuildInfo(int buildId, int lv) => (BuildID, Lv) = (buildId, lv);

    public void RefreshData()
    {
        // Cleared first, so an unknown building leaves an empty list and not the former one. The
        // table isn't reloaded here; the caller has to do that.
        DataList.Clear();
        if (
            ConfigBuildService.Instance.GetBuildInfo(BuildID) is not { } building
            || ConfigBuildService.Instance.GetBuildLevel(BuildID) is not { } levels
        )
            return;
        foreach (var row in levels.Values)
            if (row.Level != 0)
                DataList.Add(($"{building.BuildName} {LevelText.Short(row.Level)}", row.Level));
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => DataList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var (title, lv) = DataList[row];
        var cell = tableView.CellLike(model!);
        cell.ClickAction = OnSelect;
        // Two separate marks: SelectLv is the level being looked at, Lv the one that the building
        // has.
        cell.SetData(title, lv, lv == SelectLv, lv == Lv);
        return cell;
    }

    public void OnSelect(int lv)
    {
        SelectLvAction?.Invoke(lv);
        // Must change before the reload, as GetCellForRowInTableView compares each row with it.
        SelectLv = lv;
        TableView!.ReloadData();
    }

    protected override void OnStarted()
    {
        // The template and the rows must be ready before the table gets its source and asks for
        // cells.
        model = TableView!.Object.Find("Cell")!.Get<UIProbabilityTypeCell>();
        RefreshData();
        TableView.dataSource = this;
        TableView.ReloadData();
    }
}

/// <summary>A level; the player's own has a mark.</summary>
public sealed class UIProbabilityTypeCell : TableViewCell
{
    public Label? Title;
    public SceneObject? SelectTarget;
    public Label? CurrentLvTitle;
    public Button? Button;
    public Color SelectColor = Color.White;
    public Color CurrentColor = Color.White;
    public Color NormalColor = Color.White;

    private int Lv;

    [Derived]
    public Action<int>? ClickAction { get; set; }

    public void OnClick() => ClickAction?.Invoke(Lv);

    /// <summary>
    /// Sets every mark both on and off, so nothing remains from a row that the cell showed before.
    /// </summary>
    public void SetData(string title, int lv, bool isSelect, bool isCurrent)
    {
        Lv = lv;
        Title!.Text = title;
        Title.Color = GetTitleColor(isSelect, isCurrent);
        SelectTarget!.SetActive(isSelect);
        CurrentLvTitle!.Enabled = isCurrent;
    }

    /// <summary>
    /// The player's own level wins: if it is also selected, the title takes CurrentColor, and only
    /// SelectTarget shows the selection.
    /// </summary>
    public Color GetTitleColor(bool isSelect, bool isCurrent) =>
        isCurrent ? CurrentColor
        : isSelect ? SelectColor
        : NormalColor;

    protected override void OnCreated() => Button.onClickAddListener(OnClick);
}
