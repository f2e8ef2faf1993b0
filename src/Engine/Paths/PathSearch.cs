using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Finds the shortest way over the open cells of a grid, in eight directions and past no blocked corner.</summary>
internal sealed class PathSearch(PathGrid grid)
{
    private const float Diagonal = 1.41421356f;

    /// <summary>How much it prefers what looks nearly done: ways are at most so much longer, and found far sooner.</summary>
    private const float Eagerness = 1.2f;

    private static readonly (int X, int Z)[] Directions =
    [
        (1, 0),
        (-1, 0),
        (0, 1),
        (0, -1),
        (1, 1),
        (1, -1),
        (-1, 1),
        (-1, -1),
    ];

    private readonly PriorityQueue<int, float> open = new();
    private readonly List<int> cells = [];
    private float[] costs = [];
    private int[] cameFrom = [];
    private int[] visits = [];
    private int visit;

    /// <summary>Fills the waypoints from one point to another, or as near to it as can be reached.</summary>
    public bool Find(
        Vector3 from,
        Vector3 to,
        uint tagMask,
        ReadOnlySpan<PathBarrier> barriers,
        List<Vector3> waypoints
    )
    {
        waypoints.Clear();
        var start = grid.Nearest(from, PathGrid.AllTags, float.PositiveInfinity, 0);
        if (start < 0)
            return false;
        // Barriers close no way for good: she keeps to her own water, however many lie around her.
        var region = grid.Region(start);
        grid.Bar(barriers);
        start = grid.Nearest(from, PathGrid.AllTags, float.PositiveInfinity, region);
        var goal = grid.Nearest(to, tagMask, float.PositiveInfinity, region);
        var hasFound = start >= 0 && goal >= 0;
        if (hasFound)
            Lead(grid.Clamp(from, start), start, grid.Clamp(to, goal), goal, tagMask, waypoints);
        grid.Bar([]);
        return hasFound;
    }

    private void Lead(
        Vector3 from,
        int start,
        Vector3 to,
        int goal,
        uint tagMask,
        List<Vector3> waypoints
    )
    {
        waypoints.Add(from);
        if (IsClear(from, to, tagMask))
        {
            waypoints.Add(to);
            return;
        }
        var end = Walk(start, goal, tagMask);
        cells.Clear();
        // Only where it turns can the way be led more straightly.
        for (int cell = end, step = 0; cell != start; cell = cameFrom[cell])
        {
            if (cell - cameFrom[cell] != step)
                cells.Add(cell);
            step = cell - cameFrom[cell];
        }
        cells.Reverse();
        Straighten(waypoints, end == goal ? to : grid.Middle(end), tagMask);
    }

    /// <summary>Notes for each cell the one before it; answers the goal, or the cell nearest to it.</summary>
    private int Walk(int start, int goal, uint tagMask)
    {
        if (costs.Length == 0)
        {
            costs = new float[grid.Count];
            cameFrom = new int[grid.Count];
            visits = new int[grid.Count];
        }
        visit++;
        open.Clear();
        costs[start] = 0;
        visits[start] = visit;
        open.Enqueue(start, 0);
        var nearest = start;
        var gap = Distance(start, goal);
        while (open.TryDequeue(out var cell, out var rank))
        {
            if (cell == goal)
                return goal;
            var ahead = Distance(cell, goal);
            // A cell that was reached more cheaply since waits in the queue a second time.
            if (rank > costs[cell] + ahead * Eagerness + 0.001f)
                continue;
            if (ahead < gap)
                (gap, nearest) = (ahead, cell);
            int x = cell % grid.Width,
                z = cell / grid.Width;
            foreach (var (dx, dz) in Directions)
            {
                if (!IsFree(x + dx, z + dz, tagMask))
                    continue;
                var isDiagonal = dx != 0 && dz != 0;
                if (isDiagonal && !(IsFree(x + dx, z, tagMask) && IsFree(x, z + dz, tagMask)))
                    continue;
                var next = cell + dz * grid.Width + dx;
                var cost = costs[cell] + (isDiagonal ? Diagonal : 1);
                if (visits[next] == visit && costs[next] <= cost)
                    continue;
                visits[next] = visit;
                costs[next] = cost;
                cameFrom[next] = cell;
                open.Enqueue(next, cost + Distance(next, goal) * Eagerness);
            }
        }
        return nearest;
    }

    /// <summary>Leaves out the cells that a straight line over open water passes by.</summary>
    private void Straighten(List<Vector3> waypoints, Vector3 end, uint tagMask)
    {
        for (var i = 0; i < cells.Count - 1; i++)
        {
            var next = i + 1 == cells.Count - 1 ? end : grid.Middle(cells[i + 1]);
            if (!IsClear(waypoints[^1], next, tagMask))
                waypoints.Add(grid.Middle(cells[i]));
        }
        waypoints.Add(end);
    }

    private bool IsClear(Vector3 from, Vector3 to, uint tagMask)
    {
        // Half a cell to each side of the line, so that nothing scrapes along a corner.
        var along = to - from;
        var length = along.Length();
        if (length == 0)
            return true;
        var side = new Vector3(along.Z, 0, -along.X) / length * (grid.CellSize * 0.45f);
        var steps = (int)(length / (grid.CellSize * 0.5f)) + 1;
        for (var i = 0; i <= steps; i++)
        {
            var at = from + along * (i / (float)steps);
            if (!IsFree(at + side, tagMask) || !IsFree(at - side, tagMask))
                return false;
        }
        return true;
    }

    private bool IsFree(Vector3 point, uint tagMask)
    {
        var cell = grid.CellAt(point);
        return cell < 0 || grid.Allows(cell, tagMask);
    }

    private bool IsFree(int x, int z, uint tagMask) =>
        x >= 0
        && z >= 0
        && x < grid.Width
        && z < grid.Depth
        && grid.Allows(z * grid.Width + x, tagMask);

    private float Distance(int a, int b)
    {
        var x = Math.Abs(a % grid.Width - b % grid.Width);
        var z = Math.Abs(a / grid.Width - b / grid.Width);
        return Math.Max(x, z) + (Diagonal - 1) * Math.Min(x, z);
    }
}
