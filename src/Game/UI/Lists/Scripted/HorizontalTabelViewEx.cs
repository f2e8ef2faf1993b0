/*
 * Runs a sideways strip of reusable cells from a Lua table: LoopList asks for widths and cells
 * through ListCallbacks and reports visibility and scrolling the same way. InitCB supplies the
 * table, and a reload, by call or by flag, then reads the number of columns. Frames carry out a
 * flagged reload first; the late frame settles the list and afterwards starts the flagged
 * animations. Without a table the strip counts no columns and stays empty.
 */
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>
/// A <see cref="HorizontalTabelView"/> for windows of the scripts: the functions of a table are its source and its
/// listeners.
/// </summary>
public sealed class HorizontalTabelViewEx : Component, INeedsRect
{
    private ListCallbacks? calls;
    private LoopList<HorizontalTabelViewCellEx>? list;

    [Derived]
    public bool IsPlayEnterAnimation { get; set; }

    [Derived]
    public bool IsPlayExitAnimation { get; set; }

    [Derived]
    public bool IsEmpty { get; set; } = true;

    [Derived]
    public bool isRequiresReload { get; set; }

    /// <summary>Has the cells looked over before the next frame is drawn.</summary>
    [Derived]
    public bool isRequiresRefresh
    {
        get => List.IsStale;
        // Setting false does nothing; a mark once made can't be taken back here.
        set
        {
            if (value)
                List.NoteStale();
        }
    }

    public ScrollArea scrollRect => List.Area;

    public float[] ColumnWidths => List.Steps;

    /// <summary>
    /// End is exclusive: First 3 and End 7 give a count of 4, with column 6 as the last.
    /// </summary>
    public RowRange VisibleColumnRange => new(List.First, List.End - List.First);

    public float scrollableWidth => List.Reach;

    public float Spacing => List.Gap;

    [Derived]
    public float ScrollX
    {
        get => List.Passed;
        set
        {
            if (!IsEmpty)
                List.ScrollTo(Math.Min(value, GetScrollXForColumn(List.Count - 1, true)));
        }
    }

    [Derived]
    public float ScrollXWithoutRefresh
    {
        get => ScrollX;
        set => ScrollX = value;
    }

    /// <summary>
    /// Built on first use. The callbacks read the field at each call, so a table given later serves
    /// the same list.
    /// </summary>
    private LoopList<HorizontalTabelViewCellEx> List =>
        list ??= new LoopList<HorizontalTabelViewCellEx>(Object, Growth.Right)
        {
            SizeOf = column => calls?.AskNumber("GetWidthForRowInTableView", column) ?? 0,
            CellFor = column =>
                (HorizontalTabelViewCellEx?)calls?.Ask("GetCellForColumnInTableView", column),
            KindOf = cell => cell.ReuseIdentifier,
            Shown = (cell, column, isShown) =>
                calls?.Ask("OnCellVisibleChanged", cell, column, isShown),
            Scrolled = share => calls?.Ask("OnTableViewValueChange", share),
        };

    /// <summary>
    /// Raises no reload flag; after a change of table the caller has to ask for the reload.
    /// </summary>
    public void InitCB(LuaTable cbList) => calls = new ListCallbacks(cbList, this);

    public Dictionary<int, HorizontalTabelViewCellEx> GetVisiableCells() => List.Cells;

    public HorizontalTabelViewCellEx? GetCellColumn(int column) =>
        List.Cells.GetValueOrDefault(column);

    public HorizontalTabelViewCellEx? GetReusableCell(string reuseIdentifier) =>
        List.Take(reuseIdentifier);

    public void SetCellReuse(HorizontalTabelViewCellEx cell) => List.Store(cell);

    public float GetScrollXForColumn(int column, bool above) => List.EdgeOf(column, above);

    public int MinIndex() => VisibleColumnRange.First;

    /// <summary>
    /// Throws when no column is in view, as an empty range has no last entry.
    /// </summary>
    public int MaxIndex() => VisibleColumnRange.Last();

    public void ReloadData(bool ScrollXStill = false)
    {
        List.Reload(Count(), !ScrollXStill);
        // Count has just set IsEmpty. With 0 columns a raised flag stays up and the next frame
        // asks again; with 5 it drops. A flag that was down stays down.
        isRequiresReload &= IsEmpty;
    }

    public void ReloadDataWithoutScroll() => ReloadData(true);

    public void RefreshTable() => List.Refresh(Count());

    public void NotifyCellDimensionsChanged(int column) => List.NoteSize(column);

    /// <summary>
    /// The script's data must still hold the leaving entry during this call. When column 2 leaves,
    /// the cell from column 3 arrives here as 2, and 2 + 1 names its entry in the old data.
    /// </summary>
    public void MoveCell(int index, bool isNeedAddCell) =>
        List.TakeOut(
            index,
            isNeedAddCell,
            (cell, column) => calls?.Ask("RefreshTableViewCell", cell, column + 1)
        );

    public void AnimationExit() => calls?.Ask("HorizontalTabelViewExit");

    protected override void OnFrame()
    {
        if (isRequiresReload)
            ReloadData();
    }

    protected override void OnLateFrame()
    {
        // Settling comes first, so that the animations find the cells of this frame in place.
        List.Settle();
        if (IsPlayEnterAnimation)
        {
            // Lowered before the call, so that a script can raise it again from inside for the
            // next frame.
            IsPlayEnterAnimation = false;
            calls?.Ask("HorizontalTabelViewEnter");
        }
        if (IsPlayExitAnimation)
        {
            IsPlayExitAnimation = false;
            AnimationExit();
        }
    }

    private int Count()
    {
        var columns = calls?.AskNumber("GetNumberOfRowsForTableView") ?? 0;
        IsEmpty = columns == 0;
        return columns;
    }
}
