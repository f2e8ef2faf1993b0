using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Shows a text. Its mesh has a quad for every character of the text, those of tags and blanks included, so
/// that effects find a character's vertices at four times its index; further ones follow behind.
/// </summary>
public class Label : Graphic
{
    private static readonly TextLayout Measuring = new();

    private readonly TextLayout layout = new();
    private string text = "";
    private Font? font;
    private float fontSize = 20;
    private bool isBold;
    private bool isItalic;
    private bool isRich = true;
    private bool wraps = true;
    private bool cuts;
    private bool bestFit;
    private float smallestSize = 10;
    private float lineSpacing = 1;
    private Alignment align = Alignment.Left;
    private Vector2 laidOutFor = new(-1);
    private string laidOut = "";

    public Label() => TakesHits = false;

    public string Text
    {
        get => text;
        set => SetContent(ref text, value ?? "");
    }

    /// <summary>Null uses the general font.</summary>
    public Font? Font
    {
        get => font;
        set => SetContent(ref font, value);
    }

    public float FontSize
    {
        get => fontSize;
        set => SetContent(ref fontSize, Math.Clamp(value, 1, 500));
    }

    public bool IsBold
    {
        get => isBold;
        set => SetContent(ref isBold, value);
    }

    public bool IsItalic
    {
        get => isItalic;
        set => SetContent(ref isItalic, value);
    }

    /// <summary>Whether tags for colour, size, bold and italic take effect.</summary>
    public bool IsRich
    {
        get => isRich;
        set => SetContent(ref isRich, value);
    }

    /// <summary>Whether lines end at the rectangle's edge.</summary>
    public bool Wraps
    {
        get => wraps;
        set => SetContent(ref wraps, value);
    }

    /// <summary>Leaves out lines that the rectangle has no room for.</summary>
    public bool Cuts
    {
        get => cuts;
        set => SetContent(ref cuts, value);
    }

    /// <summary>Takes a smaller size, down to the smallest, where the text doesn't fit.</summary>
    public bool BestFit
    {
        get => bestFit;
        set => SetContent(ref bestFit, value);
    }

    public float SmallestSize
    {
        get => smallestSize;
        set => SetContent(ref smallestSize, Math.Max(1, value));
    }

    /// <summary>
    /// Instead of its own colour on a control that is off or idle: dark words would vanish on what has become faint.
    /// </summary>
    public Color? FaintColor { get; set; }

    /// <summary>The distance of lines as a multiple of the font's own.</summary>
    public float LineSpacing
    {
        get => lineSpacing;
        set => SetContent(ref lineSpacing, value);
    }

    public Alignment Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>The width that the text takes without wrapping.</summary>
    public float PreferredWidth => Measure(ShownText).X;

    /// <summary>The height that it takes in its present width.</summary>
    public float PreferredHeight =>
        Measure(ShownText, wraps ? Rect.Width : float.PositiveInfinity).Y;

    /// <summary>How many characters, counted in the text as it stands, the rectangle has room for.</summary>
    public int VisibleCharacters
    {
        get
        {
            LayOut();
            return layout.Lines[layout.CountLines(Rect.Height) - 1].End;
        }
    }

    public int LineCount
    {
        get
        {
            LayOut();
            return layout.Lines.Count;
        }
    }

    /// <summary>The text as it is drawn, for labels that prepare their text first.</summary>
    protected virtual string ShownText => text;

    internal override bool IsPixelExact => true;

    /// <summary>Whether a control around it is off or idle.</summary>
    internal bool IsFaint
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (FaintColor != null)
                Invalidate();
        }
    }

    /// <summary>The present layout; it changes with the text.</summary>
    internal TextLayout Layout
    {
        get
        {
            LayOut();
            return layout;
        }
    }

    private Font UsedFont => font is { IsUnloaded: false } ? font : Font.Default;

    private TextStyle Style => new(UsedFont, fontSize, isBold, isItalic, isRich, lineSpacing);

    /// <summary>The size that a text would take with this label's settings.</summary>
    public Vector2 Measure(string content, float width = float.PositiveInfinity)
    {
        Measuring.Build(content, Style, width);
        return Measuring.Size;
    }

    /// <summary>The upper left corner of the text, seen from the pivot.</summary>
    internal Vector2 Corner
    {
        get
        {
            var free = Rect.Size - new Vector2(0, ShownHeight);
            return new Vector2(Rect.Min.X, Rect.Max.Y - free.Y * align.Share().Y);
        }
    }

    private float ShownHeight
    {
        get
        {
            LayOut();
            if (!cuts)
                return layout.Size.Y;
            var last = layout.Lines[layout.CountLines(Rect.Height) - 1];
            return last.Top + last.Height;
        }
    }

    /// <summary>How far a line lies to the right of the left edge.</summary>
    internal float Indent(int line) => (Rect.Width - layout.Lines[line].Width) * align.Share().X;

    protected override void Fill(UiMesh mesh)
    {
        LayOut();
        if (laidOut.Length == 0)
            return;
        TextQuads.Fill(
            mesh,
            this,
            layout,
            laidOut.Length,
            cuts ? layout.CountLines(Rect.Height) : int.MaxValue
        );
    }

    protected void SetContent<T>(ref T field, T value)
    {
        if (!Set(ref field, value))
            return;
        laidOutFor = new Vector2(-1);
        Object?.Rect?.NoteContentChange();
    }

    private void LayOut()
    {
        var size = Rect.Size;
        var shown = ShownText;
        var fits = bestFit ? size == laidOutFor : !wraps || size.X == laidOutFor.X;
        if (laidOutFor.X >= 0 && fits && shown == laidOut)
            return;
        laidOutFor = size;
        laidOut = shown;
        var width = wraps ? size.X : float.PositiveInfinity;
        layout.Build(shown, Style, width);
        if (bestFit && !Fits(size))
            Shrink(size, width);
    }

    private void Shrink(Vector2 room, float width)
    {
        float low = Math.Min(smallestSize, fontSize),
            high = fontSize;
        while (high - low > 0.5f)
        {
            var middle = MathF.Round(low + high) / 2;
            layout.Build(laidOut, Style with { Size = middle }, width);
            if (Fits(room))
                low = middle;
            else
                high = middle;
        }
        layout.Build(laidOut, Style with { Size = low }, width);
    }

    private bool Fits(Vector2 room) =>
        layout.Size.Y <= room.Y + 0.5f && layout.Size.X <= room.X + 0.5f && !layout.HasBrokenWord;
}
