using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Game.Island;

namespace Saltmere.Game.HomePort;

/// <summary>Finds water for another island beside those that are there.</summary>
public static class IslandSites
{
    /// <summary>Adds the island at the first place where it may lie; none when there is no such place.</summary>
    public static IslandObject? Place(BuildLoader loader, int islandType, int rotate)
    {
        var size = SizeOf(islandType);
        foreach (var neighbour in loader.GetIslandList().ToList())
        foreach (var cell in Around(neighbour, size))
        {
            if (!IsInBorders(cell))
                continue;
            var island = loader.AddIsland(0, islandType, cell, rotate, 0);
            if (BuildCheck.Instance.CheckIsland(loader.GetIslandList()))
                return island;
            loader.GetIslandList().Remove(island);
            island.IslandSceneObject.Destroy();
        }
        return null;
    }

    private static int SizeOf(int islandType) =>
        ConfigIslandService.Instance.GetIslandInfo(islandType)?.Size ?? 0;

    private static int[] Around(IslandObject neighbour, int size)
    {
        var (cell, own, row) = (neighbour.Cell, SizeOf(neighbour.IslandType), Const.MAP_WIDTH);
        return [cell + own, cell - row * size, cell - size, cell + row * own];
    }

    private static bool IsInBorders(int cell)
    {
        if (cell < 1)
            return false;
        Vector2 place = BuildPositionUtil.CellToPosition(cell, 1, 1, 0);
        return place.X >= Const.Map_Border_Left
            && place.X <= Const.Map_Border_Right
            && place.Y >= Const.Map_Border_Botton
            && place.Y <= Const.Map_Border_UP;
    }
}
