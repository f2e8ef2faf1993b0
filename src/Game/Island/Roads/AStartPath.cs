/*
 * An A* search over a square grid with four neighbours per cell and a cost of 1 per step. Its
 * state lives in the cells themselves (parent_cell, G, H and F), so the grid must be reset before
 * each search; a parent left from an earlier one would keep a cell out of the open list.
 */
namespace Saltmere.Game.Island;

/// <summary>Looks for the shortest road between two cells, the most promising cell first.</summary>
public static class AStartPath
{
    /// <summary>The road from the end back to the start, with both; null when there is none.</summary>
    public static List<CellObject>? GetAstarPath(
        CellObject startCell,
        CellObject endCell,
        CellObject[,] allCell,
        int mapSize
    )
    {
        var openList = new List<CellObject> { startCell };
        var closedList = new HashSet<CellObject>();
        CalF(startCell, endCell);
        while (openList.Count > 0)
        {
            var now = GetMinFCell(openList);
            openList.Remove(now);
            // Also keeps the start from being met again, since its missing parent would make it
            // look new.
            closedList.Add(now);
            foreach (var next in FilterCells(GetSuroundCell(now, mapSize, allCell), closedList))
            {
                // Whatever has a parent was met before and waits in the open list.
                if (next.parent_cell == null)
                {
                    // The parent must be set before CalF, which counts G from it.
                    next.parent_cell = now;
                    CalF(next, endCell);
                    openList.Add(next);
                }
                else if (now.G + 1 < next.G)
                    next.SetNewParent(now);
                // Stopping at first touch is still shortest: a neighbour of the goal has H 1, so
                // this road costs exactly that neighbour's F, the lowest in the open list.
                if (next == endCell)
                    return GetPath(endCell);
            }
        }
        return null;
    }

    public static void CalF(CellObject now, CellObject end)
    {
        // From (1,2) to (4,6) H is 3 + 4 = 7; with a parent at G 2, G is 3 and F is 10.
        now.H = Math.Abs(now.X - end.X) + Math.Abs(now.Y - end.Y);
        now.G = now.parent_cell == null ? 0 : now.parent_cell.G + 1;
        now.F = now.G + now.H;
    }

    /// <summary>Of equals the one that waits longest.</summary>
    private static CellObject GetMinFCell(List<CellObject> openList)
    {
        var best = openList[0];
        foreach (var cell in openList)
            if (cell.F < best.F)
                best = cell;
        return best;
    }

    private static IEnumerable<CellObject> GetSuroundCell(
        CellObject cell,
        int mapSize,
        CellObject[,] allCell
    )
    {
        if (cell.X > 0)
            yield return allCell[cell.X - 1, cell.Y];
        if (cell.X < mapSize - 1)
            yield return allCell[cell.X + 1, cell.Y];
        if (cell.Y > 0)
            yield return allCell[cell.X, cell.Y - 1];
        if (cell.Y < mapSize - 1)
            yield return allCell[cell.X, cell.Y + 1];
    }

    private static IEnumerable<CellObject> FilterCells(
        IEnumerable<CellObject> cells,
        HashSet<CellObject> closedList
    ) =>
        cells.Where(cell =>
            cell.cellType != CellObject.CellType.Block && !closedList.Contains(cell)
        );

    private static List<CellObject> GetPath(CellObject endCell)
    {
        var path = new List<CellObject>();
        // The start has no parent, which ends the walk; two adjacent cells give a path of 2.
        for (var cell = endCell; cell != null; cell = cell.parent_cell)
            path.Add(cell);
        return path;
    }
}
