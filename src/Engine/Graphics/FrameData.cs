using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>All that is needed to draw a frame, as plain data: what each camera sees, in drawing order.</summary>
public sealed class FrameData
{
    private readonly List<Pass> pool = [];
    private readonly Dictionary<Material, Material> frozen = [];
    private int used;

    public FrameData() => Images = new Images(this);

    public List<Pass> Passes { get; } = [];

    /// <summary>Vertices made for this frame alone: trails, lines, particles.</summary>
    public GeometryStream Stream { get; } = new();

    public Vector2 ScreenSize { get; private set; }

    /// <summary>Counts how often it was filled.</summary>
    internal int Number { get; private set; }

    internal Images Images { get; }

    internal StreamBatch Streams { get; } = new();

    public void Begin(Vector2 screenSize)
    {
        ScreenSize = screenSize;
        Number++;
        used = 0;
        Passes.Clear();
        Stream.Clear();
        Images.Begin();
    }

    public Pass AddPass() => AddPass(TakePass());

    /// <summary>A pass that comes with another one.</summary>
    internal Pass TakePass()
    {
        if (used == pool.Count)
            pool.Add(new Pass());
        var pass = pool[used++];
        pass.Draws.Clear();
        pass.TakesScreen = false;
        pass.Sea = null;
        return pass;
    }

    internal Pass AddPass(Pass pass)
    {
        Passes.Add(pass);
        return pass;
    }

    /// <summary>Lets the last passes, from one on, show their materials as they are now.</summary>
    internal void Freeze(int firstPass)
    {
        frozen.Clear();
        for (var i = firstPass; i < Passes.Count; i++)
            foreach (ref var item in CollectionsMarshal.AsSpan(Passes[i].Draws))
            {
                if (item.Material is not { } material)
                    continue;
                if (!frozen.TryGetValue(material, out var copy))
                    frozen[material] = copy = Images.Freeze(material);
                item.Material = copy;
            }
    }
}

/// <summary>What a camera begins its picture with; all but Nothing forget the depths.</summary>
public enum ClearKind
{
    Sky,
    Color,
    Depth,
    Nothing,
}

/// <summary>What one camera sees.</summary>
public sealed class Pass
{
    private long[] keys = new long[256];
    private int[] order = new int[256];

    /// <summary>Null draws to the window.</summary>
    public TargetTexture? Target { get; set; }

    /// <summary>Left, bottom, width and height as shares of the target.</summary>
    public Vector4 Viewport { get; set; }

    public ClearKind Clear { get; set; }

    public Color ClearColor { get; set; }

    public Matrix4x4 View { get; set; }

    /// <summary>To clip space with depths from 0 (near) to 1.</summary>
    public Matrix4x4 Projection { get; set; }

    public Vector3 Eye { get; set; }

    /// <summary>The layers that it shows, a bit each.</summary>
    public uint Mask { get; set; } = uint.MaxValue;

    public Lighting Lighting { get; set; } = new();

    public bool HasShadows { get; set; }

    /// <summary>Its sea, drawn ahead of it into a picture with fewer pixels, which it then shows.</summary>
    public Pass? Sea { get; set; }

    /// <summary>Units that a pixel covers: one unit before the eye, or anywhere when there is no perspective.</summary>
    public float PixelSize { get; set; }

    /// <summary>Drawn with instead of each material's own shader, when set.</summary>
    public Shader? Replacement { get; set; }

    public List<DrawItem> Draws { get; } = [];

    /// <summary>Positions in <see cref="Draws"/>, in the order in which to draw them.</summary>
    public ReadOnlySpan<int> Order => order.AsSpan(0, Draws.Count);

    /// <summary>Brings <see cref="Texture.Screen"/> up to date first.</summary>
    public bool TakesScreen { get; set; }

    /// <summary>Units that a pixel covers where a thing is nearest to the eye.</summary>
    public float PixelAt(in Bounds box)
    {
        if (Projection.M44 != 0)
            return PixelSize;
        var distance = Vector3.Distance(Eye, box.Center) - box.Extents.Length();
        return PixelSize * MathF.Max(0, distance);
    }

    internal bool Sees(int layer) => (Mask & 1u << layer) != 0;

    /// <summary>Brings what was added into its order.</summary>
    public void Sort()
    {
        var draws = CollectionsMarshal.AsSpan(Draws);
        if (order.Length < draws.Length)
        {
            Array.Resize(ref keys, draws.Length * 2);
            Array.Resize(ref order, draws.Length * 2);
        }
        for (var i = 0; i < draws.Length; i++)
        {
            keys[i] = draws[i].SortKey;
            order[i] = i;
        }
        Array.Sort(keys, order, 0, draws.Length);
    }
}

/// <summary>One thing to draw: a part of a mesh, a run of the frame's stream, or a run of UI quads.</summary>
public struct DrawItem
{
    public Material? Material;
    public Mesh? Mesh;
    public UiGeometry? Ui;

    /// <summary>Goes before the material's main texture, as for UI quads.</summary>
    public Texture? Texture;

    /// <summary>Which of its steps a shader with several of them takes.</summary>
    public int ShaderStep;

    /// <summary>First index of the mesh, first vertex of the stream, or first quad of the UI.</summary>
    public int First;

    /// <summary>As many indices, vertices or quads.</summary>
    public int Count;

    public Matrix4x4 World;

    public Color Tint;

    public bool IsShadowless;

    /// <summary>UI only: left, bottom, right, top in the canvas's units; everything when the right edge isn't past the left.</summary>
    public Vector4 Clip;

    /// <summary>The same for where nothing fades; a clip rectangle's own edges when it cuts sharply.</summary>
    public Vector4 Inner;

    /// <summary>See <see cref="DrawOrder"/>.</summary>
    public long SortKey;
}

/// <summary>The sun, the air and the sky of a scene.</summary>
public sealed class Lighting
{
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new Vector3(-0.5f, -0.8f, 0.3f));
    public Color SunColor { get; set; } = new(0.88f, 0.81f, 0.69f);
    public Color Ambient { get; set; } = new(0.36f, 0.43f, 0.52f);
    public Color SkyTop { get; set; } = new(0.24f, 0.42f, 0.6f);
    public Color SkyHorizon { get; set; } = new(0.72f, 0.8f, 0.84f);
    public bool HasFog { get; set; } = true;
    public Color FogColor { get; set; } = new(0.72f, 0.8f, 0.84f);
    public float FogStart { get; set; } = 400;
    public float FogEnd { get; set; } = 6000;

    /// <summary>Whether solid things throw shadows.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>Draws the sky; null takes the renderer's own.</summary>
    public Material? Sky { get; set; }

    public Lighting Copy() => (Lighting)MemberwiseClone();
}

/// <summary>Quads that live for one frame: four vertices each, around their edge.</summary>
public sealed class GeometryStream
{
    private MeshVertex[] vertices = new MeshVertex[4096];

    public int Count { get; private set; }

    public ReadOnlySpan<MeshVertex> Vertices => vertices.AsSpan(0, Count);

    public void Clear() => Count = 0;

    /// <summary>Room for more vertices, to be filled by the caller.</summary>
    public Span<MeshVertex> Add(int count)
    {
        if (Count + count > vertices.Length)
            Array.Resize(ref vertices, Math.Max(vertices.Length * 2, Count + count));
        Count += count;
        return vertices.AsSpan(Count - count, count);
    }
}

/// <summary>A corner of a UI quad; the colour is packed as bytes R, G, B, A.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex(Vector2 position, Vector2 uv, uint color)
{
    public Vector2 Position = position;
    public Vector2 Uv = uv;
    public uint Color = color;
}

/// <summary>The quads of a canvas, four vertices each; unchanged between frames unless its version rises.</summary>
public sealed class UiGeometry
{
    private UiVertex[] vertices = new UiVertex[256];

    public int Count { get; private set; }

    public int Version { get; private set; }

    public ReadOnlySpan<UiVertex> Vertices => vertices.AsSpan(0, Count);

    public void Begin()
    {
        Count = 0;
        Version++;
    }

    public Span<UiVertex> Add(int count)
    {
        if (Count + count > vertices.Length)
            Array.Resize(ref vertices, Math.Max(vertices.Length * 2, Count + count));
        Count += count;
        return vertices.AsSpan(Count - count, count);
    }
}
