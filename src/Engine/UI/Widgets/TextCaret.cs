/*
 * Draws an input field's selection, the underline of text being composed and a blinking caret as
 * quads in one mesh. Make lays it over a label's rectangle, Show binds it to a field and a label
 * and restarts the blink, and Blink asks for a redraw when the light changes. Fill reads the
 * field's editor and finds points through At and Cover, which need the label that Show has stored.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The caret and the selection of an input field, drawn below its text.</summary>
internal sealed class TextCaret : Graphic
{
    private const double BlinkTime = 0.5;
    private const float CaretWidth = 1.5f;

    private InputField? field;
    private Label? label;
    private double shownSince;
    private bool isLit;

    /// <summary>Makes one that lies exactly below a label.</summary>
    public static TextCaret Make(Label label)
    {
        var made = new SceneObject("Caret", label.Object.Parent).Add<TextCaret>();
        made.TakesHits = false;
        made.Object.SiblingIndex = label.Object.SiblingIndex;
        var (from, to) = (label.Rect, made.Rect);
        to.Pivot = from.Pivot;
        to.AnchorMin = from.AnchorMin;
        to.AnchorMax = from.AnchorMax;
        to.Surplus = from.Surplus;
        to.AnchoredPosition = from.AnchoredPosition;
        return made;
    }

    public void Show(InputField of, Label with)
    {
        (field, label) = (of, with);
        // Restarting the period here keeps the caret lit for the half second after each call.
        shownSince = Clock.Real;
        isLit = true;
        Enabled = of.IsSelected;
        Invalidate();
    }

    public void Blink()
    {
        // 0.7 s after Show the remainder is 0.7, so it is dark; after 1.2 s it is 0.2, so it is
        // lit again.
        var lit = (Clock.Real - shownSince) % (2 * BlinkTime) < BlinkTime;
        if (lit == isLit)
            return;
        isLit = lit;
        Invalidate();
    }

    protected override void Fill(UiMesh mesh)
    {
        if (field == null || label == null)
            return;
        var editor = field.Editor;
        if (editor.HasSelection && field.Composition.Length == 0)
            Cover(mesh, editor.Start, editor.End, field.SelectionColor, false);
        Cover(mesh, editor.Caret, editor.Caret + field.Composition.Length, field.CaretColor, true);
        if (!isLit || field.IsReadOnly)
            return;
        var (pen, line) = At(editor.Caret + field.Composition.Length);
        mesh.AddQuad(
            null,
            pen,
            pen + new Vector2(CaretWidth, line.Height),
            new Vector4(0, 1, 1, 0),
            field.CaretColor
        );
    }

    /// <summary>
    /// Gives the lower left corner of the character's place: with the label's corner at y 100, a
    /// line with Top 20 and Height 10 gives y 70.
    /// </summary>
    private (Vector2 Pen, TextLine Line) At(int character)
    {
        var layout = label!.Layout;
        var (x, number) = layout.PlaceOf(character);
        var line = layout.Lines[number];
        var corner = label.Corner;
        return (
            new Vector2(corner.X + label.Indent(number) + x, corner.Y - line.Top - line.Height),
            line
        );
    }

    /// <summary>Covers characters line by line, or only underlines them.</summary>
    private void Cover(UiMesh mesh, int start, int end, Color color, bool underlines)
    {
        var layout = label!.Layout;
        for (var i = start; i < end; )
        {
            var (from, line) = At(i);
            var last = Math.Min(end, line.End);
            var to = layout.PlaceOf(last).Line == layout.PlaceOf(i).Line ? At(last).Pen.X : 0;
            // The place after a line's last character may already belong to the next line, so the
            // right edge comes from this line's left edge plus its width.
            if (last == line.End && last < label.Text.Length)
                to = from.X - layout.PlaceOf(i).X + line.Width;
            var height = underlines ? 1 : line.Height;
            mesh.AddQuad(
                null,
                from,
                new Vector2(Math.Max(to, from.X), from.Y + height),
                new Vector4(0, 1, 1, 0),
                color
            );
            // Where a line ends at i itself, last brings no progress; the step of one keeps the
            // loop from running forever.
            i = Math.Max(last, i + 1);
        }
    }
}
