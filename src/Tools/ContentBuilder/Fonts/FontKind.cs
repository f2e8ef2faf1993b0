/*
 * Turns each font element of the XML files below "fonts" into an addition to the bundle that its
 * name's address gives. The XML is read while planning, but the font bytes only when the bundle is
 * made.
 */
using System.Xml.Linq;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Fonts;

/// <summary>
/// The fonts that the game asks for by name. "fonts/fonts.xml" says which files each has; these come from a
/// package, through the engine.
/// </summary>
public sealed class FontKind : IAssetKind
{
    public IEnumerable<Addition> Find(Build build)
    {
        foreach (var file in build.Files("fonts", ".xml"))
        foreach (var font in XElement.Load(file).Elements("font"))
        {
            var name = (string)font.Attribute("name")!;
            // The XML file is the one input, as the font bytes come out of the engine's assembly.
            // A font without "bold" is written with null in its place.
            yield return new Addition(
                AssetAddress.Of(typeof(Font), name).Bundle,
                [file],
                (bundle, _) =>
                    bundle.Add(
                        typeof(Font),
                        name,
                        data =>
                            FontFormat.Write(
                                data,
                                Read((string)font.Attribute("normal")!),
                                font.Attribute("bold") is { } bold ? Read(bold.Value) : null
                            )
                    )
            );
        }
    }

    /// <summary>
    /// An unknown name throws, which Making.Run turns into a complaint about the job's first input.
    /// </summary>
    private static byte[] Read(string file)
    {
        using var stream =
            typeof(Font).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"The engine has no font file {file}");
        var bytes = new byte[stream.Length];
        // Fills the whole array or throws, where a plain Read may stop early.
        stream.ReadExactly(bytes);
        return bytes;
    }
}
