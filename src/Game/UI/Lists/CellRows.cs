using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the lists whose rows hold several cells each; rows are made from the model "RowBlueprint".</summary>
public abstract class CellRows : Component, INeedsRect
{
    private const string Model = "RowBlueprint";

    /// <summary>The lengths of rows that differ from their model's.</summary>
    private readonly Dictionary<int, float> lengths = [];

    private int mItemCountPerRow = 1;
    private int mItemTotalCount;
    private float usualLength;
    private LoopList<ListRow>? list;

    public LoopList<ListRow> List => list ?? Use(Growth.Down);

    private SceneObject RowModel =>
        List.Content.Object.Find(Model)
        ?? throw new InvalidOperationException($"{this} has no model {Model}");

    /// <summary>Brings the row of an item, counted from 0, to the start of the view.</summary>
    public void TurnToIndex(int index) =>
        List.ScrollTo(List.EdgeOf(index / mItemCountPerRow, true));

    /// <summary>The cell of an item, after turning to it; null when there is no such item.</summary>
    public SceneObject? GetTargetListItemGo(int index)
    {
        if ((uint)index >= (uint)mItemTotalCount)
            return null;
        TurnToIndex(index);
        return List.ObjectAt(index / mItemCountPerRow)
            ?.Children.ElementAtOrDefault(index % mItemCountPerRow);
    }

    /// <summary>Gives the row of an item, counted from 0, a length of its own.</summary>
    internal void SetLength(int index, float length)
    {
        var row = index / mItemCountPerRow;
        if (lengths.GetValueOrDefault(row, usualLength) == length)
            return;
        lengths[row] = length;
        List.NoteSize(row);
    }

    /// <summary>Shows this many items; whether the rows can be dragged is up to the caller.</summary>
    protected void Begin(
        int dataCount,
        int itemsPerRow,
        bool canDrag,
        Growth direction = Growth.Down
    )
    {
        if (list == null)
            Use(direction);
        mItemCountPerRow = itemsPerRow;
        List.Area.Enabled = canDrag;
        lengths.Clear();
        SetCount(dataCount, true);
    }

    protected void SetCount(int count, bool resetPos)
    {
        mItemTotalCount = count;
        var size = RowModel.Rect!.Size;
        usualLength = List.IsVertical ? size.Y : size.X;
        List.Reload((count + mItemCountPerRow - 1) / mItemCountPerRow, resetPos);
    }

    /// <summary>Fills a cell with an item, counted from 0, or empties it.</summary>
    protected abstract void Fill(SceneObject cell, int index, bool isThere);

    protected override void OnLateFrame() => list?.Settle();

    private LoopList<ListRow> Use(Growth direction) =>
        list = new LoopList<ListRow>(Object, direction)
        {
            SizeOf = row => lengths.GetValueOrDefault(row, usualLength),
            CellFor = FillRow,
            KindOf = _ => Model,
        };

    private ListRow FillRow(int index)
    {
        var row = List.Take(Model) ?? MakeRow();
        for (var i = 0; i < mItemCountPerRow; i++)
        {
            var item = index * mItemCountPerRow + i;
            Fill(row.Object.Child(i), item, item < mItemTotalCount);
        }
        return row;
    }

    private ListRow MakeRow()
    {
        var made = RowModel.Clone(List.Content.Object);
        made.Name = "Row";
        made.SetActive(true);
        for (var i = 1; i < mItemCountPerRow; i++)
            made.Child(0).Clone(made);
        return made.Add<ListRow>();
    }
}

/// <summary>A row of cells.</summary>
public sealed class ListRow : Component, INeedsRect;
