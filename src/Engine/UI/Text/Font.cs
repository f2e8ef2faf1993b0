using System.Reflection;
using System.Text;
using SkiaSharp;

namespace Saltmere.Engine;

/// <summary>
/// A typeface with a normal and a bold weight. Characters that it lacks come from its fallbacks, then from
/// the fonts of the system.
/// </summary>
public sealed class Font : Asset
{
    private readonly FontFace normal;
    private readonly FontFace bold;

    private Font(string name, FontFace normal, FontFace? bold)
    {
        Name = name;
        this.normal = normal;
        this.bold = bold ?? normal;
    }

    /// <summary>What labels without a font of their own use.</summary>
    public static Font Default
    {
        get =>
            field ??= Load("Inter", Resource("Inter-Regular.ttf"), Resource("Inter-SemiBold.ttf"))!;
        set;
    }

    public List<Font> Fallbacks { get; } = [];

    internal bool HasBold => bold != normal;

    /// <summary>Reads font files (TrueType or OpenType); damaged ones are logged and give null.</summary>
    public static Font? Load(string name, byte[] normal, byte[]? bold = null)
    {
        var face = Face(name, normal);
        return face == null ? null : new Font(name, face, bold == null ? null : Face(name, bold));
    }

    /// <summary>The distance between two lines of text.</summary>
    public float LineHeight(float size) => normal.LineHeight * size;

    /// <summary>How far a character moves the pen.</summary>
    public float Advance(Rune character, float size, bool isBold = false)
    {
        Span<char> text = stackalloc char[2];
        text = text[..character.EncodeToUtf16(text)];
        var sum = 0f;
        foreach (var glyph in FaceFor(character.Value, isBold).Shape(text))
            sum += glyph.Advance;
        return sum * size;
    }

    internal FontFace Face(bool isBold) => isBold ? bold : normal;

    internal FontFace FaceFor(int character, bool isBold)
    {
        var own = Face(isBold);
        if (own.Has(character))
            return own;
        foreach (var fallback in Fallbacks)
            if (fallback.Face(isBold).Has(character))
                return fallback.Face(isBold);
        return SystemFonts.Find(character) ?? own;
    }

    private static FontFace? Face(string name, byte[] file)
    {
        if (SKTypeface.FromStream(new MemoryStream(file)) is { IsEmpty: false } typeface)
            return new FontFace(typeface);
        Log.Error($"Font {name} is damaged");
        return null;
    }

    private static byte[] Resource(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!;
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }
}
