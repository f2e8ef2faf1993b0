using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>Coarse shapes for places where all that matters of them is their outline and their colours.</summary>
public static class Clusters
{
    /// <summary>Lets all corners within a cube of some size fall together; what shrinks to a line is gone.</summary>
    public static Shape Join(Shape shape, float size)
    {
        var middle = Middle(shape);
        var kept = new Dictionary<Vector3, Vector3>();
        foreach (var triangle in shape.Triangles)
        foreach (var corner in (Vector3[])[triangle.A, triangle.B, triangle.C])
        {
            // The outermost stays, or everything would shrink.
            var cell = Cell(corner);
            if (
                !kept.TryGetValue(cell, out var other)
                || Vector3.DistanceSquared(corner, middle) > Vector3.DistanceSquared(other, middle)
            )
                kept[cell] = corner;
        }

        var joined = new Shape();
        var known = new HashSet<(Vector3, Vector3, Vector3)>();
        var tree = MeshTree.Of(ToMesh(shape));
        foreach (var triangle in shape.Triangles)
        {
            if (IsCovered(triangle, tree, size))
                continue;
            var (a, b, c) = (
                kept[Cell(triangle.A)],
                kept[Cell(triangle.B)],
                kept[Cell(triangle.C)]
            );
            if (!known.Contains((a, b, c)) && !known.Contains((b, c, a)) && known.Add((c, a, b)))
                joined.Add(a, b, c, triangle.Color, triangle.IsSmooth);
        }
        return joined;

        Vector3 Cell(Vector3 corner) =>
            new(
                MathF.Round(corner.X / size),
                MathF.Round(corner.Y / size),
                MathF.Round(corner.Z / size)
            );
    }

    /// <summary>
    /// Whether other things lie so close before it that they fall together with it, as a roof does with the walls below.
    /// </summary>
    private static bool IsCovered(Triangle triangle, MeshTree tree, float size)
    {
        var (a, b, c) = (triangle.A, triangle.B, triangle.C);
        var middle = (a + b + c) / 3;
        foreach (var corner in (Vector3[])[a, b, c, (a + b) / 2, (b + c) / 2, (c + a) / 2, middle])
        {
            var distance = size;
            var from = Vector3.Lerp(middle, corner, 0.9f) + triangle.Normal * 0.01f;
            if (!tree.Meets(from, triangle.Normal, ref distance))
                return false;
        }
        return true;
    }

    private static Mesh ToMesh(Shape shape) =>
        new(
            "Shape",
            [
                .. shape
                    .Triangles.SelectMany(triangle =>
                        (Vector3[])[triangle.A, triangle.B, triangle.C]
                    )
                    .Select(corner => new MeshVertex(corner, default, default, 0)),
            ],
            [.. Enumerable.Range(0, shape.Triangles.Count * 3)]
        );

    private static Vector3 Middle(Shape shape)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var triangle in shape.Triangles)
        foreach (var corner in (Vector3[])[triangle.A, triangle.B, triangle.C])
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        return (low + high) / 2;
    }
}
