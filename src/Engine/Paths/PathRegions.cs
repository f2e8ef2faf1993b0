namespace Saltmere.Engine;

/// <summary>Numbers the open waters of a grid, so that no search is begun that can't arrive.</summary>
internal static class PathRegions
{
    /// <summary>For each cell its region from 1 on; 0 for blocked ones.</summary>
    public static int[] Of(PathGrid grid)
    {
        var regions = new int[grid.Count];
        var open = new Stack<int>();
        var last = 0;
        for (var start = 0; start < regions.Length; start++)
        {
            if (!grid.IsOpen(start) || regions[start] != 0)
                continue;
            regions[start] = ++last;
            open.Push(start);
            while (open.TryPop(out var cell))
            {
                int x = cell % grid.Width,
                    z = cell / grid.Width;
                Visit(x > 0, cell - 1);
                Visit(x < grid.Width - 1, cell + 1);
                Visit(z > 0, cell - grid.Width);
                Visit(z < grid.Depth - 1, cell + grid.Width);
            }
        }
        return regions;

        void Visit(bool exists, int cell)
        {
            if (!exists || !grid.IsOpen(cell) || regions[cell] != 0)
                return;
            regions[cell] = last;
            open.Push(cell);
        }
    }
}
