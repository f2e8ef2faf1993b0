using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>Quads of a canvas that are drawn at once.</summary>
internal readonly record struct UiBatch(
    Texture? Texture,
    Material? Material,
    Vector4 Clip,
    Vector4 Inner,
    int First,
    int Count
);

/// <summary>
/// Joins quads that look alike into few batches. A run of quads may go to an earlier batch as long as it touches
/// nothing that was drawn since, so that a list of rows takes two draws instead of two for each row.
/// </summary>
internal sealed class UiBatches
{
    /// <summary>How many batches a run looks back for one of its kind.</summary>
    private const int Reach = 24;

    private readonly List<Run> runs = [];
    private readonly List<Open> open = [];
    private readonly List<UiBatch> batches = [];
    private UiVertex[] vertices = new UiVertex[1024];
    private int count;

    public List<UiBatch> All => batches;

    /// <summary>The number of quads so far.</summary>
    public int Quads => count / 4;

    public void Begin()
    {
        count = 0;
        runs.Clear();
        open.Clear();
        batches.Clear();
    }

    public Span<UiVertex> Add(int added)
    {
        if (count + added > vertices.Length)
            Array.Resize(ref vertices, Math.Max(vertices.Length * 2, count + added));
        count += added;
        return vertices.AsSpan(count - added, added);
    }

    public void AddRun(
        Texture? texture,
        Material? material,
        Vector4 clip,
        Vector4 inner,
        int first,
        int quads
    )
    {
        if (quads == 0)
            return;
        var run = new Run(first, quads, Bounds(vertices.AsSpan(first * 4, quads * 4)), -1);
        var all = CollectionsMarshal.AsSpan(open);
        for (var i = all.Length - 1; i >= Math.Max(0, all.Length - Reach); i--)
        {
            ref var batch = ref all[i];
            if (
                batch.Texture == texture
                && batch.Material == material
                && batch.Clip == clip
                && batch.Inner == inner
            )
            {
                Join(ref batch, run);
                return;
            }
            if (Touches(batch, run.Box))
                break;
        }
        runs.Add(run);
        open.Add(
            new Open(texture, material, clip, inner, runs.Count - 1, runs.Count - 1, run.Box, quads)
        );
    }

    /// <summary>Writes the quads in the order in which they are drawn.</summary>
    public void Finish(UiGeometry geometry)
    {
        geometry.Begin();
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(open))
        {
            batches.Add(
                new UiBatch(
                    batch.Texture,
                    batch.Material,
                    batch.Clip,
                    batch.Inner,
                    geometry.Count / 4,
                    batch.Quads
                )
            );
            for (var i = batch.First; i >= 0; i = runs[i].Next)
                vertices
                    .AsSpan(runs[i].First * 4, runs[i].Quads * 4)
                    .CopyTo(geometry.Add(runs[i].Quads * 4));
        }
    }

    private void Join(ref Open batch, Run run)
    {
        runs.Add(run);
        CollectionsMarshal.AsSpan(runs)[batch.Last].Next = runs.Count - 1;
        batch.Last = runs.Count - 1;
        batch.Quads += run.Quads;
        batch.Box = new Vector4(
            Math.Min(batch.Box.X, run.Box.X),
            Math.Min(batch.Box.Y, run.Box.Y),
            Math.Max(batch.Box.Z, run.Box.Z),
            Math.Max(batch.Box.W, run.Box.W)
        );
    }

    private bool Touches(in Open batch, Vector4 box)
    {
        if (!Overlap(batch.Box, box))
            return false;
        for (var i = batch.First; i >= 0; i = runs[i].Next)
            if (Overlap(runs[i].Box, box))
                return true;
        return false;
    }

    private static bool Overlap(Vector4 a, Vector4 b) =>
        a.X < b.Z && b.X < a.Z && a.Y < b.W && b.Y < a.W;

    private static Vector4 Bounds(ReadOnlySpan<UiVertex> corners)
    {
        Vector2 min = corners[0].Position,
            max = min;
        foreach (ref readonly var corner in corners)
        {
            min = Vector2.Min(min, corner.Position);
            max = Vector2.Max(max, corner.Position);
        }
        return new Vector4(min, max.X, max.Y);
    }

    private record struct Run(int First, int Quads, Vector4 Box, int Next);

    private record struct Open(
        Texture? Texture,
        Material? Material,
        Vector4 Clip,
        Vector4 Inner,
        int First,
        int Last,
        Vector4 Box,
        int Quads
    );
}
