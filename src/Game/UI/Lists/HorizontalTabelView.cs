using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A strip of any length that scrolls sideways; it has cells only for the columns in view.</summary>
public sealed class HorizontalTabelView : Component, INeedsRect
{
    private IHorizontalTabelViewDataSource? dataSource;
    private LoopList<HorizontalTabelViewCell>? list;

    /// <summary>Comes with a column, and whether it got its cell or lost it.</summary>
    public sealed class CellVisibilityChangeEvent : Signal<int, bool>;

    /// <summary>Has the cells slide in before the next frame is drawn.</summary>
    [Derived]
    public bool IsPlayEnterAnimation { get; set; }

    [Derived]
    public bool IsPlayExitAnimation { get; set; }

    public CellVisibilityChangeEvent OnCellVisblityChanged { get; } = new();

    public bool IsEmpty { get; private set; } = true;

    [Derived]
    public bool isRequiresReload { get; set; }

    /// <summary>A new source is read in the next frame, or at once by <see cref="ReloadData"/>.</summary>
    [Derived]
    public IHorizontalTabelViewDataSource? DataSource
    {
        get => dataSource;
        set
        {
            dataSource = value;
            isRequiresReload = true;
        }
    }

    [Derived]
    public IHorizontalTabelViewCellSource? CellSource { get; set; }

    [Derived]
    public IHorizontalTabelViewAnimation? TableViewAnimation { get; set; }

    [Derived]
    public IHorizontalTabelViewValueChange? TableViewValueChange { get; set; }

    public ScrollArea scrollRect => List.Area;

    /// <summary>The widths of all columns; those after the first count the gap before them too.</summary>
    public float[] ColumnWidths => List.Steps;

    public RowRange VisibleColumnRange => new(List.First, List.End - List.First);

    public float scrollableWidth => List.Reach;

    public float Spacing => List.Gap;

    /// <summary>How much of the content has gone past the left edge.</summary>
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

    public LoopList<HorizontalTabelViewCell> List =>
        list ??= new LoopList<HorizontalTabelViewCell>(Object, Growth.Right)
        {
            SizeOf = column => dataSource!.GetWidthForRowInTableView(this, column),
            CellFor = column => dataSource!.GetCellForColumnInTableView(this, column),
            KindOf = cell => cell.reuseIdentifier,
            Shown = (_, column, isShown) => OnCellVisblityChanged.Raise(column, isShown),
            Scrolled = share => TableViewValueChange?.OnTableViewValueChange(share),
        };

    /// <summary>The cells in view, by column.</summary>
    public Dictionary<int, HorizontalTabelViewCell> GetVisiableCells() => List.Cells;

    public HorizontalTabelViewCell? GetCellColumn(int column) =>
        List.Cells.GetValueOrDefault(column);

    /// <summary>A cell like a model: one that no column needs at present, or a copy.</summary>
    public T CellLike<T>(T model)
        where T : HorizontalTabelViewCell => (T)List.TakeOrCopy(model);

    /// <summary>A cell that no column needs at present.</summary>
    public HorizontalTabelViewCell? GetReusableCell(string reuseIdentifier) =>
        List.Take(reuseIdentifier);

    /// <summary>
    /// All of that in one: a column leaves while the others close up. Its cell stays where it is, so that it can play a
    /// clip; give it to <see cref="SetCellReuse"/> then.
    /// </summary>
    public HorizontalTabelViewCell? Leave(int column, Action removeFromData, CellSlide slide) =>
        List.Leave(
            column,
            (cell, to) => CellSource!.RefreshTableViewCell(cell, to + 1),
            () =>
            {
                removeFromData();
                return Count();
            },
            slide
        );

    /// <summary>Keeps a cell for other columns.</summary>
    public void SetCellReuse(HorizontalTabelViewCell cell) => List.Store(cell);

    /// <summary>How far to scroll until a column's left edge, or its right one, meets the view's left edge.</summary>
    public float GetScrollXForColumn(int column, bool above) => List.EdgeOf(column, above);

    public int MinIndex() => VisibleColumnRange.First;

    public int MaxIndex() => VisibleColumnRange.Last();

    /// <summary>Fills the strip anew, from its start unless told to stay.</summary>
    public void ReloadData(bool ScrollXStill = false)
    {
        if (dataSource == null)
            return;
        List.Reload(Count(), !ScrollXStill);
        isRequiresReload &= IsEmpty;
    }

    public void ReloadDataWithoutScroll() => ReloadData(true);

    /// <summary>Reads the number of columns and their widths; cells that stay in view are kept as they are.</summary>
    public void RefreshTable() => List.Refresh(Count());

    public void NotifyCellDimensionsChanged(int column) => List.NoteSize(column);

    /// <summary>
    /// Takes a column's cell out; the cells behind it show the column before theirs from now on. Remove the column
    /// from the data after this, and call <see cref="RefreshTable"/> once its cell is no longer needed.
    /// </summary>
    /// <param name="index">The column that leaves.</param>
    /// <param name="isNeedAddCell">Whether there are columns behind those in view.</param>
    public void MoveCell(int index, bool isNeedAddCell) =>
        // The data still hold the entry that leaves, so a cell's own entry is one further on.
        List.TakeOut(
            index,
            isNeedAddCell,
            (cell, column) => CellSource!.RefreshTableViewCell(cell, column + 1)
        );

    public void AnimationExit() => TableViewAnimation?.HorizontalTabelViewExit(this);

    protected override void OnFrame()
    {
        if (isRequiresReload)
            ReloadData();
    }

    protected override void OnLateFrame()
    {
        List.Settle();
        if (IsPlayEnterAnimation)
        {
            IsPlayEnterAnimation = false;
            TableViewAnimation?.HorizontalTabelViewEnter(this);
        }
        if (IsPlayExitAnimation)
        {
            IsPlayExitAnimation = false;
            TableViewAnimation?.HorizontalTabelViewExit(this);
        }
    }

    private int Count()
    {
        var columns = dataSource!.GetNumberOfRowsForTableView(this);
        IsEmpty = columns == 0;
        return columns;
    }
}
