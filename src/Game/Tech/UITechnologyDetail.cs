/*
 * Shows a technology with its current effect and a table of what each level gives. Init takes a
 * TreeItemProcess, writes the heading from it and lets ShowTechnologyInfo fill the table;
 * OnStarted sets only the fixed captions and the close button, so whoever opens the window has to
 * call Init. The table then asks back for rows, each drawn from one entry of DataList.
 */
using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>Lists what each level of a technology gives.</summary>
public sealed class UITechnologyDetail : UIAnimationWindow, ITableViewDataSource
{
    private const float RowHeight = 50;

    public Label? Title;
    public Label? SkillInfo;
    public Label? SkillName;
    public Label? TextLv;
    public Button? CloseBtn;
    public TableView? TableView;
    public Image? Icon;
    public UITechnologyDetailCell? TableViewCell;

    private List<TechnologyDetailData> DataList = [];
    private int CurrentLv;

    public void Init(TreeItemProcess process)
    {
        // Set before the table is loaded, because the rows compare their level with it to find the
        // one to mark.
        CurrentLv = process.GetLv();
        SkillName!.Text = process.GetName();
        var values = process.GetValues();
        // Up to three values are put into the description; one that is missing counts as 0.
        SkillInfo!.Text = Spelling.Fill(
            process.GetUpgradeDes(),
            JsonUtil.GetInt32(values, "value1", 0),
            JsonUtil.GetInt32(values, "value2", 0),
            JsonUtil.GetInt32(values, "value3", 0)
        );
        Icon.SetSprite(process.GetIcon());
        ShowTechnologyInfo(process);
    }

    public void ShowTechnologyInfo(TreeItemProcess process)
    {
        // GetDetailData adds to the list it is given, so a new one keeps the levels of an earlier
        // technology out.
        DataList = [];
        process.GetDetailData(DataList);
        TableView!.dataSource = this;
        // The table must be told to reload after the list is full, as the rows come from there.
        TableView.ReloadData();
    }

    public void OnClose() => UIManager.Instance.PopWindow();

    public int GetNumberOfRowsForTableView(TableView tableView) => DataList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(TableViewCell!);
        var level = DataList[row];
        // Flat values stand alone, others get the percent mark: a value of 5 is shown as 5 or as 5
        // with the mark behind it.
        var unit = level.ValueType == AdditionData.Flat ? "" : Spelling.PercentMark;
        cell.Init(level.Lv, level.Value + unit, level.Lv == CurrentLv, row);
        return cell;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Title!.Text = Localization.Instance.GetString(Language.TECHNOLOGY_INFO);
        TextLv!.Text = Localization.Instance.GetString(Language.UNION_MEMBER_LEVEL);
        CloseBtn.onClickAddListener(OnClose);
    }
}

/// <summary>
/// One row of the table. Init sets both backgrounds each time, on or off, so a row that is used
/// again keeps nothing of its former level.
/// </summary>
public sealed class UITechnologyDetailCell : TableViewCell
{
    /// <summary>Marks the level that the player has.</summary>
    public Image? Bg;

    /// <summary>Shades every second row.</summary>
    public Image? double_index_bg;

    public Label? Lv;
    public Label? Value;

    public void Init(int lv, string value, bool isCurrentLv, int index)
    {
        Bg!.Object.SetActive(isCurrentLv);
        // Rows count from 0, so the second, fourth and so on are shaded (index 1, 3).
        double_index_bg!.Object.SetActive(index % 2 == 1);
        Lv!.Text = lv.ToString(CultureInfo.InvariantCulture);
        Value!.Text = value;
    }
}
