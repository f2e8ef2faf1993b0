using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the lists whose rows hold several cells each; rows are made from the model "RowBlueprint".</summary>
public abstract class CellRows : Component
{
    private int mItemCountPerRow = 1;
    private int mItemTotalCount;

    protected LoopList List => Object.Get<LoopList>()!;

    /// <summary>Shows this many items; whether the rows can be dragged is up to the caller.</summary>
    protected void Begin(int dataCount, int itemsPerRow, bool canDrag)
    {
        mItemTotalCount = dataCount;
        mItemCountPerRow = itemsPerRow;
        List.Area.Enabled = canDrag;
        List.Begin(RowsFor(dataCount), MakeRow);
    }

    protected void SetCount(int count, bool resetPos)
    {
        mItemTotalCount = count;
        List.SetRowCount(RowsFor(count), resetPos);
    }

    /// <summary>Fills a cell with an item, counted from 0, or empties it.</summary>
    protected abstract void Fill(SceneObject cell, int index, bool isThere);

    private int RowsFor(int items) => (items + mItemCountPerRow - 1) / mItemCountPerRow;

    private LoopRow MakeRow(LoopList list, int index)
    {
        var row = list.NewRow("RowBlueprint");
        if (!row.IsSetUp)
        {
            row.IsSetUp = true;
            for (var i = 1; i < mItemCountPerRow; i++)
            {
                var cell = row.Object.Child(0).Clone(row.Object);
                cell.LocalPosition = Vector3.Zero;
                cell.LocalScale = Vector3.One;
            }
        }
        for (var i = 0; i < mItemCountPerRow; i++)
        {
            var item = index * mItemCountPerRow + i;
            Fill(row.Object.Child(i), item, item < mItemTotalCount);
        }
        return row;
    }
}
