using System.Xml;
using System.Xml.Linq;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>Gives the texts of templates and styles to the job that reads them, which then depends on them.</summary>
public sealed class SourceTemplates(Making making) : ITemplateSource
{
    /// <summary>Windows and their parts; things with solids; fire, smoke and water; whole scenes.</summary>
    private static readonly string[] Folders = ["ui", "models", "effects", "scenes"];

    private Dictionary<string, IReadOnlyDictionary<string, string>>? styles;

    /// <summary>All templates of the content.</summary>
    public static IEnumerable<SourceTemplate> Find(Build build)
    {
        foreach (var folder in Folders)
        foreach (var file in build.Files(folder, ".xml"))
        {
            var path = Path.ChangeExtension(build.Relative(file), null)[(folder.Length + 1)..];
            if (path != "styles")
                yield return new SourceTemplate(file, path, folder == "scenes");
        }
    }

    /// <summary>Reads a template; clips that others put in are none, and give null like a damaged one.</summary>
    public TemplateNode? Read(SourceTemplate template) =>
        new TemplateReader(this).Read(template.Path) is { Tag: not "clips" } root ? root : null;

    public (string Text, string File)? FindTemplate(string name)
    {
        foreach (var folder in Folders)
        {
            var file = Path.Combine(making.Build.Source, folder, name + ".xml");
            if (File.Exists(file))
                return (making.ReadText(file), making.Build.Relative(file));
        }
        return null;
    }

    public IReadOnlyDictionary<string, string>? FindStyle(string name) =>
        (styles ??= ReadStyles()).GetValueOrDefault(name);

    /// <summary>Notes what is asked for while a template is read; whether it exists is seen at the end.</summary>
    public Asset? FindAsset(Type kind, string path)
    {
        making.Asks.Add(new Ask(kind.Name, path, ""));
        return Placeholder.For(kind);
    }

    public string FindText(string idName) => idName;

    /// <summary>Windows and models have a style file each, effects none; the colours of both are known everywhere.</summary>
    private Dictionary<string, IReadOnlyDictionary<string, string>> ReadStyles()
    {
        var all = new Dictionary<string, IReadOnlyDictionary<string, string>>();
        foreach (var folder in Folders)
        {
            var file = Path.Combine(making.Build.Source, folder, "styles.xml");
            making.FoundInputs.Add(file);
            if (!File.Exists(file))
                continue;
            foreach (var (name, style) in ReadStyles(file))
                all[name] = all.TryGetValue(name, out var known)
                    ? new Dictionary<string, string>([.. known, .. style])
                    : style;
        }
        return all;
    }

    /// <summary>A style file holds an element for each style: a name, and attributes for those who use it.</summary>
    private static Dictionary<string, IReadOnlyDictionary<string, string>> ReadStyles(string file)
    {
        var found = new Dictionary<string, IReadOnlyDictionary<string, string>>();
        try
        {
            foreach (var style in XElement.Load(file, LoadOptions.SetLineInfo).Elements("style"))
                if (
                    style.Attribute("name")?.Value is not { } name
                    || !found.TryAdd(name, Values(style))
                )
                    Log.Error(
                        $"{TemplateNode.Place(style, file)}: a style needs a name of its own"
                    );
        }
        catch (Exception failure) when (failure is XmlException or IOException)
        {
            Log.Error($"{file}: {failure.Message}");
        }
        return found;
    }

    private static Dictionary<string, string> Values(XElement style) =>
        style
            .Attributes()
            .Where(attribute => attribute.Name != "name")
            .ToDictionary(attribute => attribute.Name.LocalName, attribute => attribute.Value);
}

/// <summary>
/// A template's file and the path by which others name it. A scene "scene_main/MainScene" goes to the bundle
/// "scene_main"; all others have a bundle of their own.
/// </summary>
public sealed record SourceTemplate(string File, string Path, bool IsScene)
{
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    public Type Kind => IsScene ? typeof(SceneTemplate) : typeof(Template);

    public string Bundle =>
        IsScene
            ? Path[..Path.LastIndexOf('/')].ToLowerInvariant()
            : AssetAddress.Of(typeof(Template), Path).Bundle;
}
