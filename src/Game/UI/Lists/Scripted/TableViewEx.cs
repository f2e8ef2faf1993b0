/*
 * Serves a scrolling vertical list whose row count, heights, cells and events come from functions
 * in a Lua table. InitCB has to come first: it wraps that table and creates the loop list that the
 * other members forward to. ReloadData and RefreshTable then ask the script for the row count and
 * pass it on, and the list calls back for sizes and cells. Each late frame settles the list before
 * any pending enter or exit call goes to the script.
 */
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>A <see cref="TableView"/> for windows of the scripts: the functions of a table are its source and its listeners.</summary>
public sealed class TableViewEx : Component, INeedsRect
{
    private ListCallbacks? calls;
    private LoopList<TableViewCellEx>? list;

    [Derived]
    public bool IsPlayEnterAnimation { get; set; }

    [Derived]
    public bool IsPlayExitAnimation { get; set; }

    /// <summary>
    /// Overwritten by each count of the rows; until the first one it blocks scrolling.
    /// </summary>
    [Derived]
    public bool isEmpty { get; set; } = true;

    public RowRange visibleRowRange => new(List.First, List.End - List.First);

    public float scrollableHeight => List.Reach;

    [Derived]
    public float scrollY
    {
        get => List.Passed;
        set
        {
            // Without rows the last index would be -1. Otherwise the value is capped at the last
            // row's upper edge: with 5 rows, that of row 4.
            if (!isEmpty)
                List.ScrollTo(Math.Min(value, GetScrollYForRow(List.Count - 1, true)));
        }
    }

    public float[] RowHeights => List.Steps;

    private ListCallbacks Calls =>
        calls ?? throw new InvalidOperationException($"{this} has no callbacks yet");

    private LoopList<TableViewCellEx> List =>
        list ?? throw new InvalidOperationException($"{this} has no callbacks yet");

    /// <summary>Makes the list ready; nothing works before.</summary>
    public void InitCB(LuaTable cbList)
    {
        calls = new ListCallbacks(cbList, this);
        OnAwake();
    }

    /// <summary>
    /// Creates the list only once. Its delegates look up Calls when they run, so a later InitCB
    /// swaps the table under the same list.
    /// </summary>
    public void OnAwake() =>
        list ??= new LoopList<TableViewCellEx>(Object, Growth.Down)
        {
            SizeOf = row => Calls.AskNumber("GetHeightForRowInTableView", row),
            CellFor = row => (TableViewCellEx?)Calls.Ask("GetCellForRowInTableView", row),
            KindOf = cell => cell.ReuseIdentifier,
            Shown = (cell, row, isShown) => Calls.Ask("OnCellVisibleChanged", cell, row, isShown),
            Scrolled = share => Calls.Ask("CB_OnTableViewValueChange", share),
        };

    public TableViewCellEx? GetReusableCell(string reuseIdentifier) => List.Take(reuseIdentifier);

    public void ReloadData() => List.Reload(Count());

    public void RefreshTable() => List.Refresh(Count());

    public TableViewCellEx? GetCellAtRow(int row) => List.Cells.GetValueOrDefault(row);

    public void NotifyCellDimensionsChanged(int row) => List.NoteSize(row);

    public float GetScrollYForRow(int row, bool above) => List.EdgeOf(row, above);

    public void MoveCell(int index, bool isNeedAddCell) =>
        List.TakeOut(index, isNeedAddCell, (cell, row) => Calls.Ask("RefreshTableView", cell, row));

    public void SetCellReuse(TableViewCellEx cell) => List.Store(cell);

    public Dictionary<int, TableViewCellEx> GetVisiableCells() => List.Cells;

    protected override void OnLateFrame()
    {
        if (list == null)
            return;
        list.Settle();
        if (IsPlayEnterAnimation)
        {
            // Cleared before the call, so that a script can set it again from inside.
            IsPlayEnterAnimation = false;
            Calls.Ask("TableViewEnter");
        }
        if (IsPlayExitAnimation)
        {
            IsPlayExitAnimation = false;
            Calls.Ask("TableViewExit");
        }
    }

    private int Count()
    {
        var rows = Calls.AskNumber("GetNumberOfRowsForTableView");
        isEmpty = rows == 0;
        return rows;
    }
}
