using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>Turns triangles into a mesh: flat ones with edges, smooth ones with normals that run on.</summary>
public static class ShapeMesh
{
    /// <summary>Smooth triangles that meet at more than 50 degrees keep their edge; round things with few sides, 75.</summary>
    private const float SharpestBend = 0.64f,
        SharpestCoarseBend = 0.26f;

    /// <summary>Smaller meshes cost little, wherever they stand.</summary>
    private const int FewTriangles = 40;

    /// <summary>A coarser mesh is worth its room when it does with this share of the triangles.</summary>
    private const float Gain = 0.85f;

    /// <summary>Metres by which surfaces of the coarser meshes may be off.</summary>
    private static readonly float[] Errors = [0.4f, 1, 2.2f, 3, 5, 9];

    /// <summary>From this error on, corners that lie close to each other are one. Ships in a fight are never so far away.</summary>
    private const float Joined = 3;

    /// <summary>So many units long and high is a pattern before it repeats.</summary>
    private const float PaintSize = 64;

    /// <param name="make">Makes the shape with surfaces that are off by so many metres at most.</param>
    public static Mesh Make(string name, Func<float, Shape> make)
    {
        var mesh = Make(name, make(0), SharpestBend);
        var shading = new Shading(mesh);
        shading.Darken(mesh);
        var triangles = mesh.Indices.Length / 3;
        foreach (var error in Errors)
        {
            if (triangles < FewTriangles)
                break;
            var shape = error < Joined ? make(error) : Clusters.Join(make(error), error * 0.7f);
            if (shape.Triangles.Count > triangles * Gain || shape.Triangles.Count == 0)
                continue;
            triangles = shape.Triangles.Count;
            var coarser = Make(name, shape, SharpestCoarseBend);
            shading.Darken(coarser);
            mesh.AddCoarser(error, coarser.Vertices, coarser.Indices);
        }
        return mesh;
    }

    private static Mesh Make(string name, Shape shape, float sharpestBend)
    {
        var around = new Dictionary<Vector3, List<Triangle>>();
        foreach (var triangle in shape.Triangles)
            if (triangle.IsSmooth)
                foreach (var corner in new[] { triangle.A, triangle.B, triangle.C })
                {
                    if (!around.TryGetValue(Round(corner), out var meeting))
                        around[Round(corner)] = meeting = [];
                    meeting.Add(triangle);
                }

        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        var known = new Dictionary<(Vector3, Vector3, uint), int>();
        foreach (var triangle in shape.Triangles)
        foreach (var corner in new[] { triangle.A, triangle.B, triangle.C })
        {
            var normal = triangle.IsSmooth
                ? SmoothNormal(triangle, around[Round(corner)], sharpestBend)
                : triangle.Normal;
            var color = triangle.Color.Packed;
            if (!known.TryGetValue((corner, Round(normal), color), out var index))
            {
                known[(corner, Round(normal), color)] = index = vertices.Count;
                vertices.Add(new MeshVertex(corner, normal, Paint(corner), color));
            }
            indices.Add(index);
        }
        return new Mesh(name, [.. vertices], [.. indices]);
    }

    /// <summary>Where a pattern of paint, such as a ship's camouflage, lies on the surface: it wraps over the deck.</summary>
    private static Vector2 Paint(Vector3 corner) =>
        new Vector2(corner.Z, corner.Y + MathF.Abs(corner.X)) / PaintSize;

    private static Vector3 SmoothNormal(
        Triangle triangle,
        List<Triangle> meeting,
        float sharpestBend
    )
    {
        var own = triangle.Normal;
        var sum = Vector3.Zero;
        foreach (var other in meeting)
            if (Vector3.Dot(other.Normal, own) > sharpestBend)
                sum += other.Normal * other.DoubleArea;
        return sum == Vector3.Zero ? own : Vector3.Normalize(sum);
    }

    private static Vector3 Round(Vector3 value) =>
        new(
            MathF.Round(value.X * 512) / 512,
            MathF.Round(value.Y * 512) / 512,
            MathF.Round(value.Z * 512) / 512
        );
}
