using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the lists whose rows hold several cells each; rows are made from the model "RowBlueprint".</summary>
public abstract class CellRows : Component, INeedsRect
{
    private const string Model = "RowBlueprint";

    private int mItemCountPerRow = 1;
    private int mItemTotalCount;
    private float rowHeight;
    private LoopList<ListRow>? list;

    public LoopList<ListRow> List =>
        list ??= new LoopList<ListRow>(Object, Growth.Down)
        {
            SizeOf = _ => rowHeight,
            CellFor = FillRow,
            KindOf = _ => Model,
        };

    private SceneObject RowModel =>
        List.Content.Object.Find(Model)
        ?? throw new InvalidOperationException($"{this} has no model {Model}");

    /// <summary>Shows this many items; whether the rows can be dragged is up to the caller.</summary>
    protected void Begin(int dataCount, int itemsPerRow, bool canDrag)
    {
        mItemCountPerRow = itemsPerRow;
        List.Area.Enabled = canDrag;
        SetCount(dataCount, true);
    }

    protected void SetCount(int count, bool resetPos)
    {
        mItemTotalCount = count;
        rowHeight = RowModel.Rect!.Height;
        List.Reload((count + mItemCountPerRow - 1) / mItemCountPerRow, resetPos);
    }

    /// <summary>Fills a cell with an item, counted from 0, or empties it.</summary>
    protected abstract void Fill(SceneObject cell, int index, bool isThere);

    protected override void OnLateFrame() => List.Settle();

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
