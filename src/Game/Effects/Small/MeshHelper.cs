/*
 * Gathers vertices and triangle indices in two lists, where each shape's indices build on the
 * vertex count before it, until FillMesh passes copies of both to a mesh. Filling empties nothing,
 * so Clear must come before an unrelated shape.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Gathers corners and triangles, and writes them into a mesh at once.</summary>
public sealed class MeshHelper
{
    private static readonly Vector3 TowardViewer = -Vector3.UnitZ;

    private readonly List<MeshVertex> vertices = [];
    private readonly List<int> indices = [];

    public IReadOnlyList<MeshVertex> Vertices => vertices;

    public IReadOnlyList<int> Indices => indices;

    public void AddVert(Vector3 position, Color color, Vector2 uv0) =>
        AddVert(position, color, uv0, TowardViewer);

    public void AddVert(Vector3 position, Color color, Vector2 uv0, Vector3 normal) =>
        vertices.Add(new MeshVertex(position, normal, uv0, color.Packed));

    /// <summary>
    /// Indices count from the start of the whole list, and aren't checked here.
    /// </summary>
    public void AddTriangle(int idx0, int idx1, int idx2) => indices.AddRange([idx0, idx1, idx2]);

    public void AddQuard(
        Vector3[] quadPositions,
        Color color,
        Vector2[] quadUVs,
        Vector3[]? normals = null
    )
    {
        var first = AddCorners(quadPositions, color, quadUVs, normals, 4);
        // Corners must follow the outline, since both triangles share the diagonal from first to
        // third: after 4 earlier vertices they are 4, 5, 6 and 6, 7, 4.
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }

    public void AddHexagon(
        Vector3[] positions,
        Color color,
        Vector2[] uvs,
        Vector3[]? normals = null
    )
    {
        var first = AddCorners(positions, color, uvs, normals, 6);
        // A fan of four triangles round the first corner, from 0, 1, 2 to 0, 4, 5 in an empty
        // list.
        for (var corner = 1; corner < 5; corner++)
            AddTriangle(first, first + corner, first + corner + 1);
    }

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }

    public void FillMesh(Mesh? mesh) => mesh?.Set([.. vertices], [.. indices]);

    private int AddCorners(
        Vector3[] positions,
        Color color,
        Vector2[] uvs,
        Vector3[]? normals,
        int count
    )
    {
        var first = vertices.Count;
        // An array shorter than count throws midway, and the corners added before that stay.
        for (var i = 0; i < count; i++)
            AddVert(positions[i], color, uvs[i], normals?[i] ?? TowardViewer);
        return first;
    }
}
