/*
 * Turns XML files into materials that a bundle holds. Find only names the files and hands over a
 * step for each; the reading happens when that step is run with a bundle and a Making. Add then
 * stores the attributes of the root element on a new material, and Set settles the type of a value
 * that has no case of its own. XML errors and the textures a material needs go back through the
 * Making.
 */
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Materials;

/// <summary>
/// The materials below "materials": shader, queue and keywords, and any other values by name: numbers, colours
/// ("#D9A441") or textures.
/// </summary>
public sealed class MaterialKind : IAssetKind
{
    public IEnumerable<Addition> Find(Build build)
    {
        foreach (var file in build.Files("materials", ".xml"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            yield return new Addition(
                AssetAddress.Of(typeof(Material), name).Bundle,
                [file],
                (bundle, making) => Add(bundle, making, file, name)
            );
        }
    }

    private static void Add(BundleWriter bundle, Making making, string file, string name)
    {
        var where = making.Build.Relative(file);
        XElement root;
        try
        {
            root = XElement.Load(file, LoadOptions.SetLineInfo);
        }
        catch (XmlException failure)
        {
            // Broken XML is reported at its own line, and this file then adds no material.
            making.Complain($"{where}:{failure.LineNumber}", failure.Message);
            return;
        }
        var material = new Material(name, (string?)root.Attribute("shader") ?? "lit");
        foreach (var attribute in root.Attributes())
        {
            var line = $"{where}:{((IXmlLineInfo)attribute).LineNumber}";
            switch (attribute.Name.LocalName)
            {
                case "shader":
                    break;
                case "queue" when int.TryParse(attribute.Value, out var queue):
                    material.Queue = queue;
                    break;
                case "keywords":
                    foreach (var keyword in attribute.Value.Split(' '))
                        material.Properties.SetKeyword(keyword, true);
                    break;
                case var property:
                    Set(material.Properties, property, attribute.Value, making, line);
                    break;
            }
        }
        bundle.Add(material);
    }

    private static void Set(
        PropertyBag properties,
        string name,
        string text,
        Making making,
        string where
    )
    {
        // The order of the tries decides the type: "#D9A441" is a colour, text that parses as a
        // Vector4 is numbers, and what is left, such as "planks", names a texture.
        if (text.StartsWith('#') && TextValues.TryParse(typeof(Color), text, out var color))
            properties.SetColor(name, (Color)color!);
        else if (TextValues.TryParse(typeof(Vector4), text, out var numbers))
            properties.SetVector(name, (Vector4)numbers!);
        else
        {
            // Only the name is stored; the texture itself stands in a bundle of its own.
            properties.SetTexture(name, new Texture(text, 1, 1));
            making.Asks.Add(new Ask(nameof(Texture), text, where));
        }
    }
}
