using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Saltmere.ContentBuilder.Sounds;

/// <summary>The attributes of a recipe. What can't be read ends it with the line.</summary>
public sealed class RecipeReader(XElement element)
{
    public string Kind => element.Name.LocalName;

    public IEnumerable<RecipeReader> Children =>
        element.Elements().Select(child => new RecipeReader(child));

    public string Text(string name, string usual) => element.Attribute(name)?.Value ?? usual;

    public float Number(string name, float usual) =>
        element.Attribute(name) is { } found ? Parse(name, found.Value) : usual;

    /// <summary>A value that may move: "900" or "3000>200".</summary>
    public Glide Glide(string name, float usual)
    {
        if (element.Attribute(name) is not { } found)
            return new Glide(usual, usual);
        var ends = found.Value.Split('>');
        return new Glide(Parse(name, ends[0]), Parse(name, ends[^1]));
    }

    public RecipeException Fault(string text) => new(((IXmlLineInfo)element).LineNumber, text);

    private float Parse(string name, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Fault($"{name} can't be \"{text}\"");
}

/// <summary>A value that moves evenly for the ear: by the same factor in the same time.</summary>
public readonly record struct Glide(float From, float To)
{
    public float At(float share) =>
        From == To || From <= 0 || To <= 0
            ? float.Lerp(From, To, share)
            : From * MathF.Pow(To / From, share);
}

/// <summary>A recipe that can't be played, with the line at fault.</summary>
public sealed class RecipeException(int line, string text) : Exception(text)
{
    public int Line => line;
}
