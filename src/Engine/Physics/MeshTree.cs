/*
 * Of hands out the tree kept for a mesh or builds one, which sorts the triangle numbers by halves
 * in Split. Meets then walks the nodes with a stack, passes over boxes that the ray misses or
 * reaches too late, and tests the triangles in the leaves. Origin and direction must be in the
 * space of the mesh, and the distance counts in lengths of that direction.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Saltmere.Engine;

/// <summary>The triangles of a mesh in boxes within boxes, so that a ray looks at few of them.</summary>
internal sealed class MeshTree
{
    private const int LeafSize = 4;
    private const int DeepestPath = 64;

    /// <summary>
    /// Keys are held weakly, and a tree's own reference to its mesh does not keep that entry alive.
    /// </summary>
    private static readonly ConditionalWeakTable<Mesh, MeshTree> Known = [];

    private readonly Mesh mesh;
    private readonly int version;
    private readonly int[] triangles;
    private readonly List<Node> nodes = [];

    private MeshTree(Mesh mesh)
    {
        this.mesh = mesh;
        version = mesh.Version;
        triangles = [.. Enumerable.Range(0, mesh.Indices.Length / 3)];
        Split(0, triangles.Length);
    }

    /// <summary>The tree of a mesh, made once and anew when the mesh changes.</summary>
    public static MeshTree Of(Mesh mesh)
    {
        if (Known.TryGetValue(mesh, out var tree) && tree.version == mesh.Version)
            return tree;
        tree = new MeshTree(mesh);
        Known.AddOrUpdate(mesh, tree);
        return tree;
    }

    public bool Meets(Vector3 origin, Vector3 direction, ref float distance)
    {
        var pace = Slabs.Pace(direction);
        Span<int> open = stackalloc int[DeepestPath];
        var count = 1;
        open[0] = 0;
        var met = false;
        while (count > 0)
        {
            // An inner node takes one place off the stack and puts two on, so it grows by one a
            // level; halving an int count ends far below 64 levels.
            var at = open[--count];
            var node = nodes[at];
            var (enter, leave) = Slabs.Cross(node.Min, node.Max, origin, pace);
            if (enter > leave || leave < 0 || enter > distance)
                continue;
            if (node.Count == 0)
            {
                open[count++] = at + 1;
                open[count++] = node.First;
                continue;
            }
            // No stop at the first hit: a later triangle may be nearer, and each hit shortens the
            // distance for the boxes still waiting.
            for (var i = node.First; i < node.First + node.Count; i++)
                met |= MeetsTriangle(triangles[i], origin, direction, ref distance);
        }
        return met;
    }

    /// <summary>Adds the node for a run of triangles; its first half follows it at once, the second where it says.</summary>
    private void Split(int first, int count)
    {
        Vector3 min = new(float.PositiveInfinity),
            max = new(float.NegativeInfinity);
        for (var i = first; i < first + count; i++)
        for (var corner = 0; corner < 3; corner++)
        {
            min = Vector3.Min(min, Corner(triangles[i], corner));
            max = Vector3.Max(max, Corner(triangles[i], corner));
        }
        var at = nodes.Count;
        nodes.Add(new Node(min, max, first, count));
        if (count <= LeafSize)
            return;
        var size = max - min;
        var axis =
            size.X >= size.Y && size.X >= size.Z ? 0
            : size.Y >= size.Z ? 1
            : 2;
        // Halves are cut by count, not by position, so the splitting ends even when all middles
        // coincide.
        Array.Sort(
            triangles,
            first,
            count,
            Comparer<int>.Create((a, b) => Middle(a, axis).CompareTo(Middle(b, axis)))
        );
        Split(first, count / 2);
        // Only now is the second half's place known. With 10 triangles the first half fills nodes
        // 1 to 3, so the root points to 4.
        nodes[at] = new Node(min, max, nodes.Count, 0);
        Split(first + count / 2, count - count / 2);
    }

    private Vector3 Corner(int triangle, int corner) =>
        mesh.Vertices[mesh.Indices[triangle * 3 + corner]].Position;

    /// <summary>
    /// The sum is left undivided, as only the order matters.
    /// </summary>
    private float Middle(int triangle, int axis) =>
        Corner(triangle, 0)[axis] + Corner(triangle, 1)[axis] + Corner(triangle, 2)[axis];

    /// <summary>
    /// Solves for the weights u and v of the second and third corner and for the distance. Either
    /// sign of volume will do, so both sides are met; 0 means a ray along the plane or a triangle
    /// without area.
    /// </summary>
    private bool MeetsTriangle(int triangle, Vector3 origin, Vector3 direction, ref float distance)
    {
        var a = Corner(triangle, 0);
        var toB = Corner(triangle, 1) - a;
        var toC = Corner(triangle, 2) - a;
        var side = Vector3.Cross(direction, toC);
        var volume = Vector3.Dot(toB, side);
        if (volume == 0)
            return false;
        var off = origin - a;
        var u = Vector3.Dot(off, side) / volume;
        var across = Vector3.Cross(off, toB);
        var v = Vector3.Dot(direction, across) / volume;
        var found = Vector3.Dot(toC, across) / volume;
        if (!(u >= 0 && v >= 0 && u + v <= 1 && found >= 0 && found <= distance))
            return false;
        distance = found;
        return true;
    }

    /// <summary>
    /// With a count above 0, First is a place in the triangles; with 0 it is the node of the second
    /// half.
    /// </summary>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count);
}
