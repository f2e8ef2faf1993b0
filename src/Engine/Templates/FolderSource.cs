using System.Xml;
using System.Xml.Linq;

namespace Saltmere.Engine;

/// <summary>
/// Reads templates and styles straight from the content folder, each time anew, so that a change shows without
/// a build. Pictures and texts come from another source.
/// </summary>
public sealed class FolderSource(string folder, ITemplateSource? others = null) : ITemplateSource
{
    private static readonly string[] Folders = ["ui", "effects"];

    private readonly Dictionary<string, IReadOnlyDictionary<string, string>> styles = ReadStyles(
        Path.Combine(folder, "ui", "styles.xml")
    );

    public (string Text, string File)? FindTemplate(string name) =>
        FindFile(name) is { } file
            ? (File.ReadAllText(file), Path.GetRelativePath(folder, file))
            : others?.FindTemplate(name);

    public IReadOnlyDictionary<string, string>? FindStyle(string name) =>
        styles.GetValueOrDefault(name) ?? others?.FindStyle(name);

    public Asset? FindAsset(Type kind, string path) =>
        kind == typeof(Template) && FindFile(path) != null ? null : others?.FindAsset(kind, path);

    public string FindText(string idName) => others?.FindText(idName) ?? idName;

    private string? FindFile(string template) =>
        Folders
            .Select(part => Path.Combine(folder, part, template + ".xml"))
            .FirstOrDefault(File.Exists);

    /// <summary>The style file holds an element for each style: a name, and attributes for those who use it.</summary>
    public static Dictionary<string, IReadOnlyDictionary<string, string>> ReadStyles(string file)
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
