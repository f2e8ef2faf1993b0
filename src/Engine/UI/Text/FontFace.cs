using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Saltmere.Engine;

/// <summary>A glyph of a shaped word; measures are shares of the font size.</summary>
internal readonly record struct ShapedGlyph(
    ushort Glyph,
    int Source,
    float Advance,
    float X,
    float Y
);

/// <summary>One weight of a typeface: knows its characters and turns words into glyphs.</summary>
internal sealed class FontFace
{
    private const int MostWords = 8192;

    private static int lastId;

    private readonly HarfBuzzSharp.Font shaper;
    private readonly HarfBuzzSharp.Buffer buffer = new();
    private readonly Dictionary<string, ShapedGlyph[]> words = [];
    private readonly Dictionary<string, ShapedGlyph[]>.AlternateLookup<
        ReadOnlySpan<char>
    > wordLookup;
    private readonly Dictionary<int, bool> known = [];
    private readonly bool[] asciiKnown = new bool[128];
    private readonly float unit;

    public FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        Id = Interlocked.Increment(ref lastId);
        wordLookup = words.GetAlternateLookup<ReadOnlySpan<char>>();
        // Stays open: on Windows it lends its own memory to the shaper, which reads the tables when it needs them.
        var stream = typeface.OpenStream(out var index);
        using var blob = stream.ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        shaper = new HarfBuzzSharp.Font(face);
        shaper.SetFunctionsOpenType();
        unit = 1f / Math.Max(1, face.UnitsPerEm);
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        using var measure = typeface.ToFont(1);
        Ascent = -measure.Metrics.Ascent;
        Descent = measure.Metrics.Descent;
        LineHeight = Ascent + Descent + measure.Metrics.Leading;
        for (var c = 0; c < asciiKnown.Length; c++)
            asciiKnown[c] = shaper.TryGetNominalGlyph((uint)c, out _);
    }

    public int Id { get; }

    public SKTypeface Typeface { get; }

    /// <summary>From the baseline upward, as a share of the font size.</summary>
    public float Ascent { get; }

    public float Descent { get; }

    public float LineHeight { get; }

    public bool Has(int character)
    {
        if (character < asciiKnown.Length)
            return asciiKnown[character];
        ref var has = ref CollectionsMarshal.GetValueRefOrAddDefault(
            known,
            character,
            out var isKnown
        );
        if (!isKnown)
            has = shaper.TryGetNominalGlyph((uint)character, out _);
        return has;
    }

    public ShapedGlyph[] Shape(ReadOnlySpan<char> word)
    {
        if (wordLookup.TryGetValue(word, out var shaped))
            return shaped;
        buffer.ClearContents();
        buffer.AddUtf16(word);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        shaped = new ShapedGlyph[infos.Length];
        for (var i = 0; i < shaped.Length; i++)
            shaped[i] = new ShapedGlyph(
                (ushort)infos[i].Codepoint,
                (int)infos[i].Cluster,
                places[i].XAdvance * unit,
                places[i].XOffset * unit,
                places[i].YOffset * unit
            );
        foreach (ref var glyph in shaped.AsSpan())
            if (glyph.Glyph == 0 && Narrow(word[glyph.Source]) is { } narrow)
                glyph = glyph with
                {
                    Glyph = narrow,
                    Advance = shaper.GetHorizontalGlyphAdvance(narrow) * unit,
                };
        if (words.Count >= MostWords)
            words.Clear();
        words[word.ToString()] = shaped;
        return shaped;
    }

    /// <summary>The plain form of a sign as wide as an ideograph, such as a colon, for systems whose fonts lack those.</summary>
    private ushort? Narrow(char character) =>
        character is >= '\uFF01' and <= '\uFF5E'
        && shaper.TryGetNominalGlyph(character - 0xFEE0u, out var glyph)
            ? (ushort)glyph
            : null;
}
