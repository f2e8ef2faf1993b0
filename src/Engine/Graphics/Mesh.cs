using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>
/// A corner of a mesh. In opaque ones the colour's alpha says how much it takes part in the light: lamps, at 0,
/// shine by themselves.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex(Vector3 position, Vector3 normal, Vector2 uv, uint color)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;
    public Vector2 Uv = uv;
    public uint Color = color;
}

/// <summary>Triangles with normals and colours; each part is drawn with a material of its own.</summary>
public sealed class Mesh : Asset
{
    /// <summary>How many times a coarser mesh's error a pixel has to cover before it takes the finer one's place.</summary>
    private const float SmallestPixel = 1.4f;

    public Mesh(string name, MeshVertex[] vertices, int[] indices, params MeshPart[] parts)
    {
        Name = name;
        Set(vertices, indices, parts);
    }

    public MeshVertex[] Vertices { get; private set; } = [];

    public int[] Indices { get; private set; } = [];

    public IReadOnlyList<MeshPart> Parts { get; private set; } = [];

    public Bounds Bounds { get; private set; }

    public int Version { get; private set; }

    /// <summary>The same in fewer triangles, for places where it stands small on the screen.</summary>
    public Mesh? Coarser { get; private set; }

    /// <summary>How far its surface lies from that of the finest one at most, in its own units.</summary>
    public float Error { get; private init; }

    /// <summary>Adds the next coarser one behind all others.</summary>
    public void AddCoarser(float error, MeshVertex[] vertices, int[] indices)
    {
        var last = this;
        while (last.Coarser != null)
            last = last.Coarser;
        last.Coarser = new Mesh(Name, vertices, indices) { Error = error };
    }

    /// <summary>The coarsest one that nobody can tell from this at a place where a pixel covers so many units of the world.</summary>
    public Mesh Fitting(float pixel, in Matrix4x4 place)
    {
        if (Coarser == null)
            return this;
        pixel /= MathF.Max(1e-6f, new Vector3(place.M21, place.M22, place.M23).Length());
        var fitting = this;
        while (fitting.Coarser is { } coarser && coarser.Error * SmallestPixel <= pixel)
            fitting = coarser;
        return fitting;
    }

    public void Set(MeshVertex[] vertices, int[] indices, params MeshPart[] parts)
    {
        foreach (var index in indices)
            if ((uint)index >= (uint)vertices.Length)
                throw new ArgumentException(
                    $"Mesh {Name}: index {index} points past {vertices.Length} vertices"
                );
        foreach (var part in parts)
            if (part.First < 0 || part.Count < 0 || part.First + part.Count > indices.Length)
                throw new ArgumentException(
                    $"Mesh {Name}: {part} reaches past {indices.Length} indices"
                );
        Vertices = vertices;
        Indices = indices;
        Parts = parts.Length > 0 ? parts : [new MeshPart(0, indices.Length)];
        Bounds = Bounds.Around(vertices);
        Coarser = null;
        Version++;
    }

    protected override void OnUnload()
    {
        Vertices = [];
        Indices = [];
        Coarser?.Unload();
        Coarser = null;
        Version++;
    }
}

/// <summary>A run of a mesh's indices.</summary>
public readonly record struct MeshPart(int First, int Count);

/// <summary>A box along the axes, by centre and half size.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public Vector3 Min => Center - Extents;

    public Vector3 Max => Center + Extents;

    public Vector3 Size => Extents * 2;

    public static Bounds FromCorners(Vector3 min, Vector3 max) =>
        new((min + max) / 2, (max - min) / 2);

    public static Bounds Around(ReadOnlySpan<MeshVertex> vertices)
    {
        if (vertices.Length == 0)
            return default;
        Vector3 min = vertices[0].Position,
            max = min;
        foreach (ref readonly var vertex in vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        return FromCorners(min, max);
    }

    public Bounds With(Bounds other) =>
        FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Contains(Vector3 point)
    {
        var off = Vector3.Abs(point - Center);
        return off.X <= Extents.X && off.Y <= Extents.Y && off.Z <= Extents.Z;
    }

    /// <summary>The box along the axes around this one after a transformation.</summary>
    public Bounds Transform(in Matrix4x4 by)
    {
        var extents = new Vector3(
            MathF.Abs(by.M11) * Extents.X
                + MathF.Abs(by.M21) * Extents.Y
                + MathF.Abs(by.M31) * Extents.Z,
            MathF.Abs(by.M12) * Extents.X
                + MathF.Abs(by.M22) * Extents.Y
                + MathF.Abs(by.M32) * Extents.Z,
            MathF.Abs(by.M13) * Extents.X
                + MathF.Abs(by.M23) * Extents.Y
                + MathF.Abs(by.M33) * Extents.Z
        );
        return new Bounds(Vector3.Transform(Center, by), extents);
    }
}
