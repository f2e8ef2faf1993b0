using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// The captains or the sailors who serve on no ship, the strongest first. One of them is chosen. For the other kind a second
/// strip comes while the first one goes.
/// </summary>
public sealed class UICommandPostTable : TwoStripChoice
{
    private const float CellWidth = 172;

    public HorizontalTabelView? CurrentTable;
    public HorizontalTabelView? NextTable;

    /// <summary>The model of a cell.</summary>
    public UICommPostListCell? Cell;

    private readonly List<EmployeeData> DataList = [];
    private Action<int>? OnSelectCellAction;

    /// <summary>See <see cref="StaffType"/>.</summary>
    public int CurrentStaffType { get; private set; }

    private int Selected => DataList.ElementAtOrDefault(SelectIndex)?.ID ?? 0;

    protected override (HorizontalTabelView? Current, HorizontalTabelView? Next) Strips
    {
        get => (CurrentTable, NextTable);
        set => (CurrentTable, NextTable) = value;
    }

    protected override int Count => DataList.Count;

    protected override (string Enter, string Exit) Clips =>
        ("UICommPostListCellFadeIn", "UICommPostListCellFadeOut");

    public static int Sort(EmployeeData a, EmployeeData b) =>
        (b.FightCapacity, a.ID).CompareTo((a.FightCapacity, b.ID));

    /// <summary>The action gets the id of whoever is chosen, and 0 when nobody is there.</summary>
    public void SetSelectCellAction(Action<int> action) => OnSelectCellAction = action;

    public void ChangeType(int iStaffType)
    {
        UnSelectCell();
        ChangeTable();
        RefreshData(iStaffType);
    }

    public void ChangeTable() => Turn();

    public override void HorizontalTabelViewEnter(HorizontalTabelView tableView) =>
        UITableViewAnimation.TableViewEnter(tableView, Object, nameof(OnEnterEnd), Clips.Enter);

    /// <summary>For scripts: the new strip's cells have come.</summary>
    public void OnEnterEnd() { }

    /// <summary>Fills the strip anew; the chosen one stays so while he is there.</summary>
    public void RefreshData(int iStaffType)
    {
        var chosen = Selected;
        var isOther = iStaffType != CurrentStaffType;
        CurrentStaffType = iStaffType;
        if (iStaffType == StaffType.Captain)
            DataPool.Instance.captainDataMgr.GetCaptainData(DataList);
        else
            DataPool.Instance.sailorDataMgr.GetSailorData(DataList);
        DataList.Sort(Sort);
        SelectIndex =
            DataList.Count == 0
                ? Nothing
                : Math.Max(DataList.FindIndex(each => each.ID == chosen), 0);
        if (isOther)
            CurrentTable!.ReloadData();
        else
            CurrentTable!.ReloadDataWithoutScroll();
        OnSelectCellAction?.Invoke(Selected);
    }

    /// <summary>For scripts: shows the chosen one as he is by now.</summary>
    public void RefreshSelectCell()
    {
        if (
            DataList.ElementAtOrDefault(SelectIndex) is not { } chosen
            || CurrentTable!.GetCellColumn(SelectIndex) is not UICommPostListCell cell
        )
            return;
        if (CurrentStaffType == StaffType.Captain)
            DataPool.Instance.captainDataMgr.UpdateEmployeeData(chosen);
        else
            DataPool.Instance.sailorDataMgr.UpdateEmployeeData(chosen);
        cell.RefreshData(chosen, CurrentStaffType, true);
    }

    public void OnCellClick(int index, int id)
    {
        if (index == SelectIndex)
            return;
        SelectCell(index);
        OnSelectCellAction?.Invoke(id);
    }

    public override float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        CellWidth;

    public override HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(Cell!);
        cell.Index = column;
        cell.OnCellEvent = OnCellClick;
        cell.RefreshData(
            DataList.ElementAtOrDefault(column),
            CurrentStaffType,
            column == SelectIndex
        );
        return cell;
    }

    protected override void Mark(HorizontalTabelViewCell cell, bool isSelected) =>
        ((UICommPostListCell)cell).SetSelect(isSelected);
}
