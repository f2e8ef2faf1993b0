using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Values for a shader by name; any name can be stored, used or not.</summary>
public sealed class PropertyBag
{
    private readonly Dictionary<string, Vector4> values = [];
    private readonly Dictionary<string, Texture?> textures = [];
    private readonly SortedSet<string> keywords = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, Vector4> Values => values;

    public IReadOnlyDictionary<string, Texture?> Textures => textures;

    /// <summary>Switches that choose a variant of the shader.</summary>
    public IReadOnlyCollection<string> Keywords => keywords;

    public int Version { get; private set; }

    public bool Has(string name) => values.ContainsKey(name) || textures.ContainsKey(name);

    public float GetFloat(string name) => GetVector(name).X;

    public Vector4 GetVector(string name) => values.GetValueOrDefault(name);

    public Color GetColor(string name) => (Color)GetVector(name);

    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);

    public void SetFloat(string name, float value) => SetVector(name, new Vector4(value, 0, 0, 0));

    public void SetColor(string name, Color value) => SetVector(name, value);

    public void SetVector(string name, Vector4 value)
    {
        if (values.TryGetValue(name, out var old) && old == value)
            return;
        values[name] = value;
        Version++;
    }

    public void SetTexture(string name, Texture? value)
    {
        textures[name] = value;
        Version++;
    }

    public void SetKeyword(string name, bool on)
    {
        if (on ? keywords.Add(name) : keywords.Remove(name))
            Version++;
    }

    /// <summary>Takes over all that another one holds, and forgets the rest.</summary>
    public void Become(PropertyBag other)
    {
        values.Clear();
        textures.Clear();
        keywords.Clear();
        CopyFrom(other);
    }

    public void CopyFrom(PropertyBag other)
    {
        foreach (var (name, value) in other.values)
            values[name] = value;
        foreach (var (name, value) in other.textures)
            textures[name] = value;
        keywords.UnionWith(other.keywords);
        Version++;
    }
}

/// <summary>How a surface is drawn: a shader with its values, and its place in the drawing order.</summary>
public sealed class Material : Asset
{
    private Material? seeThrough;
    private int seeThroughVersion;

    /// <summary>Queues up to this one are opaque and drawn front to back; later ones blend, back to front.</summary>
    public const int LastOpaqueQueue = 2500;

    /// <summary>What things without a material are drawn with.</summary>
    public static Material Plain { get; } = new("Plain", "lit");

    public Material(string name, string shader)
    {
        Name = name;
        Shader = Shader.Own(shader);
    }

    public Material(Material original)
    {
        Name = original.Name;
        Shader = original.Shader;
        Queue = original.Queue;
        Properties.CopyFrom(original.Properties);
    }

    public Shader Shader { get; set; }

    public int Queue { get; set; } = 2000;

    public PropertyBag Properties { get; } = new();

    public Color Color
    {
        get => Properties.Has("Color") ? Properties.GetColor("Color") : Color.White;
        set => Properties.SetColor("Color", value);
    }

    public Texture? MainTexture
    {
        get => Properties.GetTexture("MainTexture");
        set => Properties.SetTexture("MainTexture", value);
    }

    /// <summary>How the texture lies on the surface: its scale along u and v, then how far it is moved.</summary>
    public Vector4 Tiling
    {
        get => Properties.Has("Tiling") ? Properties.GetVector("Tiling") : new Vector4(1, 1, 0, 0);
        set => Properties.SetVector("Tiling", value);
    }

    public bool IsOpaque => Queue <= LastOpaqueQueue;

    /// <summary>The same for things that fade: an opaque surface needs another shader for it.</summary>
    internal Material SeeThrough
    {
        get
        {
            if (!IsOpaque || Shader != Shader.Own("lit"))
                return this;
            if (seeThrough == null || seeThroughVersion != Properties.Version)
            {
                seeThrough = new Material(this) { Shader = Shader.Own("glass"), Queue = 3000 };
                seeThroughVersion = Properties.Version;
            }
            return seeThrough;
        }
    }
}
