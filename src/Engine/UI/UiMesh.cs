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

    internal List<(Texture? Texture, int End)> RunList => runs;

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

    /// <summary>Adds empty quads for the caller to fill, who then says by <see cref="EndRun"/> which textures they have.</summary>
    internal Span<UiVertex> AddEmpty(int quads)
    {
        var start = vertices.Count;
        CollectionsMarshal.SetCount(vertices, start + quads * 4);
        var added = Vertices[start..];
        added.Clear();
        return added;
    }

    internal void EndRun(Texture? texture, int end) => runs.Add((texture, end));

    /// <summary>Puts copies of all quads below them, each moved and in another colour: shadows and outlines.</summary>
    public void AddBelow(ReadOnlySpan<Vector2> offsets, Color color)
    {
        var own = vertices.ToArray();
        var ownRuns = runs.ToArray();
        Clear();
        foreach (var offset in offsets)
        {
            foreach (ref readonly var vertex in own.AsSpan())
                vertices.Add(
                    new UiVertex(
                        vertex.Position + offset,
                        vertex.Uv,
                        color.WithAlpha(color.A * (vertex.Color >> 24) / 255f).Packed
                    )
                );
            AddRuns(ownRuns);
        }
        vertices.AddRange(own);
        AddRuns(ownRuns);
    }

    private void AddRuns(ReadOnlySpan<(Texture? Texture, int End)> added)
    {
        var start = runs.Count == 0 ? 0 : runs[^1].End;
        foreach (var (texture, end) in added)
            if (runs.Count > 0 && runs[^1].Texture == texture)
                runs[^1] = (texture, start + end);
            else
                runs.Add((texture, start + end));
    }
}

/// <summary>Changes the quads of the graphic on the same object: shadow, outline, gradient.</summary>
public interface IMeshEffect
{
    void ModifyMesh(UiMesh mesh);
}
