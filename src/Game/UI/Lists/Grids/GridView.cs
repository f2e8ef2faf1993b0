using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A grid of any length that scrolls downward; its cells are made anew for each row that comes into view.</summary>
public sealed class GridView : Component, INeedsRect
{
    private IGridViewDataSource? dataSource;
    private bool isRequiresReload;
    private GridRows<GridHorizontalCell, GridViewCell>? rows;

    /// <summary>Comes with a row, and whether it came into view or left it.</summary>
    public sealed class CellVisibilityChangeEvent : Signal<int, bool>;

    public CellVisibilityChangeEvent OnCellVisblityChanged { get; } = new();

    public bool IsEmpty { get; private set; } = true;

    /// <summary>A new source is read in the next frame, or at once by <see cref="ReloadData"/>.</summary>
    [Derived]
    public IGridViewDataSource? DataSource
    {
        get => dataSource;
        set
        {
            dataSource = value;
            isRequiresReload = value != null;
        }
    }

    public float scrollableHeight => Rows.List.Reach;

    /// <summary>How much of the content has gone past the upper edge.</summary>
    [Derived]
    public float ScrollY
    {
        get => Rows.List.Passed;
        set
        {
            if (!IsEmpty)
                Rows.List.ScrollTo(Math.Min(value, GetScrollYForRow(Rows.List.Count - 1, true)));
        }
    }

    private GridRows<GridHorizontalCell, GridViewCell> Rows =>
        rows ??= new GridRows<GridHorizontalCell, GridViewCell>(Object)
        {
            CountItems = () => dataSource!.GetTheNumberOfGridView(this),
            CountColumns = () => dataSource!.GetTheNumberOfColumn(this),
            HeightOf = row => dataSource!.GetHigthForInGridView(this, row),
            CellFor = item => dataSource!.GetCellForInGridView(this, item),
            GapOf = row => dataSource!.GetCellSpacing(this, row),
            Shown = OnCellVisblityChanged.Raise,
        };

    /// <summary>How far to scroll until a row's upper edge, or its lower one, meets the view's upper edge.</summary>
    public float GetScrollYForRow(int row, bool above) => Rows.List.EdgeOf(row, above);

    public void ReloadData()
    {
        IsEmpty = !Rows.Reload();
        isRequiresReload &= IsEmpty;
    }

    /// <summary>The cell of an item; null when it is out of view.</summary>
    public GridViewCell? GetCellAtColumin(int column) => Rows.CellAt(column);

    protected override void OnFrame()
    {
        if (isRequiresReload)
            ReloadData();
    }

    protected override void OnLateFrame() => Rows.List.Settle();
}
