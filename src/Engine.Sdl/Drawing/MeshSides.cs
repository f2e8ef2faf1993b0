using System.Numerics;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>
/// Which way the triangles of a solid thing look. Nobody sees those that look away from him, but without a graphics card
/// each of them still takes time.
/// </summary>
internal sealed class MeshSides
{
    /// <summary>Smaller meshes aren't worth the trouble, nor are shorter runs worth a break.</summary>
    private const int Fewest = 100,
        ShortestGap = 24;

    private const int Turns = 8;

    private readonly List<Side> sides = [];
    private readonly Vector3 center;
    private readonly float radius;

    private MeshSides(Mesh mesh)
    {
        center = mesh.Bounds.Center;
        radius = mesh.Bounds.Extents.Length();
        Indices = new int[mesh.Indices.Length];
    }

    /// <summary>Those of the mesh, the triangles of each side together.</summary>
    public int[] Indices { get; }

    /// <returns>Nothing when the mesh is better drawn as a whole.</returns>
    public static MeshSides? Of(Mesh mesh)
    {
        var count = mesh.Indices.Length / 3;
        if (count < Fewest || mesh.Parts.Count > 1 || mesh.Indices.Length % 3 != 0)
            return null;
        var made = new MeshSides(mesh);
        var normals = new Vector3[count];
        var keys = new int[count];
        var order = new int[count];
        for (var i = 0; i < count; i++)
        {
            var a = mesh.Vertices[mesh.Indices[i * 3]].Position;
            var b = mesh.Vertices[mesh.Indices[i * 3 + 1]].Position;
            var c = mesh.Vertices[mesh.Indices[i * 3 + 2]].Position;
            var across = Vector3.Cross(b - a, c - a);
            normals[i] = across == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(across);
            // Within a side they stay in their order, which has neighbours share corners.
            keys[i] = SideOf(normals[i]) * count + i;
            order[i] = i;
        }
        Array.Sort(keys, order);
        for (var first = 0; first < count; )
        {
            var end = first;
            var sum = Vector3.Zero;
            for (; end < count && keys[end] / count == keys[first] / count; end++)
                sum += normals[order[end]];
            var direction = sum == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(sum);
            var cosine = 1f;
            for (var i = first; i < end; i++)
            {
                cosine = MathF.Min(cosine, Vector3.Dot(direction, normals[order[i]]));
                mesh.Indices.AsSpan(order[i] * 3, 3).CopyTo(made.Indices.AsSpan(i * 3));
            }
            made.sides.Add(new Side(first * 3, (end - first) * 3, direction, cosine));
            first = end;
        }
        return made;
    }

    /// <summary>Adds the runs of indices that at least one of some eyes, in the mesh's own space, may see.</summary>
    public void FindSeen(ReadOnlySpan<Vector3> eyes, List<(int First, int Count)> runs)
    {
        foreach (var side in sides)
        {
            if (!IsSeen(side, eyes))
                continue;
            if (runs.Count > 0 && side.First - runs[^1].First - runs[^1].Count < ShortestGap * 3)
                runs[^1] = (runs[^1].First, side.First + side.Count - runs[^1].First);
            else
                runs.Add((side.First, side.Count));
        }
    }

    private bool IsSeen(in Side side, ReadOnlySpan<Vector3> eyes)
    {
        var sine = MathF.Sqrt(MathF.Max(0, 1 - side.Cosine * side.Cosine));
        foreach (var eye in eyes)
        {
            // The triangle that is turned most toward the eye decides, wherever in the mesh it is.
            var way = eye - center;
            var along = Vector3.Dot(side.Direction, way);
            var across = MathF.Sqrt(MathF.Max(0, way.LengthSquared() - along * along));
            if (side.Cosine <= 0 || along * side.Cosine + across * sine + radius * 1.01f >= 0)
                return true;
        }
        return false;
    }

    /// <summary>Neighbours follow each other: up, then around from above to below, then down.</summary>
    private static int SideOf(Vector3 normal)
    {
        if (MathF.Abs(normal.Y) > 0.92f)
            return normal.Y > 0 ? 0 : 1 + 3 * Turns;
        var turn = (int)MathF.Round(MathF.Atan2(normal.X, normal.Z) / MathF.Tau * Turns);
        var row =
            normal.Y > 0.38f ? 0
            : normal.Y > -0.38f ? 1
            : 2;
        return 1 + row * Turns + (turn + Turns) % Turns;
    }

    /// <param name="Cosine">Of the angle by which its triangles turn from the direction at most.</param>
    private readonly record struct Side(int First, int Count, Vector3 Direction, float Cosine);
}
