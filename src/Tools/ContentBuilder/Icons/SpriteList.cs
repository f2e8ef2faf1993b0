using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Templates;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>
/// The file "sprites.xml" of an atlas: gives shared pictures the names that code asks for. Other attributes fill in
/// the picture's parameters. A "series" makes numbered sprites, one for each of the values divided by blanks; a
/// "portrait" shows a model.
/// </summary>
public static class SpriteList
{
    public static IEnumerable<VectorPicture> Read(string file, Making making)
    {
        var where = making.Build.Relative(file);
        XElement list;
        try
        {
            list = XElement.Parse(making.ReadText(file), LoadOptions.SetLineInfo);
        }
        catch (XmlException failure)
        {
            making.Complain($"{where}:{failure.LineNumber}", failure.Message);
            yield break;
        }
        var palette = new SourceTemplates(making).FindStyle("palette");
        foreach (var entry in list.Elements())
        {
            var line = $"{where}:{((IXmlLineInfo)entry).LineNumber}";
            if (entry.Name == "portrait")
            {
                if (Portrait.Draw(ToNode(entry, line), making) is { } portrait)
                    yield return portrait;
                continue;
            }
            var values = entry.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value);
            if (!values.Remove("name", out var name) || !values.Remove("src", out var source))
            {
                making.Complain(line, $"{entry.Name} needs a name and a src");
                continue;
            }
            var picture = Path.Combine(making.Build.Source, "icons", source + ".svg");
            if (!File.Exists(picture))
            {
                making.Complain(line, $"there is no picture {source}");
                continue;
            }
            foreach (var (full, parameters) in Spread(entry.Name.LocalName, name, values))
                if (
                    VectorPicture.Read(picture, making, full, Colors(parameters, palette)) is
                    { } drawn
                )
                    yield return drawn;
        }
    }

    private static TemplateNode ToNode(XElement entry, string line)
    {
        var node = new TemplateNode { Tag = entry.Name.LocalName, Where = line };
        foreach (var attribute in entry.Attributes())
            node.Attributes[attribute.Name.LocalName] = attribute.Value;
        return node;
    }

    private static IEnumerable<(string Name, Dictionary<string, string> Values)> Spread(
        string kind,
        string name,
        Dictionary<string, string> values
    )
    {
        if (kind != "series")
        {
            yield return (name, values);
            yield break;
        }
        values.Remove("first", out var first);
        var number = int.Parse(first ?? "0", CultureInfo.InvariantCulture);
        var lists = values.ToDictionary(value => value.Key, value => value.Value.Split(' '));
        var count = lists.Values.Max(list => list.Length);
        for (var i = 0; i < count; i++)
            yield return (
                FormattableString.Invariant($"{name}{number + i}"),
                lists.ToDictionary(list => list.Key, list => list.Value[i % list.Value.Length])
            );
    }

    private static Dictionary<string, string> Colors(
        Dictionary<string, string> values,
        IReadOnlyDictionary<string, string>? palette
    ) =>
        values.ToDictionary(
            value => value.Key,
            value =>
                value.Value.StartsWith('$')
                    ? palette?.GetValueOrDefault(value.Value[1..]) ?? value.Value
                    : value.Value
        );
}
