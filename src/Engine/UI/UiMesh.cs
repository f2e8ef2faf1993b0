using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>The quads of one graphic, seen from its pivot; runs of quads may have textures of their own.</summary>
public sealed class UiMesh
{
    private readonly List<UiVertex> vertices = [];
    private readonly List<(Texture? Texture, int End)> runs = [];

    /// <summary>Four a quad: lower left, upper left, upper right, lower right.</summary>
    public Span<UiVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public int QuadCount => vertices.Count / 4;

    /// <summary>Runs of quads with one texture, each up to an end.</summary>
    public IReadOnlyList<(Texture? Texture, int End)> Runs => runs;

    public void Clear()
    {
        vertices.Clear();
        runs.Clear();
    }

    /// <summary>Adds a quad; uv has the texture's left, lower, right and upper edge as shares, y counted downward.</summary>
    public void AddQuad(Texture? texture, Vector2 min, Vector2 max, Vector4 uv, Color color)
    {
        var packed = color.Packed;
        AddQuad(
            texture,
            new UiVertex(min, new Vector2(uv.X, uv.Y), packed),
            new UiVertex(new Vector2(min.X, max.Y), new Vector2(uv.X, uv.W), packed),
            new UiVertex(max, new Vector2(uv.Z, uv.W), packed),
            new UiVertex(new Vector2(max.X, min.Y), new Vector2(uv.Z, uv.Y), packed)
        );
    }

    public void AddQuad(Texture? texture, UiVertex a, UiVertex b, UiVertex c, UiVertex d)
    {
        vertices.Add(a);
        vertices.Add(b);
        vertices.Add(c);
        vertices.Add(d);
        if (runs.Count > 0 && runs[^1].Texture == texture)
            runs[^1] = (texture, QuadCount);
        else
            runs.Add((texture, QuadCount));
    }

    /// <summary>Puts copies of all quads below them, moved and in another colour: shadows and outlines.</summary>
    public void AddBelow(Vector2 offset, Color color)
    {
        var copy = vertices.ToArray();
        var copiedRuns = runs.ToArray();
        var shift = QuadCount;
        foreach (ref var vertex in copy.AsSpan())
        {
            vertex.Position += offset;
            vertex.Color = color.WithAlpha(color.A * (vertex.Color >> 24) / 255f).Packed;
        }
        vertices.InsertRange(0, copy);
        runs.Clear();
        runs.AddRange(copiedRuns);
        foreach (var (texture, end) in copiedRuns)
            runs.Add((texture, end + shift));
    }
}

/// <summary>Changes the quads of the graphic on the same object: shadow, outline, gradient.</summary>
public interface IMeshEffect
{
    void Change(UiMesh mesh);
}
