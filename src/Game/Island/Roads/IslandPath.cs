namespace Saltmere.Game.Island;

/// <summary>
/// Lays the roads of an island: the shortest ways that join all doors. Doors join one after another, the nearest first.
/// </summary>
public sealed class IslandPath
{
    private readonly int size;
    private readonly bool[] isOpen;

    private IslandPath(int size)
    {
        this.size = size;
        isOpen = new bool[size * size + 1];
    }

    /// <summary>The cells of all roads; <paramref name="detailPath"/> gets the ways between two doors that they are made of.</summary>
    /// <param name="buildCells">The doors of each building.</param>
    public static HashSet<int> GetAllPath(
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
        var map = new IslandPath(islandSize);
        map.Mark(validCells, true);
        map.Mark(blockCells, false);
        var doors = buildCells.SelectMany(cells => cells).Where(map.Contains).Distinct().ToList();
        // A door lies on its own building.
        map.Mark(doors, true);
        detailPath = map.Join(doors);
        return [.. detailPath.SelectMany(way => way)];
    }

    private List<List<int>> Join(List<int> doors)
    {
        var searches = doors.ConvertAll(Search);
        var joined = new HashSet<int>();
        var ways = new List<List<int>>();
        while (true)
        {
            var (from, to, best) = (0, 0, int.MaxValue);
            for (var i = 0; i < doors.Count; i++)
            {
                if (joined.Contains(doors[i]))
                    continue;
                foreach (var other in joined.Count == 0 ? doors : (IEnumerable<int>)joined)
                    if (searches[i].Steps[other] is > 0 and var steps && steps < best)
                        (from, to, best) = (i, other, steps);
            }
            if (best == int.MaxValue)
                return ways;
            var way = new List<int> { to };
            while (way[^1] != doors[from])
                way.Add(searches[from].Before[way[^1]]);
            ways.Add(way);
            joined.UnionWith([doors[from], to]);
        }
    }

    /// <summary>How many steps each cell is away, 0 where no road leads, and the cell before it.</summary>
    private (int[] Steps, int[] Before) Search(int start)
    {
        var steps = new int[isOpen.Length];
        var before = new int[isOpen.Length];
        before[start] = start;
        var next = new Queue<int>([start]);
        while (next.TryDequeue(out var cell))
        {
            var x = (cell - 1) % size;
            if (x > 0)
                Go(cell - 1);
            if (x < size - 1)
                Go(cell + 1);
            Go(cell - size);
            Go(cell + size);

            void Go(int to)
            {
                if (!Contains(to) || !isOpen[to] || before[to] != 0)
                    return;
                steps[to] = steps[cell] + 1;
                before[to] = cell;
                next.Enqueue(to);
            }
        }
        return (steps, before);
    }

    private bool Contains(int cell) => cell >= 1 && cell < isOpen.Length;

    private void Mark(IEnumerable<int> cells, bool open)
    {
        foreach (var cell in cells)
            if (Contains(cell))
                isOpen[cell] = open;
    }
}
