using System.Collections.Concurrent;

namespace Saltmere.Engine;

/// <summary>A program for the GPU, by name and source text; the renderer compiles it when it is first drawn with.</summary>
public sealed class Shader : Asset
{
    private static readonly ConcurrentDictionary<string, Shader> OwnOnes = new(
        StringComparer.OrdinalIgnoreCase
    );

    public Shader(string name, string source)
    {
        Name = name;
        Source = source;
    }

    /// <summary>Empty for the renderer's own.</summary>
    public string Source { get; private set; }

    public int Version { get; private set; }

    /// <summary>The highest level of detail that it may use; 0 means the general one.</summary>
    public int MaximumLevel { get; set; }

    /// <summary>The highest level of detail of all shaders.</summary>
    public static int GeneralLevel { get; set; } = 600;

    /// <summary>Values that every material without its own value uses.</summary>
    public static PropertyBag Globals { get; } = new();

    /// <summary>One of the renderer's own shaders; all who name it share it.</summary>
    public static Shader Own(string name) =>
        OwnOnes.GetOrAdd(name, static added => new Shader(added, ""));

    public void SetSource(string source)
    {
        Source = source;
        Version++;
    }
}
