using Saltmere.Core.Logging;

namespace Saltmere.Game.Island;

/// <summary>
/// Lays the roads of an island: the shortest ways that join all doors. Doors join one after another, the nearest first.
/// </summary>
public sealed class IslandPath
{
    private readonly int size;
    private readonly CellObject[,] cells;

    /// <summary>Cells of the shortest road between two doors.</summary>
    private readonly Dictionary<int, Dictionary<int, int>> arr_dist = [];

    private readonly OrderedDictionary<int, CellObject> build_dic = [];

    /// <summary>The doors that have a road, in the order in which they got it.</summary>
    private readonly List<int> map = [];

    private readonly List<Edge> edge = [];

    private IslandPath(int size)
    {
        this.size = size;
        cells = new CellObject[size, size];
        for (var x = 0; x < size; x++)
        for (var y = 0; y < size; y++)
            cells[x, y] = new CellObject(x, y, size);
    }

    /// <summary>
    /// The cells of all roads, or null after a failure; <paramref name="detailPath"/> gets the ways between two doors that
    /// they are made of.
    /// </summary>
    /// <param name="buildCells">The doors of each building.</param>
    public static HashSet<int>? GetAllPath(
        int islandSize,
        IEnumerable<int> validCells,
        IEnumerable<int> blockCells,
        IReadOnlyCollection<IReadOnlyCollection<int>> buildCells,
        out List<List<int>> detailPath
    )
    {
        detailPath = [];
        if (buildCells.Count < 2)
            return [];
        var step = "GetAllPath exception  islandSize:{0} ";
        try
        {
            var roads = new IslandPath(islandSize);
            step = "ChangeCellToValid exception found  islandSize:{0} ";
            roads.ChangeCellToValid(validCells);
            step = "ChangeCellToBlock exception found  islandSize:{0} ";
            roads.ChangeCellToBlock(blockCells);
            step = "ChangeCellToBuild exception found  islandSize:{0} ";
            roads.ChangeCellToBuild(buildCells);
            step = "CalculateDistance exception found  islandSize:{0} ";
            roads.CalculateDistance();
            step = "CalculateEdge exception found  islandSize:{0} ";
            roads.CalculateEdge();
            return roads.CalculatePath(out detailPath);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, step, islandSize);
            return null;
        }
    }

    private void ChangeCellToValid(IEnumerable<int> validCells) =>
        Change(validCells, CellObject.CellType.Valid);

    private void ChangeCellToBlock(IEnumerable<int> blockCells) =>
        Change(blockCells, CellObject.CellType.Block);

    /// <summary>A door lies on its own building, so it opens its cell again.</summary>
    private void ChangeCellToBuild(IEnumerable<IReadOnlyCollection<int>> buildCells)
    {
        var doors = buildCells.SelectMany(each => each).Where(Contains).Distinct().ToList();
        Change(doors, CellObject.CellType.Build);
        foreach (var door in doors)
            build_dic.Add(door, At(door));
    }

    /// <summary>Measures the road between every two doors; it is as long there as back.</summary>
    private void CalculateDistance()
    {
        for (var i = 0; i < build_dic.Count; i++)
        for (var j = i + 1; j < build_dic.Count; j++)
        {
            var (one, other) = (build_dic.GetAt(i).Value, build_dic.GetAt(j).Value);
            if (Search(one, other) is { } road)
                SetDist(one.cell, other.cell, road.Count);
        }
    }

    private void CalculateEdge()
    {
        if (!GetFirstEdge())
            return;
        while (GetOtherEdge()) { }
    }

    private bool GetFirstEdge() => Join(build_dic.Keys, build_dic.Keys);

    private bool GetOtherEdge() =>
        Join(build_dic.Keys.Where(door => !map.Contains(door)).ToList(), map);

    /// <summary>Lays the shortest of the roads between two groups of doors; false when there is none.</summary>
    private bool Join(IReadOnlyCollection<int> doors, IReadOnlyCollection<int> others)
    {
        var (from, to, best) = (0, 0, int.MaxValue);
        foreach (var door in doors)
        foreach (var other in others)
            if (GetDist(door, other) is > 0 and var length && length < best)
                (from, to, best) = (door, other, length);
        if (best == int.MaxValue)
            return false;
        foreach (var door in (ReadOnlySpan<int>)[from, to])
            if (!map.Contains(door))
                map.Add(door);
        edge.Add(new Edge(At(from), At(to), Search(At(from), At(to))!));
        return true;
    }

    private HashSet<int> CalculatePath(out List<List<int>> detail)
    {
        detail = edge.ConvertAll(way => way.path.ConvertAll(cell => cell.cell));
        return [.. detail.SelectMany(way => way)];
    }

    private List<CellObject>? Search(CellObject from, CellObject to)
    {
        ResetCell();
        return from.CalculateDisatance(to, cells, size);
    }

    private void ResetCell()
    {
        foreach (var cell in cells)
            cell.Reset();
    }

    private void SetDist(int i, int j, int value)
    {
        foreach (var (from, to) in (ReadOnlySpan<(int, int)>)[(i, j), (j, i)])
        {
            if (!arr_dist.TryGetValue(from, out var row))
                arr_dist[from] = row = [];
            row[to] = value;
        }
    }

    /// <summary>0 where no road leads.</summary>
    private int GetDist(int i, int j) =>
        arr_dist.TryGetValue(i, out var row) ? row.GetValueOrDefault(j) : 0;

    private (int X, int Y) GetCellPos(int index) => ((index - 1) % size, (index - 1) / size);

    private CellObject At(int index)
    {
        var (x, y) = GetCellPos(index);
        return cells[x, y];
    }

    private bool Contains(int index) => index >= 1 && index <= cells.Length;

    private void Change(IEnumerable<int> changed, int type)
    {
        foreach (var index in changed.Where(Contains))
            At(index).ChangeType(type);
    }

    /// <summary>A road between a new door and one that had a road already.</summary>
    private sealed record Edge(CellObject cell1, CellObject cell2, List<CellObject> path);
}
