using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The calendar as a strip: five columns of six days.</summary>
public sealed class SignTableViewController : Component, IHorizontalTabelViewDataSource
{
    private const int Columns = 5;
    private const float Width = 735;

    public SignTableViewListCell? CellBlueprint;
    public HorizontalTabelView? TableView;

    public int HaveSignDays { get; set; }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => Columns;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => Width;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(CellBlueprint!);
        cell.InitInifo(column, HaveSignDays);
        return cell;
    }

    public void CurrencDataChange()
    {
        TableView!.DataSource = this;
        TableView.ReloadData();
    }
}

/// <summary>Six days of the calendar.</summary>
public sealed class SignTableViewListCell : HorizontalTabelViewCell
{
    private const int Days = 6;

    /// <summary>The model of a day.</summary>
    public UISignCell? Day;

    private readonly List<UISignCell> allSignCell = [];
    private Dictionary<int, SignRewardItemData> currentGroupData = [];
    private int group;

    public void InitInifo(int row, int haveSignDay)
    {
        var data = DataPool.Instance.signDataMgr;
        if (group != data.CurrentGroup_Index)
            (group, currentGroupData) = (
                data.CurrentGroup_Index,
                SignRewardItemData.OfGroup(data.CurrentGroup_Index)
            );
        if (allSignCell.Count == 0)
            allSignCell.Add(Day!);
        while (allSignCell.Count < Days)
            allSignCell.Add(Day!.Object.Clone(Day.Object.Parent).Get<UISignCell>()!);
        for (var i = 0; i < Days; i++)
        {
            var day = row * Days + i + 1;
            var isThere = currentGroupData.TryGetValue(day, out var reward);
            allSignCell[i].Object.SetActive(isThere);
            if (!isThere)
                continue;
            allSignCell[i].InitInifo(day, reward!, haveSignDay);
            // The day to sign next, or the one that was signed today.
            allSignCell[i]
                .currentBG!.Object.SetActive(
                    day == haveSignDay + (data.Today_Ischeckin == 0 ? 1 : 0)
                );
        }
    }
}
