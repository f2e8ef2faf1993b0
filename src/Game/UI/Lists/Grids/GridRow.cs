using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A row of a grid with the cells of its items.</summary>
public abstract class GridRow<TCell> : Component, INeedsRect
    where TCell : Component
{
    private readonly Dictionary<int, TCell> dicGridViewCell = [];
    private int cellNumber;

    /// <summary>The row's first item; setting it forgets the cells.</summary>
    [Derived]
    public int CellNumber
    {
        get => cellNumber;
        set
        {
            cellNumber = value;
            dicGridViewCell.Clear();
        }
    }

    public void SetCelllAtColumn(int columnIndex, TCell iterCell)
    {
        dicGridViewCell[columnIndex] = iterCell;
        iterCell.Object.SetParent(Object, false);
    }

    /// <summary>The cell of an item, counted through the whole grid.</summary>
    public TCell? GetCellAtColumn(int column) => dicGridViewCell.GetValueOrDefault(column);
}

/// <inheritdoc/>
public sealed class GridHorizontalCell : GridRow<GridViewCell>;

/// <inheritdoc/>
public sealed class GridHorizontalCellEx : GridRow<GridViewCellEx>
{
    public string ReuseIdentifier { get; set; } = nameof(GridHorizontalCellEx);

    public string GetReuseIdentifier() => ReuseIdentifier;
}
