using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>The game's assemblies, whose components templates use.</summary>
public static class GameCode
{
    private static readonly string[] Names = ["Saltmere.Engine", "Saltmere.Core", "Saltmere.Game"];

    private static readonly Lazy<bool> Loaded = new(() =>
    {
        foreach (var name in Names)
            ComponentTypes.Add(Assembly.Load(name));
        return true;
    });

    /// <summary>Another text for each change of the code; finding it out loads nothing.</summary>
    public static string Version { get; } =
        string.Concat(Names.Select(name => ReadVersion(name).ToString("N")));

    public static void Load() => _ = Loaded.Value;

    private static Guid ReadVersion(string name)
    {
        using var file = new PEReader(
            File.OpenRead(Path.Combine(AppContext.BaseDirectory, name + ".dll"))
        );
        var data = file.GetMetadataReader();
        return data.GetGuid(data.GetModuleDefinition().Mvid);
    }
}
