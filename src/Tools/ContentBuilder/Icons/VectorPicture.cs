/*
 * Makes straight RGBA pixels, four bytes each, from an SVG file. Read fills the parameters into
 * the text before it is parsed, lets PutPortraits swap portraits for embedded images, and hands
 * the text to the SVG library. The private Draw paints the result at the wanted detail and spreads
 * colours into the clear pixels. Portrait makes the same record from its own pixels, and ToPng
 * turns such a record into the text that is embedded here. XML that can't be parsed and empty
 * pictures end in a complaint and null.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>
/// An SVG file drawn into pixels. Beside the usual attributes its root can have "data-border" (what isn't
/// stretched: one number, or left, bottom, right, top) and "data-detail" (pixels for each unit). Parameters such as
/// "{accent:#FFFFFF}" are filled in by a list of sprites. A "portrait" in it, with the attributes of those there and a
/// place (x, y), shows a model.
/// </summary>
public sealed record VectorPicture(
    string Name,
    int Width,
    int Height,
    byte[] Pixels,
    float Detail,
    Vector4 Border
)
{
    /// <summary>The window shows a unit with one to three pixels.</summary>
    private const float UsualDetail = 2;

    public static VectorPicture? Read(
        string file,
        Making making,
        string? name = null,
        Dictionary<string, string>? parameters = null,
        float usualDetail = UsualDetail
    )
    {
        var where = making.Build.Relative(file);
        try
        {
            var text = TemplateReader.FillIn(making.ReadText(file), parameters ?? []);
            // The line information is needed by PutPortraits, which names the line of a portrait
            // in complaints.
            var root = XElement.Parse(text, LoadOptions.SetLineInfo);
            // The library reads text and not the tree, so a changed tree has to be written out
            // again.
            if (PutPortraits(root, where, making))
                text = root.ToString(SaveOptions.DisableFormatting);
            using var svg = new SKSvg();
            svg.Settings.EnableJavaScript = false;
            // This provider gives the same typeface for whatever family a picture names, so no
            // font of the machine comes in through the list.
            svg.Settings.TypefaceProviders = [new PictureFont()];
            if (svg.FromSvg(text) is not { } drawing || drawing.CullRect.IsEmpty)
            {
                making.Complain(
                    where + ":1",
                    "the picture is empty; it needs a width and a height"
                );
                return null;
            }
            // A single number in the file wins over the caller's value; a missing attribute or
            // several numbers leave the caller's.
            var detail = Numbers(root, "data-detail") is [var own] ? own : usualDetail;
            // "8" means 8 on all four sides, and "8,4,8,4" goes left, bottom, right, top. With
            // another count of numbers, or none, there is no border.
            var border = Numbers(root, "data-border") switch
            {
                [var all] => new Vector4(all),
                [var left, var bottom, var right, var top] => new Vector4(left, bottom, right, top),
                _ => Vector4.Zero,
            };
            return Draw(name ?? Path.GetFileNameWithoutExtension(file), drawing, detail, border);
        }
        catch (XmlException failure)
        {
            making.Complain($"{where}:{failure.LineNumber}", failure.Message);
            return null;
        }
    }

    /// <summary>
    /// Returns whether there were portraits at all, also when none could be drawn, because their
    /// attributes have been changed by then.
    /// </summary>
    private static bool PutPortraits(XElement root, string where, Making making)
    {
        // The list is made first, because replacing elements while walking through the living tree
        // would upset the walk.
        var portraits = root.Descendants().Where(e => e.Name.LocalName == "portrait").ToList();
        foreach (var entry in portraits)
        {
            var place = (
                X: entry.Attribute("x")?.Value ?? "0",
                Y: entry.Attribute("y")?.Value ?? "0"
            );
            // The place belongs to the image that comes in, so it is taken away before the other
            // attributes go to Portrait as its parameters.
            entry.SetAttributeValue("x", null);
            entry.SetAttributeValue("y", null);
            var line = $"{where}:{((IXmlLineInfo)entry).LineNumber}";
            if (Portrait.Draw(SpriteList.ToNode(entry, line), making) is not { } drawn)
                continue;
            // The new element needs the root's namespace to count as an SVG image. Its size is in
            // units: 256 pixels at a detail of 2 are 128 wide.
            entry.ReplaceWith(
                new XElement(
                    root.Name.Namespace + "image",
                    new XAttribute("x", place.X),
                    new XAttribute("y", place.Y),
                    new XAttribute("width", drawn.Width / drawn.Detail),
                    new XAttribute("height", drawn.Height / drawn.Detail),
                    new XAttribute("href", "data:image/png;base64," + drawn.ToPng())
                )
            );
        }
        return portraits.Count > 0;
    }

    /// <summary>
    /// Gives the PNG as Base64 text for a data address. The image info has to match the layout of
    /// Pixels, with colours not multiplied by alpha.
    /// </summary>
    private string ToPng()
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, Pixels);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return Convert.ToBase64String(png.ToArray());
    }

    private static VectorPicture Draw(string name, SKPicture drawing, float detail, Vector4 border)
    {
        // Rounded up so that no part of a pixel is lost, and at least 1: 24.3 by 10 units at a
        // detail of 2 give 49 by 20 pixels.
        var size = drawing.CullRect;
        var info = new SKImageInfo(
            Math.Max(1, (int)MathF.Ceiling(size.Width * detail)),
            Math.Max(1, (int)MathF.Ceiling(size.Height * detail)),
            SKColorType.Rgba8888,
            SKAlphaType.Premul
        );
        using var surface = SKSurface.Create(info);
        // The call made last acts first on the drawing: its corner moves to the origin in units,
        // and then it is scaled. The other way round the offset would be counted in pixels.
        surface.Canvas.Scale(detail);
        surface.Canvas.Translate(-size.Left, -size.Top);
        surface.Canvas.DrawPicture(drawing);
        // Skia paints with colours multiplied by alpha; reading the snapshot with this info
        // divides them out again.
        var plain = info.WithAlphaType(SKAlphaType.Unpremul);
        var pixels = new byte[plain.BytesSize];
        using var bitmap = new SKBitmap(plain);
        using (var image = surface.Snapshot())
            image.ReadPixels(plain, bitmap.GetPixels(), plain.RowBytes, 0, 0);
        bitmap.GetPixelSpan().CopyTo(pixels);
        SpreadColors(pixels, info.Width, info.Height);
        return new VectorPicture(name, info.Width, info.Height, pixels, detail, border);
    }

    /// <summary>Gives clear pixels the colour of their neighbours, so that smoothed edges don't turn dark.</summary>
    internal static void SpreadColors(byte[] pixels, int width, int height)
    {
        var colored = new bool[width * height];
        for (var i = 0; i < colored.Length; i++)
            colored[i] = pixels[i * 4 + 3] > 0;
        for (var round = 0; round < 4; round++)
        {
            // Looking at the state before the round lets colour grow by one pixel at a time. With
            // the living array it would run along a whole row at once. After four rounds, a lone
            // pixel at x = 5 has coloured 1 to 9 in its row.
            var before = (bool[])colored.Clone();
            for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var at = y * width + x;
                if (before[at])
                    continue;
                var from =
                    x > 0 && before[at - 1] ? at - 1
                    : x < width - 1 && before[at + 1] ? at + 1
                    : y > 0 && before[at - width] ? at - width
                    : y < height - 1 && before[at + width] ? at + width
                    : -1;
                if (from < 0)
                    continue;
                // Three bytes are copied and alpha stays 0, so the pixel remains clear.
                pixels.AsSpan(from * 4, 3).CopyTo(pixels.AsSpan(at * 4));
                colored[at] = true;
            }
        }
    }

    private static float[] Numbers(XElement root, string attribute) =>
        root.Attribute(attribute) is { } found
            ?
            [
                .. found
                    .Value.Split(',')
                    .Select(number => float.Parse(number, CultureInfo.InvariantCulture)),
            ]
            : [];
}
