using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>The core of the grids: rows of equal cells, with objects only for the rows in view.</summary>
internal sealed class GridRows<TRow, TCell>
    where TRow : GridRow<TCell>, new()
    where TCell : Component
{
    private const string Kind = "HorizontalLayoutGroup";

    private int columns = 1;

    public GridRows(SceneObject at) =>
        List = new LoopList<TRow>(at, Growth.Down)
        {
            SizeOf = row => HeightOf!(row),
            CellFor = FillRow,
            KindOf = _ => Kind,
            Shown = (_, row, isShown) => Shown!(row, isShown),
        };

    public required Func<int> CountItems { get; init; }

    public required Func<int> CountColumns { get; init; }

    public required Func<int, float> HeightOf { get; init; }

    public required Func<int, TCell> CellFor { get; init; }

    /// <summary>The gap between the cells of a row, asked once when the row's object is made.</summary>
    public required Func<int, float> GapOf { get; init; }

    public required Action<int, bool> Shown { get; init; }

    public LoopList<TRow> List { get; }

    /// <summary>Answers whether there are any items.</summary>
    public bool Reload()
    {
        columns = CountColumns();
        var items = CountItems();
        List.Reload((items + columns - 1) / columns);
        return items > 0;
    }

    public TCell? CellAt(int item) =>
        List.Cells.GetValueOrDefault(item / columns)?.GetCellAtColumn(item);

    private TRow FillRow(int index)
    {
        var row = List.Take(Kind) ?? MakeRow(index);
        while (row.Object.ChildCount > 0)
            row.Object.Child(0).DestroyNow();
        row.CellNumber = index * columns;
        var items = CountItems();
        for (var item = row.CellNumber; item < row.CellNumber + columns; item++)
            if (item < items)
                row.SetCelllAtColumn(item, CellFor(item));
            else
                // Keeps the last row's cells as wide as all others.
                new SceneObject("Null", row.Object).Add<Rect>();
        return row;
    }

    private TRow MakeRow(int index)
    {
        var made = new SceneObject($"{Kind}_{index + 1}", List.Content.Object);
        var group = made.Add<Row>();
        (group.Expand, group.Gap) = (Axes.Both, GapOf(index));
        return made.Add<TRow>();
    }
}
