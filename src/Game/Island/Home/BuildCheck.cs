using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data;

namespace Saltmere.Game.Island;

/// <summary>
/// Says whether a port may be laid out so: each building on cells for its kind, all of them on one island, none on
/// another; the islands on the map, side by side and all joined.
/// </summary>
public sealed partial class BuildCheck : Singleton<BuildCheck>
{
    /// <summary>Which buildings stand on each cell; kept between checks, as drags run one for each event.</summary>
    private readonly HashSet<int> taken = [];

    private BuildCheck() { }

    public bool Check(List<BuildObject> buildList, List<IslandObject> islandList) =>
        CheckBuild(buildList, islandList, false) && CheckIsland(islandList);

    public bool CheckBuild(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        bool checkPath
    )
    {
        taken.Clear();
        foreach (var build in buildList)
            if (build.Cell != -1 && !MayStand(build, islandList, taken))
                return false;
        return true;
    }

    public bool CheckIsland(List<IslandObject> islandList)
    {
        for (var i = 0; i < islandList.Count; i++)
        {
            var island = islandList[i];
            if (
                island.GetSize() is not (> 0 and var size)
                || !BuildPositionUtil.IsPosValidInMap(island.Cell, 0, size, size)
            )
                return false;
            for (var j = 0; j < i; j++)
                if (Shared(island, islandList[j]) is { X: > 0, Y: > 0 })
                    return false;
        }
        return CheckIslandConnected(islandList);
    }

    /// <summary>Whether one can go from each island to each other.</summary>
    public bool CheckIslandConnected(List<IslandObject> islandList) =>
        islandList.Count == 0
        || GetConnectedIdList(GetIslandConnectedData(islandList)).Count == islandList.Count;

    /// <summary>The neighbours of each island, by their ids.</summary>
    public OrderedDictionary<int, List<int>> GetIslandConnectedData(List<IslandObject> islandList)
    {
        var neighbours = new OrderedDictionary<int, List<int>>();
        foreach (var island in islandList)
            neighbours[island.IslandId] =
            [
                .. islandList
                    .Where(other =>
                        other.IslandId != island.IslandId && Touch(Shared(island, other))
                    )
                    .Select(other => other.IslandId),
            ];
        return neighbours;
    }

    /// <summary>The islands that can be reached from the first one, with that one.</summary>
    public HashSet<int> GetConnectedIdList(OrderedDictionary<int, List<int>> dictConnectData)
    {
        var reached = new HashSet<int>();
        var next = new Queue<int>(dictConnectData.Keys.Take(1));
        while (next.TryDequeue(out var island))
            if (reached.Add(island))
                foreach (var neighbour in dictConnectData[island])
                    next.Enqueue(neighbour);
        return reached;
    }

    public bool IsIslandConnected(int pos1, int size1, int pos2, int size2) =>
        Touch(Shared(pos1, size1, pos2, size2));

    public bool CheckBuildInPath(List<int> buildCells, HashSet<int> path) =>
        path.Overlaps(buildCells);

    /// <summary>Whether a building's cells are right for it and free; they are taken then.</summary>
    private static bool MayStand(BuildObject build, List<IslandObject> islands, HashSet<int> taken)
    {
        var (width, height) = BuildObject.Size(build.BuildType);
        if (
            width == 0
            || !BuildPositionUtil.IsPosValidInMap(build.Cell, build.RotateType, width, height)
        )
            return false;
        var use = IslandLayout.UseOf(build.BuildType);
        IslandObject? below = null;
        foreach (var cell in build.GetAllCell())
        {
            if (IslandFor(use, cell, islands) is not { } island || (below ??= island) != island)
                return false;
            if (!taken.Add(cell))
                return false;
        }
        return true;
    }

    /// <summary>The island that offers a cell for a use. Water is none where another island has land or berths.</summary>
    private static IslandObject? IslandFor(CellUse use, int cell, List<IslandObject> islands)
    {
        IslandObject? found = null;
        foreach (var island in islands)
        {
            var own = UseOnIsland(island, cell);
            if (own == use)
                found = island;
            else if (own != null && own != CellUse.Water && use == CellUse.Water)
                return null;
        }
        return found;
    }

    /// <summary>Null outside the island's square.</summary>
    private static CellUse? UseOnIsland(IslandObject island, int cell)
    {
        if (IslandLayout.Of(island.IslandType) is not { } layout)
            return null;
        var way =
            BuildPositionUtil.CellToCoordinate(cell, Const.MAP_WIDTH)
            - BuildPositionUtil.CellToCoordinate(island.Cell, Const.MAP_WIDTH);
        if (way.X < 0 || way.Y < 0 || way.X >= layout.Size || way.Y >= layout.Size)
            return null;
        var placed = BuildPositionUtil.CoordinateToCell(way, layout.Size);
        return layout[
            BuildPositionUtil.GetRotatedPos(placed, (4 - island.RotateType) % 4, layout.Size)
        ];
    }

    private static Vector2 Shared(IslandObject one, IslandObject other) =>
        Shared(one.Cell, one.GetSize(), other.Cell, other.GetSize());

    /// <summary>How many columns and rows two squares have in common: 0 when they lie side by side, less when apart.</summary>
    private static Vector2 Shared(int pos1, int size1, int pos2, int size2)
    {
        var first = BuildPositionUtil.CellToCoordinate(pos1, Const.MAP_WIDTH);
        var second = BuildPositionUtil.CellToCoordinate(pos2, Const.MAP_WIDTH);
        return Vector2.Min(first + new Vector2(size1), second + new Vector2(size2))
            - Vector2.Max(first, second);
    }

    /// <summary>Corners alone don't join.</summary>
    private static bool Touch(Vector2 shared) =>
        shared is { X: >= 0, Y: >= 0 } && shared != Vector2.Zero;
}
