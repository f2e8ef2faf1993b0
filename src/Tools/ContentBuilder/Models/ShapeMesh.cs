using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>Turns triangles into a mesh: flat ones with edges, smooth ones with normals that run on.</summary>
public static class ShapeMesh
{
    /// <summary>Smooth triangles that meet at more than 50 degrees keep their edge.</summary>
    private const float SharpestBend = 0.64f;

    /// <summary>So many units long and high is a pattern before it repeats.</summary>
    private const float PaintSize = 64;

    public static Mesh Make(string name, Shape shape)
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
                ? SmoothNormal(triangle, around[Round(corner)])
                : triangle.Normal;
            var color = triangle.Color.Packed;
            if (!known.TryGetValue((corner, Round(normal), color), out var index))
            {
                known[(corner, Round(normal), color)] = index = vertices.Count;
                vertices.Add(new MeshVertex(corner, normal, Paint(corner), color));
            }
            indices.Add(index);
        }
        var mesh = new Mesh(name, [.. vertices], [.. indices]);
        Shading.Apply(mesh);
        return mesh;
    }

    /// <summary>Where a pattern of paint, such as a ship's camouflage, lies on the surface: it wraps over the deck.</summary>
    private static Vector2 Paint(Vector3 corner) =>
        new Vector2(corner.Z, corner.Y + MathF.Abs(corner.X)) / PaintSize;

    private static Vector3 SmoothNormal(Triangle triangle, List<Triangle> meeting)
    {
        var own = triangle.Normal;
        var sum = Vector3.Zero;
        foreach (var other in meeting)
            if (Vector3.Dot(other.Normal, own) > SharpestBend)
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
