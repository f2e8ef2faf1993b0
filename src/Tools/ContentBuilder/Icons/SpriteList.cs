/*
 * Turns a list of sprites into finished pictures, one after the other as the caller asks for them.
 * Read sends portraits to Portrait, hands "atlas" and "set" entries to Take, and treats other
 * entries as a picture with parameters. For these, Spread makes one or more sprites of an entry,
 * Colors looks up names in the palette, and Draw reads the SVG file. An atlas leads back into Read
 * with another file. Mistakes in the list are reported with their line, and reading goes on with
 * the next entry unless the XML itself is broken.
 */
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
/// "portrait" shows a model; a "set" takes pictures of a folder with their own names, and "atlas" all of another one,
/// with its own attributes in place of theirs.
/// </summary>
public static class SpriteList
{
    /// <summary>
    /// The work is done while the result is gone through, so complaints come then and not at the
    /// call.
    /// </summary>
    public static IEnumerable<VectorPicture> Read(string file, Making making) =>
        Read(file, making, []);

    private static IEnumerable<VectorPicture> Read(
        string file,
        Making making,
        Dictionary<string, string> instead
    )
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
            if (entry.Name == "atlas" || entry.Name == "set")
            {
                foreach (var picture in Take(entry, line, making))
                    yield return picture;
                continue;
            }
            var values = entry.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value);
            // Both are taken out, so that what stays in the dictionary is just the picture's
            // parameters.
            if (!values.Remove("name", out var name) || !values.Remove("src", out var source))
            {
                making.Complain(line, $"{entry.Name} needs a name and a src");
                continue;
            }
            // These come from the "atlas" entry that led here and win over the entry's own. They
            // are put in before Spread, so a value with blanks can also replace a list of a
            // series. Portraits, sets and further atlases have left the loop's body above and
            // don't get them.
            foreach (var (parameter, value) in instead)
                values[parameter] = value;
            foreach (var (full, parameters) in Spread(entry.Name.LocalName, name, values))
                if (Draw(source, line, making, full, Colors(parameters, palette)) is { } drawn)
                    yield return drawn;
        }
    }

    private static IEnumerable<VectorPicture> Take(XElement entry, string line, Making making)
    {
        var source = entry.Attribute("src")?.Value ?? "";
        if (entry.Name == "atlas")
            return Read(
                Path.Combine(making.Build.Source, "icons", source, "sprites.xml"),
                making,
                entry
                    .Attributes()
                    .Where(a => a.Name.LocalName != "src")
                    .ToDictionary(a => a.Name.LocalName, a => a.Value)
            );
        // With the src "flags" and the names "red blue" the files are flags/red.svg and
        // flags/blue.svg, and the sprites are called "red" and "blue". Without names the set is
        // empty.
        return (entry.Attribute("names")?.Value ?? "")
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(name => Draw($"{source}/{name}", line, making, name))
            .OfType<VectorPicture>();
    }

    private static VectorPicture? Draw(
        string source,
        string line,
        Making making,
        string name,
        Dictionary<string, string>? parameters = null
    )
    {
        var picture = Path.Combine(making.Build.Source, "icons", source + ".svg");
        if (File.Exists(picture))
            return VectorPicture.Read(picture, making, name, parameters);
        // A missing file is a complaint at the entry's line, and the caller passes over the null.
        making.Complain(line, $"there is no picture {source}");
        return null;
    }

    /// <summary>
    /// Lets Portrait read XML entries like nodes of a template. VectorPicture uses it too, for
    /// portraits inside an SVG file.
    /// </summary>
    internal static TemplateNode ToNode(XElement entry, string line)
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
        // "first" is the starting number and must not be taken for a list of values.
        values.Remove("first", out var first);
        var number = int.Parse(first ?? "0", CultureInfo.InvariantCulture);
        var lists = values.ToDictionary(value => value.Key, value => value.Value.Split(' '));
        // The longest list sets the count, and shorter ones start again. The name "star" with
        // first="1", color="red green blue" and size="2 4" gives star1 (red, 2), star2 (green, 4)
        // and star3 (blue, 2).
        var count = lists.Values.Max(list => list.Length);
        for (var i = 0; i < count; i++)
            yield return (
                FormattableString.Invariant($"{name}{number + i}"),
                lists.ToDictionary(list => list.Key, list => list.Value[i % list.Value.Length])
            );
    }

    /// <summary>
    /// "$accent" becomes the palette's value for "accent". Without a palette or such a name the
    /// text stays as it is, with its sign.
    /// </summary>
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
