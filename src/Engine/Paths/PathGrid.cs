using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// The cells of the sea on which things find their way, in rows along x. Each is open or blocked and has a tag
/// from 0 to 31, by which a search can leave cells out.
/// </summary>
public sealed class PathGrid
{
    public const uint AllTags = uint.MaxValue;

    private readonly byte[] tags;
    private readonly bool[] blocked;
    private readonly int[] barred;
    private int[]? regions;
    private int bar = 1;

    public PathGrid(int width, int depth, float cellSize, Vector3 origin = default)
    {
        Width = width;
        Depth = depth;
        CellSize = cellSize;
        Origin = origin;
        tags = new byte[width * depth];
        blocked = new bool[width * depth];
        barred = new int[width * depth];
        Search = new PathSearch(this);
    }

    /// <summary>The grid of the present scene, for all who aren't given another.</summary>
    public static PathGrid? Main { get; set; }

    public int Width { get; }

    public int Depth { get; }

    public float CellSize { get; }

    /// <summary>The corner of the first cell; everything on the grid lies at its height.</summary>
    public Vector3 Origin { get; }

    public int Count => tags.Length;

    internal PathSearch Search { get; }

    public bool IsOpen(int cell) => !blocked[cell];

    public void SetOpen(int cell, bool open)
    {
        blocked[cell] = !open;
        regions = null;
    }

    public int Tag(int cell) => tags[cell];

    public void SetTag(int cell, int tag) => tags[cell] = checked((byte)(tag & 31));

    /// <summary>Opens or blocks all cells whose middle lies within a distance of a point.</summary>
    public void SetOpen(Vector3 around, float radius, bool open)
    {
        var (x, z) = Round(around);
        var reach = (int)(radius / CellSize) + 1;
        for (var row = Math.Max(0, z - reach); row <= Math.Min(Depth - 1, z + reach); row++)
        for (var at = Math.Max(0, x - reach); at <= Math.Min(Width - 1, x + reach); at++)
            if (Flat(Middle(row * Width + at) - around).LengthSquared() <= radius * radius)
                SetOpen(row * Width + at, open);
    }

    /// <summary>Closes the cells within these barriers, and opens those of the last call.</summary>
    internal void Bar(ReadOnlySpan<PathBarrier> barriers)
    {
        bar++;
        foreach (var barrier in barriers)
        {
            var room = new Vector3(barrier.Room, 0, barrier.Room);
            var (left, top) = Round(Vector3.Min(barrier.From, barrier.To) - room);
            var (right, bottom) = Round(Vector3.Max(barrier.From, barrier.To) + room);
            for (var row = Math.Max(0, top); row <= Math.Min(Depth - 1, bottom); row++)
            for (var at = Math.Max(0, left); at <= Math.Min(Width - 1, right); at++)
                if (barrier.Holds(Flat(Middle(row * Width + at))))
                    barred[row * Width + at] = bar;
        }
    }

    public Vector3 Middle(int cell) =>
        Origin + new Vector3(cell % Width + 0.5f, 0, cell / Width + 0.5f) * CellSize;

    /// <summary>The cell under a point; -1 outside of the grid.</summary>
    public int CellAt(Vector3 point)
    {
        var (x, z) = Round(point);
        return x < 0 || z < 0 || x >= Width || z >= Depth ? -1 : z * Width + x;
    }

    /// <summary>The nearest place on an open cell with one of the tags of a mask, if there is one within a distance.</summary>
    public bool TryFindNearest(
        Vector3 point,
        out Vector3 place,
        uint tagMask = AllTags,
        float within = float.PositiveInfinity
    )
    {
        var cell = Nearest(point, tagMask, within, region: 0);
        place = cell < 0 ? point : Clamp(point, cell);
        return cell >= 0;
    }

    /// <summary>Asks for a way, past all barriers; the answer comes with the next frame.</summary>
    public PathRequest Find(
        Vector3 from,
        Vector3 to,
        Action<PathRequest>? answered = null,
        uint tagMask = AllTags,
        PathBarrier[]? barriers = null
    )
    {
        var request = new PathRequest(this, from, to, tagMask, barriers ?? [], answered);
        World.Current.Paths.Add(request);
        return request;
    }

    internal bool Allows(int cell, uint tagMask) =>
        !blocked[cell] && barred[cell] != bar && (tagMask >> tags[cell] & 1) != 0;

    /// <summary>The number of the open water that a cell belongs to; ways lead only within one.</summary>
    internal int Region(int cell) => (regions ??= PathRegions.Of(this))[cell];

    /// <summary>Looks in growing squares around the point; a region of 0 means any.</summary>
    internal int Nearest(Vector3 point, uint tagMask, float within, int region)
    {
        var (x, z) = Round(point);
        x = Math.Clamp(x, 0, Width - 1);
        z = Math.Clamp(z, 0, Depth - 1);
        var nearest = -1;
        var best = within * within;
        // A square further out can't hold a nearer cell once its edge lies beyond the best one.
        for (var ring = 0; ring < Math.Max(Width, Depth); ring++)
        {
            var gap = Math.Max(0, ring - 1) * CellSize;
            if (gap * gap > best)
                break;
            for (var row = Math.Max(0, z - ring); row <= Math.Min(Depth - 1, z + ring); row++)
            {
                var step = Math.Abs(row - z) == ring || ring == 0 ? 1 : ring * 2;
                for (var at = x - ring; at <= x + ring; at += step)
                {
                    if (at < 0 || at >= Width)
                        continue;
                    var cell = row * Width + at;
                    if (!Allows(cell, tagMask) || (region != 0 && Region(cell) != region))
                        continue;
                    var distance = Flat(Clamp(point, cell) - point).LengthSquared();
                    if (distance > best || (distance == best && nearest >= 0))
                        continue;
                    best = distance;
                    nearest = cell;
                }
            }
        }
        return nearest;
    }

    /// <summary>The place on a cell that is nearest to a point.</summary>
    internal Vector3 Clamp(Vector3 point, int cell)
    {
        var middle = Middle(cell);
        // A hair inside, so that the place belongs to this cell and not to the next.
        var half = new Vector3(CellSize * 0.4999f, 0, CellSize * 0.4999f);
        return Vector3.Clamp(point, middle - half, middle + half);
    }

    /// <summary>A place or a way without its height.</summary>
    internal static Vector2 Flat(Vector3 of) => new(of.X, of.Z);

    private (int X, int Z) Round(Vector3 point)
    {
        var off = (point - Origin) / CellSize;
        return ((int)MathF.Floor(off.X), (int)MathF.Floor(off.Z));
    }
}
