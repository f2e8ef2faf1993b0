using System.Numerics;
using System.Text;

namespace Saltmere.Engine;

/// <summary>What decides how a text is laid out, apart from the room that it has.</summary>
public readonly record struct TextStyle(
    Font Font,
    float Size,
    bool IsBold = false,
    bool IsItalic = false,
    bool IsRich = true,
    float LineSpacing = 1
);

/// <summary>A line of a text: its characters, and its place measured downward from the text's upper edge.</summary>
public readonly record struct TextLine(
    int First,
    int End,
    float Width,
    float Top,
    float Height,
    float Baseline
);

/// <summary>A glyph with its look and its place on its line, in units.</summary>
internal struct PlacedGlyph
{
    /// <summary>Null keeps room for a picture.</summary>
    public FontFace? Face;
    public ushort Glyph;
    public bool IsItalic;
    public bool IsEmboldened;

    /// <summary>Among the layout's colours; -1 is the label's own.</summary>
    public short Color;
    public int Source;
    public int Line;
    public float Size;
    public float X;
    public float Y;
    public float Advance;
}

/// <summary>
/// The places of a text's glyphs and characters, in units and without regard to alignment. One instance can be
/// built again and again.
/// </summary>
public sealed class TextLayout
{
    private readonly List<TextLine> lines = [];
    private readonly List<Color> colors = [];
    private readonly List<(RichTagKind Kind, Look Before)> open = [];
    private PlacedGlyph[] glyphs = new PlacedGlyph[32];
    private (float X, int Line)[] places = new (float, int)[33];
    private int glyphCount;
    private string text = "";
    private TextStyle style;
    private Look look;
    private float room;
    private int placedEnd;

    // The line at work: where it starts, how far it is filled, and where it can be parted.
    private int lineStart;
    private int lineGlyph;
    private float pen;
    private float inked;
    private int breakStart;
    private int breakGlyph;
    private float breakPen;
    private float breakInked;

    public IReadOnlyList<TextLine> Lines => lines;

    public Vector2 Size { get; private set; }

    /// <summary>Whether a word was too long for a line.</summary>
    public bool HasBrokenWord { get; private set; }

    internal ReadOnlySpan<PlacedGlyph> Glyphs => glyphs.AsSpan(0, glyphCount);

    internal IReadOnlyList<Color> Colors => colors;

    /// <summary>Lays out a text in lines of at most this width.</summary>
    public void Build(string content, in TextStyle with, float width = float.PositiveInfinity)
    {
        text = content;
        style = with;
        room = width + 0.01f;
        look = new Look(-1, with.Size, with.IsBold, with.IsItalic);
        lines.Clear();
        colors.Clear();
        open.Clear();
        glyphCount = 0;
        HasBrokenWord = false;
        if (places.Length <= text.Length)
            places = new (float, int)[Math.Max(places.Length * 2, text.Length + 1)];
        StartLine(0);
        var at = 0;
        while (at < text.Length)
            at = Add(at);
        Place(text.Length, pen);
        EndLine(text.Length);
        Stack();
    }

    /// <summary>Where the pen stands before a character, on its line.</summary>
    public (float X, int Line) PlaceOf(int character) =>
        places[Math.Clamp(character, 0, text.Length)];

    /// <summary>The character before which a pen at this place of a line stands.</summary>
    public int CharacterAt(int line, float x)
    {
        var found = lines[line].First;
        for (var i = found; i <= lines[line].End; i++)
            if (
                places[i].Line == line
                && MathF.Abs(places[i].X - x) < MathF.Abs(places[found].X - x)
            )
                found = i;
        return found;
    }

    /// <summary>The lines that fit into a height; the first one always shows.</summary>
    public int CountLines(float height)
    {
        var count = 0;
        while (count < lines.Count && lines[count].Top + lines[count].Height <= height + 0.5f)
            count++;
        return Math.Max(1, count);
    }

    private int Add(int at)
    {
        var c = text[at];
        if (c == '<' && style.IsRich && RichTag.TryRead(text, at, out var tag) && Apply(tag, at))
        {
            for (var i = 0; i < tag.Length; i++)
                Place(at + i, tag.Kind == RichTagKind.Room && i == 0 ? pen - tag.Number : pen);
            return at + tag.Length;
        }
        if (LineBreaks.IsBlank(c))
        {
            Place(at, pen);
            if (c == '\n')
            {
                EndLine(at + 1);
                StartLine(at + 1);
                return at + 1;
            }
            if (c != '\r')
                pen += style.Font.Face(look.IsBold).Shape(" ")[0].Advance * look.Size * Blanks(c);
            NoteBreak(at + 1);
            return at + 1;
        }
        var end = LineBreaks.PieceEnd(text, at, style.IsRich);
        AddPiece(at, end);
        placedEnd = end;
        while (pen > room && BreakLine()) { }
        if (LineBreaks.CanBreak(text, end))
            NoteBreak(end);
        return end;
    }

    private static float Blanks(char c) =>
        c switch
        {
            '\t' => 4,
            '\u3000' => 3.5f,
            '\u200B' => 0,
            _ => 1,
        };

    private bool Apply(in RichTag tag, int at)
    {
        if (tag.Kind == RichTagKind.Room)
        {
            ref var kept = ref NewGlyph(at);
            kept.Advance = tag.Number;
            pen += tag.Number;
            inked = pen;
            placedEnd = at;
            while (pen > room && BreakLine()) { }
            return true;
        }
        if (tag.IsEnd)
        {
            var kind = tag.Kind;
            var begin = open.FindLastIndex(entry => entry.Kind == kind);
            if (begin < 0)
                return false;
            look = open[begin].Before;
            open.RemoveRange(begin, open.Count - begin);
            return true;
        }
        open.Add((tag.Kind, look));
        switch (tag.Kind)
        {
            case RichTagKind.Color:
                look.Color = (short)colors.Count;
                colors.Add(tag.Color);
                break;
            case RichTagKind.Size:
                look.Size = Math.Clamp(tag.Number, 1, 500);
                break;
            case RichTagKind.Bold:
                look.IsBold = true;
                break;
            case RichTagKind.Italic:
                look.IsItalic = true;
                break;
        }
        return true;
    }

    /// <summary>Adds what stays together, in runs of one face each.</summary>
    private void AddPiece(int start, int end)
    {
        while (start < end)
        {
            var face = FaceAt(start, out var length);
            var next = start + length;
            while (next < end && (IsMark(text[next]) || FaceAt(next, out length) == face))
                next += IsMark(text[next]) ? 1 : length;
            next = Math.Min(next, end);
            AddRun(face, start, next);
            start = next;
        }
    }

    private void AddRun(FontFace face, int start, int end)
    {
        for (var i = start; i < end; i++)
            places[i].Line = -1;
        foreach (ref readonly var shaped in face.Shape(text.AsSpan(start, end - start)).AsSpan())
        {
            var source = start + shaped.Source;
            ref var glyph = ref NewGlyph(source);
            glyph.Face = face;
            glyph.Glyph = shaped.Glyph;
            glyph.X += shaped.X * look.Size;
            glyph.Y = shaped.Y * look.Size;
            glyph.Advance = shaped.Advance * look.Size;
            if (places[source].Line < 0)
                Place(source, pen);
            pen += glyph.Advance;
        }
        // Characters that were drawn together with the one before share its place.
        for (var i = start; i < end; i++)
            if (places[i].Line < 0)
                Place(i, i > start ? places[i - 1].X : pen);
        inked = pen;
    }

    private ref PlacedGlyph NewGlyph(int source)
    {
        if (glyphCount == glyphs.Length)
            Array.Resize(ref glyphs, glyphs.Length * 2);
        ref var glyph = ref glyphs[glyphCount++];
        glyph = default;
        glyph.Source = source;
        glyph.Line = lines.Count;
        glyph.Size = look.Size;
        glyph.Color = look.Color;
        glyph.IsItalic = look.IsItalic;
        glyph.IsEmboldened = look.IsBold && !style.Font.HasBold;
        glyph.X = pen;
        return ref glyph;
    }

    private FontFace FaceAt(int at, out int length)
    {
        var character = (int)text[at];
        length = 1;
        if (
            char.IsHighSurrogate(text[at])
            && Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out length)
                == System.Buffers.OperationStatus.Done
        )
            character = rune.Value;
        return style.Font.FaceFor(character, look.IsBold);
    }

    /// <summary>Joiners, accents and variants belong to the character before them.</summary>
    private static bool IsMark(char c) =>
        c is (>= '\u0300' and <= '\u036F') or '\u200D' or (>= '\uFE00' and <= '\uFE0F');

    private void Place(int character, float x) => places[character] = (x, lines.Count);

    private void StartLine(int at)
    {
        lineStart = at;
        lineGlyph = glyphCount;
        pen = inked = 0;
        NoteBreak(at);
    }

    private void NoteBreak(int at)
    {
        breakStart = at;
        breakGlyph = glyphCount;
        breakPen = pen;
        breakInked = inked;
    }

    private void EndLine(int end) => lines.Add(new TextLine(lineStart, end, inked, 0, 0, 0));

    /// <summary>Moves what doesn't fit to a new line: the last words, or else the last characters.</summary>
    private bool BreakLine()
    {
        if (breakGlyph <= lineGlyph)
        {
            var at = lineGlyph + 1;
            while (at < glyphCount && glyphs[at].X + glyphs[at].Advance <= room)
                at++;
            if (at >= glyphCount)
                return false;
            HasBrokenWord = true;
            breakGlyph = at;
            breakStart = glyphs[at].Source;
            breakPen = breakInked = glyphs[at].X;
        }
        lines.Add(new TextLine(lineStart, breakStart, breakInked, 0, 0, 0));
        for (var i = breakGlyph; i < glyphCount; i++)
        {
            glyphs[i].X -= breakPen;
            glyphs[i].Line = lines.Count;
        }
        for (var i = breakStart; i < placedEnd; i++)
            places[i] = (places[i].X - breakPen, lines.Count);
        lineStart = breakStart;
        lineGlyph = breakGlyph;
        pen -= breakPen;
        inked -= breakPen;
        breakPen = breakInked = 0;
        return true;
    }

    /// <summary>Gives the lines their heights, each as its largest glyph asks.</summary>
    private void Stack()
    {
        var font = style.Font.Face(false);
        var glyph = 0;
        var top = 0f;
        var width = 0f;
        for (var i = 0; i < lines.Count; i++)
        {
            var size = 0f;
            for (; glyph < glyphCount && glyphs[glyph].Line == i; glyph++)
                size = Math.Max(size, glyphs[glyph].Size);
            if (size == 0)
                size = style.Size;
            lines[i] = lines[i] with
            {
                Top = top,
                Height = size * font.LineHeight,
                Baseline = top + size * font.Ascent,
            };
            top += size * font.LineHeight * (i + 1 < lines.Count ? style.LineSpacing : 1);
            width = Math.Max(width, lines[i].Width);
        }
        Size = new Vector2(width, top);
    }

    private record struct Look(short Color, float Size, bool IsBold, bool IsItalic);
}
