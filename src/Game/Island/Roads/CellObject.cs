namespace Saltmere.Game.Island;

/// <summary>A cell of the grid in which roads are looked for, with what the search has found out about it.</summary>
public sealed class CellObject(int x, int y, int mapSize)
{
    /// <summary>One of <see cref="CellType"/>.</summary>
    public int cellType = CellType.Block;

    /// <summary>The cell's number, counted from 1 in rows.</summary>
    public readonly int cell = x + y * mapSize + 1;

    /// <summary>Steps from the start, at least as many to the goal, and both together.</summary>
    public int G;
    public int H;
    public int F;

    /// <summary>The cell that it was reached from; none for the start.</summary>
    public CellObject? parent_cell;

    public int X => x;

    public int Y => y;

    public int GetCellIndex() => cell;

    public void ChangeType(int type) => cellType = type;

    public void Reset()
    {
        F = G = H = 0;
        parent_cell = null;
    }

    public void SetNewParent(CellObject parent)
    {
        parent_cell = parent;
        G = parent.G + 1;
        F = H + G;
    }

    /// <summary>The shortest road from another cell back to this one, or null; the grid must have been reset.</summary>
    public List<CellObject>? CalculateDisatance(
        CellObject desCell,
        CellObject[,] allCell,
        int mapSize
    ) => AStartPath.GetAstarPath(this, desCell, allCell, mapSize);

    public static class CellType
    {
        /// <summary>A road may pass.</summary>
        public const int Valid = 0;

        /// <summary>A door; a road may pass.</summary>
        public const int Build = 1;

        public const int Block = 2;
    }
}
