using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>Darkens the colours of a mesh where little of the sky is seen: in corners, under roofs, between houses.</summary>
public sealed class Shading
{
    private const int Rays = 28;

    /// <summary>What is further away than this takes no light.</summary>
    private const float Reach = 14;

    private const float Strength = 0.62f;

    private static readonly Vector3[] Directions = [.. Enumerable.Range(0, Rays).Select(Direction)];

    /// <summary>Metres that another direction counts for, when the corner most like another one is sought.</summary>
    private const float Turned = 3;

    /// <summary>Less light than this has only what lies within something else; a coarser mesh doesn't show it.</summary>
    private const float Buried = 0.1f;

    private readonly Mesh finest;
    private readonly MeshVertex[] corners;
    private readonly float[] light;

    /// <summary>The corners that see light, from west to east, and how far east each lies.</summary>
    private readonly int[] byEast;
    private readonly float[] easts;

    public Shading(Mesh mesh)
    {
        var tree = MeshTree.Of(mesh);
        var seen = new float[mesh.Indices.Length];
        Parallel.For(
            0,
            mesh.Indices.Length / 3,
            number =>
            {
                var triangle = mesh.Indices.AsSpan(number * 3, 3);
                var middle = Vector3.Zero;
                foreach (var corner in triangle)
                    middle += mesh.Vertices[corner].Position / 3;
                for (var i = 0; i < triangle.Length; i++)
                {
                    var vertex = mesh.Vertices[triangle[i]];
                    // A corner itself often lies inside a neighbour, so the look starts a little further in.
                    var inward = middle - vertex.Position;
                    inward *= MathF.Min(0.25f, 1 / MathF.Max(inward.Length(), 0.01f));
                    seen[number * 3 + i] = Openness(
                        tree,
                        vertex.Position + inward + vertex.Normal * 0.05f,
                        vertex.Normal
                    );
                }
            }
        );
        var open = new float[mesh.Vertices.Length];
        var counts = new int[open.Length];
        for (var i = 0; i < seen.Length; i++)
        {
            open[mesh.Indices[i]] += seen[i];
            counts[mesh.Indices[i]]++;
        }
        for (var i = 0; i < open.Length; i++)
            open[i] /= Math.Max(1, counts[i]);
        finest = mesh;
        corners = [.. mesh.Vertices];
        light = open;
        byEast = [.. Enumerable.Range(0, open.Length).Where(i => open[i] >= Buried)];
        easts = [.. byEast.Select(i => corners[i].Position.X)];
        Array.Sort(easts, byEast);
    }

    /// <summary>Darkens the mesh that it was made from, or a coarser one of the same shape.</summary>
    public void Darken(Mesh mesh)
    {
        var vertices = mesh.Vertices;
        Parallel.For(
            0,
            vertices.Length,
            i =>
                vertices[i].Color = Darken(
                    vertices[i].Color,
                    light[mesh == finest ? i : Find(vertices[i])]
                )
        );
    }

    /// <summary>The corner that lies nearest and looks the same way.</summary>
    private int Find(MeshVertex vertex)
    {
        var (nearest, least) = (0, float.MaxValue);
        var right = Array.BinarySearch(easts, vertex.Position.X);
        right = right < 0 ? ~right : right;
        // Outwards from the same east, until that alone is too far.
        for (var i = right; i < easts.Length && Off(easts[i]) <= least; i++)
            Look(i, vertex);
        for (var i = right - 1; i >= 0 && Off(easts[i]) <= least; i--)
            Look(i, vertex);
        return nearest;

        float Off(float east) => (east - vertex.Position.X) * (east - vertex.Position.X);

        void Look(int place, MeshVertex like)
        {
            ref readonly var corner = ref corners[byEast[place]];
            var off =
                Vector3.DistanceSquared(corner.Position, like.Position)
                + Turned * Turned * (1 - Vector3.Dot(corner.Normal, like.Normal));
            if (off < least)
                (nearest, least) = (byEast[place], off);
        }
    }

    private static float Openness(MeshTree tree, Vector3 from, Vector3 normal)
    {
        var turn = Angles.Facing(normal, Vector3.UnitY);
        var light = 0f;
        foreach (var direction in Directions)
        {
            var distance = Reach;
            var isMet = tree.Meets(from, Vector3.Transform(direction, turn), ref distance);
            light += isMet ? distance / Reach * 0.8f : 1;
        }
        return light / Rays;
    }

    private static uint Darken(uint color, float open)
    {
        // What shines by itself keeps its colour.
        if (color >> 24 < 255)
            return color;
        var light = 1 - Strength * (1 - open);
        return (uint)((color & 255) * light)
            | (uint)((color >> 8 & 255) * light) << 8
            | (uint)((color >> 16 & 255) * light) << 16
            | color & 0xFF000000;
    }

    /// <summary>Evenly spread over the half of the sky around +z, denser toward its middle.</summary>
    private static Vector3 Direction(int number)
    {
        var share = (number + 0.5f) / Rays;
        var (sine, cosine) = MathF.SinCos(number * 2.3999632f);
        var radius = MathF.Sqrt(share);
        return new Vector3(cosine * radius, sine * radius, MathF.Sqrt(1 - share));
    }
}
