using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A vertical list of any length; it has cells only for the rows in view.</summary>
public sealed class TableView : Component, INeedsRect
{
    private ITableViewDataSource? m_dataSource;
    private bool m_requiresReload;
    private LoopList<TableViewCell>? m_list;

    /// <summary>Comes with a row, and whether it got its cell or lost it.</summary>
    public sealed class CellVisibilityChangeEvent : Signal<int, bool>;

    /// <summary>Has the cells slide in before the next frame is drawn, or as soon as there is a source for it.</summary>
    [Derived]
    public bool IsPlayEnterAnimation { get; set; }

    [Derived]
    public bool IsPlayExitAnimation { get; set; }

    public CellVisibilityChangeEvent onCellVisibilityChanged { get; } = new();

    public bool isEmpty { get; private set; } = true;

    /// <summary>A new source is read in the next frame, or at once by <see cref="ReloadData"/>.</summary>
    [Derived]
    public ITableViewDataSource? dataSource
    {
        get => m_dataSource;
        set
        {
            m_dataSource = value;
            m_requiresReload = value != null;
        }
    }

    [Derived]
    public ITableViewCellSource? cellSource { get; set; }

    [Derived]
    public ITabelViewAnimation? TableViewAnimation { get; set; }

    [Derived]
    public ITabelViewValueChange? TableViewValueChangeSource { get; set; }

    public RowRange visibleRowRange => new(List.First, List.End - List.First);

    public float scrollableHeight => List.Reach;

    /// <summary>How much of the content has gone past the upper edge.</summary>
    [Derived]
    public float scrollY
    {
        get => List.Passed;
        set
        {
            if (!isEmpty)
                List.ScrollTo(Math.Min(value, GetScrollYForRow(List.Count - 1, true)));
        }
    }

    /// <summary>The heights of all rows; those after the first count the gap above them too.</summary>
    public float[] RowHeights => List.Steps;

    public LoopList<TableViewCell> List =>
        m_list ??= new LoopList<TableViewCell>(Object, Growth.Down)
        {
            SizeOf = row => m_dataSource!.GetHeightForRowInTableView(this, row),
            CellFor = row => m_dataSource!.GetCellForRowInTableView(this, row),
            KindOf = cell => cell.reuseIdentifier,
            Shown = (_, row, isShown) => onCellVisibilityChanged.Raise(row, isShown),
            Scrolled = share => TableViewValueChangeSource?.OnTableViewValueChange(share),
        };

    /// <summary>A cell like a model: one that no row needs at present, or a copy.</summary>
    public T CellLike<T>(T model)
        where T : TableViewCell => (T)List.TakeOrCopy(model);

    /// <summary>A cell that no row needs at present.</summary>
    public TableViewCell? GetReusableCell(string reuseIdentifier) => List.Take(reuseIdentifier);

    /// <summary>Fills the list anew, where it is scrolled to.</summary>
    public void ReloadData()
    {
        List.Reload(Count());
        m_requiresReload &= isEmpty;
    }

    /// <summary>Reads the number of rows and their heights; cells that stay in view are kept as they are.</summary>
    public void RefreshTable() => List.Refresh(Count());

    public TableViewCell? GetCellAtRow(int row) => List.Cells.GetValueOrDefault(row);

    public void NotifyCellDimensionsChanged(int row) => List.NoteSize(row);

    /// <summary>How far to scroll until a row's upper edge, or its lower one, meets the view's upper edge.</summary>
    public float GetScrollYForRow(int row, bool above) => List.EdgeOf(row, above);

    /// <summary>
    /// Takes a row's cell out; the cells below it show the row before theirs from now on. Remove the row from the
    /// data after this, and call <see cref="RefreshTable"/> once its cell is no longer needed.
    /// </summary>
    /// <param name="index">The row that leaves.</param>
    /// <param name="isNeedAddCell">Whether there are rows below those in view.</param>
    public void MoveCell(int index, bool isNeedAddCell) =>
        List.TakeOut(index, isNeedAddCell, (cell, row) => cellSource!.RefreshTableView(cell, row));

    /// <summary>
    /// All of that in one: a row leaves while the others close up. Its cell stays where it is, so that it can play a
    /// clip; give it to <see cref="SetCellReuse"/> then.
    /// </summary>
    public TableViewCell? Leave(int row, Action removeFromData, CellSlide slide) =>
        List.Leave(
            row,
            (cell, to) => cellSource!.RefreshTableView(cell, to),
            () =>
            {
                removeFromData();
                return Count();
            },
            slide
        );

    /// <summary>Keeps a cell for other rows.</summary>
    public void SetCellReuse(TableViewCell cell) => List.Store(cell);

    /// <summary>The cells in view, by row.</summary>
    public Dictionary<int, TableViewCell> GetVisiableCells() => List.Cells;

    protected override void OnFrame()
    {
        if (m_requiresReload)
            ReloadData();
    }

    protected override void OnLateFrame()
    {
        List.Settle();
        if (IsPlayEnterAnimation && TableViewAnimation != null)
        {
            IsPlayEnterAnimation = false;
            TableViewAnimation.TabelViewEnter(this);
        }
        if (IsPlayExitAnimation && TableViewAnimation != null)
        {
            IsPlayExitAnimation = false;
            TableViewAnimation.TableViewExit(this);
        }
    }

    private int Count()
    {
        var rows = m_dataSource!.GetNumberOfRowsForTableView(this);
        isEmpty = rows == 0;
        return rows;
    }
}
