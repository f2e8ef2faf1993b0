using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// The captains or the sailors who serve on no ship, the strongest first. One of them is chosen. For the other kind a second
/// strip comes while the first one goes.
/// </summary>
public sealed class UICommandPostTable : Component, INeedsRect, IHorizontalTabelViewDataSource
{
    private const float CellWidth = 172;

    /// <summary>Empty places fill the strip up to so many.</summary>
    private const int MinCellNum = 6;

    private const int Nobody = -1;

    public HorizontalTabelView? CurrentTable;
    public HorizontalTabelView? NextTable;

    /// <summary>The model of a cell.</summary>
    public UICommPostListCell? Cell;

    private readonly List<EmployeeData> DataList = [];
    private StripPair? strips;
    private Action<int>? OnSelectCellAction;

    /// <summary>See <see cref="StaffType"/>.</summary>
    public int CurrentStaffType { get; private set; }

    /// <summary>The column of the chosen one; -1 for none.</summary>
    public int SelectIndex { get; private set; } = Nobody;

    private int Selected => DataList.ElementAtOrDefault(SelectIndex)?.ID ?? 0;

    public static int Sort(EmployeeData a, EmployeeData b) =>
        (b.FightCapacity, a.ID).CompareTo((a.FightCapacity, b.ID));

    /// <summary>The action gets the id of whoever is chosen, and 0 when nobody is there.</summary>
    public void SetSelectCellAction(Action<int> action) => OnSelectCellAction = action;

    public void ChangeType(int iStaffType)
    {
        UnSelectCell();
        strips!.Turn();
        (CurrentTable, NextTable) = (strips.Current, strips.Next);
        RefreshData(iStaffType);
    }

    /// <summary>Fills the strip anew; the chosen one stays so while he is there.</summary>
    public void RefreshData(int iStaffType)
    {
        var chosen = Selected;
        CurrentStaffType = iStaffType;
        if (iStaffType == StaffType.Captain)
            DataPool.Instance.captainDataMgr.GetCaptainData(DataList);
        else
            DataPool.Instance.sailorDataMgr.GetSailorData(DataList);
        DataList.Sort(Sort);
        SelectIndex =
            DataList.Count == 0
                ? Nobody
                : Math.Max(DataList.FindIndex(each => each.ID == chosen), 0);
        CurrentTable!.ReloadData();
        OnSelectCellAction?.Invoke(Selected);
    }

    public void SelectCell(int index)
    {
        UnSelectCell();
        SelectIndex = index;
        CellAt(index)?.SetSelect(true);
    }

    public void UnSelectCell()
    {
        CellAt(SelectIndex)?.SetSelect(false);
        SelectIndex = Nobody;
    }

    public void OnCellClick(int index, int id)
    {
        if (index == SelectIndex)
            return;
        SelectCell(index);
        OnSelectCellAction?.Invoke(id);
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        Math.Max(DataList.Count, MinCellNum);

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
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

    protected override void OnCreated()
    {
        strips = new StripPair(
            CurrentTable!,
            NextTable!,
            new CellSlide(new Vector3(3 * CellWidth, 0, 0), 0.2f, Clip: "UICommPostListCellFadeIn"),
            new CellSlide(new Vector3(0, -100, 0), 0.4f, Clip: "UICommPostListCellFadeOut")
        );
        CurrentTable!.DataSource = NextTable!.DataSource = this;
    }

    private UICommPostListCell? CellAt(int column) =>
        CurrentTable!.GetCellColumn(column) as UICommPostListCell;
}
