using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Saltmere.Engine;

/// <summary>
/// Reads the text of a template into nodes: puts in sub-templates with their parameters, and gives elements
/// the attributes of their style classes.
/// </summary>
public sealed partial class TemplateReader(ITemplateSource source)
{
    private static readonly string[] PinnedPlace =
    [
        "at",
        "anchor",
        "size",
        "width",
        "height",
        "pos",
    ];

    /// <summary>The templates that are being read, each put into the one before.</summary>
    private readonly HashSet<string> open = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The style whose colours come before the usual ones.</summary>
    private string? palette;

    public TemplateNode? Read(string name)
    {
        var root = Load(name, [], name);
        if (root != null)
            root.IsRoot = true;
        return root;
    }

    private TemplateNode? Load(string name, Dictionary<string, string> parameters, string askedFrom)
    {
        if (source.FindTemplate(name) is not { } found)
        {
            Log.Error($"{askedFrom}: there is no template {name}");
            return null;
        }
        if (!open.Add(name))
        {
            Log.Error($"{askedFrom}: template {name} contains itself");
            return null;
        }
        try
        {
            return Convert(
                XElement.Parse(found.Text, LoadOptions.SetLineInfo),
                found.File,
                parameters
            );
        }
        catch (XmlException failure)
        {
            Log.Error($"{found.File}:{failure.LineNumber}: {failure.Message}");
            return null;
        }
        finally
        {
            open.Remove(name);
        }
    }

    private TemplateNode? Convert(
        XElement element,
        string file,
        Dictionary<string, string> parameters
    )
    {
        var where = TemplateNode.Place(element, file);
        var attributes = new Dictionary<string, string>();
        foreach (var attribute in element.Attributes())
            attributes[attribute.Name.LocalName] = FillIn(attribute.Value, parameters);

        TemplateNode? node;
        if (element.Name.LocalName == "use")
        {
            if (!attributes.Remove("src", out var used))
            {
                Log.Error($"{where}: use needs a src");
                return null;
            }
            var usual = palette;
            if (attributes.Remove("palette", out var other))
                palette = other;
            node = Load(used, attributes, where);
            palette = usual;
            if (node == null)
                return null;
            node.IsRoot = true;
            // The template's own size would win over the margins.
            if (attributes.ContainsKey("fill"))
                foreach (var own in PinnedPlace)
                    node.Attributes.Remove(own);
            // What places the element is the user's own; everything else was a parameter.
            foreach (var (name, value) in attributes)
                if (Placing.IsPlacing(name))
                    node.Attributes[name] = value;
                else if (!Takes(used, name))
                    Log.Error($"{where}: {used} takes no {name}");
        }
        else
        {
            node = new TemplateNode { Tag = element.Name.LocalName, Where = where };
            if (attributes.Remove("class", out var classes))
                AddClasses(node, classes);
            foreach (var (name, value) in attributes)
                node.Attributes[name] = value;
            TakeColors(node);
        }
        foreach (var child in element.Elements())
            if (Convert(child, file, parameters) is { } made)
                node.Children.Add(made);
        return node;
    }

    private bool Takes(string template, string parameter) =>
        source.FindTemplate(template) is { } found
        && Parameter().Matches(found.Text).Any(match => match.Groups[1].Value == parameter);

    /// <summary>Replaces "$brass" by the colour of this name in the style "palette", or in the user's own one.</summary>
    private void TakeColors(TemplateNode node)
    {
        foreach (var (attribute, value) in node.Attributes)
        {
            if (!value.StartsWith('$'))
                continue;
            var name = value[1..];
            if (
                palette != null
                    && source.FindStyle(palette)?.TryGetValue(name, out var color) == true
                || source.FindStyle("palette")?.TryGetValue(name, out color) == true
            )
                node.Attributes[attribute] = color;
            else
                Log.Error($"{node.Where}: the palette has no {name}");
        }
    }

    private void AddClasses(TemplateNode node, string classes)
    {
        foreach (var name in classes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (source.FindStyle(name) is not { } style)
            {
                Log.Error($"{node.Where}: there is no style {name}");
                continue;
            }
            foreach (var (attribute, value) in style)
                node.Attributes[attribute] = value;
        }
    }

    /// <summary>Replaces {name} and {name:default} by the user's parameters.</summary>
    public static string FillIn(string text, Dictionary<string, string> parameters) =>
        text.Contains('{')
            ? Parameter()
                .Replace(
                    text,
                    match =>
                        parameters.GetValueOrDefault(match.Groups[1].Value, match.Groups[2].Value)
                )
            : text;

    [GeneratedRegex(@"\{([A-Za-z]\w*)(?::([^{}]*))?\}")]
    private static partial Regex Parameter();
}

/// <summary>Where templates, styles, assets and texts come from.</summary>
public interface ITemplateSource
{
    (string Text, string File)? FindTemplate(string name);

    IReadOnlyDictionary<string, string>? FindStyle(string name);

    /// <summary>An asset by kind and path such as "uicommon/BoxBg"; null when there is none.</summary>
    Asset? FindAsset(Type kind, string path);

    /// <summary>The text in the player's language for an id name.</summary>
    string FindText(string idName);
}
