using System.Xml;
using System.Xml.Linq;

namespace Saltmere.Engine;

/// <summary>One element of a template's text, with where it stands.</summary>
public sealed class TemplateNode
{
    public required string Tag { get; init; }

    /// <summary>File and line, for complaints.</summary>
    public required string Where { get; init; }

    public Dictionary<string, string> Attributes { get; } = [];

    public List<TemplateNode> Children { get; } = [];

    /// <summary>Paths of components below start at this node.</summary>
    public bool IsRoot { get; set; }

    public bool IsComponent => char.IsUpper(Tag[0]);

    public string? this[string name] => Attributes.GetValueOrDefault(name);

    internal static string Place(XElement element, string file) =>
        element is IXmlLineInfo info && info.HasLineInfo() ? $"{file}:{info.LineNumber}" : file;
}
