/*
 * Works on the square that starts at an island's first cell and grows towards higher X and Y,
 * going through map coordinates because neighbours in a square need not have neighbouring cell
 * numbers.
 */
namespace Saltmere.Game.Island;

/// <summary>The map's cells of an island's square.</summary>
public static class IslandUtil
{
    public static List<int> GetIslandAllCell(int cell, int islandSize, int mapSize)
    {
        var first = BuildPositionUtil.CellToCoordinate(cell, mapSize);
        var cells = new List<int>(islandSize * islandSize);
        for (var i = 0; i < islandSize; i++)
        for (var j = 0; j < islandSize; j++)
            cells.Add(
                BuildPositionUtil.CoordinateToCell((int)first.X + i, (int)first.Y + j, mapSize)
            );
        return cells;
    }

    public static bool IsCellInIsland(int cell, int islandCell, int islandSize, int mapSize)
    {
        var way =
            BuildPositionUtil.CellToCoordinate(cell, mapSize)
            - BuildPositionUtil.CellToCoordinate(islandCell, mapSize);
        // The far edges are excluded: with a size of 3, offsets 0 to 2 are inside and 3 is not.
        return way.X >= 0 && way.Y >= 0 && way.X < islandSize && way.Y < islandSize;
    }
}
