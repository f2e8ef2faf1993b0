using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>Gives the texts of templates and styles to the job that reads them, which then depends on them.</summary>
public sealed class SourceTemplates(Making making) : ITemplateSource
{
    /// <summary>Windows and their parts; things with solids; fire, smoke and water.</summary>
    public static readonly string[] Folders = ["ui", "models", "effects"];

    private Dictionary<string, IReadOnlyDictionary<string, string>>? styles;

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

    public Asset? FindAsset(Type kind, string path) => null;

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
            foreach (var (name, style) in FolderSource.ReadStyles(file))
                all[name] = all.TryGetValue(name, out var known)
                    ? new Dictionary<string, string>([.. known, .. style])
                    : style;
        }
        return all;
    }
}
